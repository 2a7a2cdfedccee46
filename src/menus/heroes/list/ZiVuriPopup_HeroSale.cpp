/*
 * Lets the player look over the chosen heroes once more before they are sold. OnSet copies them
 * into m_sSelectHeroData, Draw drops those that may no longer go and shows slots and price, and
 * OnOkButton has the player warned before SendHeroSellPacket sends the serials and closes.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/list/HeroSale.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/hero/HeroRoster.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroChecks.h"

/// Opened with List{List of heroes}: shows what they bring, warns of the valuable ones, and sells them.
class ZiVuriPopup_HeroSale : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnOkButton();

    Ref<Object> m_Slots;
    Ref<SlotHeroCard> slotHeroCard;
    Ref<Label> SellMoney;

private:
    void SendHeroSellPacket();

    std::vector<Ptr<HeroShowData>> m_sSelectHeroData;
};

COMPONENT(ZiVuriPopup_HeroSale, MenuScene)
FIELDS(m_Slots, slotHeroCard, SellMoney) HANDLERS(OnOkButton) NEEDS(m_Slots, slotHeroCard, SellMoney);

void ZiVuriPopup_HeroSale::OnSet(const Value& data) {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnSet(data);
    // A lock or a new defender may put a listed hero out of reach of the sale, so both answers
    // lead back to Draw, which sorts him out.
    OnSuccess(this, {IC_HeroLock, IC_ChangeDefenderHero}, &MenuScene::Redraw);
    m_sSelectHeroData.clear();
    for (const Value& hero : Param<List>(data, 0)) {
        // The dot is set on a new HeroShowData, so the object that the opener passed in keeps its
        // own marks.
        auto& copy = m_sSelectHeroData.emplace_back(New<HeroShowData>(hero.As<Ptr<HeroData>>()));
        copy->isYellowDot = copy->isHighGradeHero(false, false);
    }
}

/// Who was locked in his details, above, is not sold.
void ZiVuriPopup_HeroSale::Draw() {
    auto letGo = std::erase_if(m_sSelectHeroData, [](auto& hero) {
        // Looked up by serial, because the copy from OnSet may hold an older lock.
        auto owned = UserData::dHeroDatas->GetData(hero->HSN);
        return !owned || HeroItemList::IsProtected(*owned);
    });
    // Closes when the last hero has just been dropped, not when the popup was opened with none.
    if (letGo > 0 && m_sSelectHeroData.empty()) return Close();
    auto slots = m_sSelectHeroData;
    // Fills up with null heroes so that free slots are drawn too. This is done to a copy: the
    // price and the sale must not meet a null.
    slots.resize(NetworkManager::MOST_HEROES_AT_ONCE);
    auto fill = [](SlotHeroCard& card, const Ptr<HeroShowData>& hero) {
        card.slotClickHandler = [](auto& tapped) { ShowHeroDetail(tapped); };
        card.SetCardData(hero);
    };
    ShowCells(m_Slots, slotHeroCard, slots, fill, "hero_{0:D2}");
    UtilFunction::SetUI_TextNumber(SellMoney, HeroSalePrice(m_sSelectHeroData));
}

void ZiVuriPopup_HeroSale::OnOkButton() {
    if (m_sSelectHeroData.empty() || CheckSceneWaitKey()) return;
    UtilFunction::CheckAction_HeroMessage(true, m_sSelectHeroData, Safe([this] { SendHeroSellPacket(); }));
}

void ZiVuriPopup_HeroSale::SendHeroSellPacket() {
    if (m_sSelectHeroData.empty() || !KeepsEnoughHeroes(static_cast<int>(m_sSelectHeroData.size()))) return;
    std::vector<int> serials;
    // The exchange empties the member before the packet goes out, so a second confirmation finds
    // nothing and returns above.
    for (auto& hero : std::exchange(m_sSelectHeroData, {})) serials.push_back(hero->HSN);
    NetworkManager::SendPacket_SellHero(serials);
    Close();
}
