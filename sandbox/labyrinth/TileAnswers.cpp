// The steps of a run: from tile to tile, what each of them gives, and the revival between them.
#include "data/labyrinth/DataLabyrinth_Labyrinth_Area.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_heal.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_restart_reward.h"
#include "net/Tuning.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Pay.h"
#include "sandbox/labyrinth/Labyrinth.h"
#include "sandbox/player/Chance.h"
#include "sandbox/server/Answer.h"
#include "state/Defaults.h"
#include "util/labyrinth/TalismanOffer.h"

namespace {

// The client sends this in place of a slot when the player takes nothing from the tile.
constexpr int PASSES = _tagDEFAULT::LABYRINTH_REWARD_PASS_SLOT;

/// The boss of a cursed floor strikes in every second hall, until its curses are spent. Else empty.
Ptr<LabyrinthTalismanData> SufferCurse(Account& player, LabyrinthRun& run) {
    auto& floor = run.Floor();
    // Halls 1, 3 and 5 can bring a curse, halls 2 and 4 cannot. Move calls this after the step, so
    // that it looks at the run as it stands on the new tile.
    if (floor.curse_itemdrop == 0 || run.place->nCurseCount >= floor.curse_max_cnt || run.Hall() % 2 == 0)
        return {};
    std::vector<int> curses = TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE::DEBUFF);
    // Only curses that the run can still take are drawn from. If none is left, the function
    // returns before the count is raised, so the floor's allowance is not used up.
    std::erase_if(curses, [&](int kind) { return !TalismanOffer(kind, *run.talismans, {}).CanBeTaken(); });
    if (curses.empty()) return {};
    ++run.place->nCurseCount;
    return TakeTalisman(player, Dice(player).OneOf(curses));
}

/// The completion of the tile on which the player stands. The reply begins with the run as it is afterwards,
/// so each kind first acts, then calls `Begin`.
class TileCompletion {
public:
    // Members are initialised in the order of their declaration, so m_run has to stay declared
    // before m_tile, which is looked up through it.
    TileCompletion(Account& player, int slot, OutPacket& reply)
        : m_player(player),
          m_run(OpenRun(player)),
          m_tile(Need(m_run.tiles->GetData(m_run.place->nCurrentlocationTileIndex))),
          m_slot(slot),
          m_reply(reply) {}

    void Complete(int index, _tagLABYRINTH_TILE_TYPE kind) {
        using enum _tagLABYRINTH_TILE_TYPE;
        // Both values come from the client and must agree with the tile on which the run stands,
        // so a late request for an earlier tile is refused.
        Need(index == m_tile->nLabyrinthTileIndex && kind == m_tile->nLabyrinthTileType);
        // The mark is set before the tile acts, because LeaveFloor and TakePassage move the run to
        // another floor, and a later mark would fall on the new place. Trade takes it back while
        // goods remain.
        Need(!std::exchange(m_run.place->nCurrentlocationTileComplete, 1), Refusal::ALREADY_DONE);
        // The comparison relies on the order of the enum: kinds up to BOSS_WAR also need the mark
        // of a finished battle.
        if (kind <= BOSS_WAR) Need(m_run.place->nCurrentlocationTileIngameComplete, Refusal::NOT_NOW);
        switch (kind) {
            case HIGH_WAR:
                return TakeSpoils();
            case BOSS_WAR:
                return LeaveFloor();
            case TALISMAN_SHOP:
                return Trade();
            case RECORVERY:
            case REVIVAL:
                return Heal(kind == REVIVAL);
            case TREASURE_BOX:
                return OpenTreasure();
            case REMOVE_DEBUFF:
                return LiftCurse();
            case SECRET_PASSAGE:
                return TakePassage();
            // NORMAL_WAR has no case of its own and is refused here: its completion does not come
            // through this request.
            default:
                Refuse();
        }
    }

private:
    // The kind is that of the tile just completed, even if the run has moved to another floor by
    // now, whereas the place is written as it is at the time of the call.
    OutPacket& Begin() { return m_reply << static_cast<int>(m_tile->nLabyrinthTileType) << m_run.place; }

    // Each offer can be taken once. The reference remains valid after the return because the
    // tile's list still holds the offer.
    LabyrinthTileSelectRewardData& TakeOffer() {
        auto offer = Need(m_tile->dLabyrinthTileSelectRewardDatas->GetData(m_slot));
        Need(!std::exchange(offer->nRewardComplete, 1), Refusal::ALREADY_DONE);
        return *offer;
    }

