#pragma once
#include "engine/objects/Component.h"

class SlotStageClearPackCard;
class Toggle;

/// The quests of a pack for clearing areas, by difficulty: the kit's `StageClearPackPage`, a page of the shop
/// and of the events. Its host names the pack and has it drawn.
class ZiVuriPopup_Event_StageClearPack : public Component {
public:
    void SetStageClearPackMode(int selectEvent);  // 90 or 91
    void MakeList();

    void OnCreate() override;
    void OnDisable() override { nSelectDifficulty = -1; }

protected:
    void OnTabButton(int nDifficulty);

    std::vector<Ref<Toggle>> m_TabMenu;
    std::vector<Ref<Object>> m_lIndicator;
    Ref<Object> m_stagePanel, m_RewardPanel;
    Ref<SlotStageClearPackCard> m_SlotQuestCard_Blue_Normal, m_SlotQuestCard_Blue_Good;

private:
    bool IsSecondPack() const;
    std::vector<int> QuestsOf(int tab, bool ofStages) const;  // or the one for all of these

    int m_selectEvent = 90;
    int nSelectDifficulty = -1;  // the tab; below 0: that of the stage that was played last
};
