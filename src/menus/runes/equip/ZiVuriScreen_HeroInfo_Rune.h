#pragma once
#include "menus/heroes/info/HeroInfoPage.h"

class Label;
class ZiVuriPopup_HeroRune_Info;
class ZiVuriPopup_Rune_ItemList;

/// The page of a hero's screen with its runes. Its two pages count what the bag holds of each set, and open a
/// list of that beside it.
class ZiVuriScreen_HeroInfo_Rune : public HeroInfoPage {
public:
    void OnButton_EquipSlot(int slot);  // describes the rune that is there

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    Ref<ZiVuriPopup_Rune_ItemList> runeItemList;  // while it is open

protected:
    void Draw(const Ptr<HeroShowData>& hero) override;
    void OnTabRuneValueChanged();
    void OnButton_Help();
    void OnButton_HeroRune();

    Ref<ZiVuriPopup_HeroRune_Info> m_Wheel;
    std::vector<Ref<TabPageBase>> listTabRuneMenu;
    Ref<Object> TextEffectPanel, TextEffectAniPanel;
    Ref<Label> m_BuffText;

private:
    void DrawEquipTextEffect(const RuneData& rune, bool bSetEffect);
    Routine WaitBuffText();
    void EndBuffText();
    Routine CheckTutorial();
    void HandleEventManagerCheckInvenUpdate(int, const List& listParams);
    void HandleEventManagerCheckHeroReached(int hsn, const List&);

    int beforeHeroHSN = 0;
    int Last_EquipSlot = 0;  // into which a rune has just gone
    bool m_holdsInput = false;
};
