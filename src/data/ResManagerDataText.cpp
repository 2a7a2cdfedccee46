/*
 * Chooses the bundle for each kind of file and returns a view of its text. The getters share Find,
 * which stays silent for an empty name and logs when the bundle is closed or lacks the file.
 */
#include "data/ResManagerDataText.h"

#include "data/LoadedBundles.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

namespace {

std::string_view Find(std::string_view bundleName, std::string_view name, std::string_view operation) {
    if (name.empty()) return {};
    auto bundle = LoadedBundles::Find(bundleName);
    if (bundle && bundle->Find(name)) return bundle->ReadText(name);
    // A count of 0 can mean a closed bundle as well as an empty one.
    UtilFunction::LogWarning(Format("*** Error ResManagerDataText{0}() #2 -> [{1}] Count[{2}]", operation,
                                    name, bundle ? bundle->Entries().size() : 0));
    return {};
}

}  // namespace

namespace ResManagerDataText {

std::string_view GetDataResText(std::string_view name) {
    return Find("resbasedata", name, "GetDataResText");
}
std::string_view GetDataResMessage(std::string_view name) {
    bool isOfStart = name.starts_with("MessageData_StringSystem");
    return Find(isOfStart ? "ressystemdata" : "resmessagedata", name, "GetDataResMessage");
}
std::string_view GetDataResStage(std::string_view name) {
    return Find("resstagedata", name, "GetResStageText");
}

std::string_view GetReadRegion() {
    std::string region = UtilFunction::Region_Server();
    // Returns the literal and not the local string, which a view would outlive. Other regions
    // count as "kr".
    for (std::string_view known : {"jp", "tw", "gl"})
        if (region == known) return known;
    return "kr";
}

}  // namespace ResManagerDataText
