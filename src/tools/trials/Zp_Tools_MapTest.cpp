/*
 * Holds a workbench for a map and two small helpers for its scene. The workbench ties switches and
 * sliders to the light, the ambient colour and the depth of the camera: while a switch is off the
 * panel reads the current colour, and while it is on the panel sets it. Particles are restarted
 * and stepped through the controller found on the same object. The other helper works by itself
 * and logs when the pointer enters or presses its object.
 */
#include "engine/base/Clock.h"
#include "engine/board/Board.h"
#include "engine/board/BoardCollider.h"
#include "engine/board/BoardLight.h"
#include "engine/board/MeshObject.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Copier.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/Pointer.h"
#include "framework/Logging.h"
#include "tools/trials/TrialPanel.h"

/// Starts all particles of its scene, and brings them further by hand.
class Zp_Tools_ParticleController : public Component {
public:
    // Searches anew on each call, so particles that joined the scene since the last one are
    // rewound too.
    void ParticleSysActive() {
        particles = GetObject().FindAllIn<Particles>();
        for (auto& system : particles) system->Rewind();
    }
    // Steps by 0.3 of the frame's time: a delta of 0.02 brings the particles 0.006 further.
    // Entries that are gone since the last search are skipped.
    void ParticleAnimation() {
        for (auto& system : particles)
            if (system) system->Simulate(0.3f * Clock::Delta());
    }
    void OnStart() override { ParticleSysActive(); }

private:
    std::vector<Ref<Particles>> particles;
};

COMPONENT(Zp_Tools_ParticleController, Component);

/// Says so in the log when the pointer comes over its collider, or presses it.
class MouseTest : public Component, public PressHandler {
public:
    void OnPress(const Pointer&) override { OnMouseTestDown1(); }
    void OnUpdate() override {
        RayHit hit = GetObject().FindAbove<Board>()->Pick(Input::Position());
        // The pick may hit another collider of the board, so the hit counts only if it belongs to
        // this very object.
        bool isOver = hit && &hit.collider->GetObject() == &GetObject();
        // The exchange stands first so that it runs in every update. Were isOver asked first,
        // leaving the object would not be stored, and the next entry would go unlogged.
        if (!std::exchange(m_wasOver, isOver) && isOver) OnMouseTestDown1();
    }

private:
    void OnMouseTestDown1() { UtilFunction::Log("Test"); }

    bool m_wasOver = false;
};

COMPONENT(MouseTest, Component);

/// Tries moods, lights and places of the camera on a piece of land.
class Zp_Tools_MapTest : public Trial {
public:
    void OnStart() override;
    void OnDisable() override;

protected:
    Ref<Object> mapMood;
    glm::vec3 cameraBasePosition{0};

private:
    // Lies within the slider's range of -60 to -10, so the slider can show it.
    static constexpr float BASE_DEPTH = -35;

    void AddColor(std::string_view name, Color& color, const TrialPanel::Action& changed);
    void EnvLightGetSet();
    void AmbiColGetSet();
    void SetCameraZoom();
    void ApplyMapMood();
    void DeleteMapMood();

    // actMapMood is the copy made by ApplyMapMood; mapMood itself remains the template.
    Ref<Object> actMapMood, zoomPosition;
    Ref<BoardLight> envLight;
    bool setLightColor = false, setAmbientColor = false, enableCameraZoom = true;  // else they are read
    Color lightColor, ambientColor;
    float setLightPower = 1, cameraZoomZ = BASE_DEPTH;
};

COMPONENT(Zp_Tools_MapTest, Trial) FIELDS(mapMood, cameraBasePosition) NEEDS(mapMood);

