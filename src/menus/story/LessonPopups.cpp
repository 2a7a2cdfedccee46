// Pages that explain battles, one after the other. Each may point at a unit, a skill or a button.
#include "battle/field/PlayerBase.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_TutorialBE.h"
#include "data/quest/DataQuest_TutorialBE_New.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/ScreenSpace.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Typewriter.h"
#include "menus/story/UIStoryText.h"

using namespace UtilFunction;

/// What both forms share. They are opened with `List{first page}`.
class LessonPopup : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // The page number is the first entry of the data, and a missing one counts as 0. The call
        // goes to the derived form, which looks the number up in its own table.
        DrawTutorial(Param(data, 0, 0));
    }
    void OnEnable() override {
        MenuScene::OnEnable();
        // Whatever time scale was set before, the popup runs at normal speed.
        Clock::SetTimeScale(1);
    }
    void OnKeyBack() override { OnSkipButton(); }

protected:
    /// Closes the popup when there is no such page.
    virtual void DrawTutorial(int /*index*/) {}
    // The back key comes through here as well, so an override governs both ways out.
    virtual void OnSkipButton() { Close(); }
    /// The first touch completes a line that is still being typed, the second goes on.
    void NextStory() {
        // Does nothing until the page's waiting time is over. FinishTyping is asked first: if it
        // returns true, it has just completed the text and the page stays. Otherwise 0 as the next
        // page closes the popup, so no page can lead on to page 0.
        if (m_bNextEnable && !FinishTyping()) m_nextPage == 0 ? Close() : DrawTutorial(m_nextPage);
    }
    virtual bool FinishTyping() { return false; }

    // A template because each form has its own table, whose row types share the column names used
    // here.
    template <class Page>
    void BeginPage(const Page& page, bool keepsHighlight);

    Ref<Object> m_MaskPosition;  // the hole in the shade; without a size there is none
    Ref<Object> m_SkipBtn, m_LeftSkipPanel, m_RightSkipPanel;
    // False from BeginPage until the page's waiting time has passed; NextStory ignores touches
    // until then.
    bool m_bNextEnable = false;

    /// Of the player's team by its slot, of the enemy's by 10 and its slot; 9 is whose turn it is, and 19 the
    /// nearest enemy within his reach.
    static constexpr int WITHIN_REACH = 19;
    static Ref<PlayerBase> UnitOf(int code);

private:
    // Tries the unit, then the skill, then the button. A negative number or an empty name means
    // that the page does not point at that kind.
    std::optional<glm::vec2> PlaceOf(int hero, int skill, const std::string& button);
    Routine EnableNextBtn(float seconds) {
        co_await Seconds(seconds);
        m_bNextEnable = true;
    }

    int m_nextPage = 0;
    // Kept so that the next page can stop a wait that is still running.
    Ptr<RunningRoutine> m_waiting;
};
COMPONENT(LessonPopup, MenuScene)
FIELDS(m_MaskPosition, m_SkipBtn, m_LeftSkipPanel, m_RightSkipPanel)
HANDLERS(NextStory, OnSkipButton)
NEEDS(m_MaskPosition, m_SkipBtn, m_LeftSkipPanel, m_RightSkipPanel);

template <class Page>
void LessonPopup::BeginPage(const Page& page, bool keepsHighlight) {
    constexpr glm::vec2 USUAL_HOLE{300, 300};
    m_nextPage = page.BE_tuto_next;
    m_bNextEnable = false;
    // The page can change during a wait, for instance through FirstPage. The old timer would then
    // unlock the new page too early.
    SetUI_StopCoroutine(m_waiting);
    m_waiting = StartRoutine(EnableNextBtn(page.BE_pop_waiting_time));
    m_SkipBtn->SetParent(page.BE_skip_location != 0 ? m_LeftSkipPanel : m_RightSkipPanel);

    auto place = PlaceOf(page.BE_hero_mask, page.BE_skillslot_mask, page.BE_other_mask);
    // Without a place the hole is not moved, so a kept highlight stays where the page before had
    // put it.
    if (place) m_MaskPosition->SetWorldPosition(CalcPointScreenToWorld(m_MaskPosition, *place));
    glm::vec2 size{page.BE_mask_size_w, page.BE_mask_size_h};
    // One missing measure discards both: 0 by 200 becomes 300 by 300, or the hole's present size
    // when the highlight is kept.
    if (size.x == 0 || size.y == 0) size = keepsHighlight ? m_MaskPosition->Size() : USUAL_HOLE;
    // With neither a place nor a highlight to keep, the hole shrinks to nothing. The frame below
    // is switched by the resulting size, so this has to come first.
    m_MaskPosition->SetSize(place || keepsHighlight ? size : glm::vec2(0));
    m_MaskPosition->Find("Frame")->SetActive(m_MaskPosition->Size().x > 0);
}

