/*
 * Draws the star gauge with its count, the reward of the current step and the winning streak, and
 * animates a star that flies into the bar. FlyStarFrom notes how many stars are under way in
 * m_flyingStars, and Update_Starreward leaves these out until the routine sets the number to 0 on
 * arrival and draws again.
 */
#include "menus/arena/lobby/ArenaStarBar.h"

#include "data/ResManagerMessage.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/DataQuest_Arena_Star_Reward.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UILoadScene.h"
#include "menus/arena/ArenaRules.h"
#include "menus/shared/QuestStatus.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/Defaults.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"
#include "util/quest/QuestRequire.h"

using namespace UtilFunction;

COMPONENT(ArenaStarBar, Component)
FIELDS(m_gauge, m_count, m_streak, m_reward, m_star, m_target, m_riseSeconds, m_flySeconds, m_fadeSeconds)
NEEDS(m_gauge, m_count, m_streak, m_reward, m_star, m_target);

void ArenaStarBar::Update_Starreward() {
    constexpr int STEP = 10;
    // The stars in flight must already be part of nArenaStar: with 23 in all and 2 in flight the
    // bar shows 21.
    int stars = std::max(UserData::sArenaData->nArenaStar - m_flyingStars, 0);
    // If the base for 23 stars is 20, the step ends at 30, the gauge stands at 0.3 and the count
    // reads 23/30.
    int base = ArenaRules::StarStepBase(stars), nStarMaxValue = base + STEP;
    auto& rewards = *DataQuest_Arena_Star_Reward::Instance();
    m_gauge->SetValue(static_cast<float>(stars - base) / STEP);
    m_count->SetText(rewards.m_MaxRequire() < 1 ? Format("{0:#,0}", stars)
                                                : Format("{0}/{1}", stars, nStarMaxValue));
    // Only the step that ends exactly at nStarMaxValue sets the reward; without a match the card
    // stays as it was.
    for (auto& step : rewards.GetResEnumerator())
        if (step.excelData.require == nStarMaxValue)
            m_reward->SetItem(step.excelData.rewarditem, step.excelData.count);
    DrawStreak();
}

void ArenaStarBar::DrawStreak() {
    constexpr int WINS_IN_A_ROW = 22709;
    auto quest = DataQuest_Achievement::Instance()->FindResource(_tagDEFAULT::ARENA_STREAK_QUEST);
    // Without the quest both numbers are 0. With a goal of 5, a counter of 7 is shown as 5.
    int goal = quest ? GetQuestRequire(quest) : 0;
    // Once the goal is met, the counter goes on through defeats and is no streak any more.
    int wins = quest ? std::min(ProgressOf(*quest), goal) : 0;
    m_streak->SetText(ResManagerMessage::GetMsg(WINS_IN_A_ROW, {wins, goal}));
}

void ArenaStarBar::FlyStarFrom(const Ref<Object>& row, int stars) {
    m_flyingStars = stars;
    StartRoutine(Corutine_MoveAreanStar(row));
}

Routine ArenaStarBar::Corutine_MoveAreanStar(Ref<Object> row) {
    std::function<void(float)> rise = [this, row](float share) {
        m_star->SetWorldPosition(row->WorldPosition());
        m_star->SetScale(glm::vec3(1.6f * share));
    };
    std::function<void(float)> fly = [this, row](float share) {
        // Both ends are read anew at each step, so the star follows a row that moves. Squaring the
        // share makes it start slowly: at half the time it has gone a quarter of the way.
        m_star->SetWorldPosition(glm::mix(row->WorldPosition(), m_target->WorldPosition(), share * share));
        m_star->SetScale(glm::vec3(1.6f - share));
    };
    std::function<void(float)> fade = [this](float share) {
        // Starts at 1.2, twice the 0.6 at which the flight ends, so the star swells on arrival
        // before it shrinks away.
        m_star->SetScale(glm::vec3(1.2f * (1 - share)));
    };
    while (UILoadScene::IsShowWaiter()) co_await NextFrame();
    // Puts the star on the row at size 0 before it is switched on, or it could show at its last
    // place.
    rise(0);
    m_star->SetActive(true);
    co_await Animate(0, m_riseSeconds, rise);
    co_await Animate(0, m_flySeconds, fly);
    // Must come before the update, which would otherwise still leave the new stars out.
    m_flyingStars = 0;
    Update_Starreward();
    AudioController::PlayEffect("ARENA_result_point");
    co_await Animate(0, m_fadeSeconds, fade);
    m_star->SetActive(false);
}

void ArenaStarBar::OnDisable() {
    // The routine may not get to its end once the bar is disabled, so the held back stars are
    // released and the star hidden here.
    m_flyingStars = 0;
    SetUI_ActiveSelf(m_star, false);
}
