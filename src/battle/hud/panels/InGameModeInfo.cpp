/*
 * Shows two small notices of the battle HUD: a practice mark, set when the game starts and
 * whenever UpdateModeInfo is called, and a countdown for guild war battles. The countdown's panel
 * is switched by a screen signal, and its text follows the server clock.
 */
#include "battle/hud/panels/InGameModeInfo.h"

#include "battle/field/GameManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/time/ServerTime.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"

COMPONENT(InGameModeInfo, Component) FIELDS(goPracticeMode) NEEDS(goPracticeMode);
COMPONENT(InGameShowTimer, Component) FIELDS(m_panel, m_timer) NEEDS(m_panel, m_timer);

void InGameModeInfo::OnEnable() {
    Listen(g_Screen->OnGameStart, &InGameModeInfo::OnGameStart);
}

void InGameModeInfo::UpdateModeInfo(bool isActive) {
    // A raid has its own practice flag; elsewhere a defence test counts, unless it is being
    // replayed.
    bool isPractice = GameManager::Mode() == AreaModeType::BossRaidDungeon
                          ? GameManager::Battle().bPracticeGame
                          : GameManager::GetInstance()->IsDefenseTest() && !GameManager::IsReplay();
    goPracticeMode->SetActive(isActive && isPractice);
}

void InGameShowTimer::OnEnable() {
    Listen(g_Screen->SetObjectActive, &InGameShowTimer::Init);
}

void InGameShowTimer::Init(bool bActive) {
    m_panel->SetActive(bActive && GameManager::Mode() == AreaModeType::Guild_PVP_Dungeon);
}

// 125 seconds give "02:05" after the message, and a negative rest gives "00:00". Whole hours are
// dropped, so 3725 gives "02:05" too.
std::string InGameShowTimer::TextOf(int secondsLeft) {
    constexpr int TIME_LEFT = 22635;
    int seconds = std::max(secondsLeft, 0);
    return Format("{0} {1:00}:{2:00}", ResManagerMessage::GetMsg(TIME_LEFT), seconds / 60 % 60, seconds % 60);
}

void InGameShowTimer::OnUpdate() {
    if (!m_panel->ActiveSelf()) return;
    int left =
        UserData::sSelectGuildPVPUserData->nLastOtherAttackerBattleTime - UtilFunction::GetNowGmTimeSecond();
    // The label is written when the second changes, not on each frame.
    if (std::exchange(m_secondsShown, left) != left) m_timer->SetText(TextOf(left));
}
