#pragma once
#include <string>
#include <vector>

#include "data/ResManagerMessage.h"

/// Which columns of a row stand at which places of its description: {10} is the first column of those from 10
/// on. Other places show 0.
template <class Row>
using DescriptionPlaces = std::vector<std::pair<size_t, std::vector<int Row::*>>>;

/// The numbers of an effect of a `Row`, in the order in which all descriptions count them.
#define SUB_ACT(n, ...)                    \
    {&Row::sub_act##n##_param1,            \
     &Row::sub_act##n##_param2,            \
     &Row::sub_act##n##_prob,              \
     &Row::sub_act##n##_duration,          \
     &Row::sub_act##n##_system_efx_param1, \
     &Row::sub_act##n##_system_efx_param2, \
     &Row::sub_act##n##_system_efx_param3 __VA_OPT__(, ) __VA_ARGS__}

template <class Row>
std::string DescriptionText(const std::string& key, const Row& row, const DescriptionPlaces<Row>& places) {
    ResManagerMessage::Params values(80, 0);
    for (auto& [first, columns] : places)
        for (size_t i = 0; i < columns.size(); ++i) values[first + i] = row.*columns[i];
    return ResManagerMessage::GetMsg(key, values);
}
