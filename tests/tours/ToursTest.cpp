/*
 * Registers a test for each tour at start-up, which walks it, and reports the scenes that no tour
 * shows, by feature and over all.
 */
#include "tests/tours/Tourist.h"

namespace {

void ExpectToursFor(const std::string& feature) {
    for (const std::string& scene : ScenesWithoutTour(TourFile::All(), feature))
        ADD_FAILURE() << "No tour shows " << scene << ": lead one there, and let it `see` the scene.";
}

/// The test Tour.<name>, one for each tour.
class TourWalk : public Tourist {
public:
    explicit TourWalk(const TourFile& tour) : m_tour(tour) {}

    void TestBody() override {
        Walk(m_tour);
        // Asked by the tour named like its feature, so mail_2 does not repeat it.
        if (m_tour.name == m_tour.feature) ExpectToursFor(m_tour.feature);
    }

private:
    // Refers into the static list of TourFile::All, which outlives the tests.
    const TourFile& m_tour;
};

const bool s_areRegistered = [] {
    for (const TourFile& tour : TourFile::All())
        testing::RegisterTest("Tour", tour.name.c_str(), nullptr, nullptr, tour.file.c_str(), 1,
                              [&tour]() -> TourWalk* { return new TourWalk(tour); });
    return true;
}();

TEST(Tours, ShowEveryScene) {
    ExpectToursFor("");
}

}  // namespace
