#pragma once
#include "engine/objects/Component.h"

class BuffIconManager;
class Image;
class Label;
class PlayerBase;
class Slider;

/// The leader skill of a team, or that it has none.
class InGameTeamBuffSlot : public Component {
public:
    void SetBuff(int nSkillIndex);

protected:
    Ref<Image> sIcon;
    Ref<Label> sDesc, sEmpty;
};

/// All about one unit in battle, as it stands just now.
class IngameHeroInfo : public Component {
public:
    void SetUnitInfo(const PlayerBase& sPlayerBase);
    /// With how much it has grown or sunk since the battle began.
    static std::string StatText(int now, int atFirst);

protected:
    Ref<BuffIconManager> sBuffIconManger;
    Ref<InGameTeamBuffSlot> m_sTeamBuffSlot;
    Ref<Image> m_sHeroImg, m_sClassBG, m_sClassIcon, m_sHPGuage;
    Ref<Label> m_sEmptyBuffIcon, m_sClassText, m_sUnitName, m_sLevel, m_sTeamBuffCount;
    Ref<Slider> m_sHPSlider, m_sActSlider, m_sAttSlider, m_sDefSlider, m_sTurnSpeedSlider;
    Ref<Label> m_sHPText, m_sActText, m_sAttText, m_sDefText, m_sTurnSpeedText;

private:
    void DrawHealth(const PlayerBase& unit);
    void DrawStats(const PlayerBase& unit);
};
