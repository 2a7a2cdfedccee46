/*
 * Makes a button for each popup sample, which opens the sample's scene with its data when clicked.
 * What the player answers comes back through Say to the page. The other handlers show a toast, a
 * black screen and a fade.
 */
#include "tools/PopupsTab.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSSceneManager.h"
#include "tools/PopupSamples.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/overlays/UITouchEffect.h"

COMPONENT(PopupsTab, WidgetsTab)
FIELDS(m_PopupButton, m_OtherPopups)
HANDLERS(OnToast, OnPowerSaving, OnFade)
NEEDS(m_PopupButton, m_OtherPopups);

void PopupsTab::OnCreate() {
    for (auto& sample : PopupSamples(Safe([this](const std::string& what) { Say(what); }))) {
        Ref<Object> panel = GetObject().Find(sample.scene);  // it bears the name of the popup's scene
        // A sample whose scene has no panel of that name goes to the common place, so a new one
        // needs no change here.
        Ref<Button> button = Show(m_PopupButton, panel ? panel : m_OtherPopups);
        button->GetObject().SetName(sample.name);
        UtilFunction::SetUI_ButtonText(button, sample.name);
        // The sample is copied into the handler, as the vector that holds it is gone when the loop
        // ends.
        button->click.Add([sample] { SSSceneManager::PopUp(sample.scene, sample.data); });
    }
}

void PopupsTab::OnToast(const std::string& text) {
    UIToastMsg::ShowToolTip(text);
}

void PopupsTab::OnPowerSaving() {
    UITouchEffect::SetBlackScreen(true, false);
}

void PopupsTab::OnFade() {
    constexpr Color BLACK{0, 0, 0};
    GameUI_Notice::EnableFadeBG(true, BLACK, 0);
    // Takes the black away again after one second.
    CallLater("FadeBack", 1, [=] { GameUI_Notice::EnableFadeBG(false, BLACK, 0); });
}
