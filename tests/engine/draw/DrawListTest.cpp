/*
 * Draws small lists of quads into a test window and checks the pixels, or the renderer's counts of
 * draw calls and vertices. A test adds slots, gives them quads and a look, sets their order from
 * back to front and draws. Most expected colours can be worked out by hand. Two tests place
 * elements at random from a fixed seed instead: one compares with a simple model of boxes, the
 * other with the same scene drawn from textures that are made in a different way.
 */
#include <random>

#include "tests/engine/draw/TestWindow.h"

class DrawListTest : public TestWindow {};

TEST_F(DrawListTest, BlendsPremultipliedPictures) {
    DrawList list;
    auto ground = list.Add(), veil = list.Add(), glow = list.Add(), shade = list.Add();
    auto add = New<Material>(), multiply = New<Material>();
    add->SetBlend(Material::Blend::ADD);
    multiply->SetBlend(Material::Blend::MULTIPLY);
    list.SetQuads(ground, Quad(0, 0, 200, 100, {0, 0, 1}));
    list.SetQuads(veil, Quad(0, 0, 50, 100, {1, 1, 1, 0.5f}));  // half of half
    list.SetLook(veil, Plain({1, 0, 0, 0.5f}));
    list.SetQuads(glow, Quad(50, 0, 50, 100, {1, 0, 0, 0.5f}));
    list.SetLook(glow, {}, add);
    list.SetQuads(shade, Quad(100, 0, 50, 100, {1, 1, 0.5f}));
    list.SetLook(shade, {}, multiply);
    list.SetOrder(std::vector{ground, veil, glow, shade});
    auto picture = Draw(list);
    // The veil's alpha is 0.5 * 0.5 = 0.25, so red is 0.25 * 255 = 64 and the blue behind keeps
    // 0.75 * 255 = 191. The glow adds half red and leaves the blue whole; the shade multiplies
    // blue by a half. Pixel 160 lies beyond all three and shows the bare ground.
    EXPECT_EQ(Rgb(picture, 10, 10), "64 0 191");
    EXPECT_EQ(Rgb(picture, 60, 10), "128 0 255");
    EXPECT_EQ(Rgb(picture, 110, 10), "0 0 128");
    EXPECT_EQ(Rgb(picture, 160, 10), "0 0 255");
}

TEST_F(DrawListTest, CutsToASoftEdge) {
    DrawList list;
    auto slot = list.Add();
    list.SetQuads(slot, Quad(0, 0, 200, 100, {1, 1, 1}));
    // The corners are (20, 10) and (120, 90), and the edge is 20 pixels soft from left to right
    // and hard from top to bottom. The lower bound belongs to the visible part and the upper one
    // does not: row 89 shows, row 90 does not.
    list.SetClip(slot, Clip{{20, 10}, {120, 90}, {20, 0}});
    list.SetOrder(std::vector{slot});
    auto picture = Draw(list);
    EXPECT_EQ(Rgb(picture, 19, 50), "0 0 0");
    EXPECT_EQ(Rgb(picture, 60, 9), "0 0 0");
    EXPECT_EQ(Rgb(picture, 60, 10), "255 255 255");
    EXPECT_EQ(Rgb(picture, 60, 89), "255 255 255");
    EXPECT_EQ(Rgb(picture, 60, 90), "0 0 0");
    // Pixels are measured at their centres: (30.5 - 20) / 20 = 0.525 on the left, and (120 -
    // 115.5) / 20 = 0.225 on the right.
    EXPECT_NEAR(picture.At(30, 50).r, 0.525f, 0.01f);
    EXPECT_NEAR(picture.At(115, 50).r, 0.225f, 0.01f);
}

TEST_F(DrawListTest, TintFadesAndHides) {
    DrawList list;
    auto slot = list.Add();
    list.SetQuads(slot, Quad(0, 0, 200, 100, {1, 0.5f, 1}));
    list.SetOrder(std::vector{slot});
    // The tint multiplies the quad's colour, alpha included: red 1 * 1 * 0.5 = 128, green 0.5 * 1
    // * 0.5 = 64, and blue is gone.
    list.SetTint(slot, {1, 1, 0, 0.5f});
    EXPECT_EQ(Rgb(Draw(list), 5, 5), "128 64 0");
    list.SetTint(slot, {1, 1, 1, 0});
    EXPECT_EQ(Rgb(Draw(list), 5, 5), "0 0 0");
    // A tint replaces the one before, so the full colour comes back even after an alpha of 0.
    list.SetTint(slot, {1, 1, 1, 1});
    EXPECT_EQ(Rgb(Draw(list), 5, 5), "255 128 255");
}

