/*
 * Turns the progress of the running download into two bars, a size text, a percentage and a
 * remaining time. Begin copies the list of bundles, Follow picks the one being downloaded, and
 * OnUpdate recomputes the figures from both until End drops the progress. Begin has to come first,
 * since Follow uses its place as an index into that copy.
 */
#include "boot/patch/PatchGauges.h"

#include "data/message/MessageTable.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/Memory.h"

COMPONENT(PatchGauges, Component)
FIELDS(Indicator_Panel, Indicator_Bar1, Indicator_Bar2, Indicator_Text, Indicator_Percent, Indicator_Time)
NEEDS(Indicator_Panel, Indicator_Bar1, Indicator_Bar2, Indicator_Text, Indicator_Percent, Indicator_Time);

void PatchGauges::Begin(const std::vector<CheckBundle>& bundles) {
    m_bundles = bundles;
}

void PatchGauges::Follow(size_t place, Ptr<DownloadProgress> progress) {
    downStartNo = place;
    // The mark is set in the gauges' own copy, so the caller's list keeps its value.
    m_bundles[place].isUpdateData = true;  // also one that was at hand, and turned out damaged
    currentProgress = std::move(progress);
    Indicator_Panel->SetActive(true);
    OnUpdate();
}

void PatchGauges::End() {
    currentProgress = nullptr;
    Indicator_Panel->SetActive(false);
}

void PatchGauges::OnUpdate() {
    using UtilFunction::GetMemorySize;
    constexpr int64_t NEXT_TO_NOTHING = 100;  // bytes
    if (!currentProgress) return;
    float progress = currentProgress->GetProgress();
    auto current = m_bundles.begin() + static_cast<ptrdiff_t>(downStartNo);
    int64_t before = NewBytes({m_bundles.begin(), current}), total = NewBytes(m_bundles);
    // Rounded up to whole bytes: 0.25 of 1001 bytes counts as 251.
    auto downloaded = static_cast<int64_t>(std::ceil(double{progress} * current->size));
    int64_t done = before + downloaded, after = total - before - current->size;
    float share = total > 0 ? static_cast<float>(done) / static_cast<float>(total) : 0;

    Indicator_Bar1->SetValue(progress);
    Indicator_Bar2->SetValue(share);
    Indicator_Text->SetText(MessageData_StringSystem::GetSystemMsg(
        "System_Download_Size_Text_2", {GetMemorySize(done, true), GetMemorySize(total, true)}));
    Indicator_Percent->SetText(
        MessageData_StringSystem::GetSystemMsg("System_Download_Size_Text_1", {share * 100}));
    // `after` is what follows the present bundle, so the last one shows no time. The second test
    // also keeps the divisor in ShowRemainingTime above zero.
    if (after < NEXT_TO_NOTHING)
        Indicator_Time->SetText("");
    else if (downloaded > NEXT_TO_NOTHING)
        ShowRemainingTime(downloaded, total - done);
}

void PatchGauges::ShowRemainingTime(int64_t downloaded, int64_t rest) {
    constexpr float STEADY = 3;  // seconds that a speed is measured, and an estimate stands
    constexpr int MOST_MINUTES = 15, FEWEST_SECONDS = 30;
    float now = Clock::LogTime(), passed = now - currentProgress->beginLogTime;
    if (now <= fIndicatorTime || passed < STEADY) return;
    fIndicatorTime = now + STEADY;
    // The speed is this bundle's average since it began: 10,000,000 bytes in 5 seconds with
    // 400,000,000 left gives 200 seconds, told as 3 and 20.
    int64_t seconds = std::llround(static_cast<double>(rest) * passed / static_cast<double>(downloaded));
    auto say = [&](const char* key, const std::vector<FormatValue>& values) {
        Indicator_Time->SetText(MessageData_StringSystem::GetSystemMsg(key, values));
    };
    // Exactly 900 seconds is still told as 15 and 0, and exactly 30 as 0 and 30.
    if (seconds > MOST_MINUTES * 60)
        say("System_Download_Status_Text_1", {MOST_MINUTES});
    else if (seconds < FEWEST_SECONDS)
        say("System_Download_Status_Text_3", {FEWEST_SECONDS});
    else
        say("System_Download_Status_Text_2", {seconds / 60, seconds % 60});
}
