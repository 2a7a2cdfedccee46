/*
 * Draws a best record as a card with title, result, grade, picture and the heroes who took part.
 * SetCardData stores the record and marks the card due; Draw then works from the stored copy and
 * leaves the hero slots to DrawDeck. HeroOfRecord builds the hero for a slot from the base table,
 * because the record holds no more than an id.
 */
#include "menus/social/records/SlotBestRecordCard.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/Card.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "state/hero/HeroShowData.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;

COMPONENT(SlotBestRecordCard, Card)
FIELDS(TitleText, RecordText, GradeText, GradeImage, BGImage, lSlotHeroCard, lSlotBossRaidScore);

Ptr<HeroShowData> HeroOfRecord(int heroID, AreaModeType mode) {
    auto kind = FindRowOf<DataHero_HeroBase>(heroID);
    if (!kind) return {};
    auto& row = kind->excelData;
    // The record has no awakening or skills of its own, so a fixed awakening of 1 and the four
    // skills of the base row are filled in before FindBaseData runs.
    auto hero = HeroShowData::OfKind(heroID);
    hero->Awaken = 1;
    hero->SkillID = {row.skill1, row.skill2, row.skill3, row.skill4};
    hero->eAreaModeType = mode;
    hero->FindBaseData();
    return hero;
}

void SlotBestRecordCard::SetCardData(const BestRecord& best) {
    m_best = best;
    MarkDue();
}

void SlotBestRecordCard::Draw() {
    bool isRaid = m_best.type == _tagUserInfoRecordType::BOSSRAID_DUNGEON;
    SetUI_Text(TitleText, m_best.title);
    SetUI_Text(RecordText, m_best.record);
    // For a raid the grade holds the name of a sprite, for other modes it is text. One of the two
    // widgets is therefore emptied.
    SetUI_Text(GradeText, isRaid ? "" : m_best.grade);
    SetUI_ImageEnabled(GradeImage, isRaid ? ResManager::GetResSprite(m_best.grade) : nullptr);
    SetUI_ImageEnabled(BGImage, m_best.picture.empty() ? nullptr : ResManager::GetResSprite(m_best.picture));
    DrawDeck();
}

void SlotBestRecordCard::DrawDeck() {
    bool isRaid = m_best.type == _tagUserInfoRecordType::BOSSRAID_DUNGEON;
    size_t slots = isRaid ? 6 : 5;
    for (size_t slot = 0; slot < lSlotHeroCard.size(); ++slot) {
        // A raid uses six slots and other modes five. Cells beyond that are hidden and get id 0,
        // without reading further into heroIDs.
        int heroID = slot < slots ? m_best.heroIDs[slot] : 0;
        SlotHeroCard& card = *lSlotHeroCard[slot];
        SetUI_ActiveSelf(&card, slot < slots);
        card.slotClickHandler = OnClickHeroHandler;
        // The hero in the first slot leads. Its id is captured by value, so the handler does not
        // depend on m_best later.
        card.slotLeaderHandler = [leader = m_best.heroIDs.front()](auto& hero) {
            return hero->HeroID == leader;
        };
        card.SetCardData(HeroOfRecord(heroID, AreaModeType::RuneDungeon));
        SetUI_Text(lSlotBossRaidScore.at(slot),
                   isRaid && heroID > 0 ? GetNumberComma(m_best.scores[slot]) : "");
    }
}
