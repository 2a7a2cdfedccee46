/*
 * Shows the game's modes as cards and leads into the one that is tapped. Each card runs a routine
 * of its own that reads its area's row and the shared user state again every few seconds, so
 * locks, tickets and notes follow changes made elsewhere. A tap on a locked card explains the
 * lock; on an open one it goes to the handler that the popup gave the card in `OnCreate`.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Routine.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/adventure/Modes.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/MenuScene.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "util/stage/Seasons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One mode: whether it is open, whether there is something to do there now, and the tickets for it.
class ZiVuriPopup_DungeonShortCut_Card : public Component {
public:
    void OnEnable() override { StartRoutine(UpdateCoroutine()); }

    std::function<void(const Adventure::Area&)> slotClickHandler;

protected:
    void OnClickSlotCard() {
        auto area = RowOf<DataStage_AreaBase>(nAreaIndex);
        if (!area || !slotClickHandler) return;
        // Only the lock counts here. A mode that is greyed because `CanEnterNow` says no, such as
        // a boss raid without tickets, still passes the tap on.
        Adventure::IsLocked(*area) ? Adventure::TellOfLock(*area) : slotClickHandler(*area);
    }

    int nAreaIndex = 0;
    float coroutineDuration = 3;  // seconds between two looks
    Ref<Label> m_areaName, m_descText;
    Ref<Object> m_lockImg, m_lockIcon, m_eventIcon, m_newImage, m_descBg;

private:
    Routine UpdateCoroutine() {
        // An index without a row ends the loop; the card then hides itself and looks no more.
        while (auto area = RowOf<DataStage_AreaBase>(nAreaIndex)) {
            UpdateCard(*area);
            // The wait is at least one second, so a duration of 0 does not make the card draw
            // without pause. The preset 3 stays 3.
            co_await RealSeconds(std::max(coroutineDuration, 1.f));
        }
        GetObject().SetActive(false);
    }

    void UpdateCard(const Adventure::Area& area);
};

/// All modes at a glance, over the world map.
class ZiVuriPopup_DungeonShortCut : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        for (auto& card : m_cardList)
            card->slotClickHandler = Safe([this](const Adventure::Area& area) {
                // Either check can end the tap, and then the popup stays open.
                if (Adventure::MustGoHome() || Adventure::TellIfSettled(area)) return;
                Close();
                Adventure::EnterMode(area);
            });
    }

protected:
    std::vector<Ref<ZiVuriPopup_DungeonShortCut_Card>> m_cardList;
};

COMPONENT(ZiVuriPopup_DungeonShortCut_Card, Component)
FIELDS(nAreaIndex, coroutineDuration, m_areaName, m_descText, m_lockImg, m_lockIcon, m_eventIcon, m_newImage,
       m_descBg)
HANDLERS(OnClickSlotCard) NEEDS(m_areaName);

COMPONENT(ZiVuriPopup_DungeonShortCut, MenuScene) FIELDS(m_cardList);

namespace {

// Tells whether there is something to do in a mode that is already unlocked. The labyrinth falls
// under the default: having no tickets does not grey it.
bool CanEnterNow(AreaModeType mode) {
    switch (mode) {
        case AreaModeType::RiftDungeon:
            return UserData::lGMEventDatas->GetSpecialDungeonDataAndTicket() ||
                   UserData::lRiftDungeonDatas->GetEventCount() > 0;
        case AreaModeType::PVPDungeon:
            return !checkArenaCalculate();
        case AreaModeType::BossRaidDungeon:
            return UserData::myUserInfo->MyPoint_BossRaidTicket > 0;
        default:
            return true;
    }
}

std::string NoteOnMode(AreaModeType mode) {
    constexpr int IS_COUNTED = 25032;
    // 2 tickets of 5 give "2/5". With none left the text is empty, and `UpdateCard` hides its
    // background too.
    auto tickets = [](int held, int most) { return held > 0 ? Format("{0}/{1}", held, most) : ""; };
    switch (mode) {
        case AreaModeType::PVPDungeon:
            return checkArenaCalculate() ? GetMsg(IS_COUNTED) : "";
        case AreaModeType::LabyrinthDungeon:
            return tickets(UserData::sTicketData->nLabyrinthTicket, Tuning("c_labyrinth_max_ticket"));
        case AreaModeType::BossRaidDungeon:
            return tickets(UserData::myUserInfo->MyPoint_BossRaidTicket, Tuning("c_bossraid_ticket_max"));
        default:
            return {};
    }
}

}  // namespace

void ZiVuriPopup_DungeonShortCut_Card::UpdateCard(const Adventure::Area& area) {
    AreaModeType mode = area.eAreaModeType;
    // A locked mode gets no note, and `CanEnterNow` is not asked. An open boss raid with 0 tickets
    // gets the grey name and `m_lockImg`, but not `m_lockIcon`.
    bool isOpen = !Adventure::IsLocked(area), canEnter = isOpen && CanEnterNow(mode);
    std::string note = isOpen ? NoteOnMode(mode) : "";
    m_areaName->SetText(Adventure::NameOf(area));
    m_areaName->SetColor(HexToColor(canEnter ? "#f1c057" : "#9b9b9b"));
    SetUI_ActiveSelf(m_lockImg, !canEnter);
    SetUI_ActiveSelf(m_lockIcon, !isOpen);
    SetUI_Text(m_descText, note);
    SetUI_ActiveSelf(m_descBg, !note.empty());
    SetUI_ActiveSelf(m_eventIcon, isOpen && mode == AreaModeType::AwakenDungeon &&
                                      UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::AWAKENDUNGEON_2X));
    SetUI_ActiveSelf(m_newImage, isOpen && Adventure::IsUnvisited(area));
}
