#pragma once

class Account;
struct Chance;
struct FriendData;

/// Another member gives something to the player's guild, at that time.
void LetMemberDonate(Account& player, FriendData& member, int time, Chance& dice);
