/*
 * Watches for quests, mission progress and hero abilities that are news to the player and shows
 * them one at a time as cards in the free part of the top bar. A routine started with the overlay
 * asks `NextNews` about once a second; what it finds goes to `Announce`, which notes it as told
 * before adding a card. `NextNews` only looks, `MarkAsTold` changes the notes. These live in the
 * shared `g_SelectStageInfo` and are saved at each change, except the queue of awakened heroes,
 * which is held in memory. `OnLateUpdate` keeps a shown card fitted to the room.
 */
#include "menus/quests/alarm/UIQuestAlarm.h"

#include "data/RowOf.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/quests/alarm/SlotQuestAlarmCard.h"
#include "menus/shared/QuestStatus.h"
#include "net/Tuning.h"
#include "net/requests/hero/Awakening.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/PreLocalStatus.h"
#include "util/event/EventDays.h"
#include "util/hero/LatentAbilities.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(UIQuestAlarm, Overlay)
FIELDS(m_ListPanel, m_SlotQuestAlarmCard) NEEDS(m_ListPanel, m_SlotQuestAlarmCard);

namespace {

constexpr int FIRST_STAGE_WITH_CARDS = 100100;
constexpr float QUIET = 1.2f;  // seconds of room before a card shows: there is some between two screens, too

using AlarmQuest = DataQuest_Achievement::groupData;

/// Those of that type that were told of, and the setting that keeps them.
std::pair<std::vector<int>&, std::string> ToldQuests(_tagQUESTTYPE type) {
    if (type == _tagQUESTTYPE::DAILY_QUEST)
        return {g_SelectStageInfo->lDailyQuestAlarmIndex, Setting::UserPrefs_DailyQuestAlarmIndex()};
    if (type == _tagQUESTTYPE::GUILD_QUEST)
        return {g_SelectStageInfo->lWeeklyQuestAlarmIndex, Setting::UserPrefs_WeeklyQuestAlarmIndex()};
    // Every type but daily and guild ends up here. Challenge missions do not get this far: both
    // callers handle them first, since they are noted by count and not by index.
    return {g_SelectStageInfo->lOnceQuestAlarmIndex, Setting::UserPrefs_OnceQuestAlarmIndex()};
}

bool IsInTheThickOfBattle() {
    // Once one of these results is open the battle counts as over, though its scene is still in
    // the stack.
    const std::string RESULTS[] = {"ZiVuriPopup_BattleResult", "ZiVuriPopup_Guild_Dungeon_BattleResult",
                                   "ZiVuriPopup_GuildPVP_Result", "ZiVuriPopup_BossRaid_BattleResult"};
    return SSSceneManager::IsSceneInAnyStack("ZiVuriPlay02") &&
           std::ranges::none_of(RESULTS, SSSceneManager::IsSceneInAnyStack);
}

/// What the top bar has free: the one place where no screen has anything to read or to press. There is none
/// in a battle, in a summon, and while a lesson, a story or any other popup is read.
Rect FindRoom() {
    auto bar = ZiVuriLobbyMenu::Instance();
    bool isBusy = TutorialGate::IsWaitTutorial() || SSSceneManager::GetPopUpCount() > 0;
    return bar && !isBusy ? bar->FreeStretch() : Rect();
}

/// The width that a card would have in that room; none when it would be too narrow.
std::optional<float> WidthOfCard(const Rect& room, const Object& place) {
    constexpr float LEAST_WIDTH = 260, WIDEST = 400, MARGIN = 12;
    // The scale turns the room into the place's own units, and a margin goes off either side. At
    // scale 2 a room of 600 gives 300 - 24 = 276, one of 560 gives 256 and so no card, and one of
    // 1000 stops at 400. An empty room comes out below zero and gives none.
    float width = room.Size().x / place.WorldScale().x - 2 * MARGIN;
    return width < LEAST_WIDTH ? std::nullopt : std::optional(std::min(width, WIDEST));
}

/// Each rise of a mission's count is news; but in a battle only the last.
bool HasMissionNews(const AlarmQuest& quest) {
    auto mission = UserData::dChallengeMissionDatas->GetDataByQuestIndex(quest.excelData.index);
    auto counter = UserData::dOnceQuestValueDatas->GetData(quest.sValueKey);
    if (!mission || !counter || mission->nCompleteDate != 0) return false;
    auto told = DataAt(g_SelectStageInfo->dChallengeMissionAlarm, quest.excelData.index);
    // With 10 required and 3 told, a count of 5 is news outside a battle, while in one it waits
    // until 10. Once 10 is told, a count of 12 is cut to 10 and stays quiet.
    if (told && told->count >= std::min(counter->Count, mission->nRequire)) return false;
    return counter->Count >= mission->nRequire || !IsInTheThickOfBattle();
}

bool WaitsForItsDay(const AlarmQuest& quest) {
    constexpr auto GROW_UP = _tagGMEVENT_TYPE::EVENTPAGE_GROWUP;
    // A quest of this event is held back unless the stage is cleared, the event is in the player's
    // data and its day has come: with a `mission_tap` of 3 it waits on day 2 and is free from day
    // 3. With any other `event_check` it does not wait.
    return quest.excelData.event_check == static_cast<int>(GROW_UP) &&
           !(IsStageCleared(Tuning("c_event_journey_of_growth_open")) &&
             UserData::lGMEventDatas->GetData(GROW_UP) &&
             GetEventGrowUpDayNum() >= quest.excelData.mission_tap);
}

bool IsQuestNews(const AlarmQuest& quest) {
    if (quest.Type() == _tagQUESTTYPE::CHALLENGE_MISSION) return HasMissionNews(quest);
    // These are told once: an index in the list is no longer news. A quest already finished is
    // passed over without being noted.
    return std::ranges::count(ToldQuests(quest.Type()).first, quest.excelData.index) == 0 &&
           StatusOf(quest) != _tagQUESTSTATUS::FINISH && !WaitsForItsDay(quest);
}

void MarkQuestAsTold(const AlarmQuest& quest) {
    int index = quest.excelData.index;
    if (quest.Type() != _tagQUESTTYPE::CHALLENGE_MISSION) {
        // The pair holds a reference, so `told` is the shared list itself and the new index counts
        // at once for the next search.
        auto [told, setting] = ToldQuests(quest.Type());
        told.push_back(index);
        return SaveJsonList(setting, told);
    }
    // Needs the mission to exist, which `HasMissionNews` has checked before it became news.
    int require = UserData::dChallengeMissionDatas->GetDataByQuestIndex(index)->nRequire;
    auto& told = g_SelectStageInfo->dChallengeMissionAlarm;
    // The count is kept and not just the index, so a later rise is news again. It is capped at
    // `require`, as in the comparison of `HasMissionNews`.
    told.Set(index, New<QuestKeyCount>(index, std::min(ProgressOf(quest), require)));
    std::vector<Ptr<QuestKeyCount>> counts;
    for (auto& [key, count] : told) counts.push_back(count);
    SaveJsonList(Setting::UserPrefs_ChallengeMissionAlarmIndex(), counts);
}

bool IsLatentQuestDone(const HeroData& hero, const LatentAbility& ability) {
    auto quest = FindRowOf<DataQuest_Achievement>(ability.open_condition_quest_id);
    // What is compared is the progress worked out for this hero, not the plain progress of the
    // quest. An open condition that is not met rules the ability out whatever the count.
    return quest && CheckOpenCondition(hero, ability) == LatentObstacle::NONE &&
           LatentQuestProgress(hero, ability, ProgressOf(*quest)) >= ability.open_condition_quest_value;
}

}  // namespace

