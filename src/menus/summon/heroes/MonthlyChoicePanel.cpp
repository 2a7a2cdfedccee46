/*
 * Presents the hero wished for from the monthly summon, with the choices left and the time until
 * they are renewed. The wish is kept in the user preferences, not in the panel: a tap on the empty
 * slot opens the selection popup, and its closing marks the panel due, so that Draw reads the wish
 * again. HeroSummonPage reads the same key when it sends a summon.
 */
#include "menus/summon/heroes/MonthlyChoicePanel.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/items/ZiVuriPopup_ItemHeroSelect.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/summon/heroes/HeroOffers.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroShowData.h"
#include "state/shop/ShopStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(MonthlyChoicePanel, Card)
FIELDS(m_GachaChoiceHeroSpineBase, m_TalkButton, m_GachaChoiceHeroSlot, m_GachaChoiceHeroSlotEffect,
       m_ChosenName, m_GachaChoiceHeroRemainCount, m_GachaChoiceHeroRemainTime)
HANDLERS(OnClickChoiceHeroSlot, OnButtonChoiceHeroInfo)
NEEDS(m_GachaChoiceHeroSpineBase, m_GachaChoiceHeroSlot, m_GachaChoiceHeroRemainTime);

/// As that hero may become: awakened, at the highest level of its stars. Empty for none.
static Ptr<HeroShowData> WishedHero() {
    int heroID = UserPrefs::PreGetInt(CHOSEN_HERO_KEY);
    // An ID without a hero row counts as no wish, so an outdated preference leaves the slot empty.
    if (!FindRowOf<DataHero_HeroBase>(heroID)) return nullptr;
    auto hero = HeroShowData::OfKind(heroID);
    hero->Awaken = 1;
    if (auto grade = RowOf<DataMain_Grade>(hero->StarGrade)) hero->Level = grade->excelData.MaxLv;
    return hero;
}

void MonthlyChoicePanel::Draw() {
    constexpr int SO_MANY_LEFT = 25035;
    auto hero = WishedHero();
    // The figure gets a new object made from the ID alone, so the awakening and the raised level
    // from WishedHero appear on the card and not here.
    m_GachaChoiceHeroSpineBase->Show(HeroShowData::OfKind(hero ? hero->HeroID : UNCHOSEN_HERO));
    if (hero) m_GachaChoiceHeroSpineBase->OnClickHeroSpine();
    SetUI_ActiveSelf(m_TalkButton, hero != nullptr);
    m_GachaChoiceHeroSlot->SetCardData(hero);
    m_GachaChoiceHeroSlot->emptySlotClickHandler = [this](SlotHeroCard&) { OnClickChoiceHeroSlot(); };
    SetUI_ActiveSelf(m_GachaChoiceHeroSlotEffect, !hero);
    SetUI_Text(m_ChosenName, hero ? hero->heroBaseData->excelData.name : GetMsg("Summon_TapToChoose"));
    SetUI_Text(m_GachaChoiceHeroRemainCount, GetMsg(SO_MANY_LEFT, {HeroOffers::MonthlyChoicesLeft()}));
    // Where the store has no record for this summon, the general monthly time takes its place. One
    // second is added so that the countdown ends just after the reset: a reset at 1000 gives 1001,
    // and the check for news then falls into the new month.
    auto month = UserData::dHeroDrawResetDatas->GetData(MONTHLY_CHOICE_DRAW_ID);
    m_GachaChoiceHeroRemainTime->Until((month ? month->nResetTime : GetMonthlyInitTime()) + 1,
                                       [] { UtilEventManager::hitCheckGacha(0); });
}

void MonthlyChoicePanel::OnClickChoiceHeroSlot() {
    if (SSSceneManager::CheckSceneWaitKey()) return;
    SSSceneManager::PopUp(
        "ZiVuriPopup_ItemHeroSelect",
        List{int{ZiVuriPopup_ItemHeroSelect::GachaHeroSelect}, Value(), Value(), MONTHLY_CHOICE_DRAW_ID}, {},
        Safe([this](SSController&) { MarkDue(); }));
}

void MonthlyChoicePanel::OnButtonChoiceHeroInfo() {
    constexpr int TITLE = 25036, ABOUT = 25037;
    if (!SSSceneManager::CheckSceneWaitKey()) Explain(TITLE, ABOUT);
}
