/*
 * Draws a page at most once per update: a request only sets a flag, and the next update hands the
 * popup's current rune to `DrawItem`.
 */
#include "menus/runes/level/RuneLevelPage.h"

#include "engine/objects/ComponentClass.h"
#include "state/item/RuneData.h"
#include "ui/popups/Ask.h"

COMPONENT(RuneLevelPage, TabPageBase) HANDLERS(OnButton_Help, Redraw);

void RuneLevelPage::OnCreate() {
    script_RuneLevel = GetObject().FindAbove<ZiVuriPopup_Rune_Level>();
}

void RuneLevelPage::OnEnable() {
    TabPageBase::OnEnable();
    Redraw();
}

void RuneLevelPage::OnUpdate() {
    // Cleared before drawing, so a redraw asked for inside `DrawItem` is kept for the next update.
    if (!std::exchange(isItemUpdate, false)) return;
    if (auto rune = Rune()) DrawItem(rune);  // without one, the frame closes
}

Ptr<RuneData> RuneLevelPage::Rune() const {
    return script_RuneLevel->FindSlotRuneData();
}

void RuneLevelPage::OnButton_Help(int title) {
    Explain(title, title + 1);
}
