/*
 * Shows which rewards a boss raid's grades bring, in two popups. The first lists the grades of the
 * chosen boss as cards and marks the one the player's best score reaches; changing the tab redraws
 * it for another element. A tap on a card opens the second popup, which finds the grade again by
 * its index and element and lists the items its groups may give. The two share no state beyond the
 * list of values passed on opening.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/raid/DataRaid_RaidBoss_Grade.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "menus/raid/RaidChoices.h"
#include "menus/raid/boss/BossRaidGradeMark.h"
#include "menus/raid/boss/BossRaidMenus.h"
#include "menus/raid/boss/RewardItemList.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/items/InvenItemList.h"
#include "ui/UIScreenSprite.h"
#include "util/stage/BossRaids.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A grade: from which score on, and how many rewards it draws. A tap lists what they may be.
class SlotBossRaidRewardCard : public Component {
public:
    void SetCardData(const BossRaids::Grade& grade, bool isOfPlayer) {
        constexpr int LAST_PLAIN_GRADE = 8;
        auto& row = grade->excelData;
        // Kept for the tap, which needs the grade's index and element.
        sGradeBase = grade;
        m_grade->Show(grade);
        // Grades up to index 8 stay plain; from 9 on the card shows highBG.
        SetUI_ActiveSelf(highBG, row.raidboss_grade_index > LAST_PLAIN_GRADE);
        SetUI_ImageEnabled(rewardImage, ResManager::GetResSprite(row.raidboss_reward_image));
        SetUI_Text(scoreText, GetNumberComma(row.raidboss_grade_min) + " " + GetMsg("System_tilde"));
        SetUI_Text(rewardCntText, Format("x{0}", row.raidboss_grade_reward_amount));
        SetUI_ActiveSelf(selectImage, isOfPlayer);
    }

protected:
    void OnClickRewardBtn() {
        auto& row = sGradeBase->excelData;
        // The order of this list is a contract with the popup's OnSet, which reads the index from
        // place 0 and the element from place 2.
        SSSceneManager::PopUp(
            "ZiVuriPopup_BossRaid_RewardList",
            List{row.raidboss_grade_index, InvenItemList::eInvenList::BOSSRAID_REWARD, row.raidboss_type});
    }

    Ref<BossRaidGradeMark> m_grade;
    Ref<Label> scoreText, rewardCntText;
    Ref<Image> rewardImage;
    Ref<Object> highBG, selectImage;

private:
    BossRaids::Grade sGradeBase;
};

/// The grades of each boss, and which of them the player has reached. The second of its list is the element
/// to begin with.
class ZiVuriPopup_BossRaid_Reward : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Without a second value the element is 0, which has no tab, so the popup begins with the
        // first boss. It stays 0 when there are no bosses.
        m_element = BossRaidMenus::ChosenOrFirst(Param(data, 1, 0));
    }

protected:
    void Draw() override {
        listTabMenu->Show(BossRaidMenus::Bosses(), m_element, Safe([this](int element) {
                              // The element must change before Redraw, as Draw takes the tabs, the
                              // score and the cards from it. Scrolling up keeps the new boss's
                              // list from opening in the middle.
                              m_element = element;
                              m_ScrollRect->ScrollToTop();
                              Redraw();
                          }));
        int myScore = BossRaidMenus::BestScore(m_element);
        SetUI_TextNumber(m_MyBestScore, myScore);
        // The reached grade is looked up once and captured by value, so the cards do not repeat
        // the search. The mark rests on comparing grades, which works as long as GradeOfScore and
        // GradesOf hand out the same rows.
        auto fill = [reached = BossRaids::GradeOfScore(m_element, myScore)](SlotBossRaidRewardCard& card,
                                                                            const BossRaids::Grade& grade) {
            card.SetCardData(grade, grade == reached);
        };
        m_ScrollRect->Show<SlotBossRaidRewardCard>(BossRaids::GradesOf(m_element), fill);
    }

    Ref<RaidChoices> listTabMenu;
    Ref<CardList> m_ScrollRect;
    Ref<Label> m_MyBestScore;

private:
    int m_element = 0;
};

/// What a grade may give. Opened with its index, the kind of list, and the element.
class ZiVuriPopup_BossRaid_RewardList : public MenuScene {
public:
    void OnSet(const Value& data) override {
        constexpr int TITLE = 93636, SO_MANY_OF_THESE = 93637;
        MenuScene::OnSet(data);
        int index = Param(data, 0, 0);
        // A grade is found by index and element together, since the same index can occur for
        // several bosses.
        auto grade = DataRaid_RaidBoss_Grade::Instance()->FindResource(index, Param(data, 2, 0));
        if (!grade) {
            LogError(Format("*** Error {0}::OnSet(), nRank_Reward={1}", GetObject().Name(), index));
            // Nothing below may run without a grade, as the texts and the groups are read from its
            // row.
            return Close();
        }
        SetUI_Text(m_TitleText, GetMsg(TITLE));
        SetUI_Text(m_DescText, GetMsg(SO_MANY_OF_THESE, {grade->excelData.raidboss_grade_reward_amount}));
        m_grade->Show(grade);
        // The groups are only the sources of drops; RewardItemList merges them into the cards that
        // are shown.
        invenItemList->MakeInvenList(grade->excelData.RewardGroups());
        StartRoutine(HoldCloseButton());
    }

protected:
    Ref<RewardItemList> invenItemList;
    Ref<BossRaidGradeMark> m_grade;
    Ref<Label> m_TitleText, m_DescText;
    Ref<Button> m_closeButton;

private:
    Routine HoldCloseButton() {
        // The button is off for a second and a half, so that a tap too many on the card before
        // does not close the popup at once.
        SetUI_ButtonInteractable(m_closeButton, false);
        co_await Seconds(1.5f);
        SetUI_ButtonInteractable(m_closeButton, true);
    }
};

COMPONENT(SlotBossRaidRewardCard, Component)
FIELDS(m_grade, scoreText, rewardCntText, rewardImage, highBG, selectImage)
HANDLERS(OnClickRewardBtn) NEEDS(m_grade);
// The tabs and the card list are called directly in Draw and so must be present, while the label
// goes through a SetUI helper.
COMPONENT(ZiVuriPopup_BossRaid_Reward, MenuScene)
FIELDS(listTabMenu, m_ScrollRect, m_MyBestScore) NEEDS(listTabMenu, m_ScrollRect);
COMPONENT(ZiVuriPopup_BossRaid_RewardList, MenuScene)
FIELDS(invenItemList, m_grade, m_TitleText, m_DescText, m_closeButton) NEEDS(invenItemList, m_grade);
