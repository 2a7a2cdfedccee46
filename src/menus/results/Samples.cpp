/*
 * Opens the result screens with made-up battles. The helpers build teams, items, reports and
 * results from the heroes and inventory of the current player, and each SAMPLE packs them in the
 * order its screen reads them. The player's data must therefore be loaded. Some samples also write
 * to the shared g_SelectStageInfo, and their values stay there afterwards.
 */
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/results/battle/ResultHeroDeck.h"
#include "menus/results/battle/ZiVuriPopup_BattleResult.h"
#include "menus/results/report/BattleReports.h"
#include "menus/shared/Sample.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/arena/ReplayData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"

namespace {

/// So many of the player's heroes that still can rise, from that place among them on.
std::vector<Ptr<HeroData>> SampleTeam(int first, int count) {
    // `first` is counted down only by heroes that pass the tests before it: with 5, five suitable
    // heroes are skipped and the sixth is taken. With too few suitable heroes the team is shorter
    // than `count`, or empty.
    std::vector<Ptr<HeroData>> team;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->Level > 1 && !IsAtHighestLevel(*hero) && first-- <= 0 && std::ssize(team) < count)
            team.push_back(hero);
    return team;
}

Ptr<BattleReportData> SampleReport() {
    using enum _tagBattleReportType;
    auto report = New<BattleReportData>();
    // The own side takes the first five suitable heroes and the other the next three, so no hero
    // stands on both. The place starts again at 1 for each side.
    for (bool isOwn : {true, false})
        for (int place = 1; auto& hero : isOwn ? SampleTeam(0, 5) : SampleTeam(5, 3)) {
            auto unit = New<HeroReportData>();
            unit->m_nHRSN = BattleReportData::GetHeroReportSN(isOwn, hero->HSN);
            unit->m_nHeroID = hero->HeroID;
            // The amounts follow from hero and kind alone, so they are the same each time. They
            // shrink with the place: a base of 1000 gives 3000, 1500 and 1000 for places 1 to 3.
            for (auto kind : {Attack_Normal, Attack_Critical, Attack_Dot, Heal_Normal, Heal_Vampire})
                unit->AddBattleReport(kind,
                                      (hero->HeroID * static_cast<int>(kind) * 37 % 9000 + 400) * 3 / place);
            // The place moves on only here, after the amounts above have used it; the first hero
            // gets a buff value of 1, the second 2.
            unit->AddBattleReport(Buff, place++);
            unit->AddBattleReport(Debuff, 3);
            report->m_heroReportDatas.Set(unit->m_nHRSN, unit);
        }
    return report;
}

Ptr<ListInventoryDatas> SampleItems(std::initializer_list<std::pair<int, int>> amounts, int runes = 0) {
    auto items = New<ListInventoryDatas>();
    for (auto [id, amount] : amounts) {
        auto& item = items->Datas.emplace_back(New<InventoryData>());
        item->ItemID = id;
        item->Amount = amount;
        // Comes after ItemID is set, since the row is found by it.
        item->FindBaseData();
    }
    // `runes` counts down on runes only, and fewer are added if the player has fewer. They are
    // cloned, so the sample does not share the inventory's own objects.
    for (auto& [isn, item] : UserData::dInventoryDatas->Datas)
        if (item->Is(_tagITEMTYPE::RUNE) && runes-- > 0) items->Datas.push_back(item->Clone());
    return items;
}

Ptr<BattleResultData> SampleResult(_tagGAME_RESULT_TYPE outcome) {
    bool isWin = outcome == _tagGAME_RESULT_TYPE::WIN;
    auto result = New<BattleResultData>();
    result->eResult = outcome;
    result->nStageIndex = PreLocalStatus::g_SelectStageInfo->nStageIndex;
    // After a victory the earlier experience is 120 lower, which gives the screen a gain to show.
    result->nPrevUserExp = UserData::sCharacterData->PlayerExp - (isWin ? 120 : 0);
    result->nRecordEndTime = 61'234;
    for (size_t slot = 0; auto& hero : SampleTeam(0, 5)) {
        // The slot is raised right here, so in the lines below it is one more than the index:
        // `slot == 2` is the second hero.
        EndGameHeroUnitData& unit = *result->aMyHeroData->aUnitDatas[slot++];
        unit.nHSN = hero->HSN;
        unit.nUnitIndex = hero->HeroID;
        unit.nUnitStarGrade = hero->StarGrade;
        // On a victory the second hero went in one level lower and so has risen. SampleTeam takes
        // only heroes above level 1, which keeps this at 1 or more.
        unit.nUnitLevel = hero->Level - (isWin && slot == 2 ? 1 : 0);
        // On a victory all but the first hero gain 640.
        unit.nUnitExp = hero->Exp - (isWin && slot > 1 ? 640 : 0);
    }
    return result;
}

