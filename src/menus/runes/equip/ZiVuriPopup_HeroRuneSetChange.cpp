/*
 * Shows two heroes' runes side by side with the price of exchanging them, and sends the exchange
 * once the player agrees. OnSet fills both cards and the price button, and OnOkButton sends the
 * two serials. The reply to that request is what closes the popup, so it stays open until the
 * exchange is answered.
 */
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/runes/SlotHeroRuneItem.h"
#include "net/requests/item/RuneEquip.h"
#include "net/wire/PacketProtocol.h"
#include "util/item/RunePrices.h"

using enum PacketProtocol::EINTERCLIENT;

/// Asks before two heroes exchange all their runes. Opened with List{hero, hero}.
class ZiVuriPopup_HeroRuneSetChange : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        OnReply(this, IC_HeroRuneSwap, &MenuScene::Close);
        // An entry that the list lacks falls back to a blank hero, so the price below has an
        // object to dereference.
        heroRuneSet_0 = Param(data, 0, New<HeroShowData>());
        heroRuneSet_1 = Param(data, 1, New<HeroShowData>());
        heroRuneItem_0->SetCardData(heroRuneSet_0);
        heroRuneItem_1->SetCardData(heroRuneSet_1);
        // One sum for both sides: 300 for the first hero's runes and 500 for the second's show as
        // 800 silver.
        m_OkButton->Show(
            {_tagITEMID::SILVER, HeroRuneRefundPrice(*heroRuneSet_0) + HeroRuneRefundPrice(*heroRuneSet_1)});
    }

protected:
    void OnOkButton() {
        // The serials are tested first, so CheckSceneWaitKey is not even asked when either hero
        // lacks one.
        if (heroRuneSet_0->HSN > 0 && heroRuneSet_1->HSN > 0 && !CheckSceneWaitKey())
            NetworkManager::SendPacket_HeroRuneConvert(heroRuneSet_0->HSN, heroRuneSet_1->HSN);
    }

    Ref<SlotHeroRuneItem> heroRuneItem_0, heroRuneItem_1;
    Ref<PriceButton> m_OkButton;

private:
    Ptr<HeroShowData> heroRuneSet_0, heroRuneSet_1;
};

COMPONENT(ZiVuriPopup_HeroRuneSetChange, MenuScene)
FIELDS(heroRuneItem_0, heroRuneItem_1, m_OkButton)
HANDLERS(OnOkButton) NEEDS(heroRuneItem_0, heroRuneItem_1, m_OkButton);
