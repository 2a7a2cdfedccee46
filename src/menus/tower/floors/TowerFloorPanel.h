/*
 * Declares the panel that draws one floor at a time through Show, with the cells and cards it
 * fills given as fields.
 */
#pragma once
#include "engine/objects/Component.h"
#include "menus/tower/TowerMode.h"

class SlotHeroCard;
class SlotItemCard;
class SlotPowerCard;
struct HeroShowData;

/// The chosen floor: its enemies, their powers, and its rewards.
class TowerFloorPanel : public Component {
public:
    void Show(TowerMode mode, const TowerFloor& floor);

    // Has to be set before Show, which passes it on to each enemy's card.
    std::function<void(const Ptr<HeroShowData>&)> enemyClickHandler;

protected:
    Ref<Label> TowerFloorText;
    Ref<Object> EnemyPanel, PowerContent, m_noPower, firstItemPanel, firstItemComplete, Element_Power_Panel;
    Ref<SlotHeroCard> prefabEnemy;
    Ref<SlotPowerCard> prefabPowerCard;
    Ref<SlotItemCard> rewardItemCard, firstRewardItemCard;

private:
    void DrawEnemies(TowerMode mode, int stage);
    void DrawPowers(TowerMode mode, int group);
};
