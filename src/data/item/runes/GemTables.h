#pragma once
#include "data/Table.h"

namespace StructResource {

/// What a gem can do to an option of a rune, and its columns in both tables of such gems.
struct stGemOption : stResDataClone {
    int index = 0;
    std::string sub_option_system_efx;
    std::string sub_option_range_desc;  // key of a text that takes the lowest and the highest value
    // In hundredths
    int substat_min_1 = 0, substat_max_1 = 0, substat_min_2 = 0, substat_max_2 = 0, substat_min_3 = 0,
        substat_max_3 = 0, substat_min_4 = 0, substat_max_4 = 0, substat_min_5 = 0, substat_max_5 = 0;
    std::string sub_option_icon_image, sub_option_fixed_desc;
};

struct stGemCost : stResDataClone {
    int star = 0;
    int itemlv_1 = 0, itemlv_2 = 0, itemlv_3 = 0, itemlv_4 = 0, itemlv_5 = 0;
};

}  // namespace StructResource

/// What the tables of gems that strengthen options (`…_Amplify_…`) and of those that replace them
/// (`…_Convert_…`) have in common. Levels begin at 1; beyond the last one everything is 0.
namespace GemTables {

struct Option : TableRowOf<StructResource::stGemOption> {
    std::vector<int> listSubStatMin, listSubStatMax;  // by level - 1, always five

    std::string Range(int level) const;
    int Lowest(int level) const;
    int Highest(int level) const;
};

struct Cost : TableRowOf<StructResource::stGemCost> {
    std::vector<int> listItemLv;  // by level - 1, always five

    int At(int level) const;
};

/// The finders of a table of options, and those of a table of costs.
template <class Table>
class Options {
public:
    std::string GetSubOpDesc(int OptionID, int OptionLevel) {  // its range, as a text
        auto option = Find(OptionID);
        return option ? option->Range(OptionLevel) : "";
    }
    int GetSubOpStatMax(int OptionID, int OptionLevel) {
        auto option = Find(OptionID);
        return option ? option->Highest(OptionLevel) : 0;
    }

private:
    Ptr<const Option> Find(int id) { return id > 0 ? static_cast<Table*>(this)->GetResource(id) : nullptr; }
};

template <class Table>
class Costs {
public:
    int GetSubOpCost(int runeStar, int itemLv) {
        auto cost = runeStar > 0 ? static_cast<Table*>(this)->GetResource(runeStar) : nullptr;
        return cost ? cost->At(itemLv) : 0;
    }
};

}  // namespace GemTables
