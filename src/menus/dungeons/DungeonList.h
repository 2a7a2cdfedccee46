#pragma once
#include "menus/dungeons/SelectDungeonCard.h"

class CardList;

enum class eDungeonList { None, Stats };  // Stats: in the popup of the statistics

/// The dungeons of one family, of which one is chosen. Its `CardList` holds `SelectDungeonCard`s, and takes
/// the family and the choice from `g_SelectStageInfo`; where nothing is chosen there, it chooses the first.
class DungeonList : public Component {
public:
    void MakeDungeonList();  // for the first time in a scene that opens: with the chosen one in view
    void ShowChosenNext() { m_isOpening = true; }             // the same, the next time that it is made
    Ptr<SelectDungeonCardShowData> GetSelectDungeon() const;  // empty when none is

    std::vector<Ptr<SelectDungeonCardShowData>> listHeroShow;
    std::function<void(const Ptr<SelectDungeonCardShowData>&)> callbackClickHandler;
    std::function<void()> redrawStartButtonHandler;

    void OnEnable() override;

protected:
    eDungeonList itemListType = eDungeonList::None;
    Ref<CardList> tabScroll;

private:
    void AddDungeons(AreaModeType mode);
    void AddRifts();
    SelectDungeonCardShowData& Add(int dungeon);

    bool m_isOpening = false;
};