TEST_F(DrawListTest, ShadersOfScreens) {
    DrawList list;
    auto grey = list.Add(), solid = list.Add(), moved = list.Add();
    Picture halves(2, 1);
    // One opaque red pixel and one clear pixel, so the left half of a quad shows and the right
    // half does not.
    halves.pixels = {255, 0, 0, 255, 0, 0, 0, 0};
    auto texture = Texture::From(halves);
    // Smooth filtering would mix the two pixels, and without repeating, the shifted coordinates
    // would run off the texture.
    texture->SetFilter(Texture::Filter::SHARP);
    texture->SetWrap(Texture::Wrap::REPEAT);
    auto shifted = New<Material>();
    shifted->SetVector("_Scale", {2, 1, 0, 0});
    shifted->SetVector("_Offset", {0.5f, 0, 0, 0});
    list.SetQuads(grey, Quad(0, 0, 40, 20, {1, 1, 1}));
    list.SetLook(grey, texture, New<Material>("grey"));
    list.SetQuads(solid, Quad(40, 0, 40, 20, {0, 0, 1}));
    list.SetLook(solid, texture, New<Material>("solid"));
    list.SetQuads(moved, Quad(80, 0, 40, 20, {1, 1, 1}));
    list.SetLook(moved, texture, shifted);
    list.SetOrder(std::vector{grey, solid, moved});
    auto picture = Draw(list);
    // Grey turns red into its share of brightness, 0.299 * 255 = 76. Solid takes only the alpha
    // from the texture and the colour from the quad.
    EXPECT_EQ(Rgb(picture, 10, 10), "76 76 76");
    EXPECT_EQ(Rgb(picture, 30, 10), "0 0 0");
    EXPECT_EQ(Rgb(picture, 50, 10), "0 0 255");
    EXPECT_EQ(Rgb(picture, 70, 10), "0 0 0");
    std::string row;
    // Scale 2 and offset 0.5 make the texture coordinate run from 0.5 to 2.5 over 40 pixels. At x
    // = 85 it is 5.5 / 40 * 2 + 0.5 = 0.775, in the clear half; at 95 it is 1.275, which repeats
    // as 0.275, in the red half.
    for (int x : {85, 95, 105, 115}) row += picture.At(x, 10).r > 0 ? '#' : '.';
    EXPECT_EQ(row, ".#.#");
}

