#pragma once
#include "menus/shared/runes/RuneDescription.h"

class Slider;
class Tween;
struct HeroData;

/// An option with its name at the left and its value at the right.
class RuneGrowthRow : public Component {
public:
    void ItemDescValue(const std::string& text);
    void Flash();

protected:
    Ref<Label> itemOp_0, itemOp_1;
    Ref<Tween> UIFX_Rune_option;
};

/// A rune that is being raised, with what its next level brings. Its parts are the kits `RuneAnvil` and
/// `RuneGrowthLines`.
class RuneGrowthSheet : public RuneDescription {
public:
    /// Options that were otherwise `before` light up; true when any does.
    bool ShowGrowth(const Ptr<RuneData>& rune, const Ptr<HeroData>& wearer, const Ptr<RuneData>& before = {});

protected:
    Ref<Object> uiNextPanel, uiUpgradePanel;
    Ref<Label> uiNextDesc, uiUpgradeText;
    Ref<Slider> m_LevelGauge;
    Ref<RuneGrowthRow> m_PrefixRow;
    std::vector<Ref<RuneGrowthRow>> m_OptionRows;

private:
    void ShowNextLevel(const RuneData& rune);
};

/// Plays a tween of the kit's `RuneRowFlash` from its beginning.
void FlashRuneRow(const Ref<Tween>& flash);
