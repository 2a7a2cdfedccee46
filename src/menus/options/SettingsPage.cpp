/*
 * Shows the player's settings and carries out changes to them. Those of the device are written to
 * the stored preferences by the handlers and mostly applied on the spot. Language and time zone
 * belong to the account: they go out as packets, and the labels follow when the reply asks for a
 * redraw. The screen for the menus builds on the same page and adds the voice pack.
 */
#include "menus/options/SettingsPage.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/Application.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "framework/time/ServerTime.h"
#include "framework/values/Callback.h"
#include "net/Tuning.h"
#include "net/requests/account/AccountRequests.h"
#include "net/requests/account/Options.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "ui/canvas/UISettingLogic.h"
#include "ui/overlays/UITouchEffect.h"
#include "ui/popups/Ask.h"
#include "util/ServerStatus.h"

using namespace PlayerPrefManager;
using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SettingsPage, OptionPage)
FIELDS(m_BGMSlider, m_EFXSlider, m_VoiceSlider, m_Quality, m_FrameRate, m_SleepMode_Type, m_SleepMode_Time,
       m_RaidAni_Type, m_TimeZone, m_Language)
HANDLERS(OnSlider_BGM, OnSlider_EFX, OnSlider_Voice, OnButton_Quality, OnButton_FrameRate,
         OnButton_SleepMode_Type, OnButton_SleepMode_Time, OnButton_RaidAni_Type, OnButton_Language,
         OnButton_TimeZone, OnButton_Push, OnButton_Resign)
NEEDS(m_BGMSlider, m_EFXSlider, m_VoiceSlider, m_Quality, m_FrameRate, m_SleepMode_Type, m_SleepMode_Time,
      m_RaidAni_Type);

void SettingsPage::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    // Redraw takes no result, so a refusal leads to the same drawing from the stored options.
    OnReply(this, {IC_Option, IC_ChangeLanguage}, &OptionPage::Redraw);
}

std::string SettingsPage::TimeZoneText(int secondsAheadOfGmt) {
    // A negative number brings its own sign and zero has none, so only the positive case adds a
    // plus: 32400 gives "GMT +9", -18000 gives "GMT -5" and 0 gives "GMT 0".
    return Format(secondsAheadOfGmt >= 1 ? "GMT +{0}" : "GMT {0}", secondsAheadOfGmt / AN_HOUR);
}

std::string SettingsPage::LanguageText(int language) {
    constexpr int FIRST_NAME = 20270;
    // The place in this list is added to FIRST_NAME, so the order must match that of the message
    // ids: German stands at 7 and reads 20277. A name put in the middle would shift those after
    // it.
    constexpr std::string_view NAMED[] = {
        "English", "Korean",   "Japanese", "ChineseSimplified", "ChineseTraditional",
        "French",  "Estonian", "German",   "Italian",           "Turkish",
        "Russian", "Danish",   "Dutch",    "Norwegian",         "Portuguese",
        "Swedish", "Polish"};
    std::string_view name = SystemLanguageName(language);
    auto named = std::ranges::find(NAMED, name);
    // A language that is not in the list appears under its plain system name.
    return named == std::end(NAMED) ? std::string(name)
                                    : GetMsg(FIRST_NAME + static_cast<int>(named - NAMED));
}

void SettingsPage::DrawItem() {
    constexpr int MINUTES = 21646, IDLE_MINUTES[] = {1, 3, 10, 30};
    SetUI_Text(m_TimeZone, TimeZoneText(UserData::sOptionData->TimeZoneOffset));
    SetUI_Text(m_Language, LanguageText(UserData::sOptionData->Language));
    m_BGMSlider->SetValue(Setting_SoundBGM);
    m_EFXSlider->SetValue(Setting_SoundEFX);
    m_VoiceSlider->SetValue(Setting_SoundVoice);
    m_Quality->Show(Setting_GraphicQuality);
    m_FrameRate->Show(Setting_FrameRate);
    m_RaidAni_Type->Show(Setting_RaidAni_Type);

    bool savesPower = Tuning("c_power_saving_mode_on") >= 1;
    SetUI_ActiveSelf(m_SleepMode_Type, savesPower);
    // The idle time makes sense only with power saving offered and switched on, so it needs both
    // conditions. Its value and texts are set even while it is hidden.
    SetUI_ActiveSelf(m_SleepMode_Time, savesPower && Setting_SleepMode_Type > 0);
    m_SleepMode_Type->Show(Setting_SleepMode_Type);
    m_SleepMode_Time->Show(Setting_SleepMode_Time);
    for (size_t i = 0; i < std::size(IDLE_MINUTES); ++i)
        for (auto& text : m_SleepMode_Time->Toggles().at(i)->GetObject().FindAllIn<Label>())
            text->SetText(GetMsg(MINUTES, {IDLE_MINUTES[i]}));
}

// Sound

