/*
 * Notes at SetQuestType whether the guide is already complete and compares on closing, so the
 * result is true only for a completion during the visit; the back key takes the same way out.
 */
#include "menus/quests/guide/GuideScene.h"

#include "engine/objects/ComponentClass.h"
#include "util/quest/QuestCounts.h"

COMPONENT(GuideScene, MenuScene) HANDLERS(OnButtonClose);

void GuideScene::SetQuestType(_tagQUESTTYPE type) {
    NetworkManager::GetQuestCount();
    m_QuestType = type;
    m_wasComplete = NetworkManager::IsGuideComplete(type);
}

void GuideScene::OnButtonClose() {
    if (!m_wasComplete && NetworkManager::IsGuideComplete(m_QuestType)) m_paramRetData = true;
    MenuScene::OnButtonClose();
}

void GuideScene::OnKeyBack() {
    if (!CheckSceneWaitKey()) OnButtonClose();
}
