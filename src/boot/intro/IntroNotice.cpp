/*
 * Words the start-up popup and routes its answers. An opener passes its message and the action for
 * the ok button to Prepare, which resets the whole popup, and afterwards switches on the extra
 * lines and buttons it wants; done before Prepare, that would be undone. The frame itself comes up
 * later through ShowAfterIntro, except for the yes/no question, which shows it at once. A pressed
 * button goes through Answer, which closes the frame and then runs the stored action.
 */
#include "boot/intro/IntroNotice.h"

#include "boot/intro/ZiVuriIntro.h"
#include "boot/loading/TitleLayer.h"
#include "boot/patch/BundleChoice.h"
#include "boot/patch/GameServerDataStatus.h"
#include "data/message/MessageTable.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/Memory.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "framework/time/NetworkTime.h"
#include "util/ServerStatus.h"

COMPONENT(IntroNotice, Component)
FIELDS(popupNoticeFrame, popupVoicePanel, popupTextContent1, popupTextContent2, popupTextContent3,
       popupYesButton, popupNoButton, popupOkButton, popupStoreButton, popupDebugButton, listTabMenuVoicePack)
HANDLERS(OnOk, OnNo, OnStore, OnDebug)
NEEDS(popupNoticeFrame, popupVoicePanel, popupTextContent1, popupTextContent2, popupTextContent3,
      popupYesButton, popupNoButton, popupOkButton, popupStoreButton, popupDebugButton);

namespace {

constexpr auto SystemText = [](std::string_view key, const std::vector<FormatValue>& values = {}) {
    return MessageData_StringSystem::GetSystemMsg(key, values);
};

/// An empty one takes no room.
void ShowLine(const Ref<Label>& line, const std::string& text) {
    line->SetText(text);
    line->GetObject().SetActive(!text.empty());
}

std::string BracketedSize(int64_t bytes) {
    // Nothing to download gives an empty text, which ShowLine turns into a hidden line instead of
    // a size of zero.
    return bytes == 0 ? "" : Format("[{0}]", UtilFunction::GetMemorySize(bytes, true));
}

}  // namespace

// Brings the popup back to one line and the ok button, whatever the last notice left on. m_onDebug
// keeps its old action, which is out of reach while its button is hidden.
void IntroNotice::Prepare(const std::string& message, std::function<void()> onOk) {
    for (auto& part : {popupNoticeFrame, popupVoicePanel, popupYesButton, popupNoButton, popupStoreButton,
                       popupDebugButton})
        part->SetActive(false);
    popupOkButton->SetActive(true);
    ShowLine(popupTextContent1, message);
    ShowLine(popupTextContent2, "");
    ShowLine(popupTextContent3, "");
    m_onOk = std::move(onOk);
    ZiVuriIntro::Instance()->_gameloadingUI->ShowHiddenUIobj();
    // Ends a ShowAfterIntro that still waits for an earlier notice, so that just one routine is
    // left to show the frame.
    StopAllRoutines();
    StartRoutine(ShowAfterIntro());
}

// The wait to the end of the frame lets the opener finish its lines and buttons after Prepare. The
// second wait keeps the popup from covering the title while that still comes in.
Routine IntroNotice::ShowAfterIntro() {
    co_await EndOfFrame();
    co_await ZiVuriIntro::Instance()->WaitIntroTime();
    popupNoticeFrame->SetActive(true);
}

// The frame is hidden before the action runs, because the action may open the next notice, and
// hiding afterwards would close that one. The action is taken by value for the same reason:
// Prepare replaces m_onOk, which must not destroy the function that is just running.
void IntroNotice::Answer(std::function<void()> action) {
    popupNoticeFrame->SetActive(false);
    if (action) action();
}

void IntroNotice::OnStore() {
    Answer(UtilFunction::OpenUpgradePage);
}

