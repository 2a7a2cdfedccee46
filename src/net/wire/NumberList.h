#pragma once
#include <vector>

#include "engine/base/Record.h"

/// Numbers that travel behind their count.
struct NumberList : Record {
    NumberList() = default;
    explicit NumberList(std::vector<int> numbers) : Datas(std::move(numbers)) {}

    std::vector<int> Datas;
};
