/*
 * Shows a player's records in two kinds of component. RecordPage takes the mode in m_mode and
 * passes its record to a trophy and, if present, to a list of area cards. The popup draws the
 * summary: a trophy for each mode, the total score, and the places in labyrinth and tower. Both
 * get their records from RecordOfPlayer and their grades from RecordGrades, so a page and the
 * summary agree on a mode.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/stage/DataStage_Tower_Rank.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/CardList.h"
#include "menus/social/profile/ProfilePart.h"
#include "menus/social/profile/ProfileScene.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "menus/social/records/SlotBestRecordCard.h"
#include "menus/social/records/SlotUserInfoRecordTrophy.h"
#include "state/Defaults.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/social/OtherUserDetailData.h"
#include "ui/UIScreenSprite.h"
#include "ui/tooltips/bl_ToolTipItem.h"
#include "util/stage/FloorText.h"
#include "util/stage/LabyrinthPlace.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page of one mode: its trophy, and where it has areas, a card for each. The kit's `RecordPage`.
class RecordPage : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        PlayerRecord record = RecordOfPlayer(*profile, m_mode);
        m_Trophy->SetData(record.total);
        // Modes without areas can leave the list out, while the trophy is used untested and has to
        // be set.
        if (m_Cards) m_Cards->Show<SlotBestRecordCard>(record.areas, &SlotBestRecordCard::SetCardData);
    }

    _tagUserInfoRecordType m_mode = _tagUserInfoRecordType::STATS;
    Ref<SlotUserInfoRecordTrophy> m_Trophy;
    Ref<CardList> m_Cards;
};

// These names follow the order of the enum, whose numbers also serve as indexes into m_lTrophy.
ENUM_NAMES(_tagUserInfoRecordType, STATS, COLLECTION, ARENA, GUILD_DUNGEON, BOSSRAID_DUNGEON, LABYRINTH,
           TOWER, ELEMENT_TOWER, RUNE_DUNGEON, AWAKEN_DUNGEON);

COMPONENT(RecordPage, ProfilePart) FIELDS(m_mode, m_Trophy, m_Cards) NEEDS(m_Trophy);

/// A player's records in all modes, and the trophies that they earn.
class ZiVuriPopup_UserInfo_Record : public ProfileScene {
public:
    std::vector<Ref<Image>> m_lTrophy;  // by `_tagUserInfoRecordType`; the first is that of the total
    Ref<Image> m_TotalTrophyImage;
    Ref<Label> m_TrophyTotalScoreText;
    Ref<bl_ToolTipItem> m_TrophyDescToolTip;
    Ref<Label> m_LabyrinthBestText, m_LabyrinthCurrentText;
    Ref<Label> m_TowerRecordText, m_TowerHardRankText, m_TowerHardRankRateText;
    Ref<Image> m_TowerHardGradeIcon;
    std::vector<Ref<Object>> m_TowerNormalRecordList;

private:
    void Draw() override {
        ProfileScene::Draw();
        DrawTrophies();
        DrawLabyrinth(*m_OtherUserDetailData->sLabyrinthData);
        // The tower is drawn from the record that is also graded, so the floors and percentage
        // shown are those behind the trophy.
        DrawTower(RecordOfPlayer(*m_OtherUserDetailData, _tagUserInfoRecordType::TOWER).total);
    }

    void DrawTrophies() {
        using namespace RecordGrades;
        using enum _tagRECORDGRADE;
        constexpr int WORTH_OF_TROPHIES = 25231;
        // The number of modes follows from the list: ten images make nine modes, since the first
        // is for the total. The list must not be empty, nor longer than the enum has values.
        int modes = static_cast<int>(m_lTrophy.size()) - 1, nTotalTrophyScore = 0;
        // Starts at 1 because 0 is STATS, which earns no trophy. The scores have to be summed
        // before the total can be graded below.
        for (int mode = 1; mode <= modes; ++mode) {
            auto grade = GradeOf(
                RecordOfPlayer(*m_OtherUserDetailData, static_cast<_tagUserInfoRecordType>(mode)).total);
            nTotalTrophyScore += TrophyScore(grade);
            SetUI_ImageEnabled(m_lTrophy[mode], ResManager::GetResSprite(TrophySprite(grade)));
        }
        // The same total trophy goes to two places, the head of the list and an image of its own.
        // The number of modes is passed on, so the score needed grows with the list.
        for (auto& image : {m_lTrophy.front(), m_TotalTrophyImage})
            SetUI_ImageEnabled(image,
                               ResManager::GetResSprite(TrophySprite(TotalGrade(nTotalTrophyScore, modes))));
        SetUI_TextNumber(m_TrophyTotalScoreText, nTotalTrophyScore);
        m_TrophyDescToolTip->Set_Text(
            GetMsg(WORTH_OF_TROPHIES, {TrophyScore(BRONZE), TrophyScore(SILVER), TrophyScore(GOLD),
                                       TrophyScore(CRYSTAL), TrophyScore(MASTER)}));
    }

    // Before the first step the text names floor 0, and the floor and tile given are ignored.
    static std::string PlaceInLabyrinth(bool hasBegun, int floor, int tile) {
        constexpr int ON_FLOOR = 40387;
        return hasBegun ? LabyrinthPlace(floor, tile) : GetMsg(ON_FLOOR, {0});
    }

    void DrawLabyrinth(const LabyrinthData& run) {
        int best = run.nBestSeasonScore;
        SetUI_Text(m_LabyrinthCurrentText, PlaceInLabyrinth(run.nLabyrinthFloor > 0, run.nLabyrinthFloor,
                                                            run.nCurrentlocationTileIndex));
        // The best score holds floor and tile in one number: the quotient is the floor and the
        // remainder the tile. With 100 points a floor, 1207 would be floor 12 and tile 7.
        SetUI_Text(m_LabyrinthBestText,
                   PlaceInLabyrinth(best > 0, best / _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR,
                                    best % _tagDEFAULT::LABYRINTH_SCORE_PER_FLOOR));
    }

    /// The table names the small picture; the large one ends in another letter.
    static std::string GetTowerRankImage(const std::string& name) {
        // Replaces the last character, so "rank_s" becomes "rank_l". A name shorter than two
        // characters gives an empty one.
        return name.size() < 2 ? "" : name.substr(0, name.size() - 1) + "l";
    }

    void DrawTower(const ModeRecord& record) {
        constexpr int FLOORS_OF_A_MARK = 20, UNRANKED = 22178, AMONG_TOP = 23553;
        SetUI_Text(m_TowerRecordText, FloorText(record.value));
        // The bound rises by 20 with each mark, so the first needs floor 20 and the second floor
        // 40: at floor 50 two marks are active.
        for (int floors = 0; auto& mark : m_TowerNormalRecordList)
            SetUI_ActiveSelf(mark, record.value >= (floors += FLOORS_OF_A_MARK));

        int ahead = HardTowerPerMille(*m_OtherUserDetailData->sTowerStageData);
        // A negative value means no rank in the hard tower, and the table is not asked. The lookup
        // can also find no row, so rank is tested again below.
        auto rank = ahead < 0 ? nullptr : DataStage_Tower_Rank::Instance()->GetRankRatio(ahead);
        SetUI_Text(m_TowerHardRankText, rank ? rank->excelData.rank_text : GetMsg(UNRANKED));
        // This depends on the standing itself, not on the row: a ranked player without a matching
        // row still sees the percentage.
        SetUI_Text(m_TowerHardRankRateText, ahead < 0 ? "-" : GetMsg(AMONG_TOP, {record.topPercentage}));
        auto icon = rank ? ResManager::GetResSprite(GetTowerRankImage(rank->excelData.rank_image)) : nullptr;
        // The general tower picture stands in both when there is no rank and when the large
        // picture is not found.
        SetUI_ImageEnabled(m_TowerHardGradeIcon, icon ? icon : ResManager::GetResSprite("Mode_Tower"));
    }
};

// The trophy list is read at its front and the tooltip is called directly, both without a test, so
// NEEDS names these two.
COMPONENT(ZiVuriPopup_UserInfo_Record, ProfileScene)
FIELDS(m_lTrophy, m_TotalTrophyImage, m_TrophyTotalScoreText, m_TrophyDescToolTip, m_LabyrinthBestText,
       m_LabyrinthCurrentText, m_TowerRecordText, m_TowerHardRankText, m_TowerHardRankRateText,
       m_TowerHardGradeIcon, m_TowerNormalRecordList)
NEEDS(m_lTrophy, m_TrophyDescToolTip);
