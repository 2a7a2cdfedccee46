#include "util/ServerStatus.h"

namespace UtilFunction {

StoredValue<uint16_t> checkNetworkAsyncSocket(1);
StoredValue<std::string> urlBannerWeb;

}  // namespace UtilFunction
