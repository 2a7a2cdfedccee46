/*
 * Keeps one unit's own data in step: where it stands, what it is doing, which skill it has
 * selected and who gives it orders. PlaceOn joins SetCurHex and SetPos, while SetPlayerAction
 * passes a change of action on to the show, the HUD and the overlay. The parts of a big unit are
 * units themselves, and DummyHexFor derives their hexes from the hex of the whole. Placing a unit
 * or changing its action works without a PlayerManager, but the checks of a part's hex need both
 * that and the MapManager.
 */
#include "battle/field/PlayerBase.h"

#include "battle/field/GameManager.h"
#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "state/hero/HeroData.h"
#include "util/hero/InstantHero.h"

COMPONENT(PlayerBase, Component);

// Created here so that HeroID, IsBig and the others can read it without a check.
PlayerBase::PlayerBase() : m_sInstantHero(New<InstantHero>()) {}
PlayerBase::~PlayerBase() = default;

int PlayerBase::HeroID() const {
    return m_sInstantHero->m_nHeroID;
}

bool PlayerBase::IsBig() const {
    return m_sInstantHero->GetCheckBigHero();
}

bool PlayerBase::IsDummy() const {
    return m_sInstantHero->GetCheckBigHeroDummy();
}

// A part whose parent is not set counts as its own whole.
Ref<PlayerBase> PlayerBase::Whole() {
    return IsDummy() && m_sInstantHero->m_sParentBossRaid ? m_sInstantHero->m_sParentBossRaid : this;
}

void PlayerBase::SetCurHex(Ref<Hex> sHex, bool bFinalize) {
    m_sCurHex = sHex;
    // Without `bFinalize` the hex where the turn began is kept, so a walk can still be told from
    // its start.
    if (bFinalize) m_sBeforeMoveHex = sHex;
}

void PlayerBase::SetPos(glm::vec3 pos) {
    pos.z -= m_nCorrectionPlayerPosZ;
    GetObject().SetWorldPosition(pos);
    g_Show->UnitPlaced(this);

    // A model without such a node uses the unit's own position, already shifted by
    // `m_nCorrectionPlayerPosZ`. The nodes are read after the object has moved, or they would give
    // the old place.
    auto placeOf = [&](std::string_view name) {
        Ref<Object> node = GetObject().Find(name);
        return node ? node->WorldPosition() : pos;
    };
    m_UnitFixedBodyPos = placeOf("Node_Body");
    m_UnitFixedFootPos = placeOf("Node_Foot");
    m_UnitFixedWeaponPos = placeOf("Node_Weapon");

    Ref<PlayerManager> units = PlayerManager::GetInstance();
    // The mark goes to `m_sCurHex` and not to `pos`, so the hex must be set before this is called,
    // as PlaceOn does.
    if (units && units->m_sCurrentPlayer == this) OverlayManager::ShowSelectUnitIndicator(this);
}

void PlayerBase::PlaceOn(Ref<Hex> hex) {
    SetCurHex(hex, true);
    SetPos(hex->WorldPosition());
}

glm::vec3 PlayerBase::GetFixedPos(DataHero_SkillBase::SkillEffectNodeType eNodeType) const {
    if (eNodeType == DataHero_SkillBase::SkillEffectNodeType::WEAPON) return m_UnitFixedWeaponPos;
    if (eNodeType == DataHero_SkillBase::SkillEffectNodeType::FOOT) return m_UnitFixedFootPos;
    return m_UnitFixedBodyPos;
}

bool PlayerBase::CheckRoatationHold() const {
    return IsArenaTower() || m_bTowerHero || m_sInstantHero->m_nState_rotate_hold > 0;
}

void PlayerBase::SetDummyHexOffset(int nOffsetX, int nOffSetY) {
    m_nDummyOffSetX = nOffsetX;
    m_nDummyOffSetY = nOffSetY;
}

Ref<Hex> PlayerBase::DummyHexFor(const Hex& parentHex) const {
    return HexBeside(parentHex, m_nDummyOffSetX, m_nDummyOffSetY);
}

