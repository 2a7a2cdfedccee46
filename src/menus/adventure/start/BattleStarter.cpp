/*
 * Takes a tap on a start button through the checks of the chosen area mode and on to the request
 * that begins the battle, or to a local practice battle. Both buttons lead to OnClickStartGame,
 * which picks a Start method by mode. Each of these returns true only when the battle is under
 * way, and false when it has refused or asked a question. An accepted question calls
 * OnClickStartGame again from the top, so m_mayHaveFreePlace and the repeat status must outlive a
 * single pass.
 */
#include "menus/adventure/start/BattleStarter.h"

#include "data/ResManagerMessage.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/time/ServerTime.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/map/UnfinishedBattle.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/adventure/start/TeamSlots.h"
#include "menus/adventure/start/ZiVuriPopup_Start_Explore.h"
#include "menus/arena/ArenaGates.h"
#include "net/NetworkManager.h"
#include "net/requests/Reply.h"
#include "net/requests/account/Mail.h"
#include "net/requests/arena/ArenaRequests.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/guild/GuildLifeRequests.h"
#include "net/requests/guild/GuildRaidRequests.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/requests/stage/BossRaidRequests.h"
#include "net/requests/stage/StageRequests.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/LowMemory.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "state/stage/VisitedModes.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildPVPStatus.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/item/StorageLimits.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(BattleStarter, Component) HANDLERS(OnButton_Start, OnButton_RepeatWar);

using enum AreaModeType;

namespace {

void StopRepeating() {
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
}

/// Tells why the battle does not begin.
bool Refuse(const std::string& text, std::function<void()> then = {}) {
    // The fixed false lets a Start method return the refusal directly as its own result.
    Tell(nullptr, text, std::move(then));
    return false;
}

void GoToWorldMap() {
    NetworkManager::GoToScreen("ZiVuriScreen_Area");
}

bool OfferTickets() {
    constexpr int BUY_TICKETS = 20811;
    NetworkManager::OfferShop(GetMsg(BUY_TICKETS), _tagSHOPTYPE::SHOP);
    return false;
}

/// A reward of the game of cards, or a new day.
bool HasOtherBusiness() {
    // An id below 1 means no reward is waiting, and the answer is then that of MustGoHome.
    // Otherwise the popup opens and the start is dropped.
    if (UserData::sCharacterData->sMinGameData->nMiniGameRewardID < 1) return Adventure::MustGoHome();
    SSSceneManager::PopUp("ZiVuriPopup_MiniGame_ElementalMatching");
    return true;
}

int HeroesIn(const DeckData& deck) {
    // A slot counts as filled only when its nSlotHSN is above 0.
    return static_cast<int>(
        std::ranges::count_if(deck.aSlotHero, [](auto& slot) { return slot.nSlotHSN > 0; }));
}

/// True the first time.
bool WarnsOnce(std::string& wasWarned) {
    // The old text comes back while "1" takes its place, so the test also sets the mark: calling
    // it uses up the warning.
    return std::exchange(wasWarned, "1").empty();
}

}  // namespace

const StartPlan& BattleStarter::Plan() const {
    // The plan belongs to the popup component on the same object, which must be present. This is a
    // reference to it, so later calls see its current state.
    return GetObject().Get<ZiVuriPopup_Start_Explore>()->plan;
}

void BattleStarter::OnEnable() {
    // Enabling counts as a tap, so a start within the first 0.2 seconds is ignored.
    m_tLastStartPacketTime = LogTime();
}

void BattleStarter::OnButton_Start() {
    constexpr float DOUBLE_TAP = 0.2f;
    // After a start at 10.0, a tap at 10.15 is dropped and one at 10.25 passes. A dropped tap does
    // not renew the time.
    if (LogTime() < m_tLastStartPacketTime + DOUBLE_TAP) return;
    m_tLastStartPacketTime = LogTime();
    // This has to come before OnClickStartGame, because the checks on the way ask whether a repeat
    // is running.
    StopRepeating();
    // A yes from an earlier attempt does not carry over; a new tap begins with the question open
    // again.
    m_mayHaveFreePlace = false;
    OnClickStartGame();
}

