#pragma once
#include "menus/dungeons/SelectDungeonCard.h"

class CardList;

enum class eDungeonList { None, Stats };  // Stats: in the popup of the statistics

/// The dungeons of one family, of which one is chosen. Its `CardList` holds `SelectDungeonCard`s, and takes
/// the family and the choice from `g_SelectStageInfo`; where nothing is chosen there, it chooses the first.
class DungeonList : public Component {
public:
    void MakeDungeonList();
    Ptr<SelectDungeonCardShowData> GetSelectDungeon() const;  // empty when none is

    std::vector<Ptr<SelectDungeonCardShowData>> listHeroShow;
    std::function<void(const Ptr<SelectDungeonCardShowData>&)> callbackClickHandler;
    std::function<void()> redrawStartButtonHandler;

protected:
    eDungeonList itemListType = eDungeonList::None;
    Ref<CardList> tabScroll;

private:
    void AddDungeons(AreaModeType mode);
    void AddRifts();
    SelectDungeonCardShowData& Add(int dungeon);
};
