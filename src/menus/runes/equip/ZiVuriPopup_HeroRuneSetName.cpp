/*
 * Lets the player type a title for one hero's runes and sends it to the server. OnSet puts the
 * present title in the field and the usual one in the placeholder, and UpdateContentField keeps
 * the length beside them. OnOkButton cleans and checks the text before sending, and the reply
 * closes the popup.
 */
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "menus/shared/MenuScene.h"
#include "net/requests/item/RuneEquip.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/ForbiddenWords.h"

using enum PacketProtocol::EINTERCLIENT;

/// Gives a hero's runes a title. Opened with List{hero's serial, the present title, the usual one}.
class ZiVuriPopup_HeroRuneSetName : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        OnReply(this, IC_HeroRuneSetChangeTitle, &MenuScene::Close);
        m_nHeroHSN = Param(data, 0, 0);
        m_ContentInputField->SetText(Param<std::string>(data, 1));
        m_ContentPlaceholder->SetText(Param<std::string>(data, 2));
        // Drawn once by hand, so that the counter already fits the title that the popup opens
        // with.
        UpdateContentField();
    }

protected:
    void UpdateContentField() {
        // Counts UTF-16 units, not characters: one letter and one emoji beyond the basic plane,
        // with a limit of 20, give "3/20".
        m_ContentLength->SetText(
            Format("{0}/{1}", Utf16Length(m_ContentInputField->GetText()), m_ContentInputField->Limit()));
    }

    void OnOkButton() {
        if (m_nHeroHSN < 1 || CheckSceneWaitKey()) return;
        std::string title = m_ContentInputField->GetText();
        // A title of nothing but blanks goes out as an empty one.
        if (Trim(title).empty()) title.clear();
        // A refused title sends no request, so no reply closes the popup and the player can edit
        // the text.
        if (!RefusesForbiddenWord(title))
            NetworkManager::SendPacket_HeroRuneSetChangeTitle(m_nHeroHSN, title);
    }

    Ref<InputField> m_ContentInputField;
    Ref<Label> m_ContentLength, m_ContentPlaceholder;

private:
    int m_nHeroHSN = 0;
};

COMPONENT(ZiVuriPopup_HeroRuneSetName, MenuScene)
FIELDS(m_ContentInputField, m_ContentLength, m_ContentPlaceholder)
HANDLERS(UpdateContentField, OnOkButton) NEEDS(m_ContentInputField, m_ContentLength, m_ContentPlaceholder);
