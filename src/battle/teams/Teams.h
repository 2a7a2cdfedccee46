#pragma once
#include "battle/field/PlayerManager.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/AreaModeType.h"

struct EndGameHeroUnitData;
struct HeroDatas;
struct HeroUnitData;

/// Makes both teams of a mode that is no ordinary stage. Its file defines one:
///
///     static const TeamCreator s_arena(AreaModeType::PVPDungeon, ArenaCreateHero);
class TeamCreator {
public:
    TeamCreator(AreaModeType mode, void (*create)());
    static void Run(AreaModeType mode);  // the mode's own, or else that of stages
};

/// The steps from which every mode builds its teams.
namespace Teams {

/// Light, mood, and empty lists of leader skills.
void Begin();
/// Gives the scene the ambient light of the map's theme, and remembers it.
void InitAmbientLight();
/// The stage's own rule of winning holds in its last round only.
void SetStageMode();

/// The hero's row. Without one a warning: `warning`, and the hero's id.
Ptr<const DataHero_HeroBase::groupData> FindHeroRow(int heroID, std::string_view warning);
/// A record for a unit that nobody owns, with the skills of its row.
Ptr<HeroData> MakeHero(const DataHero_HeroBase::groupData& row, int hsn, int level, int starGrade,
                       int awaken = 0);
/// A unit with that hero's figure, and nothing else yet. Without a figure none, and a warning as above.
Ref<PlayerBase> MakeUnit(const HeroData& hero, std::string_view warning);
/// Puts a unit that has its numbers on its field, facing the other team, and adds it to the battle.
void Enter(PlayerBase& unit, const Ref<Hex>& hex);

struct Placing {
    Ptr<HeroData> hero;
    Ref<Hex> hex;
    bool playerTeam = true;
    int slot = 0;
    bool leader = false;
    const HeroUnitData* monster = nullptr;  // what the stage says about it
    int minStarGrade = 0;
};
/// All of that for a hero or a monster. Empty without a field or a figure.
Ref<PlayerBase> PlaceUnit(const Placing& placing);
/// The same for a hero that somebody owns, with its entry in the result. Empty also without a hero or its
/// row.
Ref<PlayerBase> PlaceOwnedHero(const Placing& placing);
/// It begins with so much of its health, and can regain no more.
void KeepWounds(PlayerBase& unit, int percentLeft);
/// Empty for a free slot; with a warning for a hero that is gone.
Ptr<HeroData> FindAttacker(HeroDatas& heroes, int hsn);
/// The starting place with that number, or else the first.
Ref<Hex> OwnStartingHex(int number);

/// A new entry for the unit's slot in the battle's result, with what is known of every unit.
EndGameHeroUnitData& AddResultRecord(const PlayerBase& unit);
/// Once both teams and all their effects are there: each unit takes those that are meant for it, and is
/// counted in the result's totals.
void FinishUnits();
void FinishUnit(PlayerBase& unit);

}  // namespace Teams
