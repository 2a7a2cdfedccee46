/*
 * Defines the lobby's records where their full types are included; the header only
 * forward-declares those types.
 */
#include "state/account/LobbyStore.h"

#include "state/account/BannerData.h"
#include "state/account/IndicatorData.h"
#include "state/account/NoticeData.h"

namespace UserData {

UserRecord<IndicatorData> sIndicatorData;
UserRecord<BannerDatas> lBannerDatas;
UserRecord<NoticeDatas> lNoticeDatas;

}  // namespace UserData
