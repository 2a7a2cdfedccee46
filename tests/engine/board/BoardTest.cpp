/*
 * Tests a board in space that is shown within a screen: the way between screen points and space,
 * touches and rays, shared materials, layers and light, figures that face the camera, and models
 * in a view. ShowBoard loads the common scene plus markup from the test and aims the camera, and
 * the tests then reach the parts by object name. Touches are read back through the notes in Field,
 * and drawing through the colour of one pixel.
 */
#include "engine/board/Board.h"

#include "engine/board/BoardCamera.h"
#include "engine/board/BoardCollider.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/board/MeshObject.h"
#include "engine/board/ModelView.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "tests/engine/draw/TestWindow.h"
#include "tests/engine/screen/ScreenTest.h"

namespace {

/// Writes down what touches do to it.
class Field : public Component, public PressHandler, public ClickHandler {
public:
    void OnPress(const Pointer&) override { notices += "press "; }
    void OnRelease(const Pointer&) override { notices += "release "; }
    void OnClick(const Pointer&) override { notices += "click "; }

    std::string notices;
};
COMPONENT(Field, Component);

/// Two fields beside each other, seen from above and behind.
class BoardTest : public ScreenTest {
protected:
    static constexpr const char* BOARD = R"(
        <object name="Board"><Board/>
          <object name="Camera" position="0,10,-10"><BoardCamera/></object>
          <object name="Left" position="-0.85,0,0"><Field/><MeshObject/><BoardCollider/></object>
          <object name="Right" position="0.85,0,0" layer="3"><Field/><MeshObject/><BoardCollider/></object>
        </object>)";

    void ShowBoard(std::string_view more = "") {
        Show(std::string(BOARD) + std::string(more));
        // Puts the origin in the middle of the picture, which is where Seen takes its colour.
        Part<BoardCamera>("Camera").LookAt({0, 0, 0});
    }
    static glm::vec2 PixelsOf(std::string_view name) {
        return Part<BoardCamera>("Camera").ToScreen(Scenes::Find(name)->WorldPosition());
    }
    // Reading also empties the notes, so each check sees only what has happened since the one
    // before.
    static std::string Notices(std::string_view name) { return std::exchange(Part<Field>(name).notices, ""); }
    /// The colour in the middle of the picture.
    static std::string Seen() {
        // The using line makes Get callable from here, though the fixture is no TestWindow itself.
        struct Shared : TestWindow {
            using TestWindow::Get;
        };
        Window& window = Shared::Get();
        // Opened at the first use only; a width above 0 means that it is open already. At 200 by
        // 100 the middle is pixel 100, 50.
        bool isOpen = window.Width() > 0 || window.Open({.width = 200, .height = 100, .isOffscreen = true});
        EXPECT_TRUE(isOpen);
        Screens::DrawInto(window);
        return Rgb(window.Capture(), 100, 50);
    }
};

}  // namespace

TEST_F(BoardTest, ScreenAndSpaceFitTogether) {
    Screens::SetSize({2276, 1280});  // the scene's own units are now half as large
    ShowBoard();
    auto& camera = Part<BoardCamera>("Camera");
    // The size of the screen must not show in world positions, although the scene's units have
    // changed.
    EXPECT_NEAR(glm::distance(Scenes::Find("Right")->WorldPosition(), glm::vec3(0.85f, 0, 0)), 0, 0.0001f);
    EXPECT_NEAR(glm::distance(camera.ToScreen({0, 0, 0}), glm::vec2(1138, 640)), 0, 0.1f);
    EXPECT_GT(PixelsOf("Right").x, PixelsOf("Left").x);
    EXPECT_GT(camera.ToScreen({0, 0, 5}).y, 640);  // further away is further up
    EXPECT_TRUE(camera.IsBehind({0, 10, -20}));
    glm::vec3 place{3, 1.5f, -2};
    // A screen point alone fits a whole line in space; the height 1.5 picks the one place on it,
    // so the way there and back ends where it began.
    EXPECT_NEAR(glm::distance(camera.ToGround(camera.ToScreen(place), 1.5f), place), 0, 0.001f);
}

