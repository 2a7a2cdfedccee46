/*
 * Shows the count, gauge and marks of one quest type and opens its screen on a tap. A locked type
 * gets a message naming the stage that opens it; an open one leads to the main quest screen or the
 * guide popup. The result of that popup comes back to the row, which replays the animation of its
 * Complete mark when the visit finished the last quest.
 */
#include "menus/quests/guide/GuideQuestRow.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/Ask.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(GuideQuestRow, Card)
FIELDS(m_questType, BlackBG, RedDot, Complete, Title, ProgressText, Gauge) HANDLERS(OnButtonGuide);

void GuideQuestRow::Draw() {
    using namespace NetworkManager;
    constexpr int COMPLETED = 20396;
    auto type = static_cast<_tagQUESTTYPE>(m_questType);
    int finished = GetQuestFinishCount(type), total = GetQuestTotalCount(type);
    SetUI_Text(Title, GetQuestTitle(type));
    SetUI_Text(ProgressText,
               Format("<color=#ffe47f>{0}</color>/{1} {2}", finished, total, GetMsg(COMPLETED)));
    SetUI_SliderMaxMin(Gauge, static_cast<float>(total), 0, static_cast<float>(finished));
    SetUI_ActiveSelf(Complete, IsGuideComplete(type));
    SetUI_ActiveSelf(RedDot, GetQuestClearCount(type) > 0);
    SetUI_ActiveSelf(BlackBG, !isOpenGuideQuest(m_questType));
}

void GuideQuestRow::OnButtonGuide() {
    constexpr bool FOLLOWS_SHORTCUTS = true;
    if (!NetworkManager::isOpenGuideQuest(m_questType)) return TellWhatOpensIt();
    // GuideScene sets m_paramRetData only if the type became complete during the visit, so a type
    // that was complete before does not replay the stamp.
    auto stampIfCompleted = Safe([this](SSController& popup) {
        if (!popup.m_paramRetData.IsNone()) SetUITween_ResetPlay(Complete);
    });
    // A season of 0 means the type belongs to a guide and not to the main quest.
    if (int season = static_cast<int>(MainQuestSeason(static_cast<_tagQUESTTYPE>(m_questType))))
        SSSceneManager::PopUp("ZiVuriScreen_MainQuest", List{season, FOLLOWS_SHORTCUTS}, {},
                              stampIfCompleted);
    else
        SSSceneManager::PopUp("ZiVuriPopup_Guide", m_questType, {}, stampIfCompleted);
}

void GuideQuestRow::TellWhatOpensIt() const {
    // The difficulty's message id is an offset from DIFFICULTIES: a difficulty of 2 reads message
    // 90902.
    constexpr int OPENS_AFTER = 20578, DIFFICULTIES = 90900;
    auto stage = RowOf<DataStage_StageBase>(NetworkManager::OpenGuideStageID(m_questType));
    auto area = AreaOfStage(stage);
    // Without an area there is no place to name, and the tap tells nothing.
    if (!area) return;
    Tell(GetMsg(OPENS_AFTER, {area->excelData.areaname, NumberedName(stage->excelData),
                              GetMsg(DIFFICULTIES + stage->excelData.difficulty),
                              NetworkManager::GetQuestTitle(static_cast<_tagQUESTTYPE>(m_questType))}));
}
