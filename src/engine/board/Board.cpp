/*
 * Keeps one list of cameras, parts and colliders for all boards, turns finger touches into
 * presses, releases and clicks, and gathers what the cameras draw. Queries and drawing pick their
 * board's members out of the shared lists by the Board found above an object. An update first puts
 * the board back at the world's origin, then handles the fingers: a press casts a ray through the
 * camera that shows the board and remembers the object met, and the release uses up that entry.
 * The functions at the end turn, shift and dress pictures for the other classes here.
 */
#include "engine/board/Board.h"

#include "engine/base/Static.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardCollider.h"
#include "engine/board/BoardContents.h"
#include "engine/board/BoardPart.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Touch.h"

COMPONENT(Board, Component) FIELDS(m_TakesTouches);

Board::Contents& Board::All() {
    static Static<Contents> s_contents;
    return *s_contents;
}

Color Board::AmbientLight() {
    return All().ambient;
}
void Board::SetAmbientLight(const Color& color) {
    All().ambient = color;
}

void Board::SetLightmaps(const std::vector<Ptr<Sprite>>& pictures) {
    m_lightmaps.clear();
    for (const Ptr<Sprite>& picture : pictures) {
        Ptr<Material>& light = m_lightmaps.emplace_back();
        // The empty entry stays in the list, so that later pictures keep the place by which
        // `Lightmap` finds them.
        if (!picture) continue;
        light = New<Material>("ui");
        light->SetBlend(Material::Blend::LIGHT);
        light->SetTexture("_MainTex", picture->texture);
        // The picture may be only a piece of its texture: one from u 0.25 to 0.75 gives a scale of
        // 0.5 and an offset of 0.25.
        light->SetVector("_Scale", glm::vec4(picture->UvMax() - picture->UvMin(), 1, 1));
        light->SetVector("_Offset", glm::vec4(picture->UvMin(), 0, 0));
    }
}
Ptr<Material> Board::Lightmap(int place) const {
    bool isThere = place >= 0 && place < static_cast<int>(m_lightmaps.size());
    return isThere ? m_lightmaps[static_cast<size_t>(place)] : nullptr;
}

void Board::StandAtOrigin() {
    Ref<Object> parent = GetObject().Parent();
    glm::mat4 above = parent ? parent->ToWorld() : glm::mat4(1);
    // `m_above` is not updated on this way out, so a parent without size is looked at again in the
    // next update.
    if (above == m_above || glm::determinant(above) == 0) return;  // a screen that grows from nothing
    m_above = above;
    Object& object = GetObject();
    // Column lengths are the scale of the parent, without its sign: one that doubles everything
    // gives 2, and the board gets 0.5.
    glm::vec3 scale{glm::length(above[0]), glm::length(above[1]), glm::length(above[2])};
    object.SetScale(1.f / scale);
    SetWorldRotation(object, {1, 0, 0, 0});
    object.SetWorldPosition({0, 0, 0});
}

void Board::OnUpdate() {
    StandAtOrigin();
    auto fingers = Input::Fingers();  // who is told may run a frame of its own
    for (const Input::Finger& finger : fingers) {
        // Comes before the check for leaving, so a finger that came and left within one frame is
        // still pressed and then released.
        if (finger.isNew && m_TakesTouches) Press(finger.id, finger.position);
        if (!finger.hasLeft) continue;
        auto found = std::find_if(m_touching.begin(), m_touching.end(),
                                  [&](auto& touching) { return touching.finger == finger.id; });
        if (found == m_touching.end()) continue;
        Touching touching = *found;
        // Taken out before anyone is told: a handler that runs a frame comes back into `OnUpdate`,
        // which would otherwise release this finger again or move the entries under us.
        m_touching.erase(found);
        Release(touching, finger.position);
    }
}

void Board::Press(int64_t finger, glm::vec2 pixels) {
    if (!Touch::IsEnabled() || Touch::IsOverScreen(pixels)) return;
    RayHit hit = Pick(pixels);
    if (!hit) return;
    Ref<Object> pressed = &hit.collider->GetObject();
    // Remembered before the handler is told, so that a frame run by it already finds the finger
    // here.
    m_touching.push_back({finger, pixels, pressed});
    Pointer pointer{.finger = finger, .position = pixels, .pressPosition = pixels, .pressed = pressed};
    Touch::Send(pressed, &PressHandler::OnPress, pointer);
}

void Board::Release(const Touching& touching, glm::vec2 pixels) {
    Ref<Object> pressed = touching.pressed;
    if (!pressed) return;
    Pointer pointer{
        .finger = touching.finger, .position = pixels, .pressPosition = touching.from, .pressed = pressed};
    // Only the straight way from press to release counts, not the path between. From (100, 100) to
    // (103, 104) it is 5 pixels; exactly the threshold is still a click.
    pointer.isDragging = glm::distance(touching.from, pixels) > static_cast<float>(Touch::DragThreshold());
    Touch::Send(pressed, &PressHandler::OnRelease, pointer);
    // Looked up after `OnRelease` was sent, so a click needs the object to be the nearest one
    // there even now.
    RayHit hit = pointer.isDragging ? RayHit() : Pick(pixels);
    if (hit && pressed == &hit.collider->GetObject()) Touch::Send(pressed, &ClickHandler::OnClick, pointer);
}

