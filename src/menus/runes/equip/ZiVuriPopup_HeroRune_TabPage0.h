/*
 * Holds two sets of serials for one hero, those worn and those tried on, and offers them to the
 * rune popups by slot. The popups read both through WornIn and TriedOnIn and change the second
 * through TryOn, while equipping sends it as a whole. Handlers merely raise flags, and
 * OnLateUpdate does the drawing.
 */
#pragma once
#include "menus/runes/equip/RunePicker.h"
#include "ui/choices/TabPageBase.h"
#include "util/item/Price.h"

class InvenRuneList;
class Label;
class PriceButton;
class ZiVuriPopup_HeroRune;
class ZiVuriPopup_HeroRune_Info;

/// The page on which runes are tried on and then equipped all at once, sold and locked.
class ZiVuriPopup_HeroRune_TabPage0 : public TabPageBase {
public:
    // Serials, 0 for none; slots count from 1.
    int WornIn(int slot) const { return m_worn.at(static_cast<size_t>(slot - 1)); }
    int TriedOnIn(int slot) const { return m_triedOn.at(static_cast<size_t>(slot - 1)); }
    // The serial is stored unchecked; one that the bag does not hold is replaced by the worn one
    // at the next drawing.
    void TryOn(int slot, int isn);

    RuneMode Mode() const { return m_picker.Mode(); }

    void OnCreate() override;
    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    void OnButton_HeroReturn();
    void OnButton_HeroEquip();
    void OnButton_ModeSell() { SetMode(RuneMode::SELL); }
    void OnButton_ModeLock() { SetMode(RuneMode::LOCK); }
    void OnButton_RuneCancel() { SetMode(RuneMode::EQUIP); }
    void OnButton_RuneAll();
    void OnButton_RuneSell();

    Ref<ZiVuriPopup_HeroRune> scriptPopup_HeroRune;
    Ref<InvenRuneList> runeItemList;
    Ref<ZiVuriPopup_HeroRune_Info> before_HeroRune_Info, after_HeroRune_Info;
    Ref<Object> RuneEqup_Panel, RuneSell_Panel, RuneLock_Panel, TextEffectAniPanel;
    Ref<PriceButton> uiButton_HeroEquip;
    Ref<Label> SellRefundPrice;

private:
    using Serials = std::array<int, RuneData::SLOTS>;

    void SetMode(RuneMode mode);
    void CallbackClickItem(const Ptr<ItemShowData>& showData);
    void OnButton_EquipSlot(int changeRuneGubun, int slot);
    // Safe to call repeatedly within a frame, as it only asks for the work.
    void MakeItemRuneList() { m_isListDue = isItemUpdate = true; }
    void OnEquipped() { StartRoutine(Celebrate()); }
    Routine Celebrate();
    void ShowHeroInfo();
    Ptr<RuneDatas> GatherPreview();
    Price CommitCost() const;

    RunePicker m_picker;
    // The hero that m_worn was read from; 0 until the first drawing, which therefore takes the
    // runes over.
    int m_hsn = 0;
    // Slot 1 is at index 0. Equal arrays mean that there is nothing to equip.
    Serials m_worn{}, m_triedOn{};
    bool m_isListDue = false;
};
