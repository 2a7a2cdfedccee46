// What the labyrinth's tiles give when they are completed, and the revival of a hero between them.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/item/ShopType.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/item/Gains.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/hero/HeroShowData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "util/item/GetItemPopups.h"
#include "util/item/Price.h"
#include "util/labyrinth/SeenTalismans.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

using Tile = _tagLABYRINTH_TILE_TYPE;

// Shown when a healing tile was used but helped nobody. The kind of tile picks between them.
constexpr int NOBODY_IS_WOUNDED = 40353, NOBODY_HAS_FALLEN = 40354;
// The first two are questions with a price, the third a toast that ends the matter.
constexpr int REVIVE_FOR_AN_ITEM = 40331, REVIVE_FOR_CRYSTALS = 40332, NO_MORE_REVIVALS = 40333;

void AnnounceTile(Tile kind) {
    Announce(IC_Labylinth_Complete, static_cast<int>(kind));
}

/// Most tiles say first what was chosen; after "nothing" no more follows.
bool ReadIsChosen(InPacket& iPacket) {
    return iPacket.Decode4() != _tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT;
}

// A number above zero announces the tiles of another floor, which then refill the store. Otherwise
// the present tiles stay, and nothing more is read.
bool ReadNextFloor(InPacket& iPacket) {
    if (iPacket.Decode4() <= 0) return false;
    UserData::dLabyrinthTileDatas->DecodeData(iPacket);
    return true;
}

void ReadTalisman(InPacket& iPacket) {
    UserData::dLabyrinthTalismanDatas->SetData(Read<LabyrinthTalismanData>(iPacket));
}

// The tile stands before the talisman in the packet, both for a reward and for a purchase.
void ReadTileAndTalisman(InPacket& iPacket) {
    UserData::dLabyrinthTileDatas->SetData(Read<LabyrinthTileData>(iPacket));
    ReadTalisman(iPacket);
}

// Passing stores nothing, but the popup is closed and the tile announced all the same, so that the
// lobby can go on.
void OnResponseLabylinthComplete_Talisman_Reward(InPacket& iPacket) {
    if (ReadIsChosen(iPacket)) ReadTileAndTalisman(iPacket);
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Labyrinth_Talisman_Reward");
    AnnounceTile(Tile::HIGH_WAR);
}

// Unlike the reward above, the tiles of the next floor stand before the choice, and the talisman
// comes without a tile of its own.
void OnResponseLabylinthComplete_LastStage_Talisman_Reward(InPacket& iPacket) {
    bool hasNextFloor = ReadNextFloor(iPacket);
    if (ReadIsChosen(iPacket)) ReadTalisman(iPacket);
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Labyrinth_Talisman_Reward");
    // BOSS_WAR is announced only when another floor was read. Without one, the event is the same
    // as for HIGH_WAR.
    AnnounceTile(hasNextFloor ? Tile::BOSS_WAR : Tile::HIGH_WAR);
}

void OnResponseLabylinthComplete_TalismanShop(InPacket& iPacket) {
    if (ReadIsChosen(iPacket)) {
        ReadTileAndTalisman(iPacket);
        TakeCost(iPacket);
    }
    // After a purchase the trader's popup stays open as long as the tile is not complete. The
    // value is current, because the run's data were read before this handler was called.
    if (UserData::sLabyrinthData->nCurrentlocationTileComplete > 0)
        SSSceneManager::CheckSceneClose("ZiVuriPopup_Labyrinth_WanderingTrader");
    AnnounceTile(Tile::TALISMAN_SHOP);
}

/// Takes the heroes' new health over, and shows it rising from the old one, which goes along by their
/// serials.
void ShowHealing(const Ptr<LabyrinthUseHeroDatas>& healed) {
    auto before = New<ValueDatas>();
    for (auto& [key, hero] : healed->Datas) {
        // Two keys are at work: the store finds a hero by `nHeroIndex`, while the old health is
        // filed under `nHSN`. A hero that the store lacks has no old health to show, and is passed
        // over.
        auto known = UserData::dMyLabyrinthUseHeroData->GetData(hero->nHeroIndex);
        if (!known) continue;
        auto health = New<ValueData>();
        health->nValueID = hero->nHSN;
        // Must be noted before the store gets the healed hero. If hero 71 had 200 left and now has
        // 900, `before` holds 200 under 71 and `healed` holds the 900.
        health->nValueNum = known->nRemainHP;
        before->Datas.Add(hero->nHSN, health);
        hero->dLabyrinthHeroSkillDatas = known->dLabyrinthHeroSkillDatas;  // they cool down all the same
        UserData::dMyLabyrinthUseHeroData->SetData(hero);
    }
    SSSceneManager::PopUp("ZiVuriScreen_Labyrinth_Heal_Result", List{healed, before});
}

