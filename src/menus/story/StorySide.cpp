/*
 * Moves and lights one speaker of a conversation and times the words in the bubble. Seat puts a
 * hero in place and tells whether a new one has come, so that the caller can work out a delay for
 * Speak and FallSilent. Speech and slides each run as a routine whose handle is kept, and a new
 * one stops the one before. The side remembers whether it was speaking, so it steps forward or
 * back only when that changes.
 */
#include "menus/story/StorySide.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"
#include "state/hero/HeroData.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

COMPONENT(StorySide, Component)
FIELDS(m_Hero, m_Portrait, m_HeroNameBG, m_StoryPanel, m_Emphasis, m_StoryTail, m_HeroName, m_Story,
       m_outwards)
NEEDS(m_Hero, m_Portrait, m_HeroNameBG, m_StoryPanel, m_Story);

static constexpr float SLIDE_WIDTH = 850, SLIDE_SECONDS = 0.4f;

// Sets the same grey on all pictures of the hero but keeps each one's alpha, so transparent parts
// stay transparent.
static void TintSpeaker(Object& hero, float light) {
    for (auto& picture : hero.FindAllIn<Graphic>())
        picture->SetColor({light, light, light, picture->GetColor().a});
}

void StorySide::Clear() {
    Seat(0, false);
    HideWords();
}

bool StorySide::Seat(int heroID, bool slides) {
    auto row = heroID > 0 ? FindRowOf<DataHero_HeroBase>(heroID) : nullptr;
    // An unknown hero counts as nobody: the place is emptied and the result is false.
    if (!row) heroID = 0;
    m_Hero->SetActive(heroID > 0);
    // The same hero again neither slides nor loses his words. Replacing 5 by 5 gives false, 5 by 7
    // goes on.
    if (std::exchange(m_heroID, heroID) == heroID) return false;
    HideWords();
    m_wasSpeaking = false;
    if (!row) return false;

    auto hero = New<HeroData>();
    hero->HeroID = heroID;
    hero->heroBaseData = row;
    m_Portrait->Show(hero);
    TintSpeaker(*m_Hero, 1);
    SetUI_Text(m_HeroName, row->excelData.name);
    // The left side, with -1 outwards, starts at -850 and ends at 0. Without a slide both ends are
    // 0, which still stops an earlier move.
    Move(0, SLIDE_SECONDS, {slides ? m_outwards * SLIDE_WIDTH : 0, 0}, {0, 0});
    return true;
}

void StorySide::Speak(const Line& line, float delay) {
    TintSpeaker(*m_Hero, 1);
    // Only the first of several lines in a row steps forward; otherwise the hero would step again
    // with each line.
    if (!std::exchange(m_wasSpeaking, true)) Step(delay, true);
    SetUI_StopCoroutine(m_saying);
    m_saying = StartRoutine(Say(line, delay));
}

// Takes the line by value, because the caller's own is gone before the delay is over.
Routine StorySide::Say(Line line, float delay) {
    if (delay > 0) co_await Seconds(delay);
    m_HeroNameBG->SetActive(m_heroID > 0);
    m_StoryPanel->SetActive(true);
    SetUI_ActiveSelf(m_StoryTail, line.hasTail && m_heroID > 0);
    // It shakes whenever it is shown.
    SetUI_ActiveSelf(m_Emphasis, false);
    SetUI_ActiveSelf(m_Emphasis, line.isEmphasised);
    auto face = m_Portrait->Face();
    auto motion = ZP_Spine_Emotion_new::MotionOf(line.face);
    // An empty or unknown face leaves the portrait's expression as it is.
    if (face && !line.face.empty() && face->Has(motion, true)) face->SetFaceTalking(motion);
    m_Story->Say(ResManagerMessage::GetMsg(line.text));
    PlayStringBasedHeroVoice(std::to_string(line.text));
}

void StorySide::FallSilent(float delay) {
    constexpr float IN_THE_SHADE = 100 / 255.f;
    TintSpeaker(*m_Hero, IN_THE_SHADE);
    HideWords();
    if (std::exchange(m_wasSpeaking, false)) Step(delay, false);
}

void StorySide::HideWords() {
    // Stopped first, or a line still waiting for its delay would open the bubble again.
    SetUI_StopCoroutine(m_saying);
    FinishTyping();
    m_HeroNameBG->SetActive(false);
    m_StoryPanel->SetActive(false);
}

void StorySide::Leave(bool slides) {
    HideWords();
    if (!slides) return m_Hero->SetActive(false);
    Move(0.2f, SLIDE_SECONDS, {0, 0}, {m_outwards * SLIDE_WIDTH, 0});
}

bool StorySide::FinishTyping() {
    return m_Story->Finish();
}

/// After a slide that may still be under way.
void StorySide::Step(float delay, bool isForward) {
    // Forward on the left side is 10 along x and 10 along y, on the right side -10 and 10, so both
    // move towards the middle.
    float step = isForward ? 10 : -10;
    StartRoutine(MoveRoutine(delay, 0.2f, m_Hero, -m_outwards * step, step, 0, 0));
}

// MoveRoutine wants the distance and the start, not the end: from -850 to 0 becomes 850, starting
// at -850.
void StorySide::Move(float delay, float seconds, glm::vec2 from, glm::vec2 to) {
    SetUI_StopCoroutine(m_moving);
    m_moving =
        StartRoutine(MoveRoutine(delay, seconds, m_Hero, to.x - from.x, to.y - from.y, from.x, from.y));
}
