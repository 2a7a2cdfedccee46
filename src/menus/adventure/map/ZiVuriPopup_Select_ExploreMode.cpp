/*
 * Lists the story's difficulties as cards and ticks the one held in
 * `UserData::m_nExplore_Difficulty`. A tap writes the card's difficulty there at once and redraws,
 * while the callback that came as the first parameter waits until the popup hides.
 */
#include "menus/adventure/map/ZiVuriPopup_Select_ExploreMode.h"

#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/dungeons/SelectDungeonCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "state/UserData.h"
#include "state/account/SessionChoices.h"

using namespace UtilFunction;

COMPONENT(ZiVuriPopup_Select_ExploreMode, MenuScene)
FIELDS(m_cards, m_card, sModeDesc) NEEDS(m_cards, m_card);

void ZiVuriPopup_Select_ExploreMode::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sChangeClickHandler = Param<ZiVuriScreen_Area::ChangeClickHandler>(data, 0);
}

/// The choice holds however the popup is left.
void ZiVuriPopup_Select_ExploreMode::OnHide() {
    MenuScene::OnHide();
    if (m_sChangeClickHandler) m_sChangeClickHandler->call();
}

void ZiVuriPopup_Select_ExploreMode::Draw() {
    std::vector<Ptr<SelectDungeonCardShowData>> choices;
    for (auto& row : DataStage_Difficulty::Instance()->GetResEnumerator()) {
        if (row.eDifficultyModeType != AreaModeType::Explore) continue;
        auto& choice = choices.emplace_back(New<SelectDungeonCardShowData>());
        choice->nDifficulty = row.excelData.difficulty_index;
        choice->bCheck = choice->nDifficulty == UserData::m_nExplore_Difficulty;
        // The choice is stored before `Redraw`, because `Draw` reads both the tick and the
        // description back from `m_nExplore_Difficulty`.
        choice->slotClickHandler = Safe([this](const Ptr<SelectDungeonCardShowData>& chosen) {
            UserData::m_nExplore_Difficulty = chosen->nDifficulty;
            Redraw();
        });
        // If no row matches the stored difficulty, no card is ticked and the description keeps its
        // former text.
        if (choice->bCheck) SetUI_Text(sModeDesc, row.excelData.difficulty_desc);
    }
    ShowCells(m_cards, m_card, choices, &SelectDungeonCard::SetCardData);
}
