/*
 * Gathers the account stats and costumes that count for one hero, choosing the source by who owns
 * him and where he fights. `InBattle` tries the replay record, then the real-time room, and
 * otherwise falls back to `Of`, which reads the client's present stores. Only the replay path
 * builds new objects; the others hand on what the stores return.
 */
#include "util/hero/HeroBonuses.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "net/pvp/RealTimeState.h"
#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/RealTimePVPRoomData.h"
#include "state/arena/ReplayData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleChoice.h"
#include "util/hero/HeroStat.h"
#include "util/hero/InBattle.h"

namespace {

HeroBonuses RecordedBonuses(const ReplayHeroData& side, int heroID) {
    HeroBonuses bonuses{New<HeroAccountStat>(), New<HeroCostumeDatas>()};
    bonuses.account->nAccountAtk = side.nAccountAtk;
    bonuses.account->nAccountDef = side.nAccountDef;
    bonuses.account->nAccountHP = side.nAccountHP;
    bonuses.account->nAccountSpeed = side.nAccountSpeed;
    bonuses.account->nAccountCriticalDamage = side.nAccountCriticalDamage;
    for (int id : side.lHeroCostumeID) {
        auto row = FindRowOf<DataHero_Costume>(id);
        // The list is kept per side, not per hero, so costumes of other heroes are passed over, as
        // are ids without a row.
        if (!row || row->excelData.basehero != heroID) continue;
        auto costume = New<HeroCostumeData>();
        costume->HeroCostume = id;
        costume->HeroID = heroID;
        bonuses.costumes->SetData(costume);
    }
    return bonuses;
}

}  // namespace

HeroBonuses HeroBonuses::Of(const HeroData& hero) {
    return {AccountOf(hero.UserCSN), hero.UserCSN == UserData::CSN
                                         ? UserData::dMyHeroCostumeListDatas->GetData(hero.HeroID)
                                         : UtilFunction::GetHeroCostumeDatasByCSN(hero.UserCSN, hero.HeroID)};
}

HeroBonuses HeroBonuses::InBattle(const HeroData& hero, bool bPlayerTeam) {
    auto& battle = ::InBattle::Battle();
    // Tested first, so a replay never reads the room; only here does `bPlayerTeam` matter.
    if (battle.bReplayMode()) {
        auto& replay = *battle.sReplayData;
        return RecordedBonuses(bPlayerTeam ? *replay.sAttackerHeroData : *replay.sDefenderHeroData,
                               hero.HeroID);
    }
    if (battle.StageIndex() == REALTIME_ARENA_STAGE) {
        auto& room = UserData::dRealTimePVPRoomData;
        // The room's two sets go by its creator, so a hero of anyone else gets the second.
        if (hero.UserCSN == room->nCreatorCSN)
            return {room->mHeroAccountStat1, room->mHeroCostumeListDatas1->GetData(hero.HeroID)};
        return {room->mHeroAccountStat2, room->mHeroCostumeListDatas2->GetData(hero.HeroID)};
    }
    return Of(hero);
}

Ptr<HeroAccountStat> HeroBonuses::AccountOf(int nCSN) {
    if (nCSN == UserData::CSN) return UserData::sMyHeroAccountStat;
    return UserData::dOtherHeroAccountStat->GetData(nCSN);
}
