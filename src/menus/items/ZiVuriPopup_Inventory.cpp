/*
 * Runs the inventory dialog: a panel for the chosen item, two buttons whose meaning depends on its
 * kind, and a count for the rune tabs. A choice arrives through Callback_Rune or SetLeftPanel,
 * which store the item and its wearer and ask for a redraw. Draw derives panel, captions and count
 * from that state. The button handlers look up the stack afresh and then open a dialog, use or
 * craft the item, or leave for another screen.
 */
#include "menus/items/ZiVuriPopup_Inventory.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/items/Crafting.h"
#include "menus/runes/eEnchantType.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/ItemInfoPanel.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/items/RuneSale.h"
#include "menus/shared/runes/RuneDescription.h"
#include "net/Tuning.h"
#include "state/Defaults.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/account/ScreenChoices.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Inventory, MenuScene)
FIELDS(m_ItemInfoPanel, m_RuneInfoPanel, m_EmptyInfoText, m_RuneCount, m_BlueButton, m_RedButton)
HANDLERS(OnTab, OnButton_Blue, OnButton_Red) NEEDS(m_ItemInfoPanel, m_RuneInfoPanel);

ZiVuriPopup_Inventory::ZiVuriPopup_Inventory() = default;
ZiVuriPopup_Inventory::~ZiVuriPopup_Inventory() = default;

void ZiVuriPopup_Inventory::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The parameter counts tabs from 1 and the control from 0: a 3 selects index 2, which is
    // MATERIAL, and without a parameter the first tab opens.
    GetObject().Get<UITabControl>()->OnSelectTab(Param(data, 0, 1) - 1);
    // Cleared before the event goes out, so that whoever answers it reads 0.
    UserData::sIndicatorData->nAddRuneCount = 0;
    UtilEventManager::hitCheckIndicator(eIndicatorType::RuneCount);
}

_tagInventoryTabType ZiVuriPopup_Inventory::nCurTabType() const {
    using enum _tagInventoryTabType;
    // The order must match that of the tabs in the UITabControl, since the selected index, 0 to 4,
    // picks the entry.
    constexpr std::array TABS{RUNE, RUNEWORK, MATERIAL, SUMMON, ETC};
    return TABS[static_cast<size_t>(GetObject().Get<UITabControl>()->Selected())];
}

void ZiVuriPopup_Inventory::OnTab() {
    // An item of the old tab must not stay chosen under the new one, so item and wearer are both
    // dropped.
    SetLeftPanel(nullptr, nullptr);
}

void ZiVuriPopup_Inventory::Callback_Rune(const Ptr<ItemShowData>& rune, const Ptr<HeroShowData>& wearer) {
    // The page hears that a hero is chosen, builds its list anew, and calls again.
    if (auto hero = wearer ? UserData::dHeroDatas->GetData(wearer->HSN) : nullptr)
        CurrentHero::Choose(hero, hero->HSN != CurrentHero::GetSelectHeroHSN());
    SetLeftPanel(rune, wearer);
}

// The panel

void ZiVuriPopup_Inventory::SetLeftPanel(const Ptr<ItemShowData>& showData,
                                         const Ptr<HeroShowData>& heroShowData) {
    // An item without base data counts as no choice. Code that finds m_chosen set can therefore
    // read itemBaseData without a check of its own.
    m_chosen = showData && showData->itemBaseData ? showData : nullptr;
    m_wearer = heroShowData;
    Redraw();
}

_tagInventoryItemType ZiVuriPopup_Inventory::ChosenKind() const {
    // With nothing chosen the kind is the number 0, so callers need no check for null.
    return static_cast<_tagInventoryItemType>(m_chosen ? m_chosen->itemBaseData->excelData.item_type_warehouse
                                                       : 0);
}

