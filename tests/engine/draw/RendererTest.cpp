/*
 * Draws meshes and canvases through passes and checks the pixels: what hides what, how transparent
 * things blend, how passes follow each other and what materials do. The helpers put squares before
 * a camera with simple numbers, so that positions can be worked out by hand. The later tests are
 * about DrawIfNew, which may skip a frame or draw only part of it. One of them plays the same
 * random changes twice, first drawn whole and then in parts, and compares the pictures; the other
 * checks when small changes may wait.
 */
#include <glm/gtc/matrix_transform.hpp>
#include <random>

#include "tests/engine/draw/TestWindow.h"

class RendererTest : public TestWindow {
protected:
    /// A square one unit wide around the origin, facing the camera.
    static MeshDraw Square(const Color& color, glm::vec3 at, bool isTransparent = false) {
        auto mesh = New<MeshData>();
        // Each corner serves as the texture coordinate and, moved by a half, as the position, so
        // the square lies around its origin.
        for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)})
            mesh->vertices.push_back({glm::vec3(corner - 0.5f, 0), corner, color.Bytes()});
        mesh->indices = {0, 1, 2, 2, 3, 0};
        return {.mesh = mesh,
                .model = glm::translate(glm::mat4(1), at),
                .material = New<Material>("board"),
                .isTransparent = isTransparent};
    }

    /// Looks along -z from z = 2; what lies at z = 0 and reaches from -1 to 1 fills the height.
    static Pass Camera(std::vector<MeshDraw> meshes) {
        Pass pass{.clear = Pass::Clear::COLOR};
        // Half the height seen is distance * 0.5, so at distance 2 the view is 2 units high. In a
        // window 100 pixels high, a unit at z = 0 takes 50 pixels.
        pass.matrix = glm::perspective(2 * std::atan(0.5f), float(WIDTH) / HEIGHT, 0.1f, 10.f) *
                      glm::translate(glm::mat4(1), {0, 0, -2});
        pass.meshes = std::move(meshes);
        return pass;
    }
};

TEST_F(RendererTest, NearThingsHideFarOnesWhateverTheirOrder) {
    auto near = Square({1, 0, 0}, {0, 0, 0.5f}), far = Square({0, 1, 0}, {0, 0, 0});
    for (auto& meshes : {std::vector{near, far}, std::vector{far, near}})
        EXPECT_EQ(Rgb(Draw({Camera(meshes)}), 100, 50), "255 0 0");
    // The far one is 50 pixels wide, the near one 67.
    auto picture = Draw({Camera({far})});
    // At distance 2 the square covers 50 pixels, from 75 to 125, so 76 is inside and 74 is not. At
    // distance 1.5 it covers 100 / 1.5 = 67, from about 66.7, so 68 is inside.
    EXPECT_EQ(Rgb(picture, 76, 50), "0 255 0");
    EXPECT_EQ(Rgb(picture, 74, 50), "0 0 0");
    EXPECT_EQ(Rgb(Draw({Camera({near})}), 68, 50), "255 0 0");
}

TEST_F(RendererTest, TransparentThingsBlendFromBackToFront) {
    auto ground = Square({0, 0, 1}, {0, 0, 0}), veil = Square({1, 0, 0, 0.5f}, {0, 0, 0.2f}, true),
         nearVeil = Square({0, 1, 0, 0.5f}, {0, 0, 0.4f}, true);
    // Listed from front to back but blended from the back: the red veil leaves half the blue, then
    // the green one halves both, which gives a quarter red, half green and a quarter blue.
    EXPECT_EQ(Rgb(Draw({Camera({nearVeil, veil, ground})}), 100, 50), "64 128 63");
    // A higher order is drawn later whatever the distance, so red now comes last and keeps its
    // half.
    veil.order = 1;
    EXPECT_EQ(Rgb(Draw({Camera({nearVeil, veil, ground})}), 100, 50), "128 64 63");
}

