#pragma once
#include "tools/WidgetsTab.h"

class LoopScrollView;
class UIBlind;

/// Long lists, upright and across.
class ListsTab : public WidgetsTab {
public:
    void OnCreate() override;

protected:
    void OnListCount(int count);
    void OnListRow(int row);

    Ref<LoopScrollView> m_List, m_Cards;
    Ref<Object> m_Banner;  // takes the place of a row
    Ref<UIBlind> m_Blind;  // over the list while its rows change
};
