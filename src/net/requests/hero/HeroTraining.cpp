/*
 * Moves heroes between the player's own and the training ground, and starts the training there.
 * The requests change nothing here; the replies carry the hero records, which the handlers put
 * into `dHeroDatas` and `dHeroTrainningDatas` before they announce the reply to listeners. A
 * refused reply ends a handler before it stores anything.
 */
#include "net/requests/hero/HeroTraining.h"

#include "data/ResManagerMessage.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/requests/item/Gains.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/OptionData.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "util/account/LocalPush.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

void SendPacket_GetHeroTrainning() {
    SendRequest(CI_GetHeroTrainning);
}

static void OnResponse_GetHeroTrainning(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The whole content is replaced, so heroes that the reply doesn't list vanish from the
    // training ground.
    UserData::dHeroTrainningDatas->Datas = Read<HeroDatas>(iPacket)->Datas;
    Announce(IC_GetHeroTrainning);
}

void SendPacket_UseHeroTrainning(TrainingMove direction, const HeroDatas& heroes) {
    SendRequest(CI_UseHeroTrainning, direction, heroes);
}

static void OnResponse_UseHeroTrainning(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    bool isIn = static_cast<TrainingMove>(iPacket.Decode4()) == TrainingMove::IN;
    // `IN` takes from the player's heroes and gives to the training ground; every other value goes
    // the opposite way.
    HeroDatas& from = isIn ? *UserData::dHeroDatas : *UserData::dHeroTrainningDatas;
    HeroDatas& to = isIn ? *UserData::dHeroTrainningDatas : *UserData::dHeroDatas;
    for (auto moved = Read<HeroDatas>(iPacket); auto& [serial, hero] : moved->Datas) {
        // Taking the hero out of one store before putting it into the other keeps its serial from
        // being in both. What goes in is the record from the reply, not the one that was deleted.
        from.DeleteData(serial);
        to.SetData(hero, false);
        if (!isIn) UserData::dHeroBookDatas->UpdateHeroBookData(*hero);
    }
    // Called once after the loop, when both stores are complete.
    SetHeroLevelQuest();
    Announce(IC_UseHeroTrainning);
}

void SendPacket_StartHeroTrainning() {
    SendRequest(CI_StartHeroTrainning);
}

static void OnResponse_StartHeroTrainning(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // Cost, cool time and heroes are read in packet order; swapping two of these steps would
    // misread the rest.
    TakeCost(iPacket);
    UserData::sCharacterData->HeroTrainnigCoolTime = iPacket.Decode4();
    UtilFunction::SetTrainingPush();
    UserData::dHeroTrainningDatas->SetDatas(*Read<HeroDatas>(iPacket), false);
    Announce(IC_StartHeroTrainning);
}

static const PacketFamily s_heroTraining([] {
    AddPacketHandler(IC_GetHeroTrainning, OnResponse_GetHeroTrainning);
    AddPacketHandler(IC_UseHeroTrainning, OnResponse_UseHeroTrainning);
    AddPacketHandler(IC_StartHeroTrainning, OnResponse_StartHeroTrainning);
});

}  // namespace NetworkManager
