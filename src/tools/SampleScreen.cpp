/*
 * Gives the sample screens their buttons, each of which is one call to the scene manager.
 */
#include "tools/SampleScreen.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "framework/SSSceneManager.h"
#include "ui/OpTypedPopupMsg.h"

COMPONENT(SampleScreen, SSController) HANDLERS(OnAddScreen, OnPopup, OnBack, OnHome);

void SampleScreen::OnAddScreen(int number) {
    // The number completes the scene's name: 2 opens "SampleScreen_2".
    SSSceneManager::AddScreen(Format("SampleScreen_{0}", number));
}
void SampleScreen::OnPopup() {
    SSSceneManager::PopUp("OpTypedPopup",
                          New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, "A popup over it."));
}
void SampleScreen::OnBack() {
    SSSceneManager::Close();
}
void SampleScreen::OnHome() {
    // Goes there by name, so it does not matter how many screens were pushed before.
    SSSceneManager::Screen("WidgetsPage");
}
