/*
 * Draws a scrolling map of prize slots joined by roads and lets the player claim those that are
 * ready. ConnectedChain supplies the lines, each with a place, a state and the slots before it;
 * m_LineList and m_drawn run in parallel, one entry for each slot. MakeList refreshes the data and
 * the cards that exist, while OnLateUpdate creates cards as they scroll into view. A tap on a card
 * sends the reward request or tells why the slot cannot be taken yet.
 */
#include <cmath>

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/EventPage.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shop/pages/ConnectedChain.h"
#include "net/requests/quest/QuestRewards.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A slot of the connected shop.
class SlotConnectedShopCard : public Component {
public:
    void SetCardData(const ConnectedLine& line);

protected:
    void OnButton();

    Ref<SlotItemCard> slotItemCard;
    Ref<Image> SlotImage, CompleteImage;
    Ref<Label> PriceText;
    Ref<Object> PricePanel, SlotEffect;

private:
    // Index and state are kept from the last SetCardData, so a tap acts on what the card was
    // showing.
    int m_QuestIndex = 0;
    ConnectedLine::State nStaus = ConnectedLine::COMPLETE;
};

COMPONENT(SlotConnectedShopCard, Component)
FIELDS(slotItemCard, SlotImage, CompleteImage, PriceText, PricePanel, SlotEffect)
HANDLERS(OnButton) NEEDS(slotItemCard, PriceText);

void SlotConnectedShopCard::SetCardData(const ConnectedLine& line) {
    constexpr int GREAT_PRIZE = 2;
    constexpr Color OUT_OF_REACH{253 / 255.f, 118 / 255.f, 141 / 255.f, 1};
    auto& row = line.quest->excelData;
    m_QuestIndex = row.index;
    nStaus = line.state;
    // Both pictures come from one base name; the finished one adds "_com", so each look needs a
    // pair of images.
    std::string look =
        row.stringtype == GREAT_PRIZE ? "event_connected_shop_slot1" : "event_connected_shop_slot2";
    SetUI_SetImage(SlotImage, look);
    SetUI_SetImage(CompleteImage, look + "_com");
    auto prize = New<ItemShowData>(row.rewarditem, row.count);
    // The item card inside takes taps too, so its handler is sent to OnButton and a tap on the
    // prize does the same as one on the slot.
    prize->slotClickHandler = Safe([this](const Ptr<ItemShowData>&) { OnButton(); });
    slotItemCard->SetCardData(prize);
    SetUI_TextNumber(PriceText, row.require);
    // The number is the slot's own requirement, but the colour compares the points held with
    // preTotalAmount. With require 10, preTotalAmount 60 and 30 points held, the label reads 10 in
    // the out-of-reach colour.
    PriceText->SetColor(AmountOwned(CONNECTED_SHOP_POINTS) < line.preTotalAmount ? OUT_OF_REACH : Color());
    SetUI_ActiveSelf(PricePanel, nStaus != ConnectedLine::COMPLETE);
    SetUI_ActiveSelf(CompleteImage, nStaus == ConnectedLine::COMPLETE);
    SetUI_ActiveSelf(SlotEffect, nStaus == ConnectedLine::CLEAR);
}

// A finished slot ignores the tap and a CLEAR one asks for its reward. The remaining states send
// nothing and show a hint: too few points for NOTENOUGH, not reached for the rest.
void SlotConnectedShopCard::OnButton() {
    constexpr int TOO_FEW_POINTS = 22797, NOT_REACHED = 22798;
    if (SSSceneManager::CheckSceneWaitKey() || nStaus == ConnectedLine::COMPLETE) return;
    if (nStaus == ConnectedLine::CLEAR) return NetworkManager::SendPacket_QuestReward(m_QuestIndex);
    UIToastMsg::ShowToolTip(GetMsg(nStaus == ConnectedLine::NOTENOUGH ? TOO_FEW_POINTS : NOT_REACHED));
}