void BattleStarter::OnButton_RepeatWar() {
    if (!Plan().m_sAreaBase || HasOtherBusiness()) return;
    if (auto refusal = Plan().RepeatRefusal()) return UIToastMsg::ShowToolTip(*refusal);
    m_mayHaveFreePlace = false;
    SSSceneManager::PopUp("ZiVuriPopup_AutoWarSetting", List{Plan().m_nStageIndex, Plan().m_nRID}, {},
                          Safe([this](SSController&) {
                              // Without a repeat set up in the popup, nothing starts.
                              if (g_SelectStageInfo->IsRepeating()) OnClickStartGame();
                          }));
}

void BattleStarter::OnClickStartGame() {
    // Leaving here also ends the repeat, so that a later start is not taken for part of it.
    if (!Plan().m_sAreaBase || HasOtherBusiness()) return StopRepeating();
    // The answer runs the whole method again, so the plan and the other business are checked
    // afresh.
    if (TakesPlaceOfUnfinishedBattle(Plan()))
        return AskForUnfinishedBattle(this, [this] { OnClickStartGame(); });
    Ptr<DeckData> deck = GetObject().Get<TeamSlots>()->Deck();
    // The fault is worked out once but handed on unspoken, because each mode has obstacles of its
    // own to report first.
    std::string fault = FaultOfTeam();
    bool hasStarted = false;
    switch (Plan().m_eAreaMode) {
        case PVPDungeon:
            hasStarted = StartArena(*deck, fault);
            break;
        case Guild_PVP_Dungeon:
            hasStarted = StartGuildWar(*deck, fault);
            break;
        case GuildDungeon:
            hasStarted = StartGuildDungeon(*deck, fault);
            break;
        case BossRaidDungeon:
            hasStarted = StartBossRaid(deck, fault);
            break;
        case Guild_Raid:
            hasStarted = StartGuildRaid(deck, fault);
            break;
        default:
            hasStarted = StartStage(*deck, fault);
    }
    // A false may also mean that a question is open. Sound and voice then wait for the pass that
    // really starts the battle.
    if (!hasStarted) return;
    if (!g_SelectStageInfo->IsRepeating()) AudioController::PlayEffect("FE_start");
    if (!Plan().IsDefenseTest()) PlayStartVoice(ChosenTeam());
}

std::string BattleStarter::FaultOfTeam() const {
    constexpr int CHOOSE_A_HERO = 20204, NO_HELPER_IN_REPEATS = 21311;
    Ptr<DeckData> deck = GetObject().Get<TeamSlots>()->Deck();
    // An empty team is reported before anything else. A slot with nFriendCSN above 0 holds a
    // helper, which is a fault only during a repeat.
    if (HeroesIn(*deck) == 0) return GetMsg(CHOOSE_A_HERO);
    bool hasHelper = std::ranges::any_of(deck->aSlotHero, [](auto& slot) { return slot.nFriendCSN > 0; });
    return hasHelper && g_SelectStageInfo->IsRepeating() ? GetMsg(NO_HELPER_IN_REPEATS) : "";
}

/// False when it has asked whether the player really wants to go like this.
bool BattleStarter::CheckHeroSlot() {
    return ConfirmTeam(this, ChosenTeam(), Plan().m_eAreaMode, m_mayHaveFreePlace, [this] {
        // The flag goes up before the restart, so ConfirmTeam sees on the next pass that the
        // player has agreed.
        m_mayHaveFreePlace = true;
        OnClickStartGame();
    });
}

Team BattleStarter::ChosenTeam() const {
    const auto& heroes = GetObject().Get<TeamSlots>()->Heroes();
    // Only the first Slots() entries belong to the team, so Heroes() must hold at least that many.
    return {heroes.begin(), heroes.begin() + Plan().Slots()};
}

