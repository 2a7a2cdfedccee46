/*
 * Runs a short dialogue as a small state machine: the two buttons read `m_nStatus`, and
 * `SetStatus` moves on and redraws texts, buttons and face together. The answer is kept in
 * `Setting_Review`, which counts up to `NEVER_AGAIN`. When the popup goes away it hands over to
 * the next one of its row, if it was opened as part of one.
 */
#include "data/ResManagerMessage.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AppState.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/ServerList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"
#include "state/account/SessionChoices.h"
#include "util/ServerStatus.h"
#include "util/account/MemberInfo.h"
#include "util/event/EventPopups.h"

static const std::string& StorePage() {
    // The configured address wins; the region's own serves when that is empty.
    const std::string& named = UtilFunction::urlAppStore;
    return named.empty() ? UtilFunction::Region_UpgradeUrl() : named;
}

/// Asks whether the player likes the game; then for a rating, or for what is wrong. Who puts the rating off
/// is asked once more, nobody else.
class ZiVuriPopup_Review : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_isNextPopup = Param(data, 0, false);
        // Cleared on showing, whatever the player answers later.
        UserData::m_isShowReviewPopup = false;
        SetStatus(DO_YOU_LIKE_IT);
    }
    void OnDisable() override {
        MenuScene::OnDisable();
        // The exchange clears the flag, so a second disable cannot call for the next popup twice.
        if (std::exchange(m_isNextPopup, false) && !UtilFunction::isShuttingDown())
            NetworkManager::CallbackHandlerNextPopup();
    }

protected:
    // The order is that of the rows in `TEXTS`, which are looked up by this value.
    enum Status { DO_YOU_LIKE_IT, WILL_YOU_RATE, WILL_YOU_WRITE, THANK_YOU };
    static constexpr int NEVER_AGAIN = 2;

    void OnButtonYes() {
        if (m_nStatus == DO_YOU_LIKE_IT) return SetStatus(WILL_YOU_RATE);
        if (m_nStatus == THANK_YOU) return Close();
        // Saved before the page opens, so agreeing is enough; whether a rating or a message
        // follows is not checked.
        PlayerPrefManager::Setting_Review = NEVER_AGAIN;
        if (m_nStatus == WILL_YOU_RATE)
            Device::OpenUrl(StorePage());
        else
            NetworkManager::OpenCustomerCenter();
        SetStatus(THANK_YOU);
    }
    void OnButtonNo() {
        if (m_nStatus == DO_YOU_LIKE_IT) return SetStatus(WILL_YOU_WRITE);
        if (m_nStatus == THANK_YOU) return Close();
        // Putting the rating off turns 0 into 1, and 1 into 2, which is `NEVER_AGAIN`. Declining
        // to write goes to 2 at once.
        PlayerPrefManager::Setting_Review =
            m_nStatus == WILL_YOU_RATE ? PlayerPrefManager::Setting_Review + 1 : NEVER_AGAIN;
        SetStatus(THANK_YOU);
    }

    Ref<Label> m_DescText;
    Ref<Button> m_YesButton, m_NoButton;
    Ref<ZP_Spine_Emotion_new> m_host;

private:
    void SetStatus(Status status) {
        using ResManagerMessage::GetMsg;
        using enum SP_AnimationSetupp;
        // A 0 stands for no text of its own: the yes button is then hidden, and the no button says
        // OK.
        constexpr struct {
            int question, yes, no;
            SP_AnimationSetupp face;
        } TEXTS[] = {{20914, 20915, 20916, Idle},
                     {20920, 20917, 20918, Glad},
                     {20921, 20919, 20918, Sad},
                     {20922, 0, 0, Glad}};
        m_nStatus = status;
        auto [question, yes, no, face] = TEXTS[status];
        m_DescText->SetText(GetMsg(question));
        UtilFunction::SetUI_ActiveSelf(m_YesButton, yes != 0);
        if (yes != 0) UtilFunction::SetUI_ButtonText(m_YesButton, GetMsg(yes));
        // In the last state this is the one button left, and `OnButtonNo` closes the popup there.
        UtilFunction::SetUI_ButtonText(m_NoButton, no != 0 ? GetMsg(no) : GetMsg("System_Ok"));
        m_host->SetFaceMotion(face);
    }

    Status m_nStatus = DO_YOU_LIKE_IT;
    bool m_isNextPopup = false;  // it is one of the row after the login
};

COMPONENT(ZiVuriPopup_Review, MenuScene)
FIELDS(m_DescText, m_YesButton, m_NoButton, m_host)
HANDLERS(OnButtonYes, OnButtonNo)
NEEDS(m_DescText, m_YesButton, m_NoButton, m_host);