/// A long road of slots that forks and joins. It opens at the first slot that can be taken; a slot is made
/// when it comes into view, and hidden when it leaves.
class ZiVuriPopup_Event_ConnectedShop : public EventPage {
public:
    void OnLateUpdate() override;

protected:
    void MakeList() override;
    void OnButtonInfo();
    void OnValueChanged_Slider(float share);

    Ref<ScrollView> m_ShopPanel;
    Ref<Slider> m_Slider;
    Ref<Object> m_BGScroll, m_Roads, m_Slots, m_slotCard, m_Road;
    Ref<Label> m_MoneyAmountText;

private:
    struct Drawn {
        Ref<SlotConnectedShopCard> card;
        std::vector<Ref<Image>> roads;  // that lead to it
    };

    glm::vec2 PlaceOf(int slot) const;
    void SetFocus();
    void MakeSlot(int slot);
    void DrawSlot(int slot);

    std::vector<ConnectedLine> m_LineList;
    // Same index as m_LineList. An entry without a card has not been in view yet.
    std::vector<Drawn> m_drawn;
    // True just while OnLateUpdate sets the slider, so that OnValueChanged_Slider can tell this
    // from a drag by the player.
    bool m_isFollowing = false;  // the slider is moved by the view
};

COMPONENT(ZiVuriPopup_Event_ConnectedShop, EventPage)
FIELDS(m_ShopPanel, m_Slider, m_BGScroll, m_Roads, m_Slots, m_slotCard, m_Road, m_MoneyAmountText)
HANDLERS(OnButtonInfo, OnValueChanged_Slider)
NEEDS(m_ShopPanel, m_Slider, m_BGScroll, m_Roads, m_Slots, m_slotCard, m_Road);

static constexpr glm::vec2 CHAIN_STEP{140, 170};
static constexpr float CHAIN_MARGIN = 90;

// Column 3 at height 1 lies at x = 90 + 3 * 140 = 510 and y = 170.
glm::vec2 ZiVuriPopup_Event_ConnectedShop::PlaceOf(int slot) const {
    return {CHAIN_MARGIN + m_LineList[slot].column * CHAIN_STEP.x, m_LineList[slot].height * CHAIN_STEP.y};
}

void ZiVuriPopup_Event_ConnectedShop::MakeList() {
    SetUI_TextNumber(m_MoneyAmountText, AmountOwned(CONNECTED_SHOP_POINTS));
    m_LineList = ConnectedChain();
    // Must be read before the resize, which fills m_drawn. An empty chain leaves it empty, so the
    // view is still focused once lines arrive; later refreshes keep the player's scroll position.
    bool isFirst = m_drawn.empty();
    m_drawn.resize(m_LineList.size());
    for (int slot = 0; slot < std::ssize(m_drawn); ++slot)
        if (m_drawn[slot].card) DrawSlot(slot);
    if (isFirst && !m_LineList.empty()) SetFocus();
}

// Sets the content's width from the last line, which therefore has to be the rightmost, then
// scrolls so that the focus slot stands 300 from the left edge where the range allows it.
void ZiVuriPopup_Event_ConnectedShop::SetFocus() {
    constexpr float FROM_THE_LEFT = 300;
    Ref<Object> content = m_ShopPanel->Content();
    float length = PlaceOf(static_cast<int>(m_LineList.size()) - 1).x + CHAIN_MARGIN;
    content->SetSize({length, content->Size().y});
    // The layout is brought up to date between the new content size and the reading of the view's
    // width, on which the scroll share depends.
    Frame::ForceLayout();
    // The scroll position is a share of the hidden width. With length 2000, view 1200 and the
    // focus slot at x = 790, it is (790 - 300) / 800 = 0.6125. When everything fits there is
    // nothing to scroll, and the test also avoids dividing by zero.
    float hidden = length - m_ShopPanel->ViewSize().x;
    if (hidden > 0)
        m_ShopPanel->SetPosition(
            0, std::clamp((PlaceOf(FocusOfChain(m_LineList)).x - FROM_THE_LEFT) / hidden, 0.f, 1.f));
}