namespace {

/// Says what stands in the way of a stage, a dungeon or a tower; false when nothing does.
bool TellsOfObstacle(const StartPlan& plan, const std::string& fault) {
    constexpr int TOWER_IS_SETTLED = 20959, TOWER_IS_OVER = 20960;
    if (CheckMaxRuneInventory(0, 1, 1)) return true;
    // The hard tower skips both season checks. For the others, the settling period is tested
    // before the end of the tower, so its message wins when both hold.
    if (int end = UserData::sTowerStageData->nNextResetTime; plan.Is(TowerDungeon) && !plan.IsHardTower()) {
        // Refuse gives false, and the negation turns it into the true that means an obstacle here.
        if (checkTowerStageCalculate(end)) return !Refuse(GetMsg(TOWER_IS_SETTLED), GoToWorldMap);
        if (checkEndTowerStage(end)) return !Refuse(GetMsg(TOWER_IS_OVER), GoToWorldMap);
    }
    if (TellIfShut(plan.GetDoor())) return true;
    // AP equal to the cost is enough: 5 AP pay for a cost of 5, while 4 lead to the mail list.
    if (UserData::sTicketData->AP < plan.Cost()) {
        NetworkManager::SendMailList(MailListFor::BUYING_AP);
        return true;
    }
    // The fault of the team comes last, after everything that changing heroes would not cure.
    if (!fault.empty()) Tell(fault);
    return !fault.empty();
}

}  // namespace

bool BattleStarter::StartStage(const DeckData& deck, const std::string& fault) {
    // An obstacle ends the repeat. A question from CheckHeroSlot below does not, so the pass after
    // its answer still counts as a repeat.
    if (TellsOfObstacle(Plan(), fault)) {
        StopRepeating();
        return false;
    }
    UserData::sLastBattleData->isContinueGame = false;
    if (!CheckHeroSlot() ||
        !NetworkManager::SendPacket_StartExploreStage(Plan().m_nStageIndex, Plan().m_nRID, deck))
        return false;
    // A round is taken off only after the request has returned true: with 5 left, a started battle
    // leaves 4, and a refused one leaves 5.
    if (g_SelectStageInfo->CheckAutoRepeatWarStatus() == _tagREPEATWAR_STATUS_TYPE::AUTO)
        g_SelectStageInfo->sRepeatWarSettingData->nRemainRepeatWarCount--;
    return true;
}

bool BattleStarter::StartArena(const DeckData& deck, const std::string& fault) {
    // A defense test needs only a team without fault; it passes neither the attack gate nor the
    // question about free places.
    if (Plan().IsDefenseTest())
        return fault.empty() ? NetworkManager::SendPacket_ArenaStartDefenseTest(deck) : Refuse(fault);
    if (!ArenaGates::MayAttack()) return false;
    if (!fault.empty()) return Refuse(fault);
    return CheckHeroSlot() && NetworkManager::SendPacket_ArenaStart(Plan().m_nRID, deck);
}

bool BattleStarter::StartGuildWar(DeckData& deck, const std::string& fault) {
    constexpr int NOT_AT_WAR = 22202, NO_ATTACK_LEFT = 22220;
    int secondsLeft = 0;
    if (GetGuildPVPStatus(*UserData::sMyGuildPVPGuildData, *UserData::sMyGuildPVPMatchData, secondsLeft) !=
        _tagGUILDPVPSTATUS::WAR)
        return Refuse(GetMsg(NOT_AT_WAR), [] {
            // Once told, the player's guild and war key are used to fetch the state of the war
            // again.
            NetworkManager::SendPacket_GuildPVP_SyncData(UserData::sMyGuildPVPUserData->nGuildSN,
                                                         UserData::sMyGuildPVPUserData->nGuildWarKey);
        });
    if (UserData::sMyGuildPVPUserData->nGuildPVPAttackCount < 1) return Refuse(GetMsg(NO_ATTACK_LEFT));
    if (!fault.empty()) return Refuse(fault);
    // The key is written into the caller's deck, hence the non-const reference, and it must be
    // there before the deck is sent.
    deck.nKey = _tagDEFAULT::GUILD_PVP_SENT_DECK_INDEX;
    int tower = GetObject().Get<ZiVuriPopup_Start_Explore>()->m_nUseTowerIndex;
    return CheckHeroSlot() && NetworkManager::SendPacket_GuildPVPStart(
                                  UserData::sSelectGuildPVPUserData->nCSN, deck, tower, false);
}

bool BattleStarter::StartGuildDungeon(const DeckData& deck, const std::string& fault) {
    // For these areas the prev_stage column is compared with the weekday, so the dungeon is open
    // only on the day it names.
    bool isItsDay = Plan().m_sAreaBase->excelData.prev_stage == GuildDungeonWeekday();
    if (TellIfShut(isItsDay ? Door::OPEN : Door::CLOSED)) return false;
    if (!fault.empty()) return Refuse(fault);
    return CheckHeroSlot() && NetworkManager::SendPacket_GuildStartDungeon(Plan().m_nStageIndex, deck);
}

