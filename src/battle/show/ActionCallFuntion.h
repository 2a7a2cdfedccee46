#pragma once
#include "engine/objects/Component.h"

class PlayerBase;

/// An effect that belongs to a model, and that its clips switch.
struct UnitFXs : Record {
    enum FXsLoops { oneShot, loop };

    bool _openStart = false;  // shown from the beginning
    int _fxLoop = oneShot;
    float vfxTime = 0;    // seconds that a single shot lasts
    std::string _vfxObj;  // its name below the model
};

/// On the model of a unit: what its clips call by name.
class ActionCallFuntion : public Component {
public:
    void OnCreate() override;

    void event_startattack();            // the blow lands
    void event_camerashaker(int grade);  // from 101 to 105
    void event_Sound(const std::string& sound);
    void CallUnitVfx(int index);
    void deActiveUnitVfx(int index);
    void CallActionEvent(int) {}  // older clips raise it; nothing follows from it

protected:
    std::vector<Ptr<UnitFXs>> unitVFX;

private:
    Ref<Object> Effect(int index);
    Ref<PlayerBase> Unit() const;
};
