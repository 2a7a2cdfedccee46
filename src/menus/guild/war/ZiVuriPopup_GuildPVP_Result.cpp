/*
 * Presents what one attack has done and leads back to the war. OnSet does all of it in one pass:
 * it unpacks the parameters by position, writes scores and damage to the shared stage info, and
 * then starts the gauges and the counting numbers. The defender is the shared selected record,
 * whose health must already be what is left after the attack, since ShowDamage works back from it.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/war/WarDefenders.h"
#include "menus/guild/war/WarRules.h"
#include "menus/results/ResultExits.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/Defaults.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/stage/PreLocalStatus.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// What an attack has done to the defence, and earned. Opened over the battle with its outcome, the scores
/// for damage and for breaking, the rewards for breaking and for damage, the damage in percent, and its
/// report.
class ZiVuriPopup_GuildPVP_Result : public MenuScene {
public:
    void OnSet(const Value& data) override;
    // The back key takes the same way out as the button, so the player returns to the war and not
    // to the finished battle underneath.
    void OnKeyBack() override { FinishScene(); }

protected:
    void FinishScene() { ResultExits::ToGuildWar(); }
    void OnButtonBattleReport() { ShowBattleReport(AreaModeType::Guild_PVP_Dungeon, m_sBattleReportData); }

    Ref<WarDefenders> m_defenders;
    Ref<HeroPortrait> m_hero;
    Ref<Label> OtherUserNameText;
    Ref<NumberAction> MyDamagedText, DamagedRewardPointText, BreakRewardPointText;
    Ref<Slider> DamagedSlider, RemainHPSlider;
    Ref<Object> DamagedSliderEffect, m_won, m_lost;

private:
    static constexpr float COUNTING_SPEED = 0.65f;

    void ShowDamage(int percent);
    void ShowPoints(NumberAction& text, const Ptr<ListInventoryDatas>& rewards);
    void ShowFirstAttacker();

    Ptr<BattleReportData> m_sBattleReportData;
};

COMPONENT(ZiVuriPopup_GuildPVP_Result, MenuScene)
FIELDS(m_defenders, m_hero, OtherUserNameText, MyDamagedText, DamagedRewardPointText, BreakRewardPointText)
FIELDS(DamagedSlider, RemainHPSlider, DamagedSliderEffect, m_won, m_lost)
HANDLERS(FinishScene, OnButtonBattleReport)
NEEDS(m_defenders, m_hero, MyDamagedText, DamagedRewardPointText, BreakRewardPointText);

void ZiVuriPopup_GuildPVP_Result::OnSet(const Value& data) {
    constexpr int DEFENDER = 22238;
    MenuScene::OnSet(data);
    // Only a win counts as won; a draw is shown and heard as a loss.
    bool hasWon = Param(data, 0, _tagGAME_RESULT_TYPE::WIN) == _tagGAME_RESULT_TYPE::WIN;
    // A reference into the shared stage info, so what is written here outlives the popup.
    auto& forLobby = *PreLocalStatus::g_SelectStageInfo->sLastGuildPVPAttackResultData;
    forLobby.nGetDamagedScore = Param(data, 1, 0);
    forLobby.nGetBreakScore = Param(data, 2, 0);
    // Parameter 3 holds the rewards for breaking and 4 those for damage, the reverse of the order
    // of the two scores above.
    ShowPoints(*BreakRewardPointText, Param(data, 3, New<ListInventoryDatas>()));
    ShowPoints(*DamagedRewardPointText, Param(data, 4, New<ListInventoryDatas>()));
    forLobby.nGetDamagedPecent = Param(data, 5, 0);
    m_sBattleReportData = Param(data, 6, New<BattleReportData>());

    GuildPVPUserData& defender = *UserData::sSelectGuildPVPUserData;
    SetUI_Text(OtherUserNameText, WarRules::LevelAndName(DEFENDER, defender.nMainExp, defender.sUserName));
    // The fixed deck is the one that defends once the war has begun, as in DefenceKeyIn.
    m_defenders->Show(defender, _tagDEFAULT::GUILD_PVP_FIXED_DECK_INDEX);
    ShowDamage(forLobby.nGetDamagedPecent);
    ShowFirstAttacker();
    SetUI_ActiveSelf(m_won, hasWon);
    SetUI_ActiveSelf(m_lost, !hasWon);
    AudioController::PlayResult(hasWon ? "GUILD_battle_win" : "RESULT_lose");
}

void ZiVuriPopup_GuildPVP_Result::ShowDamage(int percent) {
    constexpr int DAMAGE = 22274;
    constexpr float DELAY = 0.5f, SECONDS_OF_FALL = 1.5f;
    MyDamagedText->SetAddFrontEndString(GetMsg(DAMAGE) + " ", "%");
    MyDamagedText->SetAnimationText(0, percent, COUNTING_SPEED, false, false, DELAY);
    int left = UserData::sSelectGuildPVPUserData->nAllTotalHPGauge;
    // Adding the damage back gives the health before the attack. With 70 left and 20 dealt, both
    // gauges start at 0.9; then RemainHPSlider falls to 0.7 while DamagedSlider stays, so the gap
    // between them is the loss. The cast comes before the division, so no fraction is cut off.
    for (auto& gauge : {DamagedSlider, RemainHPSlider})
        SetUI_Slider(gauge, static_cast<float>(left + percent) / 100);
    StartRoutine(UnitHPGaugeRoutine(DELAY, SECONDS_OF_FALL, RemainHPSlider, static_cast<float>(left) / 100));
    SetUI_ActiveSelf(DamagedSliderEffect, false);
    // An attack without damage leaves the effect hidden; otherwise it appears just as the gauge
    // begins to fall.
    if (percent > 0) StartRoutine(ActiveRoutine(DELAY, true, DamagedSliderEffect));
}

void ZiVuriPopup_GuildPVP_Result::ShowPoints(NumberAction& text, const Ptr<ListInventoryDatas>& rewards) {
    // Equal to the 0.5 seconds of delay plus the 1.5 of falling in ShowDamage, so the points start
    // to count when the gauge has come to rest. Change them together.
    constexpr float DELAY = 2;
    int points = 0;
    // Only guild points are added up: entries of 30 and 20 beside 500 of another item make 50. An
    // empty list counts to 0.
    for (auto& reward : rewards->Datas)
        if (reward->ItemID == _tagITEMID::GUILDPOINT) points += reward->Amount;
    text.SetAnimationText(0, points, COUNTING_SPEED, false, true, DELAY);
}

void ZiVuriPopup_GuildPVP_Result::ShowFirstAttacker() {
    auto deck =
        UserData::sMyGuildPVPUserData->mGuildPVPDeckData->GetData(_tagDEFAULT::GUILD_PVP_ATTACK_DECK_INDEX);
    // Slots are tried in order, and a serial without a hero in the store is passed over, so an
    // empty first slot does no harm. If no slot has a hero, the portrait is not touched.
    for (int serial : deck->aSlotHeroHSN)
        if (auto hero = UserData::dHeroDatas->GetData(serial)) return m_hero->Show(hero);
}
