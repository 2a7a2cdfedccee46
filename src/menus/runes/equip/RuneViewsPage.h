#pragma once
#include "menus/shared/cells/ItemShowData.h"
#include "ui/choices/TabPageBase.h"

class HeroFilter;
class HeroItemList;
class InvenRuneList;
class SlotHeroCard;

/// Base of the pages that show all of the player's runes in two views: those that heroes wear, and those in
/// the bag. Its parts are the kit's `RuneViews`. A view is built when it is shown.
class RuneViewsPage : public TabPageBase {
public:
    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

protected:
    using Entry = Ptr<ItemShowData>;

    virtual void CallbackClickRune(const Entry& rune) = 0;
    virtual bool IsChosen(int isn) const = 0;
    virtual bool IsOffered(const RuneData&) const { return true; }  // else it is dimmed, and comes last
    virtual void OnViewBuilt() {}                                   // or sorted anew
    virtual void DrawHeroRow(SlotHeroCard&) {}
    virtual void OnButton_HeroCardRune();

    void Rebuild() { m_isDue = true; }
    void ShowChoice();  // after `IsChosen` has changed its mind
    std::vector<Entry> OfferedRunesOf(const Ptr<HeroShowData>& hero) const;  // by slot

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<InvenRuneList> runeItemList;
    Ref<Object> heroCardRune_BtnImage1,
        heroCardRune_BtnImage2;   // the button's way to the heroes, and to the bag
    bool isShowListType = false;  // the view of the heroes

private:
    bool m_isDue = false;
};
