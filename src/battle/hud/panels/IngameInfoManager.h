#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/hud/HudPart.h"

class IngameHeroInfo;
class SkillRow;

/// The battle stands still, and the player looks at its units one by one: their numbers, their effects, and
/// on the map how far each of their skills reaches. Afterwards everything is as it was.
class IngameInfoManager : public HudPart<IngameInfoManager> {
public:
    void OnEnable() override;

    void Open(const Ref<PlayerBase>& unit);
    void OnInfoBtnClick();  // closes it
    void setUnitInfo(Ref<PlayerBase> sPlayerBase);

    void OnStatBtnClick();
    void OnBuffBtnClick();
    void OnButtonChat();

    Ref<PlayerBase> m_sPlayerBase;  // who is shown

protected:
    void OnAbilityButton(int slot);

    Ref<Object> m_shown, m_sDetailStatInfo, m_sTeamBuffInfo;
    std::vector<Ref<Object>> m_notInReplays;
    Ref<IngameHeroInfo> sIngameHeroInfo;
    Ref<SkillRow> sSkillManager;

private:
    void Show(bool isShown);

    std::vector<std::pair<Ref<PlayerBase>, int>> m_selectedBefore;  // each unit's slot
};
