// Which notices the player wants: a page of the options, and a popup with the first eight switches.
#include "data/ResManagerMessage.h"
#include "engine/device/Device.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/UiElements.h"
#include "framework/sdk/LPPlugController.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/settings/Region.h"
#include "menus/options/OptionPage.h"
#include "menus/options/PushRules.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/account/Options.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/account/LocalPush.h"

using namespace UtilFunction;

/// One switch; its place in the page's list is its `PushRow`.
class SlotPushSetting : public Choice {
public:
    void MakeList(PushRow row) {
        const OptionData& options = *UserData::sOptionData;
        Show(IsPushOn(options, row));
        // The master switch stays usable; the others can be touched only while PushAll is above 0.
        SetUI_ToggleInteractable(m_toggles.front(), row == PushRow::ALL || options.PushAll > 0);
    }
};
COMPONENT(SlotPushSetting, Choice);

/// Every change goes to the server at once, and holds when it agrees.
class ZiVuriScreen_Option_Push : public OptionPage {
public:
    void OnCreate() override {
        // The place in the list becomes the PushRow, so the list must be in the order of that
        // enum. The row is captured by value because the handler outlives the loop.
        for (int row = 0; row < std::ssize(m_PushSettingList); ++row)
            m_PushSettingList[row]->choose.Add(
                Safe([this, row](int isOn) { OnButtonPush(static_cast<PushRow>(row), isOn); }));
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_Option, &ZiVuriScreen_Option_Push::OnAnswered);
    }

    void ShowRow(PushRow row, bool isShown) {
        SetUI_ActiveSelf(m_PushSettingList[static_cast<int>(row)], isShown);
    }

protected:
    void DrawItem() override {
        // The vibration choice may be unset, so it is checked here, unlike the switches.
        if (m_Vibrate) m_Vibrate->Show(PlayerPrefManager::Setting_Vibrate);
        for (int row = 0; row < std::ssize(m_PushSettingList); ++row)
            m_PushSettingList[row]->MakeList(static_cast<PushRow>(row));
    }

    void OnButtonPush(PushRow row, bool isOn) {
        // The toggle has already moved on the screen. While another packet is under way nothing is
        // sent, and the redraw puts the toggle back to the stored option.
        if (NetworkManager::GetSendingPacket()) return Redraw();
        OptionData wanted = *UserData::sOptionData;
        // The change is made in a copy, so the stored options still hold the old state if the
        // packet can't be sent.
        isPushChange = SwitchPush(wanted, row, isOn, Rows());
        m_switched = {row, isOn};
        if (!NetworkManager::SendPacket_Option(wanted)) Redraw();
    }

    void OnAnswered(int nResult) {
        constexpr int CHANGED = 20254;
        const OptionData& options = *UserData::sOptionData;
        auto switched = std::exchange(m_switched, {});
        // Drawn before the result is looked at, so that a refused switch also goes back to what is
        // stored.
        Redraw();
        if (nResult != 0) return;
        // Empty when the answer belongs to no switch of this page, since other pages send the
        // options too. Rows() keeps the work to the switches this page has: with eight of them,
        // LABYRINTH and FREE_SUMMON are left alone.
        if (switched) (switched->isOn ? PlanReminders : CancelReminders)(switched->row, Rows());
        // Also true when switching off an ordinary row, such as FRIEND, has taken the master
        // switch down with it.
        if (isPushChange) {
            LPPlugController::Instance()->SetAdvertisePolicy(options.PushAll > 0, options.PushNight > 0,
                                                             options.Language == SystemLanguage::Korean);
            SetEndArenaPush();
        } else {
            UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(CHANGED));
        }
        SetFullAPPush();
    }

    void OnButton_Vibrate(int isOn) {
        // Kept on the device, so no packet is sent. The short buzz lets the player feel what was
        // switched on.
        PlayerPrefManager::Setting_Vibrate = isOn;
        if (isOn) Device::Vibrate();
    }

    std::vector<Ref<SlotPushSetting>> m_PushSettingList;
    Ref<Choice> m_Vibrate;

private:
    int Rows() const { return static_cast<int>(m_PushSettingList.size()); }

    struct Switched {
        PushRow row;
        bool isOn;
    };
    bool isPushChange = false;           // what was asked for last changes the player's consent
    std::optional<Switched> m_switched;  // what was asked for last
};
COMPONENT(ZiVuriScreen_Option_Push, OptionPage)
FIELDS(m_PushSettingList, m_Vibrate) HANDLERS(OnButton_Vibrate);

class ZiVuriPopup_Push : public MenuScene {
protected:
    void Draw() override {
        // Hiding a row leaves it in the list, so Rows() still counts it and the master switch
        // still sets its option.
        bool isKorea = Region_Server() == "kr";
        m_page->ShowRow(PushRow::NIGHT, isKorea);
        m_page->ShowRow(PushRow::GUILD_WAR, isKorea || Tuning("c_lock_guild_war") == 0);
    }

    Ref<ZiVuriScreen_Option_Push> m_page;
};
COMPONENT(ZiVuriPopup_Push, MenuScene) FIELDS(m_page) NEEDS(m_page);
