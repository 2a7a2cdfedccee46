#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "engine/objects/Object.h"
#include "menus/events/minigames/treasure/TreasureLadder.h"

class Figure;
class TreasureHuntTile;
struct EventTreasureHuntData;

/// The treasure hunt's board as it is seen: tiles, finds, the arrow and the two heroes, 0 and 1. Its object
/// stands on the middle of the first row, and scrolls.
class TreasureHuntMap : public Component {
public:
    using Tiles = TreasureLadder::Tiles;
    using Found = std::function<void(int hero, int itemID, int amount)>;

    void InitMap(const TreasureLadder& ladder);
    /// Each hero's finds where only that hero walks, and decoys where nobody does.
    void SetMidtermReward(const TreasureLadder& ladder, const std::array<Tiles, 2>& paths,
                          const EventTreasureHuntData& hunt);
    void SetFinalReward(const TreasureLadder& ladder, const EventTreasureHuntData& hunt);

    void ShowArrow(TreasureLadder::Coodinate at);
    void HideArrow() { m_tfArrow->SetActive(false); }
    void PlaceHero(int hero, TreasureLadder::Coodinate at);
    void HideHero();
    void PlayHeroes(std::string_view clip);
    Routine MoveHero(int hero, Tiles path, Found found);

    /// Brings that row to the foot of the view; while heroes move, it follows the lower one up to there.
    void ScrollTo(int row, bool atOnce = false);
    void OnCreate() override { m_mapInitPos = GetObject().Position().y; }
    void OnUpdate() override;

protected:
    Ref<TreasureHuntTile> m_Tile;  // templates
    Ref<Object> m_Waves;
    Ref<Object> m_tfArrow;
    std::vector<Ref<Object>> m_characters;
    glm::vec2 m_pitch{0};

private:
    glm::vec3 PlaceOf(TreasureLadder::Coodinate at) const;
    Ref<TreasureHuntTile> GetTile(TreasureLadder::Coodinate at) const;  // empty where there is none
    void PlaceDecoys(const Tiles& free, int amplification);
    void SetScroll(float height);

    std::vector<Ref<TreasureHuntTile>> m_tiles;  // row by row
    float m_mapInitPos = 0, m_scrolled = 0;
    int m_footRow = 0;
    int m_nMoveHero = 0;  // how many move
};
