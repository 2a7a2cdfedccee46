/*
 * Turns several heroes into one. The request names the recipe and the serials given up; the reply
 * brings the new hero, the cost and the serials to delete, read in that order.
 */
#include "net/requests/hero/HeroMix.h"

#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/shop/Summons.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

// Only node 1 has the five-star fee; any other number, even that of a mere material, gets the
// four-star one.
int HeroMix::FeeOf(int node) {
    return Tuning(node == 1 ? "c_heromix_fee_5star" : "c_heromix_fee_4star");
}

namespace NetworkManager {

void SendPacket_HeroMix(int group, int node, const std::vector<int>& serials) {
    SendRequest(CI_HeroMix, group, node, NumberList(serials));
}

static void OnResponseHeroMix(InPacket& iPacket) {
    constexpr int NO_SUMMON = -1;
    if (Refused(iPacket)) return;
    auto hero = TakeHero(iPacket);
    TakeCost(iPacket);
    UserData::dHeroDatas->DeleteData(Read<NumberList>(iPacket)->Datas);
    CurrentHero::Choose(hero);
    AddQuestValueData(_tagQUESTCATEGORY::HERO_MIX, hero->StarGrade);

    // ShowNewHeroes takes a collection, so the single hero is wrapped in one.
    auto made = New<HeroDatas>();
    made->Datas.Set(hero->HSN, hero);
    ShowNewHeroes(made, NO_SUMMON, nullptr);
    // Comes after both the new hero's arrival and the deletions, so the counts include both.
    SetHeroLevelQuest();
    Announce(IC_HeroMix);
}

static const PacketFamily s_heroMix([] { AddPacketHandler(IC_HeroMix, OnResponseHeroMix); });

}  // namespace NetworkManager
