/*
 * Shows one act of a season, with the quests and reward of the step selected in the tabs, and lets
 * the player claim the reward or switch seasons. Opening, switching and reward replies go through
 * ShowCurrentStep, which turns the player's progress into an act and a tab and asks for a redraw.
 * Draw reads the step back from those two and fills the quest cells and the reward. The season has
 * to be set first, since progress and quest type are looked up by it.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/quest/DataQuest_MainQuest.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/quests/guide/GuideScene.h"
#include "menus/quests/main/SlotMainQuestCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/choices/UITabControl.h"
#include "util/hero/HeroVoice.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"
#include "util/quest/QuestRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// A season of the main quest, a popup: the three steps of the current act, with the quests and the reward of
/// one. Opened with the season, and perhaps with whether its quests lead to where they are done.
class ZiVuriScreen_MainQuest : public GuideScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    // Nothing changes here until the reply arrives, which then moves the screen to the step that
    // is current by then.
    void OnRewardButton() { NetworkManager::SendPacket_MainQuestReward(Season()); }
    void OnHeroInfoButton();
    void OnSeasonButton() { ChangeSeason(m_nQuestSeason == 1 ? 2 : 1); }

    Ref<UITabControl> m_TabMenuGroup;
    Ref<HeroPortrait> m_HeroSpinePanel;
    Ref<Object> m_QuestListPanel;
    Ref<SlotMainQuestCard> m_SlotQuestCardBig, m_SlotQuestCard;
    Ref<Label> m_ActText, m_TitleText, m_RewardStepText, m_RewardNameText, m_RewardDescText, m_SeasonText;
    Ref<SlotItemCard> m_RewardSlotItemCard;
    Ref<SlotHeroCard> m_RewardHeroCard;
    Ref<Button> m_RewardButton;
    Ref<Object> m_RewardRedDot, m_RewardBackEff, m_RewardCompletePanel, m_SeasonButton, m_SeasonRedDot;

private:
    using Step = StructResource::stDataQuest_MainQuest;

    _tagMAINQUEST_SEASON Season() const { return static_cast<_tagMAINQUEST_SEASON>(m_nQuestSeason); }
    std::pair<int, int> NextStep() const;  // act and step, also behind the last
    void ChangeSeason(int season);
    void ShowCurrentStep();
    void DrawQuests(const Step& step);
    void DrawReward(const Step& step);
    void UpdateChangeSeasonButton();

    // Both count from 1, whereas the tabs count from 0.
    int m_nQuestSeason = 1, m_nQuestAct = 1;
    // Set by DrawReward for the step shown, and null if its reward is no hero; OnHeroInfoButton
    // relies on it.
    Ptr<HeroShowData> m_rewardHero;
};

COMPONENT(ZiVuriScreen_MainQuest, GuideScene)
FIELDS(m_TabMenuGroup, m_HeroSpinePanel, m_QuestListPanel, m_SlotQuestCardBig, m_SlotQuestCard, m_ActText,
       m_TitleText, m_RewardStepText, m_RewardNameText, m_RewardDescText, m_SeasonText)
FIELDS(m_RewardSlotItemCard, m_RewardHeroCard, m_RewardButton, m_RewardRedDot, m_RewardBackEff,
       m_RewardCompletePanel, m_SeasonButton, m_SeasonRedDot)
HANDLERS(OnRewardButton, OnHeroInfoButton, OnSeasonButton)
NEEDS(m_TabMenuGroup, m_HeroSpinePanel, m_RewardSlotItemCard, m_RewardHeroCard);

void ZiVuriScreen_MainQuest::OnCreate() {
    GuideScene::OnCreate();
    OnReply(this, {IC_QuestReward, IC_MainQuestReward}, &ZiVuriScreen_MainQuest::ShowCurrentStep);
    m_RewardHeroCard->slotClickHandler = Safe([this](const Ptr<HeroShowData>&) { OnHeroInfoButton(); });
}

void ZiVuriScreen_MainQuest::OnSet(const Value& data) {
    GuideScene::OnSet(data);
    // A reference into shared state that the quest cards read to choose their shortcut button. It
    // is written before ChangeSeason asks for a redraw, and keeps its value if the opener passes
    // no second parameter.
    bool& followsShortcuts = PreLocalStatus::g_SelectStageInfo->bMainQuestQuickClickMainPage;
    followsShortcuts = Param(data, 1, followsShortcuts);
    // Anything but 2 opens the first season.
    ChangeSeason(Param(data, 0, 1) == 2 ? 2 : 1);
}

void ZiVuriScreen_MainQuest::ChangeSeason(int season) {
    m_nQuestSeason = season;
    // Season() reads m_nQuestSeason, so this must follow the assignment above.
    SetQuestType(MainQuestType(Season()));
    ShowCurrentStep();
    if (season == 1) PlayStringBasedHeroVoice(Random::Range(0, 2) == 0 ? "21755" : "21756");
}

std::pair<int, int> ZiVuriScreen_MainQuest::NextStep() const {
    return QuestRules::NextMainQuestStep(*UserData::sCharacterData, Season());
}

/// Of a season that is over, its last.
void ZiVuriScreen_MainQuest::ShowCurrentStep() {
    constexpr int STEPS = 3;
    std::pair last(DataQuest_MainQuest::Instance()->GetLastAct(m_nQuestSeason), STEPS);
    // Pairs compare by act first, then step. If the last act is 8, a next step of (9, 1) is cut to
    // (8, 3) and selects tab 2, while (4, 2) stays and selects tab 1. The step is capped once more
    // below, because (4, 4) would pass this comparison.
    auto [act, step] = std::min(NextStep(), last);
    m_nQuestAct = act;
    m_TabMenuGroup->OnSelectTab(std::min(step, STEPS) - 1);
    Redraw();
}

void ZiVuriScreen_MainQuest::Draw() {
    constexpr int ACT_AND_STEP = 21445, FIRST_TITLE = 25016, SECOND_TITLE = 25017;
    UpdateChangeSeasonButton();
    // The tab may be one the player picked rather than the current step, so past and future steps
    // of the act are drawn here too.
    auto step = DataQuest_MainQuest::Instance()->GetResource(m_nQuestSeason, m_nQuestAct,
                                                             m_TabMenuGroup->Selected() + 1);
    if (!step) return;
    SetUI_Text(m_ActText, GetMsg(ACT_AND_STEP, {m_nQuestAct, step->excelData.Step}));
    SetUI_Text(m_TitleText, GetMsg(m_nQuestSeason == 1 ? FIRST_TITLE : SECOND_TITLE));
    DrawQuests(step->excelData);
    DrawReward(step->excelData);
    if (!IsAnimEnded) return;  // then it looks for a tutorial by itself
    // The quest cells have just been rebuilt, so a running tutorial is stopped and looked up again
    // on the new ones.
    TutorialGate::StopTutorial();
    TutorialGate::CheckTutorial(GetObject().Name(), *this);
}

void ZiVuriScreen_MainQuest::DrawQuests(const Step& step) {
    Cells::Clear(m_QuestListPanel);
    // The exchange hands out the big template once and leaves the normal one for the rest: of
    // three quests, the first gets a big card and the other two normal ones.
    Ref<SlotMainQuestCard> cell = m_SlotQuestCardBig;
    auto fill = [](Object& card, int index) { card.Get<SlotMainQuestCard>()->SetCardData(index); };
    for (int index : step.Quests())
        Cells::Add(m_QuestListPanel, std::exchange(cell, m_SlotQuestCard), index, fill,
                   "SlotMainQuestSlot_{0:D6}");
}

void ZiVuriScreen_MainQuest::DrawReward(const Step& step) {
    constexpr int REWARD_OF_STEP = 21444, FIRST_GUIDE = 1404, SECOND_GUIDE = 1405;
    auto item = RowOf<DataItem_Item>(step.rewardItem);
    // For a step marked as a hero reward, the item's first effect parameter gives the kind of
    // hero. An unknown item counts as no hero, and the item card is shown.
    m_rewardHero =
        item && step.isHeroReward >= 1 ? HeroShowData::OfKind(item->excelData.system_efx_param1) : nullptr;
    // The large portrait is never left without a choice: if the reward is no hero, the season's
    // guide takes the place.
    m_HeroSpinePanel->Show(
        m_rewardHero ? m_rewardHero : HeroShowData::OfKind(m_nQuestSeason == 1 ? FIRST_GUIDE : SECOND_GUIDE));
    SetUI_ActiveSelf(m_RewardHeroCard, m_rewardHero != nullptr);
    SetUI_ActiveSelf(m_RewardSlotItemCard, !m_rewardHero);
    m_RewardHeroCard->SetCardData(m_rewardHero);
    m_RewardSlotItemCard->SetItem(step.rewardItem, step.Count);
    SetUI_Text(m_RewardStepText, GetMsg(REWARD_OF_STEP, {step.Step}));
    SetUI_Text(m_RewardNameText, GetMsg(step.Reward_Name));
    SetUI_Text(m_RewardDescText, GetMsg(step.Reward_Desc));

    std::pair shown(step.Act, step.Step);
    // If the next step is (4, 2), then (4, 1) shows as complete, (4, 2) can be claimed once its
    // quests are done, and (4, 3) shows neither. Behind the last step, all count as complete.
    bool canClaim = shown == NextStep() && NetworkManager::Check_MainQuest_StepComplete(Season());
    SetUI_ActiveSelf(m_RewardCompletePanel, shown < NextStep());
    SetUI_ButtonInteractable(m_RewardButton, canClaim);
    SetUI_ActiveSelf(m_RewardRedDot, canClaim);
    SetUI_ActiveSelf(m_RewardBackEff, canClaim);
}

void ZiVuriScreen_MainQuest::UpdateChangeSeasonButton() {
    using enum _tagQUESTTYPE;
    constexpr int TO_THE_FIRST = 25010, TO_THE_SECOND = 25012;
    // The season not shown is represented by a guide quest type, which decides both whether the
    // switch appears and whether it has a red dot.
    _tagQUESTTYPE other = m_nQuestSeason == 1 ? GUIDE_QUEST_10 : GUIDE_QUEST_1;
    SetUI_ActiveSelf(m_SeasonButton, NetworkManager::isOpenGuideQuest(static_cast<int>(other)));
    SetUI_ActiveSelf(m_SeasonRedDot, NetworkManager::GetQuestClearCount(other) > 0);
    SetUI_Text(m_SeasonText, GetMsg(m_nQuestSeason == 1 ? TO_THE_SECOND : TO_THE_FIRST));
}

void ZiVuriScreen_MainQuest::OnHeroInfoButton() {
    // An item reward leaves no hero, and a hero without base data has no details to open.
    if (m_rewardHero && m_rewardHero->heroBaseData)
        SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{m_rewardHero});
}
