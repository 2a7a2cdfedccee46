#pragma once
#include "menus/shared/MenuScene.h"

/// Base of the screens that reveal what a summon has brought. The music rests meanwhile, and the back key
/// ends it as the button for skipping does.
class RevealScreen : public MenuScene {
public:
    void OnEnable() override;
    void OnDisable() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    /// Closes it, once, under a black ground that what follows takes away.
    void FinishScene();
    /// As it closes; what it answers with is called when it is gone.
    virtual std::function<void()> Finish() = 0;

private:
    bool isSceneClose = false;
};
