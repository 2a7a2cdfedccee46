#pragma once
#include <optional>

#include "engine/screen/controls/Button.h"
#include "util/item/Price.h"

class Label;

/// An item's picture, beside a price or an amount. The image keeps its size.
void ShowItemIcon(const Ref<Image>& icon, int itemID);

/// What something costs, with its picture: the kit's `Price`. It is red while the player lacks it.
class PriceTag : public Component {
public:
    void Show(const Price& price);
    void Say(const std::string& text);  // in place of a price: "free", "sold out"

    void OnEnable() override;

protected:
    Ref<Image> m_icon;
    Ref<Label> m_amount;

private:
    void Mark(int = 0, const List& = {});

    Price m_price;
    std::optional<Color> m_ink;  // of the number while there is enough
};

/// The kit's `PriceButton`. While the player lacks what it costs it is grey, and a tap says what is missing
/// and leads to the shop; else it is a button like any other.
class PriceButton : public Button {
public:
    PriceButton();

    void Show(const Price& price);

    void OnEnable() override;
    void OnClick(const Pointer& pointer) override;
    void ShowState() override;

protected:
    Ref<PriceTag> m_tag;

private:
    void OnBalanceChanged(int, const List&) { ShowState(); }

    Price m_price;
};
