#pragma once
#include "engine/objects/Object.h"
#include "tools/GalleryPages.h"

/// Shows every piece of the kit in every state, on pages of its own. Pages are the children of "Pages", each
/// with a tab of the same place.
class KitPage : public Component, public GalleryPages {
public:
    int PageCount() const override;
    std::string ShowPage(int page) override;

protected:
    void OnTab(int page);
    void OnPopup(bool open);

    Ref<Object> m_Pages;
    Ref<Object> m_Tabs;
    Ref<Object> m_Popup;
};
