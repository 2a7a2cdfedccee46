#pragma once
#include "engine/objects/Component.h"
#include "menus/adventure/start/StartPlan.h"
#include "state/hero/HeroShowData.h"

class Label;
class SlotHeroCard;
class SlotPowerCard;

/// The other side of the screen before a battle: the monsters of the last round, or another player's team.
class EnemyLineUp : public Component {
public:
    using Enemies = std::vector<Ptr<HeroShowData>>;  // an empty one for a gap in a player's team
    /// As the battle will make it; empty for a kind that nobody knows.
    static Ptr<HeroShowData> MakeMonster(const StartPlan& plan, int kind, int level, int stars,
                                         bool isLeader);

    static Enemies Of(const StartPlan& plan);
    static Enemies OfStage(int nStageIndex);  // its monsters; none for a stage that does not exist

    void Show(const StartPlan& plan);
    void OnCreate() override;

protected:
    std::vector<Ref<SlotHeroCard>> listEnemyHero;
    Ref<Object> weaknessPointPanel;
    Ref<SlotPowerCard> weaknessPointCard;
    Ref<Label> weaknessPointDesc, m_goal;

private:
    bool DrawWeakness();
    void OnClickEnemyHeroHandler(const Ptr<HeroShowData>& enemy);
    void ShowFloorInfo();

    StartPlan m_plan;
    Ptr<HeroShowData> selectEnemyData;  // until the server has told how others have cleared the floor
};
