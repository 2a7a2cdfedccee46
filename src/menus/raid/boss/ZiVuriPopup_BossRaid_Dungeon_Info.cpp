/*
 * Explains the enemies of a boss raid stage, one slot at a time. OnSet fixes the stage, collects
 * the slots that have an enemy, and picks the first slot and page to show. Draw then builds
 * everything from the stage and the chosen slot: rules, numbers and the skills of each phase. A
 * tap on an enemy and a change of tab both end in Redraw, so the stage, the slot and the list of
 * enemies are all the state there is.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/raid/DataRaid_RaidBoss_Info.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/raid/RaidChoices.h"
#include "menus/raid/RaidStages.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/BossRaidInfoSkillCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/hero/HeroShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/choices/UITabControl.h"
#include "util/hero/InstantHero.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

/// The enemies of a boss raid: its rules, and the numbers and skills of each. Opened with the enemy to show,
/// or none, and with the stage, or none for the chosen one.
class ZiVuriPopup_BossRaid_Dungeon_Info : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnTabValueChanged() { Redraw(); }

    Ref<RaidChoices> EnemyCardList;
    Ref<Image> m_portrait;
    Ref<Label> uiDescTitleText, uiBasicRuleText, uiInfoText;
    Ref<Label> uiMoveRange, uiHP, uiSpeed, uiAttack, uiDefense;
    Ref<Object> m_skills, m_phaseTitle, m_phaseNotice,
        m_skillCard;  // the list, and the templates of its rows
    Ref<ScrollView> m_PageSkillRect;

private:
    using Info = DataRaid_RaidBoss_Info::Row;
    // Slots count from 1, and the boss holds the first; the others are its companions.
    static constexpr int BOSS_SLOT = 1;

    const Info* InfoOf(int slot, int phase = 1) const;
    void DrawRules();
    void DrawNumbers(const Info& enemy);
    void MakePhaseSkillUI();

    int nCurStageIdx = 0, m_slot = BOSS_SLOT;
    std::vector<RaidChoices::Choice> m_enemies;  // by their slot
};

COMPONENT(ZiVuriPopup_BossRaid_Dungeon_Info, MenuScene)
FIELDS(EnemyCardList, m_portrait, uiDescTitleText, uiBasicRuleText, uiInfoText, uiMoveRange, uiHP, uiSpeed,
       uiAttack, uiDefense, m_skills, m_phaseTitle, m_phaseNotice, m_skillCard, m_PageSkillRect)
HANDLERS(OnTabValueChanged)
NEEDS(EnemyCardList, m_skills, m_phaseTitle, m_phaseNotice, m_skillCard, m_PageSkillRect);

const DataRaid_RaidBoss_Info::Row* ZiVuriPopup_BossRaid_Dungeon_Info::InfoOf(int slot, int phase) const {
    // Rows are keyed by stage, slot and phase, so nCurStageIdx must be set before the first call.
    auto info = DataRaid_RaidBoss_Info::Instance()->FindResource(nCurStageIdx, slot, phase);
    return info ? &info->excelData : nullptr;
}

void ZiVuriPopup_BossRaid_Dungeon_Info::OnSet(const Value& data) {
    constexpr int SLOTS = 6, RULES_PAGE = 0, NUMBERS_PAGE = 1;
    MenuScene::OnSet(data);
    auto wanted = Param<Ptr<HeroShowData>>(data, 0);
    nCurStageIdx = Param(data, 1, 0);
    // A stage of 0 or none falls back to the one chosen for play.
    if (nCurStageIdx == 0) nCurStageIdx = g_SelectStageInfo->nStageIndex;

    int wantedSlot = 0;
    m_enemies.clear();
    for (int slot = BOSS_SLOT; slot <= SLOTS; ++slot) {
        // Phase 1 decides whether a slot counts: without its row, or without the hero it names,
        // the slot gets no card.
        auto kind = InfoOf(slot) ? RowOf<DataHero_HeroBase>(InfoOf(slot)->raidboss_info_heroid) : nullptr;
        if (!kind) continue;
        m_enemies.push_back({slot, kind->excelData.name, kind->excelData.heroIcon});
        // If the same hero stands in several slots, the last of them wins.
        if (wanted && wanted->HeroID == kind->excelData.id) wantedSlot = slot;
    }
    // An enemy found in slot 3 opens slot 3 on the page of numbers. Without a match the first
    // listed slot opens on the rules, and with no enemies at all the slot is 0.
    m_slot = wantedSlot > 0 || m_enemies.empty() ? wantedSlot : m_enemies.front().key;
    // Selected last, so that a redraw caused by the change of tab already finds the slot and the
    // enemies.
    GetObject().Get<UITabControl>()->OnSelectTab(wantedSlot > 0 ? NUMBERS_PAGE : RULES_PAGE);
}

void ZiVuriPopup_BossRaid_Dungeon_Info::Draw() {
    EnemyCardList->Show(m_enemies, m_slot, Safe([this](int slot) {
                            // The slot is stored first, because Draw reads it again for the cards
                            // and for all that follows.
                            m_slot = slot;
                            Redraw();
                        }));
    // The cards are shown even when the slot has no row; the rest needs one, as its reference is
    // taken below.
    if (!InfoOf(m_slot)) return;
    // The portrait stays that of the stage's boss, whichever enemy is chosen.
    ShowBossPortrait(m_portrait, BossOfStage(nCurStageIdx));
    DrawRules();
    DrawNumbers(*InfoOf(m_slot));
    MakePhaseSkillUI();
}

void ZiVuriPopup_BossRaid_Dungeon_Info::DrawRules() {
    constexpr int ABOUT_BOSS = 93647, ABOUT_COMPANION = 93648;
    constexpr const char* ABOUT_SLOT[] = {"dungeon_info_2", "dungeon_info_3", "dungeon_info_4",
                                          "dungeon_info_5", "dungeon_info_6"};
    // The table has a column for each element, counted from 0, so element 1 reads column 0. The
    // cell holds the number of a message, and one that is not above 0 gives an empty text.
    auto text = [column = BossRaidMenus::ElementOfStage(nCurStageIdx) - 1](const char* key) {
        int message = ToInt(DataRaid_RaidBoss_Config::Instance()->GetResource(key, column));
        return message > 0 ? GetMsg(message) : "";
    };
    SetUI_Text(uiBasicRuleText, text("dungeon_info_1"));
    SetUI_Text(uiDescTitleText, GetMsg(m_slot == BOSS_SLOT ? ABOUT_BOSS : ABOUT_COMPANION));
    // Slot 1 reads dungeon_info_2 and slot 5 reads dungeon_info_6, because dungeon_info_1 holds
    // the basic rules. Slot 6 lies beyond the table and gets an empty text.
    SetUI_Text(uiInfoText, m_slot <= std::ssize(ABOUT_SLOT) ? text(ABOUT_SLOT[m_slot - 1]) : "");
}

void ZiVuriPopup_BossRaid_Dungeon_Info::DrawNumbers(const Info& enemy) {
    constexpr int BOUNDLESS = 93505;
    // The enemy is built as a monster of this stage at the level its row names, so that its
    // numbers come from the same kind of hero data as any other. The last argument tells the boss
    // from its companions.
    Ptr<HeroShowData> hero = EnemyLineUp::MakeMonster(StartPlan(nCurStageIdx, 0), enemy.raidboss_info_heroid,
                                                      enemy.raidboss_info_hero_lv, 1, m_slot == BOSS_SLOT);
    InstantHero numbers;
    // Must come before the getters below, which read what it works out from the hero.
    numbers.SetInstantHero(*hero, false, nullptr, nullptr, hero->sHeroUnitData.Get());
    // For a hero marked m_bossRaid a fixed text takes the place of the health. The other numbers
    // are given as the basic value together with the resulting one.
    SetUI_Text(uiHP, numbers.m_bossRaid ? GetMsg(BOUNDLESS)
                                        : AbilityValue(numbers.GetBasicHP(), numbers.GetMaxHP(false, false)));
    SetUI_Text(uiSpeed, AbilityValue(numbers.GetBasicTurnSpeed(), numbers.GetTurnSpeed()));
    SetUI_Text(uiAttack, AbilityValue(numbers.GetBasicAtk(), numbers.GetAtk()));
    SetUI_Text(uiDefense, AbilityValue(numbers.GetBasicDef(), numbers.GetDef()));
    SetUI_Text(uiMoveRange, AbilityValue(numbers.GetBasicMoveRange(), numbers.GetMoveRange()));
}

void ZiVuriPopup_BossRaid_Dungeon_Info::MakePhaseSkillUI() {
    constexpr int PHASES = 3;
    // Cleared first, or the rows of the enemy shown before would remain above the new ones.
    Cells::Clear(m_skills);
    // Titles, notices and skills share one counter, as they stand in one list made from three
    // templates. A phase with a title, a notice and four skills takes rows 0 to 5, and the next
    // begins at 6.
    int row = 0;
    auto addText = [&](const Ref<Object>& cell, const std::string& text) {
        Cells::Add(m_skills, cell, row++, [&](Object& added, int) { added.Get<Label>()->SetText(text); });
    };
    for (int phase = 1; phase <= PHASES; ++phase) {
        const Info* info = InfoOf(m_slot, phase);
        // A missing phase is passed over and the later ones are still tried.
        if (!info) continue;
        // A message number of 0 means that the phase has no title, and the notice follows the same
        // rule.
        if (info->raidboss_info_pattern_name > 0)
            addText(m_phaseTitle, GetMsg(info->raidboss_info_pattern_name, {phase}));
        if (info->raidboss_info_pattern_desc > 0)
            addText(m_phaseNotice, GetMsg(info->raidboss_info_pattern_desc));
        // Unused places among the four skills have no row and add no card, so no gaps appear.
        for (int skill : {info->raidboss_info_pattern_skill1, info->raidboss_info_pattern_skill2,
                          info->raidboss_info_pattern_skill3, info->raidboss_info_pattern_skill4})
            if (RowOf<DataHero_SkillBase>(skill))
                Cells::Add(m_skills, m_skillCard, row++, [=](Object& added, int) {
                    added.Get<BossRaidInfoSkillCard>()->SetCardData(skill);
                });
    }
    // Set after the rows are made, so that a new enemy's list does not open where the last one was
    // left.
    m_PageSkillRect->SetPosition({0, 1});
}
