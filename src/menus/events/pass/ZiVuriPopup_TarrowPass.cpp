/*
 * Shows the season pass page and checks on each update whether the season's event data is still
 * there; once it is gone, a message appears and the popup closes.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "menus/events/EventPage.h"
#include "menus/shared/MenuScene.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "ui/popups/Ask.h"

/// The frame around the season pass. When the season ends, it says so and closes.
class ZiVuriPopup_TarrowPass : public MenuScene {
public:
    void OnUpdate() override {
        constexpr int SEASON_IS_OVER = 21721;
        if (!IsAnimEnded || isViewFinishEventPopup || UserData::lGMEventDatas->GetTarrowPassGMEventData())
            return;
        // Set before the message opens, so that later updates return early and do not open it
        // again.
        isViewFinishEventPopup = true;
        Tell(this, ResManagerMessage::GetMsg(SEASON_IS_OVER), [this] { Close(); });
    }

protected:
    void Draw() override { m_Page->Show(); }

    Ref<EventPage> m_Page;

private:
    bool isViewFinishEventPopup = false;
};

COMPONENT(ZiVuriPopup_TarrowPass, MenuScene) FIELDS(m_Page) NEEDS(m_Page);
