#pragma once
#include "framework/scenes/SSController.h"

class Label;
class ScrollView;

/// The help page of a feature, opened with its title and its text.
class ZiVuriPopup_Desc : public SSController {
public:
    void OnSet(const Value& data) override;

protected:
    void OnButtonClose();

    Ref<ScrollView> m_ScrollRect;
    Ref<Label> m_TitleText, m_DescText;
};
