/*
 * Makes the projection of a camera from the place and turn of its object, and converts between
 * pixels and points in the world. While enabled, a camera is in the list of all boards, from which
 * `Board::AddPasses` asks it for a pass and, with bloom, for two more. `ToScreen` and `ToRay` go
 * opposite ways through the same `Matrix` and `Pixels`, so a touch meets what is drawn under it.
 */
#include "engine/board/BoardCamera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/board/BoardContents.h"
#include "engine/draw/MeshData.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Screens.h"

COMPONENT(BoardCamera, ScreenCamera) FIELDS(m_HasBloom, m_FieldOfView, m_Near, m_Far, m_Layers);

void BoardCamera::OnEnable() {
    Board::All().cameras.push_back(this);
    // `exchange` gives back the old value, so the boards are announced to the screens by the first
    // camera only.
    if (!std::exchange(Board::All().isDrawn, true)) Screens::AlsoDraw(&Board::AddPasses);
}

void BoardCamera::OnDisable() {
    std::erase(Board::All().cameras, this);
}

void BoardCamera::LookAt(glm::vec3 point) {
    TurnTowards(GetObject(), point);
}

void TurnTowards(Object& object, glm::vec3 point) {
    glm::vec3 way = point - object.WorldPosition();
    if (glm::length(way) == 0) return;
    way = glm::normalize(way);
    // Within about 2.6° of straight up or down, y is almost parallel to the way and gives no
    // usable sideways axis; z stands in for it.
    bool isUpright = std::abs(way.y) > 0.999f;
    SetWorldRotation(object, glm::quatLookAtLH(way, isUpright ? glm::vec3(0, 0, 1) : glm::vec3(0, 1, 0)));
}

glm::quat BoardCamera::Rotation() const {
    glm::mat3 axes(GetObject().ToWorld());
    for (int axis = 0; axis < 3; ++axis) axes[axis] = glm::normalize(axes[axis]);
    return glm::quat_cast(axes);
}

Rect BoardCamera::Pixels() const {
    // A target is filled whole, and the viewport plays no part. In the window it holds shares:
    // 0.5, 0, 1, 1 is the right half.
    if (m_target) return {{0, 0}, {m_target->Width(), m_target->Height()}};
    glm::vec2 size = Screens::Size();
    return {glm::vec2(m_viewport.x, m_viewport.y) * size, glm::vec2(m_viewport.z, m_viewport.w) * size};
}

glm::mat4 BoardCamera::Matrix() const {
    // Built anew from turn and place, so that the scale of the object does not distort the view.
    glm::mat4 stand = glm::mat4_cast(Rotation());
    stand[3] = glm::vec4(GetObject().WorldPosition(), 1);
    glm::vec2 size = Pixels().Size();
    return glm::perspectiveLH_NO(glm::radians(m_FieldOfView), size.x / std::max(size.y, 1.f), m_Near, m_Far) *
           glm::inverse(stand);
}

Pass BoardCamera::MakePass() const {
    return {.depth = m_depth,
            .clear = m_clear,
            .background = m_background,
            .target = m_target,
            .viewportMin = m_target ? glm::vec2(0) : glm::vec2(m_viewport.x, m_viewport.y),
            .viewportMax = m_target ? glm::vec2(1) : glm::vec2(m_viewport.z, m_viewport.w),
            .matrix = Matrix(),
            .ambient = Board::AmbientLight()};
}

glm::vec2 BoardCamera::ToScreen(glm::vec3 place) const {
    glm::vec4 seen = Matrix() * glm::vec4(place, 1);
    Rect pixels = Pixels();
    return pixels.min + (glm::vec2(seen) / seen.w + 1.f) * 0.5f * pixels.Size();
}

bool BoardCamera::IsBehind(glm::vec3 place) const {
    // With this projection w is the distance straight ahead of the camera, so 0 is level with it.
    return (Matrix() * glm::vec4(place, 1)).w <= 0;
}

Ray BoardCamera::ToRay(glm::vec2 pixels) const {
    Rect area = Pixels();
    // Pixel 600 of an area 800 wide becomes 0.5. The ray then runs from the eye, not the near
    // plane, to that point on the far plane.
    glm::vec2 seen = (pixels - area.min) / area.Size() * 2.f - 1.f;
    glm::vec4 far = glm::inverse(Matrix()) * glm::vec4(seen, 1, 1);
    glm::vec3 from = GetObject().WorldPosition();
    return {from, glm::normalize(glm::vec3(far) / far.w - from)};
}

glm::vec3 BoardCamera::ToGround(glm::vec2 pixels, float height) const {
    Ray ray = ToRay(pixels);
    float distance = (height - ray.from.y) / ray.direction.y;
    // From 10 high with a direction of -0.5 in y, the ground is 20 away. A level ray divides by 0;
    // written with `!`, the test catches NaN too. The point returned then does not lie at
    // `height`.
    if (!(distance > 0 && distance < m_Far)) distance = m_Far;  // above the horizon
    return ray.from + ray.direction * distance;
}

Ref<BoardCamera> BoardCamera::Showing(const Board& board) {
    BoardCamera* best = nullptr;
    // The window counts before depth, and on a tie the camera enabled later wins. One with a
    // target is chosen only if no other shows the board.
    auto rank = [](const BoardCamera& camera) { return std::pair(!camera.m_target, camera.m_depth); };
    for (BoardCamera* camera : Board::All().cameras)
        if (camera->GetBoard() == &board && (!best || rank(*camera) >= rank(*best))) best = camera;
    return best;
}

/// Draws the pass once more, very small, and lays what is bright there over the picture.
void BoardCamera::AddBloom(Pass pass, std::vector<Pass>& passes) {
    constexpr int WIDTH = 142, HEIGHT = 80;
    static const Ptr<MeshData> s_whole = [] {
        auto quad = New<MeshData>();
        quad->vertices = {
            {{-1, -1, 0}, {0, 0}}, {{1, -1, 0}, {1, 0}}, {{1, 1, 0}, {1, 1}}, {{-1, 1, 0}, {0, 1}}};
        quad->indices = {0, 1, 2, 0, 2, 3};
        return quad;
    }();
    if (!m_bloom) {
        m_bloom = New<Material>("bloom");
        m_bloom->SetBlend(Material::Blend::ADD);
        m_bloom->SetFloat("_Spread", 1.f / WIDTH);
        m_bloom->SetTexture("_MainTex", RenderTexture::Make(WIDTH, HEIGHT));
    }
    Pass over{.depth = pass.depth, .viewportMin = pass.viewportMin, .viewportMax = pass.viewportMax};
    over.meshes.push_back({.mesh = s_whole, .material = m_bloom, .isTransparent = true});

    // From here the copy draws the same view into the small texture, which it fills; `over`
    // stretches it back to the viewport.
    pass.target = m_bloom->GetTexture("_MainTex").As<RenderTexture>();
    pass.clear = Pass::Clear::COLOR;
    pass.viewportMin = {0, 0};
    pass.viewportMax = {1, 1};
    // Goes in first, because `over` reads the texture that this one draws.
    passes.push_back(std::move(pass));
    passes.push_back(std::move(over));
}
