#pragma once
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/HeroShowData.h"

class CardList;

/// The heroes that other players lend, the most useful first. Its screen knows which one is in the team.
class FriendHelpItemList : public Component {
public:
    struct SlotShowData {
        std::string sName;
        bool isUsed = false;
        int nPlayerExp = 0;               // of a friend; else 0
        Ptr<HeroShowData> sHeroShowData;  // with its owner's `CSN`
    };
    static bool ComesBefore(const SlotShowData& one, const SlotShowData& other);

    void MakeHeroList();
    void updateHeroList();

    AreaModeType eAreaModeType = AreaModeType::ALL;
    SlotHeroCard::HeroClickHandler callbackClickHandler;
    SlotHeroCard::CheckHeroHandler slotIncludeDeckHandle, slotChoiceHandler, checkIsSkipFilterData;

protected:
    void OnClickFriendBtn();

    Ref<CardList> tabScroll;

private:
    void Fill(SlotHeroCard& card, const SlotShowData& offer);
};
