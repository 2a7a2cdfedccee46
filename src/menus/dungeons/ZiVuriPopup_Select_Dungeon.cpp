/*
 * Offers the rune dungeons of the difficulty table on the fixed set of cards that the kit
 * provides. A tap writes the choice to `g_SelectStageInfo` and opens the dungeon list, which reads
 * it from there. The popup has its own music, so leaving by the exit button or the back key starts
 * the world map's again.
 */
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/dungeons/SelectDungeonCard.h"
#include "menus/shared/MenuScene.h"
#include "state/Defaults.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"

using namespace UtilFunction;

/// The rune dungeons to choose from. It may be opened with the world map's `CallbackValue<>` for its button
/// that changes the difficulty.
class ZiVuriPopup_Select_Dungeon : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        SSSceneManager::Audio_PlayMusic("bgm_ancient_lobby");
        AudioController::PlayEffect("Ancient_popup_select");
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Without a parameter this stays null, and `OnClickChange` then only closes the popup.
        m_sChangeClickHandler = Param(data, 0, Ptr<CallbackValue<>>());
    }

    void OnKeyBack() override {
        // Takes the same way out as the exit button, so that the music changes back here too.
        if (!CheckSceneWaitKey()) OnClickExit();
    }

protected:
    void Draw() override {
        auto card = SelectStageList.begin();
        for (auto& row : DataStage_Difficulty::Instance()->GetResEnumerator()) {
            // Rows of other modes are passed over, and so are rune dungeons for which no card is
            // left.
            if (row.eDifficultyModeType != AreaModeType::RuneDungeon || card == SelectStageList.end())
                continue;
            auto data = New<SelectDungeonCardShowData>();
            data->nDifficulty = row.excelData.difficulty_index;
            data->bCheck = data->nDifficulty == UserData::m_nExplore_Difficulty;
            data->slotClickHandler =
                Safe([this](const Ptr<SelectDungeonCardShowData>& tapped) { CallbackClickItem(*tapped); });
            (*card++)->SetCardData(data);
        }
        // With five cards and three rune dungeons, the last two cards are hidden.
        for (; card != SelectStageList.end(); ++card) SetUI_ActiveSelf(*card, false);
        auto difficulty = RowOf<DataStage_Difficulty>(UserData::m_nExplore_Difficulty);
        SetUI_Text(sModeDesc, difficulty ? difficulty->excelData.difficulty_desc : "");
    }

    void OnClickChange() {
        if (m_sChangeClickHandler) m_sChangeClickHandler->call();
        Close();
    }

    void OnClickExit() {
        Close();
        SSSceneManager::Audio_PlayMusic("bgm_worldmap");
    }

    std::vector<Ref<SelectDungeonCard>> SelectStageList;
    Ref<Label> sModeDesc;

private:
    void CallbackClickItem(const SelectDungeonCardShowData& card) {
        // Root and area are both set before the screen is added: it takes the family from the one
        // and the chosen dungeon from the other. The difficulty's index serves as the area's.
        PreLocalStatus::g_SelectStageInfo->nAreaRootIndex = _tagDEFAULT::RUNE_DUNGEON_ROOT_INDEX;
        PreLocalStatus::g_SelectStageInfo->nAreaIndex = card.nDifficulty;
        Close();
        SSSceneManager::AddScreen("ZiVuriScreen_DungeonList");
    }

    Ptr<CallbackValue<>> m_sChangeClickHandler;
};

COMPONENT(ZiVuriPopup_Select_Dungeon, MenuScene)
FIELDS(SelectStageList, sModeDesc) HANDLERS(OnClickChange, OnClickExit);
