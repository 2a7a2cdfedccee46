#pragma once
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "tests/Client.h"

/// A map and plain units on it, with nothing that runs by itself: no turns, no walks.
class FieldTest : public Client {
protected:
    using Skill = DataHero_SkillBase::groupData;
    using SkillType = DataHero_SkillBase::SkillType;

    FieldTest();

    /// Bare hexes, drawn as in content/maps.
    void Lay(const std::string& drawing);
    void LayOpenGround();  // 9 × 7
    /// A map of the game with its land, marks and camera.
    void ShowBoard(int mapId, int theme);

    /// With 100 health, a move of 2, and in its first slot a blow at a neighbour.
    PlayerBase& Add(bool isPlayers, int column, int row);
    /// One more skill, which it selects. The row is the test's to change.
    Skill& Teach(PlayerBase& unit, int distance, int distanceType = 0, SkillType type = SkillType::Attack);
    /// As the flow does it: selects the slot, and shows the ranges.
    void OpenTurn(PlayerBase& unit, int slot = 0);

    static Ref<Hex> At(int column, int row) { return MapManager::GetInstance()->GetHex(column, row); }
    static std::string Names(const Hexes& hexes);  // "1,0 2,0"
    static std::string Marked(bool Hex::* flag);

    Ref<Object> battle;
    Ref<GameManager> game;
    Ref<PlayerManager> units;

private:
    int m_skills = 0;
};
