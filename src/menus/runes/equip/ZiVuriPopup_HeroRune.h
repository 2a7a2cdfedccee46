#pragma once
#include "menus/shared/MenuScene.h"
#include "state/hero/HeroShowData.h"

class HeroSheet;
class Image;
class Label;
class NumberAction;
class TabPageBase;
class UITabControl;

/// Where runes are managed: one hero with its numbers, beside pages that equip runes, swap whole sets, and
/// gather runes to be enhanced. Opened with a hero, with List{hero, whether the next queued popup follows},
/// or with nothing.
class ZiVuriPopup_HeroRune : public MenuScene {
public:
    /// Shows the numbers that the hero would have with these runes, and returns it so.
    Ptr<HeroShowData> Preview(const Ptr<RuneDatas>& runes);

    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnAnimEnded(const std::string& curSn, const std::string& openType) override;
    void OnUpdate() override;
    void OnDisable() override;

    Ptr<HeroShowData> before_HeroData = New<HeroShowData>();  // as it is; blank while the player has none

protected:
    void Draw() override;
    void OnButton_HeroSelect();
    void OnButton_HeroChange(int dir);
    void OnButton_Help();

    Ref<UITabControl> m_Tabs;
    std::vector<Ref<TabPageBase>> listTabMenu;
    Ref<HeroSheet> heroAbility;
    std::vector<Ref<Label>> m_Gains;  // beside the numbers, in their order
    std::vector<Ref<Image>> m_Arrows;
    Ref<NumberAction> m_SilverAmountAction;

private:
    void ChooseHero(const Ptr<HeroData>& hero);
    void ShareWornRune(int isn);
    void SetNextValue(size_t place, int nValue, bool isRate);

    int m_hsn = 0;
    int selectMenu = -1;
    int m_BeforeSilver = 0;
    bool isCheckNextPopup = false;
};
