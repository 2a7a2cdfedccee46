/*
 * Turns the text of tour files into steps, and finds the scene files that no tour names. Read
 * splits one file into tours; All does so once per process for the files below content/tours and
 * keeps the result. ScenesWithoutTour compares the subjects of steps that show a scene with the
 * names of the scene files.
 */
#include "tests/tours/TourFile.h"

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "boot/Content.h"

namespace fs = std::filesystem;

namespace {

fs::path Checkout() {
    // A trailing slash on the content folder would use up one of the two steps.
    return fs::path(Content::Folder()).parent_path().parent_path();
}

/// As the checkout names them, in order.
std::set<fs::path> FilesBelow(const std::string& folder) {
    std::set<fs::path> files;
    // With an error code, a folder that does not exist gives an empty set and no exception.
    std::error_code missing;
    for (auto& entry : fs::recursive_directory_iterator(Checkout() / folder, missing))
        if (entry.is_regular_file()) files.insert(entry.path().lexically_relative(Checkout()));
    return files;
}

/// Scenes of the start-up are one element, and have nothing to be seen.
bool ShowsSomething(const fs::path& scene) {
    std::stringstream text;
    text << std::ifstream(Checkout() / scene).rdbuf();
    return text.str().find("</scene>") != std::string::npos;
}

}  // namespace

std::vector<TourFile> TourFile::Read(const std::string& file, std::istream& text) {
    // For content/tours/ui.more.txt the name becomes ui_more and the feature ui.
    std::string name = fs::path(file).stem(), feature = name.substr(0, name.find('.'));
    std::ranges::replace(name, '.', '_');
    std::vector<TourFile> tours{{name, file, feature}};
    int number = 0;
    for (std::string line; std::getline(text, line);) {
        TourStep step{++number};
        // Two blanks are needed before the #, so "Item #3" stays whole.
        line = line.substr(0, line.find("  #"));
        // On a blank line npos + 1 wraps to 0, which leaves nothing, and the line is skipped
        // below.
        std::istringstream words(line.substr(0, line.find_last_not_of(" \r") + 1));
        std::getline(words >> step.verb >> step.subject >> std::ws, step.rest);
        if (step.verb.empty() || step.verb[0] == '#') continue;
        if (step.verb != "account") {
            tours.back().steps.push_back(step);
            continue;
        }
        // An `account` line before any step sets the account of the tour at hand and starts no new
        // one.
        if (!tours.back().steps.empty())
            tours.push_back({name + "_" + std::to_string(tours.size() + 1), file, feature});
        tours.back().account = step.subject;
    }
    return tours;
}

const std::vector<TourFile>& TourFile::All() {
    static const std::vector<TourFile> s_all = [] {
        std::vector<TourFile> all;
        for (const fs::path& file : FilesBelow("content/tours")) {
            std::ifstream text(Checkout() / file);
            for (TourFile& tour : Read(file, text)) all.push_back(std::move(tour));
        }
        return all;
    }();
    return s_all;
}

std::vector<std::string> ScenesWithoutTour(const std::vector<TourFile>& tours, const std::string& feature) {
    std::set<std::string> shown;
    for (const TourFile& tour : tours)
        for (const TourStep& step : tour.steps)
            if (step.verb == "see" || step.verb == "open" || step.verb == "add" || step.verb == "popup" ||
                step.verb == "catch")
                shown.insert(step.subject);
    std::vector<std::string> unseen;
    // An empty feature searches all of content/scenes.
    for (const fs::path& scene : FilesBelow("content/scenes/" + feature))
        if (!shown.contains(scene.stem()) && ShowsSomething(scene)) unseen.push_back(scene);
    return unseen;
}
