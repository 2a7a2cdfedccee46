#pragma once
#include <deque>

#include "engine/device/BundleStore.h"

/// One try to download a bundle.
class DownloadProgress : public Counted {
public:
    DownloadProgress(Ptr<WebRequest> request, BundleVersion bundle, int tryCount);

    /// From 0 to 1. Who asks also has a download that has stalled ended, as the status file says.
    float GetProgress();

    const float beginLogTime;

private:
    struct stShowData {
        float downLogTime, downProgress;
    };

    Ptr<WebRequest> m_request;
    BundleVersion m_bundle;
    int m_tryCount;
    std::deque<stShowData> listShowData;  // one for each second, the newest first
};