Ref<PlayerBase> LessonPopup::UnitOf(int code) {
    constexpr int WHOSE_TURN = 9;
    auto units = PlayerManager::GetInstance();
    if (!units) return {};
    Ref<PlayerBase> current = units->GetCurrentTurnPlayer();
    if (code == WHOSE_TURN) return current;
    // Code 3 asks for the player's slot 3, code 12 for the enemy's slot 2. Code 19 must not get
    // here, or it would be read as the enemy's slot 9.
    if (code != WITHIN_REACH) return units->GetHeroBySlot(code < 10, code % 10);
    Ref<PlayerBase> nearest;
    auto distance = [&](auto& unit) { return MapManager::GetDistance(current->m_sCurHex, unit->m_sCurHex); };
    // Relies on the attackable marks that the map's hexes carry at this moment. The comparison is
    // strict, so of enemies at distances 3, 2 and 2 the first one at 2 is taken.
    for (auto& unit : PlayerManager::GetAllUnit())
        if (!unit->m_bPlayerTeam && unit->m_sCurHex->m_bAttackable &&
            (!nearest || distance(unit) < distance(nearest)))
            nearest = unit;
    return nearest;
}

/// From the bottom left of the screen; none outside of a battle.
std::optional<glm::vec2> LessonPopup::PlaceOf(int hero, int skill, const std::string& button) {
    constexpr glm::vec2 FEET_TO_CHEST{0, 50};
    Ref<Object> battle = Scenes::Find("ZiVuriPlay02");
    if (!battle) return {};
    // Slot 0 is a valid unit, so only negative numbers mean none. A unit that is wanted but not
    // found ends the search; skill and button are not tried in its stead.
    if (hero >= 0) {
        auto unit = UnitOf(hero);
        if (!unit) return {};
        Object& screen = *m_MaskPosition->Parent();
        // The canvas position counts from the middle, so half the screen is added. On a canvas of
        // 1280 by 720, a unit in the very middle gives 640, 360 and, raised to the chest, 640,
        // 410.
        return WorldToCanvasPosition(&screen, unit->GetObject().WorldPosition()) + screen.Size() / 2.f +
               FEET_TO_CHEST;
    }
    Ref<Object> target;
    // The button gets its turn only if no skill is asked for or the battle has no skill list. A
    // skill slot that is not in the list yields no place.
    if (Ref<Object> skills = battle->Find("SkillList"); skills && skill >= 0)
        target = skills->Find(Format("Skill_{0}", skill));
    else if (!button.empty())
        target = battle->Find(button);
    return target ? std::optional(CalcPointWorldToScreen(target, true)) : std::nullopt;
}

/// The help's pages: a card with a title, and perhaps a moving illustration.
class ZiVuriPopup_IngameTutorial : public LessonPopup {
public:
    // Checked on each update, so the text follows m_bNextEnable whether the timer or a new page
    // has changed it.
    void OnUpdate() override { SetUI_ActiveSelf(m_PlayText, !m_bNextEnable); }

protected:
    void DrawTutorial(int index) override {
        auto row = FindRowOf<DataQuest_TutorialBE>(index);
        if (!row) return Close();
        const auto& page = row->excelData;
        // Each page names the first one of its series, which is where FirstPage returns to.
        m_origin = page.BE_tuto_origin;
        m_DescCard->SetParent(page.BE_ui_location == 1 ? m_TopDescPanel : m_BottomDescPanel);
        SetUI_ImageEnabled(m_HeroIcon, ResManager::GetResSprite(page.BE_title_img));
        // The title holds the places for the numbers: "Moving {0}/{1}" on the second of five pages
        // becomes "Moving 2/5".
        SetUI_Text(m_TitleText, Format(page.BE_title_text, page.BE_tuto_cur_page, page.BE_tuto_max_page));
        m_DescText->Say(page.BE_desc_text);
        DrawIllustration(page);
        BeginPage(page, false);
    }

