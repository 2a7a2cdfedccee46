#pragma once
#include "menus/runes/eEnchantType.h"
#include "menus/shared/MenuScene.h"

class Label;
class TabPageBase;
class Toggle;
struct HeroData;
struct RuneData;

/// Where one rune is made better: the frame around the pages for its level, for gems and for new options.
/// Opened with List{eEnchantType, enchantIndex}; a worn rune is one of the current hero.
class ZiVuriPopup_Rune_Level : public MenuScene {
public:
    // As the player has them just now; empty when the rune is gone, and when nobody wears it.
    Ptr<RuneData> FindSlotRuneData() const;
    Ptr<HeroData> Wearer() const;
    int WearerHSN() const { return m_wearer; }  // 0: it lies in the bag

    /// Tells all screens of runes that this one has changed.
    void ReportRune() const;
    void ShowTabMenu(bool isEnable);  // and the way out

    void OnEnable() override;
    void OnDisable() override;
    void OnSet(const Value& data) override;

    eEnchantType enchantType = eEnchantType::None;
    int enchantIndex = 0;  // the rune's serial in the bag, its slot on a hero

protected:
    void Draw() override;
    void OnButton_Lock();

    Ref<Label> uiSilverAmount, uiMyPowderAmount;
    std::vector<Ref<Toggle>> listTabMenu;
    std::vector<Ref<TabPageBase>> m_Pages;
    std::vector<Ref<Object>> m_LockButtons;  // in place of all tabs but the first
    Ref<Object> IndicatorDot_Work, closeButton;

private:
    void ShowLocks();
    void ShowBalances(int = 0, const List& = {});
    void CheckRuneWork();
    void HandleEventManagerReportRuneUpgrade(int, const List& runes);

    int m_wearer = 0;
    int nRuneWork_GetCount = -1,
        nRuneWork_ListCount = -1;  // stacks of gems: at the last visit, and last seen
};
