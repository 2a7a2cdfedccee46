#pragma once
#include "data/hero/DataHero_Tower.h"
#include "menus/shared/Card.h"

class Image;
class Label;
class PriceTag;
class Slider;

/// One of the things that the guard tower does, as far as the player has raised it.
struct TowerSkill {
    explicit TowerSkill(const Ptr<const DataHero_Tower::groupData>& row);

    int TopLevel() const { return static_cast<int>(row->lSystemEffectValue.size()) - 1; }
    int NextCost() const;  // honour points; 0 at the top
    std::string EffectAt(int level) const;
    const char* Mark() const;  // of the number that it raises

    Ptr<const DataHero_Tower::groupData> row;
    int level = 0;
};

/// Its row in the popup of the tower; a tap offers the next level.
class SlotTowerCard : public Card {
public:
    void SetCardData(const Ptr<const DataHero_Tower::groupData>& row);

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<Image> m_mark;
    Ref<Label> SkillText, SkillValue, ValueText;
    Ref<PriceTag> CostText;
    Ref<Slider> ValueGauge;
    Ref<Object> ButtonLv, ButtonMax;

private:
    Ptr<const DataHero_Tower::groupData> towerData;
};
