#pragma once
#include "framework/scenes/SSController.h"
#include "menus/shared/Replies.h"

/// Base of the screens and popups of the menus. It calls `Draw` when there is something new to show: after
/// `OnSet`, when the scene comes back from under another screen, and after `Redraw`. On its way out it draws
/// no more, for what it shares with the others, such as the top bar, belongs to the next scene by then.
///
/// With `topBar="true"` its scene file has the top bar show the scene's row of `DataGameUI_SceneMenu`.
class MenuScene : public SSController {
public:
    /// Draws once, late in this frame, however often it is asked.
    void Redraw() { m_isDue = true; }
    void Close();

    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnLateUpdate() override;

protected:
    virtual void Draw() {}

    /// Closes, and leaves the answer to the opener's `onDeactive`, in `m_paramRetData`.
    void Answer(const Value& answer);
    /// Has the top bar show the row of this scene's name, with a suffix such as "_Silver".
    void ShowTopBar(const std::string& suffix = {});
    void OnButtonClose();

    bool m_topBar = false;

private:
    bool m_isDue = false;
};