TEST_F(RendererTest, CamerasDrawByDepthAndIntoTextures) {
    DrawList canvas, page;
    auto view = RenderTexture::Make(50, 50);
    Pass inside = Camera({Square({0, 1, 0}, {0.25f, 0.25f, 0})});
    inside.target = view;
    inside.background = {0, 0, 0, 0};
    inside.matrix = glm::mat4(2);  // the square's middle stands at a half of each direction
    // glm::mat4(2) also puts a 2 here, and dividing by it would undo the scale. With 1 the square
    // reaches from -0.5 to 1.5, past the upper and right edges of the view.
    inside.matrix[3][3] = 1;

    auto slot = page.Add();
    page.SetQuads(slot, Quad(100, 0, 50, 50, {1, 1, 1}));
    page.SetLook(slot, view);
    page.SetOrder(std::vector{slot});
    // This pass keeps what is already drawn, so it depends on the ground with its lower depth
    // coming first.
    Pass screen{.depth = 5, .clear = Pass::Clear::NOTHING};
    screen.canvases.push_back({&page, Renderer::CanvasMatrix(WIDTH, HEIGHT)});

    Pass ground{.depth = 1, .clear = Pass::Clear::COLOR, .background = {0, 0, 1}};
    // The passes are handed over in the wrong order on purpose: the ground must come before the
    // screen, and the view must be filled before the page shows it.
    auto picture = Draw({screen, ground, inside});
    EXPECT_EQ(Rgb(picture, 10, 10), "0 0 255");
    EXPECT_EQ(Rgb(picture, 105, 5), "0 0 255") << "the view's own background is clear";
    EXPECT_EQ(Rgb(picture, 145, 45), "0 255 0") << "upright: the square stands at the top right";
    EXPECT_EQ(Rgb(picture, 145, 5), "0 0 255");
    EXPECT_EQ(Rgb(view->Capture(), 45, 45), "0 255 0");
}

TEST_F(RendererTest, FiguresShowTheirMaterial) {
    // A disc with clear corners.
    Picture disc(32, 32);
    for (int i = 0; i < 32 * 32; ++i) {
        float x = i % 32 - 15.5f, y = i / 32 - 15.5f;
        // The disc has a radius of 10 of the texture's 32 pixels. On a square 50 pixels wide that
        // is 50 * 10 / 32 = 15.6 pixels.
        uint32_t color = x * x + y * y < 10 * 10 ? Color{0, 0, 0.5f}.Bytes() : 0;
        std::memcpy(&disc.pixels[i * 4], &color, 4);
    }
    auto figure = Square({1, 1, 1}, {0, 0, 0}, true);
    // Both names share one material, so later changes through `material` show in the figure at its
    // next drawing.
    auto material = figure.material = New<Material>("figure");
    material->SetTexture("_MainTex", Texture::From(std::move(disc)));
    auto draw = [&] { return Draw({Camera({figure})}); };  // 50 pixels wide around 100, 50
    auto plain = draw();
    EXPECT_EQ(Rgb(plain, 100, 50), "0 0 128");
    EXPECT_EQ(Rgb(plain, 77, 27), "0 0 0");

    material->SetColor("_Bright", {1, 1, 0.5f});
    // The brightness multiplies the texture's colour: 0.5 * 0.5 * 255 = 64.
    EXPECT_EQ(Rgb(draw(), 100, 50), "0 0 64");

    material->SetColor("_RimColor", {1, 0, 0});
    material->SetFloat("_RimPower", 1);
    material->SetFloat("_RimRange", 0.5f);
    auto rim = draw();
    EXPECT_EQ(Rgb(rim, 100, 50), "0 0 64") << "only the edge lights up";
    // Row 36 is about 14 pixels from the middle, just inside the disc's edge at 15.6.
    EXPECT_GT(rim.At(100, 36).r, 0.9f);
    material->SetFloat("_RimRange", 1);
    EXPECT_GT(draw().At(100, 50).r, 0.5f) << "the whole figure lights up";

    auto line = figure;
    // The copy shares the mesh but needs a material of its own, or the new shader would change the
    // figure as well.
    line.material = material->Copy();
    line.material->SetShader("outline");
    line.material->SetFloat("_OutlineWidth", 0.03f);
    line.material->SetColor("_OutlineColor", {1, 1, 1});
    material->SetFloat("_RimPower", 0);
    auto outlined = Draw({Camera({figure, line})});
    EXPECT_EQ(Rgb(outlined, 100, 50), "0 0 64");
    // The disc ends near row 50 - 15.6 = 34.4, so row 32 lies just outside it, in the outline, and
    // row 27 lies beyond that too.
    EXPECT_EQ(Rgb(outlined, 100, 32), "255 255 255");
    EXPECT_EQ(Rgb(outlined, 100, 27), "0 0 0");
}

