#pragma once
#include "menus/options/OptionPage.h"

class Label;
class Slider;

/// What the settings have both in the menus and in a battle. A change is stored and applied at once.
class SettingsPage : public OptionPage {
public:
    void OnCreate() override;

    static std::string TimeZoneText(int secondsAheadOfGmt);
    static std::string LanguageText(int language);

protected:
    void DrawItem() override;

    void OnSlider_BGM(float volume);
    void OnSlider_EFX(float volume);
    void OnSlider_Voice(float volume);
    void OnButton_Quality(int level);
    void OnButton_FrameRate(int choice);
    void OnButton_SleepMode_Type(int type);
    void OnButton_SleepMode_Time(int choice);
    void OnButton_RaidAni_Type(int type);
    void OnButton_Language();
    void OnButton_TimeZone();
    void OnButton_Push();
    void OnButton_Resign();

    Ref<Slider> m_BGMSlider, m_EFXSlider, m_VoiceSlider;
    Ref<Choice> m_Quality, m_FrameRate, m_SleepMode_Type, m_SleepMode_Time, m_RaidAni_Type;
    Ref<Label> m_TimeZone, m_Language;
};
