/*
 * Shows in one label what the tabs and the server answer, and opens other pages by the name of
 * their scene. OnServer only sends; the reply comes later as an event, which OnEnable ties to
 * OnReply.
 */
#include "tools/WidgetsPage.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Application.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Common.h"

COMPONENT(WidgetsPage, SSController)
FIELDS(m_Answer)
HANDLERS(OnPage, OnServer, OnBeginAnew)
NEEDS(m_Answer);

void WidgetsPage::Say(std::string_view text) {
    m_Answer->SetText(text);
}

void WidgetsPage::OnEnable() {
    SSController::OnEnable();
    Listen(UtilEventManager::checkPacketResponse, &WidgetsPage::OnReply);
}

void WidgetsPage::OnKeyBack() {
    if (SSSceneManager::GetScreenCount() > 1) SSController::OnKeyBack();  // else there is nowhere to go
}

void WidgetsPage::OnPage(const std::string& scene) {
    SSSceneManager::AddScreen(scene);
}

/// Any request would do; this one changes nothing that is seen.
void WidgetsPage::OnServer() {
    // Said before sending, so that it cannot overwrite the reply.
    Say("Asking the server");
    NetworkManager::SendPacket_ChatUserBlock(1, 0);
}
void WidgetsPage::OnReply(PacketProtocol::EINTERCLIENT, int nResult, const List&) {
    // A result of 0 means success. The kind of packet is not looked at, so a reply to another
    // request is shown too.
    Say(nResult ? Format("The server refused: {0}", nResult) : "The server has answered");
}

void WidgetsPage::OnBeginAnew() {
    UtilFunction::GameReStart();
}