void OnResponseLabylinthComplete_Heal(InPacket& iPacket, Tile kind) {
    if (ReadIsChosen(iPacket)) {
        auto healed = Read<LabyrinthUseHeroDatas>(iPacket);
        // An empty set means that the tile was used without effect, which is told by a toast in
        // place of the result screen.
        if (healed->Datas.Count() > 0)
            ShowHealing(healed);
        else
            ShowResultToast(kind == Tile::REVIVAL ? NOBODY_HAS_FALLEN : NOBODY_IS_WOUNDED);
    }
    AnnounceTile(kind);
}

/// The lobby goes on only when the player has seen them.
void ShowFinds(const Ptr<ListInventoryDatas>& finds, Tile kind) {
    auto goOn = [kind](SSController&) { AnnounceTile(kind); };
    // Each branch leads to a single announcement: with finds, it is left to the popup's callback;
    // without any, there is no popup to wait for and it is made at once.
    if (finds->Datas.size() > 1)
        ShowRewardList(finds, ITEMS_DRAWN, goOn);
    else if (finds->Datas.size() == 1)
        ShowReward(finds->Datas[0], nullptr, YOU_HAVE_RECEIVED, goOn);
    else
        AnnounceTile(kind);
}

void OnResponseLabylinthComplete_TreasureBox(InPacket& iPacket) {
    auto finds = TakeGains(iPacket);
    // Heroes stand behind the items in the reply, and join the same list so that one popup shows
    // everything.
    AppendHeroEntries(*finds, *TakeHeroes(iPacket));
    ShowFinds(finds, Tile::TREASURE_BOX);
}

void OnResponseLabylinthComplete_Secret_Passage(InPacket& iPacket) {
    // The answer is not needed here. The call still has to be made, to refill the tiles if there
    // are new ones and to reach the gains behind them.
    ReadNextFloor(iPacket);
    ShowFinds(TakeGains(iPacket), Tile::SECRET_PASSAGE);
}

void OnResponseLabylinthComplete_Remove_Debuff(InPacket& iPacket) {
    int key = iPacket.Decode4();
    auto curse = UserData::dLabyrinthTalismanDatas->GetData(key);
    // If the talisman or its row in the table cannot be found, nothing is removed and no popup
    // opens, but the tile is announced all the same.
    if (auto level =
            curse ? RowOf<DataLabyrinth_Labyrinth_Talisman>(curse->nTalismanUpgradeIndex) : nullptr) {
        // `curse` remains in use after this: the loop needs its base index.
        UserData::dLabyrinthTalismanDatas->Datas.Remove(key);
        int last = level->excelData.index;
        // Its levels lie in a row, and end where the table does.
        for (int index = last; index >= curse->nTalismanBaseIndex; --index) {
            // Goes down from the present level to the base and forgets that each was seen: from
            // 1203 with a base of 1201, it clears 1203, 1202 and 1201.
            if (!FindRowOf<DataLabyrinth_Labyrinth_Talisman>(index)) break;
            UtilFunction::DeleteCheckedTalisman(index);
        }
        SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Remove_Debuff_Result", List{last});
    }
    AnnounceTile(Tile::REMOVE_DEBUFF);
}

