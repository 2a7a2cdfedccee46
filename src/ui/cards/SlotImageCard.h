#pragma once
#include "engine/objects/Component.h"
#include "ui/cards/SlotImageShowData.h"

class Button;
class Image;
class Label;

/// A picture to choose, as in the grid of guild emblems: highlighted while it is selected, with a mark when
/// it is the one in use, veiled while it is locked.
class SlotImageCard : public Component {
public:
    using ImageShowData = SlotImageShowData;

    void SetCardData(Ptr<ImageShowData> data);  // without data the card is hidden
    void SlotUpdate();                          // draws it anew

    void OnCreate() override;

protected:
    void OnClickSlotCard();

    Ref<Object> cardPanel, LockPanel;
    Ref<Button> cardButton;
    Ref<Image> cardIcon, cardSelect, cardCheck;
    Ref<Label> LockText;

private:
    Ptr<ImageShowData> itemShowData;
};
