/*
 * Shows a player's progress as counts, percentages and stage names. Show reads the totals to
 * compare with from the network manager and the area table, and the player's own counts from the
 * profile. ShowShare turns a count and its total into a gauge and a percentage, and ShowStages
 * fills a column of texts with the highest stage of consecutive lines.
 */
#include "data/quest/QuestType.h"
#include "data/stage/AreaModeType.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/social/profile/ProfilePart.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "net/NetworkManager.h"
#include "state/social/OtherUserDetailData.h"
#include "util/quest/QuestCounts.h"

using namespace UtilFunction;

/// How far a player has come in quests, adventure and the dungeons of awakening. Every part is optional.
class ProfileProgress : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        constexpr int STARS_OF_A_STAGE = 3, FIRST_DIFFICULTY = 1;
        int done = profile->sQuestClearValueData->Count;
        int quests = NetworkManager::GetQuestTotalCount(_tagQUESTTYPE::ONCE_QUEST);
        SetUI_Text(m_QuestProgressCount, Format("<color=#ffe682>{0}</color>/{1}", done, quests));
        ShowShare(m_QuestGauge, m_QuestProgressRate, done, quests);

        int stars = profile->nTotalStageGradeCount;
        int stages = DataStage_AreaBase::Instance()->GetStageCount(AreaModeType::Explore);
        SetUI_TextNumber(m_ExploreTotalStarText, stars);
        // The full count is in stars, not stages: 200 stages make 600 stars, so 150 stars are
        // shown as 25.0%.
        ShowShare(m_ExploreRateValueSlider, m_ExploreRateValueText, stars, stages * STARS_OF_A_STAGE);
        ShowStages(m_ExploreValueText, *profile, FIRST_DIFFICULTY);
        // The same helper serves the awakening dungeons, but starts at the first area of their
        // record instead of at the first difficulty.
        ShowStages(m_DayDungeonValueText, *profile,
                   AreasOfRecord(_tagUserInfoRecordType::AWAKEN_DUNGEON).first);
        SetUI_TextNumber(m_TotalLoginValueText, profile->sTotalLoginValueData->Count);
    }

    Ref<Label> m_QuestProgressCount, m_QuestProgressRate, m_ExploreRateValueText, m_ExploreTotalStarText,
        m_TotalLoginValueText;
    Ref<Slider> m_QuestGauge, m_ExploreRateValueSlider;
    std::vector<Ref<Label>> m_ExploreValueText, m_DayDungeonValueText;

private:
    static void ShowShare(const Ref<Slider>& gauge, const Ref<Label>& text, int count, int total) {
        // The test of the total avoids a division by zero. The share is not capped, so a count
        // above its total gives more than 1.
        float share = count > 0 && total > 0 ? static_cast<float>(count) / static_cast<float>(total) : 0;
        SetUI_Slider(gauge, share);
        // One decimal is shown, so 45 of 120 gives 0.375 and then 37.5%. An empty share is written
        // as a plain 0%.
        SetUI_Text(text, share > 0 ? Format("{0:#0.0}%", share * 100) : "0%");
    }

    static void ShowStages(const std::vector<Ref<Label>>& texts, const OtherUserDetailData& profile,
                           int firstLine) {
        for (int line = firstLine; auto& text : texts) {
            auto* stage = HighestStageOf(profile, line++);
            SetUI_Text(text, stage ? stage->stagename : "-");
        }
    }
};

COMPONENT(ProfileProgress, ProfilePart)
FIELDS(m_QuestProgressCount, m_QuestProgressRate, m_ExploreRateValueText, m_ExploreTotalStarText,
       m_TotalLoginValueText, m_QuestGauge, m_ExploreRateValueSlider, m_ExploreValueText,
       m_DayDungeonValueText);