TEST_F(BoardTest, TouchesReachTheFieldUnderThem) {
    ShowBoard(R"(<touchArea name="Button" at="bottom-left" size="100,50"/>)");
    glm::vec2 left = PixelsOf("Left"), right = PixelsOf("Right");
    Tap(left.x, left.y);
    EXPECT_EQ(Notices("Left"), "press release click ");
    // Pressed on one field and let go over the other: the first gets both notices, but nobody gets
    // a click.
    Down(right.x, right.y);
    Move(left.x, left.y);
    Up(left.x, left.y);
    EXPECT_EQ(Notices("Right"), "press release ");
    EXPECT_EQ(Notices("Left"), "");
    Tap(500, 5);  // beside them
    Part<BoardCollider>("Left").SetEnabled(false);
    Tap(left.x, left.y);
    // The button now lies over the right field, so the tap there no longer reaches the board. The
    // check below covers all three taps since the last reading.
    Scenes::Find("Button")->SetWorldPosition({right - 10.f, 0});
    Tap(right.x, right.y);
    EXPECT_EQ(Notices("Left") + Notices("Right"), "");
}

TEST_F(BoardTest, RaysMeetTheNearestOnTheirLayers) {
    ShowBoard();
    auto& board = Part<Board>("Board");
    // Falls 0.1 for each unit across, so from height 0.5 at x = -5 it reaches height 0 after 5
    // units, at x = 0.
    Ray across{{-5, 0.5f, 0}, glm::normalize(glm::vec3(1, -0.1f, 0))};  // comes down in the middle
    EXPECT_NEAR(board.Cast(across).point.x, 0, 0.001f);
    Ray down{{0.85f, 3, 0}, {0, -1, 0}};
    EXPECT_EQ(board.Cast(down).collider, &Part<BoardCollider>("Right"));
    EXPECT_NEAR(board.Cast(down).distance, 3, 0.001f);
    // The hit is 3 away, so a reach of 2 falls short. The next mask leaves out bit 3, the layer of
    // "Right", and the last ray points away from the board.
    EXPECT_FALSE(board.Cast(down, 2));
    EXPECT_FALSE(board.Cast(down, 10, ~(1u << 3)));
    EXPECT_FALSE(board.Cast({{0.85f, 3, 0}, {0, 1, 0}}));
    // One unit above the other now, and so the first that the ray meets.
    Scenes::Find("Left")->SetPosition({0.85f, 1, 0});
    EXPECT_EQ(board.Cast(down).collider, &Part<BoardCollider>("Left"));
}

TEST_F(BoardTest, MaterialsAreSharedUntilSomebodyWrites) {
    ShowBoard();
    auto &left = Part<MeshObject>("Left"), &right = Part<MeshObject>("Right");
    EXPECT_EQ(left.GetMaterial(), right.GetMaterial());
    left.OwnMaterial().SetColor("_TintColor", {1, 0, 0, 1});
    // Asking again gives the same material: a copy is made only while it is shared.
    EXPECT_EQ(&left.OwnMaterial(), left.GetMaterial().Get());
    EXPECT_EQ(right.GetMaterial()->GetColor("_TintColor"), Color());
    // Now both share the red material, so the next write through "Right" must copy it first, or
    // "Left" would turn green.
    right.SetMaterials({left.GetMaterial()});
    right.OwnMaterial().SetColor("_TintColor", {0, 1, 0, 1});
    EXPECT_EQ(left.GetMaterial()->GetColor("_TintColor"), (Color{1, 0, 0, 1}));
}

TEST_F(BoardTest, CamerasSeeTheirBoardAndTheirLayersInItsLight) {
    // A second board with a large tile higher up. It would cover the middle of the picture if the
    // camera drew boards other than its own.
    ShowBoard(
        R"(<object><Board/><object position="0,1,0" scale="9"><MeshObject shape="tile"/></object></object>)");
    auto& right = Part<MeshObject>("Right");
    right.GetObject().SetPosition({0, 0.1f, 0});
    right.SetColor({1, 0.5f, 0});
    // 0.5 of 255 is 127.5, shown as 128. Under the half ambient light below, all parts are halved
    // once more, to 128, 64 and 0.
    EXPECT_EQ(Seen(), "255 128 0");
    Board::SetAmbientLight({0.5f, 0.5f, 0.5f});
    EXPECT_EQ(Seen(), "128 64 0");
    EXPECT_EQ(Board::AmbientLight(), (Color{0.5f, 0.5f, 0.5f}));
    Part<BoardCamera>("Camera").SetSeenLayers("Nothing");
    EXPECT_EQ(Seen(), "0 0 0");
}

