#pragma once
#include "menus/social/profile/ProfileScene.h"

class CanvasGroup;
class CardList;
class HeroItemList;
class Image;
class Label;
class ProfileDefender;
class SlotHeroCard;
struct HeroShowData;

/// A player's profile; the reply to `SendPacket_OtherUserDetailInfo` opens it. In the own one the player
/// changes introduction, background, defender and showcase.
class ZiVuriPopup_NewUserInfo : public ProfileScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    void OnKeyBack() override;

protected:
    void Draw() override;

    void OnButton_Record();
    void OnButton_Deck();
    void OnButton_GuildInfo();
    void OnButton_Defender();
    void OnButton_ChangeIntroduction();
    void OnButton_ChangeHeroList();
    void OnButton_ChangeBG();
    void OnButton_ChangeBGOK();
    void OnButton_ChangeBGCancel();
    void OnButton_ChangeLeader();
    void OnButton_ChangeDefenderHeroOK();
    void OnButton_ChangeDefenderHeroCancel();

    Ref<ProfileDefender> m_Defender;
    Ref<Label> m_DefenceHeroText, ui_StorySpeech;
    Ref<Object> ui_StoryPanel;
    Ref<Object> m_BestHeroList, m_EmptyBestHeroPanel, m_HeroListPanel;
    Ref<SlotHeroCard> m_BestSlotHeroCard;
    Ref<Image> m_UserInfoBG;
    Ref<Object> m_BGEffectPanel;  // in place of a background
    std::vector<Ref<Object>> m_SelfEnableList;
    Ref<CanvasGroup> m_CanvasChangeDefenderHero, m_CanvasChangeHeroList;
    // The two lists to choose from take the place of the details.
    Ref<Object> m_Details, UI_BGListPanel, UI_HeroListPanel;
    Ref<CardList> m_BGList;
    Ref<HeroItemList> heroItemList;

private:
    enum class Choosing { NOTHING, BACKGROUND, DEFENDER };

    UserInfoData& Info() const { return *m_OtherUserDetailData->sUserInfoData; }
    bool IsOwn() const;
    bool MayChangeHeroes() const;  // tells why not
    void Choose(Choosing what);    // what was only tried on is taken off
    void DrawDefenderHero();
    void DrawBestHeroList();
    void DrawIntroduction();
    void DrawBG();
    void CallbackHeroListItem(const Ptr<HeroShowData>& showData);
    void OnDefenderChanged();
    void OnResponseUserInfoUpdate(int nResult, const List& listParams);

    // While a list is open, what is tried on.
    Choosing m_choosing = Choosing::NOTHING;
    Ptr<HeroData> selectedHeroData = New<HeroData>();
    int nSelectedBGID = 0;
};
