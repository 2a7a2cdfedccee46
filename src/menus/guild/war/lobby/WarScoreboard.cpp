/*
 * Shows the scores of both sides as bars, numbers and effects, and plays out what the player's
 * last attack has brought. TakeNews works out the scores and starts either the show of an attack
 * or just the wait for the crush notice. The show goes from ShowResultInfo through a tap to
 * CloseResultPanel, which ends in Refresh. While m_isShowingAttack is set, Refresh leaves the bars
 * alone, so that a redraw can't give away the new score too early.
 */
#include "menus/guild/war/lobby/WarScoreboard.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/SettingKeys.h"
#include "framework/settings/StoredValues.h"
#include "menus/guild/war/WarRules.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/guild/GuildWarRules.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

COMPONENT(WarScoreboard, Component)
FIELDS(ui_MySlider, ui_OtherSlider, ui_MyTeamGetTotalScoreText, ui_OtherTeamGetTotalScoreText,
       ui_AllKillRewardText)
FIELDS(ui_MyToolTip, ui_OtherToolTip, ui_MyBar_Effect, ui_EnemyBar_Effect, m_allKillPanel, ui_Result_panel)
FIELDS(ui_ResultEffect_panel, ui_DamagedText, ui_DamagedPointText, ui_BreakPointText, ui_GuildPointText)
HANDLERS(OnClick_ButtonResult)
NEEDS(ui_MyTeamGetTotalScoreText, ui_MyToolTip, ui_OtherToolTip, ui_GuildPointText);

namespace {

constexpr float SPEED_OF_SCORES = 0.65f;

// A side's score comes from its own guild's data and the combatants of the other side, as those
// are the ones it has beaten.
WarRules::Score ScoreOfSide(int side) {
    return {WarRules::GuildOf(side),
            WarRules::CombatantsOf(side == WarRules::OWN ? WarRules::ENEMY : WarRules::OWN)};
}

std::string PartsOfScore(const WarRules::Score& score) {
    constexpr int ATTACKS = 22283, BEATEN = 22284, BONUS = 22285, TOTAL = 22286;
    return Format("{0}\n{1}\n{2}\n\n{3}", GetMsg(ATTACKS, {score.forAttacks}),
                  GetMsg(BEATEN, {score.forBeaten}), GetMsg(BONUS, {score.endBonus}),
                  GetMsg(TOTAL, {score.total}));
}

/// Where the bars meet; each keeps a margin, however small its score is.
float ShareOfBar(int own, int enemy) {
    // With 300 to 100 the margins are 100 and the share is 350 / 500 = 0.7. With 0 to 0 it is 50 /
    // 100, the middle, and the margins also keep the divisor above zero.
    float sum = static_cast<float>(own + enemy), margins = std::max(100.f, sum / 5);
    return (static_cast<float>(own) + margins / 2) / (sum + margins);
}

bool HaveAttacksBegun() {
    return WarRules::Phase().status >= _tagGUILDPVPSTATUS::WAR;
}

}  // namespace

void WarScoreboard::OnDisable() {
    // If m_isShowingAttack stayed set, TakeNews and Refresh would go on leaving the bars as they
    // were when the scoreboard is used again.
    m_isShowingAttack = isValidTryTouch = false;
    SetUI_ActiveSelf(ui_Result_panel, false);
    SetUI_ActiveSelf(ui_ResultEffect_panel, false);
}

