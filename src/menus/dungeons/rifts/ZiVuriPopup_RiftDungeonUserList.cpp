/*
 * Shows who has been in the selected rift, with its leader, its visits and its rewards. Draw makes
 * a RiftUserCard for each user whose hero has a row, then DrawInfo fills the rest from the area's
 * row. Cards and popup both read UserData::SelectRiftDungeonData, so it must be set before the
 * popup is drawn. The leader that DrawInfo finds is kept in m_leader for the button that opens his
 * details.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "net/requests/social/FriendRequests.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/social/PlayerLevel.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A player who has been in the rift. A tap opens the profile.
class RiftUserCard : public Component {
public:
    void SetCardData(const Ptr<RiftUserDungeonData>& user) {
        constexpr int ENTRIES = 20481, REACHED = 20482;
        itemShowData = user;
        // A costume number of 0 or 1 is not looked up, and neither these nor a costume without a
        // row has an icon of its own here: the hero's icon is used instead. That hero's row is
        // read unchecked, which relies on the filter in Draw.
        auto costume =
            user->DefenderHeroCostume > 1 ? FindRowOf<DataHero_Costume>(user->DefenderHeroCostume) : nullptr;
        heroIcon->SetSprite(costume ? costume->excelData.heroIcon
                                    : RowOf<DataHero_HeroBase>(user->DefenderHeroIndex)->excelData.heroIcon);
        SetUI_Text(NameText, EscapeMarks(user->Name));
        SetUI_Text(LevelText, PlayerLevelText(user->EXP));
        SetUI_Text(EnterCountText, GetMsg(ENTRIES, {user->EnterCount}));

        auto area = RowOf<DataStage_AreaBase>(UserData::SelectRiftDungeonData->AreaIndex);
        auto cleared = FindRowOf<DataStage_StageBase>(user->ClearStageIndex);
        // The stage reached is the one after the last cleared, but not beyond the last stage. With
        // a start_stage_vol of 5, clearing stage 2 gives 3, and clearing stage 5 gives min(6, 5) =
        // 5. Who has cleared nothing stands at 1.
        int reached =
            area && cleared ? std::min(cleared->excelData.stage + 1, area->excelData.start_stage_vol) : 1;
        SetUI_Text(ClearText, GetMsg(REACHED, {reached}));
    }

protected:
    void OnClickSlotCard() {
        NetworkManager::SendPacket_OtherUserDetailInfo(itemShowData->CSN, itemShowData->Name);
    }

    Ref<Image> heroIcon;
    Ref<Label> NameText, LevelText, EnterCountText, ClearText;

private:
    Ptr<RiftUserDungeonData> itemShowData;
};

/// Who has been in `UserData::SelectRiftDungeonData`, and what it gives to all of them.
class ZiVuriPopup_RiftDungeonUserList : public MenuScene {
protected:
    void Draw() override {
        std::vector<Ptr<RiftUserDungeonData>> users;
        // RiftUserCard reads the row of this hero without a check when there is no costume to
        // show, so users without one must be dropped here.
        for (auto& [csn, user] : UserData::dRiftUserDungeonDatas->Datas)
            if (FindRowOf<DataHero_HeroBase>(user->DefenderHeroIndex)) users.push_back(user);
        m_RiftUserCardList->Show<RiftUserCard>(users, &RiftUserCard::SetCardData);
        if (auto area = RowOf<DataStage_AreaBase>(UserData::SelectRiftDungeonData->AreaIndex))
            DrawInfo(area->excelData);
    }

    void OnButton_HeroInfo() {
        // There is no leader until DrawInfo has found one, and until then the button does nothing.
        if (m_leader)
            SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{New<HeroShowData>(m_leader), true});
    }

    Ref<CardList> m_RiftUserCardList;
    Ref<Label> FinderName, TotalUserCount, DungeonName, RewardText;
    Ref<Image> HeroIcon;
    Ref<SlotTowerRewardCard> m_firstReward, m_joinReward;

private:
    void DrawInfo(const DataStage_AreaBase::Row& area) {
        constexpr int FOUND_BY = 20325, GUILD_NAME = 22022, REWARDS = 20480, GUILD_REWARDS = 22113,
                      VISITS = 20476, FOR_FIRST_WIN = 20478, FOR_COMPANY = 20479;
        const RiftDungeonData& rift = *UserData::SelectRiftDungeonData;
        auto dungeon = RowOf<DataStage_Difficulty>(area.area_index);
        // The leader is filled in a local object and kept only after the check below. If he or the
        // dungeon's row is missing, m_leader and the labels stay as they were, while the list of
        // users is already drawn.
        auto leader = New<HeroData>();
        GetStageLeaderHero(area.start_stage, *leader);
        if (!dungeon || !leader->heroBaseData) return;
        m_leader = leader;
        bool isOfGuild = rift.GuildSN > 0;
        HeroIcon->SetSprite(leader->heroBaseData->excelData.heroIcon);
        SetUI_Text(DungeonName, dungeon->excelData.difficulty_name);
        std::string finder = EscapeMarks(rift.FinderName);
        // For a guild's rift the name is first wrapped in GUILD_NAME, and the result then goes
        // into FOUND_BY. It is escaped once, before either message.
        SetUI_Text(FinderName, GetMsg(FOUND_BY, {isOfGuild ? GetMsg(GUILD_NAME, {finder}) : finder}));
        SetUI_Text(RewardText, GetMsg(isOfGuild ? GUILD_REWARDS : REWARDS));
        SetUI_Text(TotalUserCount, GetMsg(VISITS, {rift.TotalEnterCount, rift.TotalUserCount}));
        // A reward id of 0 hides its card. SetCardData still runs for a hidden card, so it has to
        // accept that id.
        SetUI_ActiveSelf(m_firstReward, area.rift_first_reward_id > 0);
        SetUI_ActiveSelf(m_joinReward, area.rift_join_reward_id > 0);
        m_firstReward->SetCardData(GetMsg(FOR_FIRST_WIN), area.rift_first_reward_id,
                                   area.rift_first_reward_count, false);
        m_joinReward->SetCardData(GetMsg(FOR_COMPANY, {area.rift_join_require_person}),
                                  area.rift_join_reward_id, area.rift_join_reward_count, false);
    }

    Ptr<HeroData> m_leader;
};

COMPONENT(RiftUserCard, Component)
FIELDS(heroIcon, NameText, LevelText, EnterCountText, ClearText) HANDLERS(OnClickSlotCard) NEEDS(heroIcon);

COMPONENT(ZiVuriPopup_RiftDungeonUserList, MenuScene)
FIELDS(m_RiftUserCardList, FinderName, TotalUserCount, DungeonName, RewardText, HeroIcon, m_firstReward,
       m_joinReward)
HANDLERS(OnButton_HeroInfo) NEEDS(m_RiftUserCardList, HeroIcon, m_firstReward, m_joinReward);
