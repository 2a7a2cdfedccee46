/*
 * Applies what the use of an item has brought, with a function for each group of effects, found
 * through the table in `ResultOfUsing`. The reply handler has read the result, the kind and the
 * cost before, so a function gets the packet at the first field behind them, along with the record
 * of what was used. It must read its fields in packet order. Stores are changed before the related
 * popups and events, so that these meet the new state.
 */
#include "net/requests/item/ItemUseResults.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "engine/base/Random.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/requests/Reply.h"
#include "net/requests/hero/Awakening.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/hero/HeroPromotion.h"
#include "net/requests/item/Gains.h"
#include "net/requests/item/OpenedRift.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/IndicatorType.h"
#include "state/account/PopupData.h"
#include "state/account/TicketData.h"
#include "state/hero/Fairy.h"
#include "state/hero/GetBeforeAwakenData.h"
#include "state/hero/HeroGradeSlotData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/quest/PromotionMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/RiftDungeonData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/ZiVuriPopup_InputText.h"
#include "util/hero/InstantHero.h"
#include "util/item/GetItemPopups.h"
#include "util/item/HeldItems.h"
#include "util/social/ChatNotices.h"

using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

using namespace UtilEventManager;

// Wraps the flag in a callback for the reward popup, so that the word about the warehouse waits
// until the popup calls back. With false the callback does nothing.
static SSCallBackDelegate ThenTellOfWarehouse(bool isThere) {
    return [isThere](SSController&) {
        if (isThere) TellOfWarehouse();
    };
}

/// Shows the first, and how many there are. Answers with the entry that was shown, or empty.
static Ptr<InventoryData> ShowNewHeroes(const HeroDatas& heroes) {
    // An empty list has no first hero, so nothing is shown and callers needn't test for it. With
    // three heroes the entry stands for the first and the count of 3.
    auto first = heroes.GetBeginData();
    auto entry = first ? HeroEntry(*first, heroes.Datas.Count()) : nullptr;
    if (entry) ShowReward(entry, first, YOU_HAVE_RECEIVED);
    return entry;
}

// Things

static void OnResponseItemUseCashResource(InPacket& iPacket, const InventoryData& used) {
    // `TakeGain` has given its record to the inventory, so only a clone may be altered for
    // display.
    auto shown = TakeGain(iPacket)->Clone();
    if (used.itemBaseData &&
        shown->HasEffect("Exp_boost")) {  // all boosters extend one item, and each has its picture
        // The used booster names the item whose picture is to be shown. The base data must be
        // looked up again after the ID has changed, or the clone would keep that of the common
        // item.
        shown->ItemID = used.itemBaseData->excelData.system_efx_param2;
        shown->sRuneData = New<RuneData>();
        shown->FindBaseData();
    }
    ShowReward(shown, nullptr, YOU_HAVE_RECEIVED);
}

/// What gives something on each of several days has given the first day's share just now.
static void BeginDailyPackages(const ListInventoryDatas& gains) {
    for (auto& gain : gains.Datas) {
        auto held = gain->HasEffect("Cash_split_offer")
                        ? UserData::dInventoryDatas->GetDataByItemID(gain->ItemID)
                        : nullptr;
        // The amount is set outright from the item's row: with a `count` of 30 it becomes 29, as
        // one share has just been given. Stacks that are missing or empty are left alone.
        if (held && held->ISN > 0 && held->Amount > 0) held->Amount = gain->itemBaseData->excelData.count - 1;
    }
}

static void OnResponseItemUseCashPackage(InPacket& iPacket, const InventoryData& used) {
    auto gains = TakeGains(iPacket);
    // Judged on the items alone, before entries for heroes are mixed into the same list.
    bool isInWarehouse =
        std::ranges::any_of(gains->Datas, [](auto& gain) { return !IsSkipFilterData(*gain); });
    // The heroes are read and stored here even if no list is shown below; skipping this would also
    // leave the packet at the wrong place for the tickets.
    AppendHeroEntries(*gains, *TakeHeroes(iPacket));
    SortByItem(*gains);
    if (!std::ranges::count(PACKAGES_OF_MONTH, used.ItemID))
        ShowRewardList(gains, ITEMS_RECEIVED, ThenTellOfWarehouse(isInWarehouse));
    // Only this package has ticket data behind the heroes, so for others nothing more may be read.
    if (used.ItemID == PACKAGE_WITH_TICKETS) UserData::sTicketData->DecodeData(iPacket);
    // Works on stacks that `TakeGains` put into the inventory above, so it can't come earlier.
    if (std::ranges::count(DELIVERY_PACKAGES, used.ItemID)) BeginDailyPackages(*gains);
}

