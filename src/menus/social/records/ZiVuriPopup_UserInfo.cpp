/*
 * Draws a profile with its defender, tower floor, strongest heroes, dungeon records and trophies.
 * Draw runs the base scene first, then fills the parts from the profile. DrawAreas builds a card
 * for each area through FillStage or FillRounds and grades the mode by the lowest result they
 * return. Trophies here end at gold and mostly use steps given in this class; the arena alone
 * takes its grade from RecordGrades.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/base/TolerantSort.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/profile/ProfileDefender.h"
#include "menus/social/profile/ProfileScene.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "menus/social/records/SlotBestRecordCard.h"
#include "net/Tuning.h"
#include "state/hero/HeroShowData.h"
#include "state/social/OtherUserDetailData.h"
#include "state/stage/TowerStageData.h"
#include "ui/UIScreenSprite.h"
#include "util/stage/FloorText.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The older form of a profile, with its records on tabs of its own and trophies up to gold.
class ZiVuriPopup_UserInfo : public ProfileScene {
public:
    Ref<ProfileDefender> m_Defender;
    Ref<Label> m_TowerRecordText, m_ArenaTowerLevelText;
    Ref<CardList> m_BestHeroList, m_AwakenDungeonList, m_RuneDungeonList, m_GuildRaidList;
    Ref<Image> m_AwakenTrophy, m_RuneTrophy, m_ArenaTrophy, m_GuildRaidTrophy, m_CollectionTrophy;

private:
    using Mode = _tagUserInfoRecordType;
    using Steps = std::array<int, 3>;  // from which value on BRONZE, SILVER and GOLD are earned

    // Draw and its helpers read the profile through this, so m_OtherUserDetailData has to be set
    // before they run.
    const OtherUserDetailData& Profile() const { return *m_OtherUserDetailData; }

    void Draw() override {
        constexpr int TOWER = 21213;
        ProfileScene::Draw();
        m_Defender->Show(*Profile().sDefenderHero, false);
        const TowerStageData& tower = *Profile().sTowerStageData;
        // The stored floor belongs to the period that ends at nNextResetTime. Once that time has
        // passed, it no longer counts and floor 0 is shown.
        int floor = tower.nNextResetTime < GetNowGmTimeSecond() ? 0 : tower.nTowerNormalFloor;
        SetUI_Text(m_TowerRecordText, Format("{0}: {1}", GetMsg(TOWER), FloorText(floor)));
        DrawHero();

        // These steps are separate from the ones in RecordGrades, and times play no part: a lowest
        // awakening stage of 8 meets 7 and 8 and gives silver.
        DrawAreas(Mode::AWAKEN_DUNGEON, {7, 8, 10}, *m_AwakenDungeonList, m_AwakenTrophy);
        DrawAreas(Mode::RUNE_DUNGEON, {7, 8, 9}, *m_RuneDungeonList, m_RuneTrophy);
        DrawAreas(Mode::GUILD_DUNGEON, {18, 21, 24}, *m_GuildRaidList, m_GuildRaidTrophy);

        SetUI_Text(m_ArenaTowerLevelText, Format("Lv.{0}", Profile().sGuardTowerDatas->GetTotalLevel()));
        // This grade can be CRYSTAL or MASTER, which ShowTrophy draws as gold.
        ShowTrophy(m_ArenaTrophy,
                   static_cast<int>(RecordGrades::GradeOf(RecordOfPlayer(Profile(), Mode::ARENA).total)));
        // The collection steps come from the tuning values, not from the ladder used for the newer
        // trophies.
        Steps collected{Tuning("c_collection_best_bronze"), Tuning("c_collection_best_silver"),
                        Tuning("c_collection_best_gold")};
        ShowTrophy(m_CollectionTrophy,
                   GradeBy(collected, RecordOfPlayer(Profile(), Mode::COLLECTION).total.value));
    }

    // Counts the steps that are met, from 0 for no trophy to 3 for gold. The steps have to rise
    // for the count to be a grade.
    static int GradeBy(const Steps& steps, int value) {
        return static_cast<int>(std::ranges::count_if(steps, [value](int least) { return value >= least; }));
    }

    static void ShowTrophy(const Ref<Image>& image, int grade) {
        constexpr const char* TROPHIES[] = {"userinfo_i_non", "userinfo_i_bronze", "userinfo_i_silver",
                                            "userinfo_i_gold"};
        // The index is capped at the last sprite, so a grade of 4 or 5 still finds one.
        SetUI_ImageEnabled(
            image, ResManager::GetResSprite(TROPHIES[std::min<size_t>(grade, std::size(TROPHIES) - 1)]));
    }

    /// The defender, and the others from the strongest on.
    void DrawHero() {
        constexpr size_t LEAST_CELLS = 12, MOST_CELLS = 20;
        auto defender = HeroOnShow(Profile().sDefenderHero);
        std::vector<Ptr<HeroShowData>> heroes;
        // The defender is left out here by its HSN, since it is added in front later and would
        // otherwise appear twice.
        for (auto& [hsn, hero] : Profile().mBestHeroDatas->Datas)
            if (hero->HSN > 0 && hero->HSN != Profile().sDefenderHero->HSN)
                heroes.push_back(HeroOnShow(hero));
        // Level decides first and stars break ties: level 60 with 5 stars comes before level 59
        // with 6.
        TolerantSort(heroes, [](auto& a, auto& b) {
            return std::pair(a->Level, a->StarGrade) > std::pair(b->Level, b->StarGrade);
        });
        // Inserted after the sort, so the defender stays first whatever its level, and before the
        // resize, so it is not cut off.
        if (defender) heroes.insert(heroes.begin(), defender);
        // Too few heroes are padded with empty pointers and too many are cut from the weak end: 5
        // become 12 cells with 7 empty ones, 30 become 20.
        heroes.resize(std::clamp(heroes.size(), LEAST_CELLS, MOST_CELLS));
        m_BestHeroList->Show<SlotHeroCard>(heroes, [](SlotHeroCard& card, const Ptr<HeroShowData>& hero) {
            card.slotClickHandler = OnClickHeroHandler;
            card.SetCardData(hero);
        });
    }

    /// The trophy is that of the weakest area.
    void DrawAreas(Mode mode, const Steps& steps, CardList& list, const Ref<Image>& trophy) {
        auto areas = AreaRowsOfRecord(mode);
        // When the table gives fewer or more rows than the record expects, the start value is 0
        // and no step can be met. Otherwise the maximum gives way to the first area's result.
        int lowest = std::ssize(areas) == AreasOfRecord(mode).count ? INT32_MAX : 0;
        std::vector<BestRecord> cards;
        for (auto* area : areas) {
            // The reference is good for this round only, as the next emplace_back may move the
            // cards.
            BestRecord& best = cards.emplace_back();
            best.type = mode;
            best.title = area->areaname;
            best.picture = area->area_bg_img_prefab;
            // The call does two jobs: it fills the card and returns the value to be graded. It
            // must therefore run for each area, even when the lowest is already 0.
            lowest = std::min(lowest, mode == Mode::GUILD_DUNGEON ? FillRounds(best, Profile(), *area)
                                                                  : FillStage(best, *area));
        }
        list.Show<SlotBestRecordCard>(cards, &SlotBestRecordCard::SetCardData);
        ShowTrophy(trophy, GradeBy(steps, lowest));
    }

    /// Answers the stage, which is what is graded.
    int FillStage(BestRecord& best, const DataStage_AreaBase::Row& area) const {
        auto* stage = HighestStageOf(Profile(), area.area_index, true);
        // The time is that of the highest stage, so a quicker run on a lower one is not shown.
        auto quickest = stage ? Profile().sBestPlayTimeDatas->GetData(stage->Index) : nullptr;
        best.grade = Format("<color=#FFE682>{0}</color>", stage ? stage->stagename : FloorText("-"));
        best.record = quickest ? GetBestPlayTime(quickest->nBestPlayTime) : "--:--:--";
        // Without a recorded time the heroes keep the defaults of BestRecord.
        if (quickest) best.heroIDs = quickest->aSlotHeroID;
        // An area without a stage returns 0, which takes the trophy from the whole mode.
        return stage ? stage->stage : 0;
    }
};

// The parts under NEEDS are the ones that Draw and its helpers dereference without a test; the
// others go through the SetUI calls.
COMPONENT(ZiVuriPopup_UserInfo, ProfileScene)
FIELDS(m_Defender, m_TowerRecordText, m_ArenaTowerLevelText, m_BestHeroList, m_AwakenDungeonList,
       m_RuneDungeonList, m_GuildRaidList, m_AwakenTrophy, m_RuneTrophy, m_ArenaTrophy, m_GuildRaidTrophy,
       m_CollectionTrophy)
NEEDS(m_Defender, m_BestHeroList, m_AwakenDungeonList, m_RuneDungeonList, m_GuildRaidList);
