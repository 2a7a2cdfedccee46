/*
 * Answers the questions about a battle that is about to start: its cost, the entries left, whether
 * it may be entered or repeated, and which heroes are kept out. The constructor finds the stage,
 * its area and the mode; the other methods read the player's state in UserData anew at each call,
 * so their answers can change while the plan stays the same. They build on each other: Cost asks
 * IsFree, while GetDoor and RepeatRefusal ask EntriesOfToday. Apart from the simple mode tests
 * they need a plan whose area was found.
 */
#include "menus/adventure/start/StartPlan.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "data/stage/StageRows.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/Progress.h"
#include "net/Tuning.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/stage/BossRaids.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

using enum AreaModeType;

// Each step needs the one before: the stage gives the area, the area gives the mode, and the mode
// decides whether the practice flag is read. An unknown stage leaves both rows empty and the mode
// at Explore.
StartPlan::StartPlan(int nStageIndex, int nRID)
    : m_nStageIndex(nStageIndex), m_nRID(nRID), m_sStageBase(RowOf<DataStage_StageBase>(nStageIndex)) {
    if (m_sStageBase) m_sAreaBase = RowOf<DataStage_AreaBase>(m_sStageBase->excelData.area);
    if (m_sAreaBase) m_eAreaMode = m_sAreaBase->eAreaModeType;
    m_bPracticeGame = IsRaid() && g_SelectStageInfo->bPracticeGame;
}

bool StartPlan::IsDefenseTest() const {
    return Is(PVPDungeon) &&
           UserData::sCurrentBattleMatchUserData->nDefenderCSN == UserData::sCharacterData->CSN;
}

bool StartPlan::IsHardTower() const {
    return Is(TowerDungeon) && m_sAreaBase->excelData.difficulty != 0;
}

bool StartPlan::TakesHelpers() const {
    return !IsRaid() && !IsAgainstPlayer() && !Is(RiftDungeon) && !Is(TowerDungeon) && !Is(GuildDungeon) &&
           !Is(SpecialDungeon);
}

// The clamp keeps a table value of 0 from closing every slot, and a large one from reaching past
// the deck.
int StartPlan::Slots() const {
    return std::clamp(m_sStageBase->excelData.deck_slotcount, 1, DeckData::SLOTS);
}

// In an element dungeon the highest stage won in the area decides: with 5003 won, 5002 and 5003
// are free and 5004 is not. An area without progress has nothing free. The tower's own table
// answers for its floors, by month and by the floor after the current one.
bool StartPlan::IsFree() const {
    if (Is(TowerDungeon))
        return DataStage_Tower_Floor::Instance()->CheckRetryTowerMode(
            *m_sAreaBase, UserData::sTowerStageData->nTowerCurrentMonth, m_nStageIndex, CurrentFloor() + 1);
    auto progress = UserData::dStageClearAreaProgressDatas->GetData(m_sAreaBase->excelData.area_index);
    return Is(ElementDungeon) && progress && progress->nHighStageIndex >= m_nStageIndex;
}

int StartPlan::Cost() const {
    return IsFree() ? 0 : ApCostOf(m_sStageBase->excelData.cost, m_eAreaMode);
}

// The limit comes from the area, except in the hard tower, where a tuning value replaces it. A
// rift counts only if its record is among the player's rifts. An empty result means that no count
// applies, which callers must not take for zero entries.
std::optional<StartPlan::Entries> StartPlan::EntriesOfToday() const {
    int limit = m_sAreaBase->excelData.rift_enter_count, used = 0;
    if (IsHardTower()) {
        limit = Tuning("c_towerhard_repeat_count");
        used = UserData::sTowerStageData->nTowerHardEnterCount;
    } else if (Is(ElementDungeon)) {
        used = UserData::dSpecialDungeonTicketDatas->GetData(m_sAreaBase->excelData.area_index)->nEnterCount;
    } else if (Is(SpecialDungeon) || (Is(RiftDungeon) && UserData::lRiftDungeonDatas->GetData(m_nRID))) {
        used = EntriesUsed(*m_sAreaBase, m_nRID);
    } else {
        return {};
    }
    // A limit below 1 in the table stands for no limit.
    if (limit < 1) return {};
    // Held at 0 in case more was used than the limit allows: a limit of 3 with 1 used leaves 2,
    // with 4 used it leaves 0.
    return Entries{std::max(limit - used, 0), limit};
}

// Rifts ask DoorOf in any case, special dungeons only if they have a limit; other modes begin as
// open.
Door StartPlan::GetDoor() const {
    auto entries = EntriesOfToday();
    Door door =
        Is(RiftDungeon) || (Is(SpecialDungeon) && entries) ? DoorOf(*m_sAreaBase, m_nRID) : Door::OPEN;
    // Used-up entries matter only for a door that is otherwise open, so another reason is not
    // covered up. A hard tower floor that costs nothing stays open even with no entry left.
    if (door == Door::OPEN && entries && entries->left < 1 && !(IsHardTower() && Cost() < 1))
        return Door::EXHAUSTED;
    return door;
}

