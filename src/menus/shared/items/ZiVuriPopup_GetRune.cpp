/*
 * Draws a received reward, waits for the player or a timer, and then moves on to its details or to
 * the end. OnSet either draws at once or starts PresentHero, which puts the hero effect in front.
 * DrawItem begins the wait; the back key and the timer in OnUpdate both go through OnNext, which
 * also is the handler for a tap. OnNext opens the details of a rune or gem, and otherwise ends in
 * Finish, which reports to the opener and closes.
 */
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/ItemHoldings.h"
#include "menus/shared/items/RewardDetails.h"
#include "state/item/RewardShowData.h"
#include "util/hero/HeroChecks.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;

/// One reward of any kind. A hero is presented first; a rune or a gem is shown in detail afterwards. Opened
/// with a `RewardShowData`; the fourth value of a list may be a `CallbackValue<>` for its end.
class ZiVuriPopup_GetRune : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnUpdate() override;
    void OnKeyBack() override;

protected:
    void OnNext();

    Ref<Object> UIFX_Result_reward, m_CloseButton;
    Ref<Label> m_Title, m_RuneName, m_ItemAmount;
    Ref<SlotItemCard> m_SlotItemCard;
    Ref<ItemHoldings> m_Holdings;
    float m_nCloseDelayTime = 0;  // seconds in which it cannot be closed

private:
    Routine PresentHero();
    void DrawItem();
    void Finish();

    Ptr<RewardShowData> m_shown;
    Ptr<CallbackValue<>> m_onFinished;
    bool m_isWaiting = false;  // for the player, with the reward drawn
    bool m_closesItself = false;
    float m_age = 0;
};

COMPONENT(ZiVuriPopup_GetRune, MenuScene)
FIELDS(UIFX_Result_reward, m_CloseButton, m_Title, m_RuneName, m_ItemAmount, m_SlotItemCard, m_Holdings,
       m_nCloseDelayTime)
HANDLERS(OnNext) NEEDS(UIFX_Result_reward, m_Title, m_RuneName, m_ItemAmount, m_SlotItemCard, m_Holdings);

void ZiVuriPopup_GetRune::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_shown = Param(data, 0, New<RewardShowData>());
    m_onFinished = Param<Ptr<CallbackValue<>>>(data, 3);
    // OnNext does nothing until DrawItem sets this again, so the timer and the back key are
    // without effect while a hero is being presented.
    m_isWaiting = false;
    StopAllRoutines();
    UIFX_Result_reward->SetActive(false);
    SoundLikeWorkshop(*this, "RUNE_product_ui_result");

    InventoryData& item = *m_shown->sInventoryData;
    item.FindBaseData();
    int heroID = m_shown->sHeroData ? m_shown->sHeroData->HeroID : 0;
    bool isHero = item.Is(_tagITEMTYPE::HERO) && heroID > 0 && !IsExceptionHero(heroID);
    // DrawItem reads the name from the base data, so an item without it must not get there; the
    // routine takes such an item as well as the heroes.
    if (item.itemBaseData && !isHero) return DrawItem();
    StartRoutine(PresentHero());
}

/// Also ends the popup of an item that nobody knows: neither can happen while it is still opening.
Routine ZiVuriPopup_GetRune::PresentHero() {
    while (!IsOpenShow) co_await NextFrame();
    // Runs when the hero effect calls back. With bSkipHeroReward the hero was all there is to see,
    // and the reward itself is not drawn.
    auto goOn = Safe([this](SSController&) { m_shown->bSkipHeroReward ? Finish() : DrawItem(); });
    if (m_shown->sInventoryData->itemBaseData)
        SSSceneManager::PopUp("ZiVuriPopup_GetHeroEffect", m_shown->sHeroData->HeroID, {}, goOn);
    else
        Finish();
}

void ZiVuriPopup_GetRune::DrawItem() {
    const InventoryData& item = *m_shown->sInventoryData;
    bool isRune = item.Is(_tagITEMTYPE::RUNE);
    ShowItemWarehuseEffect(item.ItemID, 0.4f);
    UIFX_Result_reward->SetActive(true);
    m_Title->SetText(m_shown->sGetMessage);
    m_RuneName->SetText(item.itemBaseData->excelData.name);
    auto card = New<ItemShowData>(m_shown->sInventoryData);
    // The number goes into m_ItemAmount instead, taken from `item` and not from this card.
    card->Amount = 0;
    card->isNewItem = false;
    m_SlotItemCard->SetCardData(card);
    SetUI_ActiveSelf(m_ItemAmount, !isRune && !item.Is(_tagITEMTYPE::HERO));
    // An amount of 1500 reads "× 1,500"; with the effect "Account_Stats" an amount of 50 reads
    // "+50".
    m_ItemAmount->SetText(Format(item.HasEffect("Account_Stats") ? "+{0}" : "× {0:#,0}", item.Amount));
    m_Holdings->Show(item);

    m_closesItself = isRune || IsRuneGem(item) || IsUnattendedRepeat() || m_shown->isAutoClose;
    m_isWaiting = true;
    m_age = 0;
    // OnNext demands an active close button, so withholding the button for m_nCloseDelayTime holds
    // back the back key and the timer too.
    StartRoutine(WithholdExit(GetObject().Name(), m_CloseButton, m_nCloseDelayTime));
}

void ZiVuriPopup_GetRune::OnUpdate() {
    m_age += Clock::Delta();
    // Past 2.5 seconds this calls OnNext in every frame. That is harmless, because m_isWaiting
    // lets only one call through.
    if (m_closesItself && m_age > 2.5f) OnNext();
}

void ZiVuriPopup_GetRune::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnNext();
}

void ZiVuriPopup_GetRune::OnNext() {
    // The order of the two tests matters. A call that comes while the button is still withheld
    // leaves m_isWaiting set, so a later one can go on; the first that succeeds clears it, and
    // those after it return here.
    if (!GetUI_ActiveSelf(m_CloseButton) || !std::exchange(m_isWaiting, false)) return;
    const InventoryData& item = *m_shown->sInventoryData;
    if (!item.Is(_tagITEMTYPE::RUNE) && !IsRuneGem(item)) return Finish();
    bool isInfoOnly = SSSceneManager::IsSceneActive("ZiVuriScreen_Production") || IsUnattendedRepeat();
    UIFX_Result_reward->SetActive(false);
    ShowRewardDetail(item, isInfoOnly, Safe([this](SSController&) { Finish(); }));
}

void ZiVuriPopup_GetRune::Finish() {
    // The callback is taken out of the member before it is called, so it runs at most once per
    // opening, even if the call leads back here.
    if (auto finished = std::exchange(m_onFinished, nullptr)) finished->call();
    Close();
}
