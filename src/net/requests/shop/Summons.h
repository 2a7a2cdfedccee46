#pragma once
#include <string>

#include "engine/base/Record.h"

struct HeroDatas;
struct InventoryData;

inline constexpr int SCROLL_DRAW_ID = 1, MONTHLY_CHOICE_DRAW_ID = 19, SPIRIT_CHOICE_DRAW_ID = 24;
// Settings that keep whom the player has chosen for the latter two.
inline constexpr char CHOSEN_HERO_KEY[] = "Gacha_Choice_HeroID",
                      CHOSEN_SPIRITS_KEY[] = "Gacha_Spirit_HeroID_List";

/// The summons of heroes and of items, and the heroes that the player chooses for the summon of choice.
namespace NetworkManager {

inline constexpr int ITEM_GACHA_DRAW_ID = 201;

void SendPacket_HeroGacha(int nDrawID, int nCount, bool isPassScroll, int nChoiceHeroID, bool isFree);
/// The reveal, in place of the results of the summon before.
void ShowNewHeroes(const Ptr<HeroDatas>& heroes, int drawID, const Ptr<InventoryData>& mileage);
void SendPacket_ItemGacha(int nSelectID, int nCount, int nItemGachaTicket, int nSelectRuneType,
                          int nItemDrawFree);
void SendPacket_ChoiceSpiritGachaSetHeroList(int nDrawID, const std::string& sHeroList);
void SendPacket_ChoiceSpiritGachaResetHeroList(int nDrawID);

}  // namespace NetworkManager
