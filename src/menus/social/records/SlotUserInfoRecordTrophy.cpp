/*
 * Shows the trophy of one mode with its gauge, the result so far and the goal for the next grade.
 * SetData asks RecordGrades for each of these from the same record, so they agree with each other.
 */
#include "menus/social/records/SlotUserInfoRecordTrophy.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/social/records/RecordGrades.h"
#include "ui/UIScreenSprite.h"
#include "ui/tooltips/bl_ToolTipItem.h"

using namespace UtilFunction;

COMPONENT(SlotUserInfoRecordTrophy, Component)
FIELDS(m_TrophyIconImage, m_GaugeFlagList, m_TrophyGauge, m_GoalText, m_NextText);

void SlotUserInfoRecordTrophy::SetData(const ModeRecord& record) {
    _tagRECORDGRADE grade = RecordGrades::GradeOf(record);
    std::string next = RecordGrades::GetTrophyFlagTipText(record);
    SetUI_ImageEnabled(m_TrophyIconImage, ResManager::GetResSprite(RecordGrades::TrophySprite(grade)));
    SetUI_Slider(m_TrophyGauge, RecordGrades::GaugeShare(record));
    SetUI_Text(m_GoalText, RecordGrades::GoalText(record));
    SetUI_Text(m_NextText,
               ResManagerMessage::GetMsg(next.empty() ? "Record_Mastered" : "Record_Next", {next}));
    // Flags start at BRONZE, so the index equal to the current grade is the next one to earn: at
    // BRONZE (1) the flag for SILVER is shown. A MASTER (5) matches none of five flags.
    for (int step = 0; auto& flag : m_GaugeFlagList) {
        SetUI_ActiveSelf(flag, step++ == static_cast<int>(grade));
        flag->Set_Text(next);
    }
}
