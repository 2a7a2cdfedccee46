/*
 * Turns the health ratio of a raid boss's part into a status by comparing it with three thresholds
 * of the current stage. UpdateShowTouchPartTileMeterial keeps the last status in
 * PrevPartTouchIndex, so that only a change is announced, as a crack or as mending. DamageThrough
 * looks at the part's health instead and asks whether it is exactly 0.
 */
#include "battle/rules/BossParts.h"

#include "battle/field/Reports.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/Hex.h"
#include "battle/rules/RuleTerms.h"
#include "battle/rules/Say.h"
#include "data/quest/QuestCategory.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "engine/base/Format.h"

namespace BossParts {
namespace {

using namespace RuleTerms;

float RaidTuning(std::string_view key) {
    int stage = GameManager::GetInstance()->m_nBossRaidWeekStage;
    return static_cast<float>(DataRaid_RaidBoss_Config::Instance()->GetResource(key, stage));
}

void AnnounceMending(const PlayerBase& part, int before, float delay) {
    // Restored means from broken to full health in one go; a rise from status 3 to 1 merely mends.
    bool isRestored = before == BROKEN && part.GetHPRatio(true) >= 1;
    Say::Text(Say::AtHex(part), isRestored ? Say::PART_RESTORED : Say::PART_MENDS,
              TextType::BOSS_DUMMY_BUFF_HEAL_TEXT, isRestored ? delay : 1);
    g_Show->SummonSKillEffect(std::max(0.2f, delay - 0.5f), Format("hexguard{0}", before), part.m_sCurHex);
}

void AnnounceCrack(const PlayerBase& part, int status) {
    Say::Text(Say::AtHex(part), status == BROKEN ? Say::PART_BROKEN : Say::PART_CRACKS,
              TextType::BOSS_DUMMY_DEBUFF_DAMAGE_TEXT, 1);
    g_Show->SummonSKillEffect(0, Format("hexbrake{0}", status), part.m_sCurHex);
    if (status == BROKEN) Reports::CountInModeAndArea(_tagQUESTCATEGORY::BOSSRAID_PART_DISTRUCTION);
}

}  // namespace

int GetPartTileStatusIndex(const PlayerBase& part) {
    if (!HeroOf(part).m_bossRaidDummy) return WHOLE;
    float health = part.GetHPRatio(true);
    int status = WHOLE;
    // This needs thresholds that fall from first to third. If they were 0.75, 0.5 and 0, a ratio
    // of 0.4 would pass two of them and give 2; a ratio equal to a threshold has reached it.
    for (auto* threshold : {"parthp_status_1", "parthp_status_2", "parthp_status_3"}) {
        if (health > RaidTuning(threshold)) break;
        ++status;
    }
    return status;
}

bool UpdateShowTouchPartTileMeterial(PlayerBase& part, float nDelay) {
    int status = GetPartTileStatusIndex(part);
    // Stored before any return, so that a change which is not announced is not taken for a new one
    // later.
    int before = std::exchange(part.PrevPartTouchIndex, status);
    if (status == before) return false;
    g_Show->UpdateShowTouchPartTileMeterial(&part, nDelay);
    if (HeroOf(part).GetMaxPartHP() < 1) return false;  // it never was whole
    if (status < before)
        AnnounceMending(part, before, nDelay);
    else
        AnnounceCrack(part, status);
    return true;
}

int DamageThrough(const PlayerBase& part, int damage) {
    if (HeroOf(part).m_nPartCurHP != 0) return damage;
    bool isWeak = HeroOf(part).m_bWeakDummy;
    return ToInt(ToFloat(damage) *
                 RaidTuning(isWeak ? "partbreak_multiply_weakpoint" : "partbreak_multiply_normal"));
}

}  // namespace BossParts
