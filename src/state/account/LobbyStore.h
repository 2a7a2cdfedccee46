#pragma once
#include "state/Stored.h"

struct BannerDatas;
struct IndicatorData;
struct NoticeDatas;

/// What the lobby shows beside the player's belongings.
namespace UserData {

extern UserRecord<IndicatorData> sIndicatorData;
extern UserRecord<BannerDatas> lBannerDatas;
extern UserRecord<NoticeDatas> lNoticeDatas;

}  // namespace UserData
