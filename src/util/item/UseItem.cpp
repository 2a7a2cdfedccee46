/*
 * Sends an item down the path that its effect calls for: a request at once, a popup that leads to
 * one later, or a message that refuses. Before a popup with a callback opens, the stack is stored
 * in `UserData::m_LastUseInventoryData`; the callback reads it there and requests the use of one
 * piece, so it must not run before that is set. A fresh purchase enters through
 * `OpenUseItemPopup`, which deals with missing action points, unusable items and packages itself
 * and passes the rest on to `UseFromInventory`.
 */
#include "util/item/UseItem.h"
#include "util/account/PlayerName.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/Utf.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "framework/values/TextHelpers.h"
#include "net/requests/item/ItemUse.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ZiVuriPopup_InputText.h"
#include "util/hero/HeroChecks.h"
#include "util/item/Boxes.h"
#include "util/item/GetItemPopups.h"
#include "util/item/StorageLimits.h"
#include "util/shop/Purchases.h"

StoredValue<int> NetworkManager::autoWarCnt;
StoredValue<bool> NetworkManager::isPurchaseInShop;

namespace {

using ResManagerMessage::GetMsg;

constexpr int NO_SUCH_HERO_YET = 21019;
constexpr int CHOOSE_A_HERO = 21017, WHOM_TO_PROMOTE = 21360, WHOM_TO_AWAKEN = 22671, REALLY_PROMOTE = 20923;
constexpr int NEW_NAME = 20255, ENTER_NEW_NAME = 20256, RULES_OF_NAMES = 20257;

/// Items whose runes or gems are of the set that the player chooses.
struct SetChoice {
    // Compared with `system_efx` of the item's row.
    std::string_view effect;
    int title, text, kind;
};
// This kind is checked against the room for runes, each other kind against the room for gems. The
// popup is given the number as well.
constexpr int RUNES = 0;
constexpr SetChoice SET_CHOICES[] = {
    {"Cash_rune_set_select_all_slot", 21532, 21533, RUNES},
    {"Cash_rune_set_select", 21532, 21533, RUNES},
    {"Cash_Convert_set_select", 21796, 21797, 1},
    {"Cash_Amplify_set_select", 21795, 21797, 2},
};

// Any product but these two, the default 0 included, opens nothing.
void OfferMoreAP(int nShopID) {
    if (nShopID == AP_FOR_FRIENDSHIP) {
        // Set before the popup opens, because `OpenUseItemPopup` makes no further offer while it
        // is true.
        NetworkManager::isPurchaseInShop = true;
        SSSceneManager::PopUp("ZiVuriPopup_ItemBuyAp");
    } else if (nShopID == AP_FOR_CRYSTALS) {
        auto product = New<ShopData>();
        product->ShopID = nShopID;
        product->FindBaseData();
        SSSceneManager::PopUp("ZiVuriPopup_ItemBuy", product);
    }
}

void AskForNewName() {
    auto question = New<ZiVuriPopup_InputText::stParamData>();
    question->strTitle = GetMsg(NEW_NAME);
    question->strDesc = GetMsg(ENTER_NEW_NAME) + "\n" + GetMsg(RULES_OF_NAMES);
    question->nTextMaxLength = LONGEST_PLAYER_NAME;
    question->callbackHandler = UtilFunction::CallbackHandlerChangeName;
    SSSceneManager::PopUp("ZiVuriPopup_InputText", question);
}

// The sort key, compared from left to right. A hero without a row gives false and comes first.
// Stars and level are negated to put the highest first: of two heroes with 5 stars, level 40
// precedes level 30, as -40 is less than -30. `HeroID` and `HSN` settle what is still equal.
auto PlaceInChoice(const Ptr<HeroData>& hero) {
    auto& row = hero->heroBaseData;
    return std::tuple(row != nullptr, -hero->StarGrade, -hero->Level, row ? row->excelData.elenemt : 0,
                      row ? row->excelData.classtype : 0, hero->HeroID, hero->HSN);
}

/// `fits` gets a hero, and the stars that the item names.
void AskForHero(const Ptr<InventoryData>& item, int text, bool (*fits)(const HeroData&, int),
                void (*answer)(int)) {
    item->FindBaseData();
    if (!item->itemBaseData) return;
    // Stored only once the row is known, so an item without one leaves the earlier stack in place.
    UserData::m_LastUseInventoryData = item;

    // Fairies are left out whatever `fits` says of them.
    std::vector<Ptr<HeroData>> heroes;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (fits(*hero, item->itemBaseData->excelData.system_efx_param1) &&
            FairyOf(hero->heroBaseData) == Fairy::NONE)
            heroes.push_back(hero);
    std::ranges::sort(heroes, {}, PlaceInChoice);
    List choices;
    choices.assign(heroes.begin(), heroes.end());
    SSSceneManager::PopUp("ZiVuriPopup_SelectHero",
                          List{GetMsg(CHOOSE_A_HERO), GetMsg(text), choices, CallbackOf<int>(answer)});
}

// The stored stack must not be null here. The result is a new object on each call, so the amount
// of the stack itself stays as it is.
Ptr<InventoryData> OneOfItemInUse() {
    return UtilFunction::SomeOf(*UserData::m_LastUseInventoryData, 1);
}

// The box names its gems by a base number; 100 more is the index of a sample gem whose effect
// decides between the two modes. A parameter of 5000 looks up row 5100. If that row is missing or
// has another effect, no popup opens.
void AskForGem(const InventoryData& box) {
    constexpr int FIRST_SET = 100, CONVERTING = 1, AMPLIFYING = 2;
    auto gem = RowOf<DataItem_Item>(box.itemBaseData->excelData.system_efx_param1 + FIRST_SET);
    std::string effect = gem ? gem->excelData.system_efx : "";
    if (effect != "Cash_rune_amplify" && effect != "Cash_rune_convert") return;
    // Which gem it will be is still open, so 0 is passed for the item.
    if (UtilFunction::CheckMaxRuneAmplifyInventory(0, 1, 1)) return;
    SSSceneManager::PopUp("ZiVuriPopup_RuneAmplifyConvertSelect",
                          List{OneOfItemInUse(), effect == "Cash_rune_amplify" ? AMPLIFYING : CONVERTING});
}

/// A box to choose from that holds other things than heroes.
bool OffersThings(const DataItem_Item::Row& box) {
    // A single content that is no hero card is enough.
    return box.system_efx == "Cash_select" &&
           std::ranges::any_of(ContentsOfBox(box), [](auto& content) { return !HeroOfCard(content.itemID); });
}

}  // namespace

