#pragma once
#include "menus/shared/MenuScene.h"

/// Base of the popups that present something: a touch closes them only after a while.
class ArenaAnnouncement : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void OnTouch();
    virtual void Leave() { Close(); }

    float TouchDelayTime = 1.5f;
    bool m_backWaits = false;      // the back key waits as a touch does
    Ref<Object> TouchMessageText;  // appears when a touch is taken

private:
    Routine TouchDealyResult();

    bool isValidTryTouch = false;
    Ptr<RunningRoutine> m_delay;
};