/// Two canvases over each other, whose elements change at random from frame to frame.
class Restless {
public:
    // Needs three textures, because Change picks one of three. The 24 elements go to the two lists
    // in turn, twelve each.
    explicit Restless(std::vector<Ptr<Texture>> textures) : m_textures(std::move(textures)) {
        for (int i = 0; i < 24; ++i) Add(i % 2);
        for (auto& list : m_lists) list.list.SetOrder(list.order);
    }

    // Makes one random change to one element of one canvas; half of the rolls give new quads. Two
    // objects stay in step because they start from the same seed and each call rolls the same
    // numbers in both.
    void Change() {
        auto& [list, order] = m_lists[Any(2)];
        DrawList::Slot slot = order[Any(static_cast<int>(order.size()))];
        switch (Any(12)) {
            case 0:
                return list.SetTint(slot, {1, 1, 1, static_cast<float>(Any(5)) / 4});
            case 1:
                return list.SetLook(slot, m_textures[static_cast<size_t>(Any(3))]);
            case 2:
                return list.SetClip(slot,
                                    Clip{{Any(100), Any(50)}, {100 + Any(100), 50 + Any(50)}, {Any(9), 0}});
            case 3:
                // May swap the first element with itself, which gives a frame with nothing new to
                // draw.
                std::swap(order[0], order[static_cast<size_t>(Any(static_cast<int>(order.size())))]);
                return list.SetOrder(order);
            case 4:
                // Keeps at least three elements in each list, so there is always a slot to pick
                // and Any never divides by zero.
                if (order.size() < 4) return;
                // The slot leaves the order before it is removed, so the list's order never names
                // a slot that is gone.
                std::erase(order, slot);
                list.SetOrder(order);
                return list.Remove(slot);
            case 5:
                // Add wants an index, so the list at hand is told by its address. It appends to
                // the same `order` that is set next.
                Add(static_cast<int>(&list == &m_lists[1].list));
                return list.SetOrder(order);
            default:
                return list.SetQuads(slot, Quads());
        }
    }

    // The pass holds pointers to the lists, so this object has to outlive its use.
    std::vector<Pass> Passes() {
        Pass pass{.clear = Pass::Clear::COLOR, .background = {0, 0, 0.3f}};
        for (auto& list : m_lists) pass.canvases.push_back({&list.list, Renderer::CanvasMatrix(200, 100)});
        return {pass};
    }

private:
    struct List {
        DrawList list;
        std::vector<DrawList::Slot> order;
    };
    int Any(int count) { return static_cast<int>(m_luck() % static_cast<unsigned>(count)); }
    void Add(int list) {
        DrawList::Slot slot = m_lists[list].list.Add();
        m_lists[list].list.SetQuads(slot, Quads());
        m_lists[list].order.push_back(slot);
    }
    std::vector<UiVertex> Quads() {
        std::vector<UiVertex> quads;
        // Gives one to four quads, since the loop includes 0. Their alphas are 0, 1/3, 2/3 or 1,
        // so some are clear and others cover fully.
        for (int i = Any(4); i >= 0; --i) {
            glm::vec2 at(Any(190), Any(90)), size(3 + Any(25), 3 + Any(25));
            uint32_t color = Color{Any(3) / 2.f, Any(3) / 2.f, Any(3) / 2.f, Any(4) / 3.f}.Bytes();
            for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1), glm::vec2(0, 1)})
                quads.push_back({at + corner * size, corner, color});
        }
        return quads;
    }

    // A fixed seed, the same in every object: the comparison of two runs rests on it.
    std::mt19937 m_luck{7};
    std::vector<Ptr<Texture>> m_textures;
    List m_lists[2];
};

