/*
 * Checks which meshes of a loaded scene get an extra draw from baked light. The scene text puts
 * four meshes under one board and refers to three of them by path in its lightmap block. After two
 * frames each is drawn by hand through the board's own camera.
 */
#include "engine/board/BoardCamera.h"
#include "engine/board/MeshObject.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/Scenes.h"
#include "tests/framework/ScenesUnderTest.h"

namespace {

TEST_F(ScenesUnderTest, SceneFilesSayWhereLightFalls) {
    Sprites::Add("Sun", Sprite::From(Texture::From(Picture(2, 2))));
    Scene("Meadow", R"(
        <object name="Board"><Board/><BoardCamera/><LightmapsSwap lightmapTexture="Sun"/>
          <object name="Lit"><MeshObject/></object>
          <object name="Glass"><MeshObject transparent="true"/></object>
          <object name="Far"><MeshObject/></object>
          <object name="Plain"><MeshObject/></object>
        </object>
        <SceneAssetBundleLightmaps>
          <rendererInfo>
            <info renderer="Board/Lit" lightmapOffsetScale="0.5,1,0,0"/>
            <info renderer="Board/Glass"/>
            <info renderer="Board/Far" lightmapIndex="3"/>
          </rendererInfo>
        </SceneAssetBundleLightmaps>)");
    Ref<Object> board = Scenes::Load("Meadow")->Find("Board");
    Frames(2);
    // Only Lit gets a second draw: Glass is transparent, Far asks for index 3 where one texture is
    // given, and Plain has no entry.
    const std::pair<const char*, size_t> layers[] = {{"Lit", 2}, {"Glass", 1}, {"Far", 1}, {"Plain", 1}};
    for (auto& [name, count] : layers) {
        std::vector<MeshDraw> draws;
        board->Find(name)->Get<MeshObject>()->Draw(*board->Get<BoardCamera>(), draws);
        EXPECT_EQ(draws.size(), count) << name;
    }
}

}  // namespace