void NetworkManager::AnnounceLatentAbilities(const HeroData& hero) {
    if (hero.Awaken < 1 || hero.StarGrade < HeroData::MAX_STARS) return;
    if (auto alarm = UIQuestAlarm::Instance()) alarm->AddLatentAbilityAwakeningHero(hero.HeroID);
}

bool UIQuestAlarm::IsTelling() {
    auto alarm = Existing<UIQuestAlarm>("UIQuestAlarm");
    // Goes by room and not by alpha: a card still invisible in its `QUIET` time already counts.
    return alarm && alarm->m_ListPanel->ChildCount() > 0 && WidthOfCard(FindRoom(), *alarm->m_ListPanel);
}

void UIQuestAlarm::AddLatentAbilityAwakeningHero(int nHeroID) {
    if (DataHero_LatentAbility::Instance()->IsLatentAbilityHero(nHeroID))
        lLatentAbilityAwakeningHeroes.push_back(nHeroID);
}

void UIQuestAlarm::OnEnable() {
    Listen(UtilEventManager::checkSceneShow, &UIQuestAlarm::OnSceneShow);
    StartRoutine(DrawSlotCard());
}

void UIQuestAlarm::OnSceneShow(const std::string& sceneName) {
    // These two popups leave the list of heroes as it was. Any other scene rebuilds it, which is
    // how newly won heroes get in.
    if (sceneName != "ZiVuriPopup_Rune_ItemInfo" && sceneName != "ZiVuriPopup_Rune_SlotInfo")
        LoadLatentHeroList();
}

void UIQuestAlarm::LoadLatentHeroList() {
    // Holds serials and not kinds, so two heroes of one kind are each followed.
    lLatentAbilityQuestHeroes.clear();
    auto& abilities = DataHero_LatentAbility::Instance();
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
        if (abilities && abilities->IsLatentAbilityHero(hero->HeroID))
            lLatentAbilityQuestHeroes.push_back(serial);
}

