#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
struct GuildPVPGuildData;

/// One guild of a war: its emblem and name, and how many take part. The other parts are optional.
class WarBanner : public Component {
public:
    void Show(const GuildPVPGuildData& guild);

protected:
    Ref<Image> m_emblem;
    Ref<Label> m_name, m_entrants, m_rank, m_score;
};
