#pragma once
#include <functional>

#include "data/stage/StageTile.h"
#include "engine/objects/Component.h"
#include "state/hero/HeroShowData.h"

class HeroModel;
class Slider;

/// One of the numbered hexes of a `PlacementBoard`, and who stands on it.
class PlacementHex : public Component {
public:
    struct Unit {
        Ptr<HeroShowData> hero;  // none: nobody
        bool isLeader = false, isBoss = false;
        int remainHP = 100;  // percent; 0: dead
    };
    enum class Invitation { NONE, FREE, TARGET };  // somebody could stand here; a tap puts somebody here

    void Show(const Unit& unit);
    void Invite(Invitation invitation);
    const Ptr<HeroShowData>& Hero() const { return m_hero; }

    eMapObjType side = eMapObjType::none;
    int place = 0;
    std::function<void()> tapped;

protected:
    void OnTap() { tapped(); }

    Ref<HeroModel> m_model;
    Ref<Slider> mapDamageSlider;
    Ref<Object> mapAddEmpty, mapBossIcon, mapLeaderIcon, mapDeadBG, m_target, m_button;

private:
    Ptr<HeroShowData> m_hero;
};

/// The map of a stage as a flat plan, as large as fits: the kit's `PlacementBoard`. `PlacedTeam` keeps the
/// own side of it; a screen may put enemies on the other one. Hexes are named by side and number: "Own_3",
/// "Other_1".
class PlacementBoard : public Component {
public:
    /// Also makes it the stage of the battle to come. The player's hexes are those of `ownSide`.
    void ShowStage(int stageIndex, eMapObjType ownSide);
    std::vector<Ref<PlacementHex>> OwnHexes() const;  // in the order of the map's file
    Ref<PlacementHex> OtherHex(int place) const;      // or empty

    std::function<void(PlacementHex&)> ownHexTapped;  // one of the other side shows its hero's details

    void OnResize() override;

protected:
    Ref<Object> m_map, uiStageMap, uiTargetSlot;
    Ref<Object> prefabMapStage, prefabMapType2, prefabSlotPlayer, prefabSlotEnemy;

private:
    void AddHex(const StageTile& tile, glm::vec2 point);

    std::vector<Ref<PlacementHex>> m_hexes;
    eMapObjType m_ownSide = eMapObjType::player;
    glm::vec2 m_extent{1, 1};
};
