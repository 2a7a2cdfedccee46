/*
 * Lets the player fill the places of one mix from the heroes owned, then asks and sends the
 * request. OnSet loads the materials and empties the choice, which m_ResourceHSN holds as a serial
 * for each material's slot number. A tap on an offered hero or on a place changes that map and
 * redraws, and Draw derives the places, the marks in the list and the state of the button from it.
 * Heroes who do not fit are offered too, and a tap on one tells why or offers to unlock him.
 */
#include <set>

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/heroes/growth/mix/MixRecipes.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// One of the player's heroes, of a kind that a mix asks for.
struct MixOffer {
    Ptr<HeroShowData> hero;
    // True when he meets the demands of at least one material of his kind.
    bool isFit = false;
};

class SlotHeroMixResCard : public Component {
public:
    void SetCardData(const MixOffer& offer, bool isChosen, SlotHeroCard::HeroClickHandler tapped) {
        constexpr int FIT = 20662, UNFIT = 20663;
        slotHeroCard->SetCardData(offer.hero);
        slotHeroCard->checkDisableHandler = [isFit = offer.isFit](auto&) { return !isFit; };
        slotHeroCard->slotChoiceHandler = [isChosen](auto&) { return isChosen; };
        slotHeroCard->slotClickHandler = std::move(tapped);
        statusText->SetText(GetMsg(offer.isFit ? FIT : UNFIT));
        // A locked hero gets a colour of his own among the unfit, since a tap on him may lead to
        // the offer to unlock him.
        statusText->SetColor(*Color::Parse(offer.isFit            ? "#8ca0be"
                                           : offer.hero->Lock > 0 ? "#ffa365"
                                                                  : "#c85064"));
    }

protected:
    Ref<SlotHeroCard> slotHeroCard;
    Ref<Label> statusText;
};

COMPONENT(SlotHeroMixResCard, Component) FIELDS(slotHeroCard, statusText) NEEDS(slotHeroCard, statusText);

/// Chooses the four heroes of one mix. Opened with the group and the node that is to be made.
class ZiVuriPopup_HeroMix : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonHeroMix();

    Ref<CardList> m_HeroMixResScrollRect;
    Ref<SlotHeroCard> m_HighGradeHero;
    std::vector<Ref<SlotHeroCard>> m_ResourceHeroes;
    Ref<Object> m_HeroEffectBG, m_DescText;
    Ref<PriceButton> m_HeroMixButton;

private:
    std::vector<MixOffer> Offers() const;
    Ptr<HeroShowData> ChosenFor(int node) const;
    int PlaceOf(const HeroShowData& hero) const;
    void DrawPlace(SlotHeroCard& card, const HeroMix::Node& material);
    void OnButtonResHero(const MixOffer& offer);
    void ExplainUnfit(const Ptr<HeroShowData>& hero);

    int m_nHeroMixGroup = 0, m_nHeroMixSlot = 0;
    // Either complete, with MATERIALS entries, or empty.
    std::vector<HeroMix::Node> m_materials;
    OrderedMap<int, int> m_ResourceHSN;  // by node; the request keeps its order
};

COMPONENT(ZiVuriPopup_HeroMix, MenuScene)
FIELDS(m_HeroMixResScrollRect, m_HighGradeHero, m_ResourceHeroes, m_HeroEffectBG, m_DescText, m_HeroMixButton)
HANDLERS(OnButtonHeroMix) NEEDS(m_HeroMixResScrollRect, m_HighGradeHero);

void ZiVuriPopup_HeroMix::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Unlocking a hero from here, or changing the defender, can alter who fits, so the popup is
    // drawn anew.
    OnSuccess(this, {IC_HeroLock, IC_ChangeDefenderHero}, &MenuScene::Redraw);
    m_nHeroMixGroup = Param(data, 0, 0);
    m_nHeroMixSlot = Param(data, 1, 0);
    m_ResourceHSN = {};
    m_materials = HeroMix::MaterialsOf(m_nHeroMixGroup, m_nHeroMixSlot);
    // An incomplete recipe counts as none: nobody is offered, no place can be filled and the
    // button stays off.
    if (m_materials.size() != HeroMix::MATERIALS) m_materials.clear();
}

