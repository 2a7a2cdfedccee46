/*
 * Fills one card of the summon list and hands a click on to whoever set the click handler.
 * SetCardData just stores the ID and marks the card due; Draw later reads everything else from the
 * row of that ID. The mark of selection goes its own way: OnUpdate compares the ID with the shared
 * choice, so it follows a new choice without a redraw.
 */
#include "menus/summon/heroes/SlotGachaCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/Prices.h"
#include "menus/summon/heroes/HeroOffers.h"
#include "net/requests/shop/Summons.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "util/hero/OpenSummons.h"

using namespace UtilFunction;

COMPONENT(SlotGachaCard, Card)
FIELDS(TitleText, PeriodText, CardBG, ResourceIcon, m_Featured, ChoiceIcon, RedDot, Select)
HANDLERS(OnButton);

// Pictures by language exist only for summons that feature a hero, with img_GL for languages not
// named here. An empty result tells Draw to leave the background as it is.
static std::string GroundOfSummon(const SummonRules::Summon& summon) {
    if (summon.ID == MONTHLY_CHOICE_DRAW_ID) return "summon_tap3";
    if (!SummonRules::IsPickUp(summon)) return {};
    switch (UserData::sOptionData->Language) {
        case SystemLanguage::Korean:
            return summon.img_KR;
        case SystemLanguage::Japanese:
            return summon.img_JP;
        case SystemLanguage::ChineseTraditional:
            return summon.img_TW;
        case SystemLanguage::ChineseSimplified:
            return summon.img_CN;
        default:
            return summon.img_GL;
    }
}

// Decides the red dot. Gems and silver do not count however many are owned; a ticket counts once
// it covers the summon's count, so 2 owned against a count of 3 is not enough.
static bool CostsNoMoney(const SummonRules::Summon& summon) {
    bool isMoney = summon.resource1 == _tagITEMID::GEM || summon.resource1 == _tagITEMID::SILVER;
    // A summon without a free event has no value here, which compares as not greater than 0 and so
    // needs no test of its own.
    return (!isMoney && AmountOwned(summon.resource1) >= summon.count) ||
           HeroOffers::Many(summon).itemID == _tagITEMID::PASS_SCROLL || FreeSummonsLeft(summon.ID) > 0;
}

void SlotGachaCard::SetCardData(int id) {
    m_ID = id;
    MarkDue();
}

void SlotGachaCard::Draw() {
    auto row = RowOf<DataMain_DrawStructure>(m_ID);
    if (!row) return;
    auto& summon = row->excelData;
    if (std::string ground = GroundOfSummon(summon); !ground.empty())
        SetUI_ImageEnabled(CardBG, ResManager::GetResSprite(ground));
    if (auto hero = FindRowOf<DataHero_HeroBase>(summon.pick_up_hero_1))
        SetUI_ImageEnabled(m_Featured, ResManager::GetResSprite(hero->excelData.heroIcon));
    ShowItemIcon(ResourceIcon, summon.resource1);
    SetUI_ActiveSelf(ResourceIcon, m_ID != MONTHLY_CHOICE_DRAW_ID);
    SetUI_ActiveSelf(ChoiceIcon, m_ID == MONTHLY_CHOICE_DRAW_ID);
    SetUI_Text(TitleText, summon.name);
    if (auto event =
            UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, m_ID))
        SetUI_Text(PeriodText, SummonPeriodText(event->nEndDate));
    SetUI_ActiveSelf(RedDot, CostsNoMoney(summon) && !IsSummonLocked(summon));
    // Sets the mark along with the rest, so that a new card need not wait for its next update to
    // show it.
    OnUpdate();
}

void SlotGachaCard::OnUpdate() {
    SetUI_ActiveSelf(Select, m_ID == ScreenChoices::m_selectGachaID);
}

bool SlotGachaCard::CheckDisableHandler() const {
    std::string target = TutorialGate::TargetOfStep();
    // The object's name need only occur within the target: "List/Card3" lets an object named
    // "Card3" through. Without a running lesson, or with a step that names no target, no card is
    // held back.
    return TutorialGate::IsShowTutorial() && !target.empty() &&
           target.find(GetObject().Name()) == target.npos;
}

void SlotGachaCard::OnButton() {
    if (m_ClickHandler && !CheckDisableHandler()) m_ClickHandler(m_ID);
}
