#pragma once
#include "engine/objects/Component.h"
#include "state/hero/HeroShowData.h"

class FaceMotionMenu;
class HeroItemList;
class Label;
class Toggle;
class Typewriter;

/// The hero in the middle of the home screen: who it is, what it says, and the list from which the player
/// picks another. The choice is kept in the character's settings.
class LobbyHero : public Component {
public:
    bool IsListOpen() const;
    void OnButton_ListClose();

    /// False when that hero stands there in that costume already.
    bool Save_LobbyHero(int ChoiceHeroID, int ChoiceHeroCostume);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    enum ListMode { TOGGLE_NONE, TOGGLE_COSTUME, TOGGLE_HEROFACE };

    void OnClick_Home_Charactor();
    void OnButton_HeroListToggle(int nType);

    std::vector<Ref<Object>> m_Stage;  // make room for the list: the hero, and what it says
    Ref<Object> m_HeroSpineBase, m_ListPanel;
    std::vector<Ref<Object>> m_BehindList;  // buttons that it hides
    Ref<Label> m_HeroName;
    Ref<Typewriter> m_Balloon;
    Ref<FaceMotionMenu> m_Faces;
    Ref<HeroItemList> heroItemList;
    Ref<Object> m_CostumeCheck, m_FaceCheck;

private:
    void Load_LobbyHero();
    void FindHeroSpine();
    void PlaceHead();
    void Change_StoryText();
    void ShowList(bool isShown);
    void MakeHeroList();
    void CallbackClickItem(const Ptr<HeroShowData>& heroData);

    int m_LobbyHeroIndex = 0, m_LobbyHeroCostume = 0;
    Ptr<const DataHero_HeroBase::groupData>
        storyHeroBase;  // who is shown: a stand-in, when there is no choice
    std::string heroStorySpeech;
    bool isSendQuestPacket = false;  // a quest counts the first change
};
