#pragma once
#include <string>
#include <vector>

#include "data/ResManagerMessage.h"

/// Which columns of a row stand at which places of its description: {10} is the first column of those from 10
/// on. Other places show 0.
template <class Row>
using DescriptionPlaces = std::vector<std::pair<size_t, std::vector<int Row::*>>>;

template <class Row>
std::string DescriptionText(const std::string& key, const Row& row, const DescriptionPlaces<Row>& places) {
    ResManagerMessage::Params values(80, 0);
    for (auto& [first, columns] : places)
        for (size_t i = 0; i < columns.size(); ++i) values[first + i] = row.*columns[i];
    return ResManagerMessage::GetMsg(key, values);
}
