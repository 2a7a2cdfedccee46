#pragma once
#include "battle/field/map/Hex.h"
#include "data/hero/DataHero_SkillBase.h"
#include "engine/motion/MotionTime.h"

class PlayerBase;

/// The marks that lie on hexes. Showing those of a move or an attack also makes the hexes movable or
/// attackable. Showing takes no mark away: clear first. Hidden hexes get none.
///
/// The scale of its object is that of the whole map.
class OverlayManager : public Component {
public:
    using SkillType = DataHero_SkillBase::SkillType;

    static Ref<OverlayManager> GetInstance();  // rules can do without one
    static glm::vec3 MapScale();               // 1 without a manager
    /// Whether skills of that type are cast on friends: their marks have another colour.
    static bool IsFriendly(SkillType type) { return type != SkillType::Attack && type != SkillType::Debuff; }

    static void ShowMoveableIndicator(const Hexes& hexes);
    static void ClearMoveableIndicator();
    static void ShowAttackIndicator(const Hexes& hexes, SkillType eSkillType);
    static void ClearAttackIndicator();
    /// Whether a unit stands in the range that is shown.
    static bool GetTargetInRangeEnable();

    /// What a boss has announced.
    static void ShowPreAttackIndicator(const Hexes& hexes,
                                       const std::vector<Ref<PlayerBase>>& lPreMainTargetUnits);
    static void ClearPreAttackIndicator();
    /// What the skill will strike.
    static void ShowAttackTargetIndicator(const Hexes& hexes, SkillType eSkillType);
    static void ClearAttackTargetIndicator();
    static void ClearSelectAttackTargetIndicator();  // only what is shown on the units there

    static void ShowArrangementTileIndicator(const Hexes& tileList, const Hexes& tileAndEffectList);
    static void ClearArrangementTileIndicator();
    static void ShowArrangementUnitIndicator();
    static void ClearArrangementUnitIndicator();

    static void ShowSelectUnitIndicator(const Ref<PlayerBase>& unit);
    static void ClearSelectUnitIndicator();
    /// A tap of a live battle that is on its way to the server.
    static void ShowWayPointIndicator(const Ref<Hex>& hex);
    static void ClearWayPointIndicator();
    static bool IsActiveWayPointIndicator();

    /// All but a boss's announcement and the target area.
    static void ClearAllOverlay();

    void OnCreate() override;
    void OnLateUpdate() override;
    /// Takes the marks of a theme, whose names begin with `map_tile`. The terrain calls it with each map.
    void Init(const std::string& map_tile);

protected:
    // Names of templates, for the marks that are the same in every theme.
    std::string m_sHexAttackTarget = "HexMark_AtkTarget", m_sHexBuffTarget = "HexMark_BuffTarget",
                m_sHexSelectUnit = "HexMark_SelectUnit", m_sHexWayPoint = "HexMark_WayPoint",
                m_sHexWayPointIng = "HexMark_WayPointIng";

private:
    enum Kind {
        MOVE,
        ATTACK,
        PRE_ATTACK,
        PRE_ATTACK_CENTER,
        BUFF,
        ATTACK_ON_UNIT,
        BUFF_ON_UNIT,
        ATTACK_TARGET,
        BUFF_TARGET,
        ARRANGEMENT_UNIT,
        ARRANGEMENT_TILE,
        SELECT_UNIT,
        WAY_POINT,
        WAY_POINT_ING,
        KINDS
    };
    struct Pool {
        Ref<Object> original;
        std::vector<Ref<Object>> marks;  // those in use come first
        Hexes marked;                    // where these lie
    };
    static Ref<Object> Mark(Kind kind, const Ref<Hex>& hex, float height = 0);
    static void Clear(std::initializer_list<Kind> kinds);
    void Grow(Pool& pool, size_t size);

    Pool m_pools[KINDS];
    std::string m_theme;
    bool m_TargetInRangeEnable = false;
    MotionTime m_rangeTime;
    float m_rangeShare = 0;  // how far the marks of moves and attacks have come in
};
