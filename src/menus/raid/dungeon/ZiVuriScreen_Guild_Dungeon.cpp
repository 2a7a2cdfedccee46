/*
 * Shows one weekday's guild dungeon at a time and lets the player page from Monday to Friday,
 * start a try or open the related popups. OnSet chooses the first page, and each Draw reads the
 * present weekday again, looks up the page's area and passes its rows on to the boss, reward,
 * status and quest parts. The arrows change only the page and then redraw. The difference between
 * the page's day and the present day decides whether the dungeon is open, still to come or closed,
 * and with it whether the start button works.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/dungeon/GuildDungeonList.h"
#include "menus/raid/dungeon/RoundWindow.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/OpeningDays.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"
#include "menus/shared/decks/HeroModel.h"
#include "menus/shared/items/InvenItemList.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/QuestData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/UIScreenSprite.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildDungeons.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// The guild's dungeons, one weekday at a time: its boss, what it pays, and how far the player has come.
class ZiVuriScreen_Guild_Dungeon : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override;

protected:
    void Draw() override;
    void OnClick_ButtonArrow(int nPage);
    void OnClick_ButtonStart();
    void OnClick_ButtonReport();
    void OnClick_ButtonRank() { SSSceneManager::AddScreen("ZiVuriScreen_Guild_Report", List{1}); }
    void OnClick_ButtonHelp() { SSSceneManager::PopUp("ZiVuriPopup_Guild_DungeonHelp"); }
    void OnClick_ButtonReward();
    void OnClick_ButtonFirstReward() {
        SSSceneManager::PopUp("ZiVuriPopup_Guild_Dungeon_FirstReward", pageTimeWeek);
    }

    Ref<Label> DungeonBossName, m_areaName, m_bossName, scoreText, enterCountText, StartScoreText;
    Ref<Label> firstRewardCount, RoundAddRewardCount, m_QuestGaugeText;
    Ref<Image> DungeonBG, m_portrait, firstRewardIcon;
    Ref<Button> ButtonStart;
    Ref<HeroModel> uiBossObject;
    Ref<Countdown> remainTime, m_timeToOpen;
    Ref<Object> BossPanel, ButtonArrow0, ButtonArrow1, raidClose, raidOpen, raidNext, firstRewardPanel,
        m_QuestPanel;
    Ref<RewardTrack> m_QuestRewardPanel;
    std::vector<Ref<SlotItemCard>> listRewardSlotItem;

private:
    void DrawBoss(const DataStage_AreaBase::Row& area);
    void DrawRewards(const DataStage_StageBase::Row& stage);
    void ShowDungeonStatus(bool hasFirstReward);
    void DrawStageQuest();

    // `nowTimeWeek` is the present day and may be one without a dungeon. `pageTimeWeek` is the day
    // on screen and stays between MONDAY and FRIDAY, which the area lookup and the arrows rely on.
    int nowTimeWeek = 0, pageTimeWeek = GuildDungeons::MONDAY;
};

COMPONENT(ZiVuriScreen_Guild_Dungeon, MenuScene)
FIELDS(DungeonBossName, m_areaName, m_bossName, scoreText, enterCountText, StartScoreText, firstRewardCount,
       RoundAddRewardCount, m_QuestGaugeText, DungeonBG, m_portrait, firstRewardIcon, ButtonStart)
FIELDS(uiBossObject, remainTime, m_timeToOpen, BossPanel, ButtonArrow0, ButtonArrow1, raidClose, raidOpen,
       raidNext, firstRewardPanel, m_QuestPanel, m_QuestRewardPanel, listRewardSlotItem)
HANDLERS(OnClick_ButtonArrow, OnClick_ButtonStart, OnClick_ButtonReport, OnClick_ButtonRank,
         OnClick_ButtonHelp, OnClick_ButtonReward, OnClick_ButtonFirstReward)
NEEDS(uiBossObject, remainTime, m_timeToOpen, m_QuestRewardPanel);

void ZiVuriScreen_Guild_Dungeon::OnCreate() {
    MenuScene::OnCreate();
    // A collected quest reward changes which quests belong on the gauge, so the reply to it
    // redraws the whole screen.
    OnReply(this, IC_QuestReward, &MenuScene::Redraw);
}

void ZiVuriScreen_Guild_Dungeon::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    nowTimeWeek = GuildDungeonWeekday();
    // On a day without a dungeon the screen opens on Monday's page, which then counts as closed.
    pageTimeWeek = GuildDungeons::HasDungeon(nowTimeWeek) ? nowTimeWeek : GuildDungeons::MONDAY;
}

void ZiVuriScreen_Guild_Dungeon::OnUpdate() {
    // Catches the change of day while the screen is open. Draw stores the new weekday, so the two
    // are equal again afterwards and the redraw isn't repeated every frame. The page stays where
    // it is, so the dungeon on screen can turn from open to closed.
    if (nowTimeWeek != GuildDungeonWeekday()) Redraw();
}

void ZiVuriScreen_Guild_Dungeon::Draw() {
    nowTimeWeek = GuildDungeonWeekday();
    // Each day's area number is the root area plus the day's number, so the values of the weekday
    // constants are tied to the area table.
    auto area = ChooseRaidArea(GuildDungeons::ROOT_AREA, GuildDungeons::ROOT_AREA + pageTimeWeek);
    // Without an area nothing below is drawn, and the elements keep what they showed before.
    if (!area) return;
    auto stage = RowOf<DataStage_StageBase>(area->excelData.start_stage);
    DrawBoss(area->excelData);
    // A missing stage row is replaced by an empty one, so that the reward part still runs and
    // clears what the last page left behind.
    DrawRewards(stage ? stage->excelData : DataStage_StageBase::Row());
    ShowDungeonStatus(stage && stage->excelData.first_reward_count > 0);
    DrawStageQuest();
}

void ZiVuriScreen_Guild_Dungeon::DrawBoss(const DataStage_AreaBase::Row& area) {
    auto boss = BossOfStage(area.start_stage);
    SetUI_ActiveSelf(BossPanel, boss != nullptr);
    ShowBossPortrait(m_portrait, boss);
    if (boss) {
        uiBossObject->ShowKind(boss->excelData.id);
        SetUI_Text(m_bossName, boss->excelData.name);
    }
    auto day = RowOf<DataStage_Difficulty>(area.area_index);
    SetUI_Text(m_areaName, area.areaname);
    std::string name = day ? day->excelData.difficulty_name : "";
    // The weekday is added to the name only where the clock differs from the region's, since the
    // dungeon's day then doesn't match the player's own.
    if (SecondsAheadOfRegion() != 0) name += " (" + OpeningDaysText({pageTimeWeek}) + ")";
    SetUI_Text(DungeonBossName, name);
    SetUI_ImageEnabled(DungeonBG,
                       day ? ResManager::GetResSprite(day->excelData.difficulty_bg_prefab) : nullptr);
}

void ZiVuriScreen_Guild_Dungeon::DrawRewards(const DataStage_StageBase::Row& stage) {
    constexpr int FOR_SO_MANY_ROUNDS = 21373;
    int step = Tuning("c_guild_dungeon_additional_bonus_round");
    // A step of 0 or less switches the bonus off: its amount becomes 0, which drops it from the
    // list and empties its text further down.
    int bonus = step > 0 ? Tuning("c_guild_dungeon_additional_bonus_guildpoint") : 0;
    std::vector<std::pair<int, int>> rewards{{_tagITEMID::GUILDEXP, stage.exp_reward},
                                             {_tagITEMID::GUILDPOINT, stage.silver_reward},
                                             {_tagITEMID::GUILDPOINT, bonus}};
    // Empty rewards go before places are given out, so the rest move up without gaps. With 0
    // experience, 50 points and a bonus of 10, the first two slots show 50 and 10, and any further
    // slot is hidden.
    std::erase_if(rewards, [](auto& reward) { return reward.second < 1; });
    for (size_t place = 0; place < listRewardSlotItem.size(); ++place) {
        SetUI_ActiveSelf(listRewardSlotItem[place], place < rewards.size());
        if (place < rewards.size())
            listRewardSlotItem[place]->SetItem(rewards[place].first, rewards[place].second);
    }
    SetUI_Text(RoundAddRewardCount, bonus > 0 ? GetMsg(FOR_SO_MANY_ROUNDS, {step}) : "");

    auto first = RowOf<DataItem_Item>(stage.first_reward_id);
    SetUI_ImageEnabled(firstRewardIcon, first ? ResManager::GetResSprite(first->excelData.icon) : nullptr);
    SetUI_TextNumber(firstRewardCount, stage.first_reward_count);
}

void ZiVuriScreen_Guild_Dungeon::ShowDungeonStatus(bool hasFirstReward) {
    constexpr int SO_MANY_LEFT = 21089;
    Ptr<GuildDungeonData> day = MyGuildDungeonRecord(pageTimeWeek);
    // No record for that day means that no try has been used and no round reached, so all tries
    // are left and the best round is 0.
    int tries = Tuning("c_guild_dungeon_try_count"), left = tries - (day ? day->nEnterCount : 0);
    int best = day ? day->nShowMyBestRound : 0;
    SetUI_TextNumber(scoreText, best);
    SetUI_TextNumber(StartScoreText, GuildDungeons::StartRound(day));
    SetUI_Text(enterCountText, GetMsg(SO_MANY_LEFT, {left, tries}));
    // The arrows disappear at the same two days to which OnClick_ButtonArrow clamps the page.
    SetUI_ActiveSelf(ButtonArrow0, pageTimeWeek > GuildDungeons::MONDAY);
    SetUI_ActiveSelf(ButtonArrow1, pageTimeWeek < GuildDungeons::FRIDAY);

    bool isOpen = pageTimeWeek == nowTimeWeek;
    // Only later days of the same week count as coming. On a Wednesday, Thursday's page is coming
    // and Monday's is closed; on a day without a dungeon every page is closed, Monday's included.
    bool isComing = GuildDungeons::HasDungeon(nowTimeWeek) && pageTimeWeek > nowTimeWeek;
    SetUI_ActiveSelf(raidOpen, isOpen);
    SetUI_ActiveSelf(raidNext, isComing);
    // The negation of the other two, so exactly one of the three panels is active.
    SetUI_ActiveSelf(raidClose, !isOpen && !isComing);
    SetUI_ButtonInteractable(ButtonStart, isOpen && left > 0);
    // The first-clear reward is offered only while it can be won: the dungeon is open, a try is
    // left, no round has been recorded and the stage has such a reward.
    SetUI_ActiveSelf(firstRewardPanel, isOpen && left > 0 && best == 0 && hasFirstReward);

    int now = GetNowGmTimeSecond(), midnight = now + GuildDungeons::SecondsLeftOfDay(now);
    remainTime->Until(midnight);
    // A page's dungeon opens at the midnight that begins its day. For tomorrow's page the factor
    // is 0, which gives the coming midnight; for the day after it is 1, one day later. For today's
    // or an earlier page the result lies in the past, but `isComing` is false then.
    m_timeToOpen->Until(midnight + (pageTimeWeek - nowTimeWeek - 1) * A_DAY);
}

void ZiVuriScreen_Guild_Dungeon::DrawStageQuest() {
    auto quests = GuildDungeons::RoundQuests(pageTimeWeek);
    SetUI_ActiveSelf(m_QuestPanel, !quests.empty());
    // RoundWindow reads the last round of its window and therefore needs at least one quest, so an
    // empty list has to end here.
    if (quests.empty())
        return LogError(Format("*** Error {0}::DrawStageQuest(), Quest not found", GetObject().Name()));

    // The quests are measured against the best round of all seasons, not against the day's record
    // that fills `scoreText`, so the two numbers can differ.
    int progress = AllSeasonBestRound(pageTimeWeek);
    std::vector<int> rounds;
    std::vector<RewardTrack::Step> steps;
    for (auto& quest : quests) {
        rounds.push_back(quest->excelData.require);
        steps.push_back({quest->excelData.index, quest->excelData.require, StatusOf(*quest, progress)});
    }
    auto isCollected = [](auto& step) { return step.status == _tagQUESTSTATUS::FINISH; };
    // The distance to the first quest not collected is the number collected in a row; a collected
    // one behind a gap doesn't count. With quests for 10, 20, 30, 40 and 50 rounds and two
    // collected, the window shows 30, 40 and 50, and the gauge runs from 20 to 50.
    RoundWindow window(rounds, std::ranges::find_if_not(steps, isCollected) - steps.begin());
    steps = {steps.begin() + window.first, steps.begin() + window.first + window.count};
    // `last` comes from all quests, not from the window. The third card on the gauge therefore
    // still gets true for its flag when more quests follow outside the window.
    auto fill = [last = quests.back()->excelData.index](SlotQuestGaugeCard& card,
                                                        const RewardTrack::Step& step) {
        card.SetCardData(step.id, step.status, step.id != last, GetNumberComma(step.require));
    };
    m_QuestRewardPanel->Show<SlotQuestGaugeCard>(steps, progress, fill, window.from, window.to);
    SetUI_TextNumber(m_QuestGaugeText, progress);
}

void ZiVuriScreen_Guild_Dungeon::OnClick_ButtonArrow(int nPage) {
    // 0 means back and any other number forward. The clamp keeps the page valid even if a click
    // arrives when there is no further day.
    pageTimeWeek =
        std::clamp(pageTimeWeek + (nPage == 0 ? -1 : 1), GuildDungeons::MONDAY, GuildDungeons::FRIDAY);
    Redraw();
}

void ZiVuriScreen_Guild_Dungeon::OnClick_ButtonStart() {
    constexpr int CLOSES_SOON = 21981, TIME_LEFT = 21982;
    if (CheckSceneWaitKey()) return;
    AudioController::PlayEffect("CLICK_dungeon");
    // Kept as a function because it runs either at once or as the follow-up to the message about
    // the time left.
    auto start = [] { SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore"); };
    int seconds = GuildDungeons::SecondsLeftOfDay(GetNowGmTimeSecond());
    // With at least the tuned number of seconds left in the day the team screen opens directly.
    // Below that the player is first told that the dungeon closes soon and how long remains.
    if (seconds >= Tuning("c_guild_raid_alert_notice_show")) return start();
    Tell(this, GetMsg(CLOSES_SOON) + "\n" + GetMsg(TIME_LEFT, {GetRemainTimeStr(seconds)}), start);
}

void ZiVuriScreen_Guild_Dungeon::OnClick_ButtonReport() {
    Ptr<GuildData> guild = UserData::sGuildData;
    SSSceneManager::PopUp("ZiVuriPopup_Guild_DungeonReport", List{guild, pageTimeWeek});
}

void ZiVuriScreen_Guild_Dungeon::OnClick_ButtonReward() {
    // The stage comes from the shared selection and not from `pageTimeWeek`, so the popup is right
    // only while that selection matches the page on screen.
    int stage = g_SelectStageInfo->nStageIndex;
    SSSceneManager::PopUp("ZiVuriPopup_Arena_CompleteReward",
                          List{stage, InvenItemList::eInvenList::GUILD_REWARD});
}
