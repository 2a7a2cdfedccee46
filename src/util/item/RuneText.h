#pragma once
#include <string>
#include <string_view>

struct RuneData;

/// A rune as a line of numbers, "7|561210|1|12|…": so it travels in the notices of the chat.
namespace UtilFunction {

std::string WriteParseRuneData(const RuneData& sRuneData);
/// False, and the rune stays as it is, when the text is no such line. Other players wrote it.
bool ReadParseRuneData(RuneData& sRuneData, std::string_view sList);

}  // namespace UtilFunction
