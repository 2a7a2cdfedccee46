// Two units against two, before a camera that follows, zooms and shakes.
#include "battle/camera/ZP_CameraFollow.h"
#include "battle/show/ActionCallFuntion.h"
#include "engine/base/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/tweens/Smooth.h"
#include "engine/objects/ComponentClass.h"
#include "tools/trials/TrialPanel.h"

// Draws its object after camTarget a little in each frame, so that it glides there and does not
// jump.
class ZP_Test_CameraFallow : public Component {
public:
    void OnUpdate() override {
        glm::vec3 at = GetObject().WorldPosition();
        GetObject().SetWorldPosition(
            SmoothDamp(at, camTarget->WorldPosition(), velocity, fallowTime, Clock::Delta()));
    }

protected:
    Ref<Object> camTarget;
    float fallowTime = 0.5f;
    // SmoothDamp reads and writes the speed here; it must last from one frame to the next, or the
    // motion would start from rest each time.
    glm::vec3 velocity{0};
};

COMPONENT(ZP_Test_CameraFallow, Component) FIELDS(camTarget, fallowTime) NEEDS(camTarget);

// Puts the camera and the shaking on the left panel and the attacks of all four units on the right
// one.
class ZP_Test_CamTestController : public Trial {
public:
    void OnStart() override;
};

COMPONENT(ZP_Test_CamTestController, Trial);

void ZP_Test_CamTestController::OnStart() {
    // The base starts first, before its panels are given buttons.
    Trial::OnStart();
    Object& scene = GetObject();
    Ref<ZP_CameraFollow> ftCamFallow = scene.FindIn<ZP_CameraFollow>();
    // The buttons outlive this call, so their functions hold copies of the references found here.
    m_Left->AddButton("Zoom", [=] { ftCamFallow->SetCamZoomPosition(); });
    m_Left->AddButton("Base", [=] { ftCamFallow->SetCamBasePosition(); });
    for (auto [unit, grade] : {std::pair{"Unit01", 101}, {"Unit02", 102}}) {
        Ref<ActionCallFuntion> relay = scene.Find(unit)->FindIn<ActionCallFuntion>();
        // The number goes to the relay as it is, 101 for Unit01 and 102 for Unit02. It gets a new
        // name in the capture because it comes from a structured binding, which older C++
        // standards do not let a lambda capture directly.
        m_Left->AddButton("Shake " + std::to_string(grade),
                          [relay, shake = grade] { relay->event_camerashaker(shake); });
    }
    for (std::string unit : {"Unit01", "Unit02", "Enemy01", "Enemy02"}) {
        Ref<Animator> animator = scene.Find(unit)->FindIn<Animator>();
        m_Right->AddButton(unit + " attacks", [=] { animator->SetTrigger("triggerAttack1"); });
    }
}
