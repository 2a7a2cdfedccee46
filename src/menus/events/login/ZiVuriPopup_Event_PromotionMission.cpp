/*
 * Shows a hero's promotion mission: the hero, a title for the kind of promotion, and a row of
 * daily gifts with stamps on those reached. `ShowMission` is the way in, as it stores the mission
 * that the rest reads. `MakeList` fills the heading from the hero's row and then calls `ShowDays`,
 * which takes the gifts from the mission's row.
 */
#include "menus/events/login/ZiVuriPopup_Event_PromotionMission.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/quest/DataQuest_Promotion_Mission.h"
#include "engine/base/Format.h"
#include "engine/motion/tweens/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/quest/PromotionMissionData.h"

COMPONENT(ZiVuriPopup_Event_PromotionMission, EventPage)
FIELDS(m_DayCard, m_TitleText, m_TitleElementText, m_HeroName, m_TitleElementIcon, m_HeroElement, m_HeroClass)
NEEDS(m_DayCard);

void ZiVuriPopup_Event_PromotionMission::ShowMission(Ptr<PromotionMissionData> mission) {
    // Both fields are set before `Show`, because the heading, the days and `EndTime` read them.
    // The mission must not be null: it is dereferenced on the next line.
    m_sPromotionMissionData = mission;
    m_nHeroID = mission->HeroID;
    Show();
}

void ZiVuriPopup_Event_PromotionMission::MakeList() {
    using namespace UtilFunction;
    using enum _tagPROMOTION_MISSION;
    constexpr int FIFTH_STAR = 21947, SIXTH_STAR = 21949, SIXTH_STAR_OF_ELEMENT = 21948, ELEMENT_NAMES = 100;
    auto hero = RowOf<DataHero_HeroBase>(m_nHeroID);
    // Without a row for the hero nothing is filled, the days included.
    if (!hero) return;
    auto& row = hero->excelData;
    SetUI_Text(m_HeroName, row.name);
    ShowHeroKindMarks(m_HeroElement, m_HeroClass, m_nHeroID);
    // The element's number picks both the picture and the name: element 3 gives the sprite i_pro_3
    // and message 103.
    SetUI_ImageEnabled(m_TitleElementIcon, ResManager::GetResSprite(Format("i_pro_{0}", row.elenemt)));
    SetUI_Text(m_TitleElementText, ResManagerMessage::GetMsg(ELEMENT_NAMES + row.elenemt));
    auto kind = static_cast<_tagPROMOTION_MISSION>(m_sPromotionMissionData->MissionID);
    // Every kind besides the two plain grades takes the title that speaks of an element.
    SetUI_Text(m_TitleText, ResManagerMessage::GetMsg(kind == GRADE5   ? FIFTH_STAR
                                                      : kind == GRADE6 ? SIXTH_STAR
                                                                       : SIXTH_STAR_OF_ELEMENT));
    ShowDays();
}

void ZiVuriPopup_Event_PromotionMission::ShowDays() {
    auto mission = RowOf<DataQuest_Promotion_Mission>(m_sPromotionMissionData->MissionID);
    if (!mission) return;
    int today = m_sPromotionMissionData->LoginCount;
    ShowCells(m_DayCard->Parent(), m_DayCard, mission->excelData.Gifts(),
              [=](Object& cell, auto& gift, int place) {
                  // Places count from 0 and days from 1.
                  int day = place + 1;
                  cell.Find("DayText")->Get<Label>()->SetText(EventQuests::DayText(day));
                  cell.FindIn<SlotItemCard>()->SetItem(gift.itemID, gift.count);
                  Ref<Object> stamp = cell.Find("Complete");
                  // With a `LoginCount` of 3, days 1 to 3 have a stamp and only the third one
                  // moves.
                  stamp->Get<Tween>()->SetEnabled(day == today);  // only today's comes down
                  // A stamp whose tween is off would keep whatever scale it was left with, so each
                  // is set back to full size.
                  stamp->SetScale(glm::vec3(1));
                  stamp->SetActive(day <= today);
              });
}
