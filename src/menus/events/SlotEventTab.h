#pragma once
#include "data/gameui/DataGameUI_EventTab.h"
#include "menus/shared/Card.h"
#include "state/event/EventType.h"

class Image;
class Label;
class Toggle;

/// A tab of the event hub, with its badges and its red dot.
class SlotEventTab : public Card {
public:
    void SetTab(const DataGameUI_EventTab::Row& tab);
    _tagEVENT_TYPE Type() const { return m_type; }

    void OnEnable() override;

    Ref<Toggle> tabButton;

protected:
    void Draw() override;

    Ref<Label> m_Title;
    Ref<Image> m_Icon;
    Ref<Object> m_New, m_Hot, m_RedDot;

private:
    void OnIndicator(int, const List&) { MarkDue(); }

    _tagEVENT_TYPE m_type = _tagEVENT_TYPE::EVENT_NONE;
    int m_indicator = 0;
};
