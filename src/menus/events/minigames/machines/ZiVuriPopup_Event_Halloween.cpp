/*
 * Adds a story and a way into a dungeon to the luck machine. MakeList lets the base class draw
 * first, then swaps the start button for the draw button once nFlow in the stored record has left
 * 0. Starting the machine and going on to the next turn send the same request, and its successful
 * reply tells the chapter of the turn that the record then holds. IsDungeonOpen alone decides the
 * picture, the balloon and the red dot, while the shortcut asks the area's gate instead.
 */
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/events/minigames/machines/ZiVuriPopup_Event_LuckMachine.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/Replies.h"
#include "net/NetworkManager.h"
#include "net/requests/event/EventGames.h"
#include "net/requests/event/Shortcuts.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageStore.h"
#include "util/event/GameRules.h"

/// The luck machine with a story: each turn begins with a chapter of it.
class ZiVuriPopup_Event_Halloween : public ZiVuriPopup_Event_LuckMachine {
public:
    ZiVuriPopup_Event_Halloween()
        : ZiVuriPopup_Event_LuckMachine(_tagGMEVENT_TYPE::EVENTPAGE_EVENTGACHA_STORY) {}
    void OnCreate() override {
        // This reply follows the start button, the confirmed next button and the request the base
        // class sends by itself for an emptied turn, so a chapter is told in all three cases.
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_EventGachaNext,
                  &ZiVuriPopup_Event_Halloween::TellChapter);
    }

protected:
    void MakeList() override;
    void OnButtonRewardInfo() override {
        SSSceneManager::PopUp("ZiVuriPopup_LuckyMachineInfo", List{DESCRIPTION});
    }
    void OnButtonStart() { NetworkManager::SendPacket_EventGachaNext(eGMEventType); }
    void OnButtonStory();
    void OnButtonShortCut();

    Ref<Object> m_GachaStartButton, m_GachaButton, m_ShortCutRedDot, m_DungeonImg, m_DungeonBalloonImg;

private:
    static constexpr int DESCRIPTION = 21571, EVENT_AREA = 90003, CHAPTERS = 6;
    // Chapter 1 gives 6512100 and chapter 6 gives 6512600.
    static int StoryOf(int chapter) { return 6512000 + 100 * chapter; }
    static bool IsDungeonOpen();  // and has entries left today
    void TellChapter();
};

COMPONENT(ZiVuriPopup_Event_Halloween, ZiVuriPopup_Event_LuckMachine)
FIELDS(m_GachaStartButton, m_GachaButton, m_ShortCutRedDot, m_DungeonImg, m_DungeonBalloonImg)
HANDLERS(OnButtonStart, OnButtonStory, OnButtonShortCut)
NEEDS(m_GachaStartButton, m_GachaButton, m_ShortCutRedDot, m_DungeonImg, m_DungeonBalloonImg);

void ZiVuriPopup_Event_Halloween::MakeList() {
    // Has to run first: it works out m_nRemainGachaCount and sets the state of the draw buttons,
    // part of which is changed below.
    ZiVuriPopup_Event_LuckMachine::MakeList();
    bool hasBegun = UserData::sEventGachaData->nFlow != 0;
    m_GachaStartButton->SetActive(!hasBegun);
    m_GachaButton->SetActive(hasBegun);
    // The base hides this button when fewer than two draws are possible. Here it stays visible,
    // but still cannot be pressed, since the base has locked it.
    UtilFunction::SetUI_ActiveSelf(m_GachaButton10, true);
    // With no draw possible the base has labelled it with 0, so it names the largest number
    // instead. With one possible the label stays at 1.
    if (m_nRemainGachaCount == 0) ShowDrawCount(m_GachaButton10, LuckPool::MOST_AT_ONCE);

    bool isOpen = IsDungeonOpen();
    m_DungeonImg->SetActive(!isOpen);
    m_DungeonBalloonImg->SetActive(isOpen);
    m_ShortCutRedDot->SetActive(isOpen);
}

bool ZiVuriPopup_Event_Halloween::IsDungeonOpen() {
    auto area = FindRowOf<DataStage_AreaBase>(EVENT_AREA);
    // Both area rows must exist and the root area must be unlocked before events or entries are
    // looked at.
    if (!area || !FindRowOf<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX) ||
        LobbyGates::IsAreaLocked(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX))
        return false;
    // The area's row alone does not open it: an event of this type that carries the area as its
    // first value must be active.
    if (!UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, EVENT_AREA))
        return false;
    int eachDay = area->excelData.rift_enter_count;
    // A limit below 1 means no limit, and then the tickets are not looked at. With a limit of 3,
    // two entries leave it open and the third closes it.
    return eachDay < 1 ||
           UserData::dSpecialDungeonTicketDatas->GetData(area->excelData.area_group)->nEnterCount < eachDay;
}

void ZiVuriPopup_Event_Halloween::TellChapter() {
    // A record still at 0 tells chapter 1. Turns beyond the sixth chapter go on without a story.
    int chapter = std::max(1, UserData::sEventGachaData->nFlow);
    if (chapter <= CHAPTERS)
        SSSceneManager::PopUp("ZiVuriPopup_Story", List{StoryOf(chapter), false, Value(), 0});
}

void ZiVuriPopup_Event_Halloween::OnButtonStory() {
    List stories, grounds;
    // The two lists run side by side: entry 0 of each belongs to chapter 1.
    for (int chapter = 1; chapter <= CHAPTERS; ++chapter) {
        stories.push_back(StoryOf(chapter));
        grounds.push_back(Format("event2_story_list{0}", chapter));
    }
    SSSceneManager::PopUp("ZiVuriPopup_EventStory", List{stories, grounds});
}

void ZiVuriPopup_Event_Halloween::OnButtonShortCut() {
    // Tests the gate only, so used-up entries hide the red dot but do not stop the shortcut.
    if (!LobbyGates::PassesArea(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX)) return;
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Event");
    // Chosen before the move, so that it is already set when the dungeon list opens.
    PreLocalStatus::g_SelectStageInfo->m_RiftDungeonCurrentTabMenu = _tagDUNGEON_TYPE::Speacial;
    NetworkManager::MoveShortcut("ZiVuriScreen_DungeonList", EVENT_AREA);
}
