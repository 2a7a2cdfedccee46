#pragma once
#include <string>
#include <string_view>

#include "engine/base/Record.h"

struct FieldType;

/// A new record of the kind that was described under this name; empty when there is none.
Ptr<Record> MakeRecord(std::string_view kind);

/// A record as compact JSON: an object with its described fields in their order; a map is a list of [key,
/// value]. What is no value (components, pictures) is left out.
std::string ToJson(const Record& record);

/// Sets the fields that the text has; the others stay. What is of another type, or does not fit, is ignored.
/// False when the text is no JSON object.
bool FromJson(Record& record, std::string_view json);

/// A list of numbers, texts or records as {"list":[…]}. Reading takes the bare array, too, and its elements
/// without brackets; false when the text is no such list, and then `list` holds nothing of use.
std::string ListToJson(const FieldType& type, const void* list);
bool ListFromJson(const FieldType& type, void* list, std::string_view json);