bool BattleStarter::StartBossRaid(const Ptr<DeckData>& deck, const std::string& fault) {
    constexpr int TAKE_SO_MANY = 93644;
    if (CheckMaxRuneAmplifyInventory(0, 1, 1)) return false;
    // Practice needs no ticket, so only a real raid can end in the offer of the shop.
    if (!Plan().m_bPracticeGame && UserData::myUserInfo->MyPoint_BossRaidTicket < 1) return OfferTickets();
    auto least =
        static_cast<int>(DataRaid_RaidBoss_Config::Instance()->GetResource("hero_select_condition", 1));
    // This precedes the general fault, so a team that is too small hears the number needed. With a
    // minimum of 3, two heroes are refused and three pass.
    if (HeroesIn(*deck) < least) return Refuse(GetMsg(TAKE_SO_MANY, {least}));
    if (!fault.empty()) return Refuse(fault);
    // The memory warning comes after the question about the team. When its answer restarts the
    // method, m_mayHaveFreePlace still holds the earlier yes.
    if (!CheckHeroSlot() || WarnsOfLowMemory()) return false;
    if (!Plan().m_bPracticeGame) {
        UserData::sLastBattleData->isContinueGame = false;
        return NetworkManager::SendPacket_BossRaidStartDungeon(Plan().m_nStageIndex, 0, *deck);
    }
    VisitedModes::bossRaid = Plan().m_nStageIndex;
    return StartPractice(deck);
}

bool BattleStarter::WarnsOfLowMemory() {
    constexpr int SKIP_SCENES_OF_BOSS = 22593;
    // WarnsOnce must stand last: the short circuit keeps the warning unspent while memory is
    // sufficient or the scenes are already off.
    if (!CheckLowRaidBossMemory() || PlayerPrefManager::Setting_RaidAni_Type < 1 ||
        !WarnsOnce(g_SelectStageInfo->sLowDeviceSpecBossRaidAniWarnning))
        return false;
    auto skip = [this] {
        PlayerPrefManager::Setting_RaidAni_Type = 0;
        OnClickStartGame();
    };
    // Both answers go on to the battle, and only the first switches the scenes off. The mark is
    // set by now, so the next pass does not ask again.
    AskToDecide(this, GetMsg(SKIP_SCENES_OF_BOSS), skip, [this] { OnClickStartGame(); });
    return true;
}

bool BattleStarter::StartGuildRaid(const Ptr<DeckData>& deck, const std::string& fault) {
    constexpr int RAID_IS_OVER = 22221, BOSS_IS_DEAD = 26030, NO_TICKET = 26033;
    // A fallen boss rules out practice as well, while the ticket check below spares it.
    if (HasGuildRaidBossFallen(Plan().m_nStageIndex)) return Refuse(GetMsg(BOSS_IS_DEAD));
    if (!Plan().m_bPracticeGame && UserData::myUserInfo->MyPoint_GuildRaidTicket < 1)
        return Refuse(GetMsg(NO_TICKET));
    if (!UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID_RANKING))
        return Refuse(GetMsg(RAID_IS_OVER));
    if (!fault.empty()) return Refuse(fault);
    // The area index is taken from the mode column of the area row, and is set before the paths
    // part so that practice and real raid share it.
    g_SelectStageInfo->nAreaIndex = Plan().m_sAreaBase->excelData.mode;
    if (Plan().m_bPracticeGame) return StartPractice(deck);
    UserData::sLastBattleData->isContinueGame = false;
    return NetworkManager::SendPacket_GuildRaid_StartStage(Plan().m_nStageIndex, *deck);
}

/// The server knows nothing of it.
bool BattleStarter::StartPractice(const Ptr<DeckData>& deck) {
    // The deck is stored before the battle starts, since no request carries it here. The fixed
    // true lets OnClickStartGame play the start sound and voice as for a real battle.
    UserData::sCharacterData->mStageDeckData->SetData(deck);
    BattleEntry::NoteDrops();
    BattleEntry::BattleChoice battle(Plan().m_nStageIndex);
    battle.bPracticeGame = true;
    BattleEntry::Start(battle);
    return true;
}
