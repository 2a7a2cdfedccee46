/*
 * Builds the text of a skill and finds what each level improves. ShowInfo_SkillDesc walks the
 * chain of levels from the first one through nextskill and gives each neighbouring pair to
 * SkillLevelChange, which wraps them in a SkillStep. That compares the two rows in a fixed order
 * and words the first difference it finds. Faults in the table are logged and also shown in red
 * within the text.
 */
#include "util/hero/SkillDesc.h"

#include <algorithm>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_SystemEffect.h"
#include "framework/Logging.h"

namespace {

using ResManagerMessage::GetMsg;

constexpr int SKILL_COOLDOWN = 20324, LEVEL_REACHED = 20380, LEVEL_TO_COME = 20381;

// What a level can improve. Most take the amount.
constexpr int SHORTER_COOLDOWN = 20366, LONGER_EFFECT = 20367, LIKELIER_EFFECT = 20368, MORE_DAMAGE = 20369,
              MORE_HEALING = 20370, STRONGER_SHIELD = 20371, WIDER_AREA = 20505, MOVES_TARGET = 20506,
              IGNORES_DEFENCE = 20507, STRONGER_EFFECT = 20522;
constexpr int NAMES_OF_MOVES = 20522;  // plus pos_function

/// The text for a stronger effect, by the effect's index. Some have a second one for a great step.
struct StrongerText {
    int firstIndex, lastIndex, text, greatText = text;
};
constexpr int GREAT_STEP = 80;
constexpr StrongerText STRONGER_BEFORE_BLOW[] = {
    {104, 104, 20508}, {105, 105, 20509}, {106, 106, 20510}, {206, 206, 20511}, {207, 207, 20512},
};
constexpr StrongerText STRONGER_AFTER_BLOW[] = {
    {100, 107, 20513},        {204, 205, STRONGER_SHIELD}, {206, 206, 20511},        {253, 253, 20514},
    {351, 351, 20515},        {401, 401, 20516, 20517},    {404, 404, MORE_HEALING}, {407, 407, 20518, 20519},
    {408, 408, 20520, 20521}, {409, 409, MORE_HEALING},
};

// Empty when the step is 0 or the key has no row. Index 401 after the blow gives text 20516 for a
// step of 79 and 20517 for one of 80; an index outside the given table falls back to
// STRONGER_EFFECT.
std::string StrongerEffect(std::span<const StrongerText> texts, std::string_view effectKey, int step) {
    auto effect = step != 0 ? DataMain_SystemEffect::Instance()->GetResource(effectKey) : nullptr;
    if (!effect) return {};
    int index = effect->excelData.index;
    for (auto& entry : texts)
        if (index >= entry.firstIndex && index <= entry.lastIndex)
            return GetMsg(step < GREAT_STEP ? entry.text : entry.greatText, {step});
    return GetMsg(STRONGER_EFFECT, {step});
}

/// Two levels of a skill, side by side.
struct SkillStep {
    using Row = DataHero_SkillBase::Row;
    using Effect = stCheckSystemEffect;
    const DataHero_SkillBase::groupData &before, &level;

    int Gain(int Row::* column) const { return level.excelData.*column - before.excelData.*column; }

    /// The first effect that both have at the same place and of which `gain` finds more, and how much.
    template <class F>
    std::pair<const Effect*, int> EffectGain(const F& gain) const {
        // Effects are paired by their place, so lists of different length cannot be compared.
        if (before.listSystemEffect.size() != level.listSystemEffect.size()) return {};
        for (size_t i = 0; i < level.listSystemEffect.size(); ++i) {
            const Effect &old = *before.listSystemEffect[i], &now = *level.listSystemEffect[i];
            // A different effect at the same place has values of another meaning; the search goes
            // on with the next place.
            if (old.sSystemEffect->SystemEffectID != now.sSystemEffect->SystemEffectID) continue;
            if (int step = gain(old, now)) return {&now, step};
        }
        return {};
    }
    int Gain(int Effect::* field) const {
        return EffectGain([&](auto& old, auto& now) { return now.*field - old.*field; }).second;
    }

    int ShieldGain() const {
        auto gain = [](const Effect& old, const Effect& now) {
            if (now.sSystemEffect->SystemEffectID != "State_hp_shield") return 0;
            // The first of the three values that differs counts, and the rest are not added to it.
            for (auto value : {&stSystemEffect::SystemEffectValue1, &stSystemEffect::SystemEffectValue2,
                               &stSystemEffect::SystemEffectValue3})
                if (int step = (*now.sSystemEffect).*value - (*old.sSystemEffect).*value) return step;
            return 0;
        };
        return EffectGain(gain).second;
    }

    /// Of the effects that come before the blow, then of those after it.
    std::string EffectChange() const {
        auto& row = level.excelData;
        // The key comes from the later level, and the step from the difference of its parameter.
        // The second slot is tried only when the first yields no text.
        std::string text = StrongerEffect(STRONGER_BEFORE_BLOW, row.pre_act1_system_efx,
                                          Gain(&Row::pre_act1_system_efx_param1));
        if (text.empty())
            text = StrongerEffect(STRONGER_BEFORE_BLOW, row.pre_act2_system_efx,
                                  Gain(&Row::pre_act2_system_efx_param1));
        if (!text.empty()) return text;
        // Only SystemEffectValue1 is compared here. Without a difference the effect is null and
        // the text stays empty.
        auto [effect, step] = EffectGain([](const Effect& old, const Effect& now) {
            return now.sSystemEffect->SystemEffectValue1 - old.sSystemEffect->SystemEffectValue1;
        });
        return effect ? StrongerEffect(STRONGER_AFTER_BLOW, effect->sSystemEffect->SystemEffectID, step) : "";
    }

