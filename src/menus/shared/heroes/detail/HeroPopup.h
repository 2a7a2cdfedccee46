#pragma once
#include "menus/shared/MenuScene.h"
#include "state/hero/HeroShowData.h"

class Button;
class HeroSheet;

/// Base of the popups about one hero. They are opened with its `HeroShowData`, alone or first in a list, and
/// have a `HeroSheet` on their root.
class HeroPopup : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() final;
    virtual void DrawHero();  // only with a hero that has a row
    HeroSheet& Sheet() const;

    void OnButtonStory();
    void OnButtonHeroTake();
    void OnButtonHeroTalk();
    void OnButton_HeroLatent();

    Ptr<HeroShowData> heroShowData;
    bool isHeroTake = true;  // may tell where the hero is found
    Ref<Button> ButtonHeroTake, ButtonHeroLatent;
};
