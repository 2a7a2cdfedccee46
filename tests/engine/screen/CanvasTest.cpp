/*
 * Draws small scenes into a test window and reads single pixels back to check order, clipping,
 * transparency, fill shapes and scaling. SetUp starts the screens on the window and registers a
 * sprite of two colours; ShowSmall builds a scene in which a unit is a pixel, and At runs a frame
 * and returns the colour at a point. Other tests count draw calls, compare two whole pictures or
 * look at the layout without drawing.
 */
#include "engine/draw/Sprites.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/CanvasScaler.h"
#include "engine/screen/Image.h"
#include "engine/screen/ScreenCamera.h"
#include "tests/engine/draw/TestWindow.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

// Opens up the window of another fixture for use outside of it. The empty TestBody is needed
// because a test class without one is abstract and could not be created.
struct SharedWindow : TestWindow {
    using TestWindow::Get;
    using TestWindow::SetUp;
    void TestBody() override {}
};

/// Screens in a window of 200 × 100 pixels, one for each unit.
class CanvasTest : public ScreenTest {
protected:
    void SetUp() override {
        SharedWindow().SetUp();
        Screens::Start(&SharedWindow::Get());
        // Red on the left, green on the right.
        Picture halves(2, 1);
        // Two pixels of red, green, blue and alpha. The sharp filter keeps the border between them
        // hard, so a stretched sprite shows pure colours on both sides.
        halves.pixels = {255, 0, 0, 255, 0, 255, 0, 255};
        Ptr<Texture> texture = Texture::From(halves, true);
        texture->SetFilter(Texture::Filter::SHARP);
        Sprites::Add("Halves", Sprite::From(texture, "Halves"));
    }
    // Takes the name back, so that the sprite does not stay registered after the test.
    void TearDown() override { Sprites::Add("Halves", nullptr); }

    Ref<Object> ShowSmall(std::string_view inside) {
        // The reference size equals that of the window, hence a scale of 1 and coordinates that
        // can be read as pixels.
        return Show("<CanvasScaler reference='200,100'/>" + std::string(inside));
    }
    static std::string At(int x, int y) {
        Picture picture;
        // The request has to come before the frame, which fills the picture while it runs. Each
        // call of At therefore costs a frame, and earlier changes show up in it.
        Screens::Capture([&](Picture now) { picture = std::move(now); });
        Frame::Run();
        return Rgb(picture, x, y);
    }
};

constexpr const char* RED = "255 0 0";
constexpr const char* GREEN = "0 255 0";
constexpr const char* BLACK = "0 0 0";

TEST_F(CanvasTest, APictureThatIsShownAlreadyIsNotDrawnAgain) {
    Ref<Object> root = ShowSmall("<image name='A' sprite='Halves' at='fill'/>");
    Ref<Image> image = root->FindIn<Image>();
    auto draws = [] {
        Frame::Run();
        return Renderer::LastFrame().drawCalls > 0;
    };
    auto material = New<Material>();
    // The order matters: the blend of the material can change the picture only after the step
    // before has given that material to the image.
    const std::function<void()> changes[] = {
        [&] { image->SetAlpha(0.5f); },
        [&] { image->GetObject().SetPosition({1, 0, 0}); },
        [&] { image->SetMaterial(material); },
        [&] { material->SetBlend(Material::Blend::ADD); },
        [&] { image->GetSprite()->texture->Update(0, 0, 1, 1, std::array<uint8_t, 4>{9, 9, 9, 255}.data()); },
    };
    // The first frame draws in any case; from here on, a frame without a change must make no draw
    // call.
    draws();
    for (auto& change : changes) {
        EXPECT_FALSE(draws()) << &change - changes;
        change();
        EXPECT_TRUE(draws()) << &change - changes;
    }
}

TEST_F(CanvasTest, ATextThatIsShownLargerIsAsSharpAsALargeOne) {
    Picture pictures[2];
    // Both labels cover 180 by 80 pixels with letters of the same height, the second by way of a
    // doubled scale.
    const char* texts[] = {"<label text='Hold' fontSize='40' at='bottom-left' size='180,80'/>",
                           "<label text='Hold' fontSize='20' at='bottom-left' size='90,40' scale='2'/>"};
    for (int i = 0; i < 2; ++i) {
        ShowSmall(texts[i]);
        Frame::Run();
        Screens::Capture([&](Picture now) { pictures[i] = std::move(now); });
        Frame::Run();
    }
    int letters = 0, difference = 0;
    // Steps over four bytes per pixel and compares the first, red. Even a fully white picture sums
    // to 200 * 100 * 255 = 5,100,000, well within an int.
    for (size_t i = 0; i < pictures[0].pixels.size(); i += 4) {
        letters += pictures[0].pixels[i];
        difference += std::abs(pictures[0].pixels[i] - pictures[1].pixels[i]);
    }
    EXPECT_GT(letters, 0);
    EXPECT_LT(difference, letters / 7) << "stretched letters differ by a quarter";
}

