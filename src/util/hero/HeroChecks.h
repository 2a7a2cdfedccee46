#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/hero/DataHero_HeroBase.h"

struct HeroData;
struct HeroShowData;
struct RuneData;

/// Why a hero is not free. For the decks that defend the player it is their key, in `_tagDEFAULT`.
namespace DeckConflict {
inline constexpr int NONE = 0, DEFENDER = 1, ON_MISSION = 2, USED_IN_BOSS_RAID = 3, TOO_LOW_FOR_BOSS_RAID = 4;
}

/// Questions about the player's heroes.
namespace UtilFunction {

/// Whether it is a fairy of one of these kinds.
bool IsExceptionHero(int HeroID, bool bCheckEvolveHero = true, bool bCheckSkillHero = true,
                     bool bCheckExpHero = true);
bool IsExceptionHero(const Ptr<const DataHero_HeroBase::groupData>& hero, bool bCheckEvolveHero = true,
                     bool bCheckSkillHero = true, bool bCheckExpHero = true);
bool IsExpHero(int HeroID);

int IsDeckHero(const Ptr<HeroShowData>& heroShowData, bool bUseRequestMissionLock);  // a `DeckConflict`

/// False for a box that gives only heroes that the player has had, as long as there is none of them.
bool checkHadHero(int nItemID);

bool CheckHeroLatent(const HeroData& item);  // it is ready for latent abilities, and has no star of them yet
Ptr<HeroData> FindHeroLatent();              // the first such, or empty
int GetOwnHeroIDCount();                     // kinds, without fairies

/// A rune that this hero wears; without a hero, one in the inventory. Empty when there is none.
Ptr<RuneData> FindSlotRuneData(int nISN, int nHSN);

/// Before heroes are used up: warns of each way in which one of them is valuable, then asks `popupMsg` if
/// there is one, and acts when the player has said yes to all.
void CheckAction_HeroMessage(bool isCheckHeroGrade, const std::vector<Ptr<HeroShowData>>& sSelectHeroData,
                             std::function<void()> callAction, const std::string& popupMsg = {});
void CheckAction_MessagePopUp(std::vector<std::string> sHighGradeMessageList,
                              std::function<void()> callAction);

}  // namespace UtilFunction
