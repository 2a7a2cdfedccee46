#pragma once
#include "engine/objects/Object.h"

/// Shows every piece of the kit in every state, on pages of its own. Pages are the children of "Pages", each
/// with a tab of the same place.
class KitPage : public Component {
public:
    void OnCreate() override;  // fills the cards

protected:
    void OnTab(int page);
    void OnPopup(bool open);

    Ref<Object> m_Pages;
    Ref<Object> m_Popup;
};
