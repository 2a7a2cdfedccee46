/*
 * Runs the screens' share of a frame through three steps that Start registers: input is polled and
 * delivered, canvases are fitted and marked layouts run, then passes are built and drawn. Canvases
 * and cameras enter and leave the lists in one shared state, which also holds the window, the size
 * and waiting captures. InOrder sorts the canvases, and Passes turns them into one pass for each
 * camera and one for each canvas without a camera. Start replaces the whole state, so whatever was
 * registered before it is forgotten.
 */
#include "engine/screen/Screens.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/ScreenCamera.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/layout/LayoutPart.h"

namespace {

struct State {
    Window* window = nullptr;
    glm::vec2 size{1138, 640};
    bool isQuitAsked = false;
    glm::vec2 textMin{-1};
    double lastInput = 0;
    std::vector<Canvas*> canvases;  // as they were enabled
    std::vector<ScreenCamera*> cameras;
    std::vector<Screens::AddPasses> others;
    std::vector<std::function<void(Picture)>> captures;
};
Static<State> s_screens;

// With a camera, the canvas's own order does not count here; it only decides among canvases that
// are otherwise level.
float DepthOf(const Canvas& canvas) {
    return canvas.Camera() ? canvas.Camera()->Depth() : static_cast<float>(canvas.Order());
}

// Refreshes the elements before their list is handed out. The result points to that list instead
// of copying it, so the canvas must outlive the drawing. The projection comes from the outermost
// canvas, so nested ones share its pixels.
CanvasDraw DrawOf(Canvas& canvas) {
    Canvas& outermost = canvas.Outermost();
    Rect pixels = outermost.Pixels();
    canvas.Elements().Refresh();
    return {&canvas.Elements().List(), glm::ortho(pixels.min.x, pixels.max.x, pixels.min.y, pixels.max.y) *
                                           outermost.GetObject().ToWorld()};
}

}  // namespace

void Screens::Start(Window* window, glm::vec2 size) {
    *s_screens = {};
    s_screens->window = window;
    s_screens->size = window ? glm::vec2(window->Width(), window->Height()) : size;
    Frame::Set(Frame::INPUT, &TakeInput);
    Frame::Set(Frame::LAYOUT, &LayOut);
    Frame::Set(Frame::DRAW, &Draw);
    // Only roots with a rectangle get a canvas; one that is already there is kept and fitted.
    Scenes::PrepareRoots([](Object& root) {
        if (root.HasRect()) root.GetOrAdd<Canvas>()->FitToWindow();
    });
}

glm::vec2 Screens::Size() {
    return s_screens->size;
}

void Screens::SetSize(glm::vec2 size) {
    if (size.x < 1 || size.y < 1) return;  // a window that was made small
    s_screens->size = size;
}

bool Screens::IsQuitAsked() {
    return s_screens->isQuitAsked;
}

void Screens::ShowKeyboard(bool show) {
    if (!s_screens->window) return;
    show ? s_screens->window->StartText() : s_screens->window->StopText();
}

void Screens::SetTextPlace(glm::vec2 min, glm::vec2 max) {
    bool isNew = std::exchange(s_screens->textMin, min) != min;
    if (s_screens->window && isNew) s_screens->window->SetTextPlace(min, max);
}

void Screens::AlsoDraw(AddPasses add) {
    s_screens->others.push_back(std::move(add));
}

void Screens::Capture(std::function<void(Picture)> take) {
    s_screens->captures.push_back(std::move(take));
}

void Screens::Add(Canvas& canvas) {
    s_screens->canvases.push_back(&canvas);
}
void Screens::Remove(Canvas& canvas) {
    std::erase(s_screens->canvases, &canvas);
}
void Screens::Add(ScreenCamera& camera) {
    s_screens->cameras.push_back(&camera);
}
void Screens::Remove(ScreenCamera& camera) {
    std::erase(s_screens->cameras, &camera);
}

