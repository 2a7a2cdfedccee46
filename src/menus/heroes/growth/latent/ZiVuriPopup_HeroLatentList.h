#pragma once
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "util/hero/LatentAbilities.h"

class HeroItemList;

/// Picks the hero who is given for a latent ability. Opened with its `stParamData`.
class ZiVuriPopup_HeroLatentList : public MenuScene {
public:
    struct stParamData : Record {
        Ptr<const DataHero_LatentAbility::groupData> dataLatentAbility;
        int ownerHSN = 0, chosenHSN = 0;                      // whose ability it is; who is chosen so far
        SlotHeroCard::HeroClickHandler callbackClickHandler;  // make it with `Safe(…)`
    };

    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    Ref<HeroItemList> heroItemList;

private:
    bool WastesOwnKind(const HeroData& hero) const;
    void CallbackClickItem(const Ptr<HeroShowData>& hero);
    void HandleHeroChange(int, const List&) { Redraw(); }

    Ptr<stParamData> paramData;
};

/// Whether heroes of that kind stand in the hero book, and fight.
bool IsBookFighter(const HeroData& hero);
