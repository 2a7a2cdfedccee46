#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/base/FieldType.h"

/// Gives a field the value that an attribute of a scene file or a column of a table writes as text. Returns
/// what is wrong with the text, empty when nothing is. Fields that name objects and events are the scene
/// builder's.
std::string SetFieldFromText(const FieldType& type, void* field, std::string_view text);

/// Lets scene files name the values of an enum, in any case:
///
///     ENUM_NAMES(ImageKind, SIMPLE, SLICED, TILED);
///
/// in the .cpp, with values from 0 on without gaps.
#define ENUM_NAMES(Enum, ...) \
    [[maybe_unused]] static const bool Enum##_named = AddEnumNames(typeid(Enum), #__VA_ARGS__)
bool AddEnumNames(std::type_index type, std::string_view names);
/// The value that is written exactly so; none when there is no such one.
std::optional<int> EnumByName(std::type_index type, std::string_view name);

/// Assets are found by kind and name: whoever owns a kind (pictures, materials, curves …) says how.
using AssetFinder = std::function<Ptr<Counted>(std::string_view name)>;
void SetAssetFinder(std::type_index type, AssetFinder find);
