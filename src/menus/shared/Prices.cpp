#include "menus/shared/Prices.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/event/Shortcuts.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/item/InventoryData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/OpTypedPopupPrice.h"
#include "ui/popups/PopupAnswers.h"

int AmountOwned(int itemID) {
    UserData::UserInfo& balances = *UserData::myUserInfo;
    if (itemID == _tagITEMID::AP) return balances.MyPoint_AP;
    if (itemID == _tagITEMID::ARENA_TICKET) return balances.MyPoint_ArenaTicket;
    if (itemID == _tagITEMID::LABYRINTH_TICKET) return balances.MyPoint_LabyrinthTicket;
    if (itemID == _tagITEMID::BOSSRAID_TICKET) return balances.MyPoint_BossRaidTicket;
    if (itemID == _tagITEMID::GUILD_CONQUEST_POINT) return balances.MyPoint_Conquest;
    UserData::Balance* balance = balances.OfPointItem(itemID);
    return balance ? balance->Get() : InventoryDatas::GetAmountByItemID(itemID);
}

void ShowItemIcon(const Ref<Image>& icon, int itemID) {
    auto item = RowOf<DataItem_Item>(itemID);
    UtilFunction::SetUI_ImageEnabled(icon, item ? ResManager::GetResSprite(item->excelData.icon) : nullptr);
}

static _tagSHOPTYPE ShopThatSells(int itemID) {
    switch (itemID) {
        case _tagITEMID::SILVER:
            return _tagSHOPTYPE::SILVER;
        case _tagITEMID::GEM:
            return _tagSHOPTYPE::GEM;
        case _tagITEMID::AP:
        case _tagITEMID::ARENA_TICKET:
        case _tagITEMID::BOSSRAID_TICKET:
        case _tagITEMID::LABYRINTH_TICKET:
            return _tagSHOPTYPE::SHOP;
        default:
            return _tagSHOPTYPE::NONE;
    }
}

bool CanPay(int itemID, int amount, int message) {
    constexpr int TOO_LITTLE = 20767, TOO_LITTLE_GO_SHOPPING = 20395;
    if (AmountOwned(itemID) >= amount) return true;
    _tagSHOPTYPE shop = ShopThatSells(itemID);
    if (!message) message = shop == _tagSHOPTYPE::NONE ? TOO_LITTLE : TOO_LITTLE_GO_SHOPPING;
    auto item = RowOf<DataItem_Item>(itemID);
    std::string text = ResManagerMessage::GetMsg(message, {item ? item->excelData.name : ""});
    shop == _tagSHOPTYPE::NONE ? Tell(text) : NetworkManager::OfferShop(text, shop);
    return false;
}

static void AskWithAmount(Component* owner, const std::string& text, int itemID, int amount,
                          std::function<void()> yes, const std::string& title) {
    auto question =
        New<OpTypedPopupPrice>(OpTypedPopupPrice::YesNo, text, OpTypedPopup::Money, Format("{0:#,0}", amount),
                               PopupAnswers(owner).Calling(yes), title);
    if (auto item = RowOf<DataItem_Item>(itemID)) question->iconName = item->excelData.icon;
    SSSceneManager::PopUp("OpTypedPopup", question);
}

void AskPrice(Component* owner, const std::string& text, int itemID, int cost, std::function<void()> yes,
              const std::string& title) {
    auto pay = [=] {
        if (CanPay(itemID, cost)) yes();
    };
    AskWithAmount(owner, text, itemID, cost, pay, title);
}

void AskSale(Component* owner, const std::string& text, int silver, std::function<void()> yes) {
    constexpr int SELL = 20180;
    AskWithAmount(owner, text, _tagITEMID::SILVER, silver, yes, ResManagerMessage::GetMsg(SELL));
}
