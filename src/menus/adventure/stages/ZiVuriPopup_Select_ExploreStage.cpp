/*
 * Shows an area of the story as a road of stages and leads to the start screen for the chosen one.
 * `OnSet` settles area and stage from `g_SelectStageInfo`, and `Draw` builds everything from these
 * two. Within it `DrawStages` must come before the choice, the gauge and the prize, which use the
 * cards, the star count and the stage it settles. A difficulty tab goes through `TurnTo` and
 * redraws it all, while a tap on a stage redraws just the choice.
 */
#include "menus/adventure/stages/ZiVuriPopup_Select_ExploreStage.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_Rift.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/StoredValues.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/stages/SelectStageCard.h"
#include "menus/adventure/stages/ZiVuriPopup_Start_Explore_Info.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"
#include "net/NetworkManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/hero/HeroData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/event/EventCalendar.h"
#include "util/event/EventDots.h"
#include "util/event/EventPopups.h"
#include "util/event/Packs.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Select_ExploreStage, MenuScene)
FIELDS(AreaNameText, m_StarGaugeText, m_chosenName, m_sMidConttrast, m_sTopBG, m_sBottomBG, m_sStartBtn,
       listModeMenu, m_tabLocks)
FIELDS(m_PackButton, m_PackNotice, m_road, m_links, m_link, m_rifts, m_QuestPanel, m_PrevArrow, m_NextArrow,
       First_UIFX_FinalRewardS, m_rift, m_stageCard, m_StarGauge, m_info)
HANDLERS(OnTabClick, OnButton_LockMode, OnClickPrev, OnClickNext, OnButton_Enter, OnButton_Pack,
         OnButtonGameDesc)
NEEDS(m_sTopBG, m_sBottomBG, m_sStartBtn, m_road, m_link, m_rifts, m_rift, m_stageCard, m_StarGauge, m_info,
      First_UIFX_FinalRewardS);

namespace {

// An area whose row sets no star condition counts as open here; otherwise `CheckAllClearArea`
// decides. One without a row is shut.
bool IsDifficultyOpen(int area) {
    auto row = FindRowOf<DataStage_AreaBase>(area);
    return row && (row->excelData.area_open_3star == 0 || CheckAllClearArea(area));
}

/// That area, or the same one at the first difficulty while it is shut. Coming from the world map, at the
/// difficulty where a reward waits.
int AreaToOpenOn(int area, bool seeksRewards) {
    // The last two digits of an index are the area's place, which stays the same at each
    // difficulty: an index ending in 07 has place 7.
    int place = area % 100;
    // The lowest difficulty with a waiting reward wins. If `seeksRewards` is false, the loop
    // doesn't run at all.
    for (int difficulty = 1; seeksRewards && difficulty <= Adventure::DIFFICULTIES; difficulty++)
        if (NetworkManager::GetStageQuestClearCount(Adventure::AreaIndex(difficulty, place)) > 0)
            return Adventure::AreaIndex(difficulty, place);
    // The clamp turns a place outside the story, such as 0, into the nearest area that exists.
    return IsDifficultyOpen(area) ? area : Adventure::AreaIndex(1, std::clamp(place, 1, Adventure::AREAS));
}

/// The road winds from left to right; its middle is the origin.
glm::vec3 PlaceOnRoad(int stage, int stages, glm::vec2 size) {
    constexpr float HEIGHTS[] = {-0.4f, 0.25f, -0.15f, 0.5f, -0.25f, 0.3f, -0.25f, 0.45f, -0.35f, 0.1f};
    // On a road of 1000 by 200 with ten stages, the first stands at -500, -80 and the last at 500,
    // 20. A single stage gets the middle, which also avoids dividing by zero. Beyond ten stages
    // the heights repeat.
    float share = stages > 1 ? static_cast<float>(stage) / static_cast<float>(stages - 1) : 0.5f;
    return {(share - 0.5f) * size.x, HEIGHTS[stage % std::ssize(HEIGHTS)] * size.y, 0};
}

}  // namespace

