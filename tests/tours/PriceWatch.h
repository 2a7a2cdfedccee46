#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/objects/Value.h"

/// Notices when a tap takes another amount from a balance than any price says that the player has seen on the
/// way to it.
class PriceWatch : public Tracked {
public:
    void BeforeTap();
    /// Until the next tap: another account comes, and what the one before has lost by its logout was no
    /// price.
    void Rest() { m_balances.clear(), m_faults.clear(); }
    std::vector<std::string> TakeFaults();

private:
    void OnPointsChanged(int, const List&);

    bool m_listens = false;
    std::map<int, int> m_balances;
    std::set<int64_t> m_seen;
    std::vector<std::string> m_faults;
};
