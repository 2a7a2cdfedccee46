#pragma once
#include "sandbox/player/Account.h"
#include "state/account/CharacterData.h"

inline CharacterData& Character(Account& player) {
    return player.Part<CharacterData>();
}
inline const CharacterData& Character(const Account& player) {
    return player.Part<CharacterData>();
}
inline bool HasCharacter(const Account& player) {
    return Character(player).CSN > 0;
}
inline int LevelOf(const Account& player) {
    return Character(player).GetPlayerLevel();
}

/// Gives an empty account its character, and what every player begins with.
void BeginCharacter(Account& player);

/// For a hero, a rune, a mail: one that nothing of this account has had.
int NewSerial(Account& player);

/// The experience with which a player's level begins.
int ExpOfPlayerLevel(int level);
