/*
 * Settles the player's region and fits the game's language to it. The popup preselects a tab from
 * the stored region or, failing that, from the device's language; nothing is stored until OnOk.
 * ZiVuriIntro waits for as long as the popup is active, so hiding it is what lets the start go on.
 */
#include "boot/intro/IntroRegion.h"

#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"

COMPONENT(IntroRegion, Component)
FIELDS(listTabMenuRegionServer) HANDLERS(OnOk) NEEDS(listTabMenuRegionServer);

void IntroRegion::OpenPopup_RegionServer() {
    GetObject().SetActive(true);
    const std::string& language = Device::Now().language;
    std::string region = UtilFunction::Region_Server();
    if (region.empty())
        region = language == "Japanese" ? "jp" : language == "ChineseTraditional" ? "tw" : "gl";
    for (auto& tab : listTabMenuRegionServer)
        if (tab->GetObject().Name() == region) tab->SetOn(true);
}

void IntroRegion::OnOk() {
    auto chosen = std::ranges::find_if(listTabMenuRegionServer, [](auto& tab) { return tab->IsOn(); });
    // Without a choice the popup stays open, and the start keeps waiting.
    if (chosen == listTabMenuRegionServer.end()) return;
    UtilFunction::Set_Region_Server((*chosen)->GetObject().Name());
    // Reads the region back from the settings, so it has to follow the line that stores it.
    CheckLanguge_RegionServer();
    GetObject().SetActive(false);
}

bool IntroRegion::CheckLanguge_RegionServer() {
    std::string region = UtilFunction::Region_Server(), language = PlayerPrefManager::Setting_Language;
    std::string own = region == "kr"   ? "Korean"
                      : region == "jp" ? "Japanese"
                      : region == "tw" ? "ChineseTraditional"
                                       : "English";
    // English fits any region, and tw accepts both kinds of Chinese. Korean in jp does not fit: it
    // becomes Japanese, and the result is false.
    if (language == "English" || language == own || (region == "tw" && language == "ChineseSimplified"))
        return true;
    PlayerPrefManager::Setting_Language = own;
    return false;
}
