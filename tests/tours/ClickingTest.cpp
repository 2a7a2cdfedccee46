// After a tap of each tour somebody goes on clicking at the same place, and must lose nothing that he was not
// asked about. All taps, each a test of its own, named by the tour and the tap's line:
//     EVERY_TAP=1 ./test Clicking          or of one tour: EVERY_TAP=1 ./test Clicking.mail
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/TapSeries.h"
#include "engine/screen/input/Touch.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/labyrinth/Labyrinth.h"
#include "tests/tours/Tourist.h"

namespace {

class Clicker : public Tourist {
public:
    Clicker(const TourFile& tour, size_t tap) : m_tour(tour), m_tap(tap) {}
    void TestBody() override;

private:
    using Belongings = std::map<std::string, int>;

    void Check(Object&) override {}  // how it looks is for the tours
    void LookAt(const Ref<Object>& object) override {
        Client::LookAt(object);
        m_first = object ? object->FindAbove<Button>() : nullptr;
    }
    void GoOnClicking();
    Belongings WhatIsOwned();
    Ref<Button> UnderFinger() const {
        Ref<Graphic> hit = Touch::Find(lastTap);
        return hit ? hit->GetObject().FindAbove<Button>() : nullptr;
    }

    const TourFile& m_tour;
    size_t m_tap;         // the place of that step
    Ref<Button> m_first;  // which was tapped: it may pay again
};

Clicker::Belongings Clicker::WhatIsOwned() {
    using namespace _tagITEMID;
    Belongings owned;
    owned["the question"] = IsShown("OpTypedPopup/YesButton");
    bool beginsByItself = m_tour.feature == "realtime";  // a duel, once both have chosen
    owned["the peace"] = beginsByItself || !SSSceneManager::IsSceneActive("ZiVuriPlay02");
    OnServer([&](Account& player) {
        for (int ticket : {AP, ARENA_TICKET, LABYRINTH_TICKET, BOSSRAID_TICKET})
            owned[Format("item {0}", ticket)] = AmountOf(player, ticket);
        for (auto& [serial, stack] : Stacks(player))
            owned[stack->sRuneData->ISN > 0 ? "runes" : Format("item {0}", stack->ItemID)] += stack->Amount;
        owned["heroes"] = static_cast<int>(Heroes(player).Count());
        owned["floors"] = player.Part<LabyrinthRun>().place->nLabyrinthFloor;
    });
    return owned;
}

void Clicker::GoOnClicking() {
    constexpr int CLICKS = 20;
    constexpr float RHYTHM = 0.3f;
    if (m_first && m_first->GetObject().Root().Name() == "OpTypedPopup") m_first = {};  // the next is another
    Seconds(RHYTHM);
    Ref<Button> pressed = m_first;
    for (int click = 0; click < CLICKS; ++click) {
        Belongings before = WhatIsOwned();
        if (Ref<Button> button = UnderFinger()) pressed = button;
        std::string path = pressed ? pressed->GetObject().Path() : "nothing";
        TapAt(lastTap);
        bool isRefused = TapSeries::IsRefused();  // what goes now is paid for what was begun before
        Seconds(RHYTHM);
        Belongings after = WhatIsOwned();
        if (isRefused || (pressed && pressed == m_first)) continue;
        for (auto& [what, amount] : before)
            EXPECT_GE(after[what], amount) << what << " went by click " << click + 2 << ", on " << path;
        if (HasFailure()) return;
    }
}

void Clicker::TestBody() {
    SCOPED_TRACE(Format("{0}:{1}", m_tour.file, m_tour.steps[m_tap].line));
    try {
        Begin(m_tour.account);
        Follow(std::span(m_tour.steps).first(m_tap));
        bool isFleeting = m_tap > 0 && m_tour.steps[m_tap - 1].verb == "catch";
        if (!isFleeting) Settle();
        Take(m_tour.steps[m_tap]);
        GoOnClicking();
    } catch (const std::exception& error) {
        ADD_FAILURE() << "On " << SSSceneManager::GetTopSceneName() << ": " << error.what();
    }
}

const bool s_tapsAreRegistered = [] {
    for (const TourFile& tour : TourFile::All()) {
        std::vector<size_t> taps;
        for (size_t step = 0; step < tour.steps.size(); ++step)
            if (tour.steps[step].verb == "tap") taps.push_back(step);
        if (taps.empty() || tour.account == "none") continue;
        if (!std::getenv("EVERY_TAP")) taps = {taps[std::hash<std::string>()(tour.name) % taps.size()]};
        for (size_t tap : taps) {
            std::string name =
                taps.size() == 1 ? tour.name : Format("{0}_{1:D3}", tour.name, tour.steps[tap].line);
            testing::RegisterTest("Clicking", name.c_str(), nullptr, nullptr, tour.file.c_str(), 1,
                                  [&tour, tap]() -> Clicker* { return new Clicker(tour, tap); });
        }
    }
    return true;
}();

}  // namespace
