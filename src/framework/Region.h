#pragma once
#include <string>

/// Which edition this is, and whose servers the player belongs to.
namespace UserVersion_kr {
inline constexpr const char* regionServer = "kr";
inline constexpr const char* bundleVersion = "2.10.000";
}  // namespace UserVersion_kr

namespace UtilFunction {

/// "kr", "jp", "tw" or "gl"; empty while the player has yet to choose.
std::string Region_Server();
void Set_Region_Server(const std::string& region);

/// "Live", or "DQ" for the test servers.
std::string ServerType();
void Set_ServerType(const std::string& type);

}  // namespace UtilFunction