Ref<Hex> PlayerBase::HexBeside(const Hex& hex, int columns, int rows) {
    // A step over an odd number of rows that starts in an odd row needs one more column to keep
    // its direction. With columns 0 and rows 1, column 4 of row 2 leads to column 4 of row 3, but
    // column 4 of row 3 leads to column 5 of row 4. It holds for negative rows too, as their
    // remainder is -1 and not 0.
    bool fromOddToEven = hex.Row() % 2 != 0 && rows % 2 != 0;
    return MapManager::GetInstance()->GetHex(hex.Column() + columns + fromOddToEven, hex.Row() + rows);
}

// Moves the part and leaves its offset alone. Where the map has no hex for it, the part stays
// where it was.
void PlayerBase::UpdateDummyHexOffset(const PlayerBase& sBossRaid) {
    if (Ref<Hex> hex = DummyHexFor(*sBossRaid.m_sCurHex)) PlaceOn(hex);
}

// True means blocked: off the map, not walkable, or taken by another unit.
bool PlayerBase::CheckDummyHex(const PlayerBase& sMovePlayer, const Hex& sMoveHex) const {
    Ref<Hex> hex = DummyHexFor(sMoveHex);
    return !hex || !hex->IsWalkable() ||
           PlayerManager::GetInstance()->FindPlayerNoCheckDummyByHexPos(sMovePlayer, hex, true);
}

// True means that the part cannot pass, in spite of the name. A part without a parent is blocked
// as well.
bool PlayerBase::CheckAbleMovePathDummyHex(const PlayerBase& sMovePlayer, const Hex& sMoveHex,
                                           bool checkFly) const {
    Ref<Hex> hex = DummyHexFor(sMoveHex);
    Ref<PlayerBase> whole = m_sInstantHero->m_sParentBossRaid;
    if (!hex || !whole) return true;

    Ref<PlayerManager> units = PlayerManager::GetInstance();
    Ref<PlayerBase> other = whole->IsBig() ? units->FindPlayerNoCheckDummyByHexPos(sMovePlayer, hex, false)
                                           : units->FindPlayerByHexPos(hex, false);
    bool flies = whole->m_sInstantHero->GetFly() > 0;
    // When a unit stands there, it alone decides: one of the same team lets the part through, and
    // a foe stops it unless the whole flies and `checkFly` is set.
    if (other) return other->m_bPlayerTeam != whole->m_bPlayerTeam && !(flies && checkFly);
    // On a free hex, one that is not marked as movable still lets a flyer through, as long as its
    // `m_nPassable` is not above FLY.
    return !hex->m_bMovable && (!flies || hex->m_nPassable > MapManager::FLY);
}

// The new action is stored first, so whoever hears ActionChanged already finds it in `m_sAct` and
// gets the old one as an argument.
void PlayerBase::SetPlayerAction(ACT eType) {
    ACT before = std::exchange(m_sAct, eType);
    if (before == ACT::PASS) g_Show->SetCurrentTurnOutLineEffect(this, false);
    if (eType == ACT::MOVEING) {
        // The path must be filled in before the action changes, because the list shrinks during
        // the walk and this count keeps its full length.
        m_nCurrentMovePathCount = static_cast<int>(m_lMoveHexs.size());
        OverlayManager::ClearSelectUnitIndicator();
    }
    g_Show->ActionChanged(this, before);

    if (eType == ACT::ATTACK) {
        m_bUsedSkill = true;
        g_Hud->UpdatePassTurnAndInfoBtn(false);
    }
    Ref<PlayerManager> units = PlayerManager::GetInstance();
    if (eType == ACT::DEAD && IsBig() && units)
        for (const Ref<PlayerBase>& part : units->PartsOf(*this)) units->RemovePlayer(part);
}

void PlayerBase::InitState() {
    SetPlayerAction(ACT::MOVEHILIGHT);
    m_sReadyAttackData = {};
    m_bFlagClickPassTurn = false;
}

