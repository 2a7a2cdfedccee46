#pragma once
#include "engine/motion/Particles.h"
#include "engine/motion/tweens/Shaker.h"
#include "engine/screen/Label.h"
#include "tools/BoardPageUnit.h"

/// A board as battles have it: two units walk up to each other, one strikes, the other falls. It writes down
/// what happens and when. The field that is touched lights up.
class BoardPage : public Component, public ClickHandler {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnClick(const Pointer& pointer) override;

    const std::string& Happened() const { return m_happened; }

protected:
    void OnAgain();
    void OnStruck();
    void OnSparksEnded();

    Ref<Object> m_Fields, m_Touched;
    Ref<BoardPageUnit> m_Attacker, m_Defender;
    Ref<Particles> m_Sparks;
    Ref<Shaker> m_Rig;
    Ref<Label> m_Story;

private:
    void MakeFields();
    Routine Fight();
    void Tell(std::string_view what);

    std::string m_happened;
    double m_since = 0;
};
