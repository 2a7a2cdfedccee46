/*
 * Answers whether something waits for the player, from two tables whose rows tie a name and a
 * number to a test. KindOf turns a name into its number; IsOn finds the row of a number and runs
 * its test there and then, as the tables keep no results. The tests read the client's stores, but
 * those that count new heroes or quests also write their count back to sIndicatorData, so asking
 * can change shared state. Home_Event and Navi_Menu sum up other kinds by running their tests
 * until one says yes.
 */
#include "menus/shared/Indicators.h"

#include "data/RowOf.h"
#include "data/gameui/DataGameUI_EventTab.h"
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "data/stage/DataStage_AreaBase.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/LobbyGates.h"
#include "net/Tuning.h"
#include "net/requests/shop/Production.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "state/shop/AncientShopData.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "util/event/EventDots.h"
#include "util/guild/GuildPVPStatus.h"
#include "util/hero/Collections.h"
#include "util/hero/OpenSummons.h"
#include "util/item/HeldItems.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/Seasons.h"
#include "util/stage/StageQueries.h"

namespace Indicators {

namespace {

using namespace NetworkManager;
using namespace UserData;
using UtilFunction::GetRemainTime;
using UtilFunction::IsStageCleared;

/// Counted anew while there are any: the player may have looked at them since.
int NewHeroes() {
    // A reference, so the new count is stored for other readers too. With 3 stored and one hero
    // still marked as new, it becomes 1. Once it is 0 the heroes are no longer walked, and only
    // other code can raise it again.
    int& count = sIndicatorData->addHeroCount;
    if (count < 1) return 0;
    count = 0;
    for (auto& [hsn, hero] : dHeroDatas->Datas) count += hero->isNewItem;
    return count;
}

int QuestsToClaim(std::initializer_list<_tagQUESTTYPE> types) {
    // Called for its effect, before the clear counts are read.
    GetQuestCount();
    int count = 0;
    for (_tagQUESTTYPE type : types) count += GetQuestClearCount(type);
    // Stores and returns in one step. QuestCount therefore holds the sum for whichever list was
    // asked for last: the guild's quests alone after GuildQuestCount, the long list after
    // AllQuestsToClaim.
    return sIndicatorData->QuestCount = count;
}

int AllQuestsToClaim() {
    using enum _tagQUESTTYPE;
    // GUILDDUNGEON_QUEST is not in this sum; GuildWaits counts it.
    return QuestsToClaim({DAILY_QUEST, GUIDE_QUEST_1, GUIDE_QUEST_2, GUIDE_QUEST_3, GUIDE_QUEST_4,
                          GUIDE_QUEST_5, GUIDE_QUEST_6, GUIDE_QUEST_7, GUIDE_QUEST_8, GUIDE_QUEST_9,
                          GUIDE_QUEST_10, ONCE_QUEST, GUILD_QUEST, CHALLENGE_MISSION});
}

bool CanSummon() {
    return dInventoryDatas->GetPossibleGachaCount() > 0 || HasFreeItemSummon();
}

bool HasAttacksInTheWar() {
    // The call needs the variable, but nothing here reads it.
    int secondsLeft = 0;
    auto status = UtilFunction::GetGuildPVPStatus(*sMyGuildPVPGuildData, *sMyGuildPVPMatchData, secondsLeft);
    // The attack count is only good for the war whose key is stored with it. If the guild's key is
    // another, the count belongs to a different war and doesn't light the dot.
    return status == _tagGUILDPVPSTATUS::WAR && sMyGuildPVPUserData->nGuildPVPAttackCount > 0 &&
           sMyGuildPVPUserData->nGuildWarKey == sMyGuildPVPGuildData->nGuildWarKey;
}

bool HasNotEnteredTodaysGuildDungeon() {
    constexpr int FIRST_GUILD_DUNGEON = 80000;
    int area = UtilFunction::GetGuildDungeonArea(0);
    // The data is looked up by the distance from the first area: 80003 asks for entry 3.
    auto today = mMyGuildDungeonDatas->GetData(area - FIRST_GUILD_DUNGEON);
    // No entry counts as not entered. An area of 0 or less means no, whatever the lookup gave.
    return area > 0 && (!today || today->nEnterCount < 1);
}

// The order of the tests decides. Quests and attacks in the war come first, with or without a
// guild. After them a player without one, GuildSN below 1, can only be waited for by invitations.
bool GuildWaits() {
    int quests = GetQuestClearCount(_tagQUESTTYPE::GUILD_QUEST) +
                 GetQuestClearCount(_tagQUESTTYPE::GUILDDUNGEON_QUEST);
    if (quests > 0 || HasAttacksInTheWar()) return true;
    if (sCharacterData->GuildSN < 1) return sIndicatorData->nGuildInvateCount > 0;
    // A negative number of join requests ends it here, so attendance, the daily reset and the
    // dungeon don't count either. 0 lets them through.
    if (sIndicatorData->nGuildRequestJoinCount < 0) return false;
    // A remaining time below 0 means that the stored reset has passed; at exactly 0 it has not
    // yet.
    return sIndicatorData->nGuildAttendanceTime == 0 || GetRemainTime(sGuildData->DailyInitGMTime) < 0 ||
           HasNotEnteredTodaysGuildDungeon() || sIndicatorData->nGuildRequestJoinCount > 0;
}

/// In the pages of the event hub that have no kind of their own.
bool OtherPagesWait() {
    // A tab that names an indicator is passed over, so for Home_Event it counts only if its kind
    // stands in HUB_PAGES.
    for (auto& tab : DataGameUI_EventTab::Instance()->GetResEnumerator())
        if (tab.excelData.indicator.empty() &&
            CheckEvent_Page(static_cast<_tagEVENT_TYPE>(tab.excelData.nEventType)))
            return true;
    return false;
}

// A row of the tables. The test is a plain function pointer, so it can capture nothing and must
// reach its data through globals, which it reads afresh at each call.
struct Kind {
    const char* name;
    int number;
    bool (*isOn)();
};
// Takes the text and the enum value from one word, so that they can't drift apart: KIND(Shop, ...)
// gives "Shop" and eIndicatorType::Shop. A comma in the test must stand inside parentheses, or the
// preprocessor takes it for a further argument.
#define KIND(name, test)                                           \
    Kind {                                                         \
        #name, eIndicatorType::name, []() -> bool { return test; } \
    }

/// Pages of the event hub.
const Kind HUB_PAGES[] = {
    KIND(EventPage_GoodLock, CheckEvent_GoodLock()),
    KIND(EventPage_HappyTime, CheckEvent_HappyTime()),
    KIND(EventPage_GradeUp6_2, CheckEvent_GradeUp6_2()),
    KIND(EventPage_Awakening, CheckEvent_Awakening()),
    KIND(EventPage_RunArthur, CheckEvent_RunArthur()),
    KIND(EventPage_Silver, CheckEvent_Silver()),
    KIND(EventPage_Arena, CheckEvent_Arena()),
    KIND(EventPage_RuneChristmas, CheckEvent_RuneChristmas()),
    KIND(EventPage_CapsuleMachine, CheckEvent_CapsuleMachine()),
    KIND(EventPage_Tower, CheckEvent_Tower()),
    KIND(EventPage_SantaGift, CheckEvent_SantaGift()),
    KIND(EventPage_GuildSubjugation, CheckEvent_GuildSubjugation()),
    KIND(EventPage_NewYear, CheckEvent_NewYear()),
    KIND(EventPage_SpecialWeek, CheckEvent_HappyNewYear()),
    KIND(EventPage_RuneBonus, CheckEvent_RuneBonus()),
    KIND(EventPage_Tournament, CheckEvent_Tournament()),
    KIND(EventPage_FairyReward, CheckEvent_FairyReward()),
    KIND(EventPage_GetHeroPiece, CheckEvent_GetHeroPiece()),
    KIND(EventPage_Bingo, CheckEvent_Bingo()),
    KIND(EventPage_Marble, CheckEvent_Marble()),
    KIND(EventPage_Snow, CheckEvent_Snow()),
    KIND(EventPage_HeroMixMaster, CheckEvent_HeroMixMaster()),
    KIND(EventPage_SecretShop, CheckEvent_SecretShop()),
    KIND(EventPage_Jewel, CheckEvent_Jewel()),
    KIND(EventPage_TreasureHunt, CheckEvent_TreasureHunt()),
    KIND(EventPage_GrowUp, CheckEvent_GrowUp()),
    KIND(EventPage_7DaysLogin, CheckEvent_7DaysLogin()),
    KIND(EventPage_Connected_Shop, CheckEvent_ConnectedShop()),
    KIND(EventPage_EventGacha, CheckEvent_EventGacha(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA)),
    KIND(EventPage_EventGacha_Story, CheckEvent_EventGacha(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA_STORY)),
    KIND(EventPage_ValentineDay, CheckEvent_Shop(_tagGMEVENT_TYPE::EVENTPAGE_VALENTINEDAY)),
    KIND(EventPage_WhiteDay, CheckEvent_Shop(_tagGMEVENT_TYPE::EVENTPAGE_WHITEDAY)),
    KIND(EventPage_SummerShop, CheckEvent_Shop(_tagGMEVENT_TYPE::EVENTPAGE_SUMMER_SHOP)),
    KIND(EventPage_TournamentShop, CheckEvent_Shop(_tagGMEVENT_TYPE::EVENTPAGE_TOURNAMENT_SHOP)),
};

// Stands below HUB_PAGES because the test of Home_Event walks that table. AllQuestCount and
// ChallengeMission are never on together: the first needs nAddChallengeMissionCount below 1, the
// second above 0. AllQuestCount still does its count first, so QuestCount is stored even when the
// answer is no.
const Kind OTHERS[] = {
    KIND(MailCount, sIndicatorData->MailCount > 0),
    KIND(Home_MailCount, sIndicatorData->MailCount > 0),
    KIND(FriendCount, dFriendDatas->GetSendFriendPointCount() > 0 || sIndicatorData->FriendCount > 0),
    KIND(ChatRequestFriend, PreLocalStatus::g_SelectStageInfo->nRequestChatFriend > 0),
    KIND(RiftCount, lRiftDungeonDatas->GetEventCount() > 0 || HasSpecialDungeonTicket()),
    KIND(HeroCount, NewHeroes() > 0 || CheckShow_Hero_CollectionQuest()),
    KIND(Hero_New, NewHeroes() > 0),
    KIND(Hero_CollectionQuest, CheckShow_Hero_CollectionQuest()),
    KIND(Hero_Piece, dInventoryDatas->GetPossibleHeroPieceCount() > 0),
    KIND(HeroLatent, CheckShow_HeroLatent_Quest()),
    KIND(InvenCount, sIndicatorData->addInvenCount > 0),
    KIND(RuneCount, sIndicatorData->nAddRuneCount > 0),
    KIND(Item_Warehouse, CheckItemWarehouosePackage()),
    KIND(AllQuestCount, AllQuestsToClaim() > 0 && sIndicatorData->nAddChallengeMissionCount < 1),
    KIND(GuildQuestCount, QuestsToClaim({_tagQUESTTYPE::GUILD_QUEST}) > 0),
    KIND(ChallengeMission, sIndicatorData->nAddChallengeMissionCount > 0),
    KIND(Request_Mission, dRequestMissionDatas->CheckRequestMissionEvent() &&
                              IsStageCleared(_tagDEFAULT::OPEN_QUEST_REQUEST_MISSION_MODE)),
    KIND(GuildCount, GuildWaits()),
    KIND(Home_Gacha, CanSummon()),
    KIND(SilverStore,
         GetRemainTime(lSilverStoreDatas->ResetDate) <= 0 && IsStageCleared(_tagDEFAULT::OPEN_SILVER_STORE)),
    KIND(AncientShop_Refresh, CheckShow_AncientShop()),
    KIND(Shop, CheckShow_AncientShop()),
    KIND(Production, CheckShow_Production()),
    KIND(OptionCount, Check_OptionQuest()),
    KIND(Home_Event,
         std::ranges::any_of(HUB_PAGES, [](const Kind& page) { return page.isOn(); }) || OtherPagesWait()),
    KIND(EventPage_Chuseok, CheckEvent_Chuseok()),
    KIND(EventPage_TarrowPass, LobbyGates::IsOpen(LobbyGates::FIRST_STAGE) && CheckEvent_TarrowPass()),
    KIND(Navi_Menu, Tuning("c_topnavi_dot_check_onoff") >= 1 && LobbyGates::IsOpen(LobbyGates::MENU_STAGE) &&
                        CheckShow_NaviMenu()),
};
#undef KIND

// Searches OTHERS before HUB_PAGES and takes the first row that passes, so a second row with the
// same name or number would not be reached. The pointer leads into a constant table and stays
// valid; null means that no row passed.
template <class Test>
const Kind* FindKind(Test test) {
    for (auto kinds : {std::span<const Kind>(OTHERS), std::span<const Kind>(HUB_PAGES)})
        if (auto found = std::ranges::find_if(kinds, test); found != kinds.end()) return &*found;
    return nullptr;
}

}  // namespace

int KindOf(std::string_view name) {
    // With a string_view on one side this compares the text, not the pointers. Upper and lower
    // case must match.
    const Kind* kind = FindKind([=](const Kind& k) { return k.name == name; });
    return kind ? kind->number : eIndicatorType::None;
}

std::optional<bool> IsOn(int number) {
    const Kind* kind = FindKind([=](const Kind& k) { return k.number == number; });
    // An empty answer is not the same as no: IndicatorShow leaves its dot as it is for the one and
    // hides it for the other.
    return kind ? std::optional(kind->isOn()) : std::nullopt;
}

bool CheckShow_HeroLatent_Quest() {
    for (auto& [hsn, hero] : dHeroDatas->Datas)
        if (hero->GetHeroLatentQuest()) return true;
    return false;
}

bool HasSpecialDungeonTicket() {
    auto area = FindRowOf<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX);
    // Read from left to right: a missing row answers no before its prev_stage is touched, and a
    // ticket counts only once that stage is cleared.
    return area && IsStageCleared(area->excelData.prev_stage) &&
           lGMEventDatas->GetSpecialDungeonDataAndTicket();
}

