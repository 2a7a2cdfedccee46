#pragma once
#include "engine/objects/Component.h"

class Button;
class Label;

/// How many, from 1 to a most: the kit's `AmountSelector`.
class AmountSelector : public Component {
public:
    Event<> change;

    /// Begins with 1. While it is not offered it is hidden, and stays at 1.
    void Offer(int most, bool isOffered = true);
    void Set(int amount);  // or the nearest that it offers
    int Amount() const { return m_amount; }
    bool IsAtMost() const { return m_amount == m_most; }

protected:
    void OnButtonPrevMin() { Set(m_amount - 10); }
    void OnButtonPrev() { Set(m_amount - 1); }
    void OnButtonNext() { Set(m_amount + 1); }
    void OnButtonMax() { Set(m_most); }

    Ref<Label> m_ItemAmount;
    std::vector<Ref<Button>> m_LessButtons, m_MoreButtons;

private:
    int m_amount = 1, m_most = 1;
};
