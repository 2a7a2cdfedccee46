/*
 * Checks whether a guild raid fight may begin and opens the team screen for it. The three checks
 * return a plain yes or no and tell the player the reason themselves, so a caller only has to stop
 * on false. OpenTeam repeats none of them; they have to be asked first.
 */
#include "menus/raid/guild/GuildRaidDoors.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/results/ResultExits.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/stage/StageQueries.h"

using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

namespace GuildRaidDoors {

bool IsRaidOpen() {
    constexpr int CLOSED_AT_PRESENT = 22863;
    if (UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID)) return true;
    Tell(nullptr, GetMsg(CLOSED_AT_PRESENT), ResultExits::ToHome);
    return false;
}

bool MayFight() {
    constexpr int SEASON_IS_OVER = 22221;
    // The order matters: a change of day is handled first, then a closed raid, and only a raid
    // that is open can report that its season is over.
    if (UtilFunction::CheckDailyDataUpdateGotoLobby() || !IsRaidOpen()) return false;
    if (UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING)) return true;
    Tell(GetMsg(SEASON_IS_OVER));
    return false;
}

bool IsStanding(int stage) {
    constexpr int BOSS_HAS_FALLEN = 26030;
    if (!HasGuildRaidBossFallen(stage)) return true;
    UIToastMsg::ShowToolTip(GetMsg(BOSS_HAS_FALLEN), 2);
    return false;
}

void OpenTeam(int stage) {
    // An unknown stage leaves the shared selection untouched and opens nothing.
    if (!RowOf<DataStage_StageBase>(stage)) return;
    g_SelectStageInfo->nStageIndex = stage;
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

}  // namespace GuildRaidDoors
