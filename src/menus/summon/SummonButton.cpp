#include "menus/summon/SummonButton.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "util/hero/OpenSummons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SummonButton, Component) FIELDS(m_CountText, m_Price, m_Indicator, m_Lock) NEEDS(m_Price);
COMPONENT(SummonStock, Component) FIELDS(m_TicketIcon, m_TicketAmount);

bool RefuseLockedSummon(const SummonRules::Summon& summon) {
    return IsSummonLocked(summon) && !CheckGame_StageClear(Tuning("c_store_summon_open"), 1);
}

bool IsSummonCurrency(int itemID) {
    using namespace _tagITEMID;
    return itemID == GEM || itemID == SILVER || itemID == GUILDPOINT || itemID == FRIENDPOINT ||
           itemID == HONORPOINT || itemID == SPIRIT_STONE;
}

std::string SummonPeriodText(int endDate) {
    constexpr int UNTIL = 21428;
    DateTime end = GetConvertGmTimeSecondLocalDataTime(endDate);
    return GetMsg(UNTIL, {end.year, end.month, end.day});
}

void SummonButton::Show(const SummonOffer& offer, bool isUsable, bool isLocked, bool isMarked) {
    constexpr int SUMMON_ONE = 20006, SUMMON_SO_MANY = 20769, FREE = 25188;
    SetUI_Text(m_CountText, offer.count == 1 ? GetMsg(SUMMON_ONE) : GetMsg(SUMMON_SO_MANY, {offer.count}));
    bool isFree = offer.isFree && !isLocked;
    isFree ? m_Price->Say(GetMsg(FREE)) : m_Price->Show({offer.itemID, offer.price});
    SetUI_ButtonInteractable(GetObject().Get<Button>(), isUsable);
    SetUI_ActiveSelf(m_Lock, isUsable && isLocked);
    SetUI_ActiveSelf(m_Indicator, isMarked && !isLocked);
}

void SummonStock::Show(int itemID) {
    constexpr int OWNED = 20426;
    GetObject().SetActive(itemID > 0);
    if (itemID < 1) return;
    ShowItemIcon(m_TicketIcon, itemID);
    SetUI_Text(m_TicketAmount, GetMsg(OWNED, {AmountOwned(itemID)}));
}