// Grouping changes the order of what does not overlap. Whatever moves, grows, hides or changes its look,
// every pixel must show the last element that covers it.
TEST_F(DrawListTest, GroupingNeverShowsInThePicture) {
    // The test's own model of an element. The vector of boxes is kept in drawing order, so a later
    // box covers an earlier one.
    struct Box {
        DrawList::Slot slot;
        int x, y, width, height, quads;
        Color color;
        bool isShown;
        std::optional<Clip> clip;
    };
    std::mt19937 random(7);
    auto roll = [&](int count) { return static_cast<int>(random() % count); };
    // No texture and two different white ones all leave a colour as it is. A change of look
    // therefore affects the grouping but never the expected pixel.
    std::vector<Ptr<Texture>> textures = {nullptr, Plain({1, 1, 1}), Plain({1, 1, 1})};
    DrawList list;
    std::vector<Box> boxes(60);
    // Starts up to 20 pixels outside the left and lower bounds, so that some boxes are cut by the
    // window's edge.
    auto change = [&](Box& box) {
        box.x = roll(WIDTH) - 20;
        box.y = roll(HEIGHT) - 20;
        box.width = 1 + roll(60);
        box.height = 1 + roll(20);
    };
    // Hands the whole state of the box to the list, whatever has changed. Hiding is done by a tint
    // with alpha 0, so the slot stays in the order.
    auto hand = [&](Box& box) {
        std::vector<UiVertex> vertices;
        for (int i = 0; i < box.quads; ++i) {  // the same place more than once: only their number matters
            auto quad = Quad(box.x, box.y, box.width, box.height, box.color);
            vertices.insert(vertices.end(), quad.begin(), quad.end());
        }
        list.SetQuads(box.slot, vertices);
        list.SetTint(box.slot, {1, 1, 1, box.isShown ? 1.f : 0.f});
        list.SetClip(box.slot, box.clip);
    };
    for (auto& box : boxes) {
        // Colours are whole steps of 1/255 and opaque, so they can be compared byte for byte, and
        // repeated quads look like one.
        box = {list.Add(), 0, 0, 0, 0, 1, {roll(256) / 255.f, roll(256) / 255.f, roll(256) / 255.f},
               true,       {}};
        change(box);
        list.SetLook(box.slot, textures[roll(3)]);
        hand(box);
    }
    for (int frame = 0; frame < 150; ++frame) {
        // Makes one to three changes: rolls of 0 to 3 give one, 4 gives two and 5 gives three.
        for (int i = std::max(0, roll(6) - 3); i >= 0; --i) {
            Box& box = boxes[roll(60)];
            switch (roll(6)) {
                case 0:
                    change(box);
                    break;
                case 1:
                    box.x += 3;
                    break;
                case 2:
                    box.isShown = !box.isShown;
                    break;
                case 3:
                    list.SetLook(box.slot, textures[roll(3)]);
                    break;
                case 4:
                    box.quads = 1 + roll(9);
                    break;
                case 5:
                    box.clip.reset();
                    // Two times in three the clip cuts off the left half of the box. It is stored
                    // in window coordinates and does not follow when the box moves later.
                    if (roll(3)) box.clip = Clip{{box.x + box.width / 2, -50}, {300, 150}, {0, 0}};
                    break;
            }
            hand(box);
        }
        // Slots move along with their boxes, so this changes only which element covers which.
        if (roll(10) == 0) std::shuffle(boxes.begin(), boxes.end(), random);
        std::vector<DrawList::Slot> order;
        for (auto& box : boxes) order.push_back(box.slot);
        list.SetOrder(order);

        auto picture = Draw(list);
        for (int y = 0; y < HEIGHT; y += 3)
            for (int x = 0; x < WIDTH; x += 3) {
                Color expected{0, 0, 0};
                // Runs through to the end without stopping at a hit, because the last box that
                // covers the pixel is the one to be seen.
                for (auto& box : boxes) {
                    bool isCut = box.clip && (x < box.clip->min.x || y < box.clip->min.y ||
                                              x >= box.clip->max.x || y >= box.clip->max.y);
                    if (box.isShown && !isCut && x >= box.x && y >= box.y && x < box.x + box.width &&
                        y < box.y + box.height)
                        expected = box.color;
                }
                ASSERT_EQ(picture.At(x, y).Bytes(), expected.Bytes())
                    << "frame " << frame << ", at " << x << ", " << y;
            }
    }
}

TEST_F(DrawListTest, JoinsWhatDoesNotOverlap) {
    DrawList list;
    auto pictures = Plain({1, 1, 1}), letters = Texture::Coverage(8, 8);
    std::vector<DrawList::Slot> order;
    // Five rows of ten buttons make 100 elements whose textures alternate. No button touches
    // another, so all pictures can be drawn first and all letters after them: two draw calls.
    for (int y = 0; y < 100; y += 20)
        for (int x = 0; x < 200; x += 20) {  // buttons with a text each
            order.push_back(list.Add());
            list.SetQuads(order.back(), Quad(x, y, 18, 18, {0, 0, 1}));
            list.SetLook(order.back(), pictures);
            order.push_back(list.Add());
            list.SetQuads(order.back(), Quad(x + 4, y + 4, 8, 8, {1, 1, 1}));
            list.SetLook(order.back(), letters);
        }
    list.SetArea({0, 0}, {WIDTH, HEIGHT});
    list.SetOrder(order);
    Draw(list);
    EXPECT_EQ(Renderer::LastFrame().drawCalls, 2);
}

