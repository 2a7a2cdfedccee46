/*
 * Shows, in a guild dungeon battle, the next round that adds a reward, and a list of such rounds.
 * Each CreateRound closes the list and, if the battle has these rewards, fills the panel anew from
 * the current round and the player's best; with no reward ahead the panel is hidden. ItemOfRound
 * is the one source of what a round pays, and null from it means nothing. A tap just opens or
 * closes the list already filled.
 */
#include "battle/field/GameManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/dungeon/RoundWindow.h"
#include "menus/shared/Cells.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/guild/GuildDungeonData.h"
#include "util/guild/GuildDungeons.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A round's added reward. In place of the name, one that is behind the player says that it was received, or
/// comes when the battle is over.
class SlotGuildRewardCard : public Component {
public:
    void SetCardData(const Ptr<ItemShowData>& data, int nCurrentRoundStage, bool isReceived) {
        constexpr int RECEIVED = 21582;
        slotItemCard->SetCardData(data);
        SetUI_Text(roundText, GetMsg("GuildDungeon_Round", {nCurrentRoundStage}));
        // Received is asked first, since a received reward is inactive as well and would otherwise
        // be said to wait.
        SetUI_Text(rewardItemName, isReceived         ? GetMsg(RECEIVED)
                                   : data->isInactive ? GetMsg("GuildDungeon_RewardWaits")
                                                      : data->itemBaseData->excelData.name);
    }

protected:
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> roundText, rewardItemName;
};

/// In a battle of the guild's dungeon: the next round that adds a reward. A tap lists those around it.
class GuildRewardToolTip : public Component {
public:
    void OnEnable() override { Listen(g_Screen->CreateRound, &GuildRewardToolTip::OnRound); }

protected:
    void OnClick_RewardButton() { rewardContent->SetActive(!rewardContent->ActiveSelf()); }

    Ref<Object> rewardItemPanel, rewardContent;
    Ref<Label> roundText;
    Ref<SlotItemCard> rewardItemCard;
    Ref<SlotGuildRewardCard> prefabSlotGuildRewardCard;

private:
    void OnRound(int, int, bool, bool withGuildReward) {
        rewardContent->SetActive(false);
        // SetDungeonFloor stands last because it does the filling: it runs just for a guild
        // dungeon with rewards, and its answer decides whether the panel shows.
        rewardItemPanel->SetActive(withGuildReward && GameManager::Mode() == AreaModeType::GuildDungeon &&
                                   SetDungeonFloor());
    }

    // Makes a new item at each call, so the click handler set on the next reward and the mark set
    // on a listed one don't touch each other, even for the same round.
    static Ptr<ItemShowData> ItemOfRound(int round) {
        const GameManager& game = *GameManager::GetInstance();
        auto reward = GuildDungeons::RewardOfRound(game.StageIndex(), round, game.m_nGuildRaidWeekReward);
        return reward ? New<ItemShowData>(RowOf<DataItem_Item>(reward->excelData.itemid)) : nullptr;
    }

    /// False when there is no reward ahead.
    bool SetDungeonFloor() {
        const GameManager& game = *GameManager::GetInstance();
        int current = game.m_nCurrentRoundStage,
            best = game.GuildDungeon() ? game.GuildDungeon()->nShowMyBestRound : 0;
        RewardRounds rounds(current, best);
        Ptr<ItemShowData> next = ItemOfRound(rounds.next);
        if (!next) return false;
        next->slotClickHandler = Safe([this](const Ptr<ItemShowData>&) { OnClick_RewardButton(); });
        rewardItemCard->SetCardData(next);
        SetUI_Text(roundText, GetMsg("GuildDungeon_Round", {rounds.next}));

        // Cuts the list at the first round without a reward, along with whatever follows it: of
        // 10, 20 and 30, if 20 pays nothing, just 10 stays. The cells below use their item
        // unchecked and rely on this.
        rounds.listed.erase(
            std::ranges::find_if_not(rounds.listed, [](int round) { return ItemOfRound(round) != nullptr; }),
            rounds.listed.end());
        ShowCells(rewardContent, prefabSlotGuildRewardCard, rounds.listed,
                  [=](SlotGuildRewardCard& card, int round) {
                      Ptr<ItemShowData> item = ItemOfRound(round);
                      // With a best of 20 and the current round 31, round 20 is inactive and
                      // received, round 30 is inactive but still waits for the battle's end, and
                      // round 40 is shown by its item's name.
                      item->isInactive = round <= best || round < current;
                      card.SetCardData(item, round, round <= best);
                  });
        return true;
    }
};

COMPONENT(SlotGuildRewardCard, Component) FIELDS(slotItemCard, roundText, rewardItemName) NEEDS(slotItemCard);
COMPONENT(GuildRewardToolTip, Component)
FIELDS(rewardItemPanel, rewardContent, roundText, rewardItemCard, prefabSlotGuildRewardCard)
HANDLERS(OnClick_RewardButton)
NEEDS(rewardItemPanel, rewardContent, rewardItemCard, prefabSlotGuildRewardCard);
