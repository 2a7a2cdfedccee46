// The skills of the content, taken together.
#include <set>

#include "battle/rules/effects/BuffTargets.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/rules/effects/InstantEffects.h"
#include "battle/rules/effects/SkillBuffs.h"
#include "tests/battle/rules/RulesTest.h"
#include "util/hero/EffectKinds.h"

namespace {

class RulesInSkills : public FieldTest {
protected:
    /// The first levels of the skills that some unit has.
    static std::vector<Ptr<const Skill>> KnownSkills() {
        // Ids of 0 or less are empty places. A skill shared by several units appears once for
        // each, which does no harm to callers that collect into sets.
        std::vector<Ptr<const Skill>> skills;
        for (auto& unit : DataHero_HeroBase::Instance()->GetResEnumerator())
            for (int id : unit.listSkill)
                if (id > 0) skills.push_back(DataHero_SkillBase::Instance()->GetResource(id));
        return skills;
    }
    static bool Casts(const stSystemEffect& effect) {
        return effect.SystemEffectID.find("_evt_cast") != std::string::npos;
    }
    /// For a passive that casts, what it casts.
    static std::string KeyOf(const stSystemEffect& effect) {
        // A casting passive keeps the table index of the effect it casts in its first value, so
        // the key has to be looked up. Other effects already carry their own key.
        if (!Casts(effect)) return effect.SystemEffectID;
        return DataMain_SystemEffect::Instance()
            ->GetResource(effect.SystemEffectValue1)
            ->excelData.system_effect;
    }
};

// Gathers everything that the content uses and holds it against the lists of the rules. A kind,
// condition or target that no known skill uses fails here, which keeps unused rules from piling
// up.
TEST_F(RulesInSkills, AllThatTheRulesKnowOccurs) {
    std::set<std::string, std::less<>> keys;
    std::set<SystemEffectConditionType> conditions;
    std::set<int> targets, distances, pushes, supports, types;
    for (auto& skill : KnownSkills()) {
        for (auto* list : {&skill->listSystemEffect, &skill->listPreAct}) {
            for (auto& act : *list) {
                // Both keys go in: the passive that casts and the effect that it casts are
                // separate rules, and each has to occur. For other effects the two are the same.
                keys.insert({act->sSystemEffect->SystemEffectID, KeyOf(*act->sSystemEffect)});
                conditions.insert(act->sub_act_condition_id);
                targets.insert(static_cast<int>(act->sSystemEffect->eSystemEffectTarget));
            }
        }
        distances.insert(skill->excelData.distance_type);
        pushes.insert(skill->excelData.pos_function);
        supports.insert(skill->excelData.main_act_stat3_id);
        types.insert(skill->excelData.skill_type);
    }

    // Put in by hand so that the check of all effect kinds does not ask for a skill that has it.
    keys.insert("State_cri_revenge");  // no rule reads it
    for (auto& kind : StructSystemEffect::AllEffectKinds()) EXPECT_TRUE(keys.contains(kind.key)) << kind.key;
    for (auto& kind : StructSystemEffect::AllConditionKinds())
        EXPECT_TRUE(keys.contains(kind.key)) << kind.key;
    for (auto key : InstantEffects::All()) EXPECT_TRUE(keys.contains(key)) << key;
    for (auto type : Conditions::All()) EXPECT_TRUE(conditions.contains(type)) << static_cast<int>(type);
    for (auto type : BuffTargets::All())
        EXPECT_TRUE(targets.contains(static_cast<int>(type))) << static_cast<int>(type);
    for (int team : {101, 102, 103, 200, 201, 202, 203, 204, 205, 211, 212, 213, 214, 215})
        EXPECT_TRUE(targets.contains(team)) << team;
    // These compare for equality, so they fail both when the content stops using a number and when
    // it brings a new one that is not listed here.
    EXPECT_EQ(distances, (std::set{0, 1, 2, 11, 12, 13, 15, 20, 21, 22, 23, 30}));
    EXPECT_EQ(pushes, (std::set{0, 1, 2, 3, 4, 5, 6, 7}));
    EXPECT_EQ(supports,
              (std::set{0, 1, 2, 3, 4, 5, 6, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 1001}));
    EXPECT_EQ(types, (std::set{0, 1, 2, 3, 4}));
}

// Each hero starts in plain and leaves it when some effect belongs to him alone. An effect known
// to two heroes frees neither of them. Names are what is counted, so several rows with one name
// stand as a single hero.
TEST_F(RulesInSkills, EveryHeroCanDoSomethingThatNoOtherCan) {
    std::map<std::string, std::set<std::string>> whoCan;
    std::set<std::string> plain;
    for (auto& hero : DataHero_HeroBase::Instance()->GetResEnumerator()) {
        // Units without a place in the book are left out altogether, so sharing an effect with one
        // of them does not make it less special.
        if (hero.excelData.book < 1) continue;
        plain.insert(hero.excelData.name);
        for (int id : hero.listSkill) {
            auto skill = DataHero_SkillBase::Instance()->GetResource(id);
            for (auto* list : {&skill->listSystemEffect, &skill->listPreAct})
                for (auto& act : *list) whoCan[KeyOf(*act->sSystemEffect)].insert(hero.excelData.name);
        }
    }
    for (auto& [effect, heroes] : whoCan)
        if (heroes.size() == 1) plain.erase(*heroes.begin());
    // Comparing with an empty set, rather than asking for emptiness, makes a failure print the
    // names that remain.
    EXPECT_EQ(plain, std::set<std::string>{});
}

TEST_F(RulesInSkills, NobodySpeaksTheLineOfAnother) {
    std::map<int, std::string> speakers;  // by their figure: the greater ones of a kind say the same
    for (auto& unit : DataHero_HeroBase::Instance()->GetResEnumerator()) {
        for (int id : unit.listSkill) {
            auto skill = DataHero_SkillBase::Instance()->FindResource(id);
            if (!skill || skill->excelData.skill_cutscene_text.empty()) continue;
            const std::string& figure = unit.excelData.heroPrefab;
            // emplace keeps the first figure found for a skill and returns that entry, so a second
            // unit passes only if its figure is the same.
            EXPECT_EQ(speakers.emplace(id, figure).first->second, figure)
                << unit.excelData.name << " casts " << skill->excelData.skillname;
        }
    }
}

TEST_F(RulesInSkills, AHeroNeitherSummonsNorStrikesWithoutAim) {
    for (auto& hero : DataHero_HeroBase::Instance()->GetResEnumerator()) {
        // Only heroes that players own are held to this; the skills of other units may summon or
        // use the higher distance types.
        if (hero.heroType != DataHero_HeroBase::eHeroType::Player) continue;
        for (int id : hero.listSkill) {
            auto skill = DataHero_SkillBase::Instance()->FindResource(id);
            if (!skill) continue;
            EXPECT_NE(skill->eSkillType, SkillType::Summon) << id << " would call enemies";
            EXPECT_LE(skill->excelData.distance_type, 1) << id << " could not be replayed";
        }
    }
}

TEST_F(RulesInSkills, NoRowSaysWhatTheRulesWouldPassOver) {
    for (auto& skill : DataHero_SkillBase::Instance()->GetResEnumerator()) {
        SCOPED_TRACE(skill.excelData.id);
        bool isPassive = skill.excelData.is_passive > 0;
        EXPECT_EQ(skill.excelData.skilldesc.find('{'), std::string::npos);
        if (!isPassive) {
            EXPECT_TRUE(skill.eAttackAniType >= UnitAniType::ATTACK1 &&
                        skill.eAttackAniType <= UnitAniType::ATTACK8)
                << "no other motion lands a blow";
        }
        for (auto& act : skill.listSystemEffect) {
            const stSystemEffect& effect = *act->sSystemEffect;
            std::string key = KeyOf(effect);
            // The rest of the checks would fail for these keys, so the loop leaves them before
            // looking up any rule.
            if (key.starts_with("fairy_")) continue;  // they never fight
            auto* lasting = StructSystemEffect::FindEffectKind(key);
            // Summoning is not in the list of instant effects and has to be named separately.
            bool isInstant = std::ranges::count(InstantEffects::All(), key) > 0 || key == "Instant_summon";
            bool isConditional = StructSystemEffect::FindConditionKind(key);
            // A lasting effect may stand anywhere. Otherwise a passive that does not cast needs a
            // conditional kind, while an active skill or a casting passive needs an instant one. A
            // key that fits none of these would do nothing in battle.
            EXPECT_TRUE(lasting || (isPassive && !Casts(effect) ? isConditional : isInstant)) << key;
            EXPECT_GE(effect.SystemEffectTargetNumber, 1) << key << " would reach nobody";

            bool hasCondition = act->sub_act_condition_id != SystemEffectConditionType::None;
            // A row with a chance of 50 and no condition would promise a roll that is not made, so
            // without a condition it must say 100.
            EXPECT_TRUE(hasCondition || act->sub_act_prob == 100)
                << key << ": only a condition rolls its chance";
            if (isPassive && lasting && !Casts(effect)) {
                EXPECT_FALSE(hasCondition) << key << " never asks its condition";
            }
            // Passives are exempt, since theirs are meant to last; on an active skill a duration
            // of 0 would be an effect without end.
            if (lasting && !isPassive) {
                EXPECT_GE(act->sub_act_duration, 1) << key << " would stay for good";
            }
        }
    }
}

// Effects with the same base index replace each other, so each lasting effect needs an index of
// its own. The shields are the exception and must all share 204. Row indexes must be unique for
// every effect, lasting or not, because casting passives refer to them.
TEST_F(RulesInSkills, EffectsPushOutOnlyTheirLike) {
    std::map<int, std::string> groups;
    std::set<int> indexes;
    for (auto& effect : DataMain_SystemEffect::Instance()->GetResEnumerator()) {
        const std::string& key = effect.excelData.system_effect;
        EXPECT_TRUE(indexes.insert(effect.excelData.index).second) << key;
        if (!StructSystemEffect::FindEffectKind(key)) continue;
        // If the index is already taken, emplace changes nothing and returns the earlier effect,
        // which the message then names.
        auto [group, isFirst] = groups.emplace(effect.excelData.buff_base_index, key);
        EXPECT_TRUE(key.ends_with("_shield") ? group->first == 204 : isFirst)
            << key << " and " << group->second;
    }
}

using RulesInSkillsAtWork = RulesTest;

/// What a skill does first must not keep off what it does next: an immunity, say, the heal behind it.
TEST_F(RulesInSkillsAtWork, NoSideEffectRefusesTheNext) {
    PlayerBase& mate = Fighter(true, 2, 2);
    // Fighter makes all speeds 100. The foe's 110 and its extra step set the two apart, where a
    // comparison might otherwise end in a tie.
    Hero(foe).m_nTurnSpeed += 10;
    Hero(foe).m_nMoveRange += 1;
    const InstantHero mine = Hero(me), his = Hero(foe), hers = Hero(mate);
    // Runs the acts from first to place on freshly restored heroes and tells whether the last one
    // worked. Each result is stored under its slot, so that later acts can depend on earlier ones.
    auto works = [&](const Skill& skill, size_t first, size_t place) -> bool {
        Hero(me) = mine, Hero(foe) = his, Hero(mate) = hers;
        bool isForFriends = skill.eSkillType == SkillType::Buff || skill.eSkillType == SkillType::Heal;
        InGameAttackTargetState blow;
        Conditions::Successes worked;
        // Skills for friends are tried on the mate and all others on the foe, because an effect on
        // the wrong side could fail for that reason alone.
        for (int texts = 0; first <= place; ++first)
            worked[first] = SkillBuffs::SkillAddBuff(static_cast<int>(first), me, isForFriends ? mate : foe,
                                                     blow, *skill.listSystemEffect[first], 0, worked, texts);
        return worked[place];
    };
    for (auto& skill : DataHero_SkillBase::Instance()->GetResEnumerator()) {
        if (skill.excelData.is_passive) continue;
        // Starts at 1, as the first act has nothing before it that could refuse it.
        for (size_t place = 1; place < skill.listSystemEffect.size(); ++place) {
            const stCheckSystemEffect& act = *skill.listSystemEffect[place];
            // Such an act is meant to stay out when an earlier one works, so its refusal is no
            // mistake.
            if (act.sub_act_condition_id == SystemEffectConditionType::Fail_Buff_Slot) continue;
            // Fails only for an act that works alone but not after those before it. With an
            // immunity in slot 0 and a heal in slot 1, the heal alone works; if it fails behind
            // the immunity, the row is reported. An act that fails even alone, for its chance or
            // its condition, shows nothing and passes.
            EXPECT_TRUE(works(skill, 0, place) || !works(skill, place, place))
                << skill.excelData.id << ": " << act.sSystemEffect->SystemEffectID;
        }
    }
}

}  // namespace