    /// One that the page before had, too, goes on.
    void DrawIllustration(const DataQuest_TutorialBE::Row& page) {
        // Dropped even if the picture stays, so OnUpdate no longer touches its PlayText and that
        // remains as the page before left it.
        m_PlayText = nullptr;
        // The first page builds its picture even when the name is the same, so going back to the
        // start plays it from the beginning.
        if (page.BE_tuto_cur_page != 1 && page.BE_pop_image_name == m_illustration) return;
        DestroyChild(m_CenterPanel);
        m_illustration = page.BE_pop_image_name;
        if (Ref<Object> made =
                m_illustration.empty() ? nullptr : Templates::Make(m_illustration, m_CenterPanel))
            m_PlayText = made->Find("PlayText");
    }

    bool FinishTyping() override { return m_DescText->Finish(); }
    // Works during the waiting time, too, and BeginPage then starts the wait of the first page.
    void FirstPage() { DrawTutorial(m_origin); }

    Ref<Object> m_CenterPanel, m_TopDescPanel, m_BottomDescPanel, m_DescCard;
    Ref<Image> m_HeroIcon;
    Ref<Label> m_TitleText;
    Ref<Typewriter> m_DescText;

private:
    int m_origin = 0;
    std::string m_illustration;
    Ref<Object> m_PlayText;  // shown until the player may go on
};
COMPONENT(ZiVuriPopup_IngameTutorial, LessonPopup)
FIELDS(m_CenterPanel, m_TopDescPanel, m_BottomDescPanel, m_DescCard, m_HeroIcon, m_TitleText, m_DescText)
HANDLERS(FirstPage)
NEEDS(m_CenterPanel, m_TopDescPanel, m_BottomDescPanel, m_DescCard, m_DescText);

/// What somebody tells a beginner in the middle of a battle.
class ZiVuriPopup_IngameTutorial_New : public LessonPopup {
protected:
    void DrawTutorial(int index) override {
        auto row = FindRowOf<DataQuest_TutorialBE_New>(index);
        if (!row) return Close();
        const auto& page = row->excelData;
        // Passes over the page without showing it. The call repeats the test, so several such
        // pages in a row are skipped until one can be shown or the chain ends with 0.
        if (page.BE_hero_mask == WITHIN_REACH && !UnitOf(WITHIN_REACH))  // it would speak of nobody
            return page.BE_tuto_next == 0 ? Close() : DrawTutorial(page.BE_tuto_next);
        BeginPage(page, page.BE_mask_Init_Pos != 0);
        // A page without words shows only its highlight, and the bubble is left alone.
        SetUI_ActiveSelf(storyTextUI, !page.BE_desc_text.empty());
        if (page.BE_desc_text.empty()) return;
        // The order matters: the size is measured from the text set here, and the position depends
        // on the size.
        storyTextUI->SetStoryText(page.BE_desc_text);
        storyTextUI->SetStoryImage(page.BE_hero_img, page.BE_hero_name, page.BE_arrow_onoff > 0);
        storyTextUI->SetStoryPanelSize();
        storyTextUI->SetStoryPosition(storyTextPanel, PointingDirectionOf(page.BE_ui_location), false);
    }

    // Unlike the help's pages, these cannot be skipped or left with the back key before the
    // waiting time is over.
    void OnSkipButton() override {
        if (m_bNextEnable) Close();
    }
    bool FinishTyping() override { return storyTextUI->FinishTyping(); }

    Ref<UIStoryText> storyTextUI;
    Ref<Object> storyTextPanel;
};
COMPONENT(ZiVuriPopup_IngameTutorial_New, LessonPopup) FIELDS(storyTextUI, storyTextPanel) NEEDS(storyTextUI);
