/*
 * Shows the chosen spirit heroes once more and asks the player to confirm or to reset them,
 * according to the type passed to OnSet. Confirming works on the working choice, resetting on the
 * one the server holds. The button only sends the request; the popup closes when the reply to
 * either request arrives.
 */
#include "menus/summon/heroes/ZiVuriPopup_SpiritGachaList.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroShowData.h"
#include "state/shop/ShopStore.h"
#include "util/hero/SummonRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_SpiritGachaList, MenuScene)
FIELDS(m_topSlotHeroCards, m_bottomSlotHeroCards, m_title, m_desc, m_resetCost, m_resetObj)
HANDLERS(OnButton_Confirm) NEEDS(m_resetCost);

// Worked out at each call because it depends on the present time. The button thus checks the price
// as it is at the press, not the one last drawn.
static Price TotalResetCost() {
    return {_tagITEMID::GEM,
            SummonRules::ResetCost(*UserData::sHeroDrawChoiceSpiritGachaData, GetNowGmTimeSecond())};
}

void ZiVuriPopup_SpiritGachaList::OnSet(const Value& data) {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnSet(data);
    OnReply(this, {IC_ChoiceSpiritGachaSetHeroList, IC_ChoiceSpiritGachaResetHeroList}, &MenuScene::Close);
    if (!data.Is<PopupType>()) return LogError("*** Error ZiVuriPopup_SpiritGachaList::OnSet()");
    m_curPopupType = data.As<PopupType>();
}

void ZiVuriPopup_SpiritGachaList::Draw() {
    constexpr int CONFIRM = 25076, ABOUT_CONFIRMING = 25077, RESET = 25078, ABOUT_RESETTING = 25079;
    bool resets = m_curPopupType == PopupType::Reset;
    const SummonRules::Spirits& choice =
        resets ? *UserData::sHeroDrawChoiceSpiritGachaData : *UserData::sTempHeroDrawChoiceSpiritGachaData;
    std::vector<int> heroes;
    // Five-star heroes go before four-star ones, and within each the light and dark before the
    // others, which is also the order of the slots in SpiritPanel.
    for (int stars : {5, 4})
        for (bool isLightOrDark : {true, false})
            std::ranges::copy(choice.GetHeroIDListByLD(isLightOrDark, stars), std::back_inserter(heroes));
    // One counter runs through both rows: if the top row has 4 cards, the bottom one begins with
    // heroes[4]. Cards beyond the end of the list get null and the counter stays put.
    size_t next = 0;
    for (auto* row : {&m_topSlotHeroCards, &m_bottomSlotHeroCards})
        for (auto& card : *row) {
            card->SetCardData(next < heroes.size() ? HeroShowData::OfKind(heroes[next++]) : nullptr);
            card->slotClickHandler = ShowHeroOrBookDetail;
        }

    SetUI_Text(m_title, GetMsg(resets ? RESET : CONFIRM));
    SetUI_Text(m_desc, GetMsg(resets ? ABOUT_RESETTING : ABOUT_CONFIRMING));
    SetUI_ActiveSelf(m_resetObj, resets);
    // Draw may run again while the popup is open. Stopping the old routine first keeps a single
    // one writing the price, and a popup that confirms needs none.
    StopAllRoutines();
    if (resets) StartRoutine(CheckRestTime());
}

/// The price falls to nothing when its week ends.
Routine ZiVuriPopup_SpiritGachaList::CheckRestTime() {
    for (;;) {
        // The price is shown before the first wait, so it does not stay blank or outdated for the
        // first second.
        m_resetCost->Show(TotalResetCost());
        co_await RealSeconds(1);
    }
}

void ZiVuriPopup_SpiritGachaList::OnButton_Confirm() {
    if (CheckSceneWaitKey()) return;
    // Confirming a choice has no price, so the check for payment belongs to the reset alone. The
    // list is sent as the string in which the working choice keeps it.
    if (m_curPopupType == PopupType::Select)
        NetworkManager::SendPacket_ChoiceSpiritGachaSetHeroList(
            SPIRIT_CHOICE_DRAW_ID, UserData::sTempHeroDrawChoiceSpiritGachaData->strHeroIDList);
    else if (CanPay(TotalResetCost()))
        NetworkManager::SendPacket_ChoiceSpiritGachaResetHeroList(SPIRIT_CHOICE_DRAW_ID);
}
