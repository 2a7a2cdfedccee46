/*
 * Lays the heroes out for the list of the hero book once the table has loaded. OnLoaded walks the
 * rows in order and fills the two sides independently through LineAt, and the getters then read
 * the finished list.
 */
#include "data/main/heroes/DataMain_Collection.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_Collection, CollectionID, CollectionRow, CollectionGroupName, CollectionHeroID)
}

TABLE(DataMain_Collection)
    .Key("CollectionID")
    .FollowsLanguage()
    .Refers("CollectionHeroID", "DataHero_HeroBase")
    .RefersToTexts("CollectionGroupName");

void DataMain_Collection::OnLoaded() {
    // Places count from 0 again on each load, so old lines left here would receive their heroes a
    // second time.
    m_listCollection.clear();
    struct Side {
        size_t next = 0, line = 0;  // where its next title stands, and where its heroes go now
        int group = 0;
    } sides[RowCount];
    for (auto& row : GetResEnumerator()) {
        int at = row.excelData.CollectionRow, group = row.excelData.CollectionGroupName;
        if (at < 0 || at >= RowCount) {
            UtilFunction::LogError(Format("*** Error DataMain_Collection, IndexKey={0}, CollectionRow={1}",
                                          row.excelData.CollectionID, at));
            continue;
        }
        Side& side = sides[at];
        // The test for 0 gives the first group its title even when its number is 0, the value that
        // a side starts with. Rows of one group must follow each other within a side, or the group
        // gets another title.
        if (side.next == 0 || side.group != group) {
            side.group = group;
            LineAt(side.next, at, group).groupName = ResManagerMessage::GetMsg(group);
            side.line = side.next + 1;
        }
        // Seven heroes of a first group take three places with their title: the title at 0, five
        // heroes at 1 and two at 2. The next title then goes to 3.
        if (LineAt(side.line, at, group).listHeroBook.size() >= HeroCount) ++side.line;
        LineAt(side.line, at, group).listHeroBook.push_back(&row);
        side.next = side.line + 1;
    }
}

/// Makes the line when it is not there yet.
DataMain_Collection::stRowData& DataMain_Collection::LineAt(size_t place, int side, int group) {
    while (m_listCollection.size() <= place) m_listCollection.push_back(New<stBookData>());
    auto& line = m_listCollection[place]->rowDatas[side];
    if (!line) {
        line = New<stRowData>();
        line->groupNo = group;
    }
    return *line;
}

Ptr<const DataMain_Collection::stBookData> DataMain_Collection::GetBookData(int nKeyNo) {
    return nKeyNo >= 0 && nKeyNo < GetCollectionListCount() ? m_listCollection[static_cast<size_t>(nKeyNo)]
                                                            : nullptr;
}

int DataMain_Collection::GetCollectionListCount() {
    // Comes before the size is read, so that a load which it sets off has filled the list by then;
    // GetBookData relies on this too.
    DicResource();
    return static_cast<int>(m_listCollection.size());
}
