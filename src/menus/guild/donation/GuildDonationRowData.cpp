/*
 * Turns a kind of donation and a step into the item and amount that are asked for, beside what the
 * player owns. The constructor does the look-ups once, and the methods only shape the stored
 * results. The amounts are therefore those of the moment of building: a screen that wants fresh
 * ones builds a new object.
 */
#include "menus/guild/donation/GuildDonationRowData.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/draw/Sprite.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Prices.h"
#include "state/guild/GuildDonationData.h"

constexpr int DONATION_OF_MATERIAL = 2, DONATION_OF_CRYSTALS = 3;

GuildDonationRowData::GuildDonationRowData(int donationIndex, int step)
    : guild_DonationData(RowOf<DataGuild_Guild_Donation>(donationIndex)) {
    // With three entries, steps 0 to 2 pass and step 3 returns here. Every early return leaves
    // `guild_ItemData` empty and both amounts 0, and then `IsAffordable` is true, as 0 >= 0.
    // Callers must therefore test `guild_ItemData` first.
    if (!guild_DonationData || step < 0 || step >= std::ssize(guild_DonationData->listRequireItem)) return;
    guild_ItemData = FindRowOf<DataItem_Item>(guild_DonationData->listRequireItem[step]);
    if (!guild_ItemData) return;
    int item = guild_ItemData->excelData.index;
    matCount = static_cast<int>(Price(item, guild_DonationData->listRequireCount[step]).amount);
    invenAmount = AmountOwned(item);
}

// Reads the kind without a check, so it must not be called on an object whose kind was not found.
// The same goes for `RequiredText`.
bool GuildDonationRowData::ShowsWhatIsOwned() const {
    return guild_DonationData->excelData.donation_type == DONATION_OF_MATERIAL;
}

std::string GuildDonationRowData::RequiredText() const {
    return ShowsWhatIsOwned() ? Format("{0}/{1}", invenAmount, matCount)
                              : UtilFunction::GetNumberComma(matCount);
}

Ptr<Sprite> GuildDonationRowData::ItemIcon() const {
    return guild_ItemData ? ResManager::GetResSprite(guild_ItemData->excelData.icon) : nullptr;
}

// Any type other than material or crystals gets the name for silver, unknown numbers included.
std::string DonationTypeName(int donationType) {
    constexpr int SILVER = 21927, MATERIAL = 21928, CRYSTALS = 21929;
    return ResManagerMessage::GetMsg(donationType == DONATION_OF_CRYSTALS   ? CRYSTALS
                                     : donationType == DONATION_OF_MATERIAL ? MATERIAL
                                                                            : SILVER);
}
