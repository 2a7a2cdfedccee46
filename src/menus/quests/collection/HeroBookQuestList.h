#pragma once
#include "engine/objects/Component.h"
#include "menus/quests/collection/BookQuestData.h"

class CardList;
class DropDownList;

/// All collections of the hero book: those with rewards to claim first, then in the order that the player has
/// chosen, which is remembered.
class HeroBookQuestList : public Component {
public:
    using stBookQuestData = ::stBookQuestData;
    struct stFilter : Record {
        int orderSort = -1;  // falling; 1: rising
        int orderIndex = 0;  // by group; 1: by claimed quests
    };

    void MakeItemList();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    std::vector<Ptr<stBookQuestData>> listShowBookQuest;

protected:
    void OnClickOrderHandler();

    Ref<CardList> tabScroll;
    Ref<DropDownList> dropDownList;
    Ref<Object> orderArrow;

private:
    void SortSelectionChangedDropList(int index);
    void SortReload();

    stFilter _selectFilter;
    std::string jsonKeyUserPrefs;
};
