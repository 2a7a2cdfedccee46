/*
 * Draws the tower as a vertical scale from 0 to 1, with the player's progress as a filled image
 * and guild members as markers at their floors. Show collects the members whose floor is known,
 * lowest first, turns floors into shares of the height and has SpreadOut part those that would
 * overlap. Members and places are matched by index, so both lists must keep the same order.
 */
#include "menus/tower/floors/TowerScale.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "menus/social/friends/FriendShowData.h"
#include "menus/social/friends/SlotFriendCard.h"
#include "menus/tower/TowerMode.h"
#include "net/requests/social/FriendRequests.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/FriendData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"

using namespace UtilFunction;

COMPONENT(TowerScale, Component)
FIELDS(m_top, m_half, m_climbed, FriendTowerPanel, prefabSlotFriendTower)
NEEDS(m_climbed, FriendTowerPanel, prefabSlotFriendTower);

/// None in the hard tower, and none for a record of another month.
static std::optional<int> FloorOfMember(TowerMode mode, int csn) {
    const TowerStageData& own = *UserData::sTowerStageData;
    // The same month number alone is not enough: a record whose reset time lies before the
    // player's own is left out too.
    if (auto tower = mode.IsNormal() ? UserData::dFriendTowerStageDatas->GetData(csn) : nullptr)
        if (tower->nTowerCurrentMonth == own.nTowerCurrentMonth &&
            tower->nNextResetTime >= own.nNextResetTime)
            return tower->nTowerNormalFloor;
    if (auto lines = mode.IsElement() ? UserData::dFriendStageClearAreaProgressDatas->GetData(csn) : nullptr)
        if (auto line = lines->GetData(mode.number)) return line->nHighStageIndex % 1000;
    return {};
}

/// The lowest first, so that those who lead are on top.
static std::vector<Ptr<FriendShowData>> MembersInTower(TowerMode mode) {
    std::vector<Ptr<FriendShowData>> members;
    for (auto& [csn, member] : UserData::sGuildData->dMemberDatas->Datas) {
        auto floor = FloorOfMember(mode, csn);
        if (!floor || member->Status != _tagFRIENDSTATUS::ACCEPTED) continue;
        auto& marker = *members.emplace_back(New<FriendShowData>(*member));
        marker.nTowerFloor = *floor;
        // The number and name are copied, as the click comes after the loop's references are gone.
        marker.slotClickHandler = [csn, name = member->Name](auto&, FriendButton button) {
            if (button == FriendButton::SlotCard || button == FriendButton::info)
                NetworkManager::SendPacket_OtherUserDetailInfo(csn, name);
        };
    }
    std::ranges::stable_sort(members, {}, [](auto& marker) { return marker->nTowerFloor; });
    return members;
}

/// Moves ascending places apart by `gap` or more, as little as that takes. All stay between 0 and 1, for
/// which they may have to stand closer.
static void SpreadOut(std::vector<float>& places, float gap) {
    struct Group {
        float sum;  // of where its first one would stand, were each alone
        size_t size;
        float First() const { return sum / static_cast<float>(size); }
    };
    // A full gap may not fit: 21 markers leave at most 1 / 20 = 0.05 between neighbours. The inner
    // max keeps a single marker from dividing by zero.
    gap = std::min(gap, 1 / std::max(static_cast<float>(places.size()) - 1, 1.f));
    std::vector<Group> groups;
    for (size_t i = 0; i < places.size(); ++i) {
        // Taking i gaps off each place turns the demand for a gap between neighbours into one that
        // the values do not descend.
        groups.push_back({places[i] - gap * static_cast<float>(i), 1});
        // A group that would start below the one before it is joined to it, and both then stand at
        // their mean. Places 0.5 and 0.5 with a gap of 0.1 become 0.5 and 0.4, join at 0.45 and
        // end as 0.45 and 0.55. This repeats, since the joined group may now clash with the one
        // before.
        while (groups.size() > 1 && groups[groups.size() - 2].First() > groups.back().First()) {
            Group upper = groups.back();
            groups.pop_back();
            groups.back().sum += upper.sum;
            groups.back().size += upper.size;
        }
    }
    // Leaves room for the markers above the first. Two places of 1 with a gap of 0.1 would start
    // at 0.95, but are held to 0.9 and so end as 0.9 and 1.
    float highest = 1 - gap * (static_cast<float>(places.size()) - 1);
    for (size_t i = 0; const Group& group : groups)
        for (size_t end = i + group.size; i < end; ++i)
            places[i] = std::clamp(group.First(), 0.f, highest) + gap * static_cast<float>(i);
}

void TowerScale::Show(TowerMode mode) {
    // At least 1, since shareOf divides by it.
    int top = std::max(mode.Floors(), 1);
    auto shareOf = [=](int floor) {
        return std::clamp(static_cast<float>(floor) / static_cast<float>(top), 0.f, 1.f);
    };
    SetUI_Text(m_top, std::to_string(top));
    SetUI_Text(m_half, std::to_string(top / 2));
    m_climbed->SetAmount(shareOf(mode.ClearedFloors()));
    auto members = MembersInTower(mode);
    std::vector<float> places;
    for (auto& member : members) places.push_back(shareOf(member->nTowerFloor));
    // The gap is one marker's height as a share of the panel's, because the places are shares too.
    // SpreadOut relies on the ascending order that MembersInTower gives.
    SpreadOut(places, prefabSlotFriendTower->GetObject().Size().y / FriendTowerPanel->Size().y);
    ShowCells(FriendTowerPanel, prefabSlotFriendTower, members,
              [&](SlotFriendCard& card, const Ptr<FriendShowData>& member, int place) {
                  Anchors anchors = card.GetObject().GetAnchors();
                  // Equal lower and upper anchors pin the marker to one height of the panel.
                  anchors.min.y = anchors.max.y = places[static_cast<size_t>(place)];
                  card.GetObject().SetAnchors(anchors);
                  card.GetObject().SetName(Format("TowerFriendItemRow_{0}", member->nTowerFloor));
                  card.SetCardData(member, eFriendList::FriendList);
              });
}
