/*
 * Shows the number of active event buffs, the time left on the experience booster and a mark for
 * buffs not yet noted as seen. SetData sets the whole button from the player's stores, after which
 * OnUpdate refreshes just the countdown. A tap passes two checks before it opens the list of
 * buffs.
 */
#include "menus/shared/cells/SlotBuffIconCard.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

COMPONENT(SlotBuffIconCard, Component)
FIELDS(m_Panel, m_Effect, m_RemainTimePanel, m_Indicator, m_Icon, m_RemainTimeText, m_BuffCountText)
HANDLERS(OnButton) NEEDS(m_Icon);

namespace {

int GetExpBoosterRemainTime() {
    constexpr int EXP_BOOSTER = 900600;
    auto booster = UserData::dInventoryDatas->GetDataByItemID(EXP_BOOSTER);
    // A missing booster and an expired one both count as 0, which lets SetData hide the time with
    // a single comparison.
    return booster ? std::max(GetRemainTime(booster->ExpireTime), 0) : 0;
}

// An event counts as new when it has a buff with a base row whose nIndex is not in
// lGMEventIndicator. One such event is enough.
bool isNewGMEvent() {
    return std::ranges::any_of(UserData::lGMEventDatas->Datas, [](auto& event) {
        auto buff = UserData::lGMEventDatas->GetBuffEventData(event);
        return buff && buff->sBuffBase &&
               !std::ranges::count(g_SelectStageInfo->lGMEventIndicator, buff->nIndex);
    });
}

}  // namespace

void SlotBuffIconCard::SetData(bool isShowRemainTime) {
    int count = UserData::lGMEventDatas->GetEventBuffCount();
    SetUI_ActiveSelf(m_Panel, true);
    m_Icon->SetColor(HexToColor(count > 0 ? "#ffffff" : "#808080"));
    SetUI_ActiveSelf(m_Effect, count > 0);
    SetUI_TextNumber(m_BuffCountText, count);
    SetUI_ActiveSelf(m_RemainTimePanel, isShowRemainTime && GetExpBoosterRemainTime() > 0);
    EnableIndicater(isNewGMEvent());
    // Writes the countdown at once, so the panel does not appear with an old text until the next
    // frame.
    OnUpdate();
}

void SlotBuffIconCard::EnableIndicater(bool isShown) {
    SetUI_ActiveSelf(m_Indicator, isShown);
}

void SlotBuffIconCard::OnUpdate() {
    // The panel's visibility doubles as the switch for the countdown, so a hidden one costs no
    // lookup of the booster.
    if (GetUI_ActiveSelf(m_RemainTimePanel))
        SetUI_Text(m_RemainTimeText, GetRemainTimeNumberStr(GetExpBoosterRemainTime()));
}

void SlotBuffIconCard::OnButton() {
    constexpr int NOT_WHILE_REPEATING = 21953;
    // Repeated battles block the popup only while their result is on screen; the player is told
    // why.
    if (g_SelectStageInfo->IsRepeating() && SSSceneManager::IsSceneActive("ZiVuriPopup_BattleResult"))
        return UIToastMsg::ShowAtAnySpeed(NOT_WHILE_REPEATING);
    if (mayOpen && !mayOpen()) return;
    // Comes after both checks, so a refused tap leaves the mark in place.
    EnableIndicater(false);
    SSSceneManager::PopUp("ZiVuriPopup_BuffEvent");
}
