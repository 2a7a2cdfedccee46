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
        marker.slotClickHandler = [csn, name = member->Name](auto&, FriendButton button) {
            if (button == FriendButton::SlotCard || button == FriendButton::info)
                NetworkManager::SendPacket_OtherUserDetailInfo(csn, name);
        };
    }
    std::ranges::stable_sort(members, {}, [](auto& marker) { return marker->nTowerFloor; });
    return members;
}

void TowerScale::Show(TowerMode mode) {
    int top = std::max(mode.Floors(), 1);
    auto shareOf = [=](int floor) {
        return std::clamp(static_cast<float>(floor) / static_cast<float>(top), 0.f, 1.f);
    };
    SetUI_Text(m_top, std::to_string(top));
    SetUI_Text(m_half, std::to_string(top / 2));
    m_climbed->SetAmount(shareOf(mode.ClearedFloors()));
    ShowCells(FriendTowerPanel, prefabSlotFriendTower, MembersInTower(mode),
              [&](SlotFriendCard& card, const Ptr<FriendShowData>& member) {
                  Anchors anchors = card.GetObject().GetAnchors();
                  anchors.min.y = anchors.max.y = shareOf(member->nTowerFloor);
                  card.GetObject().SetAnchors(anchors);
                  card.GetObject().SetName(Format("TowerFriendItemRow_{0}", member->nTowerFloor));
                  card.SetCardData(member, eFriendList::FriendList);
              });
}
