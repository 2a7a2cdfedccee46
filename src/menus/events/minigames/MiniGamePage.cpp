/*
 * Gives the game pages shared handling of music, tickets and blocked input. m_heldAs carries the
 * state of the hold: an empty string means that nothing is held, so a hold needs a name that is
 * not empty. WorkAndSend takes the screen, plays the machine's clip to its end, lets go and then
 * hands the request to the network.
 */
#include "menus/events/minigames/MiniGamePage.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "net/NetworkManager.h"
#include "net/WhenFree.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"

COMPONENT(MiniGamePage, EventPage) FIELDS(m_music, m_TicketAmountText, m_TicketIcon);

void MiniGamePage::OnEnable() {
    // After the page before it has put the old music back.
    if (!m_music.empty()) CallLater("Music", 0, [this] { SSSceneManager::Audio_PlayMusic(m_music, false); });
}

void MiniGamePage::OnDisable() {
    // A page that goes in the middle of Work would otherwise leave the waiter up. Without a hold
    // this does nothing.
    ReleaseScreen();
    if (!m_music.empty()) SSSceneManager::Audio_BeforeMusic();
}

Ptr<GMEventData> MiniGamePage::Scheduled() const {
    return UserData::lGMEventDatas->GetData(eGMEventType);
}

int MiniGamePage::Tickets() const {
    auto event = Scheduled();
    // nValue3 of the event is the item that serves as its ticket.
    return event ? AmountOwned(event->nValue3) : 0;
}

void MiniGamePage::ShowTickets(int promised) {
    // With 3 tickets owned and 5 promised this shows 0, not -2.
    UtilFunction::SetUI_TextNumber(m_TicketAmountText, std::max(0, Tickets() - promised));
    if (auto event = Scheduled(); event && m_TicketIcon) ShowItemIcon(m_TicketIcon, event->nValue3);
}

void MiniGamePage::HoldScreen(const std::string& name) {
    m_heldAs = name;
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, name, false);
}

void MiniGamePage::ReleaseScreen() {
    // The exchange empties m_heldAs while it hands over the old name, so the waiter is closed
    // under the name that opened it and a second release does nothing.
    if (IsHoldingScreen()) UISceneAnimWaiter::ShowSceneAnimWaiter(false, std::exchange(m_heldAs, {}));
}

void MiniGamePage::WorkAndSend(const Ref<ClipPlayer>& machine, std::function<void()> send) {
    if (!IsHoldingScreen()) StartRoutine(Work(machine, std::move(send)));
}

// Both parameters are taken by value because the routine outlives the call that starts it;
// references could dangle after the first wait.
Routine MiniGamePage::Work(Ref<ClipPlayer> machine, std::function<void()> send) {
    HoldScreen("MiniGamePage.Work");
    AudioController::PlayEffect("EVENT_machine");
    machine->Play();
    while (machine->IsPlaying()) co_await NextFrame();
    ReleaseScreen();
    NetworkManager::SendWhenFree(*this, send);
}
