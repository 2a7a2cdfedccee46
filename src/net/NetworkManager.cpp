#include "net/NetworkManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/overlays/UIWaiter.h"
#include "net/RetryPopup.h"
#include "net/Tuning.h"
#include "net/sockets/AsyncSocketClient.h"
#include "net/sockets/AuthenInfo.h"
#include "net/sockets/BlockingSocket.h"
#include "net/sockets/HostAddress.h"
#include "net/wire/PacketProtocol.h"
#include "util/ServerStatus.h"

using PacketProtocol::ECLIENTINTER;

namespace NetworkManager {

StoredValue<bool> m_bRetryPacket;

namespace {

constexpr float SENDING_SECONDS = 1;  // for so long the next request is held back

struct State {
    HostAddress login, direct;
    std::optional<OutPacket> early;  // the address of its server is still being looked up
    int64_t sendPacketTime = 0;      // of the last request, on the device's clock, in milliseconds
    float sending = 0;   // when the last one went out, on the log clock; 0 when something has come since
    std::string waiter;  // as whom the last request holds the busy sign
};
Static<State> s_state;

std::vector<void (*)()>& Families() {
    static std::vector<void (*)()> families;
    return families;
}

void LogReport(const std::string& str) {
    if (UtilFunction::IsDebugHttp()) UtilFunction::Log(str);
}

/// Requests of the login go where the server list says; all others where the login's reply says.
HostAddress& ServerOf(ECLIENTINTER request) {
    HostAddress& direct = s_state->direct;
    bool hasDirect = Tuning("c_direct_server_connect_onoff") != 0 && direct.IsSet();
    return hasDirect && !IsForLogin(request) ? direct : s_state->login;
}

/// Holds back further taps, and shows that something is under way.
void ShowSending(ECLIENTINTER request) {
    SetSendingPacket(true);
    EndWaiter();  // that of the request before
    s_state->waiter = "NetworkManager_" + Name(request);
    UIWaiter::ShowWaiter(true, s_state->waiter, {}, false);
}

/// Keeps the connection for as long as the game runs, and gives it its turn each frame.
class Host : public Component {
public:
    static Ref<Host> Find() { return *s_host; }
    static INetworkClient& Client() {
        if (!*s_host) {
            Ref<Object> object = Object::Make("NetworkManager");
            Scenes::Keep(*object);
            *s_host = object->Add<Host>();
            for (auto init : Families()) init();
        }
        return *(*s_host)->m_client;
    }

    void OnCreate() override {
        if (UtilFunction::checkNetworkAsyncSocket)
            m_client = std::make_unique<AsyncSocketClient>();
        else
            m_client = std::make_unique<BlockingSocket>();
        LogReport("[NetworkManager] Success");
    }
    void OnUpdate() override {
        SendEarly();
        m_client->Update();
    }
    void OnDestroy() override {
        s_state->early.reset();
        m_client->Close();
        LogReport("[NetworkManager] Destroyed");
    }

private:
    static void SendEarly() {
        std::optional<OutPacket>& early = s_state->early;
        if (!early || ServerOf(early->packetType()).IsLookingUp()) return;
        SetSendingPacket(false);
        SendPacket(*std::exchange(early, std::nullopt));
    }

    static inline Static<Ref<Host>> s_host;
    std::unique_ptr<INetworkClient> m_client;
};

}  // namespace

PacketFamily::PacketFamily(void (*init)()) {
    Families().push_back(init);
}

void SetAddressInfo(const std::string& ip, int port) {
    s_state->login.Set(ip, port);
}
void SetDirectAddressInfo(const std::string& ip, int port) {
    s_state->direct.Set(ip, port);
}

void AddPacketHandler(PacketProtocol::EINTERCLIENT packetType, OnPacket handler) {
    Host::Client().AddPacketHandler(packetType, std::move(handler));
}

bool IsForLogin(ECLIENTINTER request) {
    return request == ECLIENTINTER::CI_PostLogin || request == ECLIENTINTER::CI_ReLogin ||
           request == ECLIENTINTER::CI_PreLogin || request == ECLIENTINTER::CI_CheckTestDevice;
}

bool IsDisconnected() {
    return !Host::Find() || Host::Client().Disconnected();
}
void Disconnect() {
    if (Host::Find()) Host::Client().Close();
}

bool Reconnect(ECLIENTINTER eProtocol) {
    const HostAddress& server = ServerOf(eProtocol);
    return Host::Client().Connect(server.Address(), server.Port());
}

bool SendPacket(const OutPacket& oPacket) {
    ECLIENTINTER id = oPacket.packetType();
    m_bRetryPacket = false;
    if (GetSendingPacket() && id != ECLIENTINTER::CI_PostLogin) return false;
    // Nobody sees this one, so it must neither swallow a tap nor take the place of a request that may get
    // lost.
    bool isUnseen = id == ECLIENTINTER::CI_PVP_CheckReLogin;
    if (isUnseen && Host::Client().AwaitsReply()) return false;

    int64_t now = Clock::DeviceTime();
    int sustain = Tuning("c_session_sustain");  // seconds
    if (sustain >= 1 && now > s_state->sendPacketTime + sustain * 1000) Disconnect();

    INetworkClient& client = Host::Client();
    HostAddress& server = ServerOf(id);
    if (client.Disconnected() && server.IsLookingUp()) {
        s_state->early = oPacket;
        if (!isUnseen) ShowSending(id);
        return true;
    }
    if (client.Disconnected() && server.Address().empty()) {
        server.LookUp();  // for the next try
        DrawRetryPopup(oPacket);
        return false;
    }
    client.SetLastPacket(oPacket);  // before it connects: that may fail
    if (client.Disconnected()) {
        LogReport("[NetworkManager] Reconnect");
        Reconnect(id);
    }
    if (client.Disconnected()) return false;
    s_state->sendPacketTime = now;
    if (!isUnseen) ShowSending(id);  // only now: to close the idle connection has lifted the hold
    return client.SendPacket(oPacket);
}

void EndWaiter() {
    UIWaiter::ShowWaiter(false, s_state->waiter);
}

bool GetSendingPacket() {
    return Tuning("c_startbtn_continuous_touch_on_off") >= 1 && s_state->sending > 0.1f &&
           Clock::LogTime() < s_state->sending + SENDING_SECONDS;
}
void SetSendingPacket(bool bSending) {
    s_state->sending = bSending ? Clock::LogTime() : 0;
}

void OnForceClose(const std::string& msg) {
    UtilFunction::Log(" ---> DebugLoadTime, name=NetworkManager, OnForceClose:" + msg);
    UtilFunction::AppQuit();
}

}  // namespace NetworkManager

void NetworkManager::SetAuthenInfo(const std::string& sID, const std::string& sPWD) {
    static Static<AuthenInfo> s_info;
    s_info->SetAuthenInfo(sID, sPWD);
}