void ZiVuriPopup_Select_ExploreStage::OnCreate() {
    MenuScene::OnCreate();
    // A claimed reward changes neither stages nor stars, so only the gauge and the pack's button
    // are drawn again.
    OnReply(this, IC_QuestReward, &ZiVuriPopup_Select_ExploreStage::DrawStageQuest);
}

void ZiVuriPopup_Select_ExploreStage::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Being set again without a parameter keeps the handler from before.
    m_sChangeClickHandler = Param(data, 0, m_sChangeClickHandler);
    // The area may differ from the one asked for, so it is written back to keep the shared state
    // in step with the screen.
    g_SelectStageInfo->nAreaIndex = m_nAreaIndex =
        AreaToOpenOn(g_SelectStageInfo->nAreaIndex, UserData::m_bAreaClickSelectExplore);
    // The search for rewards holds for one opening; the world map sets the flag anew with each tap
    // on an area.
    UserData::m_bAreaClickSelectExplore = false;
    m_nSelectStage = g_SelectStageInfo->nStageIndex;
    SSSceneManager::Audio_PlayMusic("bgm_ready");
}

void ZiVuriPopup_Select_ExploreStage::Draw() {
    auto area = RowOf<DataStage_AreaBase>(m_nAreaIndex);
    if (!area) return;
    auto& row = area->excelData;
    SetUI_Text(AreaNameText, Format("<color=#6EAAFF>{0}</color> {1}",
                                    Adventure::AreaNumberText(row.ui_area_id), row.areaname));
    m_sMidConttrast->SetSprite(row.area_bg_img_prefab);
    DrawMode(*area);
    DrawStages(*area);
    DrawSelectStage();
    DrawRifts();
    UpdateArrow(*area);
    DrawStageQuest();
    Check_FirstStageReward();
}

void ZiVuriPopup_Select_ExploreStage::DrawMode(const Area& area) {
    UserData::m_nExplore_Difficulty = area.excelData.difficulty;
    // `SetOn` below may call `OnTabClick`, which would turn to the area again and redraw in the
    // middle of this drawing. While the flag is false, it returns at once.
    m_nClickModeChange = false;
    for (size_t tab = 0; tab < listModeMenu.size(); tab++) {
        int difficulty = static_cast<int>(tab) + 1;
        // Tabs count from 0 and difficulties from 1. Each tab is judged by the area at the same
        // place in its own difficulty.
        bool isOpen = IsDifficultyOpen(Adventure::AreaIndex(difficulty, area.excelData.ui_area_id));
        listModeMenu[tab]->SetInteractable(isOpen);
        m_tabLocks.at(tab)->SetActive(!isOpen);
        if (difficulty == area.excelData.difficulty) listModeMenu[tab]->SetOn(true);
    }
    m_nClickModeChange = true;
    if (auto difficulty = RowOf<DataStage_Difficulty>(area.excelData.difficulty)) {
        m_sTopBG->SetColor(difficulty->cDifficulty_textcolor.WithAlpha(0.7f));
        m_sBottomBG->SetColor(difficulty->cDifficulty_textcolor.WithAlpha(0.5f));
    }
}

/// The chosen stage is the one that was tapped or played last, or else the first one that waits to be
/// cleared.
void ZiVuriPopup_Select_ExploreStage::DrawStages(const Area& area) {
    auto stages = Adventure::StagesOf(m_nAreaIndex);
    SelectStageList.clear();
    m_nClearStarCount = 0;
    ShowCells(m_road, m_stageCard, stages, [&](SelectStageCard& card, auto& stage, int place) {
        card.SetStage(stage);
        card.slotClickHandler = Safe([this](int index) { CallbackClickItem(index); });
        card.GetObject().SetPosition(PlaceOnRoad(place, static_cast<int>(stages.size()), m_road->Size()));
        // The cards are kept in the order of the road: the links join neighbours, and the last
        // card holds the prize at the area's end.
        SelectStageList.push_back(&card);
        // Stars of a shut stage don't count, just as its card doesn't show them.
        if (IsStageOpen(*stage)) m_nClearStarCount += Adventure::StarsOf(card.nStageIndex);
    });
    DrawLinks();

    // After `TurnTo` the wanted stage is 0, and after a change of area in `OnSet` it may belong
    // elsewhere. Neither is found here, so the search for an uncleared stage follows.
    auto chosen = std::ranges::find_if(
        stages, [this](auto& stage) { return stage->excelData.Index == m_nSelectStage; });
    if (chosen == stages.end())
        chosen = std::ranges::find_if(stages, [](auto& stage) {
            return IsStageOpen(*stage) && !IsStageCleared(stage->excelData.Index);
        });
    // If each open stage is cleared already, the area's start stage is taken.
    m_nSelectStage = chosen != stages.end() ? (*chosen)->excelData.Index : area.excelData.start_stage;
}

