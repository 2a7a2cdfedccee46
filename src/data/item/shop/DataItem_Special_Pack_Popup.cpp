/*
 * Registers the offers shown after login by popup_id, with no references to other tables declared.
 */
#include "data/item/shop/DataItem_Special_Pack_Popup.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Special_Pack_Popup, readRegion, popup_id, popup_code_no, popup_show_type)
}

TABLE(DataItem_Special_Pack_Popup).Key("popup_id");
