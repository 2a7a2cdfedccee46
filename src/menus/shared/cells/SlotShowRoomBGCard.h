#pragma once
#include <functional>

#include "menus/shared/Card.h"

class Button;
class CardList;
class Image;
class Label;

/// A background that can be chosen, once its stage is cleared: the kit's `SlotShowRoomBGCard`.
class SlotShowRoomBGCard : public Card {
public:
    using ItemClickHandler = std::function<void(int nNo)>;

    /// Fills a list of such cards with all backgrounds.
    static void ShowAll(CardList& list, int chosenNo, const ItemClickHandler& choose);

    void SetSlotData(int number, int chosenNo);

    ItemClickHandler slotClickHandler;

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<Label> m_BGName;
    Ref<Object> m_SelectImage;
    Ref<Image> m_ThumbnailImage;
    Ref<Button> m_SlotButton;

private:
    int nNo = -1;
    bool isSelected = false;
};