TEST_F(RendererTest, WhatDrawsOnlyItsChangesLooksAsIfDrawnWhole) {
    constexpr int FRAMES = 300;
    std::vector<Ptr<Texture>> textures{Plain({1, 0, 0}), Plain({0, 1, 0, 0.5f}), {}};
    Restless whole(textures), parts(textures);
    std::vector<Picture> pictures;
    for (int i = 0; i < FRAMES; ++i) {
        whole.Change();
        // The first run keeps every picture. The second run repeats the changes on the same window
        // and is held against them.
        pictures.push_back(Draw(whole.Passes()));
    }
    int drawnInParts = 0;
    for (int i = 0; i < FRAMES; ++i) {
        parts.Change();
        bool isNew = Renderer::DrawIfNew(Get(), parts.Passes());
        // When nothing is drawn, the change must have been invisible: this frame's picture has to
        // equal the one before it.
        if (i > 0 && !isNew) {
            EXPECT_EQ(pictures[i].pixels, pictures[i - 1].pixels) << "frame " << i;
            continue;
        }
        // An area below 1 means that less than the whole window was drawn.
        drawnInParts += Renderer::LastFrame().area < 1;
        ASSERT_EQ(Get().Capture().pixels, pictures[i].pixels) << "frame " << i;
    }
    // Without this the test would also pass if every frame were drawn whole; more than 150 of the
    // 300 have to be partial.
    EXPECT_GT(drawnInParts, FRAMES / 2);
}

TEST_F(RendererTest, SmallChangesWaitAMomentWhileThePlayerOnlyLooksOn) {
    DrawList list;
    auto large = list.Add(), slot = list.Add();
    list.SetOrder(std::vector{large, slot});
    // Moves the small square to `x` and tells whether a picture was drawn. `mayRest` allows the
    // renderer to put small changes off.
    auto shows = [&](float x, bool mayRest) {
        list.SetQuads(slot, Quad(x, 0, 10, 10, {1, 0, 0}));
        Pass pass{.clear = Pass::Clear::COLOR};
        pass.canvases.push_back({&list, Renderer::CanvasMatrix(WIDTH, HEIGHT)});
        return Renderer::DrawIfNew(Get(), {pass}, mayRest);
    };
    EXPECT_TRUE(shows(10, true)) << "the first picture";
    // The first picture makes textures, and after that all is drawn anew.
    for (float x : {7, 8, 9, 10}) shows(x, false);
    EXPECT_FALSE(shows(20, true));
    // The square stays where it was, so the only thing left to draw is the change that was put off
    // by the call above.
    EXPECT_TRUE(shows(20, false)) << "what has waited is not forgotten";
    EXPECT_EQ(Rgb(Get().Capture(), 25, 5), "255 0 0");
    // The old place, 10 to 20, must be cleared as well as the new one drawn.
    EXPECT_EQ(Rgb(Get().Capture(), 15, 5), "0 0 0");
    EXPECT_FALSE(shows(20, false));

    // Until now this slot had no quads. It now fills the window, and a change that large is drawn
    // at once even when resting is allowed.
    list.SetQuads(large, Quad(0, 0, WIDTH, HEIGHT, {0, 0, 1}));
    EXPECT_TRUE(shows(20, true));
    EXPECT_TRUE(shows(30, true)) << "what is small keeps pace with what is large";
}
