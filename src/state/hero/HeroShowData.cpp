/*
 * Fills a card's record from a hero or from another card, then derives what the card draws. Both
 * ways of filling end in FindBaseData, which looks up the table rows, sets fairy kind, monster
 * stars and skill level, and lets the screen's callback have the last word. Changes to HeroID,
 * Level or runes need another FindBaseData to show.
 */
#include "state/hero/HeroShowData.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "engine/base/Describe.h"
#include "engine/draw/Sprite.h"
#include "framework/Logging.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/hero/Fairy.h"
#include "util/hero/EffectRules.h"

DESCRIBE(HeroShowData, BASE(HeroData), LOCAL, slotSeqNo, CSN, nCardCustomValue, sHeroUnitData,
         sHeroAccountStat, isUpdateSlot, eAreaModeType, bDrawExpGague, bMaxLevelDrawLevel, isRedDot,
         isYellowDot, isEventIcon, markerValue, isRareFX, isPassDisable, useDisableSelectImg, isBossRaidEnemy,
         typeHeroTower, guildPvpHeroData, strSkillDesc, customHeroData, isFindBaseData, nSkillFairy,
         heroSkillLevelBase)

HeroShowData::HeroShowData() = default;
// Used by CloneImpl; it copies the pointers, so a clone shares runes and latent abilities, unlike
// a record filled by SetShowData.
HeroShowData::HeroShowData(const HeroShowData&) = default;
HeroShowData::~HeroShowData() = default;

HeroShowData::HeroShowData(const Ptr<HeroData>& newData) {
    SetShowData(newData);
}

HeroShowData::HeroShowData(const Ptr<HeroShowData>& newData) {
    SetShowData(newData);
}

void HeroShowData::SetShowData(const Ptr<HeroData>& newData) {
    // Set before the null test: an empty hero keeps the old contents but still asks for a redraw.
    isUpdateSlot = true;
    if (!newData) return;
    const HeroData& hero = *newData;
    UserCSN = hero.UserCSN;
    HSN = hero.HSN;
    HeroID = hero.HeroID;
    StarGrade = hero.StarGrade;
    Exp = hero.Exp;
    Level = hero.Level;
    Awaken = hero.Awaken;
    Lock = hero.Lock;
    HeroCostume = hero.HeroCostume;
    RequestMissionStatus = hero.RequestMissionStatus;
    SkillID = hero.SkillID;
    // Deep copies, so that a screen can try out other runes or abilities on the card without
    // changing the hero.
    dRuneDatas = CopyDeep(hero.dRuneDatas);
    dLatentAbilityDatas = CopyDeep(hero.dLatentAbilityDatas);
    dCompleteLatentAbilityDatas = CopyDeep(hero.dCompleteLatentAbilityDatas);
    nLatentAbilityQuestOffSetValue1 = hero.nLatentAbilityQuestOffSetValue1;
    nLatentAbilityQuestOffSetValue2 = hero.nLatentAbilityQuestOffSetValue2;
    // Must be copied although FindBaseData counts it, because the count is skipped when no
    // abilities are known.
    nLatentAbilityStarGrade = hero.nLatentAbilityStarGrade;
    sRuneSetTitle = hero.sRuneSetTitle;
    isNewItem = hero.isNewItem;
    // Has to come last, as it reads the HeroID, Level, runes and abilities copied above.
    FindBaseData();
}

void HeroShowData::SetShowData(const Ptr<HeroShowData>& newData) {
    if (!newData) {
        UtilFunction::LogWarning("*** Error, name=SlotHeroCard::SetShowData(), null");
        // Starts over with a fresh record, which puts the display settings back to their defaults;
        // that record is not null, so this happens once.
        return SetShowData(New<HeroShowData>());
    }
    const HeroShowData& shown = *newData;
    // The display settings go first, so that they are in place when the last call runs
    // customHeroData. That callback is not copied: the one already set here stays.
    slotSeqNo = shown.slotSeqNo;
    CSN = shown.CSN;
    nCardCustomValue = shown.nCardCustomValue;
    eAreaModeType = shown.eAreaModeType;
    bDrawExpGague = shown.bDrawExpGague;
    bMaxLevelDrawLevel = shown.bMaxLevelDrawLevel;
    isEventIcon = shown.isEventIcon;
    markerValue = shown.markerValue;
    isRareFX = shown.isRareFX;
    isPassDisable = shown.isPassDisable;
    isBossRaidEnemy = shown.isBossRaidEnemy;
    typeHeroTower = shown.typeHeroTower;
    guildPvpHeroData = shown.guildPvpHeroData;
    // The cast picks the overload for HeroData; without it this method would call itself without
    // end.
    SetShowData(Ptr<HeroData>(newData));
}

/// The skill at that level, or at its last one.
static auto SkillAtLevel(int firstID, int level) {
    constexpr int MOST_LEVELS = 1000;  // the level comes from the server, and a table may run in a circle
    auto skill = RowOf<DataHero_SkillBase>(firstID);
    // Level 3 follows nextskill twice; level 1 or below stays at the first skill.
    for (int reached = 1; skill && reached < std::min(level, MOST_LEVELS); ++reached) {
        // A row that names itself as the next is the last level, as is one whose next row does not
        // exist.
        if (skill->excelData.id == skill->excelData.nextskill) break;
        auto next = RowOf<DataHero_SkillBase>(skill->excelData.nextskill);
        if (!next) break;
        skill = next;
    }
    return skill;
}

void HeroShowData::FindBaseData() {
    HeroData::FindBaseData();
    nSkillFairy = static_cast<int>(FairyOf(heroBaseData));
    // Cleared first, so that a record changed to an unknown HeroID does not keep the former hero's
    // skill.
    heroSkillLevelBase = nullptr;
    if (heroBaseData) {
        isFindBaseData = true;
        // A hero that is not of type Player takes its stars from its level, which replaces a
        // StarGrade that was copied or set before.
        if (heroBaseData->heroType != DataHero_HeroBase::eHeroType::Player && Level > 0)
            StarGrade = UtilFunction::GetMonsterGrade(Level);
        heroSkillLevelBase = SkillAtLevel(heroBaseData->excelData.skill1, Level);
    }
    // Runs after all derived values are set, so it may override them, and runs even when no table
    // row was found.
    if (customHeroData) customHeroData(this);
    isUpdateSlot = true;
}

Ptr<Sprite> HeroShowData::GetStarGrade() const {
    // Latent stars win over ordinary ones, but if their picture is missing the ordinary stars are
    // drawn.
    if (nLatentAbilityStarGrade > 0)
        if (auto latent = ResManager::GetResSprite(Format("i_star{0}_b", nLatentAbilityStarGrade)))
            return latent;
    if (StarGrade < 1) return {};
    // Five stars give "i_star5", or "i_star5_a" once the hero has awoken.
    return ResManager::GetResSprite(Format(Awaken > 0 ? "i_star{0}_a" : "i_star{0}", StarGrade));
}

Ptr<HeroShowData> HeroShowData::OfKind(int heroID) {
    auto hero = New<HeroShowData>();
    hero->HeroID = heroID;
    hero->FindBaseData();
    // The row is known only after FindBaseData. With Level still 0, that call has not put monster
    // stars in place.
    if (hero->heroBaseData) hero->StarGrade = hero->heroBaseData->excelData.stargrade;
    return hero;
}
