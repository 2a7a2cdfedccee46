#pragma once
#include "menus/heroes/growth/latent/LatentCardData.h"

class Button;
class Label;
class Slider;
class SlotHeroCard;

/// The panel beside the board: what the chosen ability brings and costs, and the button that opens it.
class ZiVuriScreen_HeroLatent_SubInfo : public Component {
public:
    /// Without a card it hides. Another card forgets the hero who was to be given.
    void SetLatentInfo(Ptr<HeroShowData> hero, Ref<LatentCardData> card);

    Ref<LatentCardData> showLatentData;

protected:
    void OnButton_HeroLatent();
    void OnButton_DisableLatent();
    void OnButton_Shortcut();

    Ref<LatentCardData> buttonAbility;
    Ref<Label> info_ability_name, openItem_herodesc, slotQuest_TitleText, slotQuest_Value, m_Obstacle;
    Ref<Object> info_Desc_Content, m_RewardLine, openItem_Panel, m_Items, m_ItemCell, openItem_HeroPanel,
        latent_hero_complete;
    Ref<Object> openQuest_Panel, openSkill_Panel, m_SkillLine;
    Ref<SlotHeroCard> openItem_slotHeroCard;
    Ref<Image> openItem_herograde, openItem_heroempty;
    Ref<Slider> slotQuest_Gauge;
    Ref<Button> Btn_HeroLatent, Btn_Shortcut;

private:
    const LatentAbility& Ability() const { return showLatentData->dataLatentAbility->excelData; }
    void Show_SubInfo_Desc();
    void Show_SubInfo_Item();
    void Show_SubInfo_Hero();
    void Show_SubInfo_Skill();
    void Show_Button();
    int Obstacle() const;
    void OnClickAddHero();

    Ptr<HeroShowData> m_hero, choiceHeroData;
};
