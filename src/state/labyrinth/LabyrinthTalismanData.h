#pragma once
#include <optional>

#include "state/labyrinth/LabyrinthDatas.h"

enum class _tagLABYRINTH_TALISMAN_BUFF_TYPE { BUFF, DEBUFF };

/// A talisman that the player holds: the rows of its first level and of its present one.
struct LabyrinthTalismanData : Record {
    int nTalismanBaseIndex = 0;
    int nTalismanUpgradeIndex = 0;
};

struct LabyrinthTalismanDatas
    : LabyrinthDatas<LabyrinthTalismanData, &LabyrinthTalismanData::nTalismanBaseIndex> {
    Ptr<LabyrinthTalismanData> GetDataByUpgradeIndex(int index) const {
        return FirstWith(Datas, &LabyrinthTalismanData::nTalismanUpgradeIndex, index);
    }
    /// The levels of all blessings, or of all curses, added up.
    int GetCount(_tagLABYRINTH_TALISMAN_BUFF_TYPE buffType, std::optional<int> grade = {}) const;
};
