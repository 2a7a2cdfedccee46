/*
 * Turns the plan of the battle's automatic play into a single action of the live arena. The cases
 * are tried in a fixed order: a target already aimed at, a walk already made, another skill, and
 * last the hex to tap. A whole turn therefore takes several calls, each of which judges the battle
 * as it then stands.
 */
#include "sandbox/live/RivalTactics.h"

#include "battle/ai/AITest.h"
#include "battle/ai/UnitSkills.h"
#include "battle/field/PlayerBase.h"
#include "battle/field/map/MapRanges.h"
#include "battle/terrain/HexOrders.h"
#include "util/hero/InstantHero.h"

namespace {

RealTimePVPActionData LiveAction(_tagRealTimePVPAction kind) {
    RealTimePVPActionData action;
    action.eActionType = kind;
    return action;
}

RealTimePVPActionData TapOn(const Ref<Hex>& hex, const PlayerBase& unit) {
    using enum _tagRealTimePVPAction;
    RealTimePVPActionData action = LiveAction(HexOrders::IsPassAction(hex, unit) ? PLAY_PASS : PLAY);
    action.TouchPoint = hex->m_sMapPos;
    return action;
}

/// Asking wipes the marks of the hexes, and selects some skills at once: the other client would not know of
/// that.
int BestSkillSlot(PlayerBase& unit) {
    int selected = unit.m_nSelectSkillID;
    auto announced = unit.m_lPreTargetUnits;
    int slot = UnitSkills::getAutoPlayerSkillSlot(unit);
    unit.m_nSelectSkillID = selected;
    unit.m_lPreTargetUnits = announced;
    // Comes after the selected skill is back in its place, so that the marks are drawn for the
    // unit as it was before the question.
    MapRanges::DrawMoveHexbyMoveRange(&unit, unit.m_sInstantHero->GetMoveRange(unit), false);
    return slot;
}

}  // namespace

RealTimePVPActionData ChooseLiveAction(PlayerBase& unit) {
    using enum _tagRealTimePVPAction;
    // TapOn puts the same question to IsPassAction again, so the tap made here is a PLAY_PASS. A
    // target whose hex does not count as such is given up with a PASS.
    if (Ref<PlayerBase> aimedAt = unit.m_sReadyAttackData.sTargetPlayer;
        aimedAt && unit.m_sAct == ACT::ATTACKHILIGHT)
        return HexOrders::IsPassAction(aimedAt->m_sCurHex, unit) ? TapOn(aimedAt->m_sCurHex, unit)
                                                                 : LiveAction(PASS);
    if (unit.m_sCurHex != unit.m_sBeforeMoveHex)
        return LiveAction(PASS);  // it has walked, and reaches nobody

    // Slots are compared, not skill IDs. Once the advised skill is the selected one, the next call
    // gets past this point to the hex.
    if (int slot = BestSkillSlot(unit); slot != unit.getSkillSlot(unit.m_nSelectSkillID)) {
        RealTimePVPActionData action = LiveAction(SELECT_SKILL);
        action.nSelectSkillSlot = slot;
        return action;
    }
    Ref<Hex> goal = AITest::AdviseHex(unit);
    return goal ? TapOn(goal, unit) : LiveAction(PASS);
}
