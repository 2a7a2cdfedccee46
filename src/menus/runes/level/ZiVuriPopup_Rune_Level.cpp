/*
 * Holds the rune that the tab pages work on, and keeps their tabs, balances and locks up to date.
 * The rune is not stored but looked up anew from a type and an index, in the hero's runes or in
 * the inventory, so replies that replace the data are picked up. Replies and reports lead to
 * `Draw`, which closes the popup when the rune is gone and otherwise marks each page for
 * redrawing. The number of gem stacks is kept between openings to decide when the work tab gets
 * its dot.
 */
#include "menus/runes/level/ZiVuriPopup_Rune_Level.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/StoredValues.h"
#include "menus/runes/gems/OwnedGems.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "ui/choices/TabPageBase.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/RunePrices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Rune_Level, MenuScene)
FIELDS(uiSilverAmount, uiMyPowderAmount, listTabMenu, m_Pages, m_LockButtons, IndicatorDot_Work, closeButton)
HANDLERS(OnButton_Lock) NEEDS(listTabMenu, m_Pages);

static constexpr auto GEM_STACKS_KEY = "UserPrefs_RuneWork_Count";

void ZiVuriPopup_Rune_Level::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnEnable();
    Listen(UtilEventManager::checkInvenUpdate, &ZiVuriPopup_Rune_Level::ShowBalances);
    Listen(UtilEventManager::checkRuneUpgrade, &ZiVuriPopup_Rune_Level::ShowBalances);
    Listen(UtilEventManager::reportRuneUpgrade, &ZiVuriPopup_Rune_Level::HandleEventManagerReportRuneUpgrade);
    OnReply(this,
            {IC_InventoryRuneAmplify, IC_InventoryRuneConvert, IC_HeroRuneAmplify, IC_HeroRuneConvert,
             IC_RuneOptionReset, IC_SelectRuneOptionReset},
            &MenuScene::Redraw);
}

void ZiVuriPopup_Rune_Level::OnDisable() {
    MenuScene::OnDisable();
    // Written only if the count differs from the one loaded, to serve as the mark for the next
    // opening.
    if (nRuneWork_ListCount != nRuneWork_GetCount) SaveLocalInt(GEM_STACKS_KEY, nRuneWork_ListCount);
}

void ZiVuriPopup_Rune_Level::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Parameters that are missing leave the present values, so the popup can be set again for the
    // same rune.
    enchantType = Param(data, 0, enchantType);
    enchantIndex = Param(data, 1, enchantIndex);
    // The hero is fixed here, so that selecting another one later does not change which rune is
    // meant. Runes in the inventory get 0.
    m_wearer = enchantType == eEnchantType::ItemHero ? CurrentHero::GetSelectHeroHSN() : 0;
    ShowLocks();
}

// The rune

Ptr<HeroData> ZiVuriPopup_Rune_Level::Wearer() const {
    return UserData::dHeroDatas->GetData(m_wearer);
}

// `enchantIndex` is a key into the wearer's runes or into the inventory, depending on
// `enchantType`. A rune without `itemBaseData` counts as none.
Ptr<RuneData> ZiVuriPopup_Rune_Level::FindSlotRuneData() const {
    Ptr<RuneData> rune;
    if (auto hero = Wearer()) rune = hero->dRuneDatas->GetData(enchantIndex);
    if (enchantType == eEnchantType::ItemInven)
        if (auto stack = UserData::dInventoryDatas->GetData(enchantIndex)) rune = stack->sRuneData;
    return rune && rune->itemBaseData ? rune : nullptr;
}

void ZiVuriPopup_Rune_Level::ReportRune() const {
    auto rune = FindSlotRuneData();
    // Without a rune an empty list is sent, which this popup's own handler ignores.
    UtilEventManager::hitReportRuneUpgrade(enchantIndex, rune ? List{rune} : List());
}

void ZiVuriPopup_Rune_Level::HandleEventManagerReportRuneUpgrade(int, const List& runes) {
    if (!runes.empty()) Redraw();
}

void ZiVuriPopup_Rune_Level::Draw() {
    // Comes before the early return, so that the stack count is current when closing saves it.
    CheckRuneWork();
    if (!FindSlotRuneData()) return Close();
    // Only sets the flag; each page draws itself in its own update.
    for (auto& page : m_Pages) page->isItemUpdate = true;
    ShowBalances();
}

void ZiVuriPopup_Rune_Level::ShowBalances(int, const List&) {
    SetUI_TextNumber(uiSilverAmount, AmountOwned(_tagITEMID::SILVER));
    SetUI_TextNumber(uiMyPowderAmount, AmountOwned(RUNE_POWDER_ITEM));
}

// The tabs

void ZiVuriPopup_Rune_Level::CheckRuneWork() {
    // A negative count means that the stored one has not been loaded yet.
    if (nRuneWork_GetCount < 0) nRuneWork_GetCount = LoadLocalInt(GEM_STACKS_KEY);
    int stacks = static_cast<int>(OwnedGems().size());
    int seen = std::exchange(nRuneWork_ListCount, stacks);
    // With 4 stored and 4 seen, 6 stacks light the dot; a drop to 5 then puts it out, as 5 is not
    // above 6. An unchanged count leaves the dot as it is.
    if (stacks != seen) SetUI_ActiveSelf(IndicatorDot_Work, stacks > std::max(seen, nRuneWork_GetCount));
}

void ZiVuriPopup_Rune_Level::ShowTabMenu(bool isEnable) {
    for (auto& tab : listTabMenu) tab->SetInteractable(isEnable);
    SetUI_ActiveSelf(closeButton, isEnable);
}

/// Gems and new options come with the boss raid.
static int StageThatOpensRuneWork() {
    auto area = FindRowOf<DataStage_AreaBase>(_tagDEFAULT::BOSS_RAID_ROOT_INDEX);
    // Without the area's row the result is 0, which the callers pass on as the stage.
    return area ? area->excelData.prev_stage : 0;
}

static bool IsRuneWorkShut() {
    return Tuning("c_lock_raidboss") == 1;
}

void ZiVuriPopup_Rune_Level::ShowLocks() {
    // The tuning value locks the tabs whatever the player has cleared; otherwise the stage
    // decides.
    bool isLocked = IsRuneWorkShut() || !CheckGame_StageClear(StageThatOpensRuneWork(), 0);
    // Starts at 1 because the first tab is not subject to the lock.
    for (size_t i = 1; i < listTabMenu.size(); ++i) SetUI_ActiveSelf(listTabMenu[i], !isLocked);
    for (auto& button : m_LockButtons) button->SetActive(isLocked);
}

void ZiVuriPopup_Rune_Level::OnButton_Lock() {
    constexpr int SHUT_FOR_NOW = 21909, OPENS_AFTER = 20590;
    // Asked first, since naming a stage to clear would mislead while the tuning value keeps the
    // tabs shut.
    if (IsRuneWorkShut()) return UIToastMsg::ShowToolTip(GetMsg(SHUT_FOR_NOW));
    auto stage = RowOf<DataStage_StageBase>(StageThatOpensRuneWork());
    auto difficulty = stage ? RowOf<DataStage_Difficulty>(stage->excelData.difficulty) : nullptr;
    // If the stage or its difficulty has no row, there is nothing to name and no tip appears.
    if (!difficulty) return;
    UIToastMsg::ShowToolTip(GetMsg(OPENS_AFTER, {Format("{0} ({1})", NumberedName(stage->excelData),
                                                        difficulty->excelData.difficulty_name)}));
}