TEST_F(BoardTest, LightAndShadeLieOnTheirPartsAndOnNothingElse) {
    ShowBoard();
    auto& board = Part<Board>("Board");
    auto& field = Part<MeshObject>("Right");
    field.GetObject().SetPosition({0, 0.1f, 0});
    field.SetColor({0.4f, 0.4f, 0.4f});
    // The first two numbers scale and the last two shift: half the width, starting at half.
    // Without that picture the field keeps its plain colour, 0.4 of 255 = 102.
    field.SetLight(1, {0.5f, 1, 0.5f, 0});  // the right half of the second picture
    EXPECT_EQ(Seen(), "102 102 102");       // which the board does not have yet
    Picture light(2, 1);
    // One black pixel beside a white one. The sharp filter below keeps them from blending where
    // they meet.
    light.pixels = {0, 0, 0, 255, 255, 255, 255, 255};
    Ptr<Texture> texture = Texture::From(light);
    texture->SetFilter(Texture::Filter::SHARP);
    board.SetLightmaps({nullptr, Sprite::From(texture)});
    // White in the light picture doubles the colour, 102 to 204, and black takes it down to 0.
    EXPECT_EQ(Seen(), "204 204 204");
    field.SetLight(1, {0.5f, 1, 0, 0});
    EXPECT_EQ(Seen(), "0 0 0");
    // No light was set for this one, so it must stay white although the board now has light
    // pictures.
    Scenes::Find("Left")->SetPosition({0, 0.2f, 0});  // it covers the other one
    EXPECT_EQ(Seen(), "255 255 255");
}

TEST_F(BoardTest, FiguresFaceTheCameraWithAllThatHangsOnThem) {
    ShowBoard();
    Ref<Object> unit = Object::Make("Unit", Scenes::Find("Board"));
    Ref<Object> body = Object::Make("Body", unit), head = Object::Make("Node_Head", body);
    head->SetPosition({0.2f, 2, 0});
    auto figure = body->Add<Figure>();
    body->Add<FigureOnBoard>();
    auto& camera = Part<BoardCamera>("Camera");
    auto headOnScreen = [&] {
        // A frame has to run before measuring, so that what the test has just changed takes
        // effect.
        Frame::Run();
        return camera.ToScreen(head->WorldPosition()) - camera.ToScreen(body->WorldPosition());
    };
    glm::vec2 above = headOnScreen();
    // The head sits 0.2 aside and 2 up, a ratio of 0.1. Seen from above at a slant, an upright
    // figure would look shorter and the ratio would be larger.
    EXPECT_NEAR(above.x / above.y, 0.1f, 0.001f);  // as if the camera looked straight at it
    figure->SetLooksLeft(true);
    EXPECT_NEAR(headOnScreen().x, -above.x, 0.01f);
    // Mirroring the parent turns the figure round a second time, which cancels looking left. The
    // height must not change with it.
    unit->SetScale({-1, 1, 1});
    EXPECT_NEAR(headOnScreen().x, above.x, 0.01f);
    EXPECT_NEAR(headOnScreen().y, above.y, 0.01f);
}

TEST_F(BoardTest, AModelInAScreenLivesWhileItIsShown) {
    ShowBoard(R"(<modelView name="View" size="100,200"/>)");
    auto& view = Part<ModelView>("View");
    // An unknown model is reported, yet the view still gets its texture and camera.
    view.Show("Missing");
    EXPECT_TRUE(Logged("Missing"));
    Frame::Run();
    ASSERT_TRUE(view.GetTexture());
    EXPECT_EQ(view.GetTexture()->Height(), 200);
    Ref<BoardCamera> camera = view.Camera();
    // The origin of the view's own space lies on the bottom edge of its picture.
    EXPECT_NEAR(camera->ToScreen({0, 0, 0}).y, 0, 0.01f);
    view.GetObject().SetActive(false);
    Frame::Run();
    EXPECT_FALSE(view.GetTexture());
    // The Ref does not keep the camera alive; it turns false once the view has let go of it.
    EXPECT_FALSE(camera);
    view.GetObject().SetActive(true);
    EXPECT_TRUE(view.Camera());
}
