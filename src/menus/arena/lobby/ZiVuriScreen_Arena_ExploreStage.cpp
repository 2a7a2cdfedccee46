/*
 * Shows the six arena opponents as cards, keeps one of them chosen, and sets its team against the
 * player's attackers. Draw fetches the sides anew, settles which slot is chosen and hands it to
 * Choose, which marks the card, fills the enemy side and switches the enter button. Taps on a card
 * go through Choose as well. Slots count from 1 because index 0 of m_sides is the player. Entering
 * leaves the opponent with ChooseArenaOpponent before the start popup is added.
 */
#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Arena_Star_Reward.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/arena/ArenaGates.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/lobby/ArenaLobbyScene.h"
#include "menus/arena/parts/ArenaSide.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/cells/SlotQuestGaugeCard.h"
#include "state/Defaults.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "ui/popups/Ask.h"
#include "util/arena/stArenaMatchShowData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One of the six opponents in a row.
class SelectArenaCard : public ArenaSide {
public:
    void SetCheckShow(bool isChosen) { SetUI_ActiveSelf(checkStage_1, isChosen); }

protected:
    Ref<Object> checkStage_1;
};

COMPONENT(SelectArenaCard, ArenaSide) FIELDS(checkStage_1);

/// The six opponents side by side, and the team of the chosen one against the player's.
class ZiVuriScreen_Arena_ExploreStage : public ArenaLobbyScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void CallbackClickItem(int slot);
    void OnButton_Enter();
    void OnButton_Refresh() { ArenaGates::RefreshOpponents(this); }
    void OnButtonGameDesc();

    std::vector<Ref<SelectArenaCard>> listArenaHero;  // the first is that of slot 1
    Ref<ArenaSide> slotDeckInfo_My, slotDeckInfo_Enemy;
    Ref<Button> buttonEnter;
    Ref<RewardTrack> m_QuestPanel;
    Ref<Label> m_QuestGaugeText, m_allClearText;

private:
    bool IsAlive(int slot) const;
    void Choose(int slot);
    void DrawOwnSide();
    void DrawArenaStarReward();

    std::vector<Ptr<stArenaMatchShowData>> m_sides;
    int CheckAttackStage = 1;
    Ptr<ArenaMatchUserData> m_chosen;  // who stood there then
};

COMPONENT(ZiVuriScreen_Arena_ExploreStage, ArenaLobbyScene)
FIELDS(listArenaHero, slotDeckInfo_My, slotDeckInfo_Enemy, buttonEnter, m_QuestPanel, m_QuestGaugeText,
       m_allClearText)
HANDLERS(CallbackClickItem, OnButton_Enter, OnButton_Refresh, OnButtonGameDesc)
NEEDS(slotDeckInfo_My, slotDeckInfo_Enemy, m_QuestPanel);

void ZiVuriScreen_Arena_ExploreStage::OnSet(const Value& data) {
    ArenaLobbyScene::OnSet(data);
    // With no record remembered, the next Draw drops the old slot and picks the easiest opponent
    // again.
    m_chosen = nullptr;
}

// True for a slot that has a deck and is not beaten yet. Draw must have filled m_sides first,
// since at() throws on an index that is not there.
bool ZiVuriScreen_Arena_ExploreStage::IsAlive(int slot) const {
    const stArenaMatchShowData& side = *m_sides.at(static_cast<size_t>(slot));
    return side.sDeckList && !side.isDisable;
}

void ZiVuriScreen_Arena_ExploreStage::Draw() {
    constexpr int REWARD_OF_GRADE = 20887;
    m_sides = ArenaSides();
    Ptr<stArenaMatchShowData> easiest;
    // The first card takes slot 1, and at() throws past slot 6, so listArenaHero may hold six
    // cards at most.
    for (int slot = 1; auto& card : listArenaHero) {
        const auto& side = m_sides.at(static_cast<size_t>(slot));
        SetUI_ActiveSelf(card, static_cast<bool>(side->sDeckList));
        if (side->sDeckList) card->Show(*side);
        // The slot moves on here, after its last use in the round. The strict comparison keeps the
        // earlier slot on a tie: rewards of 2, 1 and 1 stars in slots 1 to 3 make slot 2 the
        // easiest.
        if (IsAlive(slot++) && (!easiest || side->nRewardArenaStar < easiest->nRewardArenaStar))
            easiest = side;
    }
    // Compares the record and not just the slot, because after a refresh someone else may stand in
    // the same place. A beaten opponent stays chosen while his record does, and Choose then turns
    // the enter button off.
    bool isStillThere =
        m_chosen && m_sides.at(static_cast<size_t>(CheckAttackStage))->sArenaMatchUserData == m_chosen;
    // When nobody is left to fight, slot 1 is taken so that Choose still gets a valid index.
    if (!isStillThere) CheckAttackStage = easiest ? easiest->nMatchUser : 1;
    Choose(CheckAttackStage);
    DrawOwnSide();
    DrawArenaStarReward();
    if (auto grade = UserData::sArenaData->_findArenaRankReward)
        SetUI_Text(m_allClearText, GetMsg(REWARD_OF_GRADE, {grade->excelData.rank_origin_text}));
    // Whether all are beaten or missing is fixed now, while the remaining time is read when this
    // closure runs.
    Greet({TellOfNewGrade}, [this, isOver = !easiest] {
        if (isOver && GetRemainTime(UserData::sArenaData->nRemainResetTime) <= 0)
            ArenaGates::AskToRefresh(this);
    });
}

