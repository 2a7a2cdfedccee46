#pragma once
#include "menus/shared/MenuScene.h"
#include "state/hero/HeroShowData.h"

class Button;
class HeroItemList;
class HeroPortrait;
class Image;
class UITabControl;

/// The current hero (`CurrentHero`): its portrait, four pages, and the ways to all that can be done with it.
/// When the hero changes, the `TabPageBase` of the page that is shown has its `isItemUpdate` set.
class ZiVuriScreen_HeroInfo : public MenuScene {
public:
    bool GetHeroListPanel() const;  // whether the list of other heroes is open
    void OnButton_ListClose() { ShowHeroList(false); }
    void SetAwakenTab();  // takes `ScreenChoices::selectHeroInfoTab`

    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnUpdate() override { SetAwakenTab(); }
    void OnAnimEnded(const std::string& curSn, const std::string& openType) override;

protected:
    void Draw() override;

    void OnButton_Info();
    void OnButton_HeroLeader();
    void OnButton_HeroStory();
    void OnButton_HeroLock();
    void OnButton_HeroSummon();
    void OnButton_ListOpen();
    void OnButton_HeroDrag(int moveX);
    void OnButtonHeroTalk();
    void OnButtonHeroCostume();
    void OnButton_HeroLatent();
    void OnButton_ShowRoom();

    Ref<HeroPortrait> UI_HeroSpinePanel;
    Ref<HeroItemList> heroItemList;
    Ref<Object> UI_HeroListPanel, m_Actions, m_AwakenTab, m_RuneTab;
    Ref<Button> buttonHeroStory, buttonHeroLeader, buttonHeroLock, buttonHeroSummon, buttonHeroCostume,
        buttonHeroLatent;
    Ref<Image> m_LockMark, m_LeaderMark;
    std::vector<Ref<Button>> m_StepButtons;  // to the previous hero of the list, and to the next
    Ref<Object> UI_GradeIndicator, UI_SkillUpIndicator, UI_AwakenIndicator, UI_LatentIndicator,
        UI_ShowroomIndicator;
    Ref<Object> heroCardRune_BtnImage1, heroCardRune_BtnImage2;  // of the list's button: closed, open

private:
    UITabControl& Tabs() const;
    void DrawTabs(const HeroShowData& hero);
    void DrawButtons(const HeroShowData& hero);
    void DrawSteps();
    void DrawPages();
    void ShowHeroList(bool isShown);
    void HandleHeroChange(int, const List&) { Redraw(); }

    int m_shownHSN = 0;
};
