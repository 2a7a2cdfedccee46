#pragma once
#include "engine/objects/Component.h"
#include "state/event/EventType.h"

class Countdown;
class HeroPortrait;

/// Base of the pages that the event hub and the notice popup show: the component on the root of the event's
/// template. It sees to the time that is left, and to the hero whom the template names.
/// docs/adding-an-event.md has the rest.
class EventPage : public Component {
public:
    /// Puts the page of that event in place of what `holder` has, not yet drawn. Empty when there is none.
    static Ref<EventPage> Load(const Ref<Object>& holder, _tagEVENT_TYPE type);

    /// Draws it all: when it opens, and after the replies that its host listens to.
    void Show();
    /// It has come up by itself, in the notice popup; once, before it is first drawn.
    virtual void OnNotice() {}

    _tagEVENT_TYPE Type() const { return m_type; }

protected:
    /// Shows everything, from the player's state alone.
    virtual void MakeList() = 0;
    /// GMT seconds; by default those of its event.
    virtual int EndTime() const;

    Ref<Countdown> m_RemainText;
    Ref<HeroPortrait> m_HeroPortrait;
    int m_nHeroID = 0;

private:
    _tagEVENT_TYPE m_type = _tagEVENT_TYPE::EVENT_NONE;
};