void ZiVuriScreen_Arena_ExploreStage::DrawOwnSide() {
    // Show puts up the defence team, so the attackers must be drawn after it. Without any
    // attackers the defence stays visible.
    slotDeckInfo_My->Show(*m_sides.front());
    if (Team attackers = OwnArenaTeam(_tagDEFAULT::ARENA_ATTACK_DECK_INDEX); FirstOf(attackers))
        slotDeckInfo_My->ShowTeam(attackers);
}

void ZiVuriScreen_Arena_ExploreStage::DrawArenaStarReward() {
    constexpr int SHOWN = 3;
    auto& table = *DataQuest_Arena_Star_Reward::Instance();
    int stars = UserData::sArenaData->nArenaStar;
    std::vector<RewardTrack::Step> steps;
    std::vector<int> required;
    // Both lists grow together, so an index into required also fits steps. With 12 stars, a row
    // that requires 10 is FINISH and one that requires 20 is PROGRESS.
    for (auto& reward : table.GetResEnumerator()) {
        const auto& row = reward.excelData;
        steps.push_back({row.index, row.require,
                         stars >= row.require ? _tagQUESTSTATUS::FINISH : _tagQUESTSTATUS::PROGRESS});
        required.push_back(row.require);
    }
    SetUI_ActiveSelf(m_QuestPanel, !steps.empty());
    SetUI_Text(m_QuestGaugeText,
               steps.empty() ? Format("{0}", stars) : Format("{0}/{1}", stars, table.m_MaxRequire()));
    if (steps.empty()) return;

    auto [first, base] = ArenaRules::StarStripOf(required, stars);
    // Cuts out at most three steps and stops at the end of the list: with five steps and first at
    // 3, only steps 3 and 4 remain.
    steps = {steps.begin() + first, steps.begin() + std::min<ptrdiff_t>(first + SHOWN, std::ssize(steps))};
    auto fill = [](SlotQuestGaugeCard& card, const RewardTrack::Step& step) {
        const auto& row = DataQuest_Arena_Star_Reward::Instance()->GetResource(step.id)->excelData;
        card.SetCardDatabyItemID(row.rewarditem, row.count, step.status, true,
                                 Format("{0:#,0}", step.require));
    };
    // The last argument stays above base even if the last step does not: base 30 and a last
    // requirement of 30 give 31.
    m_QuestPanel->Show<SlotQuestGaugeCard>(steps, stars, fill, base,
                                           std::max(steps.back().require, base + 1));
}

void ZiVuriScreen_Arena_ExploreStage::Choose(int slot) {
    CheckAttackStage = slot;
    for (int place = 1; auto& card : listArenaHero) card->SetCheckShow(place++ == slot);
    const stArenaMatchShowData& side = *m_sides.at(static_cast<size_t>(slot));
    m_chosen = side.sArenaMatchUserData;
    // Show dereferences the deck, so a missing opponent hides the enemy side instead of filling
    // it.
    SetUI_ActiveSelf(slotDeckInfo_Enemy, static_cast<bool>(side.sDeckList));
    if (side.sDeckList) slotDeckInfo_Enemy->Show(side);
    SetUI_ButtonInteractable(buttonEnter, IsAlive(slot));
}

void ZiVuriScreen_Arena_ExploreStage::CallbackClickItem(int slot) {
    // A second tap on the chosen card counts as pressing the enter button.
    if (slot == CheckAttackStage) return OnButton_Enter();
    Choose(slot);
}

void ZiVuriScreen_Arena_ExploreStage::OnButton_Enter() {
    // Checked again because a tap on the card gets here without passing the disabled button.
    if (!IsAlive(CheckAttackStage) || !ArenaGates::MayAttack()) return;
    ChooseArenaOpponent(m_sides[static_cast<size_t>(CheckAttackStage)]->sArenaMatchUserData,
                        CheckAttackStage);
    SSSceneManager::AddScreen("ZiVuriPopup_Start_Explore");
}

void ZiVuriScreen_Arena_ExploreStage::OnButtonGameDesc() {
    constexpr int TITLE = 40607, TEXT = 40608;
    Explain(TITLE, TEXT);
}
