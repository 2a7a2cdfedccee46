/*
 * Shows whether the automatic search for a war is on and lets officers ask for the opposite. Draw
 * reads the state from the shared guild data, and a click only sends a request, so the button
 * doesn't change before that data does.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "net/requests/guild/GuildWarRequests.h"
#include "state/account/RequestTimes.h"
#include "state/guild/GuildStore.h"
#include "ui/overlays/UIToastMsg.h"

using ResManagerMessage::GetMsg;
using namespace UtilFunction;

/// The button with which officers let the guild look for its next enemy by itself.
class WarAutoSwitch : public GuildPage {
protected:
    void Draw() override;
    void OnClickAuto();

    Ref<Object> GuildPVPRepeatEffect, GuildPVPRepeatNormalBG;
};

COMPONENT(WarAutoSwitch, GuildPage)
FIELDS(GuildPVPRepeatEffect, GuildPVPRepeatNormalBG) HANDLERS(OnClickAuto);

void WarAutoSwitch::Draw() {
    SetUI_ActiveSelf(GuildPVPRepeatEffect, UserData::sGuildData->GuildPVPAuto > 0);
    SetUI_ActiveSelf(GuildPVPRepeatNormalBG, UserData::sGuildData->GuildPVPAuto < 1);
}

void WarAutoSwitch::OnClickAuto() {
    constexpr int TOO_SOON = 22307, ONLY_OFFICERS = 22308, SECONDS_BETWEEN = 10;
    if (!HasGuildRank()) return UIToastMsg::ShowToolTip(GetMsg(ONLY_OFFICERS));
    // With a stored time of 100, a click at 109 is refused and one at 110 goes through.
    if (GetNowGmTimeSecond() < UserData::m_SendGuildPVPAutoUpdateTime + SECONDS_BETWEEN)
        return UIToastMsg::ShowToolTip(GetMsg(TOO_SOON));
    // The packet carries the wanted state, not a mere toggle: a stored 1 sends false and a stored
    // 0 sends true.
    NetworkManager::SendPacket_GuildPVPAuto(UserData::sGuildData->GuildSN,
                                            UserData::sGuildData->GuildPVPAuto != 1);
}
