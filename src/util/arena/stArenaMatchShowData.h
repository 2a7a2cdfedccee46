#pragma once
#include "engine/draw/Sprite.h"
#include "state/arena/ArenaMatchUserData.h"

/// One side, as the arena's lobby and the screen before an attack show it.
struct stArenaMatchShowData : Record {
    static Ptr<stArenaMatchShowData> OfPlayer();
    /// Without an opponent it has no deck and no heroes.
    static Ptr<stArenaMatchShowData> OfOpponent(int nMatchUser, const Ptr<ArenaMatchUserData>& opponent);
    /// The player's own defence, as an opponent.
    static Ptr<ArenaMatchUserData> GetMatchDefenceDeck();

    int nMatchUser = 0;  // its row; 0 is the player's
    Ptr<ArenaMatchUserData> sArenaMatchUserData;
    Ptr<DeckData> sDeckList;  // the defence
    Ptr<HeroDatas> dHeroDatas;
    int towerLv = 0;
    Ptr<Sprite> heroSprite;  // empty when there is no hero to show
    std::string sUserName;
    int nArenaPoint = 0, nMasterGradeRatio = 0;
    int nRewardArenaStar = 0, nRewardPoint = 0;  // for a win
    bool isDisable = false;                      // beaten already
};
