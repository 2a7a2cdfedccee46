/*
 * Fills one panel with a player's arena standing in the season held by m_season. Show takes that
 * standing from the profile, looks up its rank row for the icon and the grade name, and writes
 * points and place as texts. The light behind the panel is chosen separately, from the record
 * grade of the same points and master ratio.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"
#include "menus/social/profile/ProfilePart.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "state/social/OtherUserDetailData.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// How a player stands in the arena, in one season. Every part is optional.
class ProfileArena : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        constexpr int POINTS = 25269, RANK = 25270, UNRANKED = 22178;
        ArenaStanding standing = StandingIn(*profile->sArenaData, m_season);
        // The lookup may find no row. The icon then gets nullptr and the grade text is empty,
        // while points and place are still written.
        auto rank =
            DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(standing.point, standing.masterRatio);
        SetUI_ImageEnabled(m_ArenaGradeIcon,
                           rank ? ResManager::GetResSprite(rank->excelData.rank_image_large) : nullptr);
        SetUI_Text(m_ArenaGradeText, rank ? rank->excelData.rank_text : "");
        SetUI_Text(m_ArenaPointText, GetMsg(POINTS, {GetNumberComma(standing.point)}));
        // A rank of 0 or below counts as unranked and has a text of its own.
        SetUI_Text(m_ArenaRankText,
                   standing.rank > 0 ? GetMsg(RANK, {GetNumberComma(standing.rank)}) : GetMsg(UNRANKED));

        constexpr const char* LIGHTS[] = {"#3d5180", "#b9713c", "#a3b1c6", "#e0aa2e"};  // NORMAL to GOLD
        // Grades go on to CRYSTAL and MASTER but LIGHTS ends at GOLD, so the cap keeps the index
        // inside the array: MASTER (5) becomes GOLD (3) and takes #e0aa2e.
        auto grade = std::min(RecordGrades::GetArenaRecordGrade(standing.point, standing.masterRatio),
                              _tagRECORDGRADE::GOLD);
        if (m_ArenaRecordBG) m_ArenaRecordBG->SetColor(HexToColor(LIGHTS[static_cast<int>(grade)]));
    }

    ArenaSeason m_season = ArenaSeason::CURRENT;
    Ref<Image> m_ArenaGradeIcon, m_ArenaRecordBG;
    Ref<Label> m_ArenaGradeText, m_ArenaPointText, m_ArenaRankText;
};

ENUM_NAMES(ArenaSeason, CURRENT, LAST, BEST);

COMPONENT(ProfileArena, ProfilePart)
FIELDS(m_season, m_ArenaGradeIcon, m_ArenaRecordBG, m_ArenaGradeText, m_ArenaPointText, m_ArenaRankText);
