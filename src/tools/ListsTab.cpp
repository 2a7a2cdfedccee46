/*
 * Sets up two lists of ten thousand rows each, one with a banner among them, and lets handlers
 * change the number of rows or move to one.
 */
#include "tools/ListsTab.h"

#include "engine/objects/ComponentClass.h"
#include "ui/lists/LoopScrollView.h"
#include "ui/lists/UIBlind.h"

COMPONENT(ListsTab, WidgetsTab)
FIELDS(m_List, m_Cards, m_Banner, m_Blind)
HANDLERS(OnListCount, OnListRow)
NEEDS(m_List, m_Cards, m_Banner, m_Blind);

void ListsTab::OnCreate() {
    LoopScrollView::SkipItem banner;
    banner.index = 3;
    banner.object = m_Banner;
    // Comes before Setup, so that the list knows of the banner when it is set up.
    m_List->listSkip = {banner};
    m_List->Setup(10'000);
    m_Cards->Setup(10'000);
}

void ListsTab::OnListCount(int count) {
    m_Blind->SetBlind();
    m_List->Setup(count);
    m_Blind->FadeOutBlind();
}

void ListsTab::OnListRow(int row) {
    m_List->SetMoveIndexRow(row, true);
}
