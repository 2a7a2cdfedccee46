#include "engine/objects/ComponentClass.h"
#include "menus/adventure/stages/ZiVuriPopup_Event_StageClearPack.h"
#include "menus/events/EventPage.h"
#include "util/event/Packs.h"

/// The quests of a pack for clearing areas, as the page of its event.
class ZiVuriPopup_Event_StageClearPackNotice : public EventPage {
protected:
    void MakeList() override {
        bool isFirst = Type() == _tagEVENT_TYPE::EVENT_STAGECLEAR_PACK;
        m_Pack->SetStageClearPackMode(
            static_cast<int>((isFirst ? Packs::FIRST_STAGE_CLEAR : Packs::SECOND_STAGE_CLEAR).event));
        m_Pack->MakeList();
    }

    Ref<ZiVuriPopup_Event_StageClearPack> m_Pack;
};

COMPONENT(ZiVuriPopup_Event_StageClearPackNotice, EventPage) FIELDS(m_Pack) NEEDS(m_Pack);
