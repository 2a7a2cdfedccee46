/*
 * Lets a test play the lobby, the server and the result screen of a battle. StandIn replaces
 * scenes by empty ones that keep the value they are opened with, and Given waits for such a scene
 * and hands that value out as a list. Answering registers a reply, and Begin loads the chosen
 * stage. Items relies on the item serials that Begin notes, so a reply has to be built after it.
 */
#include "tests/battle/end/ModeTest.h"

#include "battle/flow/ArrangementManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSController.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/account/SessionChoices.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

class StandInScene : public SSController {
public:
    void OnSet(const Value& data) override {
        given = data;
        if (auto arena = NetworkPVPManager::GetInstance())
            arena->StayFor(*this);  // as the arena's screens do
    }
    Value given;
};
COMPONENT(StandInScene, SSController);

/// Of the player's stacks, by item: an answer cannot look into the client's bag.
static std::map<int, int> s_serials;

ModeTest::ModeTest() {
    StandIn({"ZiVuriScreen_Area", "ZiVuriScreen02"});
}

void ModeTest::Answering(PacketProtocol::ECLIENTINTER request, Answer::Shape shape,
                         const std::function<void(InPacket&, OutPacket&)>& answer) {
    m_answers.emplace_back(request, shape,
                           [answer](Account&, InPacket& in, OutPacket& out) { answer(in, out); });
}

void ModeTest::StandIn(std::initializer_list<std::string> scenes) {
    for (const std::string& scene : scenes)
        SceneTexts::Add("scenes/" + scene,
                        {"StandIn.xml", "<scene name='" + scene + "' controller='StandInScene'/>"});
}

List ModeTest::Given(const std::string& scene) {
    Until([&] { return IsReady(scene); });
    Frames(2);
    const Value& given = SSSceneManager::GetController(scene).As<StandInScene>()->given;
    // A scene opened with something other than a list gives an empty one, so callers check the
    // size or use at.
    return given.Is<List>() ? given.As<List>() : List();
}

void ModeTest::Begin(bool isAuto) {
    s_serials.clear();
    for (auto& [isn, stack] : UserData::dInventoryDatas->Datas) s_serials[stack->ItemID] = isn;
    UserData::m_bSaveIngameAuto = isAuto;
    Doors::LeaveAnyway([] { SSSceneManager::Screen("ZiVuriLoadingTip"); });
    // The units of the battle before must be gone, or AwaitBattle could take the old battle for
    // the new one.
    Until([] { return PlayerManager::GetAllUnit().empty(); });
    AwaitBattle();
    if (!Game().NeedArrangement()) return;
    PlayUntil([] { return Game().GetGameReadyStatus() == GameReadyStatus::Arrange; });
    ArrangementManager::GetInstance()->FinishArrangement();
}

Ptr<ListInventoryDatas> ModeTest::Items(std::initializer_list<std::pair<int, int>> amounts) {
    auto items = New<ListInventoryDatas>();
    for (auto [id, amount] : amounts) {
        InventoryData& item = *items->Datas.emplace_back(New<InventoryData>());
        item.ItemID = id;
        // A stack the player owns keeps its serial; an item not in the bag gets 1000000 plus its
        // id, such as 1000005 for item 5.
        item.ISN = s_serials.contains(id) ? s_serials[id] : 1'000'000 + id;
        item.Amount = amount;
    }
    return items;
}
