/*
 * Chooses the music for a screen and starts or stops it. Play asks Choose for a name, notes what
 * the screen is heard with, and acts on the name; an empty one leaves the present music running.
 */
#include "menus/lobby/LobbyMusic.h"

#include "data/gameui/DataGameUI_SceneMenu.h"
#include "engine/base/Format.h"
#include "engine/sound/Music.h"
#include "framework/StageChecks.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStacks.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/Tuning.h"
#include "state/stage/PreLocalStatus.h"

std::string LobbyMusic::Play(const std::string& screenName) {
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    if (!manager || PlayerPrefManager::Setting_Sound < 1) return {};
    const std::string& playing = manager->m_beforeBgmName;
    std::string name = Choose(screenName, playing);
    if (screenName.empty() && name.empty()) {  // the sound was off since the start, and no screen has chosen
        const SceneStacks::Stack& screens = manager->stacks->Current();
        // Goes from the last screen of the stack to the first and ends at one that yields music.
        for (size_t i = screens.size(); i-- > 0 && name.empty();) name = Choose(screens[i], playing);
    }

    bool isOfBattle = screenName == "ZiVuriPlay02" || screenName == "InGamePlay03" ||
                      screenName == "ZiVuriPopup_BattleResult";
    if (const std::string& heard = name.empty() ? playing : name;
        !isOfBattle && !screenName.empty() && !heard.empty())
        dicScreenBgm.emplace(screenName, heard);

    if (name == "bgm_empty")
        Stop();
    else if (!name.empty())
        Music::Play(name);
    return name;
}

void LobbyMusic::Stop() {
    Music::Stop();
}

std::string LobbyMusic::Choose(const std::string& screenName, const std::string& playing) const {
    constexpr int THEMES_FROM_STAGE = 100102;
    auto row = DataGameUI_SceneMenu::Instance()->FindResource(screenName);
    std::string name = screenName.empty() ? playing : row ? row->excelData.screen_bgmName : "";
    // Reading the flag also clears it, so the map keeps the running music for one visit only.
    if (screenName == "ZiVuriScreen_Area" &&
        std::exchange(PreLocalStatus::g_SelectStageInfo->nWorldMapSoundBGMSkip, 0))
        return {};
    // The screen's own row comes first, then the remembered music, then a screen name that is
    // itself the name of a track.
    if (name.empty() && dicScreenBgm.contains(screenName)) name = dicScreenBgm.at(screenName);
    if (name.empty() && screenName.starts_with("bgm")) name = screenName;

    int theme = Tuning("c_lobby_background");
    // Theme 3 gives bgm_fe_03.
    if (name == "bgm_fe" && theme > 0 && UtilFunction::CheckGame_StageClear(THEMES_FROM_STAGE, 0))
        return Format("bgm_fe_{0:D2}", theme);
    return name;
}
