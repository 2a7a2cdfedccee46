#pragma once
#include "engine/objects/Component.h"

class HeroModel;
class Image;
class Label;
class Slider;
struct HeroData;

/// A boss of the guild's raid with its health: the kit's `SlotGuildRaidBossInfoCard`.
class SlotGuildRaidBossInfoCard : public Component {
public:
    /// The boss that stands on that stage now; where the tables know none, nothing changes.
    void SetStage(int nStageIndex);
    void SetCardData(const Ptr<HeroData>& heroData, int nCurHP, int nMaxHP);
    /// Its health falls to that, after `startTime` seconds.
    void PlayEffect(int nCurHP, float startTime, float aniDurationTime);

protected:
    Ref<HeroModel> heroObject;
    Ref<Image> m_portrait, m_element;
    Ref<Slider> _hpSlider;
    Ref<Label> _hpText, _nameText;
    Ref<Object> m_fallen;

private:
    void ShowHealth(int health);

    int _curHP = 0, _maxHP = 0;
};

/// A number on its way from one value to another; it slows down towards the end.
int CountedUp(int from, int to, float shareOfTime);
