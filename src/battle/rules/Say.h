#pragma once
#include "battle/field/HudCues.h"
#include "data/main/DataMain_SystemEffect.h"

/// What the rules let the player see on a unit: floating texts and small effects. Delays are seconds.
namespace Say {

enum Message {
    SMASHING_HIT = 20079,
    GLANCING_HIT = 20080,
    RUNE_OF_MENDING = 20131,
    IMMUNE = 20132,
    SKILL_NAME = 20621,
    HEAL_OVER_TIME = 20622,
    ONE_MORE_TURN = 20624,
    CANNOT_MOVE = 20637,
    CRITICAL_HIT = 20771,
    DISPELLED = 20928,
    PART_MENDS = 93623,
    PART_RESTORED = 93624,
    PART_CRACKS = 93625,
    PART_BROKEN = 93626,
    RESISTED = 100100,
    DAMAGE_REFLECTED = 100108,
    GAUGE_UP = 100111,
    COOLDOWN_DOWN = 100112,
    REVIVED = 100121,
    IN_PANIC = 100123,
    PROVOKED = 100205,
    ASLEEP = 100206,
    DAMAGE_OVER_TIME = 100207,
    STUNNED = 100208,
    GAUGE_DOWN = 100212,
    COOLDOWN_UP = 100213,
    LIFE_DRAINED = 100302,
    UNAFFECTED = 100303,
    BUFFS_LONGER = 100304,
    DEBUFFS_LONGER = 100305,
    EFFECTS_LONGER = 100306,
    BUFF_COPIED = 100307,
    DAMAGE_SHARED = 100309,
    BUFF_BLOCKED = 100311,
    BUFFS_SHORTER = 100313,
    DEBUFFS_SHORTER = 100314,
    EFFECTS_SHORTER = 100315,
    DEBUFF_REFLECTED = 100319,
};

using Node = DataHero_SkillBase::SkillEffectNodeType;

// Places.
glm::vec3 AtHex(const PlayerBase& unit);
glm::vec3 AtBody(const PlayerBase& unit);
glm::vec3 Over(const PlayerBase& unit, Node node = Node::BODY);
glm::vec3 Over(const PlayerBase& unit, const DataMain_SystemEffect::groupData& effect);  // where that shows

void Text(glm::vec3 place, Message message, TextType type, float delay = 0, const std::string& icon = {});
void Number(glm::vec3 place, int amount, TextType type, float delay = 0);
/// The name of an effect that the unit has just got.
void EffectName(const PlayerBase& unit, const DataMain_SystemEffect::groupData& effect, float delay);
/// The name of a passive skill that has just worked; nothing for another id.
void PassiveName(const PlayerBase& unit, int skillID, float delay);

void Effect(PlayerBase& unit, const std::string& name, float delay = 0);
void ShieldTakesIt(PlayerBase& unit);

}  // namespace Say
