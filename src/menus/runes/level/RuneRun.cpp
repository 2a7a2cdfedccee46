/*
 * Keeps the scene manager waiting during a run of rune requests, and turns each request and its
 * reply into one awaitable step. The hold is taken in `Begin`, let go while a reply is awaited,
 * and taken again before the caller goes on to show results. `End` gives it up for good.
 */
#include "menus/runes/level/RuneRun.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "state/item/RuneData.h"
#include "state/social/UserChatData.h"
#include "util/item/RuneText.h"
#include "util/social/ChatNotices.h"

COMPONENT(RuneRun, Component) FIELDS(uiRepeatStopBtn) HANDLERS(OnButton_Stop);

Routine RuneRun::Begin() {
    m_isRunning = true;
    SetStopped(false);
    while (SSSceneManager::IsWaitSceneCoroutine()) co_await EndOfFrame();
    Hold();
}

Routine RuneRun::Request(std::function<void()> send) {
    // While another request awaits its reply, this one would be dropped, and nobody told.
    while (NetworkManager::GetSendingPacket()) co_await NextFrame();
    Release();  // the question whether to send it again must be able to close
    // Set before sending, so that an answer given during `send` is not overwritten and the loop
    // below cannot miss it.
    m_result = WAITING;
    send();
    while (m_result == WAITING) co_await NextFrame();
    Hold();
}

void RuneRun::Hold() {
    SSSceneManager::AddWaitSceneCoroutine(GetObject().Name(), true);
}

void RuneRun::Release() {
    SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name(), true);
}

void RuneRun::End() {
    // Both the routine and `OnDisable` may call this; the flag lets only the first call after a
    // `Begin` release the hold.
    if (std::exchange(m_isRunning, false)) Release();
}

void RuneRun::SetStopped(bool isStopped) {
    m_isStopped = isStopped;
    UtilFunction::SetUI_ButtonInteractable(uiRepeatStopBtn, !isStopped);
    UtilFunction::SetUI_ButtonText(uiRepeatStopBtn,
                                   ResManagerMessage::GetMsg(isStopped ? "Runes_Stopping" : "Runes_Stop"));
}

void RuneRun::Boast(const std::vector<Ptr<RuneData>>& runes, int level) {
    auto isHigh = [level](auto& rune) { return rune->RuneLevel >= level; };
    auto first = std::ranges::find_if(runes, isHigh);
    // A level below 1 turns the notice off.
    if (level < 1 || first == runes.end()) return;
    // With runes at 9, 12 and 15 and a level of 12, the notice names the rune at 12 and counts 2 -
    // 1 = 1 other.
    SendNoticeToAll(_tagChatType::RuneGrade, (*first)->ItemID, (*first)->RuneLevel,
                    static_cast<int>(std::ranges::count_if(runes, isHigh)) - 1,
                    UtilFunction::WriteParseRuneData(**first));
}
