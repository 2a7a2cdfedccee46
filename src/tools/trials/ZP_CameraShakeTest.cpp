/*
 * Builds a panel whose sliders all write into one set of shake values, and whose buttons start
 * shakes from that set. A shake can be a single one that ends by itself, or one that is kept,
 * faded and changed while it runs. OnStart lays out the panel and finds the shaker. OnUpdate then
 * reads the keys, hands changed values to the kept shake, and shows only those buttons that fit
 * whether a shake is kept.
 */
#include "battle/camera/ZP_CameraShakePresets.h"
#include "engine/motion/tweens/Shaker.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/input/Input.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "tools/trials/TrialPanel.h"
#include "tools/trials/TrialText.h"

/// A workbench for shakes of the camera. Shift and Control shake, too; R begins anew.
class ZP_CameraShakeTest : public Trial {
public:
    void OnStart() override;
    void OnUpdate() override;

protected:
    float Magnitude = 1, Roughness = 10, FadeOutTime = 0.5f;  // of the Shift key
    bool UstInstance = true;                                  // lets the Control key shake

private:
    void AddAxes(std::string_view title, glm::vec3& influence);
    void AddKeptShake();
    std::string ListOfShakes() const;

    Ref<Shaker> m_shaker;
    // In order: magnitude, roughness, fade in, fade out, influence on the position, influence on
    // the rotation. The position starts without Z, so the camera is not moved in depth until that
    // slider is raised.
    ShakeInstance m_values{1, 10, 0, 0.5f, {1, 1, 0}, {1, 1, 1}};
    // Set from creation to removal, null otherwise. OnUpdate derives the visible buttons from it.
    Ptr<Shaker::Running> shake;  // the kept one
    bool modValues = false, showList = false;
    Ref<Object> m_create;
    std::vector<Ref<Object>> m_ofKept;
    Ref<Label> m_list;
};

COMPONENT(ZP_CameraShakeTest, Trial) FIELDS(Magnitude, Roughness, FadeOutTime, UstInstance);

void ZP_CameraShakeTest::OnStart() {
    Trial::OnStart();
    m_shaker = GetObject().FindIn<Shaker>();
    m_Left->AddText("카메라 셰이크 테스트");
    AddAxes("--카메라의 포지션 영향값--", m_values.move);
    AddAxes("--카메라의 회전 영향값--", m_values.turn);
    m_Left->AddText("--기타 속성--");
    m_Left->AddSlider("크기(Magnitude):", m_values.magnitude, 0, 10);
    m_Left->AddSlider("거칠기(Roughness):", m_values.roughness, 0, 20);
    m_Left->AddSlider("Fade In:", m_values.fadeIn, 0, 10);
    m_Left->AddSlider("Fade Out:", m_values.fadeOut, 0, 10);

    AddKeptShake();
    m_Right->AddText("한번 흔들기\n자동으로 시작되고 멈추는 Shake 효과를 간단하게 제어 합니다. ");
    // The values are read at the press, so the sliders as they stand then decide the shake.
    m_Right->AddButton("흔들자!", [this] { m_shaker->Shake(m_values); });
    m_Right->AddText("Shake 인스턴스 리스트\n모든 Shake 인스턴스는 활성 상태 동안 저장되고 스택됩니다.");
    m_Right->AddSwitch("리스트 보기", showList);
    m_list = m_Right->AddText("List");
}

void ZP_CameraShakeTest::AddAxes(std::string_view title, glm::vec3& influence) {
    m_Left->AddText(title);
    // `influence` is a reference into m_values, so the sliders work on the member itself. The
    // counter runs along with the names: X is component 0, Y is 1, Z is 2.
    for (int axis = 0; const char* name : {"X", "Y", "Z"}) m_Left->AddSlider(name, influence[axis++], 0, 4);
}

void ZP_CameraShakeTest::AddKeptShake() {
    // Marked as lasting and not to be deleted when inactive, so that after a fade out the same
    // shake can still be faded in.
    auto create = [this] {
        shake = m_shaker->Shake(m_values);
        shake->lasts = true;
        shake->DeleteOnInactive = false;
    };
    // Deletion is allowed again before the fade out begins, and the exchange empties `shake` in
    // the same step, so the panel lets go at once while the shake still dies away.
    auto remove = [this] {
        shake->DeleteOnInactive = true;
        std::exchange(shake, nullptr)->StartFadeOut(m_values.fadeOut);
    };
    m_Right->AddText("--인스턴스 값 저장--\nShake 인스턴스를 저장하고 런타임 속성을 수정할 수 있습니다.");
    m_create = m_Right->AddButton("인스턴스 값 생성", create);
    m_ofKept = {m_Right->AddButton("인스턴스 값 삭제", remove),
                m_Right->AddButton("페이드 아웃", [this] { shake->StartFadeOut(m_values.fadeOut); }),
                m_Right->AddButton("페이드 인", [this] { shake->StartFadeIn(m_values.fadeIn); })};
    m_Right->AddSwitch("인스턴스 값 수정", modValues);
}

std::string ZP_CameraShakeTest::ListOfShakes() const {
    // Indexed by what Now() returns, so the order here must follow that of the states.
    constexpr const char* STATES[] = {"FadingIn", "FadingOut", "Sustained", "Inactive"};
    std::string text;
    for (int number = 1; auto& running : m_shaker->Shakes())
        text += Format(
            "#{0}: Magnitude: {1:0.00}, Roughness: {2:0.00}\n      Position Influence: {3}\n"
            "      Rotation Influence: {4}\n      State: {5}\n- - - - - - - - - - - - - - - - - - - -\n",
            number++, running->shake.magnitude, running->shake.roughness, TextOfPlace(running->shake.move),
            TextOfPlace(running->shake.turn), STATES[running->Now()]);
    return text;
}

void ZP_CameraShakeTest::OnUpdate() {
    // Leaves at once, so nothing below works on a scene that is being reset.
    if (Input::IsKeyPressed(Key::R)) return SSSceneManager::Reset();
    if (Input::IsKeyPressed(Key::SHIFT))
        m_shaker->Shake({Magnitude, Roughness, 0, FadeOutTime, glm::vec3(0.15f), glm::vec3(1)});
    if (UstInstance && Input::IsKeyPressed(Key::CONTROL))
        m_shaker->Shake(ZP_CameraShakePresets::SlashSide_Small);
    // Only magnitude, roughness and the two influences follow the sliders. The fade times stay
    // those the shake already has, while the fade buttons pass the slider times themselves.
    if (shake && modValues)
        shake->shake = {m_values.magnitude,   m_values.roughness, shake->shake.fadeIn,
                        shake->shake.fadeOut, m_values.move,      m_values.turn};
    m_create->SetActive(!shake);
    // These buttons use `shake` without asking whether it is set, so they may be seen only while
    // it is.
    for (auto& button : m_ofKept) button->SetActive(static_cast<bool>(shake));
    m_list->SetText(showList ? ListOfShakes() : "");
}
