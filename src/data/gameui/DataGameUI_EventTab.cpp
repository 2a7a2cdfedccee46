/*
 * Registers the tabs of the event hub as a table looked up by nEventType, with title declared as
 * text and icon as a picture.
 */
#include "data/gameui/DataGameUI_EventTab.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGameUI_EventTab, nEventType, order, name, title, icon, indicator, isNew, isHot)
}

TABLE(DataGameUI_EventTab).Key("nEventType").Texts("title").Pictures("icon");
