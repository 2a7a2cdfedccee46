/*
 * Watches the speed of one download through samples taken whenever somebody asks for the progress.
 * If the stretch between the oldest sample and now is long enough and too slow, the request is
 * cancelled, and the keeper's loop can try again.
 */
#include "boot/patch/DownloadProgress.h"

#include "framework/Logging.h"
#include "util/ServerStatus.h"

DownloadProgress::DownloadProgress(Ptr<WebRequest> request, BundleVersion bundle, int tryCount)
    : beginLogTime(UtilFunction::LogTime()),
      m_request(std::move(request)),
      m_bundle(std::move(bundle)),
      m_tryCount(tryCount),
      listShowData{{beginLogTime, 0}} {}

float DownloadProgress::GetProgress() {
    using namespace UtilFunction;
    constexpr size_t FEWEST_SAMPLES = 10;
    float progress = m_request->Progress(), now = LogTime();
    uint16_t span = checkRecordDelayTime;
    // A speed limit below 1 or a span of 0 turns the watch off.
    if (checkRecordDelaySpeed < 1 || span == 0 || m_request->IsDone()) return progress;

    if (listShowData.empty() || now - listShowData.front().downLogTime >= 1)
        listShowData.push_front({now, progress});
    // With a span of 10 seconds and a bundle of 1,000,000 bytes, going from 0.20 to 0.21 is 10,000
    // bytes, or 1,000 a second: too slow if the limit is 1,000 or more.
    float seconds = now - listShowData.back().downLogTime;
    double bytes = double{progress - listShowData.back().downProgress} * m_bundle.size;
    if (seconds >= span && bytes / seconds <= checkRecordDelaySpeed) {
        LogWarning(
            Format("*** Error DownloadProgress , bundleName={0}, FileSize={1}, DownSize={2:0}, "
                   "DownSpeed={3:0}, deltaTime={4:F3}",
                   m_bundle.name, m_bundle.size, bytes, bytes / seconds, seconds));
        // Measuring starts over, so a try that may go on gets a full span before the next warning.
        // Tries from `checkRecordDelayTryCount` on are only logged, not cancelled.
        listShowData.clear();
        if (m_tryCount < checkRecordDelayTryCount) m_request->Cancel();
    }
    // At one sample a second, a span of 20 needs 21 samples to reach back 20 seconds; the oldest
    // goes first.
    if (listShowData.size() > std::max<size_t>(FEWEST_SAMPLES, span + 1u)) listShowData.pop_back();
    return progress;
}
