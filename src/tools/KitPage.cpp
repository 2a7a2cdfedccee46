#include "tools/KitPage.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Toggle.h"

COMPONENT(KitPage, Component)
FIELDS(m_Pages, m_Tabs, m_Popup) HANDLERS(OnTab, OnPopup) NEEDS(m_Pages, m_Tabs, m_Popup);

int KitPage::PageCount() const {
    return m_Pages->ChildCount() + 1;  // the popup is the last one
}

std::string KitPage::ShowPage(int page) {
    bool isPopup = page == m_Pages->ChildCount();
    OnPopup(isPopup);
    if (isPopup) return m_Popup->Name();
    m_Tabs->Child(page)->Get<Toggle>()->SetOn(true);
    return m_Pages->Child(page)->Name();
}

void KitPage::OnTab(int page) {
    for (int i = 0; i < m_Pages->ChildCount(); ++i) m_Pages->Child(i)->SetActive(i == page);
}

void KitPage::OnPopup(bool open) {
    m_Popup->SetActive(open);
}
