#pragma once
#include "data/stage/AreaModeType.h"
#include "menus/shared/MenuScene.h"

class DropDownList;
class DungeonList;
class HeroDeckStatsCardList;
struct SelectDungeonCardShowData;

/// With which heroes the others clear the stages of a family of dungeons. The reply with a stage's numbers
/// opens it.
class ZiVuriPopup_StageClearHeroDeckStats : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;

protected:
    void Draw() override;
    void OnClickDungeonInfo();

    Ref<HeroDeckStatsCardList> m_DungeonStageList;
    Ref<DungeonList> m_DungeonList;
    Ref<DropDownList> dropDownList;
    Ref<Object> m_infoButton;

private:
    void MakeDropList();
    void CallbackClickItem(const SelectDungeonCardShowData& dungeon);
    void ShowStage(int stage);
    void HandleEventManagerCheckHeroReached(int, const List&) { Redraw(); }

    AreaModeType m_eAreaMode = AreaModeType::AwakenDungeon;
};
