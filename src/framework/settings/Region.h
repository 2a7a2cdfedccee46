#pragma once
#include <string>
#include <string_view>

/// Which edition this is, whose servers the player belongs to, and in which language it speaks.
namespace UserVersion_kr {
inline constexpr const char* regionServer = "kr";
inline constexpr const char* productName = "Tarrowind";
inline constexpr const char* buildDate = "2021-08-19 15:18";
inline constexpr int bundleMarketCode = 135;
inline constexpr const char* bundleVersion = "2.10.000";
inline constexpr int buildCount = 577;
inline constexpr int serverVersion = 2000540;  // of the protocol
/// The folder of the bundles on their server, unless the status file names another.
inline constexpr const char *assetVersion_DQ_Android = "2.10.000", *assetVersion_Live_Android = "2.10.000";
}  // namespace UserVersion_kr

/// All regions but "kr" download the content of this edition.
namespace UserVersion_jp {
inline constexpr const char *assetVersion_DQ_Android = "2.10.000", *assetVersion_Live_Android = "2.10.000";
}  // namespace UserVersion_jp

namespace UtilFunction {

/// "kr", "jp", "tw" or "gl". Empty while the player still has to choose one.
std::string Region_Server();
void Set_Region_Server(const std::string& region);
/// Whether players may move to another region: in the editions but "kr", while their texts say so.
bool isRegion_SelectServer();
/// The player's country, such as "jp"; empty while it is not known.
std::string Region_CountryCode();
void Set_Region_CountryCode(const std::string& country);

/// "Live", or "DQ" for the test servers.
std::string ServerType();
void Set_ServerType(const std::string& type);

/// The region in which an edition begins, after what was chosen in an earlier run. Where players may choose
/// any, one who has not yet begins in that of his country, if he speaks its language.
std::string FirstRegion(std::string_view edition, std::string_view chosen, bool mayChoose,
                        std::string_view country, std::string_view language);
/// The language in which an edition begins on a device of that language.
std::string FirstLanguage(std::string_view edition, std::string_view systemLanguage);

}  // namespace UtilFunction
