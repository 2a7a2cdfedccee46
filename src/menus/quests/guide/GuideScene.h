#pragma once
#include "data/quest/QuestType.h"
#include "menus/shared/MenuScene.h"

/// Base of the popups of a guide and of the main quest. They answer true when the player has finished the
/// last of their quests during the visit.
class GuideScene : public MenuScene {
public:
    void OnKeyBack() override;

protected:
    void SetQuestType(_tagQUESTTYPE type);
    void OnButtonClose();

    _tagQUESTTYPE m_QuestType = _tagQUESTTYPE::NONE;

private:
    bool m_wasComplete = false;
};
