/*
 * Shows the areas as cards for the chosen difficulty and leads from a tap to the stage list,
 * another mode or a popup. `OnSet` notes whether a parameter came, and the next `Draw` hands that
 * on to `WorldMapOpening`. `DrawUI` holds what depends on the difficulty, so popups can call it
 * alone through `sChangeClickHandler`. The tapped area travels onwards in the shared
 * `g_SelectStageInfo`.
 */
#include "menus/adventure/map/ZiVuriScreen_Area.h"

#include "data/RowOf.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Modes.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/map/SelectAreaCard.h"
#include "menus/adventure/map/UnfinishedBattle.h"
#include "menus/adventure/map/WorldArrow.h"
#include "menus/adventure/map/WorldMapOpening.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/Replies.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/cells/SlotBuffIconCard.h"
#include "net/NetworkManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "util/quest/QuestCounts.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(ZiVuriScreen_Area, MenuScene)
FIELDS(SelectAreaList, sModeBtn, sModeBtnText, ui_BuffEventBtn, dungeonListIndicate)
HANDLERS(OnClickChange, OnButton_MainQuest, OnButton_DungeonShortCut, OnClick_ButtonSpecialMode)
NEEDS(ui_BuffEventBtn);

namespace {

// Drops the news kept in the shared `g_SelectStageInfo`. `Draw` does this ahead of
// `Check_Open_Star`, while a lesson of the second season takes the place of the celebration.
void ResetOpenData() {
    auto& news = *g_SelectStageInfo;
    news.Open_Clear_All_Stage_AreaId = news.Open_Clear_All_Stage_Star = 0;
    news.Open_Next_AreaID = news.Open_Area_Mode = news.Open_Contents_Mode = 0;
}

}  // namespace

void ZiVuriScreen_Area::OnCreate() {
    MenuScene::OnCreate();
    sChangeClickHandler = CallbackOf<>(Safe([this] { DrawUI(); }));
    for (auto& card : SelectAreaList)
        card->slotClickHandler = Safe([this](int area) { CallbackClickItem(area); });
    // Either reply redraws the whole map, which also runs `Check_Open_Star` again.
    OnReply(this, {IC_ItemBuy, IC_QuestReward}, &MenuScene::Redraw);
}

void ZiVuriScreen_Area::OnEnable() {
    MenuScene::OnEnable();
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::STOP);
}

void ZiVuriScreen_Area::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    isCheckOpenMode = !data.IsNone();
}

void ZiVuriScreen_Area::OnAnimEnded(const std::string& curSn, const std::string& openType) {
    MenuScene::OnAnimEnded(curSn, openType);
    auto opening = GetObject().Get<WorldMapOpening>();
    // Without an animation the map plays its own intro. After any other kind of opening the
    // buttons are shown from here only if the last stage of the first season is cleared.
    if (openType == "NO_ANIM")
        opening->PlayIntro();
    else if (IsStageCleared(WorldArrow::c_season1LastStage))
        opening->ShowButtons();
}

void ZiVuriScreen_Area::OnKeyBack() {
    // The buttons come last in the opening, so the back key does nothing until they are there.
    if (!CheckSceneWaitKey() && SSSceneManager::CheckActiveMenu() &&
        GetObject().Get<WorldMapOpening>()->AreButtonsShown())
        MenuScene::OnKeyBack();
}

void ZiVuriScreen_Area::Draw() {
    if (CheckSeason2Tutorial()) ResetOpenData();
    DrawUI();
    GetObject().Get<WorldArrow>()->Draw();
    ui_BuffEventBtn->SetData(true);
    SetUI_ActiveSelf(dungeonListIndicate, Adventure::ExistNewDungeon());
    OfferUnfinishedBattle(this);
    // `std::exchange` hands over the flag and leaves true behind: a first draw without a parameter
    // holds the news back, and the next redraw tells it.
    GetObject().Get<WorldMapOpening>()->Check_Open_Star(std::exchange(isCheckOpenMode, true));
}

