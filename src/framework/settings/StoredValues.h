#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/FieldType.h"

/// Texts and lists that features remember for a character, written only when they change.
namespace UtilFunction {

std::string LoadLocalValue(std::string_view sKey, std::string_view sDefaultValue = {});
void SaveLocalValue(std::string_view sKey, std::string_view sValue);
/// A number, stored as its text; `otherwise` when there is none, or no number.
int LoadLocalInt(std::string_view key, int otherwise = 0);
void SaveLocalInt(std::string_view key, int value);

void LoadListOf(const FieldType& type, std::string_view key, void* list);
void SaveListOf(const FieldType& type, std::string_view key, const void* list);

/// Lists of numbers, texts or records. One that cannot be read is logged and comes back empty.
template <class T>
void LoadJsonList(std::string_view loadFileName, std::vector<T>& listDatas) {
    LoadListOf(*FieldTypeOf<std::vector<T>>(), loadFileName, &listDatas);
}
template <class T>
void SaveJsonList(std::string_view SaveFileName, const std::vector<T>& listDatas) {
    SaveListOf(*FieldTypeOf<std::vector<T>>(), SaveFileName, &listDatas);
}
inline void LoadJsonIntList(std::string_view loadFileName, std::vector<int>& listDatas) {
    LoadJsonList(loadFileName, listDatas);
}
inline void SaveJsonListInt(std::string_view SaveFileName, const std::vector<int>& listDatas) {
    SaveJsonList(SaveFileName, listDatas);
}

}  // namespace UtilFunction
