/*
 * Works out how long a skill is out of reach and puts that on its card. SkillWait::Of weighs
 * sealing, a passive's countdown and the cooldown; ShowSkillSlot draws the result.
 */
#include "battle/hud/controls/SkillWait.h"

#include "battle/field/PlayerBase.h"
#include "data/RowOf.h"
#include "engine/objects/Object.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "util/hero/InstantHero.h"

// With every = 3 and a start on the first turn, 0, 1, 2, 3 finished turns give 0, 2, 1, 0. Without
// that start, 0, 1, 2 give 2, 1, 0. A value of 0 for every would divide by zero.
int PassiveCountdown(int every, bool beginsWithFirstTurn, int turnsFinished) {
    int passed = (beginsWithFirstTurn ? turnsFinished : turnsFinished + 1) % every;
    return passed == 0 ? 0 : every - passed;
}

static int CountdownOf(const DataHero_SkillBase::groupData& passive, int turnsFinished) {
    using enum SystemEffectConditionType;
    for (auto& effect : passive.listSystemEffect) {
        auto condition = effect->sub_act_condition_id;
        bool beginsAtOnce = condition == My_Action_Turn_Current_First;
        // The first effect that fits decides, and the test for at least 1 keeps zero out of the
        // modulo.
        if ((beginsAtOnce || condition == My_Action_Turn_Current) && effect->sub_act_param1 >= 1)
            return PassiveCountdown(effect->sub_act_param1, beginsAtOnce, turnsFinished);
    }
    return 0;
}

SkillWait SkillWait::Of(const PlayerBase& unit, int slot) {
    const UnitSkillData& data = unit.m_lSkillData.at(static_cast<size_t>(slot));
    auto skill = FindRowOf<DataHero_SkillBase>(data.nSkillID);
    bool isPassive = skill && skill->excelData.is_passive != 0;
    // Slot 0 is never sealed, and neither are passives.
    if (!isPassive && slot > 0 && unit.m_sInstantHero->m_nState_no_skilluse >= 1) return {0, true, true};

    int countdown = isPassive ? CountdownOf(*skill, unit.m_nRunActionTurnCount) : 0;
    // A passive whose countdown is 0 falls back on the remaining turns of its data.
    int turns = countdown > 0 ? countdown : data.nRemainTurn;
    return {turns, turns > 0, false};
}

void ShowSkillSlot(SlotSkillCard& card, const PlayerBase& unit, int slot) {
    const UnitSkillData& data = unit.m_lSkillData.at(static_cast<size_t>(slot));
    const Ptr<SkillShowData>& shown = card.skillShowData;
    // The skill is set anew only when it or its lock has changed; the waiting turns are refreshed
    // on each call.
    if (!shown || shown->skillIndex != data.nSkillID || shown->bLock != data.m_bLock)
        card.SetSkill(data.nSkillID, data.m_bLock);
    SkillWait wait = SkillWait::Of(unit, slot);
    card.SetRemainTurn(wait.turns);
    card.SetSliderCooltime(wait.isCovered ? 1 : 0);
    card.SetCardDisable(wait.isSealed);
    card.GetObject().SetActive(true);
}