/// Those who fit, material by material; then the others. Each once, though two of his kind may be asked for.
std::vector<MixOffer> ZiVuriPopup_HeroMix::Offers() const {
    std::vector<Ptr<HeroData>> heroes;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) heroes.push_back(hero);
    // Best first: stars, then level, then kind, so five stars at level 1 come before four stars at
    // level 40. Equal heroes keep the order of the store.
    std::ranges::stable_sort(heroes, std::greater(), [](auto& hero) {
        return std::tuple(hero->StarGrade, hero->Level, hero->HeroID);
    });
    std::vector<MixOffer> offers;
    std::set<int> offered;
    auto offer = [&](const Ptr<HeroData>& hero, bool isFit) {
        // The fitting pass runs first, so a hero who fits one material is not listed again as
        // unfit because of another that asks for more stars.
        if (!offered.insert(hero->HSN).second) return;
        auto shown = New<HeroShowData>(hero);
        shown->isPassDisable = true;
        shown->isYellowDot = hero->isHighGradeHero(false, false);
        offers.push_back({shown, isFit});
    };
    for (auto& material : m_materials)
        for (auto& row = material->excelData; auto& hero : heroes)
            if (hero->HeroID == row.mix_material && hero->GetPossibleHeroMix(row.mix_need_star))
                offer(hero, true);
    for (auto& hero : heroes) {
        // Finds the first material of his kind. A hero whose kind is not asked for at all is left
        // out of the list.
        auto wanted = std::ranges::find(m_materials, hero->HeroID,
                                        [](auto& node) { return node->excelData.mix_material; });
        if (wanted != m_materials.end() && !hero->GetPossibleHeroMix((*wanted)->excelData.mix_need_star))
            offer(hero, false);
    }
    return offers;
}

// Builds the hero from the store at each call, so his lock and level are current. Empty when the
// place is free or the hero is no longer owned.
Ptr<HeroShowData> ZiVuriPopup_HeroMix::ChosenFor(int node) const {
    for (auto& [place, hsn] : m_ResourceHSN)
        if (auto hero = place == node ? UserData::dHeroDatas->GetData(hsn) : nullptr)
            return New<HeroShowData>(hero);
    return {};
}

void ZiVuriPopup_HeroMix::Draw() {
    for (auto& [node, hsn] : m_ResourceHSN)  // the details of a hero can lock it
        if (auto hero = ChosenFor(node); !hero || hero->Lock > 0) m_ResourceHSN.Remove(node);
    // From here on the map holds only heroes who are still owned and unlocked; the places, the
    // marks and the count below rely on that.
    auto made = HeroMix::NodeOf(m_nHeroMixGroup, m_nHeroMixSlot);
    m_HighGradeHero->SetCardData(made ? HeroShowData::OfKind(made->excelData.mix_material) : nullptr);
    for (size_t i = 0; i < m_materials.size(); ++i) DrawPlace(*m_ResourceHeroes.at(i), m_materials[i]);
    std::vector<MixOffer> offers = Offers();
    m_HeroMixResScrollRect->Show<SlotHeroMixResCard>(
        offers, [this](SlotHeroMixResCard& card, const MixOffer& offer) {
            bool isChosen = std::ranges::any_of(m_ResourceHSN,
                                                [&](auto& place) { return place.second == offer.hero->HSN; });
            // The offer is copied into the handler, because the list of offers ends with this call
            // and the tap comes later.
            card.SetCardData(offer, isChosen, [this, offer](auto&) { OnButtonResHero(offer); });
        });
    // The button works only with every place filled, so OnButtonHeroMix can send the map as it is.
    bool isFull = m_ResourceHSN.Count() == HeroMix::MATERIALS;
    SetUI_ActiveSelf(m_DescText, !offers.empty());
    SetUI_ActiveSelf(m_HeroEffectBG, isFull);
    SetUI_ButtonInteractable(m_HeroMixButton, isFull);
    m_HeroMixButton->Show({_tagITEMID::SILVER, HeroMix::FeeOf(m_nHeroMixSlot)});
}

void ZiVuriPopup_HeroMix::DrawPlace(SlotHeroCard& card, const HeroMix::Node& material) {
    // Choices are kept by slot number, not by the position of the card.
    int node = material->excelData.slot_number;
    Ptr<HeroShowData> hero = ChosenFor(node);
    if (hero) {
        hero->isYellowDot = hero->isHighGradeHero(false, false);
    } else {
        hero = HeroMix::WantedHero(material);
        // The hero shown in a free place stands at the highest level, as a hero below it is
        // refused with TOO_LOW.
        hero->Level = hero->GetMaxLevel();
    }
    card.SetCardData(hero);
    // Serial 0 belongs to no owned hero, so a place still to be filled looks disabled.
    card.checkDisableHandler = [](auto& shown) { return shown->HSN == 0; };
    card.slotClickHandler = [this, node](auto&) {
        m_ResourceHSN.Remove(node);
        Redraw();
    };
}

