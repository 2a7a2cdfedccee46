#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"

enum class _tagBANNERTYPE { NONE, MAIN, LINK };  // in the lobby's strip; on the options' page of links

/// A picture that leads somewhere, for a time.
struct BannerData : Record {
    int nIndex = 0;
    int nStartDate = 0, nEndDate = 0;  // GMT seconds, both included
    _tagBANNERTYPE nType = _tagBANNERTYPE::NONE;
    int nCondType = 0, nCondValue = 0;
    int nMoveValue1 = 0, nMoveValue2 = 0;  // the first goes to the shortcut, with the target
    int nPrioty = 0;
    // The picture and the target; those of a language count where they are not empty.
    std::string sImage, sImageKo, sImageJa, sImageTw, sImageCn, sImageIn;
    std::string sUrl, sUrlKo, sUrlJa, sUrlTw, sUrlCn, sUrlIn;

    bool IsNow() const;
    bool isActiveBanner(_tagBANNERTYPE eType) const { return nType == eType && IsNow(); }
};

struct BannerDatas : Record {
    std::vector<Ptr<BannerData>> Datas;  // the highest priority first

    void OnDecoded() override;
    Ptr<BannerData> GetData(int nIndex) const;  // empty when it is not shown now
    int GetBannerCount(_tagBANNERTYPE eType) const;
};
