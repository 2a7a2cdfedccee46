/*
 * Runs a shop on one labyrinth tile. The popup lists the tile's goods as cards; a card decides
 * whether its good is for sale and hands a tap back to the popup, which checks the points and asks
 * before it sends the slot. The purchase shows once the reply arrives: OnBought then fetches the
 * tile again and redraws. Leaving empties m_curTileData, after which replies are ignored.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/talismans/TalismanInfoCard.h"
#include "menus/labyrinth/talismans/Talismans.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Typewriter.h"
#include "net/wire/PacketProtocol.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One of the trader's goods. One that is too dear looks disabled, and still answers a tap.
class ZiVuriPopup_Labyrinth_WanderingTrader_Card : public Component {
public:
    void SetCard(const LabyrinthTileSelectRewardData& good, std::function<void(const TalismanRow&)> buy) {
        constexpr int BOUGHT = 40336;
        TalismanOffer offer = Talismans::OfferOf(good.nRewardIndex);
        bool isBought = good.nRewardComplete == 1;
        // An empty row means that it cannot be bought, whether sold already or barred by the
        // offer; the price plays no part.
        m_forSale = offer.CanBeTaken() && !isBought ? offer.row : nullptr;
        m_buyAction = std::move(buy);
        m_infoCard->SetCard(isBought ? Talismans::AsHeld(good.nRewardIndex) : offer.row, true);
        m_infoCard->ActiveDisableImage(isBought ? BOUGHT : Talismans::WhyNot(offer));
        m_cost->Show({_tagITEMID::TALISMAN_POINT, good.nRewardCostAmount});
        // The order of these two calls matters. The first gives the look of a button that is off
        // when points are short; the second lets it take taps again, so that a tap can reach the
        // message about too few points.
        SetUI_ButtonInteractable(
            m_buyButton, m_forSale && HasEnoughFor({_tagITEMID::TALISMAN_POINT, good.nRewardCostAmount}));
        m_buyButton->SetInteractable(m_forSale != nullptr);
    }

protected:
    void OnClick_buyBtn() {
        if (m_forSale) m_buyAction(m_forSale);
    }

    Ref<TalismanInfoCard> m_infoCard;
    Ref<PriceTag> m_cost;
    Ref<Button> m_buyButton;

private:
    TalismanRow m_forSale;
    std::function<void(const TalismanRow&)> m_buyAction;
};

COMPONENT(ZiVuriPopup_Labyrinth_WanderingTrader_Card, Component)
FIELDS(m_infoCard, m_cost, m_buyButton)
HANDLERS(OnClick_buyBtn)
NEEDS(m_infoCard, m_buyButton);

/// Sells talismans for their points, each once. Opened with the tile, which leaving completes.
class ZiVuriPopup_Labyrinth_WanderingTrader : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void Draw() override;
    void OnClick_closeBtn();
    void OnClick_BalloonBtn();

    Ref<Typewriter> m_BalloonText;
    Ref<Label> m_moneyText;
    Ref<CardList> m_scrollRect;

private:
    using Good = Ptr<LabyrinthTileSelectRewardData>;
    void OnClick_buyBtn(const Good& good, const TalismanRow& talisman);
    void OnBought();

    Ptr<LabyrinthTileData> m_curTileData;
    int m_lastLine = 0;  // none yet
};

COMPONENT(ZiVuriPopup_Labyrinth_WanderingTrader, MenuScene)
FIELDS(m_BalloonText, m_moneyText, m_scrollRect)
HANDLERS(OnClick_closeBtn, OnClick_BalloonBtn)
NEEDS(m_BalloonText, m_scrollRect);

void ZiVuriPopup_Labyrinth_WanderingTrader::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, PacketProtocol::EINTERCLIENT::IC_Labylinth_Complete,
            &ZiVuriPopup_Labyrinth_WanderingTrader::OnBought);
}

void ZiVuriPopup_Labyrinth_WanderingTrader::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_curTileData = Param<Ptr<LabyrinthTileData>>(data, 0);
    AudioController::PlayEffect("RUNE_product_ui_progress_popup_confirm");
    OnClick_BalloonBtn();
}

void ZiVuriPopup_Labyrinth_WanderingTrader::Draw() {
    using GoodCard = ZiVuriPopup_Labyrinth_WanderingTrader_Card;
    std::vector<Good> goods;
    if (m_curTileData)
        for (auto& [slot, good] : m_curTileData->dLabyrinthTileSelectRewardDatas->Datas)
            if (Talismans::AsHeld(good->nRewardIndex)) goods.push_back(good);
    m_scrollRect->Show<GoodCard>(goods, [this](GoodCard& card, const Good& good) {
        card.SetCard(*good,
                     Safe([this, good](const TalismanRow& talisman) { OnClick_buyBtn(good, talisman); }));
    });
    SetUI_TextNumber(m_moneyText, AmountOwned(_tagITEMID::TALISMAN_POINT));
}

void ZiVuriPopup_Labyrinth_WanderingTrader::OnClick_buyBtn(const Good& good, const TalismanRow& talisman) {
    constexpr int TOO_FEW_POINTS = 40310, TITLE = 40364, BUY_IT = 40365;
    if (CheckSceneWaitKey() || !Labyrinth::PassesSeasonGuard(this)) return;
    // Reached by a tap on a card that looks disabled for its price; it ends here with a message
    // and no question.
    if (!HasEnoughFor({_tagITEMID::TALISMAN_POINT, good->nRewardCostAmount}))
        return UIToastMsg::ShowToolTip(GetMsg(TOO_FEW_POINTS));
    auto& row = talisman->excelData;
    // The purchase is sent from the callback, and by the slot stored in the good: Draw leaves out
    // goods without a row, so a card's place in the list could differ from its slot.
    AskPrice(
        this, GetMsg(BUY_IT, {Talismans::GradeName(row.grade), row.item_name}),
        {_tagITEMID::TALISMAN_POINT, good->nRewardCostAmount},
        [this, good] { Labyrinth::Complete(*m_curTileData, good->nRewardSlot); }, GetMsg(TITLE));
}

void ZiVuriPopup_Labyrinth_WanderingTrader::OnBought() {
    constexpr int THANKS = 40304;
    // A reply that arrives after leaving finds no tile, so it brings no thanks.
    if (!m_curTileData) return;
    UIToastMsg::ShowToolTip(GetMsg(THANKS));
    // Reads the tile from the store again, by its index, so that Draw works with the store's
    // present entry, not the pointer kept since opening.
    m_curTileData = UserData::dLabyrinthTileDatas->GetData(m_curTileData->nLabyrinthTileIndex);
    Redraw();
}

void ZiVuriPopup_Labyrinth_WanderingTrader::OnKeyBack() {
    if (!CheckSceneWaitKey() && Labyrinth::PassesSeasonGuard(this)) OnClick_closeBtn();
}

void ZiVuriPopup_Labyrinth_WanderingTrader::OnClick_closeBtn() {
    constexpr int REALLY_LEAVE = 40315;
    Ask(this, GetMsg(REALLY_LEAVE), [this] {
        // The tile is emptied as it is passed, so a repeated answer cannot pass it twice; the
        // popup closes either way.
        if (m_curTileData) Labyrinth::Pass(*std::exchange(m_curTileData, nullptr));
        SSSceneManager::CheckSceneClose(GetObject().Name());
    });
}

/// Never the same line twice, unless it is the only one. Only the first is spoken.
void ZiVuriPopup_Labyrinth_WanderingTrader::OnClick_BalloonBtn() {
    // FAREWELL is the text that OnClick_closeBtn asks with, so it must not turn up as small talk.
    // That leaves nine candidates, less those with no text.
    constexpr int FIRST_LINE = 40311, FAREWELL = 40315, LAST_LINE = 40320;
    std::vector<int> lines;
    for (int line = FIRST_LINE; line <= LAST_LINE; ++line)
        if (line != FAREWELL && !GetMsg(line).empty()) lines.push_back(line);
    if (lines.empty()) return m_BalloonText->Say("");
    // With 40311 and 40312 available and 40311 said last, 40312 remains. On the first call
    // m_lastLine is 0 and nothing is erased.
    if (lines.size() > 1) std::erase(lines, m_lastLine);
    int line = lines[static_cast<size_t>(Random::Range(0, static_cast<int>(lines.size())))];
    if (std::exchange(m_lastLine, line) == 0) PlayStringBasedHeroVoice(std::to_string(line));
    m_BalloonText->Say(GetMsg(line));
}