int StartPlan::CurrentFloor() const {
    return UserData::sTowerStageData->GetCurrentFloor(m_sAreaBase);
}

int StartPlan::BestFloor() const {
    return IsHardTower() ? UserData::sTowerStageData->nTowerHardBestFloor
                         : UserData::sTowerStageData->nTowerNormalBestFloor;
}

// The same stage can lie on another floor in another month, and has none if this month's table
// does not list it.
std::optional<int> StartPlan::Floor() const {
    auto floor = DataStage_Tower_Floor::Instance()->GetResourceByStage(
        *m_sAreaBase, UserData::sTowerStageData->nTowerCurrentMonth, m_nStageIndex);
    return floor ? std::optional(floor->excelData.floor) : std::nullopt;
}

// The first rule that fails gives the text, so the order decides what the player reads: first the
// gate for repeating at all, then the entries, then the rules of the mode.
std::optional<std::string> StartPlan::RepeatRefusal() const {
    constexpr int OPENS_AFTER = 20907, WIN_THREE_STARS = 21292, CLEAR_IT_FIRST = 21447, NO_ENTRY_LEFT = 21665,
                  FLOOR_IS_BEHIND = 22430, ABOVE_BEST_FLOOR = 22431;
    if (int gate = Tuning("c_button_repeat_battle_open"); !Adventure::IsPassed(gate)) {
        auto stage = RowOf<DataStage_StageBase>(gate);
        auto difficulty = stage ? RowOf<DataStage_Difficulty>(stage->excelData.difficulty) : nullptr;
        // If the gate's stage or difficulty has no row, the battle is still refused; there is just
        // no name to put into the text.
        return difficulty ? GetMsg(OPENS_AFTER,
                                   {NumberedName(stage->excelData), difficulty->excelData.difficulty_name})
                          : "";
    }
    auto entries = EntriesOfToday();
    // A special dungeon without a count is refused as well, while other modes without one go on to
    // the next rule.
    if (entries ? entries->left < 1 : Is(SpecialDungeon)) return GetMsg(NO_ENTRY_LEFT);
    if (Is(Explore) && Adventure::StarsOf(m_nStageIndex) < Adventure::STARS) return GetMsg(WIN_THREE_STARS);
    if (!Is(TowerDungeon))
        return IsStageCleared(m_nStageIndex) ? std::nullopt : std::optional(GetMsg(CLEAR_IT_FIRST));
    if (IsFree()) return GetMsg(FLOOR_IS_BEHIND);
    // A floor missing from this month's table counts as 0 and passes here. With a best floor of
    // 12, floor 13 is refused.
    if (Floor().value_or(0) > BestFloor()) return GetMsg(ABOVE_BEST_FLOOR);
    return {};
}

// The guild war and the guild raid go by HeroID, the kind of hero, so a second copy of a defender
// or of a used hero is barred too.
bool StartPlan::IsBarred(const HeroData& hero) const {
    if (Is(Guild_PVP_Dungeon))
        return std::ranges::any_of(UserData::sMyGuildPVPUserData->sHeroData->Datas, [&](auto& defender) {
            return defender.second->sHeroData->HeroID == hero.HeroID;
        });
    if (Is(Guild_Raid))
        return !m_bPracticeGame && UserData::dMyGuildRaidDeckUseDatas->GetData(hero.HeroID) > 0;
    if (!Is(BossRaidDungeon)) return false;
    // Practice lifts only the rule about having fought. The least level holds there as well.
    return hero.Level < static_cast<int>(
                            DataRaid_RaidBoss_Config::Instance()->GetResource("hero_select_condition", 0)) ||
           (!m_bPracticeGame && BossRaids::HasFought(hero));
}

// The last digit of the area's index is the element, so an area 1203 would take element 3.
int StartPlan::Element() const {
    return Is(ElementDungeon) ? m_sAreaBase->excelData.area_index % 10 : 0;
}

// Entries without a serial or a base row are never called foreign, so the hero list keeps its
// special entries.
bool StartPlan::IsOfOtherElement(const HeroData& hero) const {
    return Element() > 0 && hero.HSN > 0 && hero.heroBaseData &&
           hero.heroBaseData->excelData.elenemt != Element();
}

// The day comes from GMT shifted by the region's offset, not from the clock of the device.
int GuildDungeonWeekday() {
    return GetNowGmTimeAddHour(0, GetResionSeasonInitOffSetTime()).DayOfWeek();
}

// Empty if the player is not among the guild's members or has no record for that weekday. The
// guild's data must be loaded.
Ptr<GuildDungeonData> MyGuildDungeonRecord(int weekday) {
    auto me = UserData::sGuildData->GetGuildMemberData(UserData::sCharacterData->CSN);
    return me ? me->mGuildDungeonDatas->GetData(weekday) : nullptr;
}
