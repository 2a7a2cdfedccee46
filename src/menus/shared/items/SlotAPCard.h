#pragma once
#include "menus/shared/Card.h"

class Label;
class SlotItemCard;
struct InventoryData;
struct MailData;

/// Energy that waits for the player: a gift in the mail, or a potion.
class SlotAPCard : public Card {
public:
    struct SlotShowData {  // one of the two
        Ptr<MailData> m_MailData;
        Ptr<InventoryData> m_InventoryData;
    };
    /// All there is: the gifts, by when they run out, then the potions.
    static std::vector<SlotShowData> Stock();

    void SetCardData(const SlotShowData& data);

protected:
    void Draw() override;
    void OnClickTakeButton();

    Ref<SlotItemCard> sSlotItemCard;
    Ref<Label> m_Name, MailExpireTime;

private:
    SlotShowData slotShowData;
};