void ZiVuriPopup_Inventory::Draw() {
    constexpr int CHOOSE_A_RUNE = 25282, CHOOSE_AN_ITEM = 25290;
    bool isRune = ChosenKind() == _tagInventoryItemType::RUNE;
    SetUI_ActiveSelf(m_EmptyInfoText, !m_chosen);
    SetUI_Text(m_EmptyInfoText,
               GetMsg(nCurTabType() == _tagInventoryTabType::RUNE ? CHOOSE_A_RUNE : CHOOSE_AN_ITEM));
    SetUI_ActiveSelf(m_RuneInfoPanel, isRune);
    SetUI_ActiveSelf(m_ItemInfoPanel, m_chosen && !isRune);
    if (isRune)
        m_RuneInfoPanel->Show(m_chosen->sRuneData);
    else if (m_chosen)
        m_ItemInfoPanel->SetData(m_chosen->ItemID, m_chosen->Amount, false);
    DrawButtons();
    DrawCount();
}

void ZiVuriPopup_Inventory::DrawButtons() {
    using enum _tagInventoryItemType;
    constexpr int SELL = 20180, ENHANCE = 20178, CONVERT = 25283, TO_WORKSHOP = 25284, TO_SUMMONS = 25285,
                  CALL = 25286, CRAFT = 25287, CRAFT_HERO = 25288, USE = 25289;
    // Both hold the message number of a caption, and 0 hides the button. Red starts as USE for
    // kinds that can be used from here, and the switch overrides that where a kind has a caption
    // of its own.
    int blue = 0, red = IsUsedFromInventory(ChosenKind()) ? USE : 0;
    switch (ChosenKind()) {
        case RUNE:
            // A worn rune offers no sale: with a wearer blue is 0 and only ENHANCE remains.
            blue = m_wearer ? 0 : SELL, red = ENHANCE;
            break;
        case RUNE_AMPLIFY:
        case RUNE_CONVERT:
            blue = SELL;
            break;
        case ITEM_EVENT:
            // Event items differ among themselves, so the sale is offered only for those with a
            // refund price.
            blue = m_chosen->itemBaseData->excelData.refundPrice > 0 ? SELL : 0;
            break;
        case CRAFT_MATERIAL:
        case RARE_CRAFT_MATERIAL:
            blue = TO_WORKSHOP;
            break;
        case SUMMON_TICKET:
            blue = TO_SUMMONS;
            break;
        case AWAKEN_MATERIAL:
            red = CONVERT;
            break;
        case SUMMON_BOX:
            red = CALL;
            break;
        case PIECE_ITEM:
            red = CRAFT;
            break;
        case PIECE_HERO:
            red = CRAFT_HERO;
            break;
        default:
            break;
    }
    for (auto [button, text] : {std::pair{m_BlueButton, blue}, {m_RedButton, red}}) {
        SetUI_ActiveSelf(button, text != 0);
        if (text) SetUI_ButtonText(button, GetMsg(text));
    }
    SetUI_ButtonInteractable(m_BlueButton, m_chosen && m_chosen->Amount > 0);
}

void ZiVuriPopup_Inventory::DrawCount() {
    int runes, amplifying, converting;
    UserData::dInventoryDatas->GetRuneInventoryCount(runes, amplifying, converting);
    // Stays empty on the other tabs, which wipes the count left by a rune tab. On the rune tab
    // 1234 runes of 2000 read "1,234 / 2,000".
    std::string count;
    if (nCurTabType() == _tagInventoryTabType::RUNE)
        count = Format("{0:#,0} / {1:#,0}", runes, Tuning("c_rune_slot_max"));
    if (nCurTabType() == _tagInventoryTabType::RUNEWORK)
        count = Format("{0:#,0} / {1:#,0}", amplifying + converting, Tuning("c_rune_gems_slot_max"));
    SetUI_Text(m_RuneCount, count);
}

// Its buttons

Ptr<InventoryData> ZiVuriPopup_Inventory::ChosenStack() const {
    // Looks the stack up by its ISN at the moment of the press, because it may have shrunk or gone
    // since the panel was drawn. Null means there is nothing left to act on, and both button
    // handlers then stop.
    auto stack = m_chosen ? UserData::dInventoryDatas->GetData(m_chosen->ISN) : nullptr;
    return stack && stack->Amount > 0 ? stack : nullptr;
}

