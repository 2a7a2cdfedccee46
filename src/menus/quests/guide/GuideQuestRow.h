#pragma once
#include "menus/shared/Card.h"

class Label;
class SSController;
class Slider;

/// The way to a guide or to a season of the main quest, with how far the player has come in it.
class GuideQuestRow : public Card {
protected:
    void Draw() override;
    void OnButtonGuide();

    int m_questType = 0;  // a _tagQUESTTYPE
    Ref<Object> BlackBG, RedDot, Complete;
    Ref<Label> Title, ProgressText;
    Ref<Slider> Gauge;

private:
    void TellWhatOpensIt() const;
};
