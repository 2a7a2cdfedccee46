/*
 * Shows the tile's talisman offers as cards, lets the player choose one, and sends the choice, or
 * a pass when nothing can be taken. OnSet and the reply to a reset both go through ShowOffersOf,
 * which forgets the old choice and redraws. Offers are not stored: Draw, the taps and the button
 * state ask OfferAt again, so they follow the current tile data. While a take is under way,
 * m_isTaking locks both the cards and the button.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/talismans/TalismanInfoCard.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/wire/PacketProtocol.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// After a hard battle the player takes one of the tile's talismans. Opened with the tile; the reply closes
/// it.
class ZiVuriPopup_Labyrinth_Talisman_Reward : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    // Left empty so that the back key does not dismiss the choice.
    void OnKeyBack() override {}

protected:
    void Draw() override;
    void OnClick_InfoCard(int index);
    void OnClick_getBtn();

    std::vector<Ref<TalismanInfoCard>> m_talismanInfoCardList;  // for the slots from 1 on
    Ref<Button> m_getBtn;

private:
    static constexpr int NO_CHOICE = -1;
    void ShowOffersOf(const Ptr<LabyrinthTileData>& tile);
    void OnOtherOffers() { ShowOffersOf(Labyrinth::CurrentTile()); }
    TalismanOffer OfferAt(int index) const;
    bool IsAllDisabled() const;
    void SetButtonState();
    Routine AwaitTake();

    Ptr<LabyrinthTileData> m_curTileData;
    int m_selectedIndex = NO_CHOICE;
    bool m_isTaking = false;
};

COMPONENT(ZiVuriPopup_Labyrinth_Talisman_Reward, MenuScene)
FIELDS(m_talismanInfoCardList, m_getBtn)
HANDLERS(OnClick_InfoCard, OnClick_getBtn);

void ZiVuriPopup_Labyrinth_Talisman_Reward::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_Labyrinth_Reset_TalismanReward,
            &ZiVuriPopup_Labyrinth_Talisman_Reward::OnOtherOffers);
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    ShowOffersOf(Param<Ptr<LabyrinthTileData>>(data, 0));
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::ShowOffersOf(const Ptr<LabyrinthTileData>& tile) {
    m_curTileData = tile;
    m_selectedIndex = NO_CHOICE;
    AudioController::PlayEffect("LABYRINTH_efx_reward");
    Redraw();
}

TalismanOffer ZiVuriPopup_Labyrinth_Talisman_Reward::OfferAt(int index) const {
    // Card 0 reads slot 1. Without a tile or an offer the base index becomes 0, and Draw hides the
    // card if that yields no row.
    auto offer = m_curTileData ? m_curTileData->dLabyrinthTileSelectRewardDatas->GetData(index + 1) : nullptr;
    return Talismans::OfferOf(offer ? offer->nRewardIndex : 0);
}

bool ZiVuriPopup_Labyrinth_Talisman_Reward::IsAllDisabled() const {
    for (int index = 0; index < std::ssize(m_talismanInfoCardList); ++index)
        if (OfferAt(index).CanBeTaken()) return false;
    return true;
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::Draw() {
    for (int index = 0; auto& card : m_talismanInfoCardList) {
        TalismanOffer offer = OfferAt(index);
        SetUI_ActiveSelf(card, offer.row != nullptr);
        card->SetCard(offer.row, true);
        card->ActiveDisableImage(Talismans::WhyNot(offer));
        // The index moves on here, after its last use for this card; any earlier and the choice
        // would be compared with the next card.
        card->ActiveSelectImage(index++ == m_selectedIndex);
    }
    SetButtonState();
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::SetButtonState() {
    constexpr int TAKE = 40307, GO_ON_WITHOUT = 40334;
    // Pressing needs a chosen card, unless no card can be chosen, when the button turns into the
    // way out.
    SetUI_ButtonInteractable(m_getBtn, !m_isTaking && (m_selectedIndex != NO_CHOICE || IsAllDisabled()));
    SetUI_ButtonText(m_getBtn, GetMsg(IsAllDisabled() ? GO_ON_WITHOUT : TAKE));
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::OnClick_InfoCard(int index) {
    if (m_isTaking || !OfferAt(index).CanBeTaken()) return;
    m_selectedIndex = index;
    AudioController::PlayEffect("LABYRINTH_ui_click");
    Redraw();
}

void ZiVuriPopup_Labyrinth_Talisman_Reward::OnClick_getBtn() {
    if (!m_curTileData) return Close();
    if (!Labyrinth::PassesSeasonGuard(this)) return;
    AudioController::PlayEffect("LABYRINTH_ui_reward_get");
    // Choosing card 2 sends slot 3. Without a choice this would send slot 0, which the disabled
    // button prevents.
    IsAllDisabled() ? Labyrinth::Pass(*m_curTileData)
                    : Labyrinth::Complete(*m_curTileData, m_selectedIndex + 1);
    StartRoutine(AwaitTake());
}

/// When the popup is still here afterwards, the take was refused, and may be tried again.
Routine ZiVuriPopup_Labyrinth_Talisman_Reward::AwaitTake() {
    m_isTaking = true;
    SetButtonState();
    // Lets at least one frame go by before it first looks for a packet in flight.
    do co_await NextFrame();
    while (NetworkManager::GetSendingPacket());
    // A completed tile keeps the lock on, so a second take cannot be sent; otherwise the cards and
    // the button open again.
    m_isTaking = UserData::sLabyrinthData->nCurrentlocationTileComplete > 0;
    SetButtonState();
}
