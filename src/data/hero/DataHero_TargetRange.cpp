/*
 * Turns the text of a range into a list of offsets from the middle. The numbers are all read first
 * and paired afterwards, and for one span of ids the list is then turned inside out.
 */
#include "data/hero/DataHero_TargetRange.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_TargetRange, id, offset_x, offset_y, target_hex, desc)
}

TABLE(DataHero_TargetRange).Key("id, offset_x, offset_y", "{0:D3}_{1:D3}_{2:D3}");

/// "0|0|1|0" is (0, 0) and (1, 0). Ranges from 50000 to 51000 reach every field around except those.
void DataHero_TargetRange::groupData::Init_Editor_LoadRow() {
    std::vector<int> numbers;
    for (auto part : Split(excelData.target_hex, '|')) {
        auto number = ParseInt(part);
        // No offset has been stored yet, so one bad part leaves the whole range empty, not half
        // filled.
        if (!number)
            return UtilFunction::LogError(Format("*** Error DataHero_TargetRange id={0}, target_hex={1}",
                                                 excelData.id, excelData.target_hex));
        numbers.push_back(*number);
    }
    // An odd count can't be paired and leaves the list empty.
    if (numbers.size() % 2 != 0) return;
    for (size_t i = 0; i < numbers.size(); i += 2) listTargetOffset.push_back({numbers[i], numbers[i + 1]});

    if (excelData.id < 50000 || excelData.id > 51000) return;
    auto spared = std::move(listTargetOffset);
    // A vector that has been moved from may hold anything, so it is emptied before it is refilled.
    listTargetOffset.clear();
    // The square has 21 by 21 fields, 441 in all; with only "0|0" spared, 440 remain.
    for (int x = -10; x <= 10; ++x)
        for (int y = -10; y <= 10; ++y)
            if (std::count(spared.begin(), spared.end(), stTargetOffset{x, y}) == 0)
                listTargetOffset.push_back({x, y});
}