void UIQuestAlarm::OnLateUpdate() {
    if (m_ListPanel->ChildCount() == 0) return;
    Object& place = *m_ListPanel;
    Rect room = FindRoom();
    auto width = WidthOfCard(room, place);
    // Moves on with each frame that lacks room, so the card becomes visible only 1.2 seconds after
    // the last such frame. Until then it exists with an alpha of 0.
    if (!width) m_lackedRoomAt = Clock::RealTime();
    place.Get<CanvasGroup>()->SetAlpha(Clock::RealTime() < m_lackedRoomAt + QUIET ? 0 : 1);
    if (!width) return;
    // The anchors are relative to the parent, hence the inverse of its matrix; the 1 at the end
    // makes its position count too. Only x and the width are replaced, so the card keeps its
    // height on the screen.
    glm::vec3 centre = glm::inverse(place.Parent()->ToWorld()) * glm::vec4(room.Center(), 0, 1);
    Anchors anchors = place.GetAnchors();
    anchors.offset.x = centre.x;
    anchors.size.x = *width;
    place.SetAnchors(anchors);
}

Routine UIQuestAlarm::DrawSlotCard() {
    constexpr float STEP = 0.2f, PAUSE = 1;
    while (true) {
        co_await Seconds(PAUSE);
        // One card at a time: the next has to wait until the last one has left the list.
        if (m_ListPanel->ChildCount() > 0 || !NextNews()) continue;
        if (UserData::sCharacterData->StageClear >= FIRST_STAGE_WITH_CARDS) {
            // `exchange` hands out the first delay once and leaves 0 for all later rounds.
            co_await Seconds(std::exchange(nFirstDelay, 0));
            // The room has to last. Each check without it sets the time back to 0, so about six
            // checks in a row, 0.2 seconds apart, must find some.
            for (float quiet = 0; quiet < QUIET; quiet = FindRoom() == Rect() ? 0 : quiet + STEP)
                co_await Seconds(STEP);
        }
        // What there was to tell may have been claimed meanwhile.
        if (std::optional<News> news = NextNews()) Announce(*news);
    }
}

// Finds the first thing not yet told: completed quests, then quests of latent abilities, then
// awakened heroes. It alters nothing, so `DrawSlotCard` can ask twice. `MarkAsTold` knows the
// three apart by what is filled in: only a quest, quest and hero with a key, or only a hero.
std::optional<UIQuestAlarm::News> UIQuestAlarm::NextNews() const {
    for (auto& [index, completed] : NetworkManager::dCompleteQuestDatas->Datas)
        if (auto quest = FindRowOf<DataQuest_Achievement>(index); quest && IsQuestNews(*quest))
            return News{index};
    if (auto latent = GetAlarmData_LatentAbilityQuest()) return latent;
    if (lLatentAbilityAwakeningHeroes.empty()) return {};
    return News{0, lLatentAbilityAwakeningHeroes.front()};
}

std::optional<UIQuestAlarm::News> UIQuestAlarm::GetAlarmData_LatentAbilityQuest() const {
    for (int serial : lLatentAbilityQuestHeroes) {
        Ptr<HeroData> hero = DataAt(UserData::dHeroDatas->Datas, serial);
        // The list dates from an earlier scene change, so the hero may be gone by now.
        if (!hero || hero->Awaken < 1) continue;
        for (auto& ability : LatentAbilitiesOf(hero->HeroID)) {
            int quest = ability->excelData.open_condition_quest_id;
            // Serial 57 and quest 3012 give `57_3012`. With the serial in the key, the same quest
            // is told for each hero separately.
            std::string key = Format("{0}_{1}", serial, quest);
            if (IsLatentQuestDone(*hero, ability->excelData) &&
                std::ranges::count(g_SelectStageInfo->lLatentAbilityQuestAlarmIndex, key) == 0)
                return News{quest, hero->HeroID, key};
        }
    }
    return {};
}

void UIQuestAlarm::MarkAsTold(const News& news) {
    if (news.LatentAbilityHeroID == 0)
        return MarkQuestAsTold(*FindRowOf<DataQuest_Achievement>(news.QuestIndex));
    // The front is still the hero that `NextNews` returned, as `Announce` comes straight after it
    // and new heroes join at the back.
    if (news.latentQuest.empty()) return lLatentAbilityAwakeningHeroes.pop_front();
    auto& told = g_SelectStageInfo->lLatentAbilityQuestAlarmIndex;
    told.push_back(news.latentQuest);
    SaveJsonList(Setting::UserPrefs_LatentAbilityQuestAlarmIndex(), told);
}

/// Before the first stages are won it only notes what it could have told.
void UIQuestAlarm::Announce(const News& news) {
    // Noted even when no card follows, so that quests completed before `FIRST_STAGE_WITH_CARDS` do
    // not turn up later as a long row of cards.
    MarkAsTold(news);
    if (UserData::sCharacterData->StageClear < FIRST_STAGE_WITH_CARDS) return;
    Ref<SlotQuestAlarmCard> card = AddChild(m_ListPanel, m_SlotQuestAlarmCard);
    card->GetObject().SetActive(true);
    card->SetCardData(news.QuestIndex, news.LatentAbilityHeroID);
}