namespace UtilFunction {

// `FindBaseData` is not called here, so whoever needs the row of the result has to call it.
Ptr<InventoryData> SomeOf(const InventoryData& stack, int amount) {
    auto some = New<InventoryData>();
    some->ISN = stack.ISN;
    some->ItemID = stack.ItemID;
    some->Amount = amount;
    return some;
}

bool IsEnergyPotion(const InventoryData& item) {
    return item.HasEffect("Cash_resource") &&
           item.itemBaseData->excelData.system_efx_param2 == _tagITEMID::AP;
}

void OpenUseItemPopup(const Ptr<InventoryData>& sInventoryData, int nShopID) {
    if (!sInventoryData || sInventoryData->ItemID < 1) return;
    sInventoryData->FindBaseData();
    // With 30 points needed and 20 held, more are offered; with 30 held, or once
    // `isPurchaseInShop` is set, the code goes on below.
    if (sInventoryData->ItemID == _tagITEMID::AP && !NetworkManager::isPurchaseInShop &&
        UserData::myUserInfo->MyPoint_AP < NetworkManager::autoWarCnt)
        return OfferMoreAP(nShopID);
    if (!sInventoryData->itemBaseData) return;
    auto& item = sInventoryData->itemBaseData->excelData;
    if (item.Inven != static_cast<int>(_tagINVENLISTTYPE::NORMAL) || item.system_efx.empty())
        return ShowItemWarehuseEffect(item.index, 0.1f);
    // A package is caught here because `UseFromInventory` would first open a popup for it.
    if (item.system_efx != "Cash_package") return UseFromInventory(sInventoryData);
    UserData::m_LastUseInventoryData = sInventoryData;
    NetworkManager::SendPacket_ItemUse(sInventoryData);
}

void UseFromInventory(const Ptr<InventoryData>& stack) {
    stack->FindBaseData();
    if (!stack->itemBaseData) return;
    auto& item = stack->itemBaseData->excelData;
    // Comes before the stack is stored, so a refused item does not replace the one stored last.
    if (!checkHadHero(item.index)) return Tell(GetMsg(NO_SUCH_HERO_YET));

    UserData::m_LastUseInventoryData = stack;
    const std::string& effect = item.system_efx;
    // Has to stand before the next test: a `Cash_select` box with heroes alone falls through to
    // it, while a box with anything else stops here.
    if (effect == "Cash_package" || OffersThings(item))
        return SSSceneManager::PopUp("ZiVuriPopup_ItemSelect", stack);
    if (effect == "Cash_select" || effect == "Cash_select_hero" || effect == "Cash_exist_select_hero")
        return NetworkManager::SendPacket_HeroSelectScore(stack);
    if (auto* choice = std::ranges::find(SET_CHOICES, effect, &SetChoice::effect);
        choice != std::end(SET_CHOICES)) {
        // Both checks return true when there is no room, and then no set is asked for.
        auto isFull = choice->kind == RUNES ? CheckMaxRuneInventory : CheckMaxRuneAmplifyInventory;
        if (isFull(item.index, 1, 1)) return;
        return SSSceneManager::PopUp("ZiVuriPopup_SelectRuneType",
                                     List{GetMsg(choice->title), GetMsg(choice->text),
                                          CallbackOf<int>(CallbackHandlerSelectRuneType), choice->kind});
    }
    if (effect == "Cash_name_change") return AskForNewName();
    if (effect == "Cash_straight_promotion") return OpenSelectHeroPopup(stack);
    if (effect == "Cash_free_awaken") return OpenSelectHeroPopup_Awaken(stack);
    if (effect == "Cash_rune_amplify_convert_select") return AskForGem(*stack);
    if (effect == "Cash_select_package") return SSSceneManager::PopUp("ZiVuriPopup_ItemSelectPackage", stack);
    // Any effect not named above ends in the plain popup.
    SSSceneManager::PopUp("ZiVuriPopup_ItemUse", List{stack, _tagUSETYPE::USE});
}

void OpenSelectHeroPopup(const Ptr<InventoryData>& sInventoryData) {
    // If the item names 5 stars, heroes with 4 or fewer are offered.
    auto fits = [](const HeroData& hero, int stars) { return hero.StarGrade < stars; };
    AskForHero(sInventoryData, WHOM_TO_PROMOTE, fits, CallbackHandlerSelectHero);
}

void OpenSelectHeroPopup_Awaken(const Ptr<InventoryData>& sInventoryData) {
    // The bound is turned round here: if the item names 5 stars, a hero needs at least 5, and must
    // not be awakened yet.
    auto fits = [](const HeroData& hero, int stars) { return hero.StarGrade >= stars && hero.Awaken < 1; };
    AskForHero(sInventoryData, WHOM_TO_AWAKEN, fits, CallbackHandlerSelectHero_Awaken);
}

void CallbackHandlerSelectHero(int nHSN) {
    // The selection is closed only in the action handed to `Ask`, so it remains open behind the
    // question. `nHSN` is captured by value, as the answer may come after this function has
    // returned.
    Ask(nullptr, GetMsg(REALLY_PROMOTE), [nHSN] {
        SSSceneManager::CheckSceneClose("ZiVuriPopup_SelectHero");
        NetworkManager::SendPacket_ItemSelect(OneOfItemInUse(), nHSN);
    });
}

void CallbackHandlerSelectHero_Awaken(int nHSN) {
    SSSceneManager::CheckSceneClose("OpTypedPopup");
    SSSceneManager::CheckSceneClose("ZiVuriPopup_SelectHero");
    // The last argument says whether the chosen hero is also the player's `DefenderHero`.
    NetworkManager::SendPacket_ItemSelectAwaken(OneOfItemInUse(), nHSN,
                                                nHSN == UserData::sCharacterData->DefenderHero);
}

void CallbackHandlerSelectRuneType(int nRuneType) {
    NetworkManager::SendPacket_ItemUseRuneSelect(OneOfItemInUse(), nRuneType);
}

void CallbackHandlerChangeName(const std::string& sName) {
    // An empty text means that the name has no fault. Otherwise the player is shown the text and
    // no request is sent.
    if (std::string fault = FaultOfPlayerName(sName); !fault.empty()) return Tell(fault);
    NetworkManager::SendPacket_ItemUseChangeName(OneOfItemInUse(), sName);
}

}  // namespace UtilFunction
