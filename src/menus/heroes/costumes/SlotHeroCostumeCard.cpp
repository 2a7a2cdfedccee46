/*
 * Adds to the simple costume card what the wardrobe needs: bonuses, time left, state and price.
 * Draw lets the base class draw first and then fills its own labels, all from the m_hero and
 * costumeID that SetCardData stored. State and price exclude each other: any text from State hides
 * the price.
 */
#include "menus/heroes/costumes/SlotHeroCostumeCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume_Option.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/Prices.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(SlotHeroCostumeCard, SlotSimpleCostumeCard)
FIELDS(costumeGrade, OptionsText, DescText, m_Price, ArenaRankText, RemainTimeText, markerList)
NEEDS(RemainTimeText, m_Price);

// Ties the effect name in a costume option to the message that names it and to the HeroCostumeStat
// field for its sum. The table is static, so the returned span stays valid.
std::span<const SlotHeroCostumeCard::Bonus> SlotHeroCostumeCard::Bonuses() {
    using Sum = HeroCostumeStat;
    static constexpr Bonus ALL[] = {{"H_maxhp_up_add", 20055, &Sum::nCostumeHP},
                                    {"H_atk_up_add", 20057, &Sum::nCostumeAtk},
                                    {"H_def_up_add", 20058, &Sum::nCostumeDef},
                                    {"H_spd_up_add", 20056, &Sum::nCostumeSpeed},
                                    {"H_cri_up_add", 20059, &Sum::nCostumeCriticalRate},
                                    {"H_cri_dmg_up_add", 20060, &Sum::nCostumeCriticalDamage},
                                    {"H_acc_up_add", 20061, &Sum::nCostumeAccuracy},
                                    {"H_res_up_add", 20062, &Sum::nCostumeResistance},
                                    {"State_vampire", 20149, &Sum::nCostumeVampire},
                                    {"State_revenge", 20148, &Sum::nCostumeRevenge}};
    return ALL;
}

void SlotHeroCostumeCard::Draw() {
    constexpr int ORIGINAL_LOOK = 800000;
    SlotSimpleCostumeCard::Draw();
    // Stays empty for costumes, which clears the text of a look that the card showed before.
    std::string look;
    if (costumeID == Wardrobe::BASIC_LOOK) look = GetMsg(ORIGINAL_LOOK);
    if (costumeID == HeroData::AWAKENED_LOOK) look = GetMsg("Costume_AwakenedLook");
    SetUI_Text(costumeGrade, look);
    SetUI_Text(OptionsText, Options());
    ShowTimeLeft();
    std::string state = State();
    SetUI_Text(DescText, state);

    auto offer = Wardrobe::OfferOf(costumeID);
    bool hasPrice = offer && offer->excelData.price > 0;
    // Markers count from 1 along the list, so an effect_marker of 2 lights only the second mark.
    // Without a price all of them go dark.
    for (int marker = 1; auto& mark : markerList)
        SetUI_ActiveSelf(mark, hasPrice && offer->excelData.effect_marker == marker++);
    // A price appears only for a look that is on sale and neither worn, owned, basic nor awakened.
    bool showsPrice = hasPrice && state.empty();
    SetUI_ActiveSelf(m_Price, showsPrice);
    SetUI_Text(ArenaRankText, showsPrice ? Wardrobe::RankCondition(offer->excelData) : "");
    if (showsPrice) m_Price->Show({offer->excelData.money_type, offer->excelData.price});
}

std::string SlotHeroCostumeCard::Options() const {
    constexpr int SHOWN = 3;
    auto costume = Wardrobe::CostumeOf(costumeID);
    if (!costume) return {};
    std::string text;
    // first() needs at least three entries in lOptionID; those without a row are skipped, so fewer
    // lines may appear.
    for (int id : std::span(costume->lOptionID).first(SHOWN)) {
        auto option = RowOf<DataHero_Costume_Option>(id);
        if (!option) continue;
        auto& row = option->excelData;
        // An effect that is not in the table still gets its line with the value, only without a
        // name. The line break goes before every line but the first.
        auto bonus = std::ranges::find(Bonuses(), row.costume_option_system_efx, &Bonus::effect);
        text += Format("{0}{1}<color=#ffe480> + {2}</color>", text.empty() ? "" : "\n",
                       bonus == Bonuses().end() ? "" : GetMsg(bonus->name), row.costume_option_lv0);
    }
    return text;
}

std::string SlotHeroCostumeCard::State() const {
    constexpr int WORN = 21418, BASIC = 21799, AWAKENED = 21800, OWNED = 20491;
    // Worn is tested first, as it also holds for basic and owned looks. It needs a positive HSN,
    // so a hero without one is never marked as wearing anything.
    if (m_hero->HSN > 0 && m_hero->HeroCostume == costumeID)
        return Format("<color=#ffe682>{0}</color>", GetMsg(WORN));
    // The first two looks always get a text here, even an awakened one that the hero does not have
    // yet.
    if (costumeID <= HeroData::AWAKENED_LOOK)
        return GetMsg(costumeID == Wardrobe::BASIC_LOOK ? BASIC : AWAKENED);
    return Wardrobe::HasLook(*m_hero, costumeID) ? GetMsg(OWNED) : "";
}

void SlotHeroCostumeCard::ShowTimeLeft() {
    auto owned = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(m_hero->HeroID, costumeID);
    // Stops the countdown when the costume is not owned or has no end, since the card may still be
    // running that of an earlier look.
    if (!owned || owned->ExpireTime < 1) return RemainTimeText->Stop();
    // The handler is looked up when the time is over, so it may be set or replaced after the
    // countdown has started.
    RemainTimeText->Until(owned->ExpireTime, Safe([this] {
                              if (endedHandler) endedHandler();
                          }));
}
