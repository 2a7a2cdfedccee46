/*
 * Lists the chapters of an event as cards and plays the one tapped. OnSet reads two lists that
 * match by place, story ids and picture names, and the card list fills one cell for each story. A
 * card finds out whether it is locked by comparing its place with the event's nFlow.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/story/archive/StoryArchive.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

class SlotStoryCard : public Component {
public:
    void SetCardData(int idx, int storyIdx, int storyLength, const std::string& sBGName);

protected:
    void OnClickSlot();

    Ref<Object> Lock;
    Ref<Label> TitleText, NumText;
    Ref<Image> BG;

private:
    // With nFlow at 2, places 0 and 1 are open and place 2 is locked; at 0 even the first is.
    bool IsLocked() const { return UserData::sEventGachaData->nFlow <= m_sSlotIndex; }

    int m_sSlotIndex = 0, m_sStoryIndex = 0;
};

COMPONENT(SlotStoryCard, Component) FIELDS(Lock, TitleText, NumText, BG) HANDLERS(OnClickSlot);

void SlotStoryCard::SetCardData(int idx, int storyIdx, int storyLength, const std::string& sBGName) {
    constexpr int CHAPTER = 21567, LAST_CHAPTER = 21568;
    m_sSlotIndex = idx;
    m_sStoryIndex = storyIdx;
    // The story's id is also the id of the message with its title.
    SetUI_Text(TitleText, GetMsg(storyIdx));
    // Places count from 0, chapters from 1. Of three cards the first two are numbered 1 and 2, and
    // the third gets the text for the last chapter.
    SetUI_Text(NumText, idx < storyLength - 1 ? GetMsg(CHAPTER, {idx + 1}) : GetMsg(LAST_CHAPTER));
    SetUI_ImageEnabled(BG, ResManager::GetResSprite(sBGName));
    SetUI_ActiveSelf(Lock, IsLocked());
}

void SlotStoryCard::OnClickSlot() {
    constexpr int NOT_BEGUN = 21569, FINISH_CHAPTER = 21570;
    // The lock is worked out again on each tap, so it counts even if nFlow has changed since the
    // card was filled.
    if (!IsLocked()) return StoryArchive::Play(m_sStoryIndex);
    // The place, counted from 0, equals the number of the chapter before it, counted from 1: place
    // 2 asks for chapter 2. Place 0 has none before it.
    Tell(m_sSlotIndex == 0 ? GetMsg(NOT_BEGUN) : GetMsg(FINISH_CHAPTER, {m_sSlotIndex}));
}

/// The chapters of an event's story. Opened with a list of their stories, and one of their pictures.
class ZiVuriPopup_EventStory : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<CardList> m_ScrollRect;
};

COMPONENT(ZiVuriPopup_EventStory, MenuScene) FIELDS(m_ScrollRect) NEEDS(m_ScrollRect);

void ZiVuriPopup_EventStory::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    List stories = Param(data, 0, List()), pictures = Param(data, 1, List());
    int count = static_cast<int>(stories.size());
    // Copies the lists and the count, so that cells can still be filled after OnSet has returned.
    m_ScrollRect->Show(count, [=](Object& cell, int place) {
        std::string picture = place < std::ssize(pictures) ? pictures[place].As<std::string>() : "";
        cell.Get<SlotStoryCard>()->SetCardData(place, stories[place].As<int>(), count, picture);
    });
}
