#pragma once
#include <vector>

#include "menus/shared/Card.h"
#include "state/event/EventType.h"

class EventPage;
class Toggle;

/// On a toggle: the event whose page it shows.
class PackageTab : public Component {
public:
    int nEventType = -1;
    bool isNew = false, isHot = false;
    Ref<Object> m_New, m_Hot, m_Best;
};

/// The tabs of the packages that are on offer, and the page of the chosen one: in the shop, and in a popup of
/// its own.
class PackageShelf : public Card {
public:
    /// On the tab that `ScreenChoices::m_SelectPackageTabMenu` asks for, else on the first.
    void Open();
    void OnCreate() override;
    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;

    std::vector<Ref<PackageTab>> listTabMenu;
    Ref<Object> m_Content;

private:
    void SetTabMenu(_tagEVENT_TYPE nTabMenu);
    void UpdateTab();

    _tagEVENT_TYPE selectMenu = _tagEVENT_TYPE::EVENT_LEVEL;
    Ref<EventPage> m_page;
};
