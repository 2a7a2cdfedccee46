#pragma once
#include "menus/guild/GuildScene.h"

class Button;
class GuildReportList;
class InputField;
class Label;

/// A page with a list of the guild's people, and those of the officers' buttons that its scene gives it.
class ZiVuriScreen_Guild_ReportPage : public GuildPage {
public:
    void UpdateReportPage() { MarkDue(); }

protected:
    void Draw() override;
    void OnClickInviteFind();
    void OnClickGuildMaster();
    void OnClickGuildOption();
    void OnClickButtonAllCancelHandler();

    Ref<GuildReportList> guildReportList;
    Ref<InputField> uiFrind_InputField;
    Ref<Label> uiGuild_Count;
    Ref<Button> uiButton_GuildMaster, uiButton_GuildOption, uiButtonAllCancel;
};