/// The way from each stage to the next, bright where it was walked.
void ZiVuriPopup_Select_ExploreStage::DrawLinks() {
    // There is one link fewer than there are stages. An empty road would give -1, hence the lower
    // bound.
    Cells::Show(m_links, m_link, std::max(static_cast<int>(SelectStageList.size()) - 1, 0),
                [this](Object& link, int i) {
                    SelectStageCard& card = *SelectStageList[static_cast<size_t>(i)];
                    // Each link is centred between two cards, as long as their distance, and
                    // turned to match. From 0, 0 to 30, 40 it sits at 15, 20 with length 50 and
                    // about 53 degrees. The cards' positions are used unchanged, so `m_links` and
                    // `m_road` need the same origin.
                    glm::vec3 from = card.GetObject().Position(),
                              to = SelectStageList[static_cast<size_t>(i) + 1]->GetObject().Position();
                    link.SetPosition((from + to) / 2.f);
                    link.SetSize({glm::distance(from, to), link.Size().y});
                    link.SetAngle(glm::degrees(std::atan2(to.y - from.y, to.x - from.x)));
                    link.Get<Image>()->SetColor(
                        HexToColor(IsStageCleared(card.nStageIndex) ? "#ffd97a" : "#c9d3e890"));
                });
}

void ZiVuriPopup_Select_ExploreStage::DrawSelectStage() {
    auto stage = RowOf<DataStage_StageBase>(m_nSelectStage);
    if (!stage) return;
    for (auto& card : SelectStageList) card->SetChosen(card->nStageIndex == m_nSelectStage);
    SetUI_Text(m_chosenName, stage->excelData.stagename);
    // The button of a shut stage is only dimmed, so that a tap still reaches `OnButton_Enter`,
    // which tells what is missing.
    m_sStartBtn->SetAlpha(IsStageOpen(*stage) ? 1 : 0.5f);
    m_info->DrawUI(m_nSelectStage);
}

void ZiVuriPopup_Select_ExploreStage::DrawRifts() {
    constexpr size_t MOST = 4;
    std::vector<std::pair<std::string, std::string>> rifts;  // the face of its leader, and its name
    // Rifts are numbered from 1, and the first number without a row ends the search. One that
    // isn't to be shown is passed over and doesn't count towards the four.
    for (int number = 1; rifts.size() < MOST; number++) {
        auto rift = DataStage_Rift::Instance()->FindResource(number, m_nAreaIndex);
        if (!rift) break;
        auto area = RowOf<DataStage_AreaBase>(rift->excelData.rift_stage);
        if (rift->excelData.rift_image_noshow > 0 || !area || area->excelData.start_stage < 1) continue;
        HeroData leader;
        GetStageLeaderHero(area->excelData.start_stage, leader);
        // A difficulty row under the rift area's own index gives the name; without one the area's
        // name serves.
        auto named = FindRowOf<DataStage_Difficulty>(area->excelData.area_index);
        if (leader.heroBaseData)
            rifts.emplace_back(leader.heroBaseData->excelData.heroIcon,
                               named ? named->excelData.difficulty_name : area->excelData.areaname);
    }
    SetUI_ActiveSelf(m_rifts->Parent(), !rifts.empty());
    ShowCells(m_rifts, m_rift, rifts, [](Image& icon, auto& rift) {
        icon.SetSprite(rift.first);
        icon.GetObject().Get<bl_ToolTipItem>()->Set_Text(rift.second);
    });
}

