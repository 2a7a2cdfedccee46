/*
 * Turns plain callbacks into handlers for the generic popup and opens it. Each message or question
 * gets one `PopupAnswers`, whose handlers share the mark that an answer was given, so the first
 * answer counts and closes the popup.
 */
#include "ui/popups/Ask.h"

#include "data/ResManagerMessage.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupMsg.h"
#include "ui/popups/PopupAnswers.h"

void Tell(const std::string& text) {
    Tell(nullptr, text, {});
}

void Tell(Component* owner, const std::string& text, std::function<void()> ok) {
    auto done = PopupAnswers(owner).Calling(std::move(ok));
    // `done` stands for yes and for no, because the back key has no cancel handler here and falls
    // back to no.
    SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(OpTypedPopupMsg::OkCancel, text, done, done));
}

namespace {

void PopUpQuestion(OpTypedPopupMsg::PopupStyle style, Component* owner, const std::string& text,
                   std::function<void()> yes, std::function<void()> no) {
    // Both handlers must come from this one object; with two, a yes and a no could each be called.
    PopupAnswers answers(owner);
    SSSceneManager::PopUp("OpTypedPopup", New<OpTypedPopupMsg>(style, text, answers.Calling(std::move(yes)),
                                                               answers.Calling(std::move(no))));
}

}  // namespace

void Ask(Component* owner, const std::string& text, std::function<void()> yes, std::function<void()> no) {
    PopUpQuestion(OpTypedPopupMsg::YesNoCancel, owner, text, std::move(yes), std::move(no));
}

void AskToDecide(Component* owner, const std::string& text, std::function<void()> yes,
                 std::function<void()> no) {
    // `YesNo` is the style whose `OnKeyBack` does nothing.
    PopUpQuestion(OpTypedPopupMsg::YesNo, owner, text, std::move(yes), std::move(no));
}

void Explain(int title, int text) {
    using ResManagerMessage::GetMsg;
    SSSceneManager::PopUp("ZiVuriPopup_Desc", List{GetMsg(title), GetMsg(text)});
}
