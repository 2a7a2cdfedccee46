/*
 * Joins the page's inputs to small widgets and shows what comes of them. OnCreate runs OnAgain and
 * OnText once by itself, so the page starts as if both had been used. The label for the window's
 * shape is written by an event to which OnEnable listens.
 */
#include "tools/SmallWidgetsPage.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Label.h"
#include "engine/screen/Screens.h"
#include "engine/screen/controls/InputField.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/Hierarchy.h"
#include "framework/settings/PlayerPrefManager.h"
#include "ui/widgets/UITextSizeAuto.h"
#include "ui/widgets/UITextSlideShow.h"
#include "ui/widgets/UiImageOffset.h"

COMPONENT(SmallWidgetsPage, SSController)
FIELDS(m_Answer, m_Arrivals, m_Input, m_Speech, m_Slide, m_Languages, m_Part, m_Notice, m_Shape)
HANDLERS(OnTouched, OnAgain, OnText, OnSlideInfo, OnLanguage, OnPart, OnNotice)
NEEDS(m_Answer, m_Arrivals, m_Input, m_Speech, m_Slide, m_Languages, m_Part, m_Notice, m_Shape);

void SmallWidgetsPage::OnCreate() {
    SSController::OnCreate();
    // Toggles are matched by the names of their objects, so each must be called exactly as its
    // language is stored in the setting.
    for (auto& language : m_Languages)
        language->SetOn(language->GetObject().Name() == std::string(PlayerPrefManager::Setting_Language));
    OnAgain();
    OnText(m_Input->GetText());
}

void SmallWidgetsPage::OnEnable() {
    SSController::OnEnable();
    Listen(UtilEventManager::checkCanvasLayout, &SmallWidgetsPage::ShowShape);
}

void SmallWidgetsPage::OnTouched(const std::string& what) {
    m_Answer->SetText(Format("{0} was touched ({1})", what, ++m_touches));
}

void SmallWidgetsPage::OnAgain() {
    // The last copy goes before the next one comes, so there is one at a time. At the first call
    // m_arrived is still empty.
    UtilFunction::DestroyObject(m_arrived);
    m_arrived = UtilFunction::AddChild(m_Arrivals->Parent(), m_Arrivals, true);
    // The copied object sleeps, so the copy has to be woken; the original stays asleep for the
    // next time.
    m_arrived->SetActive(true);
}

void SmallWidgetsPage::OnText(const std::string& text) {
    m_Speech->SetTextSize(text);
    m_Slide->Init(text);
}

void SmallWidgetsPage::OnSlideInfo() {
    m_Slide->ShowObjectInfo();
}

void SmallWidgetsPage::OnLanguage(const std::string& language) {
    PlayerPrefManager::Setting_Language = language;
}

void SmallWidgetsPage::OnPart() {
    // Moves the part on and wraps it round, so that it never reaches beyond the picture's edge.
    // With a scale of 0.5 the limit is 0.5: x goes 0, 0.25, 0 and y goes 0, 0.24, 0.48, 0.22. The
    // scale must stay below 1, or the limit is 0.
    m_Part->spriteOffset =
        glm::mod(m_Part->spriteOffset + glm::vec2(0.25f, 0.24f), 1.f - m_Part->spriteScale);
    m_Part->ChangeSprite();
}

void SmallWidgetsPage::OnNotice(bool isShown) {
    m_Notice->SetActive(isShown);
}

void SmallWidgetsPage::ShowShape(Ref<Canvas> canvas, const List&) {
    // The size is told in the canvas's own units, the ratio comes from the pixels: 1138 by 640
    // gives 1.78 : 1.
    glm::vec2 units = canvas->GetObject().Size(), pixels = Screens::Size();
    m_Shape->SetText(Format("{0:F0} × {1:F0}, {2:F2} : 1", units.x, units.y, pixels.x / pixels.y));
}
