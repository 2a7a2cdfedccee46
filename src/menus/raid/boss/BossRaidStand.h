#pragma once
#include <vector>

#include "engine/objects/Component.h"

class Image;
class Label;

/// The boss of a stage in the light of its element. Every part is optional.
class BossRaidStand : public Component {
public:
    void Show(int stageIndex);

protected:
    Ref<Image> m_portrait, DungeonTopImage, DungeonBestScoreBG;
    Ref<Label> DungeonBossName;
    std::vector<Ref<Image>> m_lights;
};
