#pragma once
#include "engine/objects/Component.h"
#include "state/hero/GetBeforeAwakenData.h"

class Label;
struct HeroData;

/// Health, attack and defence before a hero grows, and after it: the kit's `GrowthStats`.
class GrowthStats : public Component {
public:
    using Numbers = Ptr<GetBeforeAwakenData>;
    static Numbers Basic(HeroData& hero);
    static Numbers Total(HeroData& hero);  // with runes and all else

    void Show(const Numbers& before, const Numbers& after);

protected:
    std::vector<Ref<Label>> m_Before, m_After;
};
