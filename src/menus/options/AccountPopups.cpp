// The small popups about the account. Those that send a request do not wait for its reply.
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/Application.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "menus/options/OptionPage.h"
#include "net/requests/account/AccountRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// As long as the field is: a password must be typed alike where it is set and where it is asked for.
static void KeepLettersAndDigits(InputField& field) {
    std::string text = field.GetText();
    if (std::erase_if(text, [](unsigned char c) { return c > 127 || !std::isalnum(c); }) > 0)
        field.SetText(text);
}

/// Sets the password with which the account moves to another device.
class ZiVuriPopup_InputPassword : public MenuScene {
protected:
    void Draw() override {
        SetUI_Text(m_IdInputField, Format("{0}", UserData::sCharacterData->USN));
        SetUI_ButtonInteractable(m_OkButton, AreLongEnough());
    }

    void OnChange() {
        KeepLettersAndDigits(*m_PasswordInputField);
        KeepLettersAndDigits(*m_RemindPasswordInputField);
        Redraw();
    }

    void OnButtonOk() {
        constexpr int THEY_DIFFER = 21852;
        if (!AreLongEnough() || CheckSceneWaitKey()) return;
        if (m_PasswordInputField->GetText() != m_RemindPasswordInputField->GetText())
            return Tell(GetMsg(THEY_DIFFER));
        NetworkManager::SendPacket_ChangePassword(m_PasswordInputField->GetText());
        Close();
    }

    bool AreLongEnough() const {
        constexpr size_t SHORTEST = 8;
        return m_PasswordInputField->GetText().size() >= SHORTEST &&
               m_RemindPasswordInputField->GetText().size() >= SHORTEST;
    }

    Ref<Label> m_IdInputField;
    Ref<InputField> m_PasswordInputField, m_RemindPasswordInputField;
    Ref<Button> m_OkButton;
};
COMPONENT(ZiVuriPopup_InputPassword, MenuScene)
FIELDS(m_IdInputField, m_PasswordInputField, m_RemindPasswordInputField, m_OkButton)
HANDLERS(OnChange, OnButtonOk)
NEEDS(m_PasswordInputField, m_RemindPasswordInputField);

/// Deletes the account, once the player has typed the word for it.
class ZiVuriPopup_Resign : public MenuScene {
protected:
    static std::string Word() { return GetMsg(20717); }
    bool IsConfirmed() const { return Upper(m_InputField->GetText()) == Upper(Word()); }

    void Draw() override {
        SetUI_Text(m_Request, GetMsg("Options_TypeToResign", {Word()}));
        SetUI_ButtonInteractable(m_OkButton, IsConfirmed());
    }

    void OnButtonOk() {
        if (!IsConfirmed() || CheckSceneWaitKey()) return;
        NetworkManager::SendPacket_Resign();
        Close();
    }

    Ref<Label> m_Request;
    Ref<InputField> m_InputField;
    Ref<Button> m_OkButton;
};
COMPONENT(ZiVuriPopup_Resign, MenuScene)
FIELDS(m_Request, m_InputField, m_OkButton) HANDLERS(OnButtonOk) NEEDS(m_InputField);

/// Brings an account to this device, by its number and its password. It stays until the server has agreed, so
/// that a slip can be mended.
class ZiVuriPopup_ChangeDevice : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_ChangeDevice, &ZiVuriPopup_ChangeDevice::Close);
    }

protected:
    void Draw() override { SetUI_ButtonInteractable(m_OkButton, IsFilled()); }

    void OnChange() {
        KeepLettersAndDigits(*m_PasswordInputField);
        Redraw();
    }

    void OnButtonOk() {
        constexpr int NO_SUCH_ACCOUNT = 50037;
        if (!IsFilled() || CheckSceneWaitKey()) return;
        std::optional<int> usn = ParseInt(m_USNInputField->GetText());
        if (!usn) return Tell(GetMsg("System_Login_denied_Msg"));
        if (*usn == 0) return Tell(GetMsg(NO_SUCH_ACCOUNT));
        NetworkManager::SendPacket_ChangeDevice(*usn, m_PasswordInputField->GetText());
    }

    bool IsFilled() const {
        return !m_USNInputField->GetText().empty() && !m_PasswordInputField->GetText().empty();
    }

    Ref<InputField> m_USNInputField, m_PasswordInputField;
    Ref<Button> m_OkButton;
};
COMPONENT(ZiVuriPopup_ChangeDevice, MenuScene)
FIELDS(m_USNInputField, m_PasswordInputField, m_OkButton)
HANDLERS(OnChange, OnButtonOk)
NEEDS(m_USNInputField, m_PasswordInputField);

/// Moves to the servers of another region, for which the game begins anew.
class ZiVuriPopup_Option_RegionServer : public MenuScene {
protected:
    static constexpr const char* REGIONS[] = {"jp", "tw", "gl"};  // as its toggles stand

    void Draw() override {
        m_Regions->Show(0);
        m_Regions->Show(static_cast<int>(std::ranges::find(REGIONS, Region_Server()) - REGIONS));
    }

    void OnButtonOk() {
        std::string sRegionServer = REGIONS[m_Regions->Chosen()];
        if (sRegionServer == Region_Server()) return Close();
        Ask(this, GetMsg("System_Server_Select_Popup_Text_10"), [sRegionServer] {
            Set_Region_Server(sRegionServer);
            GameReStart(true);
        });
    }

    Ref<Choice> m_Regions;
};
COMPONENT(ZiVuriPopup_Option_RegionServer, MenuScene) FIELDS(m_Regions) HANDLERS(OnButtonOk) NEEDS(m_Regions);
