#pragma once
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"

class HeroFilter;
class HeroItemList;
class HeroSheet;
class ZiVuriPopup_HeroRune_Info;

/// Picks one of the player's heroes, and shows the runes and numbers of the one that is being considered.
/// Opened with its `stParamData`.
class ZiVuriPopup_HeroRune_Select : public MenuScene {
public:
    struct stParamData : Record {
        Ptr<HeroShowData> before_HeroData;  // the first to be considered; empty: the current hero
        SlotHeroCard::HeroClickHandler callbackSelectHandler;  // make both with `Safe(…)`
        SlotHeroCard::CheckHeroHandler checkIsSkipFilterData;  // true leaves it out
    };

    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Select();

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<HeroSheet> heroAbility;
    Ref<ZiVuriPopup_HeroRune_Info> before_HeroRune_Info;

private:
    Ptr<stParamData> paramData;
    Ptr<HeroShowData> select_HeroData;
};
