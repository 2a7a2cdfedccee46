#pragma once
#include "ui/popups/OpTypedPopupData.h"

/// Makes the handlers of one question of the generic popup. The first that is called closes the popup and
/// passes the answer on, unless the owner is gone; later ones do nothing.
class PopupAnswers {
public:
    explicit PopupAnswers(Component* owner) : m_owner(owner), m_hasOwner(owner != nullptr) {}

    OpTypedPopup::Callback Calling(std::function<void()> call) const {
        return [*this, call](OpTypedPopupData&) {
            if (std::exchange(*m_isAnswered, true)) return;
            OpTypedPopupData::ClosePopup();
            if (call && (m_owner || !m_hasOwner)) call();
        };
    }

private:
    Ref<Component> m_owner;
    bool m_hasOwner;
    std::shared_ptr<bool> m_isAnswered = std::make_shared<bool>(false);
};
