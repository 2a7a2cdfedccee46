#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
struct InventoryData;

/// Under a reward: what the player now has of its kind, or what a gem can do. The kit's `ItemHoldings`.
class ItemHoldings : public Component {
public:
    void Show(const InventoryData& gain);

protected:
    Ref<Object> m_AwakenPanel;  // the three sizes of a material
    std::vector<Ref<Image>> m_AwakenImage;
    std::vector<Ref<Label>> m_AwakenText;
    Ref<Label> m_TotalAmount;
};
