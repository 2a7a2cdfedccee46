/*
 * Records the numbers on the labels of the top scene before a tap and, when a point update
 * arrives, looks among them for the amount that each balance has lost. BeforeTap has to run ahead
 * of the tap, since it also takes the balances to compare with. A loss that matches no number
 * becomes a fault, kept until TakeFaults hands it out.
 */
#include "tests/tours/PriceWatch.h"

#include <cctype>

#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneStore.h"
#include "menus/shared/Prices.h"

namespace {

/// Without tickets, which run out in many ways, and the points of the labyrinth's run, which end with it.
std::map<int, int> Balances() {
    using namespace _tagITEMID;
    std::map<int, int> balances;
    for (int item : {GEM, GUILDPOINT, FRIENDPOINT, HONORPOINT, SILVER, SPIRIT_STONE, COSTUME_COIN,
                     BOSSRAID_POINT, LABYRINTH_POINT, ANCIENT_GOLD, REALTIMEARENA_POINT, GUILDRAIDBOSS_POINT})
        balances[item] = AmountOwned(item);
    return balances;
}

void AddNumbers(const Label& label, std::set<int64_t>& numbers) {
    int64_t number = 0;
    // The added space ends a number at the close of the text. Commas are skipped, so "1,200" gives
    // 1200. Other characters store a 0, which does no harm, as OnPointsChanged looks up amounts
    // above 0.
    for (char c : ReadMarks(label.GetText()).text + " ") {
        if (std::isdigit(static_cast<unsigned char>(c)))
            number = number * 10 + c - '0';
        else if (c != ',')
            numbers.insert(std::exchange(number, 0));
    }
}

void AddShownNumbers(std::set<int64_t>& numbers) {
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    Ref<Object> scene = manager ? manager->store->GetRoot(SSSceneManager::GetTopSceneName()) : nullptr;
    if (!scene) return;
    for (auto& label : scene->FindAllIn<Label>(Object::ACTIVE)) AddNumbers(*label, numbers);
    // A run of tries hides the button that says what each of them costs.
    for (auto& tag : scene->FindAllIn<PriceTag>())
        for (auto& label : tag->GetObject().FindAllIn<Label>()) AddNumbers(*label, numbers);
}

}  // namespace

void PriceWatch::BeforeTap() {
    // Later taps must not add the listener again, or one update would be handled twice.
    if (!std::exchange(m_listens, true))
        UtilEventManager::checkPointUpdate.Add(this, &PriceWatch::OnPointsChanged);
    m_balances = Balances();
    if (SSSceneManager::GetPopUpCount() == 0) m_seen.clear();  // else the price may stand below
    AddShownNumbers(m_seen);
}

void PriceWatch::OnPointsChanged(int, const List&) {
    // Empty before the first BeforeTap and after Rest, when there is nothing to compare with.
    if (m_balances.empty()) return;
    auto before = std::exchange(m_balances, Balances());
    // A copy, so that numbers first shown during the update do not count for later ones.
    auto seen = m_seen;
    for (auto [item, left] : m_balances) {
        int taken = before[item] - left;
        if (taken <= 0) continue;
        AddShownNumbers(seen);
        if (!seen.contains(taken))
            m_faults.push_back(Format("{0:#,0} of item {1} were taken, which no price said", taken, item));
    }
}

std::vector<std::string> PriceWatch::TakeFaults() {
    return std::exchange(m_faults, {});
}
