#pragma once
#include <functional>
#include <string>

#include "engine/objects/Component.h"

/// Base of the pages between which a screen's tabs switch.
class TabPageBase : public Component {
public:
    /// The screen tells its page of something; what that answers depends on the event, as a rule a count.
    virtual int SetPage_Event(const std::string& enentType, int eventNo);

    /// Called each time that the page is shown. Make it with `Safe(…)`.
    void SetCallback_OnEnable(std::function<void()> callback) { callback_OnEnable = std::move(callback); }

    void OnEnable() override;

    int tabPageType = -1;       // what the page is for its screen
    bool isItemUpdate = false;  // its content was refreshed by an event

private:
    std::function<void()> callback_OnEnable;
};
