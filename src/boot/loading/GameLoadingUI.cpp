/*
 * Prepares the title layer and keeps its rights line in the current language. On creation the
 * extra objects are hidden before the title's clip begins; later they appear by a direct call or
 * by a clip that calls GameLoadingUI_Animator, which passes it up to the layer above.
 */
#include "boot/loading/GameLoadingUI.h"

#include "data/message/MessageTable.h"
#include "engine/base/Calendar.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"

COMPONENT(GameLoadingUI, Component) FIELDS(text_Copylight, ani_Title, ani_Name, ShowHideUI);
COMPONENT(GameLoadingUI_Animator, Component) HANDLERS(ShowUI, HideUI);

void GameLoadingUI::OnCreate() {
    HideHiddenUIobj();
    ShowCopylight();
    // For good: the title of the scene manager outlives the restart that a new language brings.
    UtilEventManager::changeLanguage.Add(this, &GameLoadingUI::OnLanguageChanged);
    if (ani_Title) ani_Title->Play(ani_Name);
}

void GameLoadingUI::OnLanguageChanged(const std::string&, const List&) {
    ShowCopylight();
}

void GameLoadingUI::ShowCopylight() {
    // The year is that of the build, not of the device's clock. If the date cannot be parsed, the
    // label keeps the text it has.
    auto built = ParseTime(UserVersion_kr::buildDate);
    if (text_Copylight && built)
        text_Copylight->SetText(MessageData_StringSystem::GetSystemMsg("System_Rights", {built->year}));
}

// A later change of language leaves the line hidden, because ShowCopylight sets its text without
// activating it.
void GameLoadingUI::HideCopylight() {
    UtilFunction::SetUI_ActiveSelf(text_Copylight, false);
}

void GameLoadingUI::SetAniValue(const std::string& strPara, bool isValue) {
    if (ani_Title) ani_Title->SetBool(strPara, isValue);
}

void GameLoadingUI::ShowObjects(bool areShown) {
    for (auto& object : ShowHideUI) UtilFunction::SetUI_ActiveSelf(object, areShown);
}
