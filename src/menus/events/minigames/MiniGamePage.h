#pragma once
#include <functional>

#include "menus/events/EventPage.h"
#include "state/event/GMEventType.h"

class ClipPlayer;
class Image;
class Label;
struct GMEventData;

/// Base of the pages that are games: their tickets, their music, and the screen that is held while they play
/// something out. A page that goes lets go of all of it.
class MiniGamePage : public EventPage {
public:
    void OnEnable() override;
    void OnDisable() override;

protected:
    explicit MiniGamePage(_tagGMEVENT_TYPE kind = _tagGMEVENT_TYPE::NONE) : eGMEventType(kind) {}

    Ptr<GMEventData> Scheduled() const;  // empty when it does not run
    int Tickets() const;                 // 0 when it does not run
    void ShowTickets(int promised = 0);  // without those for a move that is not yet paid

    void HoldScreen(const std::string& name);  // nothing can be pressed
    void ReleaseScreen();
    bool IsHoldingScreen() const { return !m_heldAs.empty(); }

    /// A machine is seen at work before it is asked for its prize; once, however often it is tapped.
    void WorkAndSend(const Ref<ClipPlayer>& machine, std::function<void()> send);

    const _tagGMEVENT_TYPE eGMEventType;
    std::string m_music;
    Ref<Label> m_TicketAmountText;
    Ref<Image> m_TicketIcon;

private:
    Routine Work(Ref<ClipPlayer> machine, std::function<void()> send);

    std::string m_heldAs;
};
