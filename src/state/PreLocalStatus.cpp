/*
 * Holds what screens leave for each other, and forgets it by assigning a fresh record.
 */
#include "state/PreLocalStatus.h"

#include "framework/Application.h"

namespace PreLocalStatus {

StoredRecord<SelectStageInfo> g_SelectStageInfo;

}  // namespace PreLocalStatus

void UtilFunction::ForgetScreenChoices() {
    PreLocalStatus::g_SelectStageInfo = New<PreLocalStatus::SelectStageInfo>();
}
