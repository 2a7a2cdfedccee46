/*
 * Lets the player choose heroes as food for the current hero, previews the outcome and plays the
 * rise once the level-up is reported. Draw takes the hero as it stands and fills the list; each
 * change of choice leads to CalcChoiceCount, which works out the price and the projected level.
 * The button sends the choice, and HandleLevelUp starts UIFX_LevelUp with the progress read from
 * the store. Until that show ends, m_isRising keeps Draw and CalcChoiceCount from touching m_hero
 * and m_projected, because the animation starts from the one and may pass through the other.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/StageChecks.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/heroes/growth/GrowthStats.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "util/hero/Feeding.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// How far a hero has come within its level.
struct LevelProgress {
    LevelProgress() = default;
    // Without a row for the level, or with a star grade outside its list, gained and needed stay
    // 0, and the share is then 0 unless the hero is at its highest level.
    explicit LevelProgress(const HeroData& hero) : level(hero.Level), isHighest(hero.isMaxLevel()) {
        auto row = FindRowOf<DataMain_HeroExp>(level);
        if (!row || hero.StarGrade < 0 || hero.StarGrade >= std::ssize(row->listGrade)) return;
        needed = row->listGrade[hero.StarGrade].nNeedExp;
        // Exp is a running total, and nExp is the total at which this level begins. With Exp
        // 1,250, nExp 1,000 and nNeedExp 500, gained is 250 and the share 0.5.
        gained = hero.Exp - row->listGrade[hero.StarGrade].nExp;
    }
    float Share() const {
        // The floor of 1 keeps a needed of 0 from dividing by zero.
        return isHighest ? 1 : static_cast<float>(gained) / static_cast<float>(std::max(needed, 1));
    }
    std::string Name() const { return Format(isHighest ? "Lv.{0} MAX" : "Lv.{0}", level); }

    int level = 0, gained = 0, needed = 0;
    bool isHighest = false;
};

/// Feeds heroes to the current one, and shows beforehand what it will come to.
class ZiVuriScreen_HeroLevel : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnClickButtonLevelHandler();
    void OnClickGacha();

    Ref<HeroItemList> heroItemList;
    Ref<HeroSheet> ChoiceMainHero;
    Ref<GrowthStats> m_Stats;
    Ref<SlotHeroCard> createChoiceHero;
    Ref<PriceButton> LevelHeroButton;
    Ref<Slider> uiExpSlider;
    Ref<Label> uiExpText, addExpText, heroLevel_0, heroLevel_1;
    Ref<Object> UI_Content, UIFX_LevelUp_gauge, UIFX_LevelUp_slot, UIFX_LevelUp_BigSuccess;

private:
    void CalcChoiceCount();
    void ShowAtRest();
    // Undoes the lock set when the request was sent. After a success the slots stay locked, and
    // ShowAtRest frees them at the end of the show.
    void HandleReply(int nResult) {
        if (nResult != 0) heroItemList->EnableSlotClick(true);
    }
    void HandleHeroChange(int, const List&) { Redraw(); }
    void HandleLevelUp(int hsn, const List& listParams);
    Routine UIFX_LevelUp(bool isBigSuccess, LevelProgress reached);
    Routine Rise(LevelProgress from, LevelProgress to);
    Routine Slide(float from, float to, float seconds);

    std::vector<Ref<SlotHeroCard>> listChoiceHero;
    Ptr<HeroShowData> m_hero;   // as it was before the feeding
    LevelProgress m_projected;  // where the chosen heroes bring it
    // Set for the whole of UIFX_LevelUp; meanwhile redraws, new previews, the way to the summon
    // screen and a second level-up all return at once.
    bool m_isRising = false;
};

COMPONENT(ZiVuriScreen_HeroLevel, MenuScene)
FIELDS(heroItemList, ChoiceMainHero, m_Stats, createChoiceHero, LevelHeroButton, uiExpSlider, uiExpText,
       addExpText, heroLevel_0, heroLevel_1, UI_Content, UIFX_LevelUp_gauge, UIFX_LevelUp_slot,
       UIFX_LevelUp_BigSuccess)
HANDLERS(OnClickButtonLevelHandler, OnClickGacha)
NEEDS(heroItemList, ChoiceMainHero, m_Stats, uiExpSlider, LevelHeroButton);

void ZiVuriScreen_HeroLevel::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->SetSlotChoice(true);
    heroItemList->maxChoiceCount = Tuning("c_hero_levelup_feed_once_max");
    // Asks the projection, not the hero itself, so the limit counts the heroes already chosen.
    heroItemList->isMaxLevelHandler = [this] { return m_projected.isHighest; };
    heroItemList->checkDisableHandler = HeroItemList::IsPassedOverByTutorial;
    heroItemList->callbackClickHandler = [this](auto&) { CalcChoiceCount(); };
    heroItemList->callbackReload = [this] { CalcChoiceCount(); };
    auto addSlot = [this](Object& cell, int) {
        listChoiceHero.push_back(cell.Get<SlotHeroCard>());
        // A tap on a filled slot goes through the same handler as a tap in the list, which keeps
        // the choice in one place.
        listChoiceHero.back()->slotClickHandler = [this](auto& hero) {
            heroItemList->ListSlotClickHandler(hero);
        };
    };
    // There is one slot for each hero that may be chosen, so the slots and the limit must come
    // from the same number. addSlot appends to listChoiceHero, and a second run would add to the
    // slots already there.
    Cells::Show(UI_Content, createChoiceHero, heroItemList->maxChoiceCount, addSlot, "SlotHeroSmall_{0}");
}

void ZiVuriScreen_HeroLevel::OnEnable() {
    MenuScene::OnEnable();
    OnReply(this, IC_LevelUpHero, &ZiVuriScreen_HeroLevel::HandleReply);
    Listen(UtilEventManager::checkHeroReached, &ZiVuriScreen_HeroLevel::HandleHeroChange);
    Listen(UtilEventManager::checkHeroLevelUp, &ZiVuriScreen_HeroLevel::HandleLevelUp);
    ShowAtRest();  // the show may have been broken off
}

void ZiVuriScreen_HeroLevel::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    heroItemList->ClearHeroChoice();
}

void ZiVuriScreen_HeroLevel::OnDisable() {
    // A show that is cut off does not reach its own RemoveWaitSceneCoroutine, so the wait it
    // entered under this object's name is handled here. m_isRising itself is cleared by ShowAtRest
    // at the next OnEnable.
    if (m_isRising) SSSceneManager::DisableWaitSceneCoroutine(GetObject().Name());
    MenuScene::OnDisable();
}

void ZiVuriScreen_HeroLevel::ShowAtRest() {
    m_isRising = false;
    for (auto& effect : {UIFX_LevelUp_gauge, UIFX_LevelUp_slot, UIFX_LevelUp_BigSuccess})
        SetUI_ActiveSelf(effect, false);
    SetUI_ActiveSelf(LevelHeroButton, true);
    heroItemList->EnableSlotClick(true);
}

void ZiVuriScreen_HeroLevel::Draw() {
    // A redraw during the show would replace m_hero with the hero as already fed, and the
    // remaining steps still need the earlier one.
    if (m_isRising) return;
    m_hero = FreshCurrentHero();
    ChoiceMainHero->Show(m_hero);
    heroItemList->MakeHeroList();
}

// Adds up what the chosen heroes bring and cost, then applies the gain to a copy of the hero to
// get the preview. The result stays in m_projected for the list's limit and for the great success
// show.
void ZiVuriScreen_HeroLevel::CalcChoiceCount() {
    constexpr int EXP_TO_GAIN = 20065;
    if (m_isRising) return;
    auto& chosen = heroItemList->listHeroChoice;
    int gain = 0, silver = 0;
    for (auto& material : chosen) {
        gain += ExpOfFeeding(*material);
        silver += SilverOfFeeding(*material);
    }
    ShowInSlots(listChoiceHero, chosen);
    LevelHeroButton->Show({_tagITEMID::SILVER, silver});
    SetUI_ButtonInteractable(LevelHeroButton, m_hero && !m_hero->isMaxLevel() && !chosen.empty());
    if (!m_hero) return;

    // The gain stops at the experience still missing to the maximum: with 900 of 1,000, a gain of
    // 300 counts as 100. The outer max turns a negative rest into 0 when the hero is already past
    // the maximum.
    gain = std::max(std::min(gain, m_hero->GetMaxExp() - m_hero->Exp), 0);
    // Only the clone is changed, since m_hero must keep the values from before the feeding.
    Ptr<HeroData> fed = m_hero->Clone();
    fed->Exp += gain;
    // With nothing to gain, the stored level stands and is not worked out again from the
    // experience.
    if (gain > 0) fed->Level = DataMain_HeroExp::Instance()->GetHeroLevelByExp(fed->StarGrade, fed->Exp);
    m_projected = LevelProgress(*fed);
    SetUI_Text(addExpText, GetMsg(EXP_TO_GAIN, {gain}));
    SetUI_TextNumber(heroLevel_0, m_hero->Level);
    SetUI_TextNumber(heroLevel_1, fed->Level);
    m_Stats->Show(GrowthStats::Total(*m_hero), GrowthStats::Total(*fed));
    SetUI_Text(uiExpText, m_projected.isHighest
                              ? m_projected.Name()
                              : Format("{0:#,0}/{1:#,0}", m_projected.gained, m_projected.needed));
    uiExpSlider->SetValue(m_projected.Share());
}

void ZiVuriScreen_HeroLevel::OnClickButtonLevelHandler() {
    // A copy, so that the heroes checked are the very ones sent, even if the choice in the list
    // changes before the callback runs.
    auto materials = heroItemList->listHeroChoice;
    CheckAction_HeroMessage(true, materials, Safe([this, materials] {
                                // Locked only once the request goes out, so a check that never
                                // calls back leaves the list usable.
                                heroItemList->EnableSlotClick(false);
                                NetworkManager::SendPacket_LevelUpHero(m_hero->HSN, materials,
                                                                       TutorialGate::IsShowTutorial());
                            }));
}

void ZiVuriScreen_HeroLevel::OnClickGacha() {
    constexpr int TUTORIAL_SUMMON = 2;
    if (m_isRising || !CheckGame_StageClear(Tuning("c_button_lobby_summon_open"), 1)) return;
    if (TutorialGate::IsShowTutorial()) {
        ScreenChoices::m_selectGachaTab = 0;
        ScreenChoices::m_selectGachaID = TUTORIAL_SUMMON;
    }
    SSSceneManager::AddScreen("ZiVuriScreen_Gacha");
}

// By now the store holds the hero as fed, while m_hero is still the one from before; the show runs
// between the two. Events for another hero are ignored, and a first parameter other than 0 means a
// great success.
void ZiVuriScreen_HeroLevel::HandleLevelUp(int hsn, const List& listParams) {
    auto stored = UserData::dHeroDatas->GetData(hsn);
    if (m_isRising || !stored || !m_hero || m_hero->HSN != hsn) return;
    StartRoutine(UIFX_LevelUp(listParams.at(0).As<int>() != 0, LevelProgress(*stored)));
}

/// A great success shows only after the gauge has come to where the player expected it.
Routine ZiVuriScreen_HeroLevel::UIFX_LevelUp(bool isBigSuccess, LevelProgress reached) {
    m_isRising = true;
    SetUI_ActiveSelf(LevelHeroButton, false);
    SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
    LevelProgress from(*m_hero);
    // A great success rises in two parts. If the preview said level 12 and the hero reached 14,
    // the gauge first goes to 12, the effect plays for 1.5 seconds, and a second Rise goes from 12
    // to 14.
    if (isBigSuccess) {
        co_await Rise(from, m_projected);
        from = m_projected;
        AudioController::PlayEffect("LVL_up_success");
        SetUI_ActiveSelf(UIFX_LevelUp_BigSuccess, true);
        co_await Seconds(1.5f);
        SetUI_ActiveSelf(UIFX_LevelUp_BigSuccess, false);
    }
    co_await Rise(from, reached);

    SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
    // Must come before the choice is cleared and the hero change is announced: it resets
    // m_isRising, without which Draw and CalcChoiceCount would still return at once.
    ShowAtRest();
    heroItemList->ClearHeroChoice();
    UtilEventManager::hitCheckHero(m_hero->HSN);
    // A hero at its highest level can take no more food, so the screen closes; otherwise it stays
    // open for the next feeding.
    if (!reached.isHighest) co_return;
    LetVoiceFinish();
    Close();
}

// Fills the gauge once for each level gained, then moves it to the final share. From level 10 at
// 0.4 to level 12 at 0.3 it runs 0.4 to 1, then 0 to 1, then 0 to 0.3. Within one level the loop
// is skipped and only the last slide runs.
Routine ZiVuriScreen_HeroLevel::Rise(LevelProgress from, LevelProgress to) {
    float share = from.Share();
    SetUI_ActiveSelf(UIFX_LevelUp_gauge, to.level > from.level);
    for (int level = from.level; level < to.level; ++level) {
        SetUI_Text(uiExpText, Format("Lv.{0}", level));
        AudioController::PlayEffect("LVL_progress_01");
        // A bar already begun fills in 0.2 seconds, while bars from empty share one second by the
        // number of levels, 0.5 each for two. The loop runs only when the level rises, so the
        // divisor is at least 1.
        co_await Slide(share, 1, share > 0 ? 0.2f : 1.f / static_cast<float>(to.level - from.level));
        AudioController::PlayEffect("LVL_progress_02");
        share = 0;
    }
    SetUI_ActiveSelf(UIFX_LevelUp_gauge, false);
    SetUI_Text(uiExpText, to.Name());
    co_await Slide(share, to.Share(), 0.3f);

    SetUI_Text(UIFX_LevelUp_slot->FindIn<Label>(), to.Name());
    // Shown after each Rise, even when the level is unchanged, so a great success shows it twice.
    SetUI_ActiveSelf(UIFX_LevelUp_slot, true);
    AudioController::PlayEffect("LVL_up");
    PlayGrowthVoice(m_hero->HeroID, m_hero->HeroCostume);
    co_await Seconds(1);
    SetUI_ActiveSelf(UIFX_LevelUp_slot, false);
}

Routine ZiVuriScreen_HeroLevel::Slide(float from, float to, float seconds) {
    // The lambda holds copies of both ends and of the gauge, because it may run after Slide has
    // returned.
    return Animate(0, seconds,
                   [=, gauge = uiExpSlider](float share) { gauge->SetValue(std::lerp(from, to, share)); });
}
