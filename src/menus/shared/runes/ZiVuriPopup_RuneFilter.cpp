/*
 * Edits a copy of a rune list's filter. OnSet takes the copy, the chips, sliders, step buttons and
 * the ability popup change it, and each change asks for a redraw, in which Draw sets the controls
 * anew from the copy. OnOkButton alone hands it back, so leaving in another way changes nothing in
 * the list. SetLowest and SetHighest hold each bound of the level range against the other, so the
 * two never cross.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "menus/shared/runes/RuneChips.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Edits the filter of a list of runes; only OK gives it to the list. Opened with the list, or with
/// List{list, title, caption of OK, checkSameSetting}.
class ZiVuriPopup_RuneFilter : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;

    // The four chip handlers differ only in the mask that they hand to Toggle by reference.
    void OnClickedSelectAttr(int index) { Toggle(choiceFilter.nAttr, index); }
    void OnClickedSelectStar(int index) { Toggle(choiceFilter.nStar, index); }
    void OnClickedSelectClass(int index) { Toggle(choiceFilter.nClass, index); }
    void OnClickedSelectRarity(int index) { Toggle(choiceFilter.nRarity, index); }
    void OnMinButton(int step) { SetLowest(choiceFilter.nMinUp + step); }
    void OnMaxButton(int step) { SetHighest(choiceFilter.nMaxUp + step); }
    void OnButtonAbility(int place);
    void OnResetButton();
    void OnOkButton();

    Ref<Label> m_titleText, m_nMinCountText, m_nMaxCountText;
    std::vector<Ref<Object>> listGroupAttr, listGroupStar, listGroupClass, listGroupRarity;  // "all" first
    Ref<Object> m_SetGroup, m_SetChip, m_BasicTab, m_DetailTab;
    Ref<Slider> upgradeSilderMin, upgradeSilderMax;
    std::vector<Ref<Button>> m_AbilityButtons;
    Ref<Button> m_okButton;

private:
    // Pointers to members, so that the place of a button picks its field: 0 the main option, 1 and
    // 2 the sub options. Draw and OnButtonAbility both rely on this order.
    static constexpr int RuneListFilter::* ABILITIES[] = {
        &RuneListFilter::nMainOption, &RuneListFilter::nSub1Option, &RuneListFilter::nSub2Option};

    void Toggle(int& mask, int index);
    void SetLowest(int level);
    void SetHighest(int level);

    Ref<InvenRuneList> pInvenRuneList;
    RuneListFilter choiceFilter;
    bool checkSameSetting = false;  // what is stored already cannot be confirmed again
};

COMPONENT(ZiVuriPopup_RuneFilter, MenuScene)
FIELDS(m_titleText, m_nMinCountText, m_nMaxCountText, listGroupAttr, listGroupStar, listGroupClass,
       listGroupRarity, m_SetGroup, m_SetChip, m_BasicTab, m_DetailTab, upgradeSilderMin, upgradeSilderMax,
       m_AbilityButtons, m_okButton)
HANDLERS(OnClickedSelectAttr, OnClickedSelectStar, OnClickedSelectClass, OnClickedSelectRarity, OnMinButton,
         OnMaxButton, OnButtonAbility, OnResetButton, OnOkButton)
NEEDS(m_SetGroup, m_SetChip, m_BasicTab, m_DetailTab, upgradeSilderMin, upgradeSilderMax);

void ZiVuriPopup_RuneFilter::OnCreate() {
    MenuScene::OnCreate();
    // Sliders report floats while levels are whole numbers. Draw writes the limited level back, so
    // a slider dragged past the other bound returns to it.
    upgradeSilderMin->change.Add(Safe([this](float level) { SetLowest(ToInt(level)); }));
    upgradeSilderMax->change.Add(Safe([this](float level) { SetHighest(ToInt(level)); }));
    // The chips of the sets share the handler of the class chips, so a chosen set ends up in
    // nClass.
    RuneChips::AddSets(m_SetGroup, m_SetChip, listGroupClass,
                       Safe([this](int set) { OnClickedSelectClass(set); }));
}

void ZiVuriPopup_RuneFilter::OnSet(const Value& data) {
    constexpr int RUNE_FILTER = 20536, APPLY = 20024;
    MenuScene::OnSet(data);
    pInvenRuneList = Param<Ref<InvenRuneList>>(data, 0);
    // Title, caption and checkSameSetting may be left out; the messages and false then take their
    // place.
    SetUI_Text(m_titleText, Param(data, 1, GetMsg(RUNE_FILTER)));
    SetUI_ButtonText(m_okButton, Param(data, 2, GetMsg(APPLY)));
    checkSameSetting = Param(data, 3, false);
    // Without a list the popup starts from a default filter, and OK only closes it.
    choiceFilter = pInvenRuneList ? pInvenRuneList->SelectFilter() : RuneListFilter{};
}

void ZiVuriPopup_RuneFilter::Draw() {
    constexpr int BASIC = 21388, BASIC_IN_USE = 21396, DETAIL = 21395, DETAIL_IN_USE = 21397;
    RuneChips::Light(listGroupAttr, choiceFilter.nAttr);
    RuneChips::Light(listGroupStar, choiceFilter.nStar);
    RuneChips::Light(listGroupClass, choiceFilter.nClass);
    RuneChips::Light(listGroupRarity, choiceFilter.nRarity);

    // All labels below a tab get the text, so a tab may hold several.
    for (auto& text : m_BasicTab->FindAllIn<Label>())
        text->SetText(GetMsg(choiceFilter.AsksForOptions() ? BASIC_IN_USE : BASIC));
    for (auto& text : m_DetailTab->FindAllIn<Label>())
        text->SetText(GetMsg(choiceFilter.HasMasks() ? DETAIL_IN_USE : DETAIL));

    SetUI_TextNumber(m_nMinCountText, choiceFilter.nMinUp);
    SetUI_TextNumber(m_nMaxCountText, choiceFilter.nMaxUp);
    upgradeSilderMin->SetValue(static_cast<float>(choiceFilter.nMinUp));
    upgradeSilderMax->SetValue(static_cast<float>(choiceFilter.nMaxUp));
    // The scene must supply three ability buttons in the order of ABILITIES, since at() throws on
    // a shorter list.
    for (size_t i = 0; i < std::size(ABILITIES); ++i)
        SetUI_ButtonText(m_AbilityButtons.at(i), RuneAbility::Caption(choiceFilter.*ABILITIES[i]));

    // The choice counts as stored only if the list has a saved filter and its filter equals the
    // choice. Without a saved one, even an untouched choice can be confirmed. The test bars OK
    // only if the caller asked for checkSameSetting.
    bool isStored =
        pInvenRuneList && pInvenRuneList->HasJsonFilter() && pInvenRuneList->SelectFilter() == choiceFilter;
    SetUI_ButtonInteractable(m_okButton, !checkSameSetting || !isStored);
}

void ZiVuriPopup_RuneFilter::Toggle(int& mask, int index) {
    RuneChips::SetBitFilter(index, mask);
    Redraw();
}

void ZiVuriPopup_RuneFilter::SetLowest(int level) {
    // The lower bound stops at the upper one and does not push it: with nMaxUp at 9, a wish for 12
    // gives 9 and one for -1 gives 0.
    choiceFilter.nMinUp = std::max(0, std::min(level, choiceFilter.nMaxUp));
    Redraw();
}

void ZiVuriPopup_RuneFilter::SetHighest(int level) {
    // The mirror of SetLowest: with nMinUp at 6, a wish for 4 gives 6, and nothing passes
    // MAX_LEVEL.
    choiceFilter.nMaxUp = std::min(RuneData::MAX_LEVEL, std::max(level, choiceFilter.nMinUp));
    Redraw();
}

void ZiVuriPopup_RuneFilter::OnButtonAbility(int place) {
    auto ability = ABILITIES[place];
    // Both sub options may not ask for the same ability, while the main one is free. 3 - place
    // finds the other sub option: place 1 reads entry 2, and place 2 reads entry 1. Place must be
    // from 0 to 2.
    int taken = place == 0 ? 0 : choiceFilter.*ABILITIES[3 - place];  // by the other sub option
    auto chosen = [this, ability](SSController& popup) {
        // Only an int counts as an answer; anything else leaves the option as it was.
        if (popup.m_paramRetData.Is<int>()) choiceFilter.*ability = popup.m_paramRetData.As<int>();
        Redraw();
    };
    SSSceneManager::CheckPopUp("ZiVuriPopup_RuneFilter_Detail", List{choiceFilter.*ability, taken}, {},
                               Safe(chosen));
}

void ZiVuriPopup_RuneFilter::OnResetButton() {
    // Members not named here fall back to their defaults, which clears masks, levels and options
    // at once. The list itself learns of the reset only through OK.
    choiceFilter = {.orderIndex = choiceFilter.orderIndex,  // the order is no part of the filter
                    .orderSort = choiceFilter.orderSort,
                    .sortIndex = choiceFilter.sortIndex};
    Redraw();
}

void ZiVuriPopup_RuneFilter::OnOkButton() {
    if (pInvenRuneList) {
        pInvenRuneList->SetSelectFilter(choiceFilter);
        // The filter is set first, so that the new one is saved. A list with auto save is not told
        // to save a second time.
        if (!pInvenRuneList->IsAutoSave()) pInvenRuneList->SaveJsonFilter();
    }
    Close();
}
