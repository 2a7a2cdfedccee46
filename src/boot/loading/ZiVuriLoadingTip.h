#pragma once
#include "boot/loading/LoadingScreen.h"

class Image;
class Label;

/// While a battle loads, a hero says a word, and one of its skills is explained.
class ZiVuriLoadingTip : public LoadingScreen {
protected:
    void Fill(const Value& data) override;
    void ClosePopups() override;

    Ref<Label> heroName, heroMessage, heroSkillMessage;
    Ref<Object> heroSpineBase, heroSpineBase_Big;  // the hero, and its shadow
    Ref<Image> heroClass, heroelement;
};