// The first rows are about layers. Later siblings cover earlier ones, a higher canvas order wins
// over the place in the text, and a camera with depth 5 wins over a canvas of order 4. A mask 50
// wide shows x = 40 and hides x = 60, even for a nested canvas with an order of its own. Group
// alphas multiply, 0.5 * 0.4 = 0.2, which leaves 51 of 255, unless a group ignores its parents.
TEST_F(CanvasTest, WhatIsSeenAtAPoint) {
    struct Case {
        const char* scene;
        // Pixels counted from the lower left corner, so y = 80 lies near the top.
        int x, y;
        const char* color;
    };
    const std::string red = "color='#ff0000'", green = "color='#00ff00'";
    // The images of 100 by 100 lie in the middle, from x = 50 to 150. With its aspect kept, the
    // sprite is 100 by 50 and leaves y = 80 free. Tiles are two pixels wide and begin at 50, so 52
    // is red and 53 green. A quarter of the full width ends at 50, between 40 and 60. In the round
    // fills, 0.74 stops just short of the last quarter, and 0.4 of a half or quarter circle covers
    // the first test point but not the second.
    const Case cases[] = {
        {"<image at='fill' color='#ff0000'/><image at='left' size='100,*' color='#00ff00'/>", 50, 50, GREEN},
        {"<image at='fill' color='#ff0000'/><image at='left' size='100,*' color='#00ff00'/>", 150, 50, RED},
        {"<object at='fill'><Canvas order='2'/><image at='fill' color='#ff0000'/></object>"
         "<object at='fill'><Canvas order='1'/><image at='fill' color='#00ff00'/></object>",
         50, 50, RED},
        {"<object at='fill'><ScreenCamera depth='5'/><Canvas order='1' camera='.'/><image at='fill' "
         "color='#ff0000'/></object>"
         "<object at='fill'><Canvas order='4'/><image at='fill' color='#00ff00'/></object>",
         50, 50, RED},
        {"<object at='left' size='50,*'><Mask/><image at='left' size='200,100' color='#ff0000'/></object>",
         40, 50, RED},
        {"<object at='left' size='50,*'><Mask/><image at='left' size='200,100' color='#ff0000'/></object>",
         60, 50, BLACK},
        {"<object at='left' size='50,*'><Mask/><object at='left' size='200,100'><Canvas order='3'/><image "
         "at='fill' color='#ff0000'/></object></object>",
         60, 50, BLACK},
        {"<object at='fill'><CanvasGroup alpha='0.5'/><object at='fill'><CanvasGroup alpha='0.4'/><image "
         "at='fill' color='#ff0000'/></object></object>",
         50, 50, "51 0 0"},
        {"<object at='fill'><CanvasGroup alpha='0.5'/><object at='fill'><CanvasGroup "
         "ignoreParents='true'/><image at='fill' color='#ff0000'/></object></object>",
         50, 50, RED},
        {"<image sprite='Halves' at='fill'/>", 50, 50, RED},
        {"<image sprite='Halves' at='fill' scale='-1,1,1'/>", 50, 50, GREEN},
        {"<image sprite='Halves' size='100,100' keepAspect='true'/>", 100, 80, BLACK},
        {"<image sprite='Halves' size='100,100' kind='tiled'/>", 52, 50, RED},
        {"<image sprite='Halves' size='100,100' kind='tiled'/>", 53, 50, GREEN},
        {"<image at='fill' color='#ff0000' kind='filled' amount='0.25'/>", 40, 50, RED},
        {"<image at='fill' color='#ff0000' kind='filled' amount='0.25'/>", 60, 50, BLACK},
        {"<image at='fill' color='#ff0000' kind='filled' origin='right' amount='0.25'/>", 40, 50, BLACK},
        {"<image at='fill' color='#ff0000' kind='filled' method='vertical' origin='top' amount='0.25'/>", 100,
         80, RED},
        // From the top, with the clock: the upper right quarter comes first, the upper left one last.
        {"<image at='fill' color='#ff0000' kind='filled' method='radial360' origin='top' amount='0.25'/>",
         150, 75, RED},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial360' origin='top' amount='0.25'/>",
         150, 25, BLACK},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial360' origin='top' amount='0.74'/>", 50,
         25, RED},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial360' origin='top' amount='0.74'/>", 50,
         75, BLACK},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial360' origin='top' amount='0.25' "
         "clockwise='false'/>",
         50, 75, RED},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial180' origin='bottom' amount='0.4'/>",
         20, 20, RED},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial180' origin='bottom' amount='0.4'/>",
         180, 20, BLACK},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial90' origin='bottom_left' "
         "amount='0.4'/>",
         20, 90, RED},
        {"<image at='fill' color='#ff0000' kind='filled' method='radial90' origin='bottom_left' "
         "amount='0.4'/>",
         180, 20, BLACK},
    };
    for (const Case& c : cases) {
        Ref<Object> root = ShowSmall(c.scene);
        EXPECT_EQ(At(c.x, c.y), c.color) << c.scene;
        // Keeps the scene of one case from covering that of the next.
        root->DestroyNow();
    }
}

