/*
 * Shows the battery, the network and the local time of the device. OnUpdate runs on each frame but
 * lets Draw through about once a second, and Draw then reads the state afresh and sets all the
 * elements.
 */
#include "battle/hud/panels/UIBattery.h"

#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"

COMPONENT(UIBattery, Component)
FIELDS(batteryFrameImg, batteryGaugeImg, batteryStateImg, internetStateImg, batteryLevelText, blackTimeText)
NEEDS(batteryFrameImg, batteryGaugeImg, batteryStateImg, internetStateImg, batteryLevelText, blackTimeText);

void UIBattery::OnUpdate() {
    // Real time is used, so the pace does not depend on the speed of the game. As m_nextLook
    // starts at 0, the first update draws at once.
    if (Clock::RealTime() < m_nextLook) return;
    m_nextLook = Clock::RealTime() + 1;
    Draw();
}

void UIBattery::Draw() {
    using UtilFunction::SetUI_ImageEnabled;
    const Device::Facts& device = Device::Now();
    // The charge is a share of 1, so 0.1 is 10% and already counts as low.
    bool isLow = device.battery <= 0.1f;
    bool charges = device.charge == Device::Charge::CHARGING || device.charge == Device::Charge::FULL;
    Color color = isLow ? Color{1, 0, 0, 1} : Color();
    batteryLevelText->SetText(Format("{0}%", ToInt(device.battery * 100)));
    batteryFrameImg->SetColor(color);
    batteryGaugeImg->SetColor(color);
    batteryGaugeImg->SetAmount(device.battery);
    // Charging goes before the warning: a low battery on the charger shows the charging sign,
    // though the frame and gauge stay red.
    SetUI_ImageEnabled(batteryStateImg, ResManager::GetResSprite(charges ? "Hud_Charging"
                                                                 : isLow ? "Sign_Warning"
                                                                         : ""));
    SetUI_ImageEnabled(internetStateImg,
                       ResManager::GetResSprite(device.network == Device::Network::WIFI     ? "Hud_Wifi"
                                                : device.network == Device::Network::MOBILE ? "Hud_Mobile"
                                                                                            : ""));
    int64_t now = Clock::DeviceTime() / 1000;
    // Minutes since local midnight: 785 gives "13:05". The offset is added in seconds, before the
    // division.
    auto minute = static_cast<int>((now + Clock::LocalOffset(now)) / 60 % (24 * 60));
    blackTimeText->SetText(Format("{0:D2}:{1:D2}", minute / 60, minute % 60));
}
