/*
 * Compares prices with what the player owns and asks before something is bought or sold.
 * `AmountOwned` finds the balance, `HasEnoughFor` compares silently, and `CanPay` also tells the
 * player what is lacking. `AskPrice` puts a question in front of `CanPay`, while `AskSale` shares
 * the same popup but checks nothing, as the player gains there.
 */
#include "util/item/Price.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/event/Shortcuts.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/item/InventoryData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpTypedPopupPrice.h"
#include "ui/popups/PopupAnswers.h"

Price::Price(int itemID, int64_t listed) : itemID(itemID), amount(listed) {}

// Looks in three places in turn: the counters of AP and tickets, then the point balances, then the
// inventory. A new currency that is kept in neither of the first two is counted as an ordinary
// item.
int AmountOwned(int itemID) {
    UserData::UserInfo& balances = *UserData::myUserInfo;
    if (itemID == _tagITEMID::AP) return balances.MyPoint_AP;
    if (itemID == _tagITEMID::ARENA_TICKET) return balances.MyPoint_ArenaTicket;
    if (itemID == _tagITEMID::LABYRINTH_TICKET) return balances.MyPoint_LabyrinthTicket;
    if (itemID == _tagITEMID::BOSSRAID_TICKET) return balances.MyPoint_BossRaidTicket;
    if (itemID == _tagITEMID::GUILD_CONQUEST_POINT) return balances.MyPoint_Conquest;
    // Null means that the item is no point currency, so the inventory has to answer.
    UserData::Balance* balance = balances.OfPointItem(itemID);
    return balance ? balance->Get() : InventoryDatas::GetAmountByItemID(itemID);
}

bool HasEnoughFor(const Price& price) {
    // Something free passes without a look at the balance. The sum stays in 64 bits, so a listed
    // price beyond an int is compared in full.
    return price.amount <= 0 || AmountOwned(price.itemID) >= price.amount;
}

namespace {

constexpr int TOO_LITTLE = 20767;

/// What a player reads who has too little, and the shop that it leads to.
struct Shortage {
    int text;
    _tagSHOPTYPE shop;
};

// The shop also decides how `CanPay` speaks: NONE leads to a plain message, any other to an offer
// to go there. A currency that gets its own shop needs a case here.
Shortage ShortageOf(int itemID) {
    constexpr int TOO_LITTLE_GO_SHOPPING = 20395, TOO_LITTLE_SILVER = 21185, TOO_FEW_CRYSTALS = 21236;
    switch (itemID) {
        case _tagITEMID::SILVER:
            return {TOO_LITTLE_SILVER, _tagSHOPTYPE::SILVER};
        case _tagITEMID::GEM:
            return {TOO_FEW_CRYSTALS, _tagSHOPTYPE::GEM};
        case _tagITEMID::AP:
        case _tagITEMID::ARENA_TICKET:
        case _tagITEMID::BOSSRAID_TICKET:
        case _tagITEMID::LABYRINTH_TICKET:
            return {TOO_LITTLE_GO_SHOPPING, _tagSHOPTYPE::SHOP};
        default:
            return {TOO_LITTLE, _tagSHOPTYPE::NONE};
    }
}

std::string TextOfShortage(int message, int itemID) {
    auto item = RowOf<DataItem_Item>(itemID);
    // An item without a row leaves the name in the text blank.
    return ResManagerMessage::GetMsg(message, {item ? item->excelData.name : ""});
}

void AskWithAmount(Component* owner, const std::string& text, int itemID, int64_t amount,
                   std::function<void()> yes, const std::string& title) {
    // The answer is bound to `owner` through `PopupAnswers`, and `yes` is moved into it, since it
    // is called after this function has returned.
    auto question =
        New<OpTypedPopupPrice>(OpTypedPopupPrice::YesNo, text, OpTypedPopup::Money, Format("{0:#,0}", amount),
                               PopupAnswers(owner).Calling(std::move(yes)), title);
    if (auto item = RowOf<DataItem_Item>(itemID)) question->iconName = item->excelData.icon;
    SSSceneManager::PopUp("OpTypedPopup", question);
}

}  // namespace

bool CanPay(const Price& price) {
    if (HasEnoughFor(price)) return true;
    auto [message, shop] = ShortageOf(price.itemID);
    std::string text = TextOfShortage(message, price.itemID);
    // Either way the player has been told by the time false is returned, so callers need no
    // message of their own.
    shop == _tagSHOPTYPE::NONE ? Tell(text) : NetworkManager::OfferShop(text, shop);
    return false;
}

std::string TooLittleOf(int itemID) {
    return TextOfShortage(TOO_LITTLE, itemID);
}

void AskPrice(Component* owner, const std::string& text, const Price& price, std::function<void()> yes,
              const std::string& title) {
    // The balance is tested when the player agrees and not when the question opens, as it may
    // change in between. The captures are copies because `price` and `yes` are gone by then.
    auto pay = [=] {
        if (CanPay(price)) yes();
    };
    AskWithAmount(owner, text, price.itemID, price.amount, pay, title);
}

void AskSale(Component* owner, const std::string& text, int silver, std::function<void()> yes) {
    constexpr int SELL = 20180;
    AskWithAmount(owner, text, _tagITEMID::SILVER, silver, std::move(yes), ResManagerMessage::GetMsg(SELL));
}