// The start of `checkVersion` picks the message and what ok does: network and storage failures
// quit the game, anything else leads to the upgrade page. An empty string counts as a wanted
// upgrade.
void IntroNotice::OpenPopup_Upgrade(const std::string& checkVersion) {
    bool isNetwork = checkVersion.starts_with("CheckServer") || checkVersion.starts_with("Download");
    bool isStorage = checkVersion.starts_with("Storage");
    std::string message = SystemText(isNetwork   ? "System_Network_Delay"
                                     : isStorage ? "System_Storage_Full"
                                                 : "System_Update_Game");
    // Just the first word is shown: "Download abc" adds "[Download]". Without a space, find gives
    // npos and substr keeps the whole string.
    if (!checkVersion.empty())
        message = Format("{0} [{1}]", message, checkVersion.substr(0, checkVersion.find(' ')));
    Prepare(message, isNetwork || isStorage ? UtilFunction::AppQuit : UtilFunction::OpenUpgradePage);
}

// May change the status it was given, and then writes the new one to UtilFunction::retServerStatus
// as well, so that both agree. When it returns false, the popup is untouched and `finished` is not
// called, so the caller has to go on by itself.
bool IntroNotice::OpenPopup_CheckServer(int8_t serverStatus, DateTime from, DateTime to,
                                        std::function<void(int8_t)> finished,
                                        const GameServerDataStatus& dataStatus) {
    using namespace ServerState;
    std::string begin = FormatTime("yyyy-MM-dd HH:mm", from), end = FormatTime("yyyy-MM-dd HH:mm", to);
    std::vector<FormatValue> window{begin, end};  // which only looks at them
    const std::string& notice = dataStatus.noticeString;
    // A build that is too new overrides the server's status. It borrows the maintenance texts
    // below but skips the check of the hours.
    if (dataStatus.IsBuildTooNew()) UtilFunction::retServerStatus = serverStatus = BUILD_TOO_NEW;

    std::string message, hours;
    if (serverStatus == MAINTENANCE || dataStatus.IsBuildTooNew()) {
        message = SystemText("System_maintenance", window);
        hours = SystemText("System_maintenance_time", window);
    }
    if (serverStatus == MAINTENANCE) {
        DateTime now = UtilFunction::GetNetworkTime();
        // Seconds until the maintenance begins, negative once it runs. With a noticeTime of 1800,
        // a start in 600 seconds is announced and one in 3600 is not, which returns false. A
        // noticeTime of zero or less announces nothing ahead.
        int64_t untilThen = from.Seconds() - now.Seconds();
        if (now > to || untilThen > std::max(dataStatus.noticeTime, 0)) return false;
        if (untilThen > 0) {
            message = SystemText("System_maintenance_notice", window);
            // The maintenance is still to come, so the status becomes OPEN and the ok button lets
            // the player go on instead of quitting.
            UtilFunction::retServerStatus = serverStatus = OPEN;
        }
    }
    // Here the server's notice is a key into the system texts; from FREE_NOTICE upwards it is the
    // text itself, with the begin and end as its values.
    if (serverStatus == KEYED_NOTICE) message = SystemText(notice, window);
    if (serverStatus >= FREE_NOTICE) message = Format(notice, std::span<const FormatValue>(window));
    // Catches a status without a text of its own as well as a text that came out empty, so that
    // the popup is never blank.
    if (message.empty()) message = Format("Please try again later. [{0}, {1}]", int{serverStatus}, notice);
    UtilFunction::LogWarning(Format("ZiVuriIntro::OpenPopup_CheckServer() serverStatus={0}, {1}, {2}",
                                    int{serverStatus}, message, hours));

    // Copies `finished` and the status as they are now, so this has to stand after the last change
    // of serverStatus. The copies also outlive this call, which returns long before a button is
    // pressed.
    auto goOn = [=] { finished(serverStatus); };
    Prepare(message, serverStatus > OPEN ? std::function(UtilFunction::AppQuit) : goOn);
    ShowLine(popupTextContent2, hours);
    // The store is offered only if the player is held back, the server asks for a higher build
    // than this one, and it names the version. With minVersion 120 and buildCount 118 it is; with
    // 118 and 118 it is not.
    bool offersStore = serverStatus > OPEN && dataStatus.minVersion > UserVersion_kr::buildCount &&
                       !dataStatus.checkVersion.empty();
    popupStoreButton->SetActive(offersStore);
    popupStoreButton->FindIn<Label>()->SetText(SystemText("System_Popup_Text_4", {dataStatus.checkVersion}));
    popupDebugButton->SetActive(!offersStore);  // for testers: the server then says whether they may play
    m_onDebug = [=] {
        UtilFunction::CopyDeviceIdentity();
        goOn();
    };
    return true;
}

