#pragma once
#include "engine/objects/Component.h"

/// Who has given what to the guild, the latest first. It fills the `CardList` below it.
class GuildDonateReport : public Component {
public:
    void MakeItemList(bool isEffect);  // with the effect, the latest lights up once
};