void WarScoreboard::TakeNews() {
    // Comes before the routines below, since CheckAllKillPopup shows only what NoteCrush has put
    // into m_crushNotice.
    NoteCrush();
    int own = ScoreOfSide(WarRules::OWN).total, enemy = ScoreOfSide(WarRules::ENEMY).total;
    // Keeps the score noted by the last call, which serves below if the score before the attack
    // can't be worked out.
    int lastShown = std::exchange(WarRules::GuildOf(WarRules::OWN).nGetScore, own);
    WarRules::GuildOf(WarRules::ENEMY).nGetScore = enemy;
    // The result is taken out and an empty one left in its place, so the next call doesn't show
    // the same attack again.
    auto attack = std::exchange(*PreLocalStatus::g_SelectStageInfo->sLastGuildPVPAttackResultData, {});
    if (m_isShowingAttack) return;  // it ends with the scores as they are then
    if (attack.nGetDamagedPecent < 1 || !HaveAttacksBegun()) {
        StartRoutine(CheckAllKillPopup(1));
        return;
    }
    // With 500 now, of which 60 came from damage and 40 from breaking, the bar starts at 400. A
    // result below zero can't be a score, so the last noted one is used instead.
    int before = own - attack.nGetDamagedScore - attack.nGetBreakScore;
    ShowBars(before >= 0 ? before : lastShown, enemy);
    // A lead of 0 turns off the effects of both bars until CloseResultPanel knows who leads.
    ShowLead(0);
    StartRoutine(ShowResultInfo(attack.nGetDamagedPecent, attack.nGetDamagedScore, attack.nGetBreakScore));
}

void WarScoreboard::Refresh() {
    WarRules::Score own = ScoreOfSide(WarRules::OWN), enemy = ScoreOfSide(WarRules::ENEMY);
    ui_MyToolTip->Set_Text(PartsOfScore(own));
    ui_OtherToolTip->Set_Text(PartsOfScore(enemy));
    // The tooltips are brought up to date even during a show; bars, numbers and effects wait for
    // its end.
    if (m_isShowingAttack) return;
    ShowBars(own.total, enemy.total);
    ShowLead(own.total - enemy.total);
}

/// The enemy's bar is full, and lies below the own one.
void WarScoreboard::ShowBars(int own, int enemy) {
    // CloseResultPanel counts up from this number, so it must be the one on screen.
    m_shownScore = own;
    SetUI_Slider(ui_MySlider, ShareOfBar(own, enemy));
    SetUI_Slider(ui_OtherSlider, 1);
    SetUI_TextNumber(ui_MyTeamGetTotalScoreText, own);
    SetUI_TextNumber(ui_OtherTeamGetTotalScoreText, enemy);
}

void WarScoreboard::ShowLead(int lead) {
    for (auto& effect : ui_MyBar_Effect) SetUI_ActiveSelf(effect, lead > 0);
    for (auto& effect : ui_EnemyBar_Effect) SetUI_ActiveSelf(effect, lead < 0);
}

Routine WarScoreboard::ShowResultInfo(int percent, int forDamage, int forBreaking) {
    constexpr int DAMAGE = 22182;
    // Stays set through the wait for the tap, until CloseResultPanel clears it.
    m_isShowingAttack = true;
    co_await Seconds(0.7f);
    SetUI_ActiveSelf(ui_Result_panel, true);
    SetUI_Text(ui_DamagedText, GetMsg(DAMAGE, {percent}));
    SetUI_TextNumber(ui_DamagedPointText, forDamage);
    SetUI_TextNumber(ui_BreakPointText, forBreaking);
    ui_GuildPointText->SetAnimationText(0, forDamage + forBreaking, SPEED_OF_SCORES, false, true, 0.5f);
    AudioController::PlayEffect("RESULT_guild_pvp_score");
    co_await Seconds(2);
    // Taps count only from here on, so the panel can't be closed before its numbers have had their
    // time.
    isValidTryTouch = true;
}

void WarScoreboard::OnClick_ButtonResult() {
    // The flag is taken back with the first tap, so a second one can't start the closing twice.
    if (std::exchange(isValidTryTouch, false)) StartRoutine(CloseResultPanel());
}

