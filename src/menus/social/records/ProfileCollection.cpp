/*
 * Shows how many collection steps a player has done in each group, and the account-wide bonuses to
 * five stats. Show walks the counts from CollectionStepsOf side by side with the sliders and
 * texts, then hands the account's stats to ShowBonuses. Values and widgets are matched by position
 * alone, so the lists must keep the order of the groups and of the bonuses table.
 */
#include "data/ResManagerMessage.h"
#include "data/SharedTexts.h"
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/social/profile/ProfilePart.h"
#include "menus/social/records/PlayerRecords.h"
#include "state/hero/HeroAccountStat.h"
#include "state/social/OtherUserDetailData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A player's collections, and what they add to every hero: the kit's `ProfileCollection`.
class ProfileCollection : public ProfilePart {
public:
    void Show(const Ptr<OtherUserDetailData>& profile) override {
        // What one collection adds to the full count of each group: 30 collections make 30, 30, 60
        // and 60. CollectionStepsOf must not give more groups than there are entries here.
        constexpr int STEPS_OF_GROUP[] = {1, 1, 2, 2};
        int collections = DataMain_CollectionQuest::Instance()->GetCount();
        for (size_t group = 0; int done : CollectionStepsOf(*profile)) {
            int all = collections * STEPS_OF_GROUP[group];
            SetUI_SliderMaxMin(m_CollectionCompleteSlider.at(group), static_cast<float>(all), 0,
                               static_cast<float>(done));
            // The cap is for the text alone, the slider gets the count as it is: 65 done of 60
            // reads as 60 of 60. The index moves on here, at its last use in the round.
            SetUI_Text(m_CollectionCompleteText.at(group++),
                       Format("<color=#ffe480>{0}</color>",
                              GetMsg(SharedText::SO_MANY_OF, {std::min(done, all), all})));
        }
        ShowBonuses(*profile->sHeroAccountStat);
    }

    // Both lists need an entry for each group, since at() throws past the end.
    std::vector<Ref<Slider>> m_CollectionCompleteSlider;
    std::vector<Ref<Label>> m_CollectionCompleteText, m_CollectionBonusStatText;
    std::vector<Ref<CanvasGroup>> m_CollectionBonusStatButton;

private:
    void ShowBonuses(const HeroAccountStat& stat) {
        constexpr float PALE = 0.5f;
        const struct {
            int value;
            const char *none, *some;
        } bonuses[] = {{stat.nAccountHP, "H_maxhp_up_add", "22380"},
                       {stat.nAccountAtk, "H_atk_up_add", "22378"},
                       {stat.nAccountDef, "H_def_up_add", "22379"},
                       {stat.nAccountSpeed, "H_spd_up_add", "22381"},
                       {stat.nAccountCriticalDamage, "H_cri_dmg_up_add", "22382"}};
        for (size_t place = 0; auto& bonus : bonuses) {
            // A bonus of 0 takes the `none` text, and its button is drawn pale.
            SetUI_Text(m_CollectionBonusStatText.at(place),
                       GetMsg(bonus.value != 0 ? bonus.some : bonus.none, {bonus.value}));
            // The button is called without a null test, so its entry has to be set.
            m_CollectionBonusStatButton.at(place++)->SetAlpha(bonus.value > 0 ? 1 : PALE);
        }
    }
};

COMPONENT(ProfileCollection, ProfilePart)
FIELDS(m_CollectionCompleteSlider, m_CollectionCompleteText, m_CollectionBonusStatText,
       m_CollectionBonusStatButton);
