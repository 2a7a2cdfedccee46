#pragma once
#include "menus/events/EventPage.h"
#include "state/quest/PromotionMissionData.h"

class Image;
class Label;

/// Five days of gifts for a hero who has got the fifth or the sixth star.
class ZiVuriPopup_Event_PromotionMission : public EventPage {
public:
    void ShowMission(Ptr<PromotionMissionData> mission);

protected:
    void MakeList() override;
    int EndTime() const override { return m_sPromotionMissionData->ExpireTime; }

    Ref<Object> m_DayCard;  // the template
    Ref<Label> m_TitleText, m_TitleElementText, m_HeroName;
    Ref<Image> m_TitleElementIcon, m_HeroElement, m_HeroClass;

private:
    void ShowDays();

    Ptr<PromotionMissionData> m_sPromotionMissionData;
};
