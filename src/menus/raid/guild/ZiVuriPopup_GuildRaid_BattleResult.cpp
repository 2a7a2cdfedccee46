/*
 * Shows what a raid fight did to the boss and how the score is spread over the player's heroes,
 * then hands out the rewards and leaves. OnSet reads the fight's data, and Draw turns it into a
 * chain of animations in which each part starts when the one before has ended. The boss's health
 * comes from the battle that was just fought and from the damage recorded before it, while the
 * scores come from the server's result. Continue passes GotoGuildRaid on as the step after the
 * rewards, and that method chooses between the raid and home.
 */
#include "battle/field/GameManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/raid/RaidResultScene.h"
#include "menus/raid/guild/SlotGuildRaidBossInfoCard.h"
#include "menus/results/ResultExits.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/GameResult.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/popups/Ask.h"
#include "util/guild/GuildRaidBoss.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

/// One hero's share of a fight's score.
class SlotGuildRaidBattleReportCard : public Component {
public:
    void Init(const Ptr<HeroData>& hero, int point, int maxPoint, float startTime, float aniDurationTime) {
        m_slotHeroCard->SetHero(hero);
        // The bar stands at 0 until its turn comes; otherwise the card would show its old content
        // during the start delay.
        ShowPoints(0, maxPoint);
        StartRoutine(Animate(startTime, aniDurationTime,
                             [=, this](float share) { ShowPoints(CountedUp(0, point, share), maxPoint); }));
    }

protected:
    Ref<SlotHeroCard> m_slotHeroCard;
    Ref<Slider> m_slider;
    Ref<Label> m_valueText;

private:
    void ShowPoints(int point, int maxPoint) {
        constexpr int SCORE_OF_HERO = 26015;
        // The bar and the percentage use the same share, taken from the rounded-down points, so
        // they agree at every step: 250 of 1000 points gives a quarter of the bar and 25.0%.
        float share = ShareOf(point, maxPoint);
        SetUI_Slider(m_slider, share);
        SetUI_Text(
            m_valueText,
            GetMsg(SCORE_OF_HERO, {Format("<color=#ffe682>{0:#,0}</color> ({1:0.0}%)", point, share * 100)}));
    }
};

/// What a fight has taken from the boss, and who has done it. After the result and its rewards come the
/// battle's report, the boss's row and its wounds before the fight, the fight as the server has it, and 0 or
/// a text that sends the player home.
class ZiVuriPopup_GuildRaid_BattleResult : public RaidResultScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void Continue() override;

    Ref<Object> aniResultWin, aniResultLose, cardParent;
    Ref<Label> m_loseText, totalDamageText;
    Ref<SlotGuildRaidBattleReportCard> reportCard;
    Ref<SlotGuildRaidBossInfoCard> bossInfoCard;
    // Both are in seconds and belong to the FIELDS list, so these values are only defaults. The
    // duration applies to each stage of the animation, not to the whole.
    float aniStartTime = 0.5f, aniDurationTime = 1;

private:
    void DrawOutcome();
    GuildRaidBoss FoughtBoss() const;
    std::vector<Ptr<HeroData>> OwnHeroes() const;
    void ShowTotal(int score, float shareOfBoss);
    void GotoGuildRaid();

    Ptr<GuildRaidResultData> m_GuildRaidResultData;
    int m_bossIndex = 0, nPrevDamage = 0, nGuildState = 0;
};

COMPONENT(SlotGuildRaidBattleReportCard, Component)
FIELDS(m_slotHeroCard, m_slider, m_valueText) NEEDS(m_slotHeroCard);
COMPONENT(ZiVuriPopup_GuildRaid_BattleResult, RaidResultScene)
FIELDS(aniResultWin, aniResultLose, cardParent, m_loseText, totalDamageText, reportCard, bossInfoCard,
       aniStartTime, aniDurationTime)
NEEDS(cardParent, reportCard, bossInfoCard);

void ZiVuriPopup_GuildRaid_BattleResult::OnSet(const Value& data) {
    RaidResultScene::OnSet(data);
    m_bossIndex = Param(data, 3, 0);
    nPrevDamage = Param(data, 4, 0);
    // An empty result stands in for a missing one, so Draw can read the score without a check; a
    // score of 0 then leaves out the final count.
    m_GuildRaidResultData = Param(data, 5, New<GuildRaidResultData>());
    nGuildState = Param(data, 6, 0);
}

