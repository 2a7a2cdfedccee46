#pragma once
#include <functional>

#include "engine/objects/Component.h"

class HeroSheet;

/// Where the wardrobe shows its hero, as a portrait or as a figure. All changes happen behind its curtain.
class CostumeStage : public Component {
public:
    void Show(int heroID, int look);
    void Greet();  // with the voice alone

    /// Closes the curtain, calls `change`, and opens it again. Nothing while it moves.
    void BehindCurtain(std::function<void()> change);

    void OnEnable() override;

protected:
    void OnButtonHeroIllust() { ChooseMode(true); }
    void OnButtonHero3D() { ChooseMode(false); }

    Ref<HeroSheet> m_Sheet;
    Ref<Object> UI_HeroSpinePanel, Hero3DobjectPanel, m_PortraitButton, m_FigureButton, CurtainAnim;

private:
    void ChooseMode(bool isPortrait);
    void ShowMode();
    Routine PlayCurtain(std::function<void()> change);

    int m_heroID = 0, m_look = 0;
};
