/*
 * Keeps the effects that run on a hero in battle, in one list for ordinary ones and one for those
 * of the attack's preparation. An effect changes the hero through OnAddEffect when it comes, and
 * OnDelEffect must undo that before it leaves its list. Both can move the maximum health, so the
 * maximum is noted first and the health capped last. Condition effects go another way: they act at
 * once or wait in one of the hero's own lists.
 */
#include "util/hero/StructSystemEffect.h"

#include <climits>

#include "engine/base/Numbers.h"
#include "net/Tuning.h"
#include "util/hero/EffectKinds.h"
#include "util/hero/Fired.h"

namespace StructSystemEffect {
namespace {

using Effects = CSystemEffectManager::Effects;

bool IsShield(std::string_view key) {
    return key == "State_hp_shield" || key == "State_lv_shield";
}

/// After effects have come or gone: health is never more than the maximum that they leave.
void CapHealth(InstantHero& owner, int mostBefore) {
    if (int most = owner.GetMaxHP(false, false); most < mostBefore)
        owner.m_nCurHP = std::min(owner.m_nCurHP, most);
}

/// Takes off the effects that pass the test, oldest first, until `most` are gone.
template <class Test>
Effects TakeOff(InstantHero& owner, Effects& effects, const Test& test, int most = INT_MAX) {
    Effects taken;
    const int mostBefore = owner.GetMaxHP(false, false);
    for (auto effect = effects.begin(); effect != effects.end() && std::ssize(taken) < most;) {
        if (!test(*effect)) {
            ++effect;
            continue;
        }
        effect->OnDelEffect(owner);
        taken.push_back(std::move(*effect));
        effect = effects.erase(effect);
    }
    // Capped once, after the last removal, so that the health is measured against the final
    // maximum.
    CapHealth(owner, mostBefore);
    return taken;
}

void SpendTurn(InstantHero& owner, Effects& effects) {
    // An effect with 2 turns goes on with 1, and one with 1 turn reaches 0 and is taken off in the
    // same pass.
    TakeOff(owner, effects, [](CSystemEffectPassive& effect) { return effect.SubRemainTurn() < 1; });
}

// The parameters are compared exactly, so they must be the very values with which the effect was
// added.
bool Matches(const CSystemEffectPassive& effect, std::string_view key, float param, float param2) {
    return effect.m_sEffectID == key && effect.m_nParam == param && effect.m_nParam2 == param2;
}

// Takes off one match at most, the oldest, even if several equal effects run. Without a param3 the
// third parameter is ignored.
bool TakeOffMatch(InstantHero& owner, Effects& effects, std::string_view key, float param, float param2,
                  std::optional<float> param3) {
    auto test = [&](auto& effect) {
        return Matches(effect, key, param, param2) && (!param3 || effect.m_nParam3 == *param3);
    };
    return !TakeOff(owner, effects, test, 1).empty();
}

/// Whether a new effect pushes out the one of its group that runs.
bool Replaces(const InstantHero& owner, const CSystemEffectPassive& running, std::string_view key,
              float param, int turns) {
    if (IsShield(key)) {
        // A shield is given in percent of the maximum health: 20 on 5000 makes 1000 points, which
        // push out a shield with 600 left but not one with 1200. At equal points the turns decide.
        int points = ToInt(param / 100 * static_cast<float>(owner.GetMaxHP(true, false)));
        int left = ToInt(owner.m_nState_hp_shield);
        if (points != left) return points > left;
    }
    // Provocation and damage sharing replace the running one even with fewer turns. Others must
    // last longer; equal turns are refused.
    return turns > running.m_nRemainTurn || key == "State_provoke" || key == "State_dmg_share";
}

}  // namespace

int CSystemEffectPassive::SubRemainTurn() {
    AddRemainTurn(-1);
    return m_nRemainTurn;
}

// Passive effects keep their turns. Others stop at 0 and stay in the list until SpendTurn or
// CheckDelAllBuff takes them off.
void CSystemEffectPassive::AddRemainTurn(int nAddRemainTurn) {
    if (!isPassiveBuff()) m_nRemainTurn = std::max(m_nRemainTurn + nAddRemainTurn, 0);
}

CSystemEffectConditionPassive CSystemEffectConditionPassive::Of(const stCheckSystemEffect& effect, int sID) {
    // The effect must have its sSystemEffect set, as it is read at once. The condition, chance and
    // duration come from the outer record, the values and the target from the inner one.
    const stSystemEffect& what = *effect.sSystemEffect;
    CSystemEffectConditionPassive passive;
    passive.m_nID = sID;
    passive.m_eConditionType = effect.sub_act_condition_id;
    passive.m_nConditionValue1 = effect.sub_act_param1;
    passive.m_nConditionValue2 = effect.sub_act_param2;
    passive.m_nStatUpParam = what.SystemEffectValue1;
    passive.m_nStatUpParam2 = what.SystemEffectValue2;
    passive.m_nStatUpParam3 = what.SystemEffectValue3;
    passive.m_nStatUpProbability = effect.sub_act_prob;
    passive.m_nStatUpDuration = effect.sub_act_duration;
    passive.m_eBuffTarget = what.eSystemEffectTarget;
    passive.m_nBuffTargetNumber = what.SystemEffectTargetNumber;
    return passive;
}

int ConditionCommonCountPassive::increaseCommonCount(int nCount) {
    // Stops at the maximum and returns the new count: with a maximum of 5, adding 3 to 4 gives 5.
    return nCommon_Count = std::min(nCommon_Count_Max, nCommon_Count + nCount);
}

int ConditionCommonCountPassive::DecreaseCommonCount(int nCount) {
    return nCommon_Count = std::max(0, nCommon_Count - nCount);
}

// Returns whether the effect was applied, which also holds for a passive one that enters no list.
bool CSystemEffectManager::AddBuff(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2,
                                   float nParam3, int nRemainturn, bool bIsPreAttackBuff, int nCasterHRSN) {
    auto row = DataMain_SystemEffect::Instance()->GetResource(sKey);
    if (!row) return false;
    auto& data = row->excelData;
    auto& running = m_lInGameBuffSystemEffect;
    // Noted before a rival goes, so that the swap counts as one change. If the maximum is 1200
    // with the old effect, 1000 between and 1200 with the new one, a health of 1150 is kept.
    const int mostBefore = pOwner.GetMaxHP(false, false);
    int turns = nRemainturn < 1 ? E_INFINIT_TURN : nRemainturn;

    // The limits on groups and on shown effects concern only timed effects outside the attack's
    // preparation.
    if (turns != E_INFINIT_TURN && !bIsPreAttackBuff) {
        auto rival = std::ranges::find_if(running, [&](auto& effect) {
            return effect.m_nEffectBaseIndex == data.buff_base_index && !effect.isPassiveBuff();
        });
        // With buff_repeat below 1, a group, told by its base index, has room for one timed
        // effect. The running one then either yields or makes the call fail.
        if (data.buff_repeat < 1 && rival != running.end()) {
            if (!Replaces(pOwner, *rival, sKey, nParam, turns)) return false;
            rival->OnDelEffect(pOwner);  // health waits for the new one, which may hold the maximum up
            running.erase(rival);
        }
        // Counted after the rival has gone, since its place may be the one that is needed.
        if (std::ranges::count(running, true, &CSystemEffectPassive::m_bShown) >= MAX_SHOWN) return false;
    }

    const EffectKind* kind = FindEffectKind(data.system_effect);
    if (!kind) return false;
    // The caster is remembered only for kinds that are credited to one; for the rest it is 0.
    CSystemEffectPassive effect{.m_sEffectID = data.system_effect,
                                .m_nParam = nParam,
                                .m_nParam2 = nParam2,
                                .m_nParam3 = nParam3,
                                .m_nRemainTurn = turns,
                                .m_nEffectIndex = data.index,
                                .m_nEffectBaseIndex = data.buff_base_index,
                                .m_eBuffType = row->eBuffType,
                                .m_nCasterHRSN = kind->flags & EffectKind::CREDITED ? nCasterHRSN : 0,
                                .m_bShown = data.buff_efx_image_show != 0,
                                .m_kind = kind};
    effect.OnAddEffect(pOwner);
    // A new effect can lower the maximum as well, so the cap is needed even without a rival.
    CapHealth(pOwner, mostBefore);
    if (!effect.isPassiveBuff())
        (bIsPreAttackBuff ? m_lInGameAttackPreBuffSystemEffect : running).push_back(std::move(effect));
    return true;
}

// False means that the key is no condition effect or has no row, and nothing was done. Otherwise
// the kind holds either an action, run at once and reported as fired, or a pointer to the list of
// the hero that the passive joins.
bool CSystemEffectManager::AddConditionSystemEffect(InstantHero& pOwner, std::string_view sKey,
                                                    const CSystemEffectConditionPassive& passive) {
    const ConditionKind* kind = FindConditionKind(sKey);
    if (!kind || !DataMain_SystemEffect::Instance()->GetResource(sKey)) return false;
    if (auto* action = std::get_if<ConditionKind::Action>(&kind->what)) {
        (*action)(pOwner, passive);
        Fired::Effect(kind->key);
    } else {
        (pOwner.*std::get<ConditionList InstantHero::*>(kind->what)).push_back(passive);
    }
    return true;
}

// Tries the key as a condition first and as an ordinary buff only when that is refused. The turns
// matter only to the buff.
void CSystemEffectManager::Offer(InstantHero& pOwner, std::string_view sKey,
                                 const CSystemEffectConditionPassive& passive, int turns) {
    if (AddConditionSystemEffect(pOwner, sKey, passive)) return;
    AddBuff(pOwner, sKey, static_cast<float>(passive.m_nStatUpParam),
            static_cast<float>(passive.m_nStatUpParam2), static_cast<float>(passive.m_nStatUpParam3), turns);
}

void CSystemEffectManager::SpendAllBuff(InstantHero& pOwner) {
    SpendTurn(pOwner, m_lInGameBuffSystemEffect);
}

void CSystemEffectManager::SpendAllPreAttackBuff(InstantHero& pOwner) {
    SpendTurn(pOwner, m_lInGameAttackPreBuffSystemEffect);
}

// Spends no turn: it clears effects that something else has brought to 0.
void CSystemEffectManager::CheckDelAllBuff(InstantHero& pOwner) {
    TakeOff(pOwner, m_lInGameBuffSystemEffect, [](auto& effect) { return effect.m_nRemainTurn < 1; });
}

// Takes off every effect with that key that is not passive, not just the oldest.
Effects CSystemEffectManager::DispelTargetBuff(InstantHero& pOwner, std::string_view sKey) {
    return TakeOff(pOwner, m_lInGameBuffSystemEffect,
                   [&](auto& effect) { return !effect.isPassiveBuff() && effect.m_sEffectID == sKey; });
}

Effects CSystemEffectManager::DispelTargetBuff(InstantHero& pOwner, int nBaseIndex) {
    return TakeOff(pOwner, m_lInGameBuffSystemEffect, [&](auto& effect) {
        return !effect.isPassiveBuff() && effect.m_nEffectBaseIndex == nBaseIndex;
    });
}

Effects CSystemEffectManager::DispelBuff(InstantHero& pOwner, BuffType type, int nMaxCount) {
    // A count of 0 or less still takes one off. With more effects of the type than the count, the
    // oldest go.
    auto test = [&](auto& effect) { return !effect.isPassiveBuff() && effect.Is(type); };
    return TakeOff(pOwner, m_lInGameBuffSystemEffect, test, std::max(nMaxCount, 1));
}

// Makes room for a new timed shield by taking off one of its group that is in its last turn.
// Otherwise AddBuff could refuse the new shield because the old one has more points left. It
// applies only while the tuning value is at least 1 and the shield cannot repeat.
bool CSystemEffectManager::TurnEndSkillPreShieldDispel(InstantHero& pOwner, std::string_view sKey,
                                                       int nRemainturn) {
    if (!IsShield(sKey) || nRemainturn == E_INFINIT_TURN) return false;
    if (Tuning("c_battle_cnd_turn_end_evt_cast_state_hp_shield") < 1) return false;
    auto row = DataMain_SystemEffect::Instance()->GetResource(sKey);
    if (!row || row->excelData.buff_repeat >= 1) return false;
    auto test = [&](auto& effect) {
        return effect.m_nEffectBaseIndex == row->excelData.buff_base_index && effect.m_nRemainTurn == 1;
    };
    return !TakeOff(pOwner, m_lInGameBuffSystemEffect, test, 1).empty();
}

// The effect must be undone while it is still in the list, and the maximum noted before that.
// Later effects move down one place, so a caller that removes several has to allow for it.
void CSystemEffectManager::RemoveAt(InstantHero& pOwner, size_t place) {
    auto& effects = m_lInGameBuffSystemEffect;
    const int mostBefore = pOwner.GetMaxHP(false, false);
    effects.at(place).OnDelEffect(pOwner);
    effects.erase(effects.begin() + static_cast<ptrdiff_t>(place));
    CapHealth(pOwner, mostBefore);
}

bool CSystemEffectManager::FindBuff(std::string_view sKey) const {
    return std::ranges::any_of(m_lInGameBuffSystemEffect, [&](auto& effect) {
        return !effect.isPassiveBuff() && effect.m_sEffectID == sKey;
    });
}

bool CSystemEffectManager::FindBuff(int nEffectIndex) const {
    return std::ranges::any_of(m_lInGameBuffSystemEffect, [&](auto& effect) {
        return !effect.isPassiveBuff() && effect.m_nEffectIndex == nEffectIndex;
    });
}

// Gives the number of such effects, not a place in the list.
int CSystemEffectManager::FindBuffByBaseIndex(int nBaseIndex) const {
    return static_cast<int>(std::ranges::count_if(m_lInGameBuffSystemEffect, [&](auto& effect) {
        return !effect.isPassiveBuff() && effect.m_nEffectBaseIndex == nBaseIndex;
    }));
}

// Looks for effects that one more spent turn would bring to 0.
bool CSystemEffectManager::CheckPreSubBuff(BuffType type) const {
    return std::ranges::any_of(m_lInGameBuffSystemEffect,
                               [&](auto& effect) { return effect.Is(type) && effect.m_nRemainTurn == 1; });
}

int CSystemEffectManager::BuffCount(BuffType type) const {
    return static_cast<int>(
        std::ranges::count_if(m_lInGameBuffSystemEffect, [&](auto& effect) { return effect.Is(type); }));
}

// The pointer leads into the list and must not be kept while effects are added or removed.
const CSystemEffectPassive* CSystemEffectManager::GetSystemEffect(std::string_view sKey, float nParam,
                                                                  float nParam2) const {
    for (auto& effect : m_lInGameBuffSystemEffect)
        if (Matches(effect, sKey, nParam, nParam2)) return &effect;
    return nullptr;
}

// Leaves the third parameter out of the match, unlike SubBuff, and so may take off an effect that
// differs in it.
bool CSystemEffectManager::SubSystemEffect(InstantHero& pOwner, std::string_view sKey, float nParam,
                                           float nParam2) {
    return TakeOffMatch(pOwner, m_lInGameBuffSystemEffect, sKey, nParam, nParam2, {});
}

bool CSystemEffectManager::SubBuff(InstantHero& pOwner, std::string_view sKey, float nParam, float nParam2,
                                   float nParam3) {
    return TakeOffMatch(pOwner, m_lInGameBuffSystemEffect, sKey, nParam, nParam2, nParam3);
}

// Searches the list of the attack's preparation only; an equal effect in the ordinary list stays.
bool CSystemEffectManager::SubPreAttackBuff(InstantHero& pOwner, std::string_view sKey, float nParam,
                                            float nParam2, float nParam3) {
    return TakeOffMatch(pOwner, m_lInGameAttackPreBuffSystemEffect, sKey, nParam, nParam2, nParam3);
}

}  // namespace StructSystemEffect
