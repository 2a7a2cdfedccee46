#pragma once
#include "data/item/ShopType.h"
#include "menus/shared/MenuScene.h"

class CardList;
class Countdown;
class Image;
class Label;

/// The shops that are paid with the points of the live arena and with those of the guild raid.
class ZiVuriPopup_RealTimeArena_Shop : public MenuScene {
public:
    static void Open(_tagSHOPTYPE type);

    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<Label> TitleText, DescText, PointText;
    Ref<Image> PointIcon, m_Keeper;
    Ref<Countdown> RemainTimeText;
    Ref<Object> m_Clock;
    Ref<CardList> m_List;

private:
    _tagSHOPTYPE eShopType = _tagSHOPTYPE::REALTIMEARENASHOP;
};