    // Passing gives an empty pointer and marks no offer, and the callers then leave the talisman
    // out of the reply.
    Ptr<LabyrinthTalismanData> TakeChosenTalisman() {
        return m_slot == PASSES ? nullptr : TakeTalisman(m_player, TakeOffer().nRewardIndex);
    }

    // The tiles follow only behind a 1, so the flag tells the client whether to read them.
    void BeginWithFloor(bool isNew) {
        Begin() << int{isNew};
        if (isNew) m_reply << m_run.tiles;
    }

    void TakeSpoils() {
        auto talisman = TakeChosenTalisman();
        Begin() << m_slot;
        if (talisman) m_reply << m_tile << talisman;
    }

    void LeaveFloor() {
        auto talisman = TakeChosenTalisman();
        // EnterFloor runs before the reply begins, so the place in it is already that of the new
        // floor. If there is no new floor, the flag is 0 and no tiles follow, but the tile still
        // counts as completed.
        BeginWithFloor(EnterFloor(m_player, m_run.place->nLabyrinthFloor + 1));
        m_reply << m_slot;
        if (talisman) m_reply << talisman;
    }

    /// The trader stays until the player leaves, or has bought everything.
    void Trade() {
        // Leaving keeps the mark that Complete has set, and so closes the shop.
        if (m_slot == PASSES) return void(Begin() << m_slot);
        auto& offer = TakeOffer();
        auto talisman = TakeTalisman(m_player, offer.nRewardIndex);
        auto cost = Pay(m_player, offer.nRewardCostResourceID, offer.nRewardCostAmount);
        // One unsold good is enough to reopen the tile. With three goods, the first two purchases
        // clear the mark again, and the third leaves it set.
        for (auto& [slot, good] : m_tile->dLabyrinthTileSelectRewardDatas->Datas)
            if (!good->nRewardComplete) m_run.place->nCurrentlocationTileComplete = 0;
        Begin() << m_slot << m_tile << talisman << cost;
    }

    /// The worst hurt come first; only the altar also raises the fallen. The client is not told that the
    /// offer was taken, so it stays unmarked.
    void Heal(bool raisesFallen) {
        // The reply can begin before the healing, which changes the heroes but not the place.
        Begin() << m_slot;
        if (m_slot == PASSES) return;
        auto& way = NeedRow<DataLabyrinth_Labyrinth_heal>(
            Need(m_tile->dLabyrinthTileSelectRewardDatas->GetData(m_slot))->nRewardIndex);
        std::vector<Ptr<LabyrinthUseHeroData>> needy;
        // Heroes at full health are passed over, and so are those that the player no longer owns.
        for (auto& [kind, hero] : m_run.heroes->Datas)
            if (hero->nRemainHP < LabyrinthRun::UNHURT && (hero->nRemainHP > 0 || raisesFallen) &&
                Heroes(std::as_const(m_player)).Find(hero->nHSN))
                needy.push_back(hero);
        // With health 72, 0 and 45 and help for two, the altar picks 0 and 45, the other tile 45
        // and 72.
        std::ranges::stable_sort(needy, {}, [](auto& hero) { return hero->nRemainHP; });
        // The smaller number is taken because resize would otherwise fill the list with empty
        // pointers, which the loop below follows.
        needy.resize(std::min(needy.size(), static_cast<size_t>(way.personnel_number)));
        LabyrinthUseHeroDatas healed;
        for (auto& hero : needy)
            healed.SetData(
                NoteHealth(*m_run.heroes, hero->nHeroIndex, hero->nHSN, hero->nRemainHP + way.value));
        m_reply << healed;
    }

    void OpenTreasure() {
        // The slot plays no part here: a treasure cannot be passed.
        Gains gains = GrantTileReward(m_player);
        Begin() << gains.list << gains.heroes;
    }

    void LiftCurse() {
        std::vector<int> curses = TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE::DEBUFF);
        std::erase_if(curses, [&](int kind) { return !m_run.talismans->GetData(kind); });
        // Chance picks among the curses that the run really holds. A 0 tells the client that none
        // was lifted, be it that the player passed or had none.
        int lifted = m_slot == PASSES || curses.empty() ? 0 : Dice(m_player).OneOf(curses);
        m_run.talismans->Datas.Remove(lifted);
        Begin() << lifted;
    }

    void TakePassage() {
        Gains gains;
        if (m_slot != PASSES) {
            // The tile's parameter is the number of floors to skip: from floor 12, a 3 leads to
            // 15.
            int floor = m_run.place->nLabyrinthFloor + m_tile->nLabyrinthParam;
            // Unlike at the boss, a floor that cannot be entered is a refusal here, as the passage
            // has nothing else to give.
            Need(m_tile->nLabyrinthParam > 0 && EnterFloor(m_player, floor));
            auto& start = NeedRow<DataLabyrinth_Labyrinth_restart_reward>(floor);
            gains = Grant(m_player, start.labyrinthreward_id1, start.labyrinthreward_cnt1);
        }
        BeginWithFloor(m_slot != PASSES);
        // The list is written even when the player passes; it is then empty.
        m_reply << gains.list;
    }

    Account& m_player;
    LabyrinthRun& m_run;
    Ptr<LabyrinthTileData> m_tile;  // outlives its floor
    int m_slot;
    OutPacket& m_reply;
};

}  // namespace

