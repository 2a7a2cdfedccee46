/*
 * Picks the player's next goal, shows it in a foldable panel and opens the matching screen on a
 * tap. Enabling the panel, a server reply or a fold marks it due; Draw then selects a season,
 * derives the goal from it and stores it, and the button acts on that stored goal. Whether panels
 * are folded is shared by them all, while the season and the goal belong to each panel.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/shared/Card.h"
#include "menus/shared/QuestStatus.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/account/ScreenChoices.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/widgets/UITextSlideShow.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A small panel that names the player's next goal and leads to it: a step of the main quest, else a quest of
/// a guide, else a challenge mission. On the home screen, after a battle, and before the boss raids.
class SlotMainQuestQuick : public Card {
public:
    void OnEnable() override;

protected:
    void Draw() override;
    void OnButton_MainQuest();
    void OnButton_Fold();

    // m_isBossRaidArea restricts the panel to challenge missions. m_isLobby allows guide quests,
    // and skips the checks made while a battle result is open.
    bool m_isLobby = false, m_isBossRaidArea = false;
    float m_foldedWidth = 100;
    Ref<Object> m_Panel, m_ContentPanel, m_CharIcon_1, m_CharIcon_2, m_foldMark, m_redDot;
    Ref<Label> m_Title;
    Ref<UITextSlideShow> m_DescSlide;
    Ref<Image> m_MainSeasonIcon;

private:
    // What the panel shows and where a tap leads. If canClaim is set, the claim message replaces
    // text; missionTab is filled only for challenge missions.
    struct Goal {
        _tagQUESTTYPE type;
        std::string title, text;
        bool canClaim;
        int missionTab = ScreenChoices::NO_TAB;
    };

    // Any reply may have moved a quest on, so the panel is redrawn whatever the command or its
    // result.
    void OnAnyReply(PacketProtocol::EINTERCLIENT, int /*nResult*/, const List&) { MarkDue(); }
    void SelectSeason();
    std::optional<Goal> NextGoal() const;
    std::optional<Goal> MissionGoal() const;
    void ShowFold(float share);  // 1: folded

    _tagMAINQUEST_SEASON m_nSelectedMainQuestSeason = _tagMAINQUEST_SEASON::NONE;
    bool m_bInit = false;
    // Empty when there is nothing to show; the panel is then hidden and a tap does nothing.
    std::optional<Goal> m_goal;
    Ptr<RunningRoutine> m_folding;
};

COMPONENT(SlotMainQuestQuick, Card)
FIELDS(m_isLobby, m_isBossRaidArea, m_foldedWidth, m_Panel, m_ContentPanel, m_CharIcon_1, m_CharIcon_2,
       m_foldMark, m_redDot, m_Title, m_DescSlide, m_MainSeasonIcon)
HANDLERS(OnButton_MainQuest, OnButton_Fold) NEEDS(m_Panel, m_foldMark, m_DescSlide);

namespace {

Static<bool> s_isMainQuestFold;  // all panels alike

// Null for NONE or when the season's current index has no row, which callers take to mean that the
// season has nothing to go on with.
DataQuest_Achievement::Quest CurrentMainQuest(_tagMAINQUEST_SEASON season) {
    using namespace NetworkManager;
    if (season == _tagMAINQUEST_SEASON::NONE) return nullptr;
    bool isFirst = season == _tagMAINQUEST_SEASON::SEASON_1;
    return FindRowOf<DataQuest_Achievement>(isFirst ? CurSeason1_MainQuestIndex : CurSeason2_MainQuestIndex);
}

bool IsBattleResultOpen() {
    return SSSceneManager::IsSceneInAnyStack("ZiVuriPopup_BattleResult");
}

Ptr<Sprite> SeasonEmblem(_tagMAINQUEST_SEASON season) {
    if (season == _tagMAINQUEST_SEASON::NONE) return nullptr;
    constexpr int ANY_CHINESE = 6;
    constexpr int CHINESE[] = {ANY_CHINESE, SystemLanguage::ChineseSimplified,
                               SystemLanguage::ChineseTraditional};
    bool isChinese = std::ranges::count(CHINESE, UserData::sOptionData->Language) > 0;
    return ResManager::GetResSprite(
        Format("i_mainquest_s{0}{1}", static_cast<int>(season), isChinese ? "_cn" : ""));
}

}  // namespace