static void OnResponseItemUseCashSelect(InPacket& iPacket, const InventoryData& used) {
    // The reply has room for both an item and heroes, and both are read whichever was chosen. An
    // item without a serial is an empty place and isn't added.
    auto gain = Read<InventoryData>(iPacket);
    if (gain->ISN > 0) UserData::dInventoryDatas->AddData(gain, true);
    auto heroes = TakeHeroes(iPacket);
    // Heroes go before the item in what is shown: if both came, the item is still added, but
    // without a popup.
    if (auto first = heroes->GetBeginData()) {
        ShowNewHeroes(*heroes);
        UtilFunction::BroadCast_ItemUseGetHero(used.ItemID, first->HeroID);
    } else if (gain->ISN > 0) {
        ShowReward(gain, nullptr, YOU_HAVE_RECEIVED);
    }
}

// Common to both random draws. It stores the items and then the heroes, joins them in one list for
// display, and broadcasts each hero by itself.
static Ptr<ListInventoryDatas> TakeDrawn(InPacket& iPacket, const InventoryData& used, int amountOfHeroes) {
    auto drawn = TakeGains(iPacket);
    auto heroes = TakeHeroes(iPacket);
    AppendHeroEntries(*drawn, *heroes, amountOfHeroes);
    for (auto& [hsn, hero] : heroes->Datas) UtilFunction::BroadCast_ItemUseGetHero(used.ItemID, hero->HeroID);
    return drawn;
}

static void OnResponseItemUseRandomGet(InPacket& iPacket, const InventoryData& used) {
    auto drawn = TakeDrawn(iPacket, used, 1);
    // Two or more results are shown as a list; a single one goes to `DrawGetItems`, and so does an
    // empty draw.
    if (drawn->Datas.size() > 1)
        ShowRewardList(drawn, ITEMS_DRAWN);
    else
        UtilFunction::DrawGetItems(drawn);
}

static void OnResponseItemUseExclusiveRandomGet(InPacket& iPacket, const InventoryData& used) {
    auto drawn = TakeDrawn(iPacket, used, 0);
    // An empty draw shows nothing; the test also keeps `front()` from being called on an empty
    // vector.
    if (drawn->Datas.size() > 1)
        ShowRewardList(drawn, ITEMS_DRAWN);
    else if (!drawn->Datas.empty())
        ShowReward(drawn->Datas.front(), nullptr, YOU_HAVE_RECEIVED);
}

static void ShowShuffled(const Ptr<ListInventoryDatas>& gains) {
    // Each gain gets a random sort key, and sorting by it mixes the order of display. Equal keys
    // do no harm, since any order will do. Only this list is reordered, and it is already in the
    // inventory by now.
    for (auto& gain : gains->Datas) gain->nSortValue = Random::Range(0, 100);
    std::ranges::sort(gains->Datas, {}, &InventoryData::nSortValue);
    ShowRewardList(gains, ITEMS_RECEIVED);
}

static void OnResponseItemUseRuneSelect(InPacket& iPacket, const InventoryData&) {
    auto runes = New<ListInventoryDatas>();
    // The runes come as a dictionary and are turned into a list first, whereas the gems below come
    // as a list already.
    runes->DictionaryToList(*Read<InventoryDatas>(iPacket));
    UserData::dInventoryDatas->AddDatas(*runes);
    ShowShuffled(runes);
}

static void OnResponseItemUseRuneGemSelect(InPacket& iPacket, const InventoryData&) {
    ShowShuffled(TakeGains(iPacket));
}

