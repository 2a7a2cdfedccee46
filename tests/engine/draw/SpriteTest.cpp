/*
 * Checks sprites from two ends: the quads they are cut into, read back as pixels from an offscreen
 * window, and the lookup by name in bundles packed on the spot. The lookup goes through one
 * registry shared by the whole run, so a test that adds a bundle has to remove it again, or later
 * tests would find its names.
 */
#include "engine/device/BundleWriter.h"
#include "engine/device/PictureInfo.h"
#include "engine/device/SpriteInfo.h"
#include "engine/draw/SpriteQuads.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/FieldText.h"
#include "tests/TempFolder.h"
#include "tests/engine/draw/TestWindow.h"

class SpriteTest : public TestWindow {};

// One pixel of shadow, two of frame, two of middle; twice as fine as the screen.
TEST_F(SpriteTest, SlicedKeepsItsFrameAndCastsItsShadow) {
    Picture picture(16, 16);
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) {
            // The distance to the nearest edge picks the zone: 0 and 1 are blue shadow, 2 to 5 red
            // frame, 6 and 7 green middle.
            int edge = std::min({x, y, 15 - x, 15 - y});
            uint32_t color = (edge < 2 ? Color{0, 0, 1} : edge < 6 ? Color{1, 0, 0} : Color{0, 1, 0}).Bytes();
            std::memcpy(&picture.pixels[(y * 16 + x) * 4], &color, 4);
        }
    auto sprite = Sprite::From(Texture::From(std::move(picture)));
    sprite->texture->SetFilter(Texture::Filter::SHARP);
    sprite->scale = 2;
    // The shadow lies outside the size: 16 pixels at scale 2 are 8 units, 6 of size and 1 of
    // overdraw on either side. The border counts inwards from the size.
    sprite->size = {6, 6};
    sprite->overdraw = {1, 1, 1, 1};
    sprite->border = {2, 2, 2, 2};
    DrawList list;
    auto slot = list.Add();
    std::vector<UiVertex> quads;
    AddSpriteQuads(quads, *sprite, {10, 10}, {60, 20}, 0xffffffff);
    AddSpriteQuads(quads, *sprite, {100, 10}, {102, 20}, 0xffffffff);  // too narrow for its frame
    list.SetQuads(slot, quads);
    list.SetLook(slot, sprite->texture);
    list.SetOrder(std::vector{slot});
    auto shown = Draw(list);
    auto row = [&](int y, int from, int to) {
        std::string text;
        for (int x = from; x < to; ++x) {
            // Red goes before green and green before blue, so a blend of two zones would pass for
            // one of them; the sharp filter keeps them apart.
            Color color = shown.At(x, y);
            text += color.r > 0 ? 'f' : color.g > 0 ? 'm' : color.b > 0 ? 's' : '.';
        }
        return text;
    };
    // The box starts at x = 10: shadow falls on 9, frame on 10 and 11, and the middle stretches
    // from 12 to 57.
    EXPECT_EQ(row(15, 7, 16), "..sffmmmm");
    EXPECT_EQ(row(15, 54, 63), "mmmmffs..");
    EXPECT_EQ(row(10, 7, 16), "..sffffff");
    EXPECT_EQ(row(9, 7, 16), "..sssssss");
    EXPECT_EQ(row(8, 7, 16), ".........");
    // A box 2 wide cannot hold two frames of 2, so each shrinks to 1, while the shadow keeps its
    // full pixel at 99 and 102.
    EXPECT_EQ(row(15, 98, 104), ".sffs.");
}

class SpritesTest : public testing::Test {
protected:
    static Ptr<Bundle> Packed(uint8_t red) {
        std::vector<std::byte> pixels(2 * 1 * 4, std::byte{0});
        // Pixel 1 gets the given red and full alpha. The good sprite takes just that pixel; the
        // other would run from 1 to 3 on a page 2 wide.
        pixels[4] = std::byte{red};
        pixels[7] = std::byte{255};
        SpriteInfo good{.name = "Icon_Gold", .atlas = "page", .x = 1, .width = 1, .height = 1};
        SpriteInfo beyond{.name = "Beyond", .atlas = "page", .x = 1, .width = 2, .height = 1};
        BundleWriter writer;
        EXPECT_TRUE(writer.Add("page", BundleKind::PICTURE, WritePicture({2, 1, pixels})));
        EXPECT_TRUE(
            writer.Add(std::string(CatalogueEntry), BundleKind::CATALOGUE, WriteCatalogue({good, beyond})));
        return OpenAsFile(writer);
    }
};

TEST_F(SpritesTest, FindsByNameInTheBundleAddedLast) {
    auto first = Packed(100), second = Packed(200);
    Sprites::Add(first);
    Sprites::Add(second);
    auto sprite = Sprites::Find("icon_GOLD");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->name, "Icon_Gold");
    // Both spellings give the same object, not merely an equal one.
    EXPECT_EQ(sprite, Sprites::Find("Icon_Gold"));
    EXPECT_NEAR(sprite->texture->At(1, 0).r, 200 / 255.f, 0.001f);
    EXPECT_FALSE(Sprites::Find("nobody"));

    // A sprite added by name goes before those of the bundles, and null takes it away again.
    // Removing the second bundle then uncovers the first one's red of 100.
    Sprites::Add("ICON_GOLD", Sprites::Placeholder());
    EXPECT_EQ(Sprites::Find("Icon_Gold"), Sprites::Placeholder());
    Sprites::Add("icon_gold", nullptr);
    Sprites::Remove(second);
    EXPECT_NEAR(Sprites::Find("Icon_Gold")->texture->At(1, 0).r, 100 / 255.f, 0.001f);
    Sprites::Remove(first);
    EXPECT_FALSE(Sprites::Find("Icon_Gold"));
}

TEST(SceneAssets, MissingPicturesShowThePlaceholder) {
    Ptr<Sprite> sprite;
    EXPECT_EQ(SetFieldFromText(*FieldTypeOf<Ptr<Sprite>>(), &sprite, "nobody"), "");
    EXPECT_EQ(sprite, Sprites::Placeholder());
    Ptr<Material> material;
    EXPECT_EQ(SetFieldFromText(*FieldTypeOf<Ptr<Material>>(), &material, "grey"), "");
    EXPECT_EQ(material, Material::Shared("grey"));
    EXPECT_NE(SetFieldFromText(*FieldTypeOf<Ptr<Material>>(), &material, "gray"), "");
}

TEST_F(SpritesTest, NoneReachesBeyondItsPage) {
    Ptr<Bundle> bundle = Packed(255);
    Sprites::Add(bundle);
    // Only the bad entry is left out; its neighbour in the same catalogue is still found.
    EXPECT_FALSE(Sprites::Find("Beyond"));
    EXPECT_TRUE(Sprites::Find("Icon_Gold"));
    Sprites::Remove(bundle);
}
