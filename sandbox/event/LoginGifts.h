#pragma once

class Account;
struct HeroData;
struct PromotionMissionDatas;

/// A hero has got a new star: the first fifth, the first sixth, and then the first sixth of each element
/// open five days of gifts.
void OpenPromotionMission(Account& player, const HeroData& hero);
/// Those that run, in the order of their opening.
PromotionMissionDatas& PromotionMissions(Account& player);
void NotePromotionMission(Account& player, int missionID);  // it will not be opened again
