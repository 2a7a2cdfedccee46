#pragma once
#include <string>

#include "engine/objects/Frame.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Graphic.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"

/// Looks at every frame while it lives: '#' when a popup's shield darkens what lies below it, '!' when it
/// lies over the top popup, else '.'.
class DarkFrames {
public:
    DarkFrames() {
        Frame::Set(Frame::DRAW, [this] { m_frames += Look(); });
    }
    ~DarkFrames() { Frame::Set(Frame::DRAW, {}); }

    /// Those since the last call.
    std::string Take() { return std::exchange(m_frames, {}); }

private:
    static char Look() {
        Ref<Object> shields = SSSceneManager::Instance()->GetObject().Find("Shields");
        Ref<SSController> top = SSSceneManager::GetController(SSSceneManager::GetTopSceneName());
        char seen = '.';
        for (Object* shield : shields ? shields->Children() : std::vector<Object*>()) {
            bool isOfPopup = shield->Name() < "Shield_17";
            if (!isOfPopup || !shield->ActiveSelf() || shield->FindIn<Graphic>()->Alpha() == 0) continue;
            bool isOver = top && SSSceneManager::GetPopUpCount() > 0 &&
                          shield->Get<Canvas>()->Order() > top->GetObject().Get<Canvas>()->Order();
            if (isOver) return '!';
            seen = '#';
        }
        return seen;
    }

    std::string m_frames;
};