static void SetVolume(FloatSetting& setting, float volume) {
    // Keeps a slider that reports the value already stored, as it may when DrawItem sets it, from
    // storing and applying it again.
    if (setting == volume) return;
    setting = volume;
    // The three volumes are read back from the settings, so the new one must be stored before this
    // call.
    UISettingLogic::SetSoundVolume(Setting_SoundBGM, Setting_SoundEFX, Setting_SoundVoice);
}

void SettingsPage::OnSlider_BGM(float volume) {
    SetVolume(Setting_SoundBGM, volume);
}

void SettingsPage::OnSlider_EFX(float volume) {
    SetVolume(Setting_SoundEFX, volume);
}

void SettingsPage::OnSlider_Voice(float volume) {
    SetVolume(Setting_SoundVoice, volume);
}

// Picture and power

void SettingsPage::OnButton_Quality(int level) {
    Setting_GraphicQuality = level;
    UISettingLogic::ApplyGraphicQuaility();
    // This page can be open over a battle as well as in the menus, so the shader step is told
    // whether ZiVuriPlay02 is in a scene stack.
    UISettingLogic::ApplyShaderLOD(SSSceneManager::IsSceneInAnyStack("ZiVuriPlay02"));
}

void SettingsPage::OnButton_FrameRate(int choice) {
    Setting_FrameRate = choice;
    UISettingLogic::ApplyFrameRate();
}

void SettingsPage::OnButton_SleepMode_Type(int type) {
    Setting_SleepMode_Type = type;
    UITouchEffect::Set_SleepMode();
    // The choice of idle time appears or goes with the type, which DrawItem decides.
    Redraw();
}

void SettingsPage::OnButton_SleepMode_Time(int choice) {
    Setting_SleepMode_Time = choice;
    UITouchEffect::Set_SleepMode();
}

void SettingsPage::OnButton_RaidAni_Type(int type) {
    // Stored only; nothing has to be applied here.
    Setting_RaidAni_Type = type;
}

// The account

void SettingsPage::OnButton_Language() {
    auto chosen = CallbackOf<int>([](int language) {
        // Picking the language already in use sends nothing. Otherwise the label waits for the
        // reply.
        if (language != UserData::sOptionData->Language) NetworkManager::SendPacket_ChangeLanguage(language);
    });
    SSSceneManager::PopUp("ZiVuriPopup_Language", List{UserData::sOptionData->Language, chosen});
}

void SettingsPage::OnButton_TimeZone() {
    constexpr int TAKE_THAT_OF_THE_DEVICE = 20379;
    Ask(this, GetMsg(TAKE_THAT_OF_THE_DEVICE), [] {
        // The packet carries the options as a whole, so a copy of the present ones keeps the push
        // switches and the rest as they are.
        OptionData wanted = *UserData::sOptionData;
        // The offset is asked for a given moment, because summer time can change it within the
        // same zone.
        wanted.TimeZoneOffset = static_cast<int>(Clock::LocalOffset(GetNowGmTimeSecond()));
        NetworkManager::SendPacket_Option(wanted);
    });
}

void SettingsPage::OnButton_Push() {
    SSSceneManager::PopUp("ZiVuriPopup_Push");
}

void SettingsPage::OnButton_Resign() {
    SSSceneManager::PopUp("ZiVuriPopup_Resign");
}

/// In the menus the player may also think again about the Japanese voices.
class ZiVuriScreen_Option_Setting : public SettingsPage {
protected:
    static constexpr char VOICE_PACK_KEY[] = "Setting_VoicePack_0";

    void DrawItem() override {
        SettingsPage::DrawItem();
        std::string pack = UserPrefs::PreGetString(VOICE_PACK_KEY);
        // With no choice stored, the region decides. The result completes the message key, as in
        // "System_VoicePack_jp".
        if (pack.empty()) pack = IsRegion_VoicePack ? "jp" : "none";
        SetUI_ActiveSelf(m_VoicePackPanel, Region_Server() != "kr");
        SetUI_ButtonText(m_VoicePackButton, GetMsg("System_VoicePack_" + pack));
        // Where the region has the voice pack by itself there is nothing to think over, so the
        // button is shown but can't be pressed.
        SetUI_ButtonInteractable(m_VoicePackButton, !IsRegion_VoicePack);
    }

    /// The next start asks anew.
    void OnButton_VoicePack() {
        constexpr int RESTART_FOR_VOICES = 22460;
        Ask(this, GetMsg(RESTART_FOR_VOICES), [] {
            // The key has to go before the restart, since the new start must already find it
            // missing.
            UserPrefs::PreDeleteKey(VOICE_PACK_KEY);
            GameReStart(true);
        });
    }

    Ref<Object> m_VoicePackPanel;
    Ref<Button> m_VoicePackButton;
};
COMPONENT(ZiVuriScreen_Option_Setting, SettingsPage)
FIELDS(m_VoicePackPanel, m_VoicePackButton) HANDLERS(OnButton_VoicePack);
