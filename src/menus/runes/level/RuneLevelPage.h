#pragma once
#include "menus/runes/level/ZiVuriPopup_Rune_Level.h"
#include "ui/choices/TabPageBase.h"

/// Base of the pages of `ZiVuriPopup_Rune_Level`. It calls `DrawItem` when the page comes up, and after
/// `Redraw`.
class RuneLevelPage : public TabPageBase {
public:
    void Redraw() { isItemUpdate = true; }

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    virtual void DrawItem(const Ptr<RuneData>& rune) = 0;

    Ptr<RuneData> Rune() const;
    void OnButton_Help(int title);  // its text follows the title

    Ref<ZiVuriPopup_Rune_Level> script_RuneLevel;
};