// Runs once for a slot, when it has no card yet; a second run would append its roads again.
// DrawSlot comes last because it needs the card and all the roads.
void ZiVuriPopup_Event_ConnectedShop::MakeSlot(int slot) {
    glm::vec2 place = PlaceOf(slot);
    Cells::Add(m_Slots, m_slotCard, slot, [&](Object& cell, int) {
        cell.SetPosition({place, 0});
        m_drawn[slot].card = cell.Get<SlotConnectedShopCard>();
    });
    // One road for each predecessor, in the order of the before list, because DrawSlot pairs roads
    // and predecessors by index.
    for (int before : m_LineList[slot].before)
        Cells::Add(m_Roads, m_Road, slot, [&](Object& road, int) {
            // The road is stretched to the distance, centred halfway and turned to the slope. A
            // step of (140, 170) gives a length of about 220 and an angle of about 50.5 degrees.
            glm::vec2 way = place - PlaceOf(before);
            road.SetSize({glm::length(way), road.Size().y});
            road.SetPosition({place - way / 2.f, 0});
            road.SetRotation(glm::angleAxis(std::atan2(way.y, way.x), glm::vec3(0, 0, 1)));
            m_drawn[slot].roads.push_back(road.Get<Image>());
        });
    DrawSlot(slot);
}

void ZiVuriPopup_Event_ConnectedShop::DrawSlot(int slot) {
    constexpr Color WALKED{0.96f, 0.81f, 0.45f, 1}, AHEAD{0.37f, 0.48f, 0.72f, 0.8f};
    const ConnectedLine& line = m_LineList[slot];
    m_drawn[slot].card->SetCardData(line);
    for (size_t i = 0; i < line.before.size(); ++i) {
        // A road counts as walked when both its ends are complete, so where roads join, one may be
        // lit while another is not.
        bool isWalked = line.state == ConnectedLine::COMPLETE &&
                        m_LineList[line.before[i]].state == ConnectedLine::COMPLETE;
        m_drawn[slot].roads[i]->SetColor(isWalked ? WALKED : AHEAD);
    }
}

void ZiVuriPopup_Event_ConnectedShop::OnLateUpdate() {
    constexpr float BEYOND_THE_EDGES = 150, DRIFT_OF_GROUND = 100;
    float share = m_ShopPanel->Position(0), width = m_ShopPanel->ViewSize().x;
    // Turns the share back into a distance: 0.6125 of 800 hidden is 490, so a slot at x = 790
    // appears at 300. The maximum keeps content narrower than the view from giving a negative
    // range.
    float left = share * std::max(0.f, m_ShopPanel->Content()->Size().x - width);
    for (int slot = 0; slot < std::ssize(m_drawn); ++slot) {
        float x = PlaceOf(slot).x - left;
        // The margin of 150 beyond either edge lets a slot be made before its centre enters the
        // view. Its roads are shown and hidden with it, since they belong to the slot they lead
        // to.
        bool isInView = x >= -BEYOND_THE_EDGES && x <= width + BEYOND_THE_EDGES;
        if (isInView && !m_drawn[slot].card) MakeSlot(slot);
        SetUI_ActiveSelf(m_drawn[slot].card, isInView);
        for (auto& road : m_drawn[slot].roads) SetUI_ActiveSelf(road, isInView);
    }
    // The ground moves from +50 at the start to -50 at the end, against the scroll. The clamp
    // stops it there if the view is pulled past its ends.
    m_BGScroll->SetPosition({(0.5f - std::clamp(share, 0.f, 1.f)) * DRIFT_OF_GROUND, 0, 0});
    // Setting the slider can call OnValueChanged_Slider; without the flag that would write the
    // position back into the view that is being followed.
    m_isFollowing = true;
    m_Slider->SetValue(share);
    m_isFollowing = false;
}

void ZiVuriPopup_Event_ConnectedShop::OnValueChanged_Slider(float share) {
    if (!m_isFollowing) m_ShopPanel->SetPosition(0, share);
}

void ZiVuriPopup_Event_ConnectedShop::OnButtonInfo() {
    constexpr int TITLE = 21547, ABOUT = 22796;
    if (!SSSceneManager::CheckSceneWaitKey()) Explain(TITLE, ABOUT);
}