bool PlayerBase::GetAutoState() const {
    // These two effects count as active from 0 upwards; a negative value means none.
    return m_bAuto || m_sInstantHero->m_nState_provoke >= 0 || m_sInstantHero->m_nState_Panic >= 0 ||
           m_bTowerHero;
}

bool PlayerBase::IsPlayedByComputer() const {
    return GetAutoState() || (!m_bPlayerTeam && GameManager::Mode() != AreaModeType::RealTime_PVPDungeon);
}

// Leaves `m_bAuto` out, so a unit that plays by itself can still count as one the player could
// lead.
bool PlayerBase::ObeysPlayer() const {
    const InstantHero& hero = *m_sInstantHero;
    return m_bPlayerTeam && hero.m_nState_provoke < 0 && hero.m_nState_Panic < 0 && !m_bTowerHero;
}

float PlayerBase::GaugeTick() {
    // At a speed of 100 a tick adds 7, so an empty gauge passes FULL_GAUGE with the 15th tick, at
    // 105.
    constexpr float PER_SPEED = 0.07f;
    return static_cast<float>(m_sInstantHero->GetTurnSpeed(*this)) * PER_SPEED;
}

// The id, the range and the type change together or not at all, so they belong to the same skill.
void PlayerBase::setSkillSlot(int nSkillSlot) {
    if (nSkillSlot < 0 || nSkillSlot >= std::ssize(m_lSkillData)) return;
    auto skill = DataHero_SkillBase::Instance()->GetResource(m_lSkillData[size_t(nSkillSlot)].nSkillID);
    if (!skill) return;
    m_nSelectSkillID = skill->excelData.id;
    m_nAttackRange = skill->excelData.distance;
    m_eSelectSkillType = skill->eSkillType;
}

// The 0 for an unknown skill looks the same as the first slot; GetUnitSkillData can tell the two
// apart.
int PlayerBase::getSkillSlot(int nSkillID) const {
    auto slot = std::ranges::find(m_lSkillData, nSkillID, &UnitSkillData::nSkillID);
    return slot == m_lSkillData.end() ? 0 : static_cast<int>(slot - m_lSkillData.begin());
}

UnitSkillData* PlayerBase::GetUnitSkillData(int nSkillID) {
    auto slot = std::ranges::find(m_lSkillData, nSkillID, &UnitSkillData::nSkillID);
    if (slot != m_lSkillData.end()) return &*slot;
    UtilFunction::LogError("GetUnitSkillData:" + std::to_string(nSkillID));
    return nullptr;
}

Ptr<const DataHero_SkillBase::groupData> PlayerBase::SelectedSkill() const {
    return DataHero_SkillBase::Instance()->GetResource(m_nSelectSkillID);
}

// Has to split the types as OverlayManager::IsFriendly does, or the colour of the marks would not
// fit the targets.
static bool IsAimedAtFoes(PlayerBase::SkillType type) {
    return type == PlayerBase::SkillType::Attack || type == PlayerBase::SkillType::Debuff;
}

bool PlayerBase::checkUseSkillTeam() const {
    // For an attack by the player's unit this is true != true, so false: the enemy team. For a
    // heal it is true != false, so its own team.
    return m_bPlayerTeam != IsAimedAtFoes(m_eSelectSkillType);
}

bool PlayerBase::CheckHideSkillState(SkillType sSkillType) const {
    if (m_sInstantHero->m_nState_Hide < 1 || !IsAimedAtFoes(sSkillType)) return false;
    Ref<PlayerManager> units = PlayerManager::GetInstance();
    // Hiding needs a count above one for its team: with two it works, with one the unit can be
    // targeted again.
    return units && units->GetLiveHeroCount_NoCheckDeadValue(m_bPlayerTeam, false) > 1;
}

void PlayerBase::SetPincerState(bool bPincerState, Ref<PlayerBase> sDefender) {
    m_bPincerState = bPincerState;
    m_sPincerTargetBase = sDefender;
}
