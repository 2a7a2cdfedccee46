#pragma once
#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;
struct UserChatData;

/// The ticker: the newest line of the chat, for a few seconds over whatever is shown. A tap opens the chat.
class UIChatMsg : public Overlay {
public:
    static Ref<UIChatMsg> Instance() { return One<UIChatMsg>("UIChatMsg"); }

    /// For the home screen: the chat begins, and with it ticker and banner.
    static void ShowChatIcon();
    static void HideChatIcon() { Hide("UIChatMsg"); }

    /// `duration` in seconds, 0 for the usual; `posY` in units above its usual place.
    void ShowChatMsg(const UserChatData& sChatData, float duration = 0, float posY = 0);
    bool IsShowingChatMsg() const;
    void HideAtOnce() override;

protected:
    void OnButtonChat();
    void OnCloseButton() { HideAtOnce(); }

    Ref<CanvasGroup> _screenChat;
    Ref<Label> _text;
    Ref<Object> _pos;
    float _durationTime = 5, _fadeTime = 0.1f;

private:
    Routine ShowLine(float duration, float posY);

    int Show_LastGuildMessageTime = 0;  // GMT seconds; until then a guild's line holds the world's back
};
