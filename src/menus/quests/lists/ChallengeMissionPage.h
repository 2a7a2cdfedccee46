#pragma once
#include "engine/objects/Value.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/shared/Card.h"

class CardList;
class Label;
class UIBlind;
class UITabControl;

/// The page of the quests' screen with the challenge missions of the arena and of the boss raids. A mission
/// that is claimed or exchanged keeps its place until the list is made anew.
class ChallengeMissionPage : public Card {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    void Draw() override;
    void MakeList();

    Ref<UITabControl> m_SubTabGroup;
    std::vector<Ref<Object>> m_SubTabRedDots;
    Ref<CardList> m_ChallengeMissionScrollView;
    Ref<UIBlind> m_ChallengeMissionBlind;
    Ref<Label> m_tChallengeMissionTitle;
    Ref<Object> m_ChallengeMissionEmptyPanel;

private:
    void OnMissionChanged(int nResult, const List& listParams);
    std::string EmptyText() const;
    void OnIndicator(int /*kind*/, const List&) { DrawDots(); }
    void DrawDots();

    QuestLists::Rows lQuestDatas;
    bool m_isListDue = false;
    int m_exchanged = 0;  // the quest that has just taken another's place
};
