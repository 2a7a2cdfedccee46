#pragma once
#include <string>
#include <string_view>

/// Which edition this is, whose servers the player belongs to, and in which language it speaks.
namespace UserVersion_kr {
inline constexpr const char* regionServer = "kr";
inline constexpr const char* bundleVersion = "2.10.000";
}  // namespace UserVersion_kr

namespace UtilFunction {

/// "kr", "jp", "tw" or "gl": that of the edition until the player chooses another.
std::string Region_Server();
void Set_Region_Server(const std::string& region);

/// "Live", or "DQ" for the test servers.
std::string ServerType();
void Set_ServerType(const std::string& type);

/// The language in which an edition begins on a device of that language.
std::string FirstLanguage(std::string_view edition, std::string_view systemLanguage);

}  // namespace UtilFunction