RayHit Board::Cast(const Ray& ray, float length, uint32_t layers) const {
    std::vector<RayHit> hits = CastThrough(ray, length, layers);
    auto nearest = std::ranges::min_element(hits, {}, &RayHit::distance);
    return nearest == hits.end() ? RayHit() : *nearest;
}

std::vector<RayHit> Board::CastThrough(const Ray& ray, float length, uint32_t layers) const {
    std::vector<RayHit> hits;
    for (BoardCollider* collider : All().colliders) {
        Object& object = collider->GetObject();
        // The shift binds before the `&`: an object on layer 5 passes when bit 5 of the mask is
        // set.
        if (!(layers >> object.Layer() & 1) || object.FindAbove<Board>() != this) continue;
        float distance = collider->Distance(ray);
        if (distance < 0 || distance > length) continue;
        hits.push_back({collider, ray.from + ray.direction * distance, distance});
    }
    return hits;
}

RayHit Board::Pick(glm::vec2 pixels, uint32_t layers) const {
    Ref<BoardCamera> camera = BoardCamera::Showing(*this);
    // Without a camera in the window there is no ray: pixels of the window mean nothing in a
    // texture, nor outside the camera's own area.
    if (!camera || camera->Target() || !camera->Pixels().Contains(pixels)) return {};
    return Cast(camera->ToRay(pixels), 1000, layers & Layers::Mask(camera->SeenLayers()));
}

void Board::AddPasses(std::vector<Pass>& passes) {
    for (BoardCamera* camera : All().cameras) {
        Pass pass = camera->MakePass();
        Ref<Board> board = camera->GetBoard();
        uint32_t layers = Layers::Mask(camera->SeenLayers());
        for (BoardPart* part : All().parts)
            if (layers >> part->GetObject().Layer() & 1 && part->GetBoard() == board)
                part->Draw(*camera, pass.meshes);
        passes.push_back(std::move(pass));
        // `AddBloom` gets a copy of the pass, which stays whole when its own additions make the
        // vector move.
        if (camera->m_HasBloom && !camera->Target() && Quality::HasBloom())
            camera->AddBloom(passes.back(), passes);
    }
}

void SetWorldRotation(Object& object, const glm::quat& rotation) {
    glm::mat3 above(object.Parent() ? object.Parent()->ToWorld() : glm::mat4(1));
    if (glm::determinant(above) == 0) return;  // shrunk to nothing
    // With the scale gone, and as long as the axes stand at right angles, the transposed matrix
    // below is the inverse. A parent turned by 30° and a wanted 90° about the same axis leave 60°
    // for the object.
    for (int axis = 0; axis < 3; ++axis) above[axis] = glm::normalize(above[axis]);
    glm::mat3 wanted = glm::mat3_cast(rotation);
    // A quaternion cannot hold a mirror. Turning one axis round here cancels the mirror of the
    // parent in the product, which is then a plain rotation.
    if (glm::determinant(above) < 0) wanted[0] = -wanted[0];  // mirrored above
    object.SetRotation(glm::quat_cast(glm::transpose(above) * wanted));
}

void FaceCamera(Object& object) {
    Ref<Board> board = object.FindAbove<Board>();
    Ref<BoardCamera> camera = board ? BoardCamera::Showing(*board) : nullptr;
    if (camera) SetWorldRotation(object, camera->Rotation());
}

void BringNearer(const BoardCamera& camera, glm::mat4& model) {
    constexpr float UNITS = 1.2f;
    glm::vec4 eye(camera.GetObject().WorldPosition(), 1);
    float distance = std::max(glm::distance(eye, model[3]), UNITS * 2);
    // At a distance of 12 the share is 0.9: the picture shrinks to 0.9 and stands at 10.8. The
    // lower limit of 2.4 above keeps the share at 0.5 or more, so nothing passes behind the eye.
    float share = 1 - UNITS / distance;
    for (int axis = 0; axis < 3; ++axis) model[axis] *= share;
    model[3] = glm::mix(eye, model[3], share);
}

Ptr<Material> SharedMaterialFor(const Ptr<Texture>& texture, Material::Blend blend, std::string_view shader) {
    static Static<std::vector<Ptr<Material>>> s_shared;
    // Drops materials that only this list still holds; otherwise they would keep their textures
    // for good. What is returned is shared, so writing to it changes everyone who shows it.
    std::erase_if(*s_shared, [](auto& material) { return material.IsOnly(); });
    for (auto& material : *s_shared)
        if (material->BlendMode() == blend && material->Shader() == shader &&
            material->GetTexture("_MainTex") == texture)
            return material;
    auto material = New<Material>(shader);
    material->SetTexture("_MainTex", texture);
    material->SetBlend(blend);
    s_shared->push_back(material);
    return material;
}