void ZiVuriPopup_Select_ExploreStage::DrawStageQuest() {
    std::vector<RewardTrack::Step> steps;
    // A stage quest names its area in `value0`. Its status is worked out from the star count, so
    // `DrawStages` must have counted before.
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::STAGE_QUEST && quest.excelData.value0 == m_nAreaIndex)
            steps.push_back(
                {quest.excelData.index, quest.excelData.require, StatusOf(quest, m_nClearStarCount)});
    SetUI_ActiveSelf(m_QuestPanel, !steps.empty());
    // The gauge ends at the stars of all stages together, shut ones included, so its length
    // doesn't change as stages open.
    int total = Adventure::STARS * static_cast<int>(SelectStageList.size());
    auto fill = [](SlotQuestGaugeCard& card, const RewardTrack::Step& step) {
        card.SetCardData(step.id, step.status);
    };
    m_StarGauge->Show<SlotQuestGaugeCard>(steps, m_nClearStarCount, fill, 0, total);
    SetUI_Text(m_StarGaugeText, Format("{0:#,0}/{1:#,0}", m_nClearStarCount, total));
    DrawPack();
}

/// The first pack pays for the southern areas, the second one for those in the north.
_tagEVENT_TYPE ZiVuriPopup_Select_ExploreStage::PackOfArea() const {
    bool isSouth = m_nAreaIndex % 100 <= Packs::FIRST_STAGE_CLEAR.areas;
    return isSouth ? _tagEVENT_TYPE::EVENT_STAGECLEAR_PACK : _tagEVENT_TYPE::EVENT_STAGECLEAR_PACK2;
}

void ZiVuriPopup_Select_ExploreStage::DrawPack() {
    // The button depends on the event's condition, and the notice on a count above 0 for that
    // pack.
    SetUI_ActiveSelf(m_PackButton, NetworkManager::isEventCondition(PackOfArea()));
    int pack = PackOfArea() == _tagEVENT_TYPE::EVENT_STAGECLEAR_PACK ? 1 : 2;
    SetUI_ActiveSelf(m_PackNotice, NetworkManager::CheckEvent_StageClearPack(pack) > 0);
}

void ZiVuriPopup_Select_ExploreStage::OnButton_Pack() {
    NetworkManager::ShowEventPage(PackOfArea());
}

/// Onwards as far as the wins lead. One at a higher difficulty opens no normal area.
void ZiVuriPopup_Select_ExploreStage::UpdateArrow(const Area& area) {
    // Before the first win the reach is the first area. With a reach at place 3 of the same
    // difficulty, place 2 has an arrow onwards and place 3 has none. A `next_area` below 1 sets no
    // limit, but the stage before the next area must still be passed.
    auto furthest = RowOf<DataStage_StageBase>(UserData::sCharacterData->StageClear);
    int reached = furthest ? furthest->excelData.next_area : Adventure::AreaIndex(1, 1);
    bool isLast = area.excelData.ui_area_id >= Adventure::AREAS;
    auto next = isLast ? nullptr : RowOf<DataStage_AreaBase>(m_nAreaIndex + 1);
    SetUI_ActiveSelf(m_PrevArrow, area.excelData.ui_area_id > 1);
    SetUI_ActiveSelf(m_NextArrow, next && (reached < 1 || m_nAreaIndex < reached) &&
                                      Adventure::IsPassed(next->excelData.prev_stage));
}