/// One after the other: the boss's health falls, the heroes' bars grow, the sum is counted.
void ZiVuriPopup_GuildRaid_BattleResult::Draw() {
    DrawOutcome();
    float start = aniStartTime;
    GuildRaidBoss boss = FoughtBoss();
    // Both values stop at 0, so damage beyond the boss's remaining health isn't counted. With 1000
    // health, 300 lost earlier and 900 dealt now, the bar falls from 700 to 0 and the fight's
    // share is 70%, not 90%.
    int before = std::max(boss.maxHP - nPrevDamage, 0);
    int after = std::max(before - m_sBattleResultData->nMonsterTotalDamaged, 0);
    SetUI_ActiveSelf(bossInfoCard, boss.hero != nullptr);
    if (boss.hero) bossInfoCard->SetCardData(boss.hero, before, boss.maxHP);
    // When the health doesn't change, `start` isn't moved on, and the heroes' bars begin at once
    // instead of after an empty pause.
    if (after != before) {
        bossInfoCard->PlayEffect(after, start, aniDurationTime);
        start += aniDurationTime;
    }

    // The fight's whole score is the full length of every hero's bar, so the bars show shares of
    // the total and not a comparison with the best hero.
    int total = m_GuildRaidResultData->nDungeonScore;
    ShowCells(cardParent, reportCard, OwnHeroes(),
              [&](SlotGuildRaidBattleReportCard& card, const Ptr<HeroData>& hero) {
                  card.Init(hero, m_GuildRaidResultData->GetScore(hero->HeroID), total, start,
                            aniDurationTime);
              });

    // Puts zeros in the text right away, since the count starts only after the heroes' bars, and
    // never if the total is 0.
    ShowTotal(0, 0);
    if (total != 0)
        StartRoutine(
            Animate(start + aniDurationTime, aniDurationTime, [=, this, most = boss.maxHP](float share) {
                // Score and share are counted separately because they measure different things:
                // the score is the server's number, the share is the health really taken out of
                // the boss's maximum. The same curve makes both end together.
                ShowTotal(CountedUp(0, total, share), ShareOf(CountedUp(0, before - after, share), most));
            }));
    // The lock covers the delay and one stage, 1.5 seconds with the defaults, although the full
    // chain takes up to 3.5. The clamp keeps unusual field values between 1 and 10 seconds.
    LockFor(std::clamp(aniStartTime + aniDurationTime, 1.f, 10.f));
}

void ZiVuriPopup_GuildRaid_BattleResult::DrawOutcome() {
    bool isWin = m_sBattleResultData->eResult == _tagGAME_RESULT_TYPE::WIN;
    AudioController::PlayResult(isWin ? "RESULT_win" : "RESULT_lose");
    SetUI_ActiveSelf(aniResultWin, isWin);
    SetUI_ActiveSelf(aniResultLose, !isWin);
    SetUI_Text(m_loseText,
               GetMsg(m_sBattleResultData->eResult == _tagGAME_RESULT_TYPE::DRAW ? "Result_Draw"
                                                                                 : "GuildRaid_BossStands"));
}

/// As it stood in the battle: the stage may have a stronger one by now.
GuildRaidBoss ZiVuriPopup_GuildRaid_BattleResult::FoughtBoss() const {
    // The boss is taken from the units of the battle itself, which must still be in place when
    // Draw runs. A unit matches by the hero number in the boss's row and a respawn position above
    // 0. If none does, `hero` is null and Draw hides the boss card.
    if (auto boss = RowOf<DataGuildbossraid_Guildbossraid_Boss>(m_bossIndex))
        for (const Ptr<HeroUnitData>& unit : GameManager::Battle().sHeroUnitDatas->aUnitDatas)
            if (unit->nUnitRespawnPos > 0 && unit->nUnitIndex == boss->excelData.heroid)
                return GuildRaidBoss(unit);
    return GuildRaidBoss(nullptr);
}

// Leaves out units that carry a friend's number and those whose hero isn't in the player's store,
// so borrowed heroes get no bar. Their points are still part of the total, and the bars shown may
// add up to less than 100%.
std::vector<Ptr<HeroData>> ZiVuriPopup_GuildRaid_BattleResult::OwnHeroes() const {
    std::vector<Ptr<HeroData>> heroes;
    for (auto& unit : m_sBattleResultData->aMyHeroData->aUnitDatas)
        if (auto hero = UserData::dHeroDatas->GetData(unit->nHSN); hero && unit->nFriendCSN < 1)
            heroes.push_back(hero);
    return heroes;
}

void ZiVuriPopup_GuildRaid_BattleResult::ShowTotal(int score, float shareOfBoss) {
    constexpr int SCORE_AND_SHARE = 26014;
    SetUI_Text(totalDamageText,
               GetMsg(SCORE_AND_SHARE, {GetNumberComma(score), Format("{0:0.0}%", shareOfBoss * 100)}));
}

void ZiVuriPopup_GuildRaid_BattleResult::Continue() {
    HandOutRewards(ITEMS_DRAWN, [this] { GotoGuildRaid(); });
}

void ZiVuriPopup_GuildRaid_BattleResult::GotoGuildRaid() {
    // The shared selection is cleared on every way out, before the next screen opens, so no later
    // screen finds this fight's stage still selected.
    g_SelectStageInfo->nAreaIndex = 0;
    g_SelectStageInfo->nStageIndex = 0;
    // Any value but 0 is the number of the message to show. It comes before the guild check
    // because it leads home even for a player who still has a guild.
    if (nGuildState != 0) return Tell(nullptr, GetMsg(nGuildState), ResultExits::ToHome);
    // A player without a guild by now can't return to its raid and goes home instead.
    UserData::sCharacterData->GuildSN > 0 ? ResultExits::ToGuildRaid() : ResultExits::ToHome();
}
