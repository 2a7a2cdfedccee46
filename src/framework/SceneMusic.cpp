/*
 * Passes a screen's music to the lobby menu, or plays it directly when there is no menu, and keeps
 * the last real name for a return to it.
 */
#include "framework/SceneMusic.h"

#include "engine/sound/Music.h"
#include "framework/PlayerPrefManager.h"
#include "framework/SSMenuController.h"

static constexpr char SILENCE[] = "bgm_empty";  // a screen that leaves the music alone

std::string SceneMusic::Audio_PlayMusic(const std::string& screenName, bool isSaveBgmName) {
    if (PlayerPrefManager::Setting_Sound < 1) return {};
    std::string name = Play(screenName);
    // SILENCE and empty names are not kept, so Audio_BeforeMusic() goes back to something that can
    // be heard.
    if (!name.empty() && name != SILENCE && isSaveBgmName) m_beforeBgmName = name;
    return name;
}

void SceneMusic::Audio_BeforeMusic() {
    if (!m_beforeBgmName.empty()) Play(m_beforeBgmName);
}

std::string SceneMusic::Play(const std::string& name) {
    if (Ref<SSMenuController> menu = SSSceneManager::GetLobbyMenu()) return menu->Audio_PlayMusic(name);
    if (!name.empty() && name != SILENCE) Music::Play(name);
    return name;
}
