/*
 * Hands the sets of AllRuneSets to a card list on each draw, and has RuneSetMark::Show fill one
 * card for each set.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/runes/RuneSetMark.h"

/// What each set of runes gives.
class ZiVuriPopup_RuneInfo_Ability : public MenuScene {
protected:
    void Draw() override { listRuneInfo->Show<RuneSetMark>(AllRuneSets(), &RuneSetMark::Show); }

    Ref<CardList> listRuneInfo;
};

COMPONENT(ZiVuriPopup_RuneInfo_Ability, MenuScene) FIELDS(listRuneInfo) NEEDS(listRuneInfo);
