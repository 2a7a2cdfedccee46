/*
 * Lets the player write a comment on a hero or replace the earlier one. OnSet fills the field and
 * words the labels for either case, and OnChange keeps the button in step with the text.
 * OnOkButton tests the text, asks before a replacement and ends in SendComment, which sends once
 * and closes.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Split.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "state/account/SystemLanguage.h"
#include "state/hero/HeroStatsData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ForbiddenWords.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The player's one comment on a hero. Opened with it as the server has it; without a serial there is none
/// yet.
class ZiVuriPopup_HeroStatsMessageWrite : public MenuScene {
public:
    void OnSet(const Value& data) override {
        constexpr int WRITE = 20751, CHANGE = 20752, BE_KIND = 21002;
        MenuScene::OnSet(data);
        m_MailData = Param(data, 0, New<HeroStatsMessageData>());
        // Cleared at each opening, or a popup that is opened a second time could not send.
        m_isSent = false;
        m_MailContent->SetText(Exists() ? m_MailData->sContents : "");
        SetUI_Text(ButtonText, GetMsg(Exists() ? CHANGE : WRITE));
        SetUI_Text(WarnningText, GetMsg(Exists() ? REALLY_REPLACE : BE_KIND));
        SetUI_ActiveSelf(LikePanel, Exists());
        SetUI_Text(LikeCountText, std::to_string(m_MailData->nLikeCount));
        // Called by hand so that the button fits the starting text: an empty or unchanged comment
        // leaves it disabled.
        OnChange();
    }

    void OnChange() { SetUI_ButtonInteractable(m_OkButton, IsNew()); }

    void OnOkButton() {
        // The forbidden words are checked only for text that could be sent at all, as the first
        // test ends the condition.
        if (!IsNew() || RefusesForbiddenWord(m_MailContent->GetText())) return;
        Exists() ? Ask(this, GetMsg(REALLY_REPLACE), [this] { SendComment(); }) : SendComment();
    }

    Ref<InputField> m_MailContent;
    Ref<Button> m_OkButton;
    Ref<Label> ButtonText, LikeCountText, WarnningText;
    Ref<Object> LikePanel;

private:
    static constexpr int REALLY_REPLACE = 20753;

    bool Exists() const { return m_MailData->nSN > 0; }
    bool IsNew() const {
        const std::string& text = m_MailContent->GetText();
        // Blanks alone do not count, and neither does the unchanged old text. The comparison is
        // untrimmed, so "Good " after "Good" is new.
        return !Trim(text).empty() && !(Exists() && text == m_MailData->sContents);
    }

    void SendComment() {
        // exchange returns the old value while setting the flag, so a second call leaves before it
        // can send another packet.
        if (std::exchange(m_isSent, true)) return;
        NetworkManager::SendPacket_HeroStatsMessageWrite(
            m_MailData->nHeroID, LanguageCode(PlayerPrefManager::Setting_Language.Get()),
            m_MailContent->GetText());
        Close();
    }

    // Never null, so Exists and IsNew also work before OnSet.
    Ptr<HeroStatsMessageData> m_MailData = New<HeroStatsMessageData>();
    bool m_isSent = false;
};

COMPONENT(ZiVuriPopup_HeroStatsMessageWrite, MenuScene)
FIELDS(m_MailContent, m_OkButton, ButtonText, LikeCountText, WarnningText, LikePanel)
HANDLERS(OnChange, OnOkButton) NEEDS(m_MailContent);