Routine WarScoreboard::CloseResultPanel() {
    constexpr float DELAY = 0.1f, SECONDS_OF_GROWTH = 1.5f;
    // Worked out afresh, so news that came while the panel was open is in the numbers that the bar
    // grows to.
    int own = ScoreOfSide(WarRules::OWN).total, enemy = ScoreOfSide(WarRules::ENEMY).total;
    SetUI_ActiveSelf(ui_Result_panel, false);
    SetUI_ActiveSelf(ui_ResultEffect_panel, true);
    ui_MyTeamGetTotalScoreText->GetObject().Get<NumberAction>()->SetAnimationText(
        m_shownScore, own, SPEED_OF_SCORES, false, true, DELAY);
    StartRoutine(UnitHPGaugeRoutine(DELAY, SECONDS_OF_GROWTH, ui_MySlider, ShareOfBar(own, enemy)));
    ShowLead(own - enemy);
    // The notice of a crush waits until the bar has grown.
    StartRoutine(CheckAllKillPopup(SECONDS_OF_GROWTH));
    co_await Seconds(3);
    SetUI_ActiveSelf(ui_ResultEffect_panel, false);
    // Must be cleared before Refresh, which would otherwise stop after the tooltips.
    m_isShowingAttack = false;
    Refresh();
}

/// Whether it has beaten everybody on the other side.
static bool HasCrushed(int winner) {
    int beaten = winner == WarRules::OWN ? WarRules::ENEMY : WarRules::OWN;
    // An empty list of opponents doesn't count as beaten.
    return ScoreOfSide(winner).hasCrushed && !WarRules::CombatantsOf(beaten).Datas.empty();
}

/// What that brings, while attacks are left.
static std::string BonusOfCrush(int winner) {
    constexpr int OWN_BONUS = 22263, ENEMY_BONUS = 22264;
    GuildWarEndBonus bonus = EndBonusOf(WarRules::GuildOf(winner));
    // An empty text means that there is nothing to announce; ShowAllKillReward then hides its
    // panel.
    if (!HasCrushed(winner) || bonus.attacksLeft < 1) return {};
    return GetMsg(winner == WarRules::OWN ? OWN_BONUS : ENEMY_BONUS, {bonus.attacksLeft, bonus.score});
}

void WarScoreboard::ShowAllKillReward(int shownSide) {
    // The side on the map is the one that was beaten, so the bonus belongs to the other.
    std::string line = BonusOfCrush(shownSide == WarRules::ENEMY ? WarRules::OWN : WarRules::ENEMY);
    SetUI_Text(ui_AllKillRewardText, line);
    SetUI_ActiveSelf(m_allKillPanel, !line.empty());
}

/// The player is told once in a war.
void WarScoreboard::NoteCrush() {
    const GuildPVPGuildData& guild = WarRules::GuildOf(WarRules::OWN);
    if (!HasCrushed(WarRules::OWN) || !guild.IsMutualMatch(WarRules::GuildOf(WarRules::ENEMY))) return;
    int& toldKey = PreLocalStatus::g_SelectStageInfo->nLastGuildPVPCrushPopupKey;
    // Notes this war's key and compares the former one in a single step; if they are equal, the
    // player has been told already.
    if (std::exchange(toldKey, guild.nGuildWarKey) == guild.nGuildWarKey) return;
    SaveLocalInt(Setting::UserPrefs_LastGuildPVPCrushPopupKey(), toldKey);
    // Even an empty text makes this a notice, so the popup comes also when no attacks are left.
    m_crushNotice = BonusOfCrush(WarRules::OWN);
}

Routine WarScoreboard::CheckAllKillPopup(float seconds) {
    co_await Seconds(seconds);
    // The phase is asked after the wait, as it may have changed meanwhile.
    if (m_crushNotice && HaveAttacksBegun())
        SSSceneManager::PopUp("ZiVuriPopup_GuildPVP_Crush", List{*m_crushNotice});
    // Cleared whether shown or not, so a second routine that is still waiting finds nothing to
    // repeat.
    m_crushNotice.reset();
}
