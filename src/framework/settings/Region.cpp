/*
 * Settles which region and server environment the client works with, and where an edition starts.
 * The region is worked out the first time Region_Server is asked: the stored choice, the country
 * and the language go through FirstRegion, then Set_Region_Server keeps and stores the result and
 * makes ServerList pick its server anew. The environment is held in memory alone and starts as
 * "Live", while region and country outlast the run in UserPrefs.
 */
#include "framework/settings/Region.h"

#include "data/message/MessageTable.h"
#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "framework/Logging.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/ServerList.h"
#include "framework/settings/UserPrefs.h"

namespace {

using UserVersion_kr::regionServer;

// Both keys begin with "Setting_", so their values belong to the device and not to a character.
constexpr char REGION_KEY[] = "Setting_ResionServer_1";
constexpr char COUNTRY_KEY[] = "Setting_CountryCode_1";

struct State {
    std::string serverType = "Live";
    std::optional<std::string> region;  // none until it is asked for
};
Static<State> s_region;

// Runs while the region is still unset, so it must not ask Region_Server, which would call it
// again without end.
void TraceRegion(std::string_view what) {
    UtilFunction::Trace(
        Format(" ---> DebugLoadTime , name=UtilFunction.Region_Server{0}, regionServer={1}, "
               "CountryCode={2}, SystemLanguage={3}, Setting_Language={4}",
               what, regionServer, UtilFunction::Region_CountryCode(), Device::Now().language,
               PlayerPrefManager::Setting_Language.Get()));
}

}  // namespace

namespace UtilFunction {

// False as well until the message table is there, so the answer can change once the texts are
// loaded.
bool isRegion_SelectServer() {
    if (regionServer == std::string_view("kr") || !MessageData_StringSystem::Instance()) return false;
    std::string onOff = MessageData_StringSystem::GetSystemMsg("System_Server_Select_onoff");
    return onOff == "1";
}

std::string Region_Server() {
    if (!s_region->region) {
        std::string chosen = UserPrefs::PreGetString(REGION_KEY);
        TraceRegion(Format(" PreGetString, getValue={0}", chosen));
        Set_Region_Server(FirstRegion(regionServer, chosen, isRegion_SelectServer(), Region_CountryCode(),
                                      PlayerPrefManager::Setting_Language.Get()));
    }
    return *s_region->region;
}
void Set_Region_Server(const std::string& region) {
    // An unset region differs even from an empty one, so the first call goes through and leaves
    // Region_Server a value to return.
    if (s_region->region == region) return;
    TraceRegion(Format(
        ", <color=yellow><b>[{0}]</b></color>, ServerType={1}, newValue={0}, oldValue={2}, "
        "isServerSelect={3}",
        region, ServerType(), s_region->region.value_or(""), isRegion_SelectServer() ? "True" : "False"));
    s_region->region = region;
    UserPrefs::PreSetString(REGION_KEY, region);
    SetInitServer();
}

std::string Region_CountryCode() {
    return UserPrefs::PreGetString(COUNTRY_KEY);
}
void Set_Region_CountryCode(const std::string& country) {
    UserPrefs::PreSetString(COUNTRY_KEY, country);
}

std::string ServerType() {
    return s_region->serverType;
}
// The server already selected stays in use until SetInitServer is called.
void Set_ServerType(const std::string& type) {
    Trace(
        Format(" ---> DebugLoadTime , name=UtilFunction.ServerType Change set, newSelect={0}, oldSelect={1}",
               type, s_region->serverType));
    s_region->serverType = type.empty() ? "Live" : type;
}

std::string FirstRegion(std::string_view edition, std::string_view chosen, bool mayChoose,
                        std::string_view country, std::string_view language) {
    bool isOpen = edition == "kr" || edition == "jp";  // others are for their own region alone
    bool isOwn = chosen == edition || (edition == "jp" && chosen == "tw");
    // In edition "jp" a stored "tw" is kept even when nobody may choose; a stored "gl" is kept
    // only when players may, and otherwise gives "jp".
    if (isOpen && !chosen.empty() && (isOwn || mayChoose)) return std::string(chosen);
    if (!mayChoose) return std::string(edition);
    // Language and country must agree: "Japanese" in "tw" matches neither line, and the player is
    // asked.
    if (edition == "jp" && language == "ChineseTraditional" && country == "tw") return "tw";
    if (edition == "jp" && language == "Japanese" && country == "jp") return "jp";
    return {};
}

std::string FirstLanguage(std::string_view edition, std::string_view systemLanguage) {
    auto isOf = [&](std::initializer_list<std::string_view> languages) {
        return std::find(languages.begin(), languages.end(), systemLanguage) != languages.end();
    };
    if (edition == "jp" && isOf({"Japanese", "ChineseTraditional", "ChineseSimplified"}))
        return std::string(systemLanguage);
    if (edition == "kr" && isOf({"Korean"})) return std::string(systemLanguage);
    return "English";
}

}  // namespace UtilFunction
