#pragma once
#include "engine/base/Ptr.h"

struct HeroAccountStat;
struct HeroCostumeDatas;
struct HeroData;

/// What a hero has from his owner, wherever the client has heard of that player. Either may be empty.
struct HeroBonuses {
    Ptr<HeroAccountStat> account;
    Ptr<HeroCostumeDatas> costumes;

    static HeroBonuses Of(const HeroData& hero);  // as the client knows them now
    /// Of one who fights: in a replay what was recorded for that side; in a real-time match what the room
    /// says.
    static HeroBonuses InBattle(const HeroData& hero, bool bPlayerTeam);
    static Ptr<HeroAccountStat> AccountOf(int nCSN);  // as the client knows it now
};
