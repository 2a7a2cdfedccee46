#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/heroes/HeroListFilter.h"

class Button;
class HeroItemList;

/// A row of elements that folds out to classes, stars and orders: the kit's `HeroFilter`. Each tap is applied
/// at once to the lists that it was given.
///
///     m_Filter->Init({m_Heroes});
class HeroFilter : public Component {
public:
    /// Basic and Type_2 have a button for those without an element; Type_2 takes several of each group and
    /// has no orders; Type_1_B sorts by chance, too; Type_3 is the elements alone; Popup is always open.
    enum class eHeroFilterUI { Basic, Type_1_A, Type_1_B, Type_2, Type_3, Popup };

    void Init(std::vector<Ref<HeroItemList>> lists);
    void InitHeroFilter();  // back to no filter
    /// Fixes the element, when there is one, without applying it; and lets players change it or not.
    void SetFilterUI_Attr(bool isActive, int nAttrElement);
    void CloseFilter();
    void ApplyFilter();
    void ShowHeroItem();  // after a change of `choiceFilter`

    void OnCreate() override;
    void OnUpdate() override;

    HeroListFilter choiceFilter;

protected:
    void OnClickedSelectAttr(int index) { SetBitFilter(index, choiceFilter.nAttr); }
    void OnClickedSelectClass(int index) { SetBitFilter(index, choiceFilter.nClass); }
    void OnClickedSelectStar(int index) { SetBitFilter(index, choiceFilter.nStar); }
    void OnClickedSelectSort(int place);
    void OnClickedSort();
    void OnClickMoreBtn() { SetOpen(!m_bOpenFilter); }

    eHeroFilterUI m_heroFilterUI = eHeroFilterUI::Basic;
    std::vector<Ref<Button>> listGroupAttr, listGroupClass, listGroupStar, m_Toggle_Sort;
    Ref<Object> goContentsBG, goGroupSort, m_MoreButton, orderArrow;

private:
    void SetBitFilter(int index, int& nValue);
    void SetOpen(bool isOpen);

    std::vector<Ref<HeroItemList>> pHeroItemLists;
    HeroListFilter m_ofList;  // as last seen: a list has controls of its own
    bool m_bOpenFilter = false;
};
