#pragma once
#include "menus/shared/Card.h"

class bl_ToolTipItem;
class Image;
class Label;
class Slider;

/// Who the player is, in the corner of the home screen: defender, name, guild, level and experience.
class LobbyProfile : public Card {
protected:
    void Draw() override;

    Ref<Image> _HeroIcon;
    Ref<Label> _userNameText, _guildNameText, _levelText, _expText;
    Ref<Slider> _expSlider;
    Ref<bl_ToolTipItem> _levelTooltip;

private:
    void DrawLevel(int experience);
};
