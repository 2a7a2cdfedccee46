/*
 * Moves the parts of a single picture by clips and checks the mesh that bends it. Clips run on
 * numbered tracks, where one plays and another may wait; they move child objects, and each child
 * with a part bends its own area of the picture. The mesh comes as quads of four corners with a
 * position and a place in the picture. The first test is about the tracks, the other two take the
 * mesh apart corner by corner.
 */
#include "engine/motion/Portrait.h"

#include "tests/engine/motion/MotionTest.h"

namespace {

/// A portrait that shows its mesh.
class BarePortrait : public Portrait {
public:
    std::vector<UiVertex> Mesh() {
        std::vector<UiVertex> quads;
        // Draw writes into the vector through the look, so the vector has to exist first and is
        // what gets returned.
        Look look{quads, {}, {}};
        Draw(look);
        return quads;
    }
};
COMPONENT(BarePortrait, Portrait);

class PortraitTest : public MotionTest {
protected:
    PortraitTest() {
        // Centre and size of a part are shares of the picture: on 100 by 200 the eye is centred at
        // (50, 160) and is 20 wide and 20 high. Blink and Glad both scale the eye, which matters
        // when they run on different tracks.
        object = Load(R"(<barePortrait size="100,200" idle="Breathe">
            <clips><clip name="Breathe" length="1" loop="true"><track object="Chest" property="position" keys="0:0,0 0.5:0,2 1:0,0"/></clip>
              <clip name="Blink" length="0.4"><track object="Eye" property="scale" keys="0:1 0.2:0 0.4:1"/></clip>
              <clip name="Glad" length="1"><track object="Eye" property="scale" keys="0:0.5"/></clip></clips>
            <object name="Chest" position="0"><PortraitPart center="0.5,0.2" size="0.8,0.3"/></object>
            <object name="Eye" position="0"><PortraitPart center="0.5,0.8" size="0.2,0.1"/></object></barePortrait>)");
        portrait = object->Get<BarePortrait>();
        portrait->SetSprite(Sprite::From(Texture::From(Picture(100, 200))));
        eye = object->Find("Eye");
    }
    Ref<Object> object, eye;
    Ref<BarePortrait> portrait;
};

TEST_F(PortraitTest, TracksPlayQueueAndKeepWhatTheyHave) {
    EXPECT_EQ(portrait->Playing(0), "Breathe");
    EXPECT_TRUE(portrait->Has("Blink"));
    // An unknown name is refused and reported, and the track goes on with what it has.
    EXPECT_FALSE(portrait->Set(0, "Dance", true));
    EXPECT_TRUE(Logged("has no animation Dance"));
    EXPECT_EQ(portrait->Playing(0), "Breathe");

    Frames(3);
    EXPECT_TRUE(portrait->Queue(0, "Glad", true));  // when the round of a second ends
    // This makes 0.9 seconds of a round of one, so the queued clip still has to wait; the next two
    // frames pass the end.
    Frames(6);
    EXPECT_EQ(portrait->Playing(0), "Breathe");
    Frames(2);
    EXPECT_EQ(portrait->Playing(0), "Glad");

    EXPECT_TRUE(portrait->Queue(1, "Blink", false));  // at once: nothing plays there
    EXPECT_EQ(portrait->Playing(1), "Blink");
    // Glad would hold the eye at 0.5; without it, only Blink decides, and after 0.2 seconds it has
    // the eye closed.
    portrait->Clear(0);
    Frames(2);
    EXPECT_NEAR(eye->Scale().y, 0, 0.01f);
    portrait->SetFrozen(true);
    // Unfrozen, Blink would be over by now and the eye open again.
    Frames(5);
    EXPECT_NEAR(eye->Scale().y, 0, 0.01f);
    // Clearing a track gives back what its clip had changed, at once and even while frozen.
    portrait->Clear(1);
    EXPECT_EQ(eye->Scale().y, 1);
    EXPECT_EQ(portrait->Playing(1), "");
}

TEST_F(PortraitTest, BendsOnlyThePartAndNeverFolds) {
    // Without this, breathing could move the chest, and the picture would not be at rest.
    portrait->SetFrozen(true);
    EXPECT_EQ(portrait->Mesh().size(), 4u);  // at rest it is one plain picture
    eye->SetScale({1, 0, 1});
    auto mesh = portrait->Mesh();
    ASSERT_GT(mesh.size(), 4u);
    float moved = 0;
    // Corners go round each quad, so the fourth lies across from the first in y and the second in
    // x. If either fell behind the first, the quad would have turned over.
    for (size_t i = 0; i < mesh.size(); i += 4) {
        EXPECT_GE(mesh[i + 3].position.y, mesh[i].position.y - 0.001f);
        EXPECT_GE(mesh[i + 1].position.x, mesh[i].position.x - 0.001f);
    }
    for (auto& vertex : mesh) {
        // Where the corner lies unbent, counted from the middle of the picture: a place of (0.5,
        // 0.8) gives (0, 60).
        glm::vec2 rest = (vertex.uv - 0.5f) * glm::vec2(100, 200);
        float distance = glm::length(vertex.position - rest);
        moved = std::max(moved, distance);
        // The part is an ellipse with half axes of 0.1 and 0.05. Outside it nothing may move;
        // inside, closing the eye can shift a point by no more than the half height, 0.05 * 200 =
        // 10.
        bool isOutside = glm::length((vertex.uv - glm::vec2(0.5f, 0.8f)) / glm::vec2(0.1f, 0.05f)) >= 1;
        EXPECT_LE(distance, isOutside ? 0.001f : 10) << vertex.uv.x << " " << vertex.uv.y;
    }
    // Keeps the bounds above from being met by a mesh that doesn't bend at all.
    EXPECT_GT(moved, 2);
}

TEST_F(PortraitTest, LeavesOutOnlyWhereNothingIsSeen) {
    const glm::ivec2 size(100, 200);
    eye->SetScale({1, 0, 1});
    // Taken with the fixture's own sprite, as the measure for the nearly empty pictures below.
    size_t whole = portrait->Mesh().size();
    // Corners, the middle and a place within the closed eye, each as the one visible pixel.
    for (glm::ivec2 seen : {glm::ivec2(0, 0), {99, 199}, {7, 8}, {8, 7}, {49, 160}, {50, 100}}) {
        auto picture = std::make_shared<Picture>(size.x, size.y);
        // Four bytes a pixel with the opacity last. The faintest step above nothing must be enough
        // to have the pixel drawn.
        picture->pixels[static_cast<size_t>(seen.y * size.x + seen.x) * 4 + 3] = 1;
        // The pointer handed out points at the pixels but shares ownership of the whole picture,
        // so they live as long as somebody reads them.
        portrait->SetSprite(Sprite::From(Texture::From(size.x, size.y, [picture] {
            return std::shared_ptr<const uint8_t>(picture, picture->pixels.data());
        })));
        auto mesh = portrait->Mesh();
        EXPECT_LT(mesh.size(), whole / 8);
        // Smoothing spreads a pixel almost a whole pixel to each side, so a mesh cut tightly
        // around it would lose its soft rim.
        for (glm::vec2 way : {glm::vec2(0, 0), {-0.9f, 0}, {0.9f, 0}, {0, -0.9f}, {0, 0.9f}}) {  // smoothed
            // The clamp keeps the corner pixels inside: from (0, 0), 0.9 to the left would be
            // -0.004.
            glm::vec2 place = glm::clamp((glm::vec2(seen) + 0.5f + way) / glm::vec2(size), 0.f, 1.f);
            bool isDrawn = false;
            // First and third corner are opposite ones, so together they bound the area of the
            // picture a quad covers.
            for (size_t i = 0; i < mesh.size(); i += 4)
                isDrawn |= glm::all(glm::lessThanEqual(mesh[i].uv, place)) &&
                           glm::all(glm::lessThanEqual(place, mesh[i + 2].uv));
            EXPECT_TRUE(isDrawn) << seen.x << " " << seen.y << ": " << place.x << " " << place.y;
        }
    }
}

}  // namespace
