/*
 * Draws one quest as a card and turns its buttons into requests. `SetCardData` keeps the quest and
 * marks the card as due; `Draw` then finds the table row by the quest's index and branches by
 * type. An ordinary row goes through `DrawState`, and a challenge mission goes on to
 * `DrawMission`, which overwrites part of what was drawn before. The buttons look the quest up
 * again by its index and leave its count and status untouched.
 */
#include "menus/quests/lists/SlotQuestCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/quests/lists/QuestWays.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/Tuning.h"
#include "net/requests/quest/QuestRewards.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "ui/lists/UIBlind.h"
#include "ui/popups/Ask.h"
#include "util/event/Packs.h"
#include "util/quest/QuestRequire.h"
#include "util/quest/QuestRules.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotQuestCard, Card)
FIELDS(m_Panel, CompletePanel, RedDot, ShortcutButton, ClaimGlow, slotItemCard, slotItemCardSub, QuestIcon,
       GaugeFill, Title, TextDesc, StateText, ValueText, AmountText, Gauge, RecieveButton, isShowFlow)
FIELDS(BG, Refresh, Refresh_Free, Recommend, NewIcon, Blind)
HANDLERS(OnButtonReceive, OnButtonShortcut, OnButtonRefresh, OnButtonRecommendHero);

// An item without a row in the table hides its cell. `DrawMission` relies on this when it passes
// item 0 for a mission that is not there.
static void ShowQuestReward(const Ref<SlotItemCard>& card, int itemID, int amount) {
    bool isKnown = FindRowOf<DataItem_Item>(itemID) != nullptr;
    SetUI_ActiveSelf(card, isKnown);
    if (card && isKnown) card->SetItem(itemID, amount);
}

// The limit itself is no longer free: with a limit of 3, the counts 0, 1 and 2 are free and 3 has
// to be paid for.
static bool IsMissionChangeFree() {
    return UserData::sCharacterData->ChallengeMissionChangeCount < Tuning("c_challenge_mission_refresh");
}

/// The season pass has a page of daily quests for the members of guilds.
static bool WaitsForAGuild(const DataQuest_Achievement::groupData& quest) {
    constexpr int DAILY_PAGE = 1, GUILD_TAB = 4;
    return QuestRules::IsOfSeasonPass(quest) && quest.excelData.mission_category_check == DAILY_PAGE &&
           quest.excelData.mission_tap == GUILD_TAB && UserData::sCharacterData->GuildSN == 0;
}

void SlotQuestCard::SetCardData(const Ptr<QuestData>& data, bool isShow) {
    m_QuestData = data;
    m_isShow = isShow;
    MarkDue();
}

void SlotQuestCard::ShowBlind() {
    if (!Blind) return;
    Blind->SetBlind();
    Blind->FadeOutBlind();
}

void SlotQuestCard::Draw() {
    // A card without data asks for index 0. The methods called from here read `m_QuestData`
    // without a check, so index 0 must have no row.
    Quest quest = FindRowOf<DataQuest_Achievement>(QuestIndex());
    SetUI_ActiveSelf(m_Panel, quest != nullptr);
    if (!quest) return;
    SetUI_Text(Title, quest->excelData.name);
    if (quest->Type() == _tagQUESTTYPE::PLAYER_LEVEL) return UpdateCardData_Level(quest);
    if (quest->Type() == _tagQUESTTYPE::TOTAL_LOGIN) return UpdateCardData_Login(quest);
    UpdateCardData(quest);
}

// A row