ANSWER(CI_Labylinth_Move, RESULT) {
    constexpr int NO_TICKET = 40363;
    int tile = request.Decode4();
    LabyrinthRun& run = OpenRun(player);
    auto& here = NeedRow<DataLabyrinth_Labyrinth_Area>(run.place->nLabyrintMapIndex,
                                                       run.place->nCurrentlocationTileIndex);
    Need(run.place->nCurrentlocationTileComplete, Refusal::NOT_NOW);
    // The test for a positive number keeps a request of 0 from matching a neighbour that is
    // entered as 0.
    Need(tile > 0 && (tile == here.nextboard1 || tile == here.nextboard2));
    Pay(player, _tagITEMID::LABYRINTH_TICKET, 1, NO_TICKET);
    StepOn(run, tile);
    // Tile() gives the tile on which the run stands, so the kind can be tested only after the
    // step.
    Need(run.Tile().nLabyrinthTileType != _tagLABYRINTH_TILE_TYPE::HIDE);
    auto curse = SufferCurse(player, run);
    // The place is written after SufferCurse, so it contains the raised count of curses.
    reply << run.place << Tickets(player) << ListInventoryDatas() << uint8_t{curse != nullptr};
    if (curse) reply << curse;
}

ANSWER(CI_Labylinth_Complete, RESULT) {
    // Declarators are evaluated from left to right. As arguments of one call, the three reads
    // would have no fixed order.
    int index = request.Decode4(), kind = request.Decode4(), slot = request.Decode4();
    TileCompletion(player, slot, reply).Complete(index, static_cast<_tagLABYRINTH_TILE_TYPE>(kind));
}

/// Once for each battle: the tile's parameter remembers it.
ANSWER(CI_Labyrinth_Reset_TalismanReward, RESULT) {
    LabyrinthRun& run = OpenRun(player);
    // New offers are to be had only between the end of the battle and the choice of a reward.
    Need(run.place->nCurrentlocationTileIngameComplete && !run.place->nCurrentlocationTileComplete,
         Refusal::NOT_NOW);
    LabyrinthTileData& tile = run.Tile();
    // In a secret passage the same field holds the number of floors to skip; here it is only a
    // mark.
    Need(!std::exchange(tile.nLabyrinthParam, 1), Refusal::LIMIT_REACHED);
    // Only the offers of the freshly made tile are taken over, so the mark in the parameter stays.
    tile.dLabyrinthTileSelectRewardDatas =
        MakeTile(player, tile.nLabyrinthTileIndex, tile.nLabyrinthTileType)->dLabyrinthTileSelectRewardDatas;
    reply << tile;
}

ANSWER(CI_Labylinth_Revive, RESULT) {
    int heroID = request.Decode4(), item = request.Decode4();
    LabyrinthRun& run = OpenRun(player);
    auto hero = Need(run.heroes->GetData(heroID));
    // The call is there for its check alone; the hero that it returns is not needed.
    OwnHero(player, hero->nHSN);
    Need(hero->nRemainHP < 1, Refusal::ALREADY_DONE);
    int64_t price = 1;
    if (item != _tagITEMID::LABYRINTH_REVIVE) {
        int& revivals = run.place->nHeroReviveCount;
        Need(item == _tagITEMID::GEM);
        Need(revivals < Tuning("c_labyrinth_revive_cost_up_maxcount"), Refusal::LIMIT_REACHED);
        // Each revival for gems doubles the price of the next: a base of 50 gives 50, 100, 200.
        // The shift uses the count before it is raised, and at least one gem is due. Revivals by
        // item do not count.
        price = std::max<int64_t>(1, int64_t{Tuning("c_labyrinth_revive_cost")} << revivals++);
    }
    hero->nRemainHP = LabyrinthRun::UNHURT;
    reply << run.place << hero << Pay(player, item, price);
}
