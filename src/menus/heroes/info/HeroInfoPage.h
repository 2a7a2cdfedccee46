#pragma once
#include "state/hero/HeroShowData.h"
#include "ui/choices/TabPageBase.h"

/// Base of the pages of a hero's screen. `Draw` shows the current hero: when the page comes up, and after a
/// change of the hero, of its runes, or of the bag.
class HeroInfoPage : public TabPageBase {
public:
    void OnEnable() override;
    void OnLateUpdate() override;

protected:
    virtual void Draw(const Ptr<HeroShowData>& hero) = 0;  // it has a row

private:
    void HandleChange(int, const List&) { isItemUpdate = true; }
};