void SlotQuestCard::UpdateCardData(const Quest& quest) {
    auto& row = quest->excelData;
    // The second quest of a chain of five reads "Name (2/5)". With a `view_max_flow` of 1 or less
    // the plain title from `Draw` stays.
    if (isShowFlow && row.view_max_flow > 1)
        SetUI_Text(Title, Format("{0} ({1}/{2})", row.name, row.flow, row.view_max_flow));
    SetUI_Text(TextDesc, row.text_desc);
    SetUI_ImageEnabled(QuestIcon, ResManager::GetResSprite(QuestWays::MarkOf(*quest)));

    int require = GetQuestRequire(quest);
    // A claimed quest shows a full gauge whatever its stored count is: with 10 required it reads
    // 10/10, even if the count is 0 or 12.
    int count = m_QuestData->eStatus == _tagQUESTSTATUS::FINISH ? require : m_QuestData->Count;
    SetUI_SliderMaxMin(Gauge, static_cast<float>(require), 0, static_cast<float>(count));
    SetUI_Text(ValueText, Format("{0:#,0}/{1:#,0}", count, require));
    ShowQuestReward(slotItemCard, row.rewarditem, row.count);
    ShowQuestReward(slotItemCardSub, row.sub_reward1, row.sub_reward1_count);
    // `DrawMission` has to come after `DrawState`, as it sets the claim button again by a rule of
    // its own.
    DrawState(quest);
    if (quest->Type() == _tagQUESTTYPE::CHALLENGE_MISSION) DrawMission(quest);
}

// Shows the parts that belong to the status: text and shortcut in progress, claim button and glow
// when it can be claimed, the complete panel once claimed. A quest that waits for a guild says so
// in its text and offers no shortcut, even if its row names one.
void SlotQuestCard::DrawState(const Quest& quest) {
    using enum _tagQUESTSTATUS;
    constexpr int IN_PROGRESS = 20309, NEEDS_A_GUILD = 21728;
    _tagQUESTSTATUS status = m_QuestData->eStatus;
    bool isBarred = WaitsForAGuild(*quest);
    SetUI_Text(StateText, GetMsg(isBarred ? NEEDS_A_GUILD : IN_PROGRESS));
    SetUI_ActiveSelf(StateText, status == PROGRESS);
    SetUI_ActiveSelf(ShortcutButton,
                     status == PROGRESS && !isBarred && !quest->excelData.scene_shortcut.empty());
    SetUI_ActiveSelf(RecieveButton, status == CLEAR);
    SetUI_ActiveSelf(ClaimGlow, status == CLEAR);
    SetUI_ActiveSelf(RedDot, status == CLEAR && isShowRedDot);
    SetUI_ActiveSelf(CompletePanel, status == FINISH);
    // The full alpha must be set too, or a card that showed a claimed quest would stay dim for the
    // next one.
    if (GaugeFill) GaugeFill->SetAlpha(status == FINISH ? 0.5f : 1);
}

void SlotQuestCard::DrawMission(const Quest& quest) {
    auto& row = quest->excelData;
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(row.index);
    // A mission is open while it has an entry and that entry has no completion date. Everything
    // below that reads the entry needs this or its own null check.
    bool isOpen = mission && mission->nCompleteDate == 0;
    SetUI_Text(Title, quest->GetChallengeMissionName(GetQuestRequire(quest)));
    // The main reward belongs to the player's mission entry and replaces the one from the table
    // row. The second reward stays as `UpdateCardData` drew it.
    ShowQuestReward(slotItemCard, mission ? mission->nRewardIndex : 0, mission ? mission->nRewardCount : 0);
    if (BG) SetUI_ImageEnabled(BG, ResManager::GetResSprite(row.challenge_mission_ui_image));
    SetUI_ActiveSelf(Refresh, isOpen && m_QuestData->eStatus == _tagQUESTSTATUS::PROGRESS);
    SetUI_ActiveSelf(Refresh_Free, IsMissionChangeFree());
    SetUI_ActiveSelf(Recommend, isOpen && !row.hero_guide_system_efx.empty());
    // Unlike other quests, an open mission shows its claim button during progress as well, but it
    // can be pressed only once the status is CLEAR.
    SetUI_ActiveSelf(RecieveButton, isOpen);
    SetUI_ButtonInteractable(RecieveButton, m_QuestData->eStatus == _tagQUESTSTATUS::CLEAR);
    // `isOpen` must be tested first, since `mission` may be null.
    SetUI_ActiveSelf(NewIcon,
                     isOpen && UserData::dChallengeMissionDatas->IsNewChallengeMission(mission->nSlot));
}

// A reward for a level; a day of the calendar

