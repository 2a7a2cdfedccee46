#pragma once
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Component.h"

class MeshObject;

/// Says which lightmap lies over which part of its scene's board. `LightmapsSwap` brings the lightmaps.
class SceneAssetBundleLightmaps : public Component {
public:
    struct RendererInfo : Record {
        Ref<MeshObject> renderer;
        int lightmapIndex = 0;
        glm::vec4 lightmapOffsetScale{1, 1, 0, 0};  // as in MeshObject::SetLight
    };

    void OnCreate() override { ApplyRendererInfo(m_RendererInfo); }
    static void ApplyRendererInfo(std::span<const RendererInfo> infos);

protected:
    std::vector<RendererInfo> m_RendererInfo;
};
