/*
 * Declares a tab whose three Show methods run once, at its creation, while OnSlide serves as a
 * handler.
 */
#pragma once
#include "tools/WidgetsTab.h"
#include "ui/cards/SlotImageShowData.h"

class DropDownList;
class SlotPowerCard;
class UIScreenSlider;

/// Drop-down lists, cards to choose, tooltips, and what slides.
class ChoicesTab : public WidgetsTab {
public:
    void OnCreate() override;

protected:
    void OnSlide(bool in);

    void ShowDropDowns();
    void ShowPowers();
    void ShowPictures();

    Ref<DropDownList> m_Few, m_Many;
    Ref<SlotPowerCard> m_Power;
    Ref<SlotImageCard> m_Picture;
    Ref<UIScreenSlider> m_Slider;

private:
    // Kept beyond OnCreate for the click handler, which goes through all of them to move the
    // selection.
    std::vector<Ptr<SlotImageShowData>> m_pictures;
};
