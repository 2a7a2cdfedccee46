/*
 * Reads the lists of gem options and costs by level. The lookups share AtLevel, which gives 0
 * outside the list, and the option values are turned from hundredths into whole numbers.
 */
#include "data/item/runes/GemTables.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stGemOption, index, sub_option_system_efx, sub_option_range_desc, substat_min_1, substat_max_1,
         substat_min_2, substat_max_2, substat_min_3, substat_max_3, substat_min_4, substat_max_4,
         substat_min_5, substat_max_5, sub_option_icon_image, sub_option_fixed_desc)
DESCRIBE(stGemCost, star, itemlv_1, itemlv_2, itemlv_3, itemlv_4, itemlv_5)
}  // namespace StructResource

static int AtLevel(const std::vector<int>& values, int level) {
    // Level 0 or less wraps round to a huge size_t, so the one comparison below rejects levels at
    // both ends; level 5 reads index 4.
    auto place = static_cast<size_t>(level) - 1;
    return place < values.size() ? values[place] : 0;
}

std::string GemTables::Option::Range(int level) const {
    // Only levels below 1 give an empty text; one beyond the list still gives a text, with 0 for
    // both values.
    if (level <= 0) return {};
    return ResManagerMessage::GetMsg(excelData.sub_option_range_desc, {Lowest(level), Highest(level)});
}

int GemTables::Option::Lowest(int level) const {
    // Integer division drops the fraction: 1250 gives 12, and 99 gives 0.
    return AtLevel(listSubStatMin, level) / 100;
}

int GemTables::Option::Highest(int level) const {
    return AtLevel(listSubStatMax, level) / 100;
}

int GemTables::Cost::At(int level) const {
    return AtLevel(listItemLv, level);
}
