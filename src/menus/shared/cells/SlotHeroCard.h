#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "menus/shared/cells/eHeroList.h"
#include "state/hero/HeroShowData.h"

class Button;
class Image;
class Label;
class Slider;

/// A hero, wherever the menus show one: the kit's `SlotHeroCard` and `SlotHeroSmall`. It asks its screen
/// whether the hero is chosen, in a team, disabled or dead, and tells it of taps. Every part is optional.
class SlotHeroCard : public Card {
public:
    using HeroShowData = ::HeroShowData;
    using CheckHeroHandler = std::function<bool(const Ptr<HeroShowData>&)>;
    using HeroClickHandler = std::function<void(const Ptr<HeroShowData>&)>;
    using SlotHeroCardHandler = std::function<void(SlotHeroCard&)>;
    using SlotHeroEventHandler = std::function<bool(const std::string& name, SlotHeroCard&)>;

    /// Which marks it shows; see `MarksOf`. With None the kind of list decides.
    enum class SlotDispType { None, TypeA, TypeB, TypeC, TypeD, TypeE, TypeF };

    /// Without data the card is empty. `ischeckshow`: the data knows its card from then on.
    virtual void SetCardData(Ptr<HeroShowData> data, bool ischeckshow = false);
    void SetHero(const Ptr<HeroData>& hero);  // shows a copy of it
    virtual void UpdateHeroData();            // draws at once

    void OnClickSlotHero();
    virtual void OnLongPressSlotHero();
    static void ShowDeckHeroToastMsg(int nError);  // says why a hero is not free, by its `DeckConflict`

    void OnCreate() override;
    void OnEnable() override;
    void OnLateUpdate() override;

    // What it tells its screen. A tap on a card without a hero or without `slotClickHandler` is one on an
    // empty one.
    HeroClickHandler slotClickHandler;
    SlotHeroCardHandler emptySlotClickHandler;
    SlotHeroCardHandler updateCardCustomHandler;  // before it draws
    SlotHeroCardHandler updateCardAfterHandler;   // after it has drawn a hero
    SlotHeroEventHandler slotHeroEventHandler;    // of the buttons that derived cards add

    // What it asks. Where nobody answers, it is no; but a leader's skill is shown.
    CheckHeroHandler checkDisableHandler, slotChoiceHandler, slotAlarmHandler, slotLeaderHandler;
    CheckHeroHandler slotDeadHerorHandler;
    CheckHeroHandler
        slotIncludeDeckHandler;  // also on a tap in a list for teams: yes means that it is dealt with

    bool isLongPress = false;                      // holding it opens the hero's details
    bool isLongPress_SendPacket_HeroInfo = false;  // those of another player's hero are asked of the server
    bool isUseRequestMissionLock = false;          // heroes who are out on a mission cannot be chosen
    SlotDispType heroDispType = SlotDispType::None;
    eHeroList ItemListType = eHeroList::None;
    Ptr<HeroShowData> heroShowData;

    Ref<Object> heroPanel, emptySlotBG;
    Ref<Button> heroButton;
    Ref<Label> heroName, heroLv, heroSkillDesc;
    Ref<Image> heroGround, heroIcon, heroElenemt, heroClass, heroStar, heroLeaderSkill, markerImage,
        heroSpineBase;
    Ref<Object> heroSummon, heroLeader, heroLock, cardNew, eventIcon, redDot, yellowDot, RareFX, SRareFX,
        SSRareFX;
    Ref<Object> heroSelect, heroCheck, heroAlarm, heroIncludeDeckIcon;
    Ref<Object> heroDisableBG, heroDisableLock, heroDisableSelect, heroDeadBG, heroUnknownBG;
    Ref<Slider> heroExpSlider, heroDamageSlider;

    // Parts that the card leaves to its screen.
    Ref<Object> heroLevelUpFX, heroExpBoosterBG, cardCustom, TransferExp, heroRequestMissionDisableBG;
    Ref<Label> heroExpAddText, heroFriendName;

protected:
    void Draw() override { UpdateHeroData(); }

private:
    struct Marks {
        bool level = false, lock = false, defender = false, isNew = false, dots = false, leaderSkill = false;
    };
    Marks MarksOf() const;
    bool Asks(const CheckHeroHandler& question) const { return question && question(heroShowData); }
    int StorageConflict(bool countsMissions) const;

    void DrawLook(const Marks& marks);
    void DrawBadges(const Marks& marks);
    void DrawState(const Marks& marks);
    void DrawPortrait();
    void DrawExp();
    void DrawLeaderSkill(bool isWanted);
    void DrawWounds();
    void HandleEventManagerCheckHeroReached(int id, const List& listParams);

    std::string m_portrait;  // what stands in heroSpineBase
};
