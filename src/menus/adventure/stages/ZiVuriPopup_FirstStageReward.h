#pragma once
#include "data/item/DataItem_Item.h"
#include "menus/shared/MenuScene.h"

class Image;
class Label;
class SlotItemCard;

/// Shows off the prize at the end of an area. It is opened with the area's index and the card of that prize.
class ZiVuriPopup_FirstStageReward : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTouch();

    Ref<Label> First_AreaText, First_ItemName, First_ItemText, hero_ElementText, hero_ClassText;
    Ref<Image> First_ItemImage, First_ItemGrade, hero_ElementImage, hero_ClassImage;
    Ref<Object> heroSpineBase, hero_SubPanel;

private:
    bool DrawHero(const DataItem_Item::Row& item);

    int m_nAreaIndex = 0;
    Ref<SlotItemCard> sFirstItemCard;
    float m_shownAt = 0;  // log time
};
