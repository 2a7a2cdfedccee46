#pragma once
#include "menus/runes/equip/RunePicker.h"
#include "menus/shared/MenuScene.h"

class InvenItemList;
class Label;
class RuneSetMark;
class ZiVuriScreen_HeroInfo_Rune;

/// The bag's runes or gems of one set, beside a hero's page of runes. Opened with List{set, that page,
/// `_tagINVENLISTTYPE` as a number}, or with the set alone.
class ZiVuriPopup_Rune_ItemList : public MenuScene {
public:
    RuneMode Mode() const { return m_picker.Mode(); }

    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnButton_ModeSell() { SetMode(RuneMode::SELL); }
    void OnButton_ModeLock() { SetMode(RuneMode::LOCK); }
    void OnButton_RuneCancel() { SetMode(RuneMode::EQUIP); }
    void OnButton_RuneSell() { m_picker.SellRuneCard(this); }

    Ref<RuneSetMark> m_Set;
    Ref<Label> uiItemSetOp_0, uiItemSetOp_1, UI_RefundPriceText;
    Ref<InvenItemList> uiInvenRuneList;
    Ref<Object> objRuneModePanel, objRuneSellPanel, objRuneLockPanel;

private:
    void SetMode(RuneMode mode);
    void CallbackClickItem(const Ptr<ItemShowData>& entry);
    void MakeItemRuneList();

    Ref<ZiVuriScreen_HeroInfo_Rune> screenInfoRune;
    RunePicker m_picker;
};
