/*
 * Turns events of the rules into floating texts on the HUD and small effects in the scene. A
 * caller first picks a place with AtHex, AtBody or Over, then passes it on with a delay; the
 * functions for names choose their place themselves. Nothing here changes a unit's numbers.
 */
#include "battle/rules/Say.h"

#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "data/ResManagerMessage.h"

namespace Say {

glm::vec3 AtHex(const PlayerBase& unit) {
    // A unit that stands on no hex is shown at its fixed foot position instead.
    return unit.m_sCurHex ? unit.m_sCurHex->WorldPosition() : unit.m_UnitFixedFootPos;
}

glm::vec3 AtBody(const PlayerBase& unit) {
    return unit.m_UnitFixedBodyPos;
}

glm::vec3 Over(const PlayerBase& unit, Node node) {
    return unit.GetFixedPos(node) + glm::vec3(0, 0, 0.5f);
}

glm::vec3 Over(const PlayerBase& unit, const DataMain_SystemEffect::groupData& effect) {
    return Over(unit, static_cast<Node>(effect.eNodeType));
}

void Text(glm::vec3 place, Message message, TextType type, float delay, const std::string& icon) {
    g_Hud->drawIngameText(delay, place, ResManagerMessage::GetMsg(message), type, icon);
}

void Number(glm::vec3 place, int amount, TextType type, float delay) {
    // The sign is dropped, so -250 shows as 250. Widening to 64 bits comes first, because the
    // lowest int has no positive counterpart in 32.
    g_Hud->drawIngameText(delay, place, std::to_string(std::abs(int64_t{amount})), type, "");
}

void EffectName(const PlayerBase& unit, const DataMain_SystemEffect::groupData& effect, float delay) {
    // Whatever is not marked as a buff gets the look of a debuff.
    bool isBuff = effect.eBuffType == DataMain_SystemEffect::SystemEffectBuffType::BUFF;
    g_Hud->drawIngameText(delay, Over(unit, effect), effect.excelData.buff_efx_desc_ingame,
                          isBuff ? TextType::BUFF : TextType::DEBUFF, "");
}

void PassiveName(const PlayerBase& unit, int skillID, float delay) {
    auto skill = DataHero_SkillBase::Instance()->FindResource(skillID);
    if (!skill || skill->excelData.is_passive != 1) return;
    g_Hud->drawIngameText(delay, Over(unit, Node::FOOT),
                          ResManagerMessage::GetMsg(SKILL_NAME, {skill->excelData.skillname}),
                          TextType::PLAYSKILL, skill->excelData.icon);
}

void Effect(PlayerBase& unit, const std::string& name, float delay) {
    if (!name.empty()) g_Show->ShowBuffEffect(&unit, delay, name, Node::BODY);
}

void ShieldTakesIt(PlayerBase& unit) {
    Effect(unit, "ZP_Buff_Shield");
}

}  // namespace Say
