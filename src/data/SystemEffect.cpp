/*
 * Reads the effect columns of a row by offset, so that one class serves different row types. The
 * constructor joins the prefix and each ending, as in sub_act1_prob, and keeps the offset found or
 * -1. Of then copies the values of a row into a new effect.
 */
#include "data/SystemEffect.h"

#include "engine/base/Describe.h"

namespace {

// A column of another type counts as absent, because its offset is later read as a string or an
// int without a further check.
int64_t OffsetOf(const RecordClass& row, const std::string& name, FieldType::Kind kind) {
    auto* field = row.Find(name);
    return field && field->type->kind == kind ? int64_t{field->offset} : -1;
}

}  // namespace

EffectColumns::EffectColumns(const RecordClass& row, const std::string& prefix) {
    m_effect = OffsetOf(row, prefix + "_system_efx", FieldType::TEXT);
    // The order must match the enum in the header, whose values index m_numbers.
    static const char* const names[COUNT] = {"_condition_id",
                                             "_param1",
                                             "_param2",
                                             "_prob",
                                             "_duration",
                                             "_target",
                                             "_target_number",
                                             "_system_efx_param1",
                                             "_system_efx_param2",
                                             "_system_efx_param3",
                                             "_target_mark"};
    for (int i = 0; i < COUNT; ++i) m_numbers[i] = OffsetOf(row, prefix + names[i], FieldType::INT);
}

bool EffectColumns::IsWhole() const {
    // MARK must stay the last column, as the count ends just before it.
    return m_effect >= 0 && std::count(m_numbers, m_numbers + MARK, -1) == 0;  // only skills have marks
}

int EffectColumns::Number(const Record& row, int which) const {
    // An absent column reads as 0, which also replaces defaults: without a target number column
    // the effect gets 0, not 1.
    if (m_numbers[which] < 0) return 0;
    // Offsets count from the start of the record, so the row must be of the class that the
    // constructor was given.
    return *reinterpret_cast<const int*>(reinterpret_cast<const char*>(&row) + m_numbers[which]);
}

Ptr<stCheckSystemEffect> EffectColumns::Of(const Record& row) const {
    if (m_effect < 0) return {};
    auto& id = *reinterpret_cast<const std::string*>(reinterpret_cast<const char*>(&row) + m_effect);
    if (id.empty()) return {};
    auto effect = New<stCheckSystemEffect>();
    effect->sub_act_condition_id = static_cast<SystemEffectConditionType>(Number(row, CONDITION));
    effect->sub_act_param1 = Number(row, PARAM1);
    effect->sub_act_param2 = Number(row, PARAM2);
    effect->sub_act_prob = Number(row, PROB);
    effect->sub_act_duration = Number(row, DURATION);
    effect->sub_act_target_mark = Number(row, MARK);
    stSystemEffect& what = *effect->sSystemEffect;
    what.SystemEffectID = id;
    what.eSystemEffectTarget = static_cast<SystemEffectTargetType>(Number(row, TARGET));
    what.SystemEffectTargetNumber = Number(row, TARGET_NUMBER);
    what.SystemEffectValue1 = Number(row, VALUE1);
    what.SystemEffectValue2 = Number(row, VALUE2);
    what.SystemEffectValue3 = Number(row, VALUE3);
    return effect;
}