void ZiVuriPopup_Inventory::OnButton_Red() {
    using enum _tagInventoryItemType;
    if (CheckSceneWaitKey()) return;
    _tagInventoryItemType kind = ChosenKind();
    // A worn rune is opened by its equip slot for the current hero, so this comes before the
    // look-up of a stack, which it does not need.
    if (kind == RUNE && m_wearer)
        return SSSceneManager::PopUp(
            "ZiVuriPopup_Rune_Level",
            List{eEnchantType::ItemHero, m_chosen->itemBaseData->excelData.equipSlot});
    auto stack = ChosenStack();
    if (!stack) return;
    if (kind == RUNE)
        return SSSceneManager::PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemInven, stack->ISN});
    if (kind == AWAKEN_MATERIAL) return SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList");
    if (kind == PIECE_ITEM) return SSSceneManager::PopUp("ZiVuriPopup_ItemCraft", stack);
    // Pieces of a hero are crafted at once, one hero per press, while pieces of an item go through
    // a dialog above. What no branch names is left to UseFromInventory.
    if (kind == PIECE_HERO)
        Craft(*stack, 1);
    else
        UseFromInventory(stack);
}

void ZiVuriPopup_Inventory::OnButton_Blue() {
    using enum _tagInventoryItemType;
    auto stack = ChosenStack();
    if (!stack || CheckSceneWaitKey()) return;
    // The kinds whose blue button leads to another screen are dealt with first; for the rest that
    // button means a sale.
    if (ChosenKind() == SUMMON_TICKET) return GoSummoning();
    if (ChosenKind() == CRAFT_MATERIAL || ChosenKind() == RARE_CRAFT_MATERIAL) return GoToWorkshop();
    Sell(stack);
}

// Picks the way to sell by kind: event items and rune work materials each have a dialog, and runes
// go to OfferRune. Nothing happens for an item with a refund price below 1.
void ZiVuriPopup_Inventory::Sell(const Ptr<InventoryData>& stack) {
    auto& item = stack->itemBaseData->excelData;
    if (item.refundPrice < 1) return;
    if (ChosenKind() == _tagInventoryItemType::ITEM_EVENT)
        return SSSceneManager::PopUp("ZiVuriPopup_ItemUse", List{stack, _tagUSETYPE::SELL});
    if (ChosenKind() != _tagInventoryItemType::RUNE)
        return SSSceneManager::PopUp("ZiVuriPopup_RuneWork_ItemSell", List{stack, item.name});
    OfferRune(this, stack);
}

/// That of an event, if one runs.
static int SummonToShowFirst() {
    constexpr int USUAL = 1, OF_THE_TUTORIAL = 2;
    // The first row wins that is on sale, has always_on of 2 or more and belongs to a running
    // pickup event. If none does, the result is 2 during the tutorial and 1 otherwise.
    for (auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator())
        if (auto& summon = row.excelData;
            summon.OnSale && summon.always_on >= 2 &&
            UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, summon.ID))
            return summon.ID;
    return TutorialGate::IsShowTutorial() ? OF_THE_TUTORIAL : USUAL;
}

void ZiVuriPopup_Inventory::GoSummoning() {
    if (!CheckGame_OpenGacha(true)) return;
    // Tab and summon are stored before LeaveFor, which may open the screen at once.
    ScreenChoices::m_selectGachaTab = 0;
    ScreenChoices::m_selectGachaID = SummonToShowFirst();
    LeaveFor("ZiVuriScreen_Gacha");
}

void ZiVuriPopup_Inventory::GoToWorkshop() {
    // The workshop opens only if the stage check passes; otherwise the dialog stays as it is.
    if (CheckGame_StageClear(_tagDEFAULT::OPEN_PRODUCTION, 1)) LeaveFor("ZiVuriScreen_Production");
}

void ZiVuriPopup_Inventory::LeaveFor(const std::string& screen) {
    // If the wanted screen is already active, closing this dialog is enough to return to it.
    if (SSSceneManager::IsSceneActive(screen)) return Close();
    bool isAtHome = SSSceneManager::IsSceneActive("ZiVuriScreen02");
    // Away from ZiVuriScreen02 the daily update is checked first, and a true result ends the move
    // here.
    if (!isAtHome && CheckDailyDataUpdateGotoLobby()) return;
    SSSceneManager::CheckSceneClose(GetObject().Name());
    // From ZiVuriScreen02 the new screen is added with AddScreen; from anywhere else it is opened
    // with Screen.
    isAtHome ? SSSceneManager::AddScreen(screen) : SSSceneManager::Screen(screen);
}
