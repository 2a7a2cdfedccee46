/*
 * Draws what a finished request brought: the heroes who went, the rewards, and whether it was an
 * ordinary or a great success. SetCardData only stores the result and hides the card; UpdateUI
 * shows and fills it, so the caller picks the moment at which it appears. Great success has no
 * flag of its own: it is read from whether the list of big rewards holds anything, and texts,
 * colours and effects follow from that. The reward cells get handlers that compare a won rune with
 * the inventory of the moment, so their answer can change while the card is open.
 */
#include "menus/production/dispatch/SlotRequestResultCard.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "menus/production/dispatch/SlotRequestCard.h"
#include "menus/results/battle/ResultHeroDeck.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/quest/RequestMissionResultData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotRequestResultCard, Component)
FIELDS(m_Heroes, m_HeroCell, _ResultText, _RequestText, m_BigReward, m_NormalReward, fxEffect, Disable,
       m_Glory, SpecialTag, m_Cloth)
NEEDS(m_Heroes, m_HeroCell, m_BigReward, m_NormalReward, SpecialTag, m_Cloth);

void CheerRequestResult(bool isBigSuccess) {
    PlayStringBasedHeroVoice(isBigSuccess ? "21758" : "21757");
}

/// One whom the player no longer has is shown as it left.
static void ShowReturnedHero(Object& cell, const Ptr<HeroData>& before) {
    constexpr float BEFORE_THE_BAR = 0.5f;
    Ptr<HeroData> now = UserData::dHeroDatas->GetData(before->HSN);
    // With this fallback both sides of the comparison below are the same hero, so the gain is 0
    // and no new level is reported. Otherwise 1200 experience before and 1500 now give nAddExp
    // 300.
    if (!now) now = before;
    auto shown = New<HeroShowData>(now);
    auto withGauge = cell.Get<ResultHeroDeck>();
    if (!withGauge) return cell.FindIn<SlotHeroCard>()->SetCardData(shown);
    shown->isEventIcon = static_cast<bool>(UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::HERO_EXP));
    shown->bMaxLevelDrawLevel = false;
    withGauge->Show({.showData = shown,
                     .nAddExp = now->Exp - before->Exp,
                     .isAddLevel = now->Level > before->Level,
                     .isBoosted = false,
                     .delay = BEFORE_THE_BAR});
}

void SlotRequestResultCard::SetCardData(const Ptr<RequestMissionResultData>& result) {
    requestData = result;
    GetObject().SetActive(false);
}

void SlotRequestResultCard::UpdateUI() {
    if (!requestData) return;
    GetObject().SetActive(true);
    DrawHeroes();
    DrawRewards();
}

// A card without a result counts as no great success, so this may be asked before SetCardData.
bool SlotRequestResultCard::GetBigSuccess() const {
    return requestData && !requestData->lResultBigRewardInventoryDatas->Datas.empty();
}

void SlotRequestResultCard::DrawHeroes() {
    std::vector<Ptr<HeroData>> party;
    // Heroes beyond DeckData::SLOTS are left out; the others keep the order of the container.
    for (auto& [serial, hero] : requestData->mPrevHeroDatas->Datas)
        if (std::ssize(party) < DeckData::SLOTS) party.push_back(hero);
    ShowCells(m_Heroes, m_HeroCell, party, ShowReturnedHero);
}

void SlotRequestResultCard::DrawRewards() {
    constexpr int SUCCESS = 21481, GREAT_SUCCESS = 21482;
    const RequestMissionData& request = *requestData->sCompleteRequestMissionData;
    bool isBig = GetBigSuccess();
    for (Element part :
         {Element(m_BigReward), Element(m_NormalReward), Element(_ResultText), Element(_RequestText)})
        SetUI_ActiveSelf(part, static_cast<bool>(request.sRequestBaseData));
    // Name and rewards come from the table row. Without it the four parts hidden above stay
    // hidden, while the heroes are already drawn.
    if (!request.sRequestBaseData) return;

    SetUI_Text(_RequestText, request.sRequestBaseData->excelData.name);
    SetUI_Text(_ResultText, GetMsg(isBig ? GREAT_SUCCESS : SUCCESS));
    SetUI_ActiveSelf(Disable, !isBig);
    SetUI_ActiveSelf(fxEffect, isBig);
    SetUI_ActiveSelf(m_Glory, isBig);
    SpecialTag->SetColor(HexToColor(isBig ? "#FFFFFFFF" : "#3737376E"));
    m_Cloth->SetColor(HexToColor(isBig ? "#C23A4E" : "#3F62B0"));
    ShowRequestRewards(request, *m_BigReward, *m_NormalReward);
    for (auto& cell : {m_BigReward, m_NormalReward}) {
        // The handlers hang on the item data, so they can be set only once ShowRequestRewards has
        // run, and a cell without an item has nothing to carry them.
        if (!cell->itemShowData) continue;
        cell->itemShowData->slotClickHandler =
            Safe([this](const Ptr<ItemShowData>& shown) { OnClickItem(shown); });
        // This one has to return an answer, so it holds its own Ref and says false once the card
        // is gone.
        cell->itemShowData->slotcheckSellItemHandler = [self = Ref(this)](const Ptr<ItemShowData>& shown) {
            return self && self->OnCheckSellItemInfo(shown);
        };
    }
}

void SlotRequestResultCard::RewardItemUpdate() {
    m_BigReward->SlotUpdate();
    m_NormalReward->SlotUpdate();
}

// Searches one list only: the big rewards after a great success, the ordinary ones otherwise. If
// that list held several runes, the last would count. Needs requestData to be set.
int SlotRequestResultCard::RuneSerial() const {
    auto& rewards = GetBigSuccess() ? requestData->lResultBigRewardInventoryDatas
                                    : requestData->lResultRewardInventoryDatas;
    int serial = 0;
    for (auto& reward : rewards->Datas)
        if (reward->Is(_tagITEMTYPE::RUNE)) serial = reward->ISN;
    return serial;
}

// True only if a rune was won and is no longer held, whether its entry is gone or its Amount has
// dropped below 1. Other items, and results without a rune, give false.
bool SlotRequestResultCard::OnCheckSellItemInfo(const Ptr<ItemShowData>& shown) const {
    if (!shown->Is(_tagITEMTYPE::RUNE) || RuneSerial() < 1) return false;
    auto held = UserData::dInventoryDatas->GetData(RuneSerial());
    return !held || held->Amount < 1;
}

void SlotRequestResultCard::OnClickItem(const Ptr<ItemShowData>& shown) {
    // The popup works on the held rune, so a tap does nothing once that rune is gone.
    if (shown->Is(_tagITEMTYPE::RUNE) && RuneSerial() > 0 && !OnCheckSellItemInfo(shown))
        SSSceneManager::PopUp("ZiVuriPopup_GetRewardRuneItem", List{RuneSerial(), false});
}
