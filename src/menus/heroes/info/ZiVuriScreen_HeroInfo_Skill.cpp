/*
 * Draws a hero's skills, offers to raise them, and keeps a popup with the chosen skill's range in
 * step with the page. A draw fills the skill row first, then sets the buttons from what the row
 * reports, and last decides whether the map must open or change. Taps go through OnSkillTapped,
 * which closes the map or shows it for the new skill. skillRangeMap remembers which skill the map
 * was last asked for, and both paths compare it with ChosenSkill().
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/heroes/info/HeroInfoPage.h"
#include "menus/heroes/info/ZiVuriScreen_HeroInfo.h"
#include "menus/shared/heroes/detail/HeroSkillRow.h"
#include "state/account/ScreenChoices.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;

/// A hero's skills. The map of the chosen one's range stands beside the page; another tap puts it away.
class ZiVuriScreen_HeroInfo_Skill : public HeroInfoPage {
public:
    void OnEnable() override;
    // The map is a scene of its own and would stay on the screen if the page did not close it on
    // leaving.
    void OnDisable() override { CloseRangeMap(); }

protected:
    void Draw(const Ptr<HeroShowData>& hero) override;
    void OnSkillTapped();
    void OnButtonHeroSkillUp(int nSkillUpType);

    Ref<HeroSkillRow> m_Skills;
    Ref<Button> uiButtonHeroSkillUp, uiButtonHeroSelectSkillUp;
    Ref<Object> uiIndicator;

private:
    static constexpr char RANGE_MAP[] = "ZiVuriPopup_Skill_RangeMap";

    int ChosenSkill() const;
    void ShowRangeMap();
    void CloseRangeMap() { SSSceneManager::CheckSceneClose(RANGE_MAP); }
    void HandleTutorial(const std::string&) { CloseRangeMap(); }

    int skillRangeMap = 0;  // the skill that it was last opened for
    // Set on enabling and spent by the first draw after the screen's entry animation, so the map
    // opens by itself at most once per visit.
    bool m_isFresh = false;
};

COMPONENT(ZiVuriScreen_HeroInfo_Skill, HeroInfoPage)
FIELDS(m_Skills, uiButtonHeroSkillUp, uiButtonHeroSelectSkillUp, uiIndicator)
HANDLERS(OnSkillTapped, OnButtonHeroSkillUp) NEEDS(m_Skills);

void ZiVuriScreen_HeroInfo_Skill::OnEnable() {
    HeroInfoPage::OnEnable();
    Listen(UtilEventManager::checkTutorial, &ZiVuriScreen_HeroInfo_Skill::HandleTutorial);
    m_isFresh = true;
}

void ZiVuriScreen_HeroInfo_Skill::Draw(const Ptr<HeroShowData>& hero) {
    constexpr int ALL_MASTERED = 20373, RAISE_SKILLS = 22731;
    m_Skills->Show(*hero);
    // LevelsToGain() and Selected() are asked of the row, which is why it is filled with this hero
    // first.
    bool learns = !IsExceptionHero(hero->heroBaseData), hasLevels = m_Skills->LevelsToGain() > 0;
    Ptr<SkillShowData> chosen = m_Skills->Selected();
    bool mayRaise = hasLevels && chosen && !chosen->bLock;
    SetUI_ActiveSelf(uiButtonHeroSkillUp, learns);
    // With nothing left to gain this button disappears, while the other one stays, disabled, with
    // the text for mastered skills.
    SetUI_ActiveSelf(uiButtonHeroSelectSkillUp, learns && hasLevels);
    SetUI_ButtonText(uiButtonHeroSkillUp, ResManagerMessage::GetMsg(hasLevels ? RAISE_SKILLS : ALL_MASTERED));
    SetUI_ButtonInteractable(uiButtonHeroSkillUp, mayRaise);
    SetUI_ButtonInteractable(uiButtonHeroSelectSkillUp, mayRaise);
    SetUI_ActiveSelf(uiIndicator, hasLevels && hero->GetPossibleSkillUp(false));

    auto screen = GetObject().FindAbove<ZiVuriScreen_HeroInfo>();
    // Leaving before the exchange below keeps m_isFresh set for the later draw.
    if (!screen->IsAnimEnded) return;  // it is drawn again when the screen has come in
    // True only when the map is up for a different skill: opened for 101 with 102 now chosen, it
    // is shown anew, but a redraw with 101 still chosen leaves it alone.
    bool isOpen = SSSceneManager::IsSceneActive(RANGE_MAP) && skillRangeMap != ChosenSkill();
    // The exchange stands first so that the flag is cleared in any case. If the hero list is open
    // at that moment, the map stays away until a tap or the next visit.
    if ((std::exchange(m_isFresh, false) || isOpen) && !screen->GetHeroListPanel()) ShowRangeMap();
}

// Gives 0 when no skill is chosen, and ShowRangeMap relies on that before it touches Selected().
int ZiVuriScreen_HeroInfo_Skill::ChosenSkill() const {
    return m_Skills->Selected() ? m_Skills->Selected()->skillIndex : 0;
}

void ZiVuriScreen_HeroInfo_Skill::OnSkillTapped() {
    isItemUpdate = true;
    GetObject().FindAbove<ZiVuriScreen_HeroInfo>()->OnButton_ListClose();  // the map takes its place
    // ChosenSkill() must already be the tapped skill here. With the map open for 101, a tap on 101
    // closes it and a tap on 102 shows it for 102.
    skillRangeMap == ChosenSkill() && SSSceneManager::IsSceneActive(RANGE_MAP) ? CloseRangeMap()
                                                                               : ShowRangeMap();
}

void ZiVuriScreen_HeroInfo_Skill::ShowRangeMap() {
    // Noted before the checks, so a passive or leader skill is remembered too, although it closes
    // the map instead of opening it.
    skillRangeMap = ChosenSkill();
    auto skill = skillRangeMap ? m_Skills->Selected()->skillData : nullptr;
    if (!skill || skill->excelData.is_passive || skill->excelData.leaderskill ||
        TutorialGate::IsShowTutorial())
        return CloseRangeMap();
    SSSceneManager::CheckPopUp(RANGE_MAP, skillRangeMap,
                               [](SSController&) { SSSceneManager::ShieldOff(RANGE_MAP); });
}

void ZiVuriScreen_HeroInfo_Skill::OnButtonHeroSkillUp(int nSkillUpType) {
    CloseRangeMap();
    // AddScreen gets no data here, so the choice has to be in ScreenChoices before the screen is
    // added.
    ScreenChoices::nSkillUpType = nSkillUpType;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroSkill");
}
