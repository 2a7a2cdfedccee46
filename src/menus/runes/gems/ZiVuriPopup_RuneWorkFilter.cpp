/*
 * OnSet copies the list's filter into `choiceFilter`, a tap on a chip changes that copy through
 * Toggle, and Draw lights the chips from it. OnOkButton hands the copy back and closes. Opened
 * without a list, the popup edits an empty filter, which OK then drops.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/InvenItemList.h"
#include "menus/shared/runes/RuneChips.h"

/// Edits the filter of an `InvenItemList` of gems, with which it is opened; only OK gives it to the list.
class ZiVuriPopup_RuneWorkFilter : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickedSelectClass(int index) { Toggle(choiceFilter.nClass, index); }
    void OnClickedSelectRarity(int index) { Toggle(choiceFilter.nRarity, index); }
    void OnResetButton();
    void OnOkButton();

    RuneChips::Row listGroupClass, listGroupRarity;
    Ref<Object> m_SetGroup, m_SetChip;

private:
    void Toggle(int& mask, int index);

    Ref<InvenItemList> pInvenItemList;
    InvenItemList::stFilter choiceFilter;
};

COMPONENT(ZiVuriPopup_RuneWorkFilter, MenuScene)
FIELDS(listGroupClass, listGroupRarity, m_SetGroup, m_SetChip)
HANDLERS(OnClickedSelectClass, OnClickedSelectRarity, OnResetButton, OnOkButton) NEEDS(m_SetGroup, m_SetChip);

void ZiVuriPopup_RuneWorkFilter::OnCreate() {
    MenuScene::OnCreate();
    // The chips of the sets are added here in code, so their handler is passed along too.
    RuneChips::AddSets(m_SetGroup, m_SetChip, listGroupClass,
                       Safe([this](int set) { OnClickedSelectClass(set); }));
}

void ZiVuriPopup_RuneWorkFilter::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    pInvenItemList = Param<Ref<InvenItemList>>(data, 0);
    choiceFilter = pInvenItemList ? pInvenItemList->SelectFilter() : InvenItemList::stFilter();
}

void ZiVuriPopup_RuneWorkFilter::Draw() {
    RuneChips::Light(listGroupClass, choiceFilter.nClass);
    RuneChips::Light(listGroupRarity, choiceFilter.nRarity);
}

// Each row of chips has one mask with its whole choice, and 0 stands for nothing picked. The chips
// change only with the Redraw, as Draw is where they are lit.
void ZiVuriPopup_RuneWorkFilter::Toggle(int& mask, int index) {
    RuneChips::SetBitFilter(index, mask);
    Redraw();
}

void ZiVuriPopup_RuneWorkFilter::OnResetButton() {
    choiceFilter.nClass = choiceFilter.nRarity = 0;  // the order stays
    Redraw();
}

void ZiVuriPopup_RuneWorkFilter::OnOkButton() {
    if (pInvenItemList) {
        pInvenItemList->SetFilter(choiceFilter);
        // A list that saves by itself needs no call from here.
        if (!pInvenItemList->IsAutoSave()) pInvenItemList->SaveJsonFilter();
    }
    Close();
}
