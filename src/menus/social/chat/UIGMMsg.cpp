#include "menus/social/chat/UIGMMsg.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/Overlay.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/UnScaledTime.h"

using namespace UtilFunction;

COMPONENT(UIGMMsg, Overlay) FIELDS(_screen, _text, _pos) HANDLERS(OnCloseButton) NEEDS(_screen, _text, _pos);

void UIGMMsg::ShowToolTip(const std::string& text, float duration, float posY) {
    Ref<UIGMMsg> banner = Instance();
    if (!banner) return;
    std::string lines = text;  // the operators' tool has one line, so they write their breaks out
    for (size_t at = 0; (at = lines.find("\\n", at)) != std::string::npos;) lines.replace(at, 2, "\n");
    banner->m_next = {lines, duration, posY};
    banner->OnUpdate();
}

/// It would lie on the face of who speaks in a story, and on the headings of popups.
bool UIGMMsg::IsInTheWay(const Announcement& announcement) {
    constexpr float LONGEST_WAIT = 10;
    return SSSceneManager::IsSceneActive("ZiVuriPopup_Story") ||
           (SSSceneManager::GetPopUpCount() > 0 && announcement.waited < LONGEST_WAIT);
}

/// What is in the way waits, or begins anew afterwards.
void UIGMMsg::OnUpdate() {
    if (m_next.text.empty() && GetUI_ActiveSelf(_screen) && IsInTheWay(m_shown)) m_next = m_shown;
    if (m_next.text.empty()) return;
    if (IsInTheWay(m_next)) {
        m_next.waited += UnScaledTime::deltaTime();
        return HideAtOnce();
    }
    HideAtOnce();
    m_shown = std::exchange(m_next, {});
    _pos->SetPosition({0, m_shown.posY, 0});
    _text->SetText(m_shown.text);
    StartRoutine(ShowFor(m_shown.duration));
}

/// In real time: it is also read over a battle that stands still, or runs fast.
Routine UIGMMsg::ShowFor(float duration) {
    const float fade = duration / 4;
    SetUI_ActiveSelf(_screen, true);
    for (float passed = 0; passed < duration; passed += UnScaledTime::deltaTime()) {
        _screen->SetAlpha(std::min({1.f, passed / fade, (duration - passed) / fade}));
        co_await NextFrame();
    }
    SetUI_ActiveSelf(_screen, false);
}

bool UIGMMsg::IsShowingToolTip() {
    auto banner = Existing<UIGMMsg>("UIGMMsg");
    return banner && GetUI_ActiveSelf(banner->_screen);
}

void UIGMMsg::IsClicked(bool isclick) {
    if (auto banner = Instance()) banner->_screen->SetBlocksTouches(isclick);
}

void UIGMMsg::HideAtOnce() {
    StopAllRoutines();
    SetUI_ActiveSelf(_screen, false);
}