void SlotQuestCard::UpdateCardData_Level(const Quest& quest) {
    auto& row = quest->excelData;
    ShowQuestReward(slotItemCard, row.rewarditem, row.count);
    bool isTaken = ThisPlayer().HasFinished(*quest);
    // The quest's count must lie between the required level and the player's own. With 30 required
    // and a count of 30, a player of level 35 has reached it and one of level 29 has not.
    bool isReached = m_QuestData->eStatus != _tagQUESTSTATUS::FINISH && m_QuestData->Count >= row.require &&
                     m_QuestData->Count <= UserData::sCharacterData->GetPlayerLevel();
    int pack = Packs::LevelUpPackOf(*quest);
    SetUI_ActiveSelf(CompletePanel, isTaken);
    // Pack 0 means that the reward depends on no pack. For any other, the player must own the pack
    // before the button appears.
    SetUI_ActiveSelf(RecieveButton, !isTaken && isReached && (pack == 0 || AmountOwned(pack) != 0));
}

void SlotQuestCard::UpdateCardData_Login(const Quest& quest) {
    constexpr int DAYS_OF_CALENDAR = 28;
    // The cell gets the amount 0 because the number has its own label in this kit.
    ShowQuestReward(slotItemCard, quest->excelData.rewarditem, 0);
    SetUI_TextNumber(AmountText, quest->excelData.count);
    int logins = UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(_tagQUESTCATEGORY::TOTAL_LOGIN));
    // The total of logins is folded into days 1 to 28: 28 logins give day 28, 29 give day 1 again,
    // and 30 give day 2, so that days 1 and 2 are stamped. With no logins the result is 0 and no
    // day from 1 on is reached.
    bool hasCome = m_QuestData->Count <= (logins - 1) % DAYS_OF_CALENDAR + 1;
    // A stamp still under way from an earlier draw is stopped first, or it could show the panel
    // for a day that the card no longer holds.
    StopAllRoutines();
    SetUI_ActiveSelf(CompletePanel, hasCome && !m_isShow);
    if (hasCome && m_isShow) StartRoutine(DrawComplete());
}

// The panel appears after half a second with its tween from the start, and the sound follows half
// a second later, when the stamp has had time to land.
Routine SlotQuestCard::DrawComplete() {
    co_await Seconds(0.5f);
    SetUI_ActiveSelf(CompletePanel, true);
    SetUITween_ResetPlay(CompletePanel);
    co_await Seconds(0.5f);
    AudioController::PlayEffect("EFX_complete");
}

// Its buttons

void SlotQuestCard::ClearNewChallengeMissionCount(bool bAll) {
    ChallengeMissionDatas& missions = *UserData::dChallengeMissionDatas;
    auto mission = missions.GetDataByQuestIndex(QuestIndex());
    // Quests that are no challenge missions end here, so `OnButtonReceive` can call this for every
    // type.
    if (!mission) return;
    bAll ? missions.ClearNewChallengeMissionInfoAll() : missions.ClearNewChallengeMissionInfo(mission->nSlot);
    MarkDue();
    UtilEventManager::hitCheckIndicator(eIndicatorType::ChallengeMission);
}

void SlotQuestCard::OnButtonReceive() {
    // Claiming one mission takes the new mark off all of them, while `OnButtonRefresh` takes it
    // only off its own slot.
    ClearNewChallengeMissionCount(true);
    NetworkManager::SendPacket_QuestReward(QuestIndex());
}

void SlotQuestCard::OnButtonShortcut() {
    QuestWays::FollowShortcut(FindRowOf<DataQuest_Achievement>(QuestIndex()));
}

void SlotQuestCard::OnButtonRefresh() {
    constexpr int REALLY_CHANGE = 21770;
    ClearNewChallengeMissionCount(false);
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(QuestIndex());
    // A true answer from the daily check ends the change as well, before the player is asked
    // anything.
    if (!mission || CheckDailyDataUpdateGotoLobby()) return;
    // The slot is copied because the player answers later; the request then needs neither the card
    // nor the mission entry. The free and the paid question share this callback.
    auto change = [slot = mission->nSlot] { NetworkManager::SendPacket_ChangeChallengeMission(slot); };
    if (IsMissionChangeFree())
        Ask(this, GetMsg(REALLY_CHANGE), change);
    else
        AskPrice(this, GetMsg(REALLY_CHANGE), {_tagITEMID::GEM, Tuning("c_challenge_mission_refresh_cost")},
                 change);
}

void SlotQuestCard::OnButtonRecommendHero() {
    QuestWays::RecommendHeroes(QuestIndex());
}
