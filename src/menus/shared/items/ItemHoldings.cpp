/*
 * Fills the lines under a reward. Show splits on the item's type: an awaken material gets a row of
 * sizes with their amounts, and the rest gets one text from HoldingsText. The amounts and stats
 * come from the player's data at the moment of the call, so the reward has to be booked there
 * first if the numbers are to include it.
 */
#include "menus/shared/items/ItemHoldings.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/SharedTexts.h"
#include "data/item/ItemID.h"
#include "data/item/runes/DataItem_Item_Amplify_SubOp.h"
#include "data/item/runes/DataItem_Item_Convert_SubOp.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Prices.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(ItemHoldings, Component) FIELDS(m_AwakenPanel, m_AwakenImage, m_AwakenText, m_TotalAmount);

// The stat read here already contains the gain, so the former value is found by subtracting: with
// 30 now and 5 gained it reads +25 → +30. A kind missing from the table gives an empty text.
static std::string AccountStatText(int kind, int gained) {
    static constexpr std::pair<int, int HeroAccountStat::*> STATS[] = {
        {110, &HeroAccountStat::nAccountHP},
        {111, &HeroAccountStat::nAccountAtk},
        {112, &HeroAccountStat::nAccountDef},
        {113, &HeroAccountStat::nAccountSpeed},
        {105, &HeroAccountStat::nAccountCriticalDamage}};
    const HeroAccountStat& own = *UserData::sMyHeroAccountStat;
    for (auto [known, stat] : STATS)
        if (known == kind)
            return Format("+{0}  →  <color=#7fdc72>+{1}</color>", own.*stat - gained, own.*stat);
    return {};
}

// The order of the cases decides. Gems are answered before owned_ui is looked at, so a gem with
// owned_ui above 0 still shows what it can do and not how many there are.
static std::string HoldingsText(const InventoryData& gain) {
    auto& row = gain.itemBaseData->excelData;
    int held = AmountOwned(gain.ItemID);
    if (gain.Is(_tagITEMTYPE::HERO_PIECE))
        return GetMsg("Reward_Owned", {GetMsg(SharedText::SO_MANY_OF, {held, row.system_efx_param2})});
    if (gain.HasEffect("Cash_rune_amplify"))
        return DataItem_Item_Amplify_SubOp::Instance()->GetSubOpDesc(row.system_efx_param1,
                                                                     row.system_efx_param2);
    if (gain.HasEffect("Cash_rune_convert"))
        return DataItem_Item_Convert_SubOp::Instance()->GetSubOpDesc(row.system_efx_param1,
                                                                     row.system_efx_param2);
    if (row.owned_ui > 0) return GetMsg("Reward_Owned", {Format("{0:#,0}", held)});
    return gain.HasEffect("Account_Stats") ? AccountStatText(row.system_efx_param1, gain.Amount) : "";
}

void ItemHoldings::Show(const InventoryData& gain) {
    bool isMaterial = gain.Is(_tagITEMTYPE::AWAKEN_MATERIAL);
    m_AwakenPanel->SetActive(isMaterial);
    SetUI_Text(m_TotalAmount, isMaterial ? "" : HoldingsText(gain));
    // The remainder drops the size from the ID, so whichever size was gained, the loop starts at
    // the same first ID and climbs by NEXT_SIZE.
    int material = _tagITEMID::AWAKEN_MATERIALS + gain.ItemID % _tagITEMID::NEXT_SIZE;
    for (size_t size = 0; isMaterial && size < m_AwakenText.size();
         ++size, material += _tagITEMID::NEXT_SIZE) {
        auto row = FindRowOf<DataItem_Item>(material);  // a seal has but one size
        SetUI_ActiveSelf(m_AwakenText[size]->GetObject().Parent(), row != nullptr);
        if (row) SetUI_ImageEnabled(m_AwakenImage[size], ResManager::GetResSprite(row->excelData.icon));
        // Written even for a size without a row, whose parent object has just been hidden.
        SetUI_TextNumber(m_AwakenText[size], InventoryDatas::GetAmountByItemID(material));
    }
}
