/*
 * Runs a conversation as one routine that draws a row, waits for a touch and follows the row's
 * link until a row links to itself. Touches and the routine meet in m_isWait: Play clears it when
 * a row is complete, and OnClickNext sets it again to let Play go on. Each row seats the heroes
 * first, because the time they need delays the words. Reaching the end, a missing row and the skip
 * button all lead to FinishStory, which lets the heroes leave, closes the popup and calls the
 * handler.
 */
#include "battle/flow/InGameManager.h"
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AppState.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/MenuScene.h"
#include "menus/story/StorySide.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Plays a conversation of `DataMain_Story`, row by row. It is opened with `List{first row, is in a battle,
/// CallbackValue<> for its end, stage}`; the last two may be missing.
class ZiVuriPopup_Story : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnKeyBack() override { OnSkipButton(); }

protected:
    void OnClickNext();
    void OnSkipButton();

    Ref<StorySide> m_Left, m_Right;
    Ref<Image> m_MainBG, m_CutScene;
    Ref<Object> m_TitlePanel, m_CutScenePanel, m_fadeInOutPanel, m_StageNameBG;
    Ref<Label> m_Caption, m_fadeInOutText, m_ChapterText, m_TitleText, m_StageNameText;

private:
    using Row = DataMain_Story::Row;
    // Values of the type column. REDIRECT has an effect only on the row with which the story is
    // opened.
    enum Kind { EMPHASISED = 1, FADING_TEXT = 95, TITLE = 96, REDIRECT = 97, CAPTION = 98, LAST_TITLE = 99 };
    static bool IsTitle(const Row& row) { return row.type == TITLE || row.type == LAST_TITLE; }

    Routine Play(int index);
    float DrawStory(const Row& row);
    float SeatHeroes(const Row& row);
    void DrawLine(const Row& row, float delay);
    void DrawTitle(const Row& row);
    void DrawOverlays(const Row& row);
    std::array<Ref<Graphic>, 3> Overlays() const { return {m_CutScene, m_Caption, m_fadeInOutText}; }
    Routine FinishStory();

    Ptr<CallbackValue<>> m_ClickHandler;
    Ptr<const DataStage_StageBase::groupData> m_stage;
    Ptr<RunningRoutine> m_playing;
    bool m_isInGame = true;
    bool m_isWait = true;  // while a row comes or goes
    bool m_isFinish = false;
    bool m_hasBegun = false;  // the first heroes have come in
    bool m_slides = true;     // as the row that is shown says
};

COMPONENT(ZiVuriPopup_Story, MenuScene)
FIELDS(m_Left, m_Right, m_MainBG, m_CutScene, m_TitlePanel, m_CutScenePanel, m_fadeInOutPanel, m_StageNameBG,
       m_Caption, m_fadeInOutText, m_ChapterText, m_TitleText, m_StageNameText)
HANDLERS(OnClickNext, OnSkipButton)
NEEDS(m_Left, m_Right, m_MainBG, m_TitlePanel, m_CutScenePanel, m_fadeInOutPanel, m_StageNameBG);

static constexpr float STORY_FADE_SECONDS = 0.5f;

void ZiVuriPopup_Story::OnEnable() {
    MenuScene::OnEnable();
    Clock::SetTimeScale(1);
    SSSceneManager::StartMotionFade(GetObject().Name(), STORY_FADE_SECONDS);
}

void ZiVuriPopup_Story::OnDisable() {
    MenuScene::OnDisable();
    // While the program shuts down, the scene manager may already be gone.
    if (isShuttingDown() || !SSSceneManager::Instance()) return;
    SSSceneManager::StartMotionFade(GetObject().Name(), 0.8f);
    AudioController::StopLastVoice();
}

