/*
 * Answers the questions that the war's screens share: which records belong to a side, which phase
 * runs now, which deck defends, whom to attack first and how a score splits up. The two accessors
 * hand out references into the shared UserData, so what a screen reads through them is the live
 * record. Phase is worked out anew from the clock at each call and not stored, so a screen that
 * stays open has to ask again.
 */
#include "menus/guild/war/WarRules.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/Image.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/PlayerLevel.h"
#include "state/stage/PreLocalStatus.h"
#include "util/guild/GuildWarRules.h"

using ResManagerMessage::GetMsg;

namespace WarRules {

GuildPVPGuildData& GuildOf(int side) {
    return side == OWN ? *UserData::sMyGuildPVPGuildData : *UserData::sOtherGuildPVPGuildData;
}

GuildPVPSimpleUserDatas& CombatantsOf(int side) {
    return side == OWN ? *UserData::lMyGuildPVPSimpleUserDatas : *UserData::lOtherGuildPVPSimpleUserDatas;
}

GuildWarPhase Phase() {
    return GuildWarPhaseAt(GuildOf(OWN), *UserData::sMyGuildPVPMatchData, UtilFunction::GetNowGmTimeSecond());
}

int DefenceKeyIn(_tagGUILDPVPSTATUS status) {
    return status < _tagGUILDPVPSTATUS::WAR ? _tagDEFAULT::GUILD_PVP_DEFENSE_DECK_INDEX
                                            : _tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX;
}

bool IsPlayer(int csn) {
    // The test for a positive number keeps an empty record, whose number is 0, from passing for a
    // player whose own number is still 0.
    return csn > 0 && csn == UserData::sCharacterData->CSN;
}

std::string LevelAndName(int message, int playerExp, const std::string& name) {
    return GetMsg(message, {PlayerLevelOf(playerExp), EscapeMarks(name)});
}

void ShowOutcome(const Ref<Image>& mark, _tagGAME_RESULT_TYPE outcome) {
    using enum _tagGAME_RESULT_TYPE;
    if (mark)
        mark->SetSprite(outcome == WIN    ? "guildwar_text_win"
                        : outcome == DRAW ? "guildwar_text_draw"
                                          : "guildwar_text_lose");
}

void ChooseStage() {
    PreLocalStatus::g_SelectStageInfo->nStageIndex = _tagDEFAULT::GUILD_PVP_STAGE_INDEX;
    PreLocalStatus::g_SelectStageInfo->nRID = 0;
}

void OpenOwnDefence() {
    ChooseStage();
    SSSceneManager::AddScreen("ZiVuriScreen_GuildPVP_Defense");
}

void ShowGuildInfo(int guildSN) {
    constexpr int ONLY_TO_LOOK = 1;
    if (guildSN > 0) NetworkManager::SendPacket_GuildInfo(guildSN, ONLY_TO_LOOK);
}

Recommendation Recommend(const GuildPVPSimpleUserDatas& enemies, int ownPower, int range) {
    if (ownPower < 1) return {};
    int nearest = -1, firstWeaker = -1, last = -1;
    // It starts one past the range, so a distance equal to the range still counts: with range 100,
    // least is 101 and a distance of 100 gets in. 64 bits keep the sum from overflowing.
    int64_t least = int64_t{range} + 1;
    for (int index = -1; auto& enemy : enemies.Datas) {
        ++index;
        if (enemy->nAllTotalHPGauge < 1) continue;
        // The strict comparison leaves the earlier enemy in place on a tie.
        if (int64_t distance = std::abs(int64_t{enemy->nTotalPower} - ownPower); distance < least) {
            least = distance;
            nearest = index;
        }
        if (firstWeaker < 0 && enemy->nTotalPower <= ownPower) firstWeaker = index;
        last = index;
    }
    // With own power 1000 and range 50, standing enemies of 1500, 800 and 600 give no nearest, so
    // index 1 is marked as the first weaker one. With only 1500 and 1400, index 1 comes back
    // unmarked, as the last who stands.
    int marked = nearest >= 0 ? nearest : firstWeaker;
    return {marked >= 0 ? marked : last, marked >= 0};
}

Score::Score(const GuildPVPGuildData& guild, const GuildPVPSimpleUserDatas& opponents) {
    int forAll = static_cast<int>(opponents.Datas.size()) *
                 (Tuning("c_guildwar_attackpoint_elimination") + Tuning("c_guildwar_reward_person_max"));
    endBonus = opponents.CheckAllKill() ? EndBonusOf(guild).score : 0;
    // A score equal to forAll shows that the bonus is still to come. With forAll 250 and a bonus
    // of 50, a server score of 250 becomes 300, while one of 300 already holds the bonus and
    // stays.
    total = guild.nTotalGetScore + (guild.nTotalGetScore == forAll ? endBonus : 0);
    forBeaten = opponents.GetKillCount() * Tuning("c_guildwar_reward_person_elimination");
    forAttacks = total - endBonus - forBeaten;
    hasCrushed = opponents.CheckAllKill() && guild.nTotalGetScore >= forAll;
}

}  // namespace WarRules
