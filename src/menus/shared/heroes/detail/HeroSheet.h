#pragma once
#include <string>

#include "engine/objects/Component.h"

class Figure;
class HeroPortrait;
class HeroSkillRow;
class Image;
class Label;
class SlotHeroCard;
struct HeroShowData;

/// "1,250 (+250)": a number of a hero with what is added to its basic value, or taken from it.
std::string AbilityValue(int basicValue, int maxValue);

/// All that screens say of a hero. Put `<HeroSheet/>` on a page, and anywhere below it the parts that it is
/// to fill: the kit's `HeroTitle`, `HeroStats`, `HeroFigure`, a `HeroSkills` with field="m_Skills" …
class HeroSheet : public Component {
public:
    enum class LevelText { OF_HIGHEST, PLAIN, HIGHEST };  // "Lv.3 / 40", "Lv.3", "Max40"

    void Show(const Ptr<HeroShowData>& hero);

    Ref<HeroSkillRow> m_Skills;

protected:
    void OnClickHeroFigure();

    LevelText m_levelText = LevelText::OF_HIGHEST;
    Ref<SlotHeroCard> slotHeroCard;
    Ref<HeroPortrait> m_Portrait;
    Ref<Label> heroName, heroLevel, uiElenemt, uiClass, uiMoveType, uiMoveRange;
    Ref<Image> heroElenemt, heroClass, heroStar, uiMoveImage;
    Ref<Label> uiHP, uiAttack, uiDefense, uiSpeed, uiCriticalRate, uiCriticalDamage, uiAccuracy, uiResistance;
    Ref<Figure> heroPos2_object;
    Ref<Object> heroPos2_bg0, heroPos2_bg1;  // under a plain hero, and under an awakened one
    Ref<Image> heroPos2_icon;                // for one without a figure
    bool m_showsBonuses = true;

private:
    void ShowIdentity();
    void ShowStats();
    void ShowFigure();

    Ptr<HeroShowData> m_hero;
};