bool HasRiftWithAlarm() {
    return std::ranges::any_of(lRiftDungeonDatas->Datas, [](const Ptr<RiftDungeonData>& rift) {
        auto alarm = dRiftDungeonAlarmDatas->GetData(rift->AreaIndex);
        // A rift without an alarm entry counts as if its alarm were on; an entry with any PushOn
        // but 1 silences it. With 0 seconds left the rift is over.
        return GetRemainTime(rift->RunoutTime) > 0 && (!alarm || alarm->PushOn == 1);
    });
}

bool CheckShow_Hero_CollectionQuest() {
    // One row with something to claim is enough and ends the walk.
    for (auto& row : DataMain_CollectionQuest::Instance()->GetResEnumerator())
        if (Collections::HasClaims(row, *dHeroBookDatas, *dHeroCollectionQuestDatas)) return true;
    return false;
}

bool CheckShow_AncientShop() {
    if (!LobbyGates::IsOpen(LobbyGates::SHOPS)) return false;  // nobody is sent to a closed door
    // Every group must be past its reset. With 5 and -10 seconds left the first one already gives
    // no; with -3 and -10 the answer is yes. Exactly 0 still counts as not past, and a store
    // without groups gives yes.
    for (auto& [id, group] : dAncientShopGroupDatas->Datas)
        if (GetRemainTime(group->nResetDate) >= 0) return false;
    return true;
}

bool CheckShow_NaviMenu() {
    using namespace eIndicatorType;
    // Each kind listed here needs a row in the tables, since the optional is dereferenced below
    // without a test. Navi_Menu must stay out: its own test calls this function, which would then
    // call itself without end.
    constexpr int BEHIND_IT[] = {MailCount,  Request_Mission, HeroCount,     FriendCount,
                                 Home_Event, GuildCount,      Home_Gacha,    OptionCount,
                                 Shop,       Production,      Item_Warehouse};
    // The quests are asked for directly and not by way of AllQuestCount, which is off while a
    // challenge mission is new. They are counted only when no kind in the list is on.
    return std::ranges::any_of(BEHIND_IT, [](int kind) { return *IsOn(kind); }) || AllQuestsToClaim() > 0;
}

}  // namespace Indicators
