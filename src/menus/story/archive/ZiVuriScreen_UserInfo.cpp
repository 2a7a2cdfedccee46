/*
 * Shows the archive: a summary of the player, cards for the areas of a season, and cards for the
 * scenes of the chosen area. Draw fills all of it, OnTab only the two lists. m_SelectTabMenu is
 * the tab and the season at once, and m_seasons keeps the chosen area and the scroll places of
 * each, so a tab comes back as it was left. Area cards report taps to the screen through
 * m_ClickHandler, while scene cards play their story themselves. A running opening film takes
 * precedence: a change of tab ends it, and so does the back key.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/social/GuildEmblem.h"
#include "menus/story/archive/Career.h"
#include "menus/story/archive/SeasonOpenings.h"
#include "menus/story/archive/StoryArchive.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/social/PlayerLevel.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

// No area may have this number, because the cards and the tap handler tell the opening from an
// area by it alone.
constexpr int OPENING_CARD = 100;  // stands among the areas

class SlotStoryAreaCard : public Component {
public:
    void SetCardData(int area, bool isChosen);

    // MakeStoryPanel sets it right after SetCardData. It must be set before a tap, since calling
    // an empty function throws.
    std::function<void()> m_ClickHandler;

protected:
    void OnButton() { m_ClickHandler(); }

    Ref<Object> AreaIcon, m_LockPanel, m_SelectCardBG;
    Ref<Label> AreaNumText, AreaNameText;
};

COMPONENT(SlotStoryAreaCard, Component)
FIELDS(AreaIcon, m_LockPanel, m_SelectCardBG, AreaNumText, AreaNameText) HANDLERS(OnButton);

/// In a colour of its own, which stays when the rest of a locked card pales.
static std::string OpensWith(int stage) {
    // A stage without a row gives an empty text, so the card has no hint.
    auto row = FindRowOf<DataStage_StageBase>(stage);
    return row ? "<color=#c6d2ea>" + GetMsg("Archive_OpensWith", {NumberedName(row->excelData)}) + "</color>"
               : "";
}

void SlotStoryAreaCard::SetCardData(int area, bool isChosen) {
    // A card without a row is treated as the opening: it shows the icon, has no area number, takes
    // its name from a message and is never locked.
    auto row = area == OPENING_CARD ? nullptr : RowOf<DataStage_AreaBase>(area);
    bool isLocked = row && StoryArchive::IsAreaLocked(area);
    SetUI_ActiveSelf(AreaIcon, !row);
    SetUI_Text(AreaNumText, row ? std::to_string(row->excelData.ui_area_id) : "");
    std::string name = row ? row->excelData.areaname : GetMsg("System_6000000");
    // The hint goes under the name on a line of its own, in smaller type.
    if (isLocked) name += Format("\n<size=13>{0}</size>", OpensWith(row->excelData.start_stage));
    SetUI_Text(AreaNameText, name);
    SetUI_ActiveSelf(m_SelectCardBG, isChosen);
    SetUI_ActiveSelf(m_LockPanel, isLocked);
    SetUI_ButtonInteractable(GetObject().Get<Button>(), !isLocked);
}

class SlotStorySelectCard : public Component {
public:
    void SetCardData(const StoryArchive::Scene& scene);

protected:
    void OnButtonStory() { StoryArchive::Play(m_scene.story, m_scene.stage); }

    Ref<Object> m_LockPanel, m_PlayMark, m_HeroPanel;
    Ref<Image> m_HeroIcon;
    Ref<Label> m_TitleText, m_KeyText;

private:
    StoryArchive::Scene m_scene;
};

COMPONENT(SlotStorySelectCard, Component)
FIELDS(m_LockPanel, m_PlayMark, m_HeroPanel, m_HeroIcon, m_TitleText, m_KeyText)
HANDLERS(OnButtonStory) NEEDS(m_HeroPanel, m_HeroIcon);

void SlotStorySelectCard::SetCardData(const StoryArchive::Scene& scene) {
    m_scene = scene;
    // Both rows are used unchecked. That holds for scenes from ScenesOfArea, which walks the stage
    // table itself and lists a story only after finding its row.
    auto& stage = RowOf<DataStage_StageBase>(scene.stage)->excelData;
    // A scene carries only ids, so comparing its story with story_in tells whether it comes before
    // or after the stage. The title is the left script of the story's first line.
    SetUI_Text(m_TitleText, Format("<color=#9fb0d0>{0} · {1}</color>\n{2}", stage.stagename,
                                   GetMsg(scene.story == stage.story_in ? "Archive_Before" : "Archive_After"),
                                   GetMsg(RowOf<DataMain_Story>(scene.story)->excelData.L_Script)));
    bool isLocked = StoryArchive::IsLocked(scene);
    // Each part is set for both states, so a card filled again keeps nothing from the scene it
    // showed before.
    SetUI_ActiveSelf(m_LockPanel, isLocked);
    SetUI_ActiveSelf(m_PlayMark, !isLocked);
    SetUI_ButtonInteractable(GetObject().Get<Button>(), !isLocked);
    SetUI_Text(m_KeyText, isLocked ? OpensWith(scene.stage) : "");

    // For a locked scene the list stays empty, and the card does not show who appears in it.
    std::vector<std::string> faces;
    for (int hero : StoryArchive::HeroesOfStory(scene.story))
        if (auto kind = FindRowOf<DataHero_HeroBase>(hero); kind && !isLocked)
            faces.push_back(kind->excelData.heroIcon);
    ShowCells(m_HeroPanel, m_HeroIcon, faces,
              [](Image& icon, const std::string& face) { icon.SetSprite(face); });
}

/// The archive: the stories of the adventure by season and area, beside a summary of the player.
class ZiVuriScreen_UserInfo : public MenuScene {
public:
    void OnKeyBack() override;

protected:
    void Draw() override;
    void OnTab(int season);
    void OnButtonMoreInfo() { SSSceneManager::PopUp("ZiVuriPopup_UserData"); }

    Ref<CardList> m_StoryAreaPanel, m_StorySelectPanel;
    Ref<SeasonOpenings> m_Openings;
    Ref<SlotHeroCard> m_SlotHeroCard;
    Ref<Label> m_UserNameText, m_GuildNameText, m_ExploreTotalStarText, m_ExploreRateValueText,
        m_HeroCollectValueText, m_HeroCountValueText, m_LikeValueText, m_TotalLoginValueText,
        m_SkillLvValueText;
    Ref<Slider> m_ExploreRateValueSlider, m_HeroCollectGauge;
    Ref<Image> m_GuildEmblemImage;

private:
    struct Season {
        int area;                // the chosen one
        glm::vec2 scroll{1, 1};  // of the areas and of the stories
    };

    void MakeStoryPanel();
    void ShowSummary();
    void OnButtonStoryAreaCard(int area);

    // Season 0 starts with area 101 chosen and season 1 with 108. Each should be an area that
    // AreasOfSeason returns for its season, or no card is marked as chosen.
    std::array<Season, 2> m_seasons{{{101}, {108}}};
    // Used as an index into m_seasons, so it must stay 0 or 1.
    int m_SelectTabMenu = 0;
};

COMPONENT(ZiVuriScreen_UserInfo, MenuScene)
FIELDS(m_StoryAreaPanel, m_StorySelectPanel, m_Openings, m_SlotHeroCard, m_UserNameText, m_GuildNameText,
       m_ExploreTotalStarText, m_ExploreRateValueText, m_HeroCollectValueText, m_HeroCountValueText,
       m_LikeValueText, m_TotalLoginValueText, m_SkillLvValueText, m_ExploreRateValueSlider,
       m_HeroCollectGauge, m_GuildEmblemImage)
HANDLERS(OnTab, OnButtonMoreInfo) NEEDS(m_StoryAreaPanel, m_StorySelectPanel, m_Openings, m_SlotHeroCard);

void ZiVuriScreen_UserInfo::Draw() {
    ShowSummary();
    MakeStoryPanel();
}

void ZiVuriScreen_UserInfo::MakeStoryPanel() {
    int chosen = m_seasons[m_SelectTabMenu].area;
    std::vector<int> areas = StoryArchive::AreasOfSeason(m_SelectTabMenu);
    // The opening is in no area table, so it is added by hand, in front of the sorted areas.
    areas.insert(areas.begin(), OPENING_CARD);
    m_StoryAreaPanel->Show<SlotStoryAreaCard>(areas, [this, chosen](SlotStoryAreaCard& card, int area) {
        card.SetCardData(area, area == chosen);
        // The handler copies the area because the tap comes after this call has ended.
        card.m_ClickHandler = [this, area] { OnButtonStoryAreaCard(area); };
    });
    m_StorySelectPanel->Show<SlotStorySelectCard>(StoryArchive::ScenesOfArea(chosen),
                                                  &SlotStorySelectCard::SetCardData);
}

void ZiVuriScreen_UserInfo::OnButtonStoryAreaCard(int area) {
    // The opening is played and not chosen: the season keeps its area, and the list of stories
    // stays as it is.
    if (area == OPENING_CARD) return m_Openings->Open_Openning(m_SelectTabMenu);
    m_seasons[m_SelectTabMenu].area = area;
    // Needed so that the mark and the list of stories follow the new choice.
    Redraw();
}

void ZiVuriScreen_UserInfo::OnTab(int season) {
    constexpr int UPRIGHT = 1;
    // A tap on the current tab changes nothing and lets a running film go on.
    if (season == m_SelectTabMenu) return;
    m_Openings->OnSkipButton();
    Ref<ScrollView> areas = m_StoryAreaPanel->GetObject().Get<ScrollView>();
    Ref<ScrollView> stories = m_StorySelectPanel->GetObject().Get<ScrollView>();
    // The places must be read before m_SelectTabMenu changes and the lists are refilled. Later
    // they would be stored under the wrong season, or belong to the new cards.
    m_seasons[m_SelectTabMenu].scroll = {areas->Position(UPRIGHT), stories->Position(UPRIGHT)};
    m_SelectTabMenu = season;
    MakeStoryPanel();
    // Comes after the refill, so that the places apply to the new season's cards. On a first visit
    // both are still 1.
    areas->SetPosition(UPRIGHT, m_seasons[season].scroll.x);
    stories->SetPosition(UPRIGHT, m_seasons[season].scroll.y);
}

void ZiVuriScreen_UserInfo::OnKeyBack() {
    // The first press only ends the film and leaves the screen open; the next one reaches
    // MenuScene.
    if (m_Openings->IsRunning()) return m_Openings->OnSkipButton();
    MenuScene::OnKeyBack();
}

void ZiVuriScreen_UserInfo::ShowSummary() {
    constexpr int NO_GUILD = 20235, STARS_OF_A_STAGE = 3;
    const CharacterData& player = *UserData::sCharacterData;
    // If the store has no such hero, the card is left as it is.
    if (auto defender = UserData::dHeroDatas->GetData(player.DefenderHero)) m_SlotHeroCard->SetHero(defender);
    m_SlotHeroCard->slotClickHandler = [](auto& hero) { ShowHeroDetail(hero, UnownedHero::BOOK); };
    // Labels read marks such as color tags, so the names of player and guild are escaped to appear
    // as plain text.
    SetUI_Text(m_UserNameText,
               Format("Lv.{0} {1}", PlayerLevelOf(player.PlayerExp), EscapeMarks(player.Name)));
    const GuildData& guild = *UserData::sGuildData;
    // A GuildSN of 0 means no guild: a message takes the place of the name, and the emblem is
    // hidden below.
    SetUI_Text(m_GuildNameText, guild.GuildSN != 0 ? EscapeMarks(guild.GuildName) : GetMsg(NO_GUILD));
    ShowSmallGuildEmblem(m_GuildEmblemImage, guild.EmblemType);
    SetUI_ActiveSelf(m_GuildEmblemImage, guild.GuildSN != 0);

    int stars = UserData::dStageClearGrades->GetTotalStarGradeCount();
    // Each stage counts for three stars: 120 stages make 360, so 90 stars give a share of 0.25 and
    // the text "25.0%". Without stages the share is 0, which avoids a division by zero.
    int allStars = STARS_OF_A_STAGE * DataStage_AreaBase::Instance()->GetStageCount(AreaModeType::Explore);
    float share = allStars > 0 ? static_cast<float>(stars) / static_cast<float>(allStars) : 0;
    SetUI_TextNumber(m_ExploreTotalStarText, stars);
    // Without stars the text is a plain "0%", not "0.0%".
    SetUI_Text(m_ExploreRateValueText, stars > 0 ? Format("{0:#0.0}%", share * 100) : "0%");
    SetUI_Slider(m_ExploreRateValueSlider, share);

    const Career career = Career::Now();
    SetUI_Text(m_HeroCollectValueText, Career::Percent(career.heroKinds, career.allHeroKinds));
    // The gauge gets the counts themselves, with the number of all kinds as its upper end, while
    // the star slider above gets a ready share.
    SetUI_SliderMaxMin(m_HeroCollectGauge, static_cast<float>(career.allHeroKinds), 0,
                       static_cast<float>(career.heroKinds));
    SetUI_Text(m_HeroCountValueText, Format("{0}/{1}", career.heroKinds, career.allHeroKinds));
    SetUI_TextNumber(m_TotalLoginValueText, career.totalLogins);
    SetUI_TextNumber(m_LikeValueText, player.Like);
    SetUI_TextNumber(m_SkillLvValueText, career.skillLevels);
}