void ZiVuriScreen_Area::DrawUI() {
    if (auto difficulty = RowOf<DataStage_Difficulty>(UserData::m_nExplore_Difficulty)) {
        SetUI_SetImage(sModeBtn, difficulty->excelData.difficulty_button_prefab);
        SetUI_Text(sModeBtnText, difficulty->excelData.difficulty_name);
    }
    // `place` stops counting after `AREAS`, so the story's cards get a new index for the
    // difficulty, and those behind them keep their own and are just updated.
    for (int place = 1; auto& card : SelectAreaList) {
        if (place <= Adventure::AREAS)
            card->nAreaIndex = Adventure::AreaIndex(UserData::m_nExplore_Difficulty, place++);
        card->UpdateCardData();
    }
}

Ref<SelectAreaCard> ZiVuriScreen_Area::StoryCard(int place) const {
    // Places count from 1, so place 1 is element 0. A card list shorter than `AREAS` gives an
    // empty reference too.
    if (place < 1 || place > Adventure::AREAS || place > std::ssize(SelectAreaList)) return {};
    return SelectAreaList[static_cast<size_t>(place - 1)];
}

void ZiVuriScreen_Area::CallbackClickItem(int nAreaIndex) {
    if (TooSoon(0.2f)) return;
    auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
    if (!area || Adventure::MustGoHome()) return;
    g_SelectStageInfo->nAreaRootIndex = nAreaIndex;
    // For the modes beside the story, `EnterMode` runs only if `TellIfSettled` returned false.
    // `nAreaRootIndex` is set by then, but the story's area and stage stay as they were.
    if (area->eAreaModeType != AreaModeType::Explore) {
        if (!Adventure::TellIfSettled(*area)) Adventure::EnterMode(*area);
        return;
    }

    // Stage 0 leaves the choice of a stage to the stage list, and the flag lets it look for a
    // difficulty with a waiting reward. Its `OnSet` reads all three values, so they must be set
    // before the screen is added.
    g_SelectStageInfo->nAreaIndex = nAreaIndex;
    g_SelectStageInfo->nStageIndex = 0;
    UserData::m_bAreaClickSelectExplore = true;
    SSSceneManager::AddScreen("ZiVuriPopup_Select_ExploreStage", sChangeClickHandler);
}

void ZiVuriScreen_Area::OnClickChange() {
    SSSceneManager::PopUp("ZiVuriPopup_Select_ExploreMode", List{sChangeClickHandler});
}

void ZiVuriScreen_Area::OnButton_MainQuest() {
    using namespace NetworkManager;
    if (Adventure::MustGoHome()) return;
    using enum _tagMAINQUEST_SEASON;
    // The first season goes before the second, and the first match ends the method. The guide's
    // quest gets its turn only when neither season has anything to show.
    for (auto [season, quest] : {std::pair<_tagMAINQUEST_SEASON, int>{SEASON_1, CurSeason1_MainQuestIndex},
                                 {SEASON_2, CurSeason2_MainQuestIndex}})
        // Once its quests are claimed, a step has still its own reward.
        if (RowOf<DataQuest_Achievement>(quest) || Check_MainQuest_StepComplete(season))
            return SSSceneManager::PopUp("ZiVuriScreen_MainQuest", List{static_cast<int>(season)});
    if (auto guide = RowOf<DataQuest_Achievement>(CurGuideQuestIndex))
        SSSceneManager::PopUp("ZiVuriPopup_Guide", guide->excelData.type);
}

void ZiVuriScreen_Area::OnButton_DungeonShortCut() {
    if (Adventure::MustGoHome()) return;
    // The callback makes the popup's shield fully transparent, so the map isn't darkened behind
    // it.
    SSSceneManager::PopUp("ZiVuriPopup_DungeonShortCut", {}, [](SSController& popup) {
        SSSceneManager::ShieldColor(popup.GetObject().Name(), Color{0, 0, 0, 0});
    });
}

void ZiVuriScreen_Area::OnClick_ButtonSpecialMode() {
    constexpr int RIFTS = _tagDEFAULT::SPECIAL_DUNGEON_ROOT_INDEX;
    // The gate is asked first, and the mode is entered only if it returns true.
    if (LobbyGates::PassesArea(RIFTS)) Adventure::EnterMode(*RowOf<DataStage_AreaBase>(RIFTS));
}
