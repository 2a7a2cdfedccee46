/*
 * Draws the rift screen from the chosen area, a fixed keeper hero and the stored list of rifts.
 * Each rift is wrapped in a SelectDungeonCardShowData, the form in which SelectDungeonCard takes
 * its data. Draw only reads the stores, so they must be filled beforehand.
 */
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/dungeons/SelectDungeonCard.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/Defaults.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"

/// The chosen rift's name beside the keeper of the rifts, and all rifts that the player has heard of.
class ZiVuriScreen_RiftDungeon : public MenuScene {
protected:
    void Draw() override {
        constexpr int KEEPER = 9410;
        auto area = RowOf<DataStage_AreaBase>(PreLocalStatus::g_SelectStageInfo->nAreaIndex);
        // The chosen area may belong to another mode, or be 0 after the popup of an opened rift
        // has led here. The root row of the rifts then gives the name, and without that row the
        // label is empty.
        if (!area || area->eAreaModeType != AreaModeType::RiftDungeon)  // it is still what was fought last
            area = RowOf<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX);
        UtilFunction::SetUI_Text(DungeonText, area ? area->excelData.areaname : "");
        UI_HeroSpineBase->Show(HeroShowData::OfKind(KEEPER));
        m_RiftDungeonStageList->Show<SelectDungeonCard>(
            UserData::lRiftDungeonDatas->Datas,
            [](SelectDungeonCard& card, const Ptr<RiftDungeonData>& rift) {
                auto data = New<SelectDungeonCardShowData>();
                // The card's difficulty field carries the rift's area index here, not a level.
                data->nDifficulty = rift->AreaIndex;
                data->sRiftDungeonData = rift;
                card.SetCardData(data);
            });
    }

    Ref<Label> DungeonText;
    Ref<HeroPortrait> UI_HeroSpineBase;
    Ref<CardList> m_RiftDungeonStageList;
};

COMPONENT(ZiVuriScreen_RiftDungeon, MenuScene)
FIELDS(DungeonText, UI_HeroSpineBase, m_RiftDungeonStageList) NEEDS(UI_HeroSpineBase, m_RiftDungeonStageList);
