// The settings within a battle: how its automatic play fights, and those of the device.
#include <ranges>

#include "battle/field/GameManager.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/AppState.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/options/SettingsPage.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

class ZiVuriPopup_IngameSetting : public OptionTabs {
protected:
    // The wish for a tab is used up by opening on it, so later draws leave the player's tab alone.
    void Draw() override { OpenOn(ScreenChoices::m_SelectIngameSettingTabMenu); }
};
COMPONENT(ZiVuriPopup_IngameSetting, OptionTabs);

/// Whom the automatic play attacks first, and below which health it heals. Both are saved when the page goes.
class ZiVuriPopup_IngameSetting_Ingame : public OptionPage {
public:
    void OnDisable() override;

protected:
    void DrawItem() override;
    void OnButtonTarget();
    void OnButtonReset();
    void OnSliderHP() { SetUI_Text(m_PercentText, Format("{0}%", Percent())); }
    // The two buttons move the slider by one point and leave the percent text to OnSliderHP.
    void OnButton_plusHP() { m_HPSlider->SetValue(m_HPSlider->GetValue() + 1); }
    void OnButton_minusHP() { m_HPSlider->SetValue(m_HPSlider->GetValue() - 1); }

    Ref<Slider> m_HPSlider;
    Ref<Label> m_PercentText, m_TargetText, m_ModeText;
    Ref<Choice> m_3Set_Panel, m_4Set_Panel;  // four choices, and the five of a boss raid

private:
    // Cuts off the fraction, so 74.9 counts as 74, both in the text and in what is saved.
    int Percent() const { return static_cast<int>(m_HPSlider->GetValue()); }

    // Null before the first draw and again after the page has gone, which OnDisable uses to tell
    // whether there is anything to save.
    Ref<Choice> m_targets;  // one of the two, once it is drawn
};
COMPONENT(ZiVuriPopup_IngameSetting_Ingame, OptionPage)
FIELDS(m_HPSlider, m_PercentText, m_TargetText, m_ModeText, m_3Set_Panel, m_4Set_Panel)
HANDLERS(OnButtonTarget, OnButtonReset, OnSliderHP, OnButton_plusHP, OnButton_minusHP)
NEEDS(m_HPSlider, m_3Set_Panel, m_4Set_Panel);

void ZiVuriPopup_IngameSetting_Ingame::DrawItem() {
    // The first two targets stay open to the player in battles against other players; those from
    // index 2 on are greyed out there.
    constexpr int FIRST_ABOUT_BOSSES = 2;
    const auto& choice = *PreLocalStatus::g_SelectStageInfo;
    auto area = choice.tableStageBase ? FindRowOf<DataStage_AreaBase>(choice.tableStageBase->excelData.area)
                                      : nullptr;
    auto is = [&](AreaModeType mode) { return area && area->eAreaModeType == mode; };

    // Without a stage or its area this falls to the panel of four.
    m_targets = is(AreaModeType::BossRaidDungeon) ? m_4Set_Panel : m_3Set_Panel;
    for (auto& panel : {m_3Set_Panel, m_4Set_Panel}) SetUI_ActiveSelf(panel, panel == m_targets);
    // A stored target that this panel doesn't have leaves its toggles as they are.
    m_targets->Show(choice.GetIngameSetting_Target());
    if (is(AreaModeType::PVPDungeon) || is(AreaModeType::Guild_PVP_Dungeon))
        for (auto& toggle : m_targets->Toggles() | std::views::drop(FIRST_ABOUT_BOSSES))
            SetUI_ToggleInteractable(toggle, false);
    m_HPSlider->SetValue(static_cast<float>(choice.GetIngameSetting_UseSkillHPPecent()));
    SetUI_Text(m_ModeText, choice.GetIngameSettingAreaName());
    // Show raises no choose event, so the target text must be written here. The percent is written
    // as well, in case the slider already had that value and reports no change.
    OnButtonTarget();
    OnSliderHP();
}

void ZiVuriPopup_IngameSetting_Ingame::OnButtonTarget() {
    // The chosen index goes straight into the table without a check, so each panel may have no
    // more toggles than its table has entries. The two differ from index 3 on: 22141 in the panel
    // of four, 22447 in that of a raid.
    constexpr int TEXTS[] = {22139, 25096, 22140, 22141}, RAID_TEXTS[] = {22139, 25096, 22140, 22447, 22446};
    SetUI_Text(m_TargetText, GetMsg((m_targets == m_4Set_Panel ? RAID_TEXTS : TEXTS)[m_targets->Chosen()]));
}

void ZiVuriPopup_IngameSetting_Ingame::OnButtonReset() {
    constexpr float USUAL_PERCENT = 75;
    // Changes just the controls; the values are saved with the others when the page goes.
    m_targets->Show(0);
    m_HPSlider->SetValue(USUAL_PERCENT);
    OnButtonTarget();
}

void ZiVuriPopup_IngameSetting_Ingame::OnDisable() {
    // Drawing waits for the late update, so a page that goes before it has no chosen panel, and
    // saving then would have nothing to read.
    if (!m_targets || isShuttingDown()) return;
    PreLocalStatus::g_SelectStageInfo->SaveIngameSetting(m_targets->Chosen(), Percent());
    m_targets = nullptr;
    // Comes after the save, so that a reload reads the new values. The popup can also be open with
    // no battle running, and then there is nothing to reload.
    if (GameManager::GetInstance()) g_Screen->ReloadAutoInfo(true);
}

/// The settings of the menus, with the camera and the vibration.
class ZiVuriPopup_IngameSetting_Setting : public SettingsPage {
protected:
    struct CameraChoice {
        StageGameCameraMovingType type;
        int toast;
    };
    // The order is that of the toggles, since the index is used both ways: Only_CutScene shows
    // toggle 2, and choosing toggle 2 sets Only_CutScene and the toast 21966.
    static constexpr CameraChoice CAMERAS[] = {{StageGameCameraMovingType::None, 21965},
                                               {StageGameCameraMovingType::All_Moving, 21964},
                                               {StageGameCameraMovingType::Only_CutScene, 21966}};

    void DrawItem() override {
        SettingsPage::DrawItem();
        m_Vibrate->Show(PlayerPrefManager::Setting_Vibrate);
        if (auto game = GameManager::GetInstance())
            m_cameraMoving->Show(static_cast<int>(
                std::ranges::find(CAMERAS, game->m_eCameraMoving, &CameraChoice::type) - CAMERAS));
    }

    void OnButton_Vibrate(int isOn) {
        PlayerPrefManager::Setting_Vibrate = isOn;
        if (isOn) Device::Vibrate();
    }

    void OnButton_CameraMoving(int choice) {
        auto game = GameManager::GetInstance();
        // The camera can be changed only between the start and the end of a battle. Otherwise the
        // redraw shows the camera of the game again, if there is one.
        if (!game || !game->m_bGameStart || game->m_bGameOver) return Redraw();
        // Written both to the running game and to the player's saved choice before the battle is
        // told to update its camera.
        UserData::m_eSaveIngameCameraMoving = game->m_eCameraMoving = CAMERAS[choice].type;
        UIToastMsg::ShowAtAnySpeed(GetMsg(CAMERAS[choice].toast));
        BattleOptions::UpdateIngameCameraMoving();
    }

    Ref<Choice> m_cameraMoving, m_Vibrate;
};
COMPONENT(ZiVuriPopup_IngameSetting_Setting, SettingsPage)
FIELDS(m_cameraMoving, m_Vibrate)
HANDLERS(OnButton_Vibrate, OnButton_CameraMoving)
NEEDS(m_cameraMoving, m_Vibrate);
