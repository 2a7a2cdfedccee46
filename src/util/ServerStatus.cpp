#include "util/ServerStatus.h"

namespace UtilFunction {

StoredValue<uint16_t> checkNetworkAsyncSocket(1);
StoredValue<std::string> urlBannerWeb;
StoredValue<std::string> urlAppStore;
StoredValue<std::string> urlAppCafe;

}  // namespace UtilFunction