TEST_F(CanvasTest, ChangesAreSeenInTheNextFrame) {
    Ref<Object> root = ShowSmall(
        "<object name='G' at='fill'><CanvasGroup/>"
        "<image name='A' size='100,100' at='left' color='#ff0000'/>"
        "<image name='B' size='100,100' at='left' color='#00ff00'/></object>"
        "<object name='Other' at='fill'><Canvas order='5'/></object>");
    Ref<Object> a = Scenes::Find("A"), b = Scenes::Find("B"), group = Scenes::Find("G");
    // Both images cover x from 0 to 100, and B comes later in the text.
    EXPECT_EQ(At(50, 50), GREEN);
    a->SetLast();
    EXPECT_EQ(At(50, 50), RED);
    // Positions count from the parent's middle to the image's left edge, so A now begins at x =
    // 150 and uncovers B at 20.
    a->SetPosition({50, 0, 0});
    EXPECT_EQ(At(20, 50), GREEN);
    // Moves B along with its parent, to 40 up to 140: 20 becomes empty and 60 stays green.
    group->SetPosition({40, 0, 0});
    EXPECT_EQ(At(20, 50), BLACK);
    EXPECT_EQ(At(60, 50), GREEN);
    group->SetPosition({0, 0, 0});
    b->SetActive(false);
    EXPECT_EQ(At(20, 50), BLACK);
    b->SetActive(true);
    EXPECT_EQ(At(20, 50), GREEN);
    a->SetPosition({0, 0, 0});
    a->SetParent(Scenes::Find("Other"));
    group->SetActive(false);
    EXPECT_EQ(At(120, 50), RED) << "from the middle to the right";
    // Half a turn about its left edge, which lies in the middle of the window, flips A over to x
    // from 0 to 100.
    a->SetRotation(glm::quat(glm::radians(glm::vec3(0, 180, 0))));
    EXPECT_EQ(At(120, 50), BLACK);
    EXPECT_EQ(At(80, 50), RED) << "seen from behind";
    a->Get<Image>()->SetEnabled(false);
    EXPECT_EQ(At(80, 50), BLACK);
    group->SetActive(true);
    group->Get<CanvasGroup>()->SetAlpha(0.2f);
    // Green at a group alpha of 0.2: 255 * 0.2 = 51.
    EXPECT_EQ(At(20, 50), "0 51 0");
    b->DestroyNow();
    EXPECT_EQ(At(20, 50), BLACK);
}

TEST_F(CanvasTest, TheRootFollowsTheWindow) {
    Ref<Object> root = Show("<image name='A' at='top-right' size='10,10'/>");
    Ref<Canvas> canvas = root->Get<Canvas>();
    Ref<CanvasScaler> scaler = root->Add<CanvasScaler>();
    struct Case {
        glm::vec2 window;
        float match;
        glm::vec2 size;
    };
    // The factors of window over reference, 1138 by 640, decide. FIT takes the smaller one, so the
    // root is never smaller than the reference: a window of 2000 by 640 keeps its size. Match 0
    // goes by the width and 1 by the height, where 1280 / 640 = 2 gives 569 by 640. Between them
    // the factors blend as powers: 2 and 1 at 0.5 make the square root of 2, and 2276 / 1.4142 =
    // 1609.38.
    const Case cases[] = {
        {{1138, 640}, CanvasScaler::FIT, {1138, 640}},
        {{2276, 1280}, CanvasScaler::FIT, {1138, 640}},
        {{2000, 640}, CanvasScaler::FIT, {2000, 640}},
        {{1138, 1280}, CanvasScaler::FIT, {1138, 1280}},
        {{1138, 1280}, 1, {569, 640}},
        {{2000, 640}, 0, {1138, 364.16f}},
        {{2276, 640}, 0.5f, {1609.38f, 452.55f}},
    };
    for (const Case& c : cases) {
        scaler->SetMatch(c.match);
        Screens::SetSize(c.window);
        Frame::ForceLayout();
        EXPECT_NEAR(root->Size().x, c.size.x, 0.01f);
        EXPECT_NEAR(root->Size().y, c.size.y, 0.01f);
        glm::vec2 corner(Scenes::Find("A")->WorldPosition());
        EXPECT_NEAR(glm::distance(corner, c.window), 0, 0.01f) << "the world of screens counts pixels";
        // The same corner in units of the root, counted from its middle, is half of its size.
        EXPECT_NEAR(glm::distance(canvas->FromScreen(c.window), root->Size() / 2.f), 0, 0.01f);
    }
    // Layout puts the root back into the middle of the last window, 2276 / 2 by 640 / 2.
    root->SetPosition({0, 0, 0});
    Frame::ForceLayout();
    EXPECT_EQ(root->WorldPosition(), glm::vec3(1138, 320, 0)) << "nobody moves it away";
}

}  // namespace
