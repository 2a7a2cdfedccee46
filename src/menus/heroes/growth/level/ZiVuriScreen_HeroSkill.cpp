/*
 * Lets the player give teacher heroes to the current hero to raise its skills, in one of two modes
 * that IsChoosing tells apart. Draw rebuilds everything from a fresh hero: MakeHeroSkill counts
 * the levels still open, and that count limits how many teachers the list accepts. Taps on
 * teachers or skills end in CalcChoiceCount, which sets the price, the texts and the button. After
 * a skill-up is reported, ReDrawUI drops the choices, draws again and closes the screen when
 * nothing can rise any more.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/Fairy.h"
#include "ui/popups/Ask.h"
#include "util/hero/Feeding.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/SkillLevels.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// Raises skills of the current hero, a level for each teacher. With `ScreenChoices::nSkillUpType` 1 the
/// player chooses the skill, and pays with a rare fairy; else the server does.
class ZiVuriScreen_HeroSkill : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickButtonLevelHandler();

    Ref<HeroItemList> heroItemList;
    Ref<HeroSheet> ChoiceMainHero;
    std::vector<Ref<SlotHeroCard>> listChoiceHero, listNeedResourceHero;
    std::vector<Ref<SlotSkillCard>> listSlotSkill;
    std::vector<Ref<Image>> listSlotSelectSkillEffect;
    Ref<PriceButton> LevelHeroButton;
    Ref<Object> SkillUpInfoPanel, m_HintPanel;
    Ref<Image> SelectSkillIcon;
    Ref<Label> SkillUpText, m_ChooseText, SkillNameText, CurSkillLevelText, NextSkillLevelText, SkillDescText;

private:
    // Read afresh at each use, so the mode is kept in ScreenChoices alone and not in this screen.
    static bool IsChoosing() { return ScreenChoices::nSkillUpType == 1; }
    void MakeHeroSkill();
    void DrawTeachers();
    void DrawSelectSkillInfo();
    void CalcChoiceCount();
    void ForgetChoices();
    void HandleSkillUp(int, const List&) { StartRoutine(ReDrawUI()); }
    Routine ReDrawUI();

    Ptr<HeroShowData> m_hero;
    // The skill's ID, not its place on the screen; 0 means that none is chosen.
    int m_selectedSkill = 0;
    int maxUpgradeCount = 0;  // levels that its skills can still rise
};

COMPONENT(ZiVuriScreen_HeroSkill, MenuScene)
FIELDS(heroItemList, ChoiceMainHero, listChoiceHero, listNeedResourceHero, listSlotSkill,
       listSlotSelectSkillEffect, LevelHeroButton, SkillUpInfoPanel, m_HintPanel, SelectSkillIcon,
       SkillUpText, m_ChooseText, SkillNameText, CurSkillLevelText, NextSkillLevelText, SkillDescText)
HANDLERS(OnClickButtonLevelHandler) NEEDS(heroItemList, ChoiceMainHero, LevelHeroButton);

void ZiVuriScreen_HeroSkill::OnCreate() {
    MenuScene::OnCreate();
    OnSuccess(this, {IC_HeroLock, IC_ChangeDefenderHero}, &MenuScene::Redraw);
    heroItemList->isUseRequestMissionLock = true;
    heroItemList->callbackClickHandler = [this](auto&) { CalcChoiceCount(); };
    for (auto& slot : listChoiceHero)
        slot->slotClickHandler = [this](auto& hero) { heroItemList->ListSlotClickHandler(hero); };
    for (auto& hint : listNeedResourceHero)
        hint->slotClickHandler = [](auto& hero) { SSSceneManager::PopUp("ZiVuriPopup_HeroTake", hero); };
    for (auto& card : listSlotSkill) {
        // The card asks this to learn whether it is the chosen one, so the choice is stored only
        // in m_selectedSkill.
        card->slotChoiceHandler = [this](auto& skill) {
            return skill && skill->skillIndex == m_selectedSkill;
        };
        card->slotClickHandler = [this](const Ptr<SkillShowData>& skill) {
            // When the server picks the skill, a tap must not set one, since
            // OnClickButtonLevelHandler chooses the request by whether a skill is set.
            if (!IsChoosing() || !skill) return;
            m_selectedSkill = skill->skillIndex;
            // All the cards are marked, because the one chosen before has to lose its mark as the
            // new one gains it.
            for (auto& other : listSlotSkill) other->MarkDue();
            CalcChoiceCount();
        };
    }
}

void ZiVuriScreen_HeroSkill::OnEnable() {
    MenuScene::OnEnable();
    ShowTopBar(IsChoosing() ? "Select" : "");
    Listen(UtilEventManager::checkHeroSkillUp, &ZiVuriScreen_HeroSkill::HandleSkillUp);
}

void ZiVuriScreen_HeroSkill::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    ForgetChoices();
}

void ZiVuriScreen_HeroSkill::ForgetChoices() {
    m_selectedSkill = 0;
    heroItemList->ClearHeroChoice();
}

// The order matters: DrawTeachers and MakeHeroSkill read m_hero, and the limits below need the
// maxUpgradeCount that MakeHeroSkill has just counted.
void ZiVuriScreen_HeroSkill::Draw() {
    m_hero = FreshCurrentHero();
    if (!m_hero) return Close();
    // Each level of a skill has its own ID, so a choice made before the rise is no longer among
    // the hero's skills.
    if (std::ranges::count(m_hero->SkillID, m_selectedSkill) == 0) m_selectedSkill = 0;  // it has risen
    ChoiceMainHero->Show(m_hero);
    DrawTeachers();
    MakeHeroSkill();

    // A chosen skill takes a single teacher; otherwise each slot may hold one.
    int slots = IsChoosing() ? 1 : static_cast<int>(listChoiceHero.size());
    for (int place = 0; auto& slot : listChoiceHero) SetUI_ActiveSelf(slot, place++ < slots);
    heroItemList->nCustomListValue1 = ScreenChoices::nSkillUpType;
    // Each teacher gives one level, so no more are accepted than can be used: with 3 levels left
    // and 5 slots, the limit is 3.
    heroItemList->maxChoiceCount = std::min(maxUpgradeCount, slots);
    heroItemList->SetSlotChoice(maxUpgradeCount > 0);
    heroItemList->MakeHeroList();
    auto free = std::ranges::find_if_not(heroItemList->listHeroShow,
                                         [](auto& hero) { return HeroItemList::IsProtected(*hero); });
    // Picks the first unprotected hero for the player when a skill is to be chosen. The test for
    // an empty choice matters on later draws, where the same call would meet a choice already
    // made.
    if (IsChoosing() && maxUpgradeCount > 0 && heroItemList->listHeroChoice.empty() &&
        free != heroItemList->listHeroShow.end())
        heroItemList->ListSlotClickHandler(Ptr<HeroShowData>(*free));
    CalcChoiceCount();
}

/// The kinds of heroes that can teach this one.
void ZiVuriScreen_HeroSkill::DrawTeachers() {
    constexpr int SKILL_FAIRY = 8020, SMALL_SKILL_FAIRY = 8021;
    // Choosing a skill takes only its own fairy; otherwise a hero of the same kind or a skill
    // fairy can teach.
    std::vector<int> kinds =
        IsChoosing() ? std::vector{_tagDEFAULT::CHOOSING_FAIRY} : std::vector{m_hero->HeroID, SKILL_FAIRY};
    if (auto small = FindRowOf<DataHero_HeroBase>(SMALL_SKILL_FAIRY);
        !IsChoosing() && FairyOf(small) == Fairy::SKILL) {
        // The small fairy's reach is read from a parameter of its first skill, as the highest star
        // grade it can teach. With 3 there, it is offered to a hero of grade 3 but not to one of
        // grade 4.
        int mostStars =
            RowOf<DataHero_SkillBase>(small->excelData.skill1)->excelData.sub_act1_system_efx_param2;
        if (mostStars >= m_hero->heroBaseData->excelData.stargrade) kinds.push_back(SMALL_SKILL_FAIRY);
    }
    for (size_t place = 0; auto& hint : listNeedResourceHero) {
        // Hints beyond the list of kinds are hidden, as are kinds without a row in the hero table.
        bool isKnown = place < kinds.size() && FindRowOf<DataHero_HeroBase>(kinds[place]);
        SetUI_ActiveSelf(hint, isKnown);
        if (isKnown) hint->SetCardData(HeroShowData::OfKind(kinds[place]));
        ++place;
    }
}

void ZiVuriScreen_HeroSkill::MakeHeroSkill() {
    constexpr const char* GLOWS[] = {"#295B86", "#983730", "#315428", "#6F5724", "#5A2879"};  // by element
    int element = m_hero->heroBaseData->excelData.elenemt;
    // Elements count from 1, so element 1 takes the first colour; a value outside the table gives
    // no glow.
    bool glows = IsChoosing() && element >= 1 && element <= std::ssize(GLOWS);
    maxUpgradeCount = 0;
    for (size_t place = 0; place < listSlotSkill.size(); ++place) {
        // The hero needs a skill entry for each card, and there must be a glow for each card as
        // well, since both are read by the same place.
        int skill = m_hero->SkillID.at(place), left = SkillLevelsLeft(*m_hero, skill);
        maxUpgradeCount += left;
        // The card's parent is switched off, so a skill that can rise no further disappears with
        // its frame.
        listSlotSkill[place]->GetObject().Parent()->SetActive(left > 0);
        listSlotSkill[place]->SetTooltip(!IsChoosing());  // a tap chooses, and the panel explains
        if (left > 0) listSlotSkill[place]->SetSkill(skill);
        SetUI_ActiveSelf(listSlotSelectSkillEffect.at(place), glows);
        if (glows) listSlotSelectSkillEffect[place]->SetColor(*Color::Parse(GLOWS[element - 1]));
    }
}

void ZiVuriScreen_HeroSkill::CalcChoiceCount() {
    constexpr int RANDOM_LEVELS = 20365, CHOSEN_LEVELS = 22735;
    int count = static_cast<int>(heroItemList->listHeroChoice.size());
    bool lacksSkill = IsChoosing() && m_selectedSkill == 0;
    ShowInSlots(listChoiceHero, heroItemList->listHeroChoice);
    // The price of one level times the teachers chosen: at 10,000 each, 3 cost 30,000. Widening to
    // 64 bits before multiplying keeps a large product from overflowing an int.
    LevelHeroButton->Show({_tagITEMID::SILVER, int64_t{SilverOfSkillLevel(m_hero->HeroID)} * count});
    SetUI_ActiveSelf(m_ChooseText, lacksSkill);
    SetUI_Text(SkillUpText, lacksSkill ? "" : GetMsg(IsChoosing() ? CHOSEN_LEVELS : RANDOM_LEVELS, {count}));
    // Needs a level left, at least one teacher and, when the player chooses, a skill.
    SetUI_ButtonInteractable(LevelHeroButton, maxUpgradeCount > 0 && count > 0 && !lacksSkill);
    DrawSelectSkillInfo();
}

void ZiVuriScreen_HeroSkill::DrawSelectSkillInfo() {
    auto skill = RowOf<DataHero_SkillBase>(m_selectedSkill);
    auto next = skill ? RowOf<DataHero_SkillBase>(skill->excelData.nextskill) : nullptr;
    // The panel needs both the chosen level and the one after it. Without a choice, or at a
    // skill's last level, the hint takes its place.
    SetUI_ActiveSelf(SkillUpInfoPanel, static_cast<bool>(next));
    SetUI_ActiveSelf(m_HintPanel, !next);
    if (!next) return;
    SetUI_ImageEnabled(SelectSkillIcon, ResManager::GetResSprite(skill->excelData.icon));
    SetUI_Text(SkillNameText, skill->excelData.skillname);
    SetUI_Text(CurSkillLevelText, Format("Lv.{0}", skill->excelData.skill_lv));
    SetUI_Text(NextSkillLevelText, Format("Lv.{0}", next->excelData.skill_lv));
    SetUI_Text(SkillDescText, GetSimpleSkillUpDesc(next->excelData.skill_lv, m_selectedSkill));
}

void ZiVuriScreen_HeroSkill::OnClickButtonLevelHandler() {
    constexpr int REALLY_THIS_SKILL = 22737;
    auto teachers = heroItemList->listHeroChoice;
    // Teachers, hero and skill are copied now, so a redraw before the player agrees cannot change
    // what is sent.
    auto send = [teachers, hsn = m_hero->HSN, skill = m_selectedSkill] {
        // Without a skill the request leaves the pick to the server; with one it names the skill
        // to raise.
        if (skill == 0) return NetworkManager::SendPacket_HeroSkillLevelUp(hsn, teachers);
        NetworkManager::SendPacket_HeroSelectSkillLevelUp(hsn, teachers, skill);
    };
    // Only a skill picked by the player brings a question of its own; the other mode passes an
    // empty text.
    CheckAction_HeroMessage(false, teachers, Safe(send), IsChoosing() ? GetMsg(REALLY_THIS_SKILL) : "");
}

Routine ZiVuriScreen_HeroSkill::ReDrawUI() {
    co_await Seconds(0.1f);
    ForgetChoices();
    // Draw is called directly, because the next test relies on the maxUpgradeCount it counts anew.
    Draw();
    if (maxUpgradeCount > 0) co_return;
    LetVoiceFinish();
    Close();
}
