#pragma once
#include <functional>

#include "menus/shared/Card.h"

class Image;
class Label;
struct HeroData;

/// One look of a hero, by its name and face. It is drawn disabled while the player does not have it.
class SlotSimpleCostumeCard : public Card {
public:
    void SetCardData(Ptr<HeroData> hero, int look, bool isChosen);

    std::function<void(int look)> slotClickHandler;

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ptr<HeroData> m_hero;
    int costumeID = -1;
    bool m_isChosen = false;

    Ref<Label> costumeName;
    Ref<Image> heroImage;
    Ref<Object> selectImage, disable;
};