/// The one that he has, else a free one for his kind, else one that is taken; 0 when none is for him.
int ZiVuriPopup_HeroMix::PlaceOf(const HeroShowData& hero) const {
    // Comes first, so that a second tap on a chosen hero finds his own place and empties it.
    for (auto& [place, hsn] : m_ResourceHSN)
        if (hsn == hero.HSN) return place;
    int taken = 0;
    for (auto& material : m_materials) {
        auto& row = material->excelData;
        // Passes over places of another kind and those that ask for more than he has.
        if (row.mix_material != hero.HeroID || !hero.GetPossibleHeroMix(row.mix_need_star)) continue;
        if (!m_ResourceHSN.Has(row.slot_number)) return row.slot_number;
        // Keeps the last one. If slots 6 and 7 both suit him, he gets 7 when only 6 is taken, and
        // 7 again when both are; the caller then empties it.
        taken = row.slot_number;
    }
    return taken;
}

/// A place that is taken is emptied first, whoever is tapped.
void ZiVuriPopup_HeroMix::OnButtonResHero(const MixOffer& offer) {
    if (!offer.isFit) return ExplainUnfit(offer.hero);
    // Even a hero who fits can be on duty in a team, and then the toast replaces the choice.
    if (int duty = IsDeckHero(offer.hero, true)) return SlotHeroCard::ShowDeckHeroToastMsg(duty);
    int place = PlaceOf(*offer.hero);
    // When all his places are taken, this tap only frees one, and another tap puts him there.
    if (m_ResourceHSN.Has(place))
        m_ResourceHSN.Remove(place);
    else if (place > 0)
        m_ResourceHSN.Set(place, offer.hero->HSN);
    Redraw();
}

void ZiVuriPopup_HeroMix::ExplainUnfit(const Ptr<HeroShowData>& hero) {
    constexpr int IS_DEFENDER = 20668, ON_MISSION = 21518, ASLEEP = 20667, TOO_LOW = 20666, UNFIT = 20663,
                  UNLOCK_IT = 21979;
    int duty = IsDeckHero(hero, false);
    // The order decides which text appears, as the first reason that holds ends the search. An
    // unlocked hero ends at the last row at the latest, so whoever gets past the table is locked,
    // awake and at the highest level.
    const std::pair<bool, int> reasons[] = {{duty == DeckConflict::DEFENDER, IS_DEFENDER},
                                            {hero->RequestMissionStatus > 0, ON_MISSION},
                                            {hero->Awaken < 1, ASLEEP},
                                            {!hero->isMaxLevel(), TOO_LOW},
                                            {hero->Lock < 1, UNFIT}};
    for (auto [holds, text] : reasons)
        if (holds) return UIToastMsg::ShowToolTip(GetMsg(text), 2);
    // The defender was dealt with in the table, so this is for the other duties.
    if (duty) return SlotHeroCard::ShowDeckHeroToastMsg(duty);
    // Lock 0 means unlocked. The reply redraws the popup through OnSet's subscription, and he can
    // then appear among those who fit.
    Ask(this, GetMsg(UNLOCK_IT), [hsn = hero->HSN] { NetworkManager::SendPacket_HeroLock(hsn, 0); });
}

void ZiVuriPopup_HeroMix::OnButtonHeroMix() {
    constexpr int REALLY_MIX = 20781;
    std::vector<int> serials;
    std::vector<Ptr<HeroShowData>> heroes;
    // Serials and heroes are gathered in the same order, that of the map.
    for (auto& [node, hsn] : m_ResourceHSN) {
        serials.push_back(hsn);
        heroes.push_back(ChosenFor(node));
    }
    // Holds its own copy of the serials, since it is handed on to run once the question is
    // answered.
    auto send = [this, serials] {
        Close();
        NetworkManager::SendPacket_HeroMix(m_nHeroMixGroup, m_nHeroMixSlot, serials);
    };
    CheckAction_HeroMessage(false, heroes, Safe(send), GetMsg(REALLY_MIX));
}
