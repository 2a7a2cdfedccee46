/*
 * Announces and opens an address, and falls back to the clipboard and a message when nothing opens
 * it.
 */
#include "ui/popups/OpenWebPage.h"

#include "data/ResManagerMessage.h"
#include "engine/device/Device.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

void OpenWebPage(const std::string& url) {
    constexpr int NO_BROWSER = 20583;
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg("Web_Opens"));  // a browser can take its time
    Device::OpenUrl(url, [url](bool isOpen) {
        if (isOpen) return;
        bool isLetter = url.starts_with("mailto:");
        // 7 is the length of "mailto:". With a `?` at 20, 13 characters are taken; with none, the
        // count is so large that `substr` goes to the end.
        std::string address = isLetter ? url.substr(7, url.find('?') - 7) : url;
        Device::SetClipboard(address);
        Tell(ResManagerMessage::GetMsg(NO_BROWSER, {address}));
    });
}