void Zp_Tools_MapTest::OnStart() {
    Trial::OnStart();
    Object& scene = GetObject();
    envLight = scene.FindIn<BoardLight>();
    Ref<MeshObject> ground = scene.Find("Ground")->Get<MeshObject>();
    // The ground keeps its own texture and gets a material lit by the light. In a scene without
    // one it stays as it is.
    if (envLight) ground->SetMaterial(envLight->Lit(ground->GetSprite()->texture));
    zoomPosition = scene.Find("CameraZoomPosition");
    m_Left->AddSwitch("Set the light", setLightColor, [this] { EnvLightGetSet(); });
    AddColor("Light", lightColor, [this] { EnvLightGetSet(); });
    m_Left->AddSlider("Power", setLightPower, 0, 2, [this] { EnvLightGetSet(); });
    m_Left->AddSwitch("Set the ambient colour", setAmbientColor, [this] { AmbiColGetSet(); });
    AddColor("Ambient", ambientColor, [this] { AmbiColGetSet(); });

    // Locals of OnStart, so the actions below hold copies of these references; captured by
    // reference they would dangle once OnStart returns.
    Ref<Object> cameraMovePosition = scene.Find("Camera_Move_postion"),
                skillCamera = scene.Find("SkillCamera");
    Ref<Zp_Tools_ParticleController> particles = scene.Get<Zp_Tools_ParticleController>();
    m_Right->AddSwitch("Zoom", enableCameraZoom, [this] { SetCameraZoom(); });
    m_Right->AddSlider("Depth", cameraZoomZ, -60, -10, [this] { SetCameraZoom(); });
    // Stores the depth in cameraZoomZ too, so that the slider's value agrees with it. This works
    // even while Zoom is off.
    m_Right->AddButton("Base depth", [this] { zoomPosition->SetPosition({0, 0, cameraZoomZ = BASE_DEPTH}); });
    m_Right->AddButton("Base position",
                       [=, this] { cameraMovePosition->SetWorldPosition(cameraBasePosition); });
    m_Right->AddButton("Skill camera", [=] { skillCamera->SetActive(!skillCamera->ActiveSelf()); });
    m_Right->AddButton("Skill camera to base",
                       [=, this] { skillCamera->SetWorldPosition(cameraBasePosition); });
    m_Right->AddButton("Apply mood", [this] { ApplyMapMood(); });
    m_Right->AddButton("Delete mood", [this] { DeleteMapMood(); });
    m_Right->AddButton("Start particles", [=] { particles->ParticleSysActive(); });
    m_Right->AddButton("Step particles", [=] { particles->ParticleAnimation(); });
}

// The ambient light belongs to Board as a whole and not to this scene, so a colour tried here
// would otherwise stay on.
void Zp_Tools_MapTest::OnDisable() {
    Trial::OnDisable();
    Board::SetAmbientLight(Color());
}

// The sliders keep working on `color` after this call, so it must be a member or live as long as
// the panel.
void Zp_Tools_MapTest::AddColor(std::string_view name, Color& color, const TrialPanel::Action& changed) {
    m_Left->AddSlider(std::string(name) + " red", color.r, 0, 1, changed);
    m_Left->AddSlider(std::string(name) + " green", color.g, 0, 1, changed);
    m_Left->AddSlider(std::string(name) + " blue", color.b, 0, 1, changed);
}

// Called by the switch and by each slider of the light. While the switch is off, a moved slider is
// overwritten with what the light has. While it is on, red 0.5 at power 2 gives the light red 1.
// Without a light the switch springs back.
void Zp_Tools_MapTest::EnvLightGetSet() {
    if (!envLight) {
        setLightColor = false;
    } else if (setLightColor) {
        envLight->color = {lightColor.r * setLightPower, lightColor.g * setLightPower,
                           lightColor.b * setLightPower, 1};
    } else {
        lightColor = envLight->color;
        setLightPower = 1;  // the colour that was read has it already
    }
}

// The same pattern as for the light, but without a power.
void Zp_Tools_MapTest::AmbiColGetSet() {
    if (setAmbientColor)
        Board::SetAmbientLight(ambientColor);
    else
        ambientColor = Board::AmbientLight();
}

// Only x and y of 0 are ever set here, so the camera's place sideways has to come from another
// object.
void Zp_Tools_MapTest::SetCameraZoom() {
    if (enableCameraZoom) zoomPosition->SetPosition({0, 0, cameraZoomZ});
}

// Takes the earlier mood away first, so that two never lie over each other. The anchors from 0 to
// 1 stretch the copy over the whole MoodPanel, and it is switched on in case the template is off.
void Zp_Tools_MapTest::ApplyMapMood() {
    DeleteMapMood();
    actMapMood = Copy(*mapMood, GetObject().Find("MoodPanel"));
    actMapMood->SetAnchors({.min = {0, 0}, .max = {1, 1}});
    actMapMood->SetActive(true);
}

// May be called with no mood in place, as happens at the first ApplyMapMood.
void Zp_Tools_MapTest::DeleteMapMood() {
    if (actMapMood) actMapMood->DestroyNow();
}
