#pragma once
#include "engine/objects/Component.h"

class Graphic;
class LoopScrollView;

/// Covers a list in black while it changes, and fades away once it stands.
///
///     m_uiBlind->SetBlind();
///     MakeList();
///     m_uiBlind->FadeOutBlind();
class UIBlind : public Component {
public:
    void SetBlind();
    /// When the list has come to the row that it moves to, if it does.
    void FadeOutBlind();

    void SetLoopScrollView(Ref<LoopScrollView> list) { m_scrollView = list; }
    void ClearLoopScrollView() { m_scrollView = nullptr; }

    void OnDisable() override;

protected:
    Routine PlayAlpha();

    Ref<Graphic> m_blind;  // not on this object, for it is hidden
    Ref<LoopScrollView> m_scrollView;
    float delaytime = 0.01f, m_duration = 0.2f;  // seconds
};