void SlotMainQuestQuick::OnEnable() {
    Listen(UtilEventManager::checkPacketResponse, &SlotMainQuestQuick::OnAnyReply);
    NetworkManager::GetQuestCount();
    // Another panel may have changed the shared state meanwhile, so the width is set at once,
    // without animation.
    ShowFold(*s_isMainQuestFold);
    MarkDue();
}

/// One with something to claim; else it stays with its season while that goes on and the panel is open.
void SlotMainQuestQuick::SelectSeason() {
    using enum _tagMAINQUEST_SEASON;
    auto& selected = m_nSelectedMainQuestSeason;
    // The exchange comes first so that m_bInit is set on every call; behind another condition, it
    // could be skipped. A new choice is made on the first call, while folded, or when the selected
    // season has no current quest.
    bool choosesAnew = !std::exchange(m_bInit, true) || *s_isMainQuestFold || !CurrentMainQuest(selected);
    // A completed step outranks single quests to claim, and within each check the first season
    // wins. These two loops run even when the season would otherwise be kept.
    for (auto season : {SEASON_1, SEASON_2})
        if (NetworkManager::Check_MainQuest_StepComplete(season)) return void(selected = season);
    for (auto season : {SEASON_1, SEASON_2})
        if (NetworkManager::GetQuestClearCount(MainQuestType(season)) > 0) return void(selected = season);
    if (!choosesAnew) return;
    bool hasFirst = CurrentMainQuest(SEASON_1) != nullptr, hasSecond = CurrentMainQuest(SEASON_2) != nullptr;
    // If both seasons go on, chance decides: clearing hasFirst lets the second be taken below.
    // With neither, NONE is selected.
    if (hasFirst && hasSecond) hasFirst = Random::Range(0, 2) == 0;
    selected = hasFirst ? SEASON_1 : hasSecond ? SEASON_2 : NONE;
}

std::optional<SlotMainQuestQuick::Goal> SlotMainQuestQuick::NextGoal() const {
    using namespace NetworkManager;
    if (m_isBossRaidArea) return MissionGoal();
    // The reward of a whole step comes before its quests. The text can stay empty, because Draw
    // shows the claim message instead.
    if (auto type = MainQuestType(m_nSelectedMainQuestSeason);
        Check_MainQuest_StepComplete(m_nSelectedMainQuestSeason))
        return Goal{type, GetQuestTitle(type), {}, true};
    auto quest = CurrentMainQuest(m_nSelectedMainQuestSeason);
    // Without a main quest, a guide quest is next, but only in the lobby. Elsewhere the panel
    // disappears if there is a guide quest or a battle result is open, and otherwise falls through
    // to a challenge mission.
    if (!quest) {
        quest = FindRowOf<DataQuest_Achievement>(CurGuideQuestIndex);
        if (!m_isLobby && (quest || IsBattleResultOpen())) return {};
    }
    if (!quest) return MissionGoal();
    return Goal{quest->Type(), GetQuestTitle(quest->Type()), quest->excelData.name,
                StatusOf(*quest) == _tagQUESTSTATUS::CLEAR};
}

std::optional<SlotMainQuestQuick::Goal> SlotMainQuestQuick::MissionGoal() const {
    constexpr int SO_FAR = 21798;
    auto mission = UserData::dChallengeMissionDatas->GetDataQuick(m_isBossRaidArea);
    auto quest = mission ? FindRowOf<DataQuest_Achievement>(mission->nQuestIndex) : nullptr;
    if (!quest) return {};
    // Capped at the requirement, so that equality means done: progress 45 of 30 becomes 30 and can
    // be claimed, while 12 of 30 can't.
    int count = std::min(ProgressOf(*quest), mission->nRequire);
    return Goal{quest->Type(), GetMsg(SO_FAR, {count, mission->nRequire}),
                quest->GetChallengeMissionName(mission->nRequire), count == mission->nRequire,
                ChallengeMissionDatas::IsBossRaidQuest(quest) ? QuestLists::BOSS_RAID : QuestLists::ARENA};
}

