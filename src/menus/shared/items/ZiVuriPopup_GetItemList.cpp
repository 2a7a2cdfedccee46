/*
 * Lays out a list of rewards as cards to scroll through. OnSet keeps the list and sets the title,
 * and Draw wraps each reward for display, drops those without base data and gives the rest to the
 * card list.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RewardDetails.h"
#include "util/item/GetItemPopups.h"

/// Rewards to scroll through. Opened with a `ListInventoryDatas`, and a title if it is not the usual one.
class ZiVuriPopup_GetItemList : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_rewards = Param(data, 0, New<ListInventoryDatas>());
        m_TitleText->SetText(Param(data, 1, ResManagerMessage::GetMsg(ITEMS_DRAWN)));
    }

protected:
    void Draw() override {
        std::vector<Ptr<ItemShowData>> cards;
        for (auto& reward : m_rewards->Datas)
            if (auto card = New<ItemShowData>(reward); card->itemBaseData) cards.push_back(card);
        m_List->Show<SlotItemCard>(cards, [](SlotItemCard& card, const Ptr<ItemShowData>& item) {
            // A rune needs a serial above 0 to open its details. Every other card, a rune without
            // a serial included, gets the tooltip instead, so a card has one or the other.
            bool isRune = item->Is(_tagITEMTYPE::RUNE) && item->ISN > 0;
            if (isRune) item->slotClickHandler = [](auto& rune) { ShowRewardDetail(*rune, true); };
            card.SetCardData(item);
            card.SetTooltip(!isRune);
        });
    }

    Ref<Label> m_TitleText;
    Ref<CardList> m_List;

private:
    Ptr<ListInventoryDatas> m_rewards;
};

COMPONENT(ZiVuriPopup_GetItemList, MenuScene) FIELDS(m_TitleText, m_List) NEEDS(m_TitleText, m_List);
