#include "tools/KitPage.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(KitPage, Component)
FIELDS(m_Pages, m_Popup) HANDLERS(OnTab, OnPopup) NEEDS(m_Pages, m_Popup);

void KitPage::OnTab(int page) {
    for (int i = 0; i < m_Pages->ChildCount(); ++i) m_Pages->Child(i)->SetActive(i == page);
}

void KitPage::OnPopup(bool open) {
    m_Popup->SetActive(open);
}
