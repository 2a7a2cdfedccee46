#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/FormatNumber.h"

/// The texts that players read, by number or name, in their language:
///
///     ResManagerMessage::GetMsg(22433)
///     ResManagerMessage::GetMsg(20492, {progress, target})
///
/// A text that is missing shows as its key.
namespace ResManagerMessage {

using Params = std::vector<FormatValue>;

std::string GetMsg(int key, const Params& listParams = {});
std::string GetMsg(std::string_view stringKey, const Params& listParams = {});

/// The language that the tables of texts hold now: "Korean", "English" …
const std::string& strDefault();
/// Takes over the stored language. When it is another, all texts are read anew, then what is made of them.
void Init_LoadLanguage();

}  // namespace ResManagerMessage
