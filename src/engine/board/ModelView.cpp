/*
 * Sets up a board of its own with a camera and a copy of the template, and shows what that camera
 * draws as the texture of a RawImage. `Make` and `Release` follow enabling and disabling. The
 * render target comes later, in `OnLateUpdate`, since it depends on the element's size.
 */
#include "engine/board/ModelView.h"

#include "engine/draw/RenderTexture.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

COMPONENT(ModelView, RawImage) FIELDS(m_Template, m_Shift, m_Height);

void ModelView::OnEnable() {
    Make();
}

void ModelView::OnDisable() {
    Release();
}

void ModelView::Show(std::string_view modelTemplate) {
    m_Template = modelTemplate;
    Release();
    // While it is hidden only the name is kept; `OnEnable` makes the model.
    if (IsActive()) Make();
}

void ModelView::Make() {
    if (m_Template.empty()) return;
    m_board = Object::Make("ModelView");  // apart from the screen: searches there do not find what is in it
    m_board->Add<Board>();
    Ref<Object> eye = Object::Make("Camera", m_board);
    m_camera = eye->Add<BoardCamera>();
    m_camera->SetFieldOfView(20);  // from afar: nearly without perspective
    m_camera->SetClearMode(BoardCamera::Clear::COLOR);
    m_camera->SetBackground({0, 0, 0, 0});
    m_camera->SetDepth(-1000);  // before the screen that shows its picture
    // Half the height over the tangent of half the field of view: for 2.5 units the eye stands at
    // y = 1.25 and about 7.09 away.
    eye->SetPosition(glm::vec3(0, m_Height / 2, -m_Height / 2 / std::tan(glm::radians(10.f))));
    m_model = Templates::Make(m_Template, m_board);
    if (m_model) m_model->SetPosition(m_model->Position() + m_Shift);
}

void ModelView::Release() {
    if (m_board) m_board->Destroy();
    m_board = nullptr;
    m_camera = nullptr;
    SetTexture(nullptr);
}

void ModelView::OnLateUpdate() {
    if (!m_camera) return;
    const glm::mat4& toWorld = GetObject().ToWorld();
    glm::ivec2 size =
        glm::round(GetObject().Size() * glm::vec2(glm::length(toWorld[0]), glm::length(toWorld[1])));
    size = glm::clamp(size, 1, 2048);
    Ptr<RenderTexture> now = m_camera->Target();
    // A new target is made only when the size in pixels has changed.
    if (now && now->Width() == size.x && now->Height() == size.y) return;
    m_camera->SetTarget(RenderTexture::Make(size.x, size.y));
    SetTexture(m_camera->Target());
}

void ModelView::Draw(Look& look) {
    if (m_texture) RawImage::Draw(look);
}
