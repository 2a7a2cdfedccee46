#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroBase : stResDataClone {
    int id = 0, type = 0, stargrade = 0, classtype = 0, elenemt = 0;
    float priority_target_level = 0;  // adds to its score as a target of the battle's AI
    std::string name, story;
    int hp = 0, attack = 0, defense = 0, movetype = 0, hexMoveRange = 0, Speed = 0, critical_rate = 0,
        critical_damage = 0, accuracy = 0, resistance = 0;
    int skill1 = 0, skill2 = 0, skill3 = 0, skill4 = 0;
    int phase_index = 0;  // its first phase, when it has several
    int awaken = 0, awaken_id = 0, latent_ability = 0;
    std::string heroPrefab, AwakenPrefab;
    float heroscale = 0, hpbar_pos = 0, move_speed = 0;
    std::string heroIcon, heroSpine, Heroillust, dead_sound, move_sound;
    int History = 0;  // the story of the hero's past
    int book = 0;     // above 0: belongs to the hero book
    int location_id1 = 0, location_param1 = 0, location_id2 = 0, location_param2 = 0, location_id3 = 0,
        location_param3 = 0, location_id4 = 0, location_param4 = 0, location_id5 = 0, location_param5 = 0,
        location_id6 = 0, location_param6 = 0;
    int ui_3dx = 0;  // sideways offset of the model in the hero screens, in hundredths
};

}  // namespace StructResource

/// Every unit that can stand on a battle map: heroes, monsters, towers, bosses.
class DataHero_HeroBase
    : public ItemData__BaseRes<StructResource::stResData_HeroBase, DataHero_HeroBase, int> {
public:
    enum class eHeroType {
        None,
        Player,
        Monster,
        Tower,
        GuildTower,
        BossRaid,
        BossRaid_Dummy,
        BigHero,
        BigHeroDummy
    };
    enum class eHeroElement { ALL, WATER, FIRE, TREE, LIGHT, DARK };
    enum class eHeroClassType { NONE, Guardian, Fighter, Archer, Wizard, Priest, CNT };
    enum class eHeroMoveType { WALK, FLY };

    struct groupData : TableRowOf<Row> {
        eHeroType heroType{};
        eHeroElement heroElementType{};
        eHeroClassType heroClassType{};
        eHeroMoveType heroMoveType{};
        std::vector<int> listSkill;                            // always four, with zeros
        std::vector<int> listLocation_id, listLocation_param;  // where the hero can be obtained

        void Init_Editor_LoadRow() override;
    };

    /// How many heroes belong to the hero book; 0 before the table was first used.
    int GetCollectionHeroCount() const { return m_nCollectionHeroCount; }

private:
    void OnLoaded() override;

    int m_nCollectionHeroCount = 0;
};
