#pragma once
#include "menus/shared/MenuScene.h"
#include "state/hero/HeroGradeSlotData.h"

class CardList;
class HeroItemList;
class PriceButton;

/// Gives heroes a further star; each costs as many heroes of its grade as it has stars. Opened with a list
/// that holds the list of them, or with nothing for the current hero.
class ZiVuriScreen_Hero_Grade : public MenuScene {
public:
    using Hero = Ptr<HeroShowData>;
    using Slot = Ptr<HeroGradeSlotData>;

    std::vector<Hero> Targets() const;
    Slot SlotThatUses(int hsn) const;  // as a material; or empty

    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnButtonAutoElement() { StartRoutine(FillAll()); }
    void OnButtonGradeUp();

    Ref<CardList> leftGradeScroll;
    Ref<HeroItemList> heroItemList;
    Ref<PriceButton> ButtonGradeUp;
    Ref<Object> effectImage;  // takes the touches while the slots fill themselves

private:
    void SetGradeSelectHero(const List& heroes);
    bool IsSkipFilterData(const Hero& hero) const;
    void Select(const Slot& slot);
    void CheckNextList(const Slot& from);
    void UpdateGradeCount();
    void CallbackClickItem(const Hero& hero);
    bool SlotClickAutoElement(const Slot& slot);
    void SlotClickAddHero();
    Routine FillAll();
    int Silver() const;  // that all complete ones cost

    std::vector<Slot> listHeroGradeData;
    Slot m_selected;
};