void SlotMainQuestQuick::Draw() {
    constexpr int CLAIM_YOUR_REWARD = 20581;
    // Must come before NextGoal, which reads the selected season.
    SelectSeason();
    m_goal = NextGoal();
    SetUI_ActiveSelf(m_Panel, m_goal.has_value());
    if (!m_goal) return;
    _tagMAINQUEST_SEASON season = MainQuestSeason(m_goal->type);
    SetUI_Text(m_Title, m_goal->title);
    m_DescSlide->Init(m_goal->canClaim ? GetMsg(CLAIM_YOUR_REWARD) : m_goal->text);
    SetUI_ImageEnabled(m_MainSeasonIcon, SeasonEmblem(season));
    // Goals outside the main quest have no season; they get the first icon and no emblem.
    SetUI_ActiveSelf(m_CharIcon_1, season != _tagMAINQUEST_SEASON::SEASON_2);
    SetUI_ActiveSelf(m_CharIcon_2, season == _tagMAINQUEST_SEASON::SEASON_2);
    SetUI_ActiveSelf(m_redDot, m_goal->canClaim);
}

void SlotMainQuestQuick::OnButton_MainQuest() {
    constexpr int NOT_WHILE_REPEATING = 21953;
    // Over a battle result, leaving could break into repeated battles, so a tap gets only a notice
    // in these two states. If the daily update check returns true, the tap ends there too.
    if (!m_isLobby && IsBattleResultOpen()) {
        int repeats = PreLocalStatus::g_SelectStageInfo->CheckAutoRepeatWarStatus();
        if (repeats == _tagREPEATWAR_STATUS_TYPE::AUTO ||
            repeats == _tagREPEATWAR_STATUS_TYPE::STOP_BEFORE_REWARD)
            return UIToastMsg::ShowAtAnySpeed(NOT_WHILE_REPEATING);
        if (CheckDailyDataUpdateGotoLobby()) return;
    }
    if (!m_goal) return;
    // NONE converts to 0, so only main quest goals enter here; guides and then missions follow.
    if (int season = static_cast<int>(MainQuestSeason(m_goal->type)))
        return SSSceneManager::PopUp("ZiVuriScreen_MainQuest", List{season, m_isLobby});
    if (IsGuideQuest(m_goal->type))
        return SSSceneManager::PopUp("ZiVuriPopup_Guide", static_cast<int>(m_goal->type));
    // The choices are stored before the popup opens, so that they are in place when it starts.
    // Goals that aren't missions leave NO_TAB.
    ScreenChoices::m_SelectQuestType = static_cast<int>(m_goal->type);
    ScreenChoices::m_SelectMissionTab = m_goal->missionTab;
    SSSceneManager::PopUp("ZiVuriScreen_Quest");
}

void SlotMainQuestQuick::OnButton_Fold() {
    constexpr float SECONDS = 0.2f;
    bool folds = *s_isMainQuestFold = !*s_isMainQuestFold;
    // A quick second tap would otherwise leave two routines setting the width against each other.
    SetUI_StopCoroutine(m_folding);
    // Folding passes the share on as it is, unfolding reverses it: at 0.25 of the way, ShowFold
    // gets 0.25 or 0.75.
    m_folding =
        StartRoutine(Animate(0, SECONDS, [=, this](float share) { ShowFold(folds ? share : 1 - share); }));
    // The fold state also decides whether SelectSeason chooses anew.
    MarkDue();
}

void SlotMainQuestQuick::ShowFold(float share) {
    Anchors anchors = m_Panel->GetAnchors();
    // With a full width of 400 and a folded width of 100, a share of 0.5 gives 250. The full width
    // comes from this object, not from m_Panel, whose own width is being changed.
    anchors.size.x = std::lerp(GetObject().Size().x, m_foldedWidth, share);
    m_Panel->SetAnchors(anchors);
    m_foldMark->SetScale({share > 0.5f ? -1 : 1, 1, 1});
    // The content appears only when fully open, so it is never squeezed during the animation.
    SetUI_ActiveSelf(m_ContentPanel, share == 0);
}
