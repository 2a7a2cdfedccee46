#pragma once
#include <string>
#include <vector>

#include "engine/base/Calendar.h"
#include "engine/objects/Component.h"

class Label;
class Toggle;
struct CheckBundle;
struct GameServerDataStatus;

/// The one popup of the start-up, which has no scene manager yet: failures, closed servers, what has to be
/// downloaded. A new notice takes the place of the last.
class IntroNotice : public Component {
public:
    /// "CheckServer…" and "Download…" say that the network has failed, "Storage…" that the disk is full; all
    /// else asks for a newer version.
    void OpenPopup_Upgrade(const std::string& checkVersion);
    /// False when there is nothing to say, because the maintenance is over or far off. Else the popup has the
    /// start in its hand: it goes on only by `finished`.
    bool OpenPopup_CheckServer(int8_t serverStatus, DateTime from, DateTime to,
                               std::function<void(int8_t)> finished, const GameServerDataStatus& dataStatus);
    /// `call` gets the code of the voice pack that was chosen; empty when there was no choice.
    void OpenPopup_BundlesNotice(int64_t newDownloadTotal, const std::vector<CheckBundle>& listDownloadVoice,
                                 const std::string& strVoicePack,
                                 std::function<void(const std::string&)> call);
    void OpenPopup_MsgYesNo(const std::string& message, std::function<void()> callYes);

protected:
    void OnOk() { Answer(m_onOk); }  // and yes
    void OnNo() { Answer({}); }
    void OnStore();
    void OnDebug() { Answer(m_onDebug); }

    Ref<Object> popupNoticeFrame, popupVoicePanel;
    Ref<Label> popupTextContent1, popupTextContent2, popupTextContent3;
    Ref<Object> popupYesButton, popupNoButton, popupOkButton, popupStoreButton, popupDebugButton;
    std::vector<Ref<Toggle>> listTabMenuVoicePack;  // each is named as its code; the first is for no voices

private:
    void Prepare(const std::string& message, std::function<void()> onOk);
    bool ShowVoicePacks(int64_t newDownloadTotal, const std::vector<CheckBundle>& voices,
                        const std::string& chosen);
    Routine ShowAfterIntro();
    void Answer(std::function<void()> action);

    std::function<void()> m_onOk, m_onDebug;
};
