#include "state/PreLocalStatus.h"

namespace PreLocalStatus {

StoredRecord<SelectStageInfo> g_SelectStageInfo;

}  // namespace PreLocalStatus
