#pragma once
#include "framework/scenes/SSController.h"

class Label;
class ScrollView;

/// A title and a list of texts, opened with both: `List{title, List{"one", "two"}}`.
class ZiVuriPopup_DescEx : public SSController {
public:
    void OnSet(const Value& data) override;

protected:
    void OnButtonClose();

    Ref<ScrollView> m_ScrollRect;
    Ref<Label> m_TitleText;
    Ref<Label> TextItemCard;  // copied for each text
};
