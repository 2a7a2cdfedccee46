/*
 * Asks for consent to a promotion and then presents the heroes in turn. OnSet splits the slots
 * into heroes and materials, then either presents at once or fills the asking panel and waits for
 * a successful IC_GradeUpHeroes. Both ways meet in AfterGradeUp, which refreshes each hero from
 * the store, plays ShowPromoted unless skipped, and sends the chat notices. While m_isPresenting
 * is set, the back key does nothing.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/GrowthShow.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroPromotion.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroGradeSlotData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"
#include "util/hero/HeroChecks.h"
#include "util/social/ChatNotices.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// Asks before heroes get their star, and then presents one after the other. Opened with the list of their
/// slots and the price; with the stars and the level that the hero had, it only presents.
class ZiVuriPopup_Hero_GradeUp : public MenuScene {
public:
    void OnSet(const Value& data) override;
    void OnDisable() override;
    void OnKeyBack() override;

protected:
    void OnOkButton();
    void OnAfterButton();
    // Takes effect from the next hero on: AfterGradeUp reads the flag before each one, so the hero
    // on stage plays to its end. Chat notices still go out for the skipped ones.
    void OnButtonSkip() { isSkipLevelUp = true; }

    Ref<SlotHeroCard> m_HeroCell;
    Ref<HeroSheet> UIFX_Hero_GradeUp;
    Ref<Object> listHeroContent, BeforePanel, AfterPanel, m_Light, m_SkipButton, m_AfterButton;
    std::vector<Ref<Object>> m_Reveal;  // what comes with the new star
    Ref<PriceTag> SellMoney;
    Ref<Label> uifx_TextBefore, uifx_TextAfter;

private:
    using Hero = Ptr<HeroShowData>;

    void Present() { StartRoutine(AfterGradeUp()); }
    Routine AfterGradeUp();
    Routine ShowPromoted(Hero hero, int oldStars);
    void ShowOnStage(const Hero& hero, bool isPromoted);

    std::vector<Hero> m_sSelectHeroData, m_sElementHeroData;
    // When given, these values apply to each hero in the list. With 0, AfterGradeUp derives the
    // old stars and ShowPromoted the old level.
    int m_nBeforeStarGrade = 0, m_nBeforeLevel = 0;  // 0: one less; the highest
    bool isSkipLevelUp = false, m_isPresenting = false;
};

COMPONENT(ZiVuriPopup_Hero_GradeUp, MenuScene)
FIELDS(m_HeroCell, UIFX_Hero_GradeUp, listHeroContent, BeforePanel, AfterPanel, m_Light, m_Reveal,
       m_SkipButton, m_AfterButton, SellMoney, uifx_TextBefore, uifx_TextAfter)
HANDLERS(OnOkButton, OnAfterButton, OnButtonSkip)
NEEDS(m_HeroCell, UIFX_Hero_GradeUp, BeforePanel, AfterPanel, SellMoney);

void ZiVuriPopup_Hero_GradeUp::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_sSelectHeroData.clear();
    m_sElementHeroData.clear();
    for (const Value& value : Param<List>(data, 0)) {
        auto slot = value.As<Ptr<HeroGradeSlotData>>();
        // The popup keeps objects of its own here, because AfterGradeUp overwrites them with the
        // promoted data, and the slots' heroes should not change with them.
        m_sSelectHeroData.push_back(New<HeroShowData>(slot->beforeData));
        std::ranges::copy(slot->listChoiceHero, std::back_inserter(m_sElementHeroData));
    }
    m_nBeforeStarGrade = Param(data, 2, 0);
    m_nBeforeLevel = Param(data, 3, 0);
    // The values are the slots, the price, the old stars and the old level. More than two means
    // that the promotion has already happened, so nothing is asked. The old stars and level must
    // be set before this point, as the routine reads them.
    if (data.Is<List>() && data.As<List>().size() > 2) return Present();

    OnSuccess(this, IC_GradeUpHeroes, &ZiVuriPopup_Hero_GradeUp::Present);
    SellMoney->Show({_tagITEMID::SILVER, Param(data, 1, 0)});
    auto fill = [](SlotHeroCard& card, const Hero& hero) {
        card.SetCardData(hero);
        card.slotClickHandler = [](auto& tapped) { ShowHeroDetail(tapped); };
    };
    ShowCells(listHeroContent, m_HeroCell, m_sSelectHeroData, fill, "hero_{0:D2}");
}

void ZiVuriPopup_Hero_GradeUp::OnDisable() {
    // If the popup goes away during the show, the routine may not reach its own
    // RemoveWaitSceneCoroutine, so the wait is ended here. The exchange clears the flag as well,
    // so this happens once.
    if (std::exchange(m_isPresenting, false)) SSSceneManager::DisableWaitSceneCoroutine(GetObject().Name());
    MenuScene::OnDisable();
}

void ZiVuriPopup_Hero_GradeUp::OnOkButton() {
    constexpr int REALLY_GO_ON = 20923;
    std::vector<int> heroes, materials;
    for (auto& hero : m_sSelectHeroData) heroes.push_back(hero->HSN);
    for (auto& hero : m_sElementHeroData) materials.push_back(hero->HSN);
    // Both lists are captured by value, so that the request can still be sent after this method
    // has returned and its local vectors are gone.
    auto send = [heroes, materials] { NetworkManager::SendPacket_HeroGradeUp(heroes, materials); };
    // The check is given the materials and not the heroes to be promoted, because the materials
    // are what the promotion costs.
    CheckAction_HeroMessage(false, m_sElementHeroData, Safe(send), GetMsg(REALLY_GO_ON));
}

Routine ZiVuriPopup_Hero_GradeUp::AfterGradeUp() {
    m_isPresenting = true;
    BeforePanel->SetActive(false);
    AfterPanel->SetActive(true);
    SetUI_ActiveSelf(m_SkipButton, m_sSelectHeroData.size() > 1);
    int starsWorthTelling = Tuning("c_chat_char_up");
    for (Hero hero : m_sSelectHeroData) {
        // After the promotion the store holds the new stars and level, and they are taken over
        // here. A hero not found there is presented with the data from before.
        if (auto promoted = UserData::dHeroDatas->GetData(hero->HSN)) hero->SetShowData(promoted);
        // A hero now at 5 stars had 4, unless the opener gave a number. The lower bound of 1 keeps
        // the lookup of the old grade from asking for 0 stars.
        int oldStars = m_nBeforeStarGrade > 0 ? m_nBeforeStarGrade : std::max(hero->StarGrade - 1, 1);
        if (!isSkipLevelUp) {
            // The wait is opened and closed for each hero separately, so a skipped hero opens
            // none.
            SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
            co_await ShowPromoted(hero, oldStars);
            SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
        }
        // A setting of 0 or less turns the notices off. The stars before the promotion count: with
        // a setting of 4, a rise from 4 to 5 is announced, and one from 3 to 4 is not.
        if (starsWorthTelling > 0 && oldStars >= starsWorthTelling)
            SendNoticeToAll(_tagChatType::HeroGrade, hero->HeroID, hero->StarGrade, hero->HSN);
    }
    m_isPresenting = false;
    SetUI_ActiveSelf(m_SkipButton, false);
    SetUI_ActiveSelf(m_AfterButton, true);
}

/// Light gathers over the hero as it was, and leaves it with its new star.
Routine ZiVuriPopup_Hero_GradeUp::ShowPromoted(Hero hero, int oldStars) {
    constexpr int LEVEL = 20016, USUAL_HIGHEST_LEVEL = 60, GREAT_FROM_STARS = 4;
    constexpr float LEAST_SECONDS = 2;
    auto highestWith = [](int stars) {
        auto grade = FindRowOf<DataMain_Grade>(stars);
        return grade ? grade->excelData.MaxLv : USUAL_HIGHEST_LEVEL;
    };
    // Without a given level the hero is taken to have been at the highest level for its old stars,
    // in line with the selection popup, which lists only heroes at their maximum. If that is 40,
    // the text ends in 40/40.
    int oldLevel = m_nBeforeLevel > 0 ? m_nBeforeLevel : highestWith(oldStars);
    SetUI_Text(uifx_TextBefore, Format("{0} {1}/{2}", GetMsg(LEVEL), oldLevel, highestWith(oldStars)));
    SetUI_Text(uifx_TextAfter, Format("{0}/{1}", hero->Level, highestWith(hero->StarGrade)));

    // Shows the old stars on a separate object, as the hero itself already has the new ones and is
    // needed for the second stage.
    auto before = New<HeroShowData>(hero);
    before->StarGrade = oldStars;
    ShowOnStage(before, false);
    AudioController::PlayEffect(oldStars < GREAT_FROM_STARS ? "GRD_up_02_04" : "GRD_up_05_06");
    co_await Seconds(1);

    ShowOnStage(hero, true);
    Ptr<Sound> voice = PlayGrowthVoice(hero->HeroID, hero->HeroCostume);
    // The hero stays until a second after its voice ends, and at least 2 seconds: a voice of 3.5
    // seconds gives 4.5, while one of 0.5 seconds or none at all gives 2.
    co_await Seconds(std::max(LEAST_SECONDS, voice ? voice->Length() + 1 : 0));
}

void ZiVuriPopup_Hero_GradeUp::ShowOnStage(const Hero& hero, bool isPromoted) {
    SetUI_ActiveSelf(UIFX_Hero_GradeUp, false);  // so that its motions begin anew
    SetUI_ActiveSelf(UIFX_Hero_GradeUp, true);
    UIFX_Hero_GradeUp->Show(hero);
    SetUI_ActiveSelf(m_Light, !isPromoted);
    for (auto& part : m_Reveal) SetUI_ActiveSelf(part, isPromoted);
}

void ZiVuriPopup_Hero_GradeUp::OnAfterButton() {
    LetVoiceFinish();
    // The grade screen is closed from the callback of the popup's own closing, so that the popup
    // goes first and the screen beneath it after.
    SSSceneManager::CheckSceneClose(GetObject().Name(), true,
                                    [] { SSSceneManager::CheckSceneClose("ZiVuriScreen_Hero_Grade"); });
}

void ZiVuriPopup_Hero_GradeUp::OnKeyBack() {
    if (CheckSceneWaitKey() || m_isPresenting) return;
    // The asking panel is still active before the promotion, so back simply cancels. Afterwards
    // back must do the same as the button, or the grade screen would stay open.
    BeforePanel->ActiveSelf() ? Close() : OnAfterButton();
}
