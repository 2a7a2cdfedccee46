#pragma once
#include <functional>

#include "engine/base/Ptr.h"

class InvenItemList;
struct ItemShowData;

/// Which item of a list is chosen.
class ItemChoice {
public:
    ItemChoice();
    ~ItemChoice();

    const Ptr<ItemShowData>& Chosen() const { return m_chosen; }
    void Choose(const Ptr<ItemShowData>& item);
    /// After the list was made anew: the same stack if it is still there, else the first. The player has then
    /// seen what was new.
    void Renew(const InvenItemList& list);

private:
    Ptr<ItemShowData> m_chosen;
};