void ZiVuriPopup_Story::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    int index = Param(data, 0, 0);
    m_isInGame = Param(data, 1, true);
    m_ClickHandler = Param(data, 2, Ptr<CallbackValue<>>());
    m_stage = FindRowOf<DataStage_StageBase>(Param(data, 3, 0));
    SetUI_ImageEnabled(m_MainBG, nullptr);
    for (auto& panel : {m_TitlePanel, m_StageNameBG}) panel->SetActive(false);
    // The state of an earlier conversation must not carry over if the popup is set again.
    m_isFinish = m_hasBegun = false;
    m_isWait = true;
    for (auto& side : {m_Left, m_Right}) side->Clear();

    if (auto first = FindRowOf<DataMain_Story>(index)) {
        // The stage's name comes from the first row given, so it is read before a redirect
        // replaces the index.
        if (m_stage && first->excelData.L_Script > 0)
            SetUI_Text(m_StageNameText, GetMsg(first->excelData.L_Script));
        // Followed once: the row that the link names is played whatever its type.
        if (first->excelData.type == REDIRECT) index = first->excelData.link;
    }
    SetUI_StopCoroutine(m_playing);
    m_playing = StartRoutine(Play(index));
}

Routine ZiVuriPopup_Story::Play(int index) {
    constexpr float PAUSE = 0.1f, TITLE_SECONDS = 2;
    while (true) {
        co_await Seconds(PAUSE);
        // A story that breaks off ends like any other: a battle may wait for that.
        auto found = FindRowOf<DataMain_Story>(index);
        if (!found) {
            LogWarning("*** Error ZiVuriPopup_Story has no row " + std::to_string(index));
            break;
        }
        const Row& row = found->excelData;
        float delay = DrawStory(row);
        // A title stays for two seconds and goes on by itself. Other rows wait here only until the
        // heroes have arrived.
        co_await Seconds(IsTitle(row) ? TITLE_SECONDS : delay);

        m_hasBegun |= !IsTitle(row);
        // For a title this is true and the loop below ends at once. For any other row it turns
        // false, which lets touches through, and the loop runs until OnClickNext sets it.
        m_isWait = IsTitle(row);
        while (!m_isWait) co_await NextFrame();
        // Pictures and words on black fade out before the next row is drawn; a caption without a
        // picture does not hold up the story.
        if (!row.image.empty() || row.type == FADING_TEXT) {
            for (auto& shown : Overlays()) StartRoutine(FadeOutRoutine(0, STORY_FADE_SECONDS, shown));
            co_await Seconds(STORY_FADE_SECONDS);
        }
        // The last row links to itself: with 100 linking to 101 and 101 to 101, the story ends
        // after 101 has been shown.
        if (row.link == index) break;
        index = row.link;
    }
    StartRoutine(FinishStory());
}

void ZiVuriPopup_Story::OnClickNext() {
    if (m_isWait || m_isFinish) return;
    m_isWait = true;
    // Both sides are always asked. If one was still typing, its true turns m_isWait back to false:
    // the text is completed and the row stays. The next touch finds nothing left to type, and Play
    // goes on.
    for (auto& side : {m_Left, m_Right}) m_isWait &= !side->FinishTyping();
}

void ZiVuriPopup_Story::OnSkipButton() {
    if (m_isFinish) return;
    // Play has to stop first, or it could draw another row while the heroes are leaving.
    SetUI_StopCoroutine(m_playing);
    StartRoutine(FinishStory());
}

/// The seconds until all of it is there.
float ZiVuriPopup_Story::DrawStory(const Row& row) {
    const std::string& ground = m_isInGame ? row.bg_ingame : row.bg;
    // A row without a background keeps the one that is already shown.
    if (!ground.empty()) SetUI_ImageEnabled(m_MainBG, ResManager::GetResSprite(ground));
    m_StageNameBG->SetActive(m_stage && !IsTitle(row));
    // Hidden even when another title follows, so that showing it again restarts its tweens.
    m_TitlePanel->SetActive(false);

    // Must come before the line, which waits for this delay so that nobody speaks while still
    // sliding in.
    float delay = SeatHeroes(row);
    IsTitle(row) ? DrawTitle(row) : DrawLine(row, delay);
    DrawOverlays(row);
    if (auto battle = InGameManager::Instance()) battle->EnableBlackBG(false);
    return delay;
}

