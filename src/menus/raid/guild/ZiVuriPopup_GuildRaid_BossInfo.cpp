/*
 * Shows a single raid boss in a popup and leads from it to the team. OnSet takes the stage index
 * from the opening parameters, and Draw derives everything else from that index: the boss row, the
 * weakness, the rewards and the state of the attack button. The attack handler asks GuildRaidDoors
 * again before it leaves, since what was drawn may be older than the state of the raid.
 */
#include "data/ResManagerMessage.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/stage/DataStage_Empower.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/raid/guild/GuildRaidDoors.h"
#include "menus/raid/guild/SlotGuildRaidBossInfoCard.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "ui/cards/SlotPowerCard.h"
#include "ui/cards/SlotPowerShowData.h"
#include "util/guild/GuildRaidBoss.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

class SlotGuildRaidRewardInfoCard : public Component {
public:
    void SetCardData(int nTitleKey, int itemID, int amount) {
        SetUI_Text(_titleText, GetMsg(nTitleKey));
        m_item->SetItem(itemID, amount);
    }

protected:
    Ref<Label> _titleText;
    Ref<SlotItemCard> m_item;
};

/// The boss of the stage that it is opened with: its health, its weakness, and what it pays.
class ZiVuriPopup_GuildRaid_BossInfo : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Falls back to stage 0 when the popup is opened without a parameter.
        nStageIndex = Param(data, 0, 0);
    }

protected:
    void Draw() override {
        constexpr int TICKETS_LEFT = 26013;
        auto boss =
            DataGuildbossraid_Guildbossraid_Boss::Instance()->GetCurResourceDataByStageIndex(nStageIndex);
        // The rewards are read from this row, so a stage without one closes the popup before any
        // part of it is filled.
        if (!boss) return Close();
        int tickets = UserData::myUserInfo->MyPoint_GuildRaidTicket;
        _bossInfo->SetStage(nStageIndex);
        // A fallen boss can still be read about; just the attack is disabled.
        SetUI_ButtonInteractable(m_attackButton, !HasGuildRaidBossFallen(nStageIndex));
        SetUI_Text(_costText, GetMsg(TICKETS_LEFT, {tickets, GuildRaidTicketsOfDay()}));
        SetWeeknessInfo(WeaknessOfGuildRaidBoss(nStageIndex));
        SetRewardCards(boss->excelData);
    }

    void OnButtonExplore() {
        // The checks run from left to right and end at the first that refuses, so the later ones
        // are not asked after that.
        if (TooSoon(0.2f) || !GuildRaidDoors::MayFight() || !GuildRaidDoors::IsStanding(nStageIndex)) return;
        Close();
        GuildRaidDoors::OpenTeam(nStageIndex);
    }

    Ref<SlotGuildRaidBossInfoCard> _bossInfo;
    Ref<SlotPowerCard> _weeknessIcon;
    Ref<Label> _weeknessText, _costText;
    Ref<Button> m_attackButton;
    std::vector<Ref<SlotGuildRaidRewardInfoCard>> _slotGuildRaidRewardInfoCard;

private:
    void SetWeeknessInfo(const Ptr<const DataStage_Empower::groupData>& power) {
        // A null power means that the boss has no weakness: the icon is hidden, the text is
        // emptied, and SetCardData is skipped because there is no index to give it.
        SetUI_ActiveSelf(_weeknessIcon, power != nullptr);
        SetUI_Text(_weeknessText, power ? power->excelData.desc : "");
        if (power) _weeknessIcon->SetCardData(New<SlotPowerShowData>(power->excelData.index));
    }

    void SetRewardCards(const DataGuildbossraid_Guildbossraid_Boss::Row& boss) {
        constexpr int FOR_A_FIGHT = 26010, FOR_THE_LAST_BLOW = 26011, FOR_DAMAGE = 26012;
        auto& cards = _slotGuildRaidRewardInfoCard;
        // The order of the cards in the field is fixed: fight, last blow, damage. With fewer than
        // three cards, at() throws instead of reading past the end.
        cards.at(0)->SetCardData(FOR_A_FIGHT, boss.attack_reward, boss.attack_reward_amount);
        cards.at(1)->SetCardData(FOR_THE_LAST_BLOW, boss.strike_reward, boss.strike_reward_amount);
        cards.at(2)->SetCardData(FOR_DAMAGE, boss.damage_reward, boss.damage_reward_amount);
    }

    int nStageIndex = 0;
};

COMPONENT(SlotGuildRaidRewardInfoCard, Component) FIELDS(_titleText, m_item) NEEDS(m_item);
COMPONENT(ZiVuriPopup_GuildRaid_BossInfo, MenuScene)
FIELDS(_bossInfo, _weeknessIcon, _weeknessText, _costText, m_attackButton, _slotGuildRaidRewardInfoCard)
HANDLERS(OnButtonExplore) NEEDS(_bossInfo, _weeknessIcon);
