/*
 * Keeps the player's balances in step and announces their changes. A write goes through the
 * virtual Set, which stores the number and raises an event when it differs; the special kinds
 * adjust what is stored or read. OfPointItem turns an item ID into its balance, so a caller can
 * assign to it without knowing its kind.
 */
#include "state/account/UserInfo.h"

#include <algorithm>

#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Config.h"
#include "data/item/ItemID.h"
#include "engine/base/Numbers.h"
#include "framework/UtilEventManager.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildStore.h"

namespace UserData {

void Balance::Set(int value) {
    // Writing the same number again ends here, so it raises no event.
    if (value == m_value) return;
    m_value = value;
    UtilEventManager::hitCheckPoint(0);
}

void UserInfo::Crystals::Set(int value) {
    // Capped before the event is raised. With 50 bought, a fall from 120 to 30 leaves 30 bought,
    // while a rise to 200 leaves 50.
    if (value != m_value) sCharacterData->BuyCrystal = std::min(sCharacterData->BuyCrystal, value);
    Balance::Set(value);
}

void UserInfo::BossRaidTickets::Set(int nEntries) {
    // With a maximum of 5, 2 entries store 3 and 7 entries store 0. As the result is never
    // negative, the first call after the initial -1 raises the event even for 0.
    Balance::Set(std::max(Tuning("c_bossraid_ticket_max") - nEntries, 0));
}

int UserInfo::GuildRaidTickets::Get() const {
    auto& config = DataGuildbossraid_Guildbossraid_Config::Instance();
    int freeAttacks = config ? ToInt(config->GetResource("guild_boss_raid_ticket_max")) : 0;
    // With 3 free attacks, 1 made and 2 extra tickets this gives 4. Attacks beyond the free ones
    // take nothing from the extra tickets here.
    return m_value + std::max(freeAttacks - dMyGuildRaidEnterUserDatas->GetAttackCount(), 0);
}

Balance* UserInfo::OfPointItem(int nItemID) {
    using namespace _tagITEMID;
    const std::pair<int, Balance*> balances[] = {
        {GEM, &MyPoint_Cash},
        {GUILDPOINT, &MyPoint_Guild},
        {FRIENDPOINT, &MyPoint_Friend},
        {HONORPOINT, &MyPoint_Honor},
        {SILVER, &MyPoint_Silver},
        {SPIRIT_STONE, &MyPoint_SpiritStone},
        {COSTUME_COIN, &MyPoint_CostumeCoin},
        {BOSSRAID_POINT, &MyPoint_BossRaid},
        {LABYRINTH_POINT, &MyPoint_Labyrinth},
        {TALISMAN_POINT, &MyPoint_Talisman},
        {ANCIENT_GOLD, &MyPoint_AncientCoin},
        {REALTIMEARENA_POINT, &MyPoint_RealTimePVP},
        {GUILDRAIDBOSS_POINT, &MyPoint_GuildRaidPoint},
        {GUILDRAIDBOSS_TICEKT, &MyPoint_GuildRaidTicket},
    };
    for (auto [item, balance] : balances)
        if (item == nItemID) return balance;
    return nullptr;
}

}  // namespace UserData
