#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;

/// The device's network, time and battery, for a battle hides its own bar.
class UIBattery : public Component {
public:
    void OnUpdate() override;

protected:
    Ref<Image> batteryFrameImg, batteryGaugeImg, batteryStateImg, internetStateImg;
    Ref<Label> batteryLevelText, blackTimeText;

private:
    void Draw();

    double m_nextLook = 0;  // real seconds
};