std::vector<Canvas*> Screens::InOrder() {
    std::vector<Canvas*> canvases = s_screens->canvases;
    // A canvas whose camera is inactive is not drawn at all, rather than falling back to its own
    // order.
    std::erase_if(canvases, [](Canvas* c) { return c->Camera() && !c->Camera()->IsActive(); });
    auto rank = [](const Canvas& c) {
        auto& cameras = s_screens->cameras;
        // Without a camera the search ends at the end of the list, so the index equals the number
        // of cameras. With two cameras that is 2, behind 0 and 1 at the same depth.
        auto camera = std::find(cameras.begin(), cameras.end(), c.Camera().Get());
        return std::tuple(DepthOf(c), camera - cameras.begin(), c.Order());
    };
    // Stable, so canvases of equal rank stay in the order in which they were enabled.
    std::stable_sort(canvases.begin(), canvases.end(),
                     [&](Canvas* a, Canvas* b) { return rank(*a) < rank(*b); });
    return canvases;
}

void Screens::TakeInput() {
    if (s_screens->window) s_screens->window->Poll(&Input::Add);
    Input::BeginFrame();
    if (!Input::Events().empty()) s_screens->lastInput = Clock::RealTime();
    for (const InputEvent& event : Input::Events()) {
        if (event.kind == InputEvent::QUIT) s_screens->isQuitAsked = true;
        if (event.kind == InputEvent::RESIZED && s_screens->window)
            SetSize({s_screens->window->Width(), s_screens->window->Height()});
    }
    // Comes after the loop, so that whoever receives the events already finds the new window size.
    Input::Deliver();
}

void Screens::LayOut() {
    // Fitting comes first, because the layouts work with the sizes that it sets. The index stays
    // usable even if the list grows on the way.
    for (size_t i = 0; i < s_screens->canvases.size(); ++i) s_screens->canvases[i]->FitToWindow();
    LayoutPart::RunMarked();
}

void Screens::Draw() {
    Window* window = s_screens->window;
    if (!window) return;
    constexpr double ONLY_LOOKS = 3;  // seconds without a touch or key
    bool mayRest = Clock::RealTime() > s_screens->lastInput + ONLY_LOOKS;
    // A waiting capture forces a full drawing, even when the window is hidden or nothing is new.
    // Otherwise the window is swapped only if something was drawn.
    if (!s_screens->captures.empty()) {
        DrawInto(*window);
    } else if (window->IsHidden() || !Renderer::DrawIfNew(*window, Passes(), mayRest)) {
        return;
    }
    window->Swap();
}

void Screens::DrawInto(const Window& window) {
    Renderer::Draw(window, Passes());
    // The list is emptied before the calls, so a callback may ask for another capture; that one
    // waits for the next drawing. The picture is taken before the swap.
    for (auto& take : std::exchange(s_screens->captures, {})) take(window.Capture());
}

std::vector<Pass> Screens::Passes() {
    std::vector<Pass> passes;
    // The lowest possible depth puts this clearing behind everything else, so that later passes
    // start from a fresh picture.
    passes.push_back({.depth = std::numeric_limits<float>::lowest(), .clear = Pass::Clear::COLOR});
    for (auto& add : s_screens->others) add(passes);

    std::vector<Canvas*> canvases = InOrder();
    for (ScreenCamera* camera : s_screens->cameras) {
        glm::vec4 part = camera->Viewport();
        Pass pass{.depth = camera->Depth(),
                  .clear = camera->ClearMode(),
                  .background = camera->Background(),
                  .viewportMin = {part.x, part.y},
                  .viewportMax = {part.z, part.w}};
        // The canvases are sorted already, so those within a camera's pass keep their order from
        // back to front.
        for (Canvas* canvas : canvases)
            if (canvas->Camera() == camera) pass.canvases.push_back(DrawOf(*canvas));
        passes.push_back(std::move(pass));
    }
    for (Canvas* canvas : canvases) {
        if (canvas->Camera()) continue;
        // Clears nothing, or it would wipe out what earlier passes have drawn below it.
        Pass pass{.depth = DepthOf(*canvas), .clear = Pass::Clear::NOTHING};
        pass.canvases.push_back(DrawOf(*canvas));
        passes.push_back(std::move(pass));
    }
    return passes;
}

void Screens::Resize(glm::ivec2 size) {
    Window* window = s_screens->window;
    if (window) window->Resize(size.x, size.y);
    // The size is read back from the window, which need not have become exactly what was asked
    // for.
    SetSize(window ? glm::vec2(window->Width(), window->Height()) : glm::vec2(size));
}
