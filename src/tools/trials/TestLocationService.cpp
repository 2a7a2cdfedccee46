#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include "engine/device/Device.h"
#include "engine/device/Socket.h"
#include "engine/device/WebRequest.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "tools/trials/TrialPanel.h"

static std::string GetLocalIPAddress() {
    char host[256] = {};
    if (Device::Now().network == Device::Network::NONE || gethostname(host, sizeof host - 1) != 0)
        return "NoIP";
    try {
        for (auto& address : Socket::LookUp(host))
            if (address.find(':') == std::string::npos) return address;
    } catch (const Socket::Error&) {  // a machine need not know its own name
    }
    UtilFunction::LogError(
        "*** Error GetLocalIPAddress() No network adapters with an IPv4 address in the system!");
    return "NoIP";
}

/// Of the last wired interface that is up.
static std::string DisplayIPAddresses() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return {};
    char text[INET_ADDRSTRLEN] = {};
    for (ifaddrs* each = all; each; each = each->ifa_next) {
        bool isWired =
            each->ifa_name[0] == 'e' && (each->ifa_flags & IFF_UP) && !(each->ifa_flags & IFF_LOOPBACK);
        if (isWired && each->ifa_addr && each->ifa_addr->sa_family == AF_INET)
            inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(each->ifa_addr)->sin_addr, text, sizeof text);
    }
    freeifaddrs(all);
    return text;
}

/// Shows the addresses of the device.
class TestLocationService : public Trial {
public:
    void OnStart() override;

protected:
    std::string m_EchoUrl;  // of a service that answers with the caller's address; empty: none is asked

private:
    void LookUp();

    Ref<Label> hintText, hintText2, hintText3;
};

COMPONENT(TestLocationService, Trial) FIELDS(m_EchoUrl);

void TestLocationService::OnStart() {
    Trial::OnStart();
    m_Left->AddButton("Look up", [this] { LookUp(); });
    hintText = m_Right->AddText("Local");
    hintText2 = m_Right->AddText("Interface");
    hintText3 = m_Right->AddText("External");
}

void TestLocationService::LookUp() {
    std::string local = GetLocalIPAddress();
    hintText->SetText(local);
    hintText2->SetText(DisplayIPAddresses());
    auto showExternal = [this, local](std::string reply) {
        std::erase_if(reply, [](char c) { return c == '\n' || c == '\r'; });
        hintText3->SetText(reply.empty() ? "IntIP-" + local : reply);
    };
    if (m_EchoUrl.empty()) return showExternal("");
    WebRequest::Get(m_EchoUrl)->Send(Safe([=](WebRequest& request) {
        if (request.IsFine()) showExternal(request.Body());
    }));
}