static void OnResponseItemUseRiftOpen(InPacket& iPacket, const InventoryData&) {
    ShowOpenedRift(Read<RiftDungeonData>(iPacket));
}

static void OnResponseItemUseChangeName(InPacket& iPacket, const InventoryData&) {
    constexpr int NAME_CHANGED = 20254;
    ZiVuriPopup_InputText::Done();
    UserData::sCharacterData->Name = iPacket.DecodeStr();
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(NAME_CHANGED));
    // Announced as `IC_ChangeName` although the reply was `IC_ItemUse`, so whoever listens for a
    // change of name hears of this way too. The name is stored before, so that they find the new
    // one.
    Announce(IC_ChangeName);
    AddQuestValueData(_tagQUESTCATEGORY::CHANGE_NAME);
}

// Heroes

static void OnResponseItemUseCashHero(InPacket& iPacket, const InventoryData&) {
    ShowNewHeroes(*TakeHeroes(iPacket));
}

static void ShowCraftedHeroes(const HeroDatas& heroes) {
    using enum _tagQUESTCATEGORY;
    auto first = heroes.GetBeginData();
    // Without heroes no quest is counted and nothing is shown.
    if (!first) return;
    int count = heroes.Datas.Count();
    AddQuestValueData(HERO_PIECE_CRAFT, 0, 0, 0, count);
    // The element is known only with base data, while the total above counts without it. The whole
    // number goes to the first hero's element: three heroes add 3.
    if (first->heroBaseData)
        AddQuestValueData(HERO_PIECE_CRAFT_ELEMENT, first->heroBaseData->excelData.elenemt, 0, 0, count);
    auto entry = ShowNewHeroes(heroes);
    // The notice is sent for the first hero only, from five stars upward, and not if it is a
    // fairy. A hero of four stars stays unannounced.
    if (entry && entry->Is(_tagITEMTYPE::HERO) && first->StarGrade > 4 &&
        FairyOf(first->heroBaseData) == Fairy::NONE)
        SendNoticeToAll(_tagChatType::HeroPieceCraft, first->HeroID, 0, first->HSN);
}

static void OnResponseItemUseCraftItem(InPacket& iPacket, const InventoryData&) {
    // Crafting yields either an item or heroes. An item with a serial ends the reading here;
    // without one the heroes behind it are taken.
    auto crafted = Read<InventoryData>(iPacket);
    if (crafted->ISN > 0) {
        UserData::dInventoryDatas->AddData(crafted, true);
        // Only boxes from which a hero comes lead to the word about the warehouse.
        bool isBox =
            crafted->HasEffect("Cash_exist_select_hero") || crafted->HasEffect("Cash_exist_random_hero");
        return ShowReward(crafted, nullptr, YOU_HAVE_RECEIVED, ThenTellOfWarehouse(isBox));
    }
    ShowCraftedHeroes(*TakeHeroes(iPacket));
    hitCheckGacha(0);
    hitCheckIndicator(eIndicatorType::Hero_Piece);
}

static void OnResponseItemUseHeroGradeUp(InPacket& iPacket, const InventoryData&) {
    using enum _tagQUESTCATEGORY;
    auto hero = Read<HeroData>(iPacket);
    // Old stars and level are copied before `SetData` replaces the hero, because the quests and
    // the popup below compare with them. For a hero that isn't in the store both are 0.
    auto before = UserData::dHeroDatas->GetData(hero->HSN);
    int oldStars = before ? before->StarGrade : 0, oldLevel = before ? before->Level : 0;
    UserData::dHeroDatas->SetData(hero, true);

    AddQuestValueData(HERO_GRADEUP_TOTAL);
    AddQuestValueData(HERO_GRADEUP_STARGRADE, hero->StarGrade);
    // One promotion can pass several grades, so each from the old to the new is reported: from 3
    // to 5 stars that is 3, 4 and 5. The bounds keep the values between 0 and `MAX_STARS`.
    if (IsEventHero(hero->HSN))
        for (int stars = std::max(oldStars, 0); stars <= std::min(hero->StarGrade, HeroData::MAX_STARS);
             ++stars)
            SetQuestValueData(SELECTHERO_GRADEUP, 0, 0, 0, stars);
    SetHeroLevelQuest();  // it begins anew at the first level
    hitCheckHero(hero->HSN);
    // The promotion missions follow the hero in the packet, and have to be read before they are
    // greeted.
    UserData::lPromotionMissionData->DecodeData(iPacket);
    GreetPromotionMissions(*UserData::lPromotionMissionData);

    auto slot = New<HeroGradeSlotData>();
    slot->SetInitData(New<HeroShowData>(hero));
    SSSceneManager::PopUp("ZiVuriPopup_Hero_GradeUp", List{List{slot}, 0, oldStars, oldLevel});
}

