/*
 * Draws the guild dungeon's popups: a guild's report by weekday, the same with the emblem, and the
 * rewards paid once for reaching rounds. The report and the rewards each keep the chosen weekday
 * as their state: OnSet replaces one that has no dungeon, Draw passes it to the RaidChoices, and
 * the callback there stores the new choice and redraws. The report's list is left to
 * GuildDungeonReport, while the rewards come from the weekday's round quests.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/RaidChoices.h"
#include "menus/raid/dungeon/GuildDungeonList.h"
#include "menus/raid/dungeon/GuildDungeonReport.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "menus/shared/social/GuildEmblem.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/quest/QuestData.h"
#include "util/guild/GuildDungeons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A guild's report, for a weekday to choose. Opened with the guild and the weekday; without them it is the
/// player's, and all days.
class ZiVuriPopup_Guild_DungeonReport : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        reportGuildData = Param<Ptr<GuildData>>(data, 0, UserData::sGuildData);
        nSelectWeekType = Param(data, 1, 0);
        // A weekday that HasDungeon refuses falls back to the whole report, which covers each
        // day's rounds.
        if (!GuildDungeons::HasDungeon(nSelectWeekType)) nSelectWeekType = GuildDungeons::ALL_DAYS;
    }

protected:
    void Draw() override {
        guildDungeonPeport->MakeItemList(*reportGuildData, nSelectWeekType);
        // The list of weekdays may be absent. The report is drawn before this check, so it then
        // still shows, for the weekday given at the opening.
        if (!guildDungeonList) return;
        guildDungeonList->Show(GuildDungeonList(true), nSelectWeekType, Safe([this](int weekday) {
                                   nSelectWeekType = weekday;
                                   Redraw();
                               }));
    }

    Ref<RaidChoices> guildDungeonList;
    Ref<GuildDungeonReport> guildDungeonPeport;
    // Set by OnSet before a draw, which reads through it unchecked. Protected because the result
    // popup takes the emblem from it.
    Ptr<GuildData> reportGuildData;

private:
    int nSelectWeekType = 0;
};

/// The same on the weekend, beside the guild's emblem.
class ZiVuriPopup_Guild_DungeonResult : public ZiVuriPopup_Guild_DungeonReport {
protected:
    void Draw() override {
        ZiVuriPopup_Guild_DungeonReport::Draw();
        ShowGuildEmblem(GuildMarkImage, reportGuildData->EmblemType);
    }

    Ref<Image> GuildMarkImage;
};

class ZiVuriPopup_Guild_DungeonHelp : public MenuScene {};

/// What each dungeon pays once for reaching its rounds. Opened with a weekday.
class ZiVuriPopup_Guild_Dungeon_FirstReward : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_weekday = Param(data, 0, 0);
        // Falls back to MONDAY and not to ALL_DAYS: the choices here are built without all days,
        // and the rewards belong to a single dungeon.
        if (!GuildDungeons::HasDungeon(m_weekday)) m_weekday = GuildDungeons::MONDAY;
    }

protected:
    void Draw() override {
        constexpr int BEST = 20810;
        m_GuildDungeonList->Show(GuildDungeonList(false), m_weekday, Safe([this](int weekday) {
                                     m_weekday = weekday;
                                     // Scrolls here and not in Draw, so that just a new weekday
                                     // moves the list, and another redraw leaves the player's
                                     // place alone.
                                     m_ScrollRect->ScrollToTop();
                                     Redraw();
                                 }));
        auto area = RowOf<DataStage_AreaBase>(GuildDungeons::ROOT_AREA + m_weekday);
        SetUI_Text(m_TopRecordText, Format("{0} ({1}) - <color=#ffe490>{2}</color>", GetMsg(BEST),
                                           area ? area->excelData.areaname : "",
                                           GetMsg("GuildDungeon_Round", {AllSeasonBestRound(m_weekday)})));

        auto quests = GuildDungeons::RoundQuests(m_weekday);
        m_ScrollRect->Show<SlotTowerRewardCard>(quests, ShowQuest);
        // Takes the first quest not yet collected, in the order RoundQuests gives: with the first
        // two of three collected, the panel shows the third. When all are collected, or there are
        // no quests, next is the end, which must not be read, and the panel is hidden.
        auto next = std::ranges::find_if_not(quests, IsCollected);
        SetUI_ActiveSelf(m_NextRewardPanel, next != quests.end());
        if (next != quests.end()) ShowQuest(*m_NextSlotTowerRewardCard, *next);
    }

    Ref<RaidChoices> m_GuildDungeonList;
    Ref<CardList> m_ScrollRect;
    Ref<Label> m_TopRecordText;
    Ref<Object> m_NextRewardPanel;
    Ref<SlotTowerRewardCard> m_NextSlotTowerRewardCard;

private:
    // Just FINISH counts as collected, so a quest in another status can still be the next one.
    static bool IsCollected(const DataQuest_Achievement::Quest& quest) {
        return StatusOf(*quest, 0) == _tagQUESTSTATUS::FINISH;
    }
    // Fills both the cards in the list and the one in the next-reward panel, so the two agree on a
    // quest's round, item and mark.
    static void ShowQuest(SlotTowerRewardCard& card, const DataQuest_Achievement::Quest& quest) {
        auto& row = quest->excelData;
        card.SetCardData(GetMsg("GuildDungeon_Round", {row.require}), row.rewarditem, row.count,
                         IsCollected(quest));
    }

    int m_weekday = GuildDungeons::MONDAY;
};

COMPONENT(ZiVuriPopup_Guild_DungeonReport, MenuScene)
FIELDS(guildDungeonList, guildDungeonPeport) NEEDS(guildDungeonPeport);
COMPONENT(ZiVuriPopup_Guild_DungeonResult, ZiVuriPopup_Guild_DungeonReport) FIELDS(GuildMarkImage);
COMPONENT(ZiVuriPopup_Guild_DungeonHelp, MenuScene);
COMPONENT(ZiVuriPopup_Guild_Dungeon_FirstReward, MenuScene)
FIELDS(m_GuildDungeonList, m_ScrollRect, m_TopRecordText, m_NextRewardPanel, m_NextSlotTowerRewardCard)
NEEDS(m_GuildDungeonList, m_ScrollRect, m_NextSlotTowerRewardCard);
