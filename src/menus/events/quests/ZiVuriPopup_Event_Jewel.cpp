/*
 * Lets the player open jewel boxes and claim a quest for each jewel, which then appears on the
 * table. MakeList draws the box count, the quest cards and the jewels already set. A reply to a
 * claim goes through OnClaimed to SetJewelGlow, which holds the new jewel back for a moment and
 * then shows it with sound and glow. The two share m_arriving, so that a redraw in between does
 * not show the jewel early.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Prices.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/item/ItemUse.h"
#include "net/wire/PacketProtocol.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "ui/popups/Ask.h"

/// Seven jewels come out of boxes. Each whose quest was claimed lies on the round table.
class ZiVuriPopup_Event_Jewel : public EventPage {
public:
    void OnCreate() override {
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_QuestReward, &ZiVuriPopup_Event_Jewel::OnClaimed);
    }

protected:
    void MakeList() override;
    void OnButtonGetJewel();
    void OnButtonGameDesc();

    Ref<SlotQuestEventCard> m_QuestCard;
    std::vector<Ref<Object>> m_lJewelObject, m_lJewelGlowObject;
    Ref<Button> m_BoxButton;
    Ref<Label> m_CompleteText;
    Ref<SlotItemCard> m_slotItemCardBox;
    int m_nJewelBoxItemID = 909009;

private:
    // The block's last quest is for the whole set, not for a jewel. Leaving it out of the
    // difference gives seven jewels, in slots 0 to 6.
    static constexpr int FIRST_QUEST = EventBlocks::JEWELS.first,
                         JEWELS = EventBlocks::JEWELS.last - FIRST_QUEST;

    void OnClaimed(int quest);
    Routine SetJewelGlow(int slot);

    int m_arriving = -1;  // the slot whose jewel is about to be set
};

COMPONENT(ZiVuriPopup_Event_Jewel, EventPage)
FIELDS(m_QuestCard, m_lJewelObject, m_lJewelGlowObject, m_BoxButton, m_CompleteText, m_slotItemCardBox,
       m_nJewelBoxItemID)
HANDLERS(OnButtonGetJewel, OnButtonGameDesc) NEEDS(m_QuestCard, m_CompleteText, m_slotItemCardBox);

void ZiVuriPopup_Event_Jewel::MakeList() {
    constexpr int JEWELS_SET = 21544;
    int boxes = AmountOwned(m_nJewelBoxItemID);
    m_slotItemCardBox->SetItem(m_nJewelBoxItemID, boxes);
    UtilFunction::SetUI_ButtonInteractable(m_BoxButton, boxes > 0);

    auto quests = EventQuests::Of(EventBlocks::JEWELS);
    EventQuests::Show(m_QuestCard, quests, [this](auto& cell, auto& quest, auto& texts) {
        // Slots count from 0 and sprite names from 1, so slot 2 shows i_jewel3. Slot 7 is the
        // quest for the set, which gets no icon.
        int slot = quest->excelData.index - FIRST_QUEST, require = quest->excelData.require;
        int count = ProgressOf(*quest);
        _tagQUESTSTATUS status = StatusOf(*quest);
        texts.value = Format("<color={0}>{1:#,0}</color>/{2:#,0}",
                             status == _tagQUESTSTATUS::PROGRESS ? "#F54B69" : "#FFE682",
                             std::min(count, require), require);
        UtilFunction::SetUI_ImageEnabled(
            cell.IconImage,
            slot < JEWELS ? ResManager::GetResSprite(Format("i_jewel{0}", slot + 1)) : nullptr);
        // A jewel lies on the table only after its quest is claimed. The slot in m_arriving stays
        // empty until its routine shows it.
        if (slot < JEWELS)
            m_lJewelObject.at(slot)->SetActive(status == _tagQUESTSTATUS::FINISH && slot != m_arriving);
        else
            m_CompleteText->SetText(Format("{0} ({1}/{2})", ResManagerMessage::GetMsg(JEWELS_SET),
                                           std::min(count, JEWELS), JEWELS));
    });
}

void ZiVuriPopup_Event_Jewel::OnClaimed(int quest) {
    // Replies to claims of other quests, and of the one for the whole set, fall outside this range
    // and start no glow.
    if (quest >= FIRST_QUEST && quest < FIRST_QUEST + JEWELS) StartRoutine(SetJewelGlow(quest - FIRST_QUEST));
}

Routine ZiVuriPopup_Event_Jewel::SetJewelGlow(int slot) {
    m_arriving = slot;
    co_await Seconds(0.3f);
    // Released before the jewel is shown, so that later redraws keep it on the table.
    m_arriving = -1;
    AudioController::PlayEffect("EVENT_jewel");
    m_lJewelObject.at(slot)->SetActive(true);
    m_lJewelGlowObject.at(slot)->SetActive(true);
}

void ZiVuriPopup_Event_Jewel::OnButtonGetJewel() {
    constexpr int MOST_AT_ONCE = 10;
    auto boxes = UserData::dInventoryDatas->GetDataByItemID(m_nJewelBoxItemID);
    if (!boxes || boxes->Amount < 1) return;
    // The request carries its own amount, so a copy is changed and the inventory entry keeps the
    // full count.
    auto opened = CopyDeep(boxes);
    // With 23 boxes ten are opened at once, with 4 all four.
    opened->Amount = std::min(boxes->Amount, MOST_AT_ONCE);
    NetworkManager::SendPacket_ItemUse(opened);
}

void ZiVuriPopup_Event_Jewel::OnButtonGameDesc() {
    constexpr int HOW_IT_WORKS = 21547, RULES = 21548;
    Explain(HOW_IT_WORKS, RULES);
}