// Either the voice tabs carry the sizes or the second line shows the total, not both.
void IntroNotice::OpenPopup_BundlesNotice(int64_t newDownloadTotal,
                                          const std::vector<CheckBundle>& listDownloadVoice,
                                          const std::string& strVoicePack,
                                          std::function<void(const std::string&)> call) {
    Prepare(
        SystemText(newDownloadTotal != 0 ? "System_Download_File_1" : "System_Download_File_3"), [=, this] {
            // Looked up when ok is pressed, not when the popup opens, since the player may switch
            // tabs in between.
            auto chosen = std::ranges::find_if(listTabMenuVoicePack, [](auto& tab) { return tab->IsOn(); });
            // Prepare hides the voice panel and ShowVoicePacks alone turns it on, so its state
            // tells whether there was a choice at all.
            bool wasAsked = popupVoicePanel->ActiveSelf() && chosen != listTabMenuVoicePack.end();
            call(wasAsked ? (*chosen)->GetObject().Name() : "");
        });
    // The order matters: ShowVoicePacks also opens the panel, and must not run when there are no
    // voices to offer.
    bool haveSizes =
        !listDownloadVoice.empty() && ShowVoicePacks(newDownloadTotal, listDownloadVoice, strVoicePack);
    if (!haveSizes) ShowLine(popupTextContent2, BracketedSize(newDownloadTotal));
    // Left out when neither the content nor a voice pack has anything to download.
    if (haveSizes || newDownloadTotal != 0) ShowLine(popupTextContent3, SystemText("System_Download_File_2"));
}

/// False when no pack has anything to download.
bool IntroNotice::ShowVoicePacks(int64_t newDownloadTotal, const std::vector<CheckBundle>& voices,
                                 const std::string& chosen) {
    popupVoicePanel->SetActive(true);
    bool haveSizes = NewBytes(voices) > 0;
    // The list needs at least one tab here. The last one is preselected unless a tab bears the
    // code in `chosen`.
    Ref<Toggle> first = listTabMenuVoicePack.front(), preselected = listTabMenuVoicePack.back();
    for (auto& tab : listTabMenuVoicePack) {
        Object& object = tab->GetObject();
        const std::string& code = object.Name();
        // The first tab stands for no voices. If other content is still due, its label speaks of
        // the download instead, since choosing it does not avoid that.
        bool isPlain = tab == first && newDownloadTotal != 0;
        object.Find("ToggleLabel")
            ->Get<Label>()
            ->SetText(SystemText("System_VoicePack_" + (isPlain ? "download" : code)));
        // Each tab shows what choosing it costs in total: 300 new bytes of content and 200 of this
        // pack give the size of 500. If no pack has new bytes, the sizes of the tabs stay hidden.
        ShowLine(object.Find("ToggleSize")->Get<Label>(),
                 haveSizes ? BracketedSize(newDownloadTotal + NewBytes(VoicePack(voices, code))) : "");
        if (code == chosen) preselected = tab;
    }
    // A second pass, because the tab to select is known only after the first has seen them all. It
    // also switches off what an earlier notice left on.
    for (auto& tab : listTabMenuVoicePack) tab->SetOn(tab == preselected);
    return haveSizes;
}

// The yes button runs the same stored action as ok would; no just closes the popup.
void IntroNotice::OpenPopup_MsgYesNo(const std::string& message, std::function<void()> callYes) {
    Prepare(message, std::move(callYes));
    popupOkButton->SetActive(false);
    for (auto& part : {popupYesButton, popupNoButton, popupNoticeFrame}) part->SetActive(true);
    // The frame is already shown, so the delayed showing that Prepare has started must end.
    // Otherwise it could open the popup again after the player has answered.
    StopAllRoutines();
}
