// What the luck machine holds, and what it gave.
#include <span>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/events/minigames/machines/ZiVuriPopup_Event_LuckMachine.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/item/InventoryData.h"
#include "util/event/GameRules.h"

/// The prizes of one turn.
class SlotLuckTurnCard : public Component {
public:
    void SetTurn(int turn) {
        LuckPool pool = LuckPool::Of(turn);
        const EventGachaData& machine = *UserData::sEventGachaData;
        m_FlowText->SetText(Format("{0} ({1})", ZiVuriPopup_Event_LuckMachine::TurnText(turn), pool.total));
        // Before the machine has begun (nFlow is 0) no card is lit, although the page itself
        // already names turn 1.
        m_LightImage->SetActive(machine.nFlow > 0 && LuckPool::Of(machine).turn == turn);
        // The card is the template for the cells, and they go under the template's own parent.
        ShowCells(m_SlotItemCard->GetObject().Parent(), m_SlotItemCard, pool.slots,
                  [](SlotItemCard& card, const LuckPool::Slot& slot) {
                      card.SetItem(slot.prize->reward_itemidx, slot.prize->reward_count);
                  });
    }

protected:
    Ref<Label> m_FlowText;
    Ref<Object> m_LightImage;
    Ref<SlotItemCard> m_SlotItemCard;
};

COMPONENT(SlotLuckTurnCard, Component)
FIELDS(m_FlowText, m_LightImage, m_SlotItemCard) NEEDS(m_FlowText, m_LightImage, m_SlotItemCard);

/// The prizes of all turns.
class ZiVuriPopup_LuckMachineReward : public MenuScene {
protected:
    void Draw() override {
        // Rows count from 0 and turns from 1, so row 0 shows turn 1.
        m_ScrollRect->Show(LuckPool::TURNS,
                           [](Object& row, int index) { row.Get<SlotLuckTurnCard>()->SetTurn(index + 1); });
    }

    Ref<CardList> m_ScrollRect;
};

COMPONENT(ZiVuriPopup_LuckMachineReward, MenuScene) FIELDS(m_ScrollRect) NEEDS(m_ScrollRect);

/// The same, with a description on a second tab. Opened with List{the number of that text}.
class ZiVuriPopup_LuckyMachineInfo : public ZiVuriPopup_LuckMachineReward {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Without a number in the parameters this falls back to 0, and the text of the layout
        // stays as it is.
        if (int text = Param(data, 0, 0); text > 0) m_DescText->SetText(ResManagerMessage::GetMsg(text));
    }

protected:
    Ref<Label> m_DescText;
};

COMPONENT(ZiVuriPopup_LuckyMachineInfo, ZiVuriPopup_LuckMachineReward) FIELDS(m_DescText) NEEDS(m_DescText);

/// What was drawn, in one row or two. Opened with the `ListInventoryDatas`.
class ZiVuriPopup_LuckMachineResult : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // The empty list stands in when none was handed over, so that Draw can follow the pointer
        // without a check.
        lInventoryDatas = Param(data, 0, New<ListInventoryDatas>());
    }

protected:
    void Draw() override {
        constexpr size_t ONE_ROW = 5;
        // A copy of the list, so that dropping entries below leaves the caller's own list whole.
        auto known = lInventoryDatas->Datas;
        // Prizes without an item row are dropped before counting, so the split below rests on what
        // will really be shown.
        std::erase_if(known, [](auto& prize) { return !RowOf<DataItem_Item>(prize->ItemID); });
        // Up to five fit in the first row. More are halved, and an odd one goes to the second: 5
        // gives 5 and 0, 7 gives 3 and 4, 10 gives 5 and 5.
        size_t inFirst = known.size() > ONE_ROW ? known.size() / 2 : known.size();
        ShowRow(m_lRewardItemPanel.at(0), std::span(known).first(inFirst));
        ShowRow(m_lRewardItemPanel.at(1), std::span(known).subspan(inFirst));
    }

    // Draw reads entries 0 and 1 with at(), which throws if the layout supplies fewer than two
    // rows.
    std::vector<Ref<Object>> m_lRewardItemPanel;
    Ref<SlotItemCard> m_SlotItemCard;

private:
    void ShowRow(const Ref<Object>& row, std::span<Ptr<InventoryData>> prizes) {
        // Five prizes or fewer leave the second span empty and so hide that row; with no known
        // prize both are hidden.
        row->SetActive(!prizes.empty());
        ShowCells(row, m_SlotItemCard, prizes, [](SlotItemCard& card, const Ptr<InventoryData>& prize) {
            card.SetItem(prize->ItemID, prize->Amount);
        });
    }

    Ptr<ListInventoryDatas> lInventoryDatas;
};

COMPONENT(ZiVuriPopup_LuckMachineResult, MenuScene)
FIELDS(m_lRewardItemPanel, m_SlotItemCard) NEEDS(m_SlotItemCard);
