#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Collection : stResDataClone {
    int CollectionID = 0, CollectionRow = 0, CollectionGroupName = 0, CollectionHeroID = 0;
};

}  // namespace StructResource

/// The heroes of the hero book, and how they are laid out in its list. An item of the list has two lines
/// beside each other; each shows the title of a group or up to five heroes.
class DataMain_Collection
    : public ItemData__BaseRes<StructResource::stResData_Collection, DataMain_Collection, int> {
public:
    static constexpr int RowCount = 2, HeroCount = 5;
    struct stRowData : Counted {
        int groupNo = 0;        // the text of its title
        std::string groupName;  // the title; empty on a line of heroes
        std::vector<Ptr<const groupData>> listHeroBook;
    };
    struct stBookData : Counted {
        Ptr<stRowData> rowDatas[RowCount];  // empty where nothing stands
    };

    Ptr<const stBookData> GetBookData(int nKeyNo);  // an item of the list, or empty behind its end
    int GetCollectionListCount();
    int GetBookCount() { return GetCount(); }  // of heroes

private:
    void OnLoaded() override;
    stRowData& LineAt(size_t place, int side, int group);

    std::vector<Ptr<stBookData>> m_listCollection;
};