    // The order is the priority, since a level gets a single line even if several columns change.
    // A text written in the table goes before all comparisons.
    std::string Change() const {
        using enum DataHero_SkillBase::SkillType;
        auto& row = level.excelData;
        if (!row.skill_lv_up_spec_text.empty()) return row.skill_lv_up_spec_text;
        // A cooldown that falls from 5 to 4 gives a step of -1, which is turned round to show 1.
        if (int step = Gain(&Row::skill_cool)) return GetMsg(SHORTER_COOLDOWN, {-step});
        if (int step = Gain(&Effect::sub_act_duration)) return GetMsg(LONGER_EFFECT, {step});
        if (int step = Gain(&Effect::sub_act_prob)) return GetMsg(LIKELIER_EFFECT, {step});
        // The multipliers are compared only while the skill type stays the same. A type other than
        // Attack or Heal falls through to the checks below.
        if (int step = Gain(&Row::skill_lv_up_dmg_mul); step && !Gain(&Row::skill_type)) {
            if (level.eSkillType == Attack) return GetMsg(MORE_DAMAGE, {step});
            if (level.eSkillType == Heal) return GetMsg(MORE_HEALING, {step});
        }
        if (int step = ShieldGain()) return GetMsg(STRONGER_SHIELD, {step});
        if (Gain(&Row::range_code)) return GetMsg(WIDER_AREA);
        // The move's own name is a message too: a pos_function of 3 takes text 20525, which is
        // then put into the sentence.
        if (Gain(&Row::pos_function))
            return GetMsg(MOVES_TARGET, {GetMsg(NAMES_OF_MOVES + row.pos_function)});
        if (Gain(&Row::main_damage_type)) return GetMsg(IGNORES_DEFENCE);
        if (std::string text = EffectChange(); !text.empty()) return text;
        if (int step = Gain(&Row::main_act_stat2_dmg_mul)) return GetMsg(MORE_HEALING, {step});
        if (int step = Gain(&Row::main_act_stat1_dmg_mul)) return GetMsg(MORE_HEALING, {step});
        return {};
    }
};

// The number tells the two faults apart in the log: 1 for a missing row, 2 for a level without any
// change found.
void AddSkillFault(std::string& text, int number, int key, const std::string& line) {
    UtilFunction::LogWarning(
        Format("*** Warning UtilFunction::ShowInfo_SkillDesc() #{0}, skillNum={1}", number, key));
    text += "\n<color=red>" + line + "</color>";
}

}  // namespace

namespace UtilFunction {

std::string SkillLevelChange(const DataHero_SkillBase::groupData& before,
                             const DataHero_SkillBase::groupData& level) {
    return SkillStep{before, level}.Change();
}

std::string ShowInfo_SkillDesc(const Ptr<const DataHero_SkillBase::groupData>& skillData, bool bSkillDesc,
                               bool bLevelupSkillDesc5, bool bLevelupSkillDesc10) {
    if (!skillData) {
        LogWarning("*** Warning UtilFunction::ShowInfo_SkillDesc() skillData is null");
        return {};
    }
    auto& skill = skillData->excelData;
    std::string text;
    if (bSkillDesc) {
        text = skill.skilldesc + "\n";
        if (skill.skill_cool > 0) text += GetMsg(SKILL_COOLDOWN, {skill.skill_cool}) + "\n";
    }

    std::vector<int> walked;  // the last level names itself as the next
    Ptr<const DataHero_SkillBase::groupData> before;
    // The last digit is dropped to start at the first level, whichever level was given: 12343
    // starts at 12340. The walk ends at the first key that comes twice, so a longer loop in the
    // table cannot hang it either.
    for (int key = skill.id / 10 * 10; std::ranges::count(walked, key) == 0;
         key = before->excelData.nextskill) {
        auto level = FindRowOf<DataHero_SkillBase>(key);
        // Counts the levels already walked, so the first level has step 0 and the fifth has step
        // 4.
        int step = static_cast<int>(walked.size());
        if (!level) {
            AddSkillFault(text, 1, key,
                          Format("Error Table DataHero_SkillBase skillNum={0}, nSkillCount={1}", key, step));
            break;
        }
        // Steps 1 to 4 follow the first flag, 5 to 8 the second, and from 9 on the line is always
        // there. Step 0 is never in view, which matters because before is still null then.
        bool isInView = step >= 9 || (step >= 5 ? bLevelupSkillDesc10 : step >= 1 && bLevelupSkillDesc5);
        if (isInView) {
            int number = level->excelData.skill_lv;
            std::string change = SkillLevelChange(*before, *level);
            if (change.empty())
                AddSkillFault(text, 2, key, Format("Lv.{0} Error Desc skillNum {1}", number, key));
            else
                text += (text.empty() ? "" : "\n") +
                        GetMsg(number > skill.skill_lv ? LEVEL_TO_COME : LEVEL_REACHED, {number, change});
        }
        walked.push_back(key);
        // Must be set before the loop goes on, as the next key is read from it.
        before = level;
    }
    // Without level lines, the description would leave its line break at the end.
    if (text.ends_with('\n')) text.pop_back();
    return text;
}

}  // namespace UtilFunction