/// Blue with a gradient of red; with `hasHole` one pixel in its middle is clear.
static Picture Sky(bool hasHole) {
    constexpr int SIDE = 16;
    Picture sky(SIDE, SIDE);
    for (int i = 0; i < SIDE * SIDE; ++i) {
        uint32_t color = Color{(i % SIDE + i / SIDE) / 30.f, 0, 1}.Bytes();
        // Index 136 is column 8 of row 8. One clear pixel is enough to let something behind show
        // through.
        if (hasHole && i == SIDE * SIDE / 2 + SIDE / 2) color = 0;
        std::memcpy(&sky.pixels[i * 4], &color, 4);
    }
    return sky;
}

// Makes a texture that asks a function for its pixels. The function holds a copy of the picture,
// and the pointer it returns shares ownership of that copy, so the pixels live as long as either
// is kept.
static Ptr<Texture> Fetched(const Picture& picture) {
    auto kept = std::make_shared<Picture>(picture);
    return Texture::From(picture.width, picture.height,
                         [kept] { return std::shared_ptr<const uint8_t>(kept, kept->pixels.data()); });
}

TEST_F(DrawListTest, LeavingOutWhatIsHiddenChangesNoPixel) {
    std::mt19937 random(1);
    // Gives steps of an eighth from 0 up to just below `sides`, so edges also fall between pixels.
    auto roll = [&](int sides) { return static_cast<float>(random() % (sides * 8)) / 8; };
    const Picture pictures[] = {Sky(false), Sky(true)};
    for (int frame = 0; frame < 30; ++frame) {
        DrawList hiding[2], whole[2];  // nobody knows what the textures of the latter hide
        for (int canvas : {0, 1}) {
            std::vector<DrawList::Slot> order;
            for (int i = 0; i < 4; ++i) {
                auto quad = Quad(roll(140) - 40, roll(70) - 20, 40 + roll(160), 30 + roll(80),
                                 {1, 1, roll(1), random() % 4 ? 1 : 0.5f});
                const Picture& picture = pictures[random() % 2];
                std::optional<Clip> clip;
                if (random() % 4 == 0) clip = Clip{{30, 10}, {170, 90}, {10, 0}};
                // Relies on a fresh list handing out the slots 0, 1, 2 and so on, so `i` names the
                // same element in both lists.
                order.push_back(i);
                for (DrawList* list : {&hiding[canvas], &whole[canvas]}) {
                    list->SetQuads(list->Add(), quad);
                    list->SetLook(i, list == &whole[canvas] ? Texture::From(picture) : Fetched(picture));
                    list->SetClip(i, clip);
                    list->SetOrder(order);
                }
            }
        }
        // Draws both canvases in passes of their own, the second in a viewport that starts at a
        // quarter of the width, so hiding has to be right across passes with different viewports
        // too.
        auto draw = [](DrawList* lists) {
            glm::mat4 matrix = Renderer::CanvasMatrix(WIDTH, HEIGHT);
            return Draw({{.clear = Pass::Clear::COLOR, .canvases = {{&lists[0], matrix}}},
                         {.viewportMin = {0.25f, 0}, .canvases = {{&lists[1], matrix}}}});
        };
        Picture expected = draw(whole), seen = draw(hiding);
        for (size_t i = 0; i < seen.pixels.size(); ++i)
            ASSERT_NEAR(seen.pixels[i], expected.pixels[i], 4) << "frame " << frame << ", pixel " << i / 4;
    }
}

TEST_F(DrawListTest, DrawsNothingBehindAnOpaquePicture) {
    DrawList list;
    auto behind = list.Add(), front = list.Add();
    list.SetQuads(behind, Quad(20, 20, 50, 50, {1, 1, 1}));
    list.SetQuads(front, Quad(0, 0, 200, 100, {1, 1, 1}));
    list.SetOrder(std::vector{behind, front});
    for (bool hasHole : {false, true}) {
        list.SetLook(front, Fetched(Sky(hasHole)));
        Draw(list);
        // Four vertices are the front quad alone. With the hole the quad behind may be seen and
        // has to be drawn as well, which makes eight.
        EXPECT_EQ(Renderer::LastFrame().vertices, hasHole ? 8 : 4);
    }
}
