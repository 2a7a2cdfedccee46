#pragma once
#include "menus/shared/MenuScene.h"
#include "state/guild/GuildData.h"

class DropDownList;
class Image;
class InputField;
class Label;
class PriceButton;

/// Founds a guild, or changes the settings of the player's. It is opened with one of its two modes.
class ZiVuriPopup_Guild_Create : public MenuScene {
public:
    static constexpr int CREATE = 0, CHANGE = 1;

    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonSelectIcon();
    void OnButtonOk();

    Ref<InputField> m_nGuildNameInputField, m_nGuildDescInputField;
    Ref<Label> title, m_nGuildNameLength, m_nGuildDescLength, m_nOptionGuildNameText;
    Ref<PriceButton> CreateButton;
    Ref<Object> m_nOptionGuildNamePanel, ChangeButton;
    Ref<DropDownList> dropDownList;  // its places are the join types
    Ref<Image> GuildMarkImage;

private:
    void AskToFound(const std::string& name, const std::string& message);
    void OnFounded();

    bool m_isChange = false;
    Ptr<GuildData> m_CreateGuildData;  // the popup of emblems writes into it
};
