#include "menus/runes/level/RuneLevelPage.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/item/RuneData.h"

COMPONENT(RuneLevelPage, TabPageBase) HANDLERS(OnButton_Help, Redraw);

void RuneLevelPage::OnCreate() {
    script_RuneLevel = GetObject().FindAbove<ZiVuriPopup_Rune_Level>();
}

void RuneLevelPage::OnEnable() {
    TabPageBase::OnEnable();
    Redraw();
}

void RuneLevelPage::OnUpdate() {
    if (!std::exchange(isItemUpdate, false)) return;
    if (auto rune = Rune()) DrawItem(rune);  // without one, the frame closes
}

Ptr<RuneData> RuneLevelPage::Rune() const {
    return script_RuneLevel->FindSlotRuneData();
}

void RuneLevelPage::OnButton_Help(int title) {
    using ResManagerMessage::GetMsg;
    SSSceneManager::PopUp("ZiVuriPopup_Desc", List{GetMsg(title), GetMsg(title + 1)});
}