float ZiVuriPopup_Story::SeatHeroes(const Row& row) {
    m_slides = row.no_slide_on_off == 0;
    int newcomers = m_Left->Seat(row.L_hero, m_slides) + m_Right->Seat(row.R_hero, m_slides);
    // Slides run side by side, so one or two newcomers take 0.6 seconds, a little more than the
    // slide itself. Without slides it is 0.2 for one and 0.4 for two.
    return m_slides && newcomers > 0 ? 0.6f : 0.2f * static_cast<float>(newcomers);
}

void ZiVuriPopup_Story::DrawLine(const Row& row, float delay) {
    // If both sides have a text, the left one speaks and the right one's is not shown. With
    // neither, both sides stay as they were.
    bool isLeft = row.L_Script > 0;
    if (!isLeft && row.R_Script < 1) return;
    StorySide::Line line{isLeft ? row.L_Script : row.R_Script, isLeft ? row.L_face : row.R_face,
                         row.type == EMPHASISED, row.type != CAPTION};
    (isLeft ? m_Right : m_Left)->FallSilent(delay);
    (isLeft ? m_Left : m_Right)->Speak(line, delay);
}

void ZiVuriPopup_Story::DrawTitle(const Row& row) {
    constexpr int CHAPTER = 90099;
    // The chapter line needs the area and the stage number, so it is hidden for a story without a
    // known area.
    auto area = AreaOfStage(m_stage);
    SetUI_ActiveSelf(m_ChapterText, static_cast<bool>(area));
    if (area)
        SetUI_Text(m_ChapterText, GetMsg(CHAPTER, {area->excelData.ui_area_id, m_stage->excelData.stage}));
    SetUI_Text(m_TitleText, GetMsg(row.L_Script));
    m_TitlePanel->SetActive(true);  // its tweens play whenever it is shown
}

/// What lies over the heroes: a picture, a caption, words on black.
void ZiVuriPopup_Story::DrawOverlays(const Row& row) {
    // Words on black take precedence: a row of that type with both a text and an image shows only
    // the text.
    bool hasFadingText = row.type == FADING_TEXT && row.L_Script > 0;
    bool hasPicture = !row.image.empty() && !hasFadingText;
    bool hasCaption = row.type == CAPTION && row.L_Script > 0;
    // DrawLine has already run for this row, so this also takes back a line that it has just
    // started.
    if (hasPicture || hasFadingText || IsTitle(row))
        for (auto& side : {m_Left, m_Right}) side->HideWords();
    m_CutScenePanel->SetActive(hasPicture);
    m_fadeInOutPanel->SetActive(hasFadingText);
    SetUI_ActiveSelf(m_Caption, hasCaption);

    if (hasPicture) SetUI_ImageEnabled(m_CutScene, ResManager::GetResSprite(row.image));
    if (hasCaption || hasFadingText)
        SetUI_Text(hasCaption ? m_Caption : m_fadeInOutText, GetMsg(row.L_Script));
    // All three fade in, because the row before may have faded all three out.
    for (auto& shown : Overlays()) StartRoutine(FadeInRoutine(0, STORY_FADE_SECONDS, shown));
}

Routine ZiVuriPopup_Story::FinishStory() {
    // Set before the first wait, so that touches and further skips are ignored during the exit.
    m_isFinish = true;
    for (auto& panel : {m_StageNameBG, m_CutScenePanel, m_fadeInOutPanel}) panel->SetActive(false);
    SetUI_ActiveSelf(m_Caption, false);
    // Heroes slide out only if the row shown allows it and a row other than a title has been
    // completed. A skip before that makes them vanish at once.
    bool slides = m_slides && m_hasBegun;
    m_Left->Leave(slides);
    m_Right->Leave(slides);
    // A slide out starts after 0.2 seconds and takes 0.4, so it is over before the popup closes.
    co_await Seconds(slides ? 0.8f : 0.3f);
    // Taken out of the member before closing, so it is called once at most. It runs after Close,
    // and a handler that opens the next story cannot have its own callback overwritten here.
    Ptr<CallbackValue<>> handler = std::exchange(m_ClickHandler, nullptr);
    Close();
    if (handler) handler->call();
}