void OnResponseLabylinthComplete(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto kind = static_cast<Tile>(iPacket.Decode4());
    // The refusal, the kind and the run's data come first for every tile. The handlers below read
    // what is left, so they must be called with the packet at this point.
    UserData::sLabyrinthData->DecodeData(iPacket);
    switch (kind) {
        case Tile::NORMAL_WAR:
            return AnnounceTile(kind);
        case Tile::HIGH_WAR:
            return OnResponseLabylinthComplete_Talisman_Reward(iPacket);
        case Tile::BOSS_WAR:
            return OnResponseLabylinthComplete_LastStage_Talisman_Reward(iPacket);
        case Tile::TALISMAN_SHOP:
            return OnResponseLabylinthComplete_TalismanShop(iPacket);
        // Both kinds have the same layout, so one handler serves them and is told which it was.
        case Tile::RECORVERY:
        case Tile::REVIVAL:
            return OnResponseLabylinthComplete_Heal(iPacket, kind);
        case Tile::TREASURE_BOX:
            return OnResponseLabylinthComplete_TreasureBox(iPacket);
        case Tile::REMOVE_DEBUFF:
            return OnResponseLabylinthComplete_Remove_Debuff(iPacket);
        case Tile::SECRET_PASSAGE:
            return OnResponseLabylinthComplete_Secret_Passage(iPacket);
        default:
            return;
    }
}

void OnResponseLabylinthRevive(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::sLabyrinthData->DecodeData(iPacket);
    // A set of one, because `ShowHealing` takes the same kind of set as the healing tiles do.
    auto revived = New<LabyrinthUseHeroDatas>();
    revived->SetData(Read<LabyrinthUseHeroData>(iPacket));
    TakeCost(iPacket);
    // Has to come before `SetDatas`, since it takes the old health from the store. `SetDatas` then
    // also stores a hero that was passed over there as unknown.
    ShowHealing(revived);
    UserData::dMyLabyrinthUseHeroData->SetDatas(*revived);
    Announce(IC_Labylinth_Revive);
}

// The hero and the price are captured by value, because the answer comes after this function has
// returned. The item of the price also tells the server what to use up.
void AskToRevive(int text, int heroID, const Price& price) {
    AskPrice(
        nullptr, ResManagerMessage::GetMsg(text), price,
        [heroID, price] { SendPacket_LabylinthRevive(heroID, price.itemID); },
        ResManagerMessage::GetMsg("Labyrinth_Revival"));
}

const PacketFamily s_labyrinthTiles([] {
    AddPacketHandler(IC_Labylinth_Complete, OnResponseLabylinthComplete);
    AddPacketHandler(IC_Labylinth_Revive, OnResponseLabylinthRevive);
});

}  // namespace

bool SendPacket_LabylinthComplete(int nCurrentlocationTileIndex,
                                  _tagLABYRINTH_TILE_TYPE nCurrentlocationTileType, int nSelectSlot) {
    return SendRequest(CI_Labylinth_Complete, nCurrentlocationTileIndex, nCurrentlocationTileType,
                       nSelectSlot);
}

bool SendPacket_LabylinthRevive(int nHeroIndex, int nUseItem) {
    return SendRequest(CI_Labylinth_Revive, nHeroIndex, nUseItem);
}

void OpenPopup_LabyrinthHeroRevive(const Ptr<HeroShowData>& showData) {
    auto hero = showData ? UserData::dMyLabyrinthUseHeroData->GetData(showData->HeroID) : nullptr;
    // Nothing opens for null data, for a hero that is not part of the run, or for one that still
    // has health.
    if (!hero || hero->nRemainHP > 0) return;
    int heroID = showData->HeroID;
    // An item goes before crystals, and the limit on revivals below is not checked for it.
    if (InventoryDatas::GetAmountByItemID(_tagITEMID::LABYRINTH_REVIVE) > 0)
        return AskToRevive(REVIVE_FOR_AN_ITEM, heroID, {_tagITEMID::LABYRINTH_REVIVE, 1});

    int revivals = UserData::sLabyrinthData->nHeroReviveCount;
    if (revivals >= Tuning("c_labyrinth_revive_cost_up_maxcount")) return ShowResultToast(NO_MORE_REVIVALS);
    // The price doubles with each revival so far: with a tuned cost of 50 it is 50 at first, then
    // 100, then 200. It is at least 1, even if the tuned cost is 0.
    int price =
        std::max(1, Tuning("c_labyrinth_revive_cost") * ToInt(Pow(2.f, static_cast<float>(revivals))));
    AskToRevive(REVIVE_FOR_CRYSTALS, heroID, {_tagITEMID::GEM, price});
}

}  // namespace NetworkManager
