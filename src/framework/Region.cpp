/*
 * Answers which region, server type and first language apply. The region goes through the stored
 * preferences, while the server type is held only in `s_region`.
 */
#include "framework/Region.h"

#include "engine/base/Static.h"
#include "framework/UserPrefs.h"

namespace {

struct State {
    std::string serverType = "Live";
};
Static<State> s_region;

constexpr char REGION_KEY[] = "Setting_ResionServer_1";

}  // namespace

namespace UtilFunction {

std::string Region_Server() {
    std::string region = UserPrefs::PreGetString(REGION_KEY);
    // Storing an empty region therefore brings back that of the edition.
    return region.empty() ? UserVersion_kr::regionServer : region;
}
void Set_Region_Server(const std::string& region) {
    UserPrefs::PreSetString(REGION_KEY, region);
}

std::string ServerType() {
    return s_region->serverType;
}
void Set_ServerType(const std::string& type) {
    // Empty means "Live", so ServerType() has an answer even after a reset with "".
    s_region->serverType = type.empty() ? "Live" : type;
}

std::string FirstLanguage(std::string_view edition, std::string_view systemLanguage) {
    auto isOf = [&](std::initializer_list<std::string_view> languages) {
        return std::find(languages.begin(), languages.end(), systemLanguage) != languages.end();
    };
    // A "jp" edition keeps "ChineseTraditional", but on a "Korean" device it falls through to
    // "English".
    if (edition == "jp" && isOf({"Japanese", "ChineseTraditional", "ChineseSimplified"}))
        return std::string(systemLanguage);
    if (edition == "kr" && isOf({"Korean"})) return std::string(systemLanguage);
    return "English";
}

}  // namespace UtilFunction