Ptr<StageClearGrade> SampleStars() {
    auto grade = New<StageClearGrade>();
    grade->nStageIndex = PreLocalStatus::g_SelectStageInfo->nStageIndex;
    grade->aLastClearStar = {1, 1, 0};
    return grade;
}

void ShowSampleResult(_tagGAME_RESULT_TYPE outcome) {
    using namespace _tagITEMID;
    bool isWin = outcome == _tagGAME_RESULT_TYPE::WIN;
    // Has to come first, as SampleResult and SampleStars both read the stage from here.
    PreLocalStatus::g_SelectStageInfo->nStageIndex = 100106;
    // The screen reads these by position, so unused places are filled with empty values. A defeat
    // still passes item lists, but empty ones.
    SSSceneManager::Screen(
        ZiVuriPopup_BattleResult::SCENE,
        List{SampleResult(outcome), isWin ? SampleItems({{SILVER, 1840}, {GEM, 2}}) : SampleItems({}),
             isWin ? SampleItems({{SILVER, 500}}, 2) : SampleItems({}), Value(), Value(), Value(),
             SampleStars(), isWin, false, 0, Value(), SampleReport()});
}

}  // namespace

SAMPLE(ResultOfVictory) {
    ShowSampleResult(_tagGAME_RESULT_TYPE::WIN);
}

SAMPLE(ResultOfDefeat) {
    ShowSampleResult(_tagGAME_RESULT_TYPE::LOSE);
}

SAMPLE(ResultInShort) {
    // The stage is not set here, so result and stars carry whichever one was selected last.
    SSSceneManager::PopUp("ZiVuriPopup_StageResult",
                          List{SampleResult(_tagGAME_RESULT_TYPE::WIN), SampleItems({}, 2),
                               SampleItems({{_tagITEMID::GEM, 5}}), SampleStars()});
}

SAMPLE(ReportOfBothSides) {
    ShowBattleReport(AreaModeType::PVPDungeon, SampleReport());
}

SAMPLE(RewardsOfARun) {
    auto rewards = New<RepeatWarListInventoryDatas>();
    // The popup is given its own list type, so only the entries are taken over: three items and up
    // to 17 runes.
    rewards->Datas =
        SampleItems({{_tagITEMID::SILVER, 48'200}, {_tagITEMID::GEM, 14}, {_tagITEMID::AP, 9}}, 17)->Datas;
    SSSceneManager::PopUp("ZiVuriPopup_RepeatWarRewardList",
                          List{rewards, 14, 14, 0, _tagREPEATWAR_STOP_TYPE::MAX_HERO_ONE, 100106});
}

SAMPLE(ResultOfAReplay) {
    auto fight = New<ReplayData>();
    fight->nArenaResult = _tagARENA_RESULT_TYPE::ATTACK_WIN;
    fight->sAttackerName = UserData::sCharacterData->Name;
    fight->sDefenderName = "Corwin";
    fight->nAttackerPoint = fight->nDefenderPoint = 1250;
    // The attacker gets the first suitable hero and the defender the second. front() needs a team
    // that is not empty, so the player must have at least two such heroes.
    for (int first = 0; auto& side : {fight->sAttackerHeroData, fight->sDefenderHeroData}) {
        Ptr<HeroData> hero = SampleTeam(first++, 1).front();
        side->mHeroDatas->Datas.Set(hero->HSN, hero);
        // The deck names its hero by HSN only, so the hero itself is stored in mHeroDatas too.
        side->sDeckData->aSlotHero[0].nSlotHSN = hero->HSN;
    }
    PreLocalStatus::g_SelectStageInfo->nStageIndex = _tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX;
    // The screen is opened without data, so the replay has to be in place before the call.
    PreLocalStatus::g_SelectStageInfo->sReplayData = fight;
    SSSceneManager::Screen("ZiVuriPopup_ReplayResult");
}