/// Announces the prize at the end of an area that is new to the player, once.
void ZiVuriPopup_Select_ExploreStage::Check_FirstStageReward() {
    constexpr char ANNOUNCED[] = "UserPrefs_StageFirstRewardItem";
    constexpr int ENDS_THE_LESSONS = 100102;
    // The effect may still stand on a card of the area shown before, so it goes off ahead of each
    // early return.
    First_UIFX_FinalRewardS->SetActive(false);
    // A single star shows that the area isn't new to the player.
    if (m_nClearStarCount > 0 || SelectStageList.empty()) return;
    Ref<SlotItemCard> prize = SelectStageList.back()->sItemCard;
    std::vector<int> listStageFirstRewardItem;
    LoadJsonIntList(ANNOUNCED, listStageFirstRewardItem);
    // Without a prize left the area isn't noted either, so the list holds only areas that had one.
    if (!prize->itemShowData || std::ranges::count(listStageFirstRewardItem, m_nAreaIndex)) return;
    // The area is noted before the check on the lessons. One that is first seen during them
    // therefore counts as announced.
    listStageFirstRewardItem.push_back(m_nAreaIndex);
    SaveJsonListInt(ANNOUNCED, listStageFirstRewardItem);
    if (!IsStageCleared(ENDS_THE_LESSONS)) return;

    SSSceneManager::PopUp("ZiVuriPopup_FirstStageReward", List{m_nAreaIndex, prize}, {},
                          Safe([this, prize](SSController&) {
                              // The card may be gone by the time this runs, so the reference is
                              // tested again before the effect is moved onto it.
                              if (!prize) return;
                              First_UIFX_FinalRewardS->SetWorldPosition(prize->GetObject().WorldPosition());
                              First_UIFX_FinalRewardS->SetActive(true);
                          }));
}

// An area without a row changes nothing. Otherwise the chosen stage is forgotten, so that
// `DrawStages` picks one that belongs to the new area.
void ZiVuriPopup_Select_ExploreStage::TurnTo(int area) {
    if (!FindRowOf<DataStage_AreaBase>(area)) return;
    g_SelectStageInfo->nAreaIndex = m_nAreaIndex = area;
    m_nSelectStage = 0;
    Redraw();
}

void ZiVuriPopup_Select_ExploreStage::OnTabClick(int nMode) {
    // Modes count from 1. Calls that `DrawMode` itself sets off are ignored, and so is a toggle
    // that is off.
    if (!m_nClickModeChange || !listModeMenu.at(static_cast<size_t>(nMode - 1))->IsOn()) return;
    // The difficulty is stored before the handler is called, since the world map's `DrawUI` reads
    // it to choose its areas.
    UserData::m_nExplore_Difficulty = nMode;
    TurnTo(Adventure::AreaIndex(nMode, m_nAreaIndex % 100));
    if (m_sChangeClickHandler) m_sChangeClickHandler->call();
}

void ZiVuriPopup_Select_ExploreStage::OnButton_LockMode(int nMode) {
    // The message is about the area at the same place in the locked difficulty, the one the tab
    // would have turned to.
    Adventure::TellOfStarsNeeded(Adventure::AreaIndex(nMode, m_nAreaIndex % 100));
}

void ZiVuriPopup_Select_ExploreStage::CallbackClickItem(int stage) {
    // `std::exchange` stores the tapped stage and returns the former one. A first tap therefore
    // chooses, and a tap on the chosen stage enters it.
    if (std::exchange(m_nSelectStage, stage) == stage) return OnButton_Enter();
    DrawSelectStage();
}

void ZiVuriPopup_Select_ExploreStage::OnButton_Enter() {
    constexpr int CLEAR_THE_ONE_BEFORE = 20619, WIN_ALL_STARS_BELOW = 20620;
    auto stage = RowOf<DataStage_StageBase>(m_nSelectStage);
    if (!stage) return;
    if (!IsStageOpen(*stage))
        return Tell(GetMsg(stage->excelData.prev_stage > 0 ? CLEAR_THE_ONE_BEFORE : WIN_ALL_STARS_BELOW));
    // The start screen is added without a parameter, so the stage must be in the shared state by
    // then.
    g_SelectStageInfo->nStageIndex = m_nSelectStage;
    g_SelectStageInfo->nRID = 0;
    SSSceneManager::CheckAddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriPopup_Select_ExploreStage::OnButtonGameDesc() {
    constexpr int HELP_TITLE = 40613, HELP_TEXT = 40614;
    Explain(HELP_TITLE, HELP_TEXT);
}
