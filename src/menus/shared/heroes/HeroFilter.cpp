/*
 * Keeps a choice of elements, classes, stars and order in step with the buttons that show it and
 * the lists that obey it. A tap changes `choiceFilter`, and `ApplyFilter` lights the buttons and
 * passes the choice to the lists. The other way round, `OnUpdate` watches the last list and takes
 * over a filter that was changed there. Each group is a bit mask in which 0 means no restriction.
 */
#include "menus/shared/heroes/HeroFilter.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/input/Input.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "ui/choices/FoldedOut.h"

using namespace UtilFunction;

using eHeroFilterUI = HeroFilter::eHeroFilterUI;
ENUM_NAMES(eHeroFilterUI, Basic, Type_1_A, Type_1_B, Type_2, Type_3, Popup);
COMPONENT(HeroFilter, Component)
FIELDS(m_heroFilterUI, listGroupAttr, listGroupClass, listGroupStar, m_Toggle_Sort, goContentsBG, goGroupSort,
       m_MoreButton, orderArrow)
HANDLERS(OnClickedSelectAttr, OnClickedSelectClass, OnClickedSelectStar, OnClickedSelectSort, OnClickedSort,
         OnClickMoreBtn)
NEEDS(listGroupAttr);

namespace {

// In the order of the buttons in `m_Toggle_Sort`, whose place is the index here. A further button
// needs a further entry.
constexpr int ORDERS_OF_PANEL[] = {HeroOrder::GRADE, HeroOrder::LEVEL, HeroOrder::NEWEST, HeroOrder::NAME,
                                   HeroOrder::CHANCE};

void LightFilterButton(const Ref<Object>& button, bool isLit) {
    if (button) SetUI_ActiveSelf(button->FindPath("SelectImage"), isLit);
}

// The point is carried into the object's own space, so the test also holds for one that is moved
// or scaled.
bool LiesOn(const Object& object, glm::vec2 pixels) {
    return object.LocalRect().Contains(glm::vec2(glm::inverse(object.ToWorld()) * glm::vec4(pixels, 0, 1)));
}

}  // namespace

void HeroFilter::OnCreate() {
    using enum eHeroFilterUI;
    // The last button of the group is the one for heroes without an element.
    SetUI_ActiveSelf(listGroupAttr.back(), m_heroFilterUI == Basic || m_heroFilterUI == Type_2);
    SetUI_ActiveSelf(m_MoreButton, m_heroFilterUI != Type_3);
    SetUI_ActiveSelf(goGroupSort, m_heroFilterUI != Type_2);
    if (!m_Toggle_Sort.empty()) SetUI_ActiveSelf(m_Toggle_Sort.back(), m_heroFilterUI == Type_1_B);
    ShowHeroItem();
}

void HeroFilter::OnUpdate() {
    // Compares with the filter last seen, not with `choiceFilter`, so a choice that was set but
    // not yet applied, as by `SetFilterUI_Attr`, is not overwritten.
    if (Ref<HeroItemList> list = pHeroItemLists.empty() ? nullptr : pHeroItemLists.back();
        list && list->SelectFilter() != m_ofList) {
        choiceFilter = m_ofList = list->SelectFilter();
        ShowHeroItem();
    }
    // A press on the row itself does not close the fold, so the button that opened it can still
    // close it by its own tap.
    if (m_bOpenFilter && Input::IsPressed() && !LiesOn(GetObject(), Input::Position()) &&
        !LiesOn(*goContentsBG, Input::Position()))
        CloseFilter();
}

void HeroFilter::Init(std::vector<Ref<HeroItemList>> lists) {
    pHeroItemLists = std::move(lists);
    // With several lists the last one decides what is shown, the same that `OnUpdate` watches. The
    // other lists are not changed until the next `ApplyFilter`.
    for (auto& list : pHeroItemLists)
        choiceFilter = m_ofList = list ? list->SelectFilter() : HeroListFilter{};
    ShowHeroItem();
}

void HeroFilter::InitHeroFilter() {
    choiceFilter = {};
    CloseFilter();
    ApplyFilter();
}

void HeroFilter::SetFilterUI_Attr(bool isActive, int nAttrElement) {
    // Element 3 becomes the mask 1 << 2 = 4. A number outside the group leaves the mask as it is.
    if (nAttrElement > 0 && nAttrElement < std::ssize(listGroupAttr))
        choiceFilter.nAttr = 1 << (nAttrElement - 1);
    ShowHeroItem();
    for (auto& button : listGroupAttr) SetUI_ButtonInteractable(button, isActive);
}

void HeroFilter::ApplyFilter() {
    ShowHeroItem();
    for (auto& list : pHeroItemLists)
        if (list) list->SetSelectFilter(choiceFilter);
}

void HeroFilter::ShowHeroItem() {
    auto show = [](const std::vector<Ref<Button>>& group, int mask) {
        // Index 0 is the button for "all", lit while the mask is 0. Button n stands for bit n - 1.
        for (int index = 0; auto& button : group)
            LightFilterButton(&button->GetObject(), HeroItemList::CheckBitFilter(index++, mask));
    };
    show(listGroupAttr, choiceFilter.nAttr);
    show(listGroupClass, choiceFilter.nClass);
    show(listGroupStar, choiceFilter.nStar);
    for (size_t place = 0; place < m_Toggle_Sort.size(); ++place)
        LightFilterButton(&m_Toggle_Sort[place]->GetObject(),
                          ORDERS_OF_PANEL[place] == choiceFilter.orderIndex);
    if (orderArrow) orderArrow->SetScale({1, choiceFilter.orderSort == 1 ? -1 : 1, 1});
    // What is folded away still filters, and the button says so.
    LightFilterButton(m_MoreButton, m_bOpenFilter || choiceFilter.nClass || choiceFilter.nStar);
}

// Index 0 clears the group. With a mask of 1, a tap on index 3 (bit 4) gives 5 where several may
// be chosen and 4 where only one may. A second tap on it takes the bit away again, leaving 1 or 0.
void HeroFilter::SetBitFilter(int index, int& nValue) {
    bool takesSeveral = m_heroFilterUI == eHeroFilterUI::Type_2 || m_heroFilterUI == eHeroFilterUI::Popup;
    int bit = index > 0 ? 1 << (index - 1) : 0;
    if (bit && takesSeveral)
        nValue ^= bit;
    else
        nValue = nValue & bit ? 0 : bit;
    ApplyFilter();
}

void HeroFilter::OnClickedSelectSort(int place) {
    choiceFilter.orderIndex = ORDERS_OF_PANEL[place];
    ApplyFilter();
}

void HeroFilter::OnClickedSort() {
    choiceFilter.orderSort = choiceFilter.orderSort == 1 ? -1 : 1;
    ApplyFilter();
}

void HeroFilter::CloseFilter() {
    SetOpen(false);
}

void HeroFilter::SetOpen(bool isOpen) {
    // Without a panel the filter never counts as open, which lets `OnUpdate` use `goContentsBG`
    // unchecked once `m_bOpenFilter` is set.
    if (!goContentsBG) return;
    m_bOpenFilter = isOpen;
    goContentsBG->SetActive(isOpen);
    Canvas& fold = *goContentsBG->Get<Canvas>();
    if (isOpen) {
        fold.SetOrder(fold.Outermost().Order() + 10);  // over all else of its scene
        FoldedOut::Open(goContentsBG, Safe([this] { CloseFilter(); }));
    }
    // The button for more is lit while the panel is open, so it has to be drawn anew after either
    // change.
    ShowHeroItem();
}
