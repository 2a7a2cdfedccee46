/*
 * Sets up the picture of a cut scene and keeps it before the camera. `Show` narrows the camera to
 * one layer, moves the unit, the backdrop and the camera to it and picks colours and portrait;
 * `OnLateUpdate` then follows the camera each frame until `OnDisable` opens its view again.
 */
#include "battle/show/effects/CutSceneBackdrop.h"

#include "battle/field/PlayerBase.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "util/HeroSpine.h"

COMPONENT(CutSceneBackdrop, Component)
FIELDS(m_Canvas, m_Side, m_Portrait, m_Tinted) NEEDS(m_Canvas, m_Side, m_Portrait);

void CutSceneBackdrop::Show(PlayerBase& unit, BoardCamera& camera) {
    static const char* const ELEMENTS[] = {"#9fb0d0", "#4aa3ff", "#ff6b4a", "#63c25a", "#ffdf6b", "#a57be6"};
    constexpr char LAYER[] = "CutScene";
    constexpr float PORTRAIT_HEIGHT = 9.4f;
    m_camera = &camera;
    camera.SetSeenLayers(LAYER);
    for (Object* seen : {&GetObject(), &unit.GetObject(), &camera.GetObject()})
        seen->SetLayer(Layers::Find(LAYER));

    auto hero = DataHero_HeroBase::Instance()->FindResource(unit.HeroID());
    size_t element = hero ? static_cast<size_t>(hero->excelData.elenemt) : 0;
    // An unknown hero or an element beyond the table takes the first colour.
    for (const Ref<PictureOnBoard>& picture : m_Tinted)
        picture->color = *Color::Parse(ELEMENTS[element < std::size(ELEMENTS) ? element : 0]);
    m_Portrait->sprite = UtilFunction::PictureOf(unit.m_sHeroData);
    if (m_Portrait->sprite) m_Portrait->pixelsPerUnit = m_Portrait->sprite->size.y / PORTRAIT_HEIGHT;
    OnLateUpdate();
}

void CutSceneBackdrop::OnLateUpdate() {
    constexpr float DISTANCE = 30, HALF_HEIGHT = 5, DESIGN = 16 / 9.f;
    if (!m_camera) return;
    m_Canvas->SetWorldPosition(m_camera->GetObject().WorldPosition() +
                               m_camera->Rotation() * glm::vec3(0, 0, DISTANCE));
    SetWorldRotation(*m_Canvas, m_camera->Rotation());
    // Half the height seen at that distance, over half the canvas: 60 degrees give 30 * 0.577 / 5,
    // about 3.46.
    m_Canvas->SetScale(
        glm::vec3(DISTANCE * std::tan(glm::radians(m_camera->FieldOfView()) / 2) / HALF_HEIGHT));
    glm::vec2 window = m_camera->Pixels().Size();
    // A 4:3 window moves the portrait by (1.78 - 1.33) * 5, about 2.2 units; 16:9 and wider leave
    // it.
    m_Side->SetPosition({std::max(0.f, DESIGN - window.x / window.y) * HALF_HEIGHT, 0, 0});
}

void CutSceneBackdrop::OnDisable() {
    if (m_camera) std::exchange(m_camera, nullptr)->SetSeenLayers("Everything");
}
