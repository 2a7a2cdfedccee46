#pragma once
#include "menus/adventure/map/ZiVuriScreen_Area.h"

class SelectDungeonCard;

/// The choice of the story's difficulty. It is opened with the world map's `ChangeClickHandler`.
class ZiVuriPopup_Select_ExploreMode : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnHide() override;

protected:
    void Draw() override;

    Ref<Object> m_cards;
    Ref<SelectDungeonCard> m_card;
    Ref<Label> sModeDesc;

private:
    ZiVuriScreen_Area::ChangeClickHandler m_sChangeClickHandler;
};