static void OnResponseItemUseHeroAwaken(InPacket& iPacket, const InventoryData&) {
    auto hero = Read<HeroData>(iPacket);
    auto before = New<GetBeforeAwakenData>();
    // The basic values are worked out from the stored hero while it is still the old one, as
    // `SetData` replaces it below. If the hero isn't there, `before` keeps its initial values.
    if (auto asleep = UserData::dHeroDatas->GetData(hero->HSN)) {
        InstantHero stats(*asleep);
        before->HP = stats.GetBasicHP();
        before->ATK = stats.GetBasicAtk();
        before->DEF = stats.GetBasicDef();
    }
    // The answer is kept for `ReportAwakening`, which runs only when the store has the awakened
    // hero.
    bool isFirst = MarkAwakened(*hero);
    UserData::dHeroDatas->SetData(hero, true);
    hitCheckHero(hero->HSN);
    hitCheckInven(0);
    ReportAwakening(*hero, isFirst);
    if (hero->HSN > 0)
        SSSceneManager::PopUp("ZiVuriPopup_HeroInfo_AwakenResult", List{New<HeroShowData>(hero), before});
    // Listeners that wait for `IC_AwakenHero` are told here as well; `OnResponse_ItemUse` adds its
    // own `IC_ItemUse` afterwards.
    hitCheckPacketResponse(IC_AwakenHero, 0, List{hero->HSN});
}

ItemUseResult ResultOfUsing(_tagSYSTEMEFFECT kind) {
    using enum _tagSYSTEMEFFECT;
    // Kinds share a function where their replies are read in the same way. A new kind needs a row
    // here, with a function that reads just the fields that its reply has behind the cost.
    static constexpr std::pair<_tagSYSTEMEFFECT, ItemUseResult> RESULTS[] = {
        {Cash_resource, OnResponseItemUseCashResource},
        {Cash_package, OnResponseItemUseCashPackage},
        {Cash_select_package, OnResponseItemUseCashPackage},
        {Cash_select, OnResponseItemUseCashSelect},
        {Cash_select_hero, OnResponseItemUseCashSelect},
        {Cash_exist_select_hero, OnResponseItemUseCashSelect},
        {Cash_random_get, OnResponseItemUseRandomGet},
        {Cash_exist_random_hero, OnResponseItemUseRandomGet},
        {Cash_exclusion_random_get, OnResponseItemUseExclusiveRandomGet},
        {Cash_rune_set_select, OnResponseItemUseRuneSelect},
        {Cash_rune_set_select_all_slot, OnResponseItemUseRuneSelect},
        {Cash_Amplify_set_select, OnResponseItemUseRuneGemSelect},
        {Cash_Convert_set_select, OnResponseItemUseRuneGemSelect},
        {Cash_rune_amplify_convert_select, OnResponseItemUseRuneGemSelect},
        {Cash_rift_open, OnResponseItemUseRiftOpen},
        {Cash_name_change, OnResponseItemUseChangeName},
        {Cash_hero, OnResponseItemUseCashHero},
        {Cash_craft, OnResponseItemUseCraftItem},
        {Cash_straight_promotion, OnResponseItemUseHeroGradeUp},
        {Cash_free_awaken, OnResponseItemUseHeroAwaken},
    };
    for (auto [known, result] : RESULTS)
        if (known == kind) return result;
    // Null tells the reply handler that there is nothing more to read for this kind.
    return nullptr;
}

}  // namespace NetworkManager
