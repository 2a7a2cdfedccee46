/*
 * Passes each entry's lightmap index and its offset and scale to the mesh it names, once, when the
 * component is created.
 */
#include "framework/board/SceneAssetBundleLightmaps.h"

#include "engine/base/Describe.h"
#include "engine/board/MeshObject.h"
#include "engine/objects/ComponentClass.h"

using RendererInfo = SceneAssetBundleLightmaps::RendererInfo;
DESCRIBE(RendererInfo, renderer, lightmapIndex, lightmapOffsetScale)
COMPONENT(SceneAssetBundleLightmaps, Component) FIELDS(m_RendererInfo);

// Entries whose renderer is empty are skipped. Being static, it also takes lists from elsewhere.
void SceneAssetBundleLightmaps::ApplyRendererInfo(std::span<const RendererInfo> infos) {
    for (const RendererInfo& info : infos)
        if (info.renderer) info.renderer->SetLight(info.lightmapIndex, info.lightmapOffsetScale);
}
