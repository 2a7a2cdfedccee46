#pragma once
#include <functional>

#include "menus/shared/Card.h"

class Image;
class Label;

/// A kind of summon in the list of the summon screen.
class SlotGachaCard : public Card {
public:
    void SetCardData(int id);
    bool CheckDisableHandler() const;  // a lesson points at something else
    void OnUpdate() override;

    std::function<void(int id)> m_ClickHandler;

protected:
    void Draw() override;
    void OnButton();

    Ref<Label> TitleText, PeriodText;
    Ref<Image> CardBG, ResourceIcon, m_Featured;
    Ref<Object> ChoiceIcon, RedDot, Select;

private:
    int m_ID = 0;
};
