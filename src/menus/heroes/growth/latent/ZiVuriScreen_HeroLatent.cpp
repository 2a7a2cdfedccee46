/*
 * Shows a hero's latent abilities as a board of cards and zooms in on the one that is clicked,
 * with a panel of details beside it. `OnSet` finds a suitable hero, `SetMainHero` stores it and
 * closes the panel, and `Draw` fills the cards before the panel, which reads progress from them.
 * The panel sends the request to open an ability; its success comes back to `HandleOpened`, which
 * plays the effect on the matching card. While that effect runs, `Effect_BgWait_Panel` is active
 * and serves as the flag that holds back drawing.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/latent/ZiVuriPopup_HeroLatentList.h"
#include "menus/heroes/growth/latent/ZiVuriScreen_HeroLatent_SubInfo.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Select.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroGrowth.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

/// The board of a hero's latent abilities. Opened with the hero, who need not be the player's.
class ZiVuriScreen_HeroLatent : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnButton_BgEmptyAbility() {
        if (!CheckSceneWaitKey()) Set_SubInfo({});
    }
    void OnClick_ButtonAwaken() { SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList"); }
    void OnClick_ButtonReset();
    void OnButton_ChangeHero();

    Ref<HeroSheet> m_Hero;
    Ref<ZiVuriScreen_HeroLatent_SubInfo> script_SubInfo;
    std::vector<Ref<LatentCardData>> listButtonAbility;
    Ref<Object> move_Ability_Panel, move_InfoPos0, move_InfoPos1, Effect_Select_Panel, Effect_Complete_Panel,
        Effect_BgWait_Panel, m_StarLight;
    Ref<Object> listInvenItem, ChangeHeroButton;
    Ref<SlotItemCard> m_ItemCell;
    Ref<Button> ResetButton;

private:
    using Hero = Ptr<HeroShowData>;
    static constexpr int ABILITY_OPENED = 40214;

    void SetMainHero(const Hero& hero);
    void Set_SubInfo(const Ref<LatentCardData>& card);
    void HoldScreen(bool isHeld);
    Routine MoveBoard(glm::vec3 place, glm::vec3 scale);
    Routine WaitLatentAbilityHero(Ref<LatentCardData> card);
    void HandleOpened(int, const List& listParams);
    void HandleHeroChange(int hsn, const List&);
    void HandleItemChange(int, const List&) { Redraw(); }

    Hero heroShowData;
    Ptr<RunningRoutine> m_move;
};

COMPONENT(ZiVuriScreen_HeroLatent, MenuScene)
FIELDS(m_Hero, script_SubInfo, listButtonAbility, move_Ability_Panel, move_InfoPos0, move_InfoPos1,
       Effect_Select_Panel, Effect_Complete_Panel, Effect_BgWait_Panel, m_StarLight, listInvenItem,
       ChangeHeroButton, m_ItemCell, ResetButton)
HANDLERS(OnButton_BgEmptyAbility, OnClick_ButtonAwaken, OnClick_ButtonReset, OnButton_ChangeHero)
NEEDS(m_Hero, script_SubInfo, move_Ability_Panel, move_InfoPos0, move_InfoPos1, Effect_Select_Panel,
      Effect_Complete_Panel, Effect_BgWait_Panel);

static bool HasLatentAbilities(const Ptr<HeroData>& hero) {
    return hero && hero->heroBaseData && hero->heroBaseData->excelData.latent_ability > 0;
}

void ZiVuriScreen_HeroLatent::OnCreate() {
    MenuScene::OnCreate();
    for (auto& card : listButtonAbility) card->clickHandler = [this, card] { Set_SubInfo(card); };
}

void ZiVuriScreen_HeroLatent::OnEnable() {
    MenuScene::OnEnable();
    OnSuccess(this, {IC_ItemCompose, IC_ItemDeCompose, IC_LatentAbilityHeroReset, IC_HeroLock},
              &MenuScene::Redraw);
    OnSuccess(this, IC_LatentAbilityHero, &ZiVuriScreen_HeroLatent::HandleOpened);
    Listen(UtilEventManager::checkHeroReached, &ZiVuriScreen_HeroLatent::HandleHeroChange);
    Listen(UtilEventManager::checkInvenUpdate, &ZiVuriScreen_HeroLatent::HandleItemChange);
    // What a screen above has changed of the hero; the ability that was looked at stays open.
    auto owned = heroShowData ? UserData::dHeroDatas->GetData(heroShowData->HSN) : nullptr;
    // This replaces the data without `SetMainHero`, which would close the panel. A hero who isn't
    // in the store keeps the data that is shown.
    if (owned) heroShowData = New<HeroShowData>(owned);
}

void ZiVuriScreen_HeroLatent::OnDisable() {
    // Releases the hold in case the screen goes before `WaitLatentAbilityHero` has come to its own
    // release. The test makes sure that a hold is removed just when one was taken.
    if (Effect_BgWait_Panel->ActiveSelf()) HoldScreen(false);
    Effect_Complete_Panel->SetActive(false);
    MenuScene::OnDisable();
}

void ZiVuriScreen_HeroLatent::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // In order of preference: the hero passed in, the current one, the selected one, then whoever
    // is in the store. Entries may be null, as `HasLatentAbilities` turns those down. If nobody
    // qualifies, the hero becomes null and `Draw` closes the screen.
    std::vector<Ptr<HeroData>> candidates = {Param<Hero>(data, 0),
                                             UserData::dHeroDatas->GetData(CurrentHero::GetSelectHeroHSN()),
                                             UserData::dHeroDatas->GetData(SelectedHero::Get())};
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) candidates.push_back(hero);
    auto found = std::ranges::find_if(candidates, HasLatentAbilities);
    SetMainHero(found != candidates.end() ? New<HeroShowData>(*found) : nullptr);
}

void ZiVuriScreen_HeroLatent::SetMainHero(const Hero& hero) {
    heroShowData = hero;
    // A hero with HSN 0 gets the skills of its kind, because the panel looks up the skill that an
    // ability would replace in `SkillID`.
    if (hero && hero->HSN == 0) std::ranges::copy(hero->heroBaseData->listSkill, hero->SkillID.begin());
    // `heroShowData` has to be set by now, as `Set_SubInfo` passes it on. If no card was open,
    // that call returns at once and the panel gets the new hero from `Draw`.
    Set_SubInfo({});
    Redraw();
}

void ZiVuriScreen_HeroLatent::HandleHeroChange(int hsn, const List&) {
    auto owned = heroShowData && heroShowData->HSN == hsn ? UserData::dHeroDatas->GetData(hsn) : nullptr;
    if (owned) SetMainHero(New<HeroShowData>(owned));
}

void ZiVuriScreen_HeroLatent::Draw() {
    constexpr int SEAL = 600007, HEART_OF_AETHER = 600026, HEARTS = 600020;  // the last plus the element
    if (!heroShowData) return Close();
    // Requests to draw that arrive during the effect are dropped here; otherwise the card would
    // look opened too early.
    if (Effect_BgWait_Panel->ActiveSelf()) return;  // the opening of an ability draws at its end
    m_Hero->Show(heroShowData);
    auto abilities = LatentAbilitiesOf(heroShowData->HeroID);
    // Fits the list to the cards: with 8 abilities and 10 cards the last two get null and hide
    // themselves, while abilities beyond the last card are left out.
    abilities.resize(listButtonAbility.size());
    for (size_t i = 0; i < abilities.size(); ++i) listButtonAbility[i]->Show(*heroShowData, abilities[i]);

    // The third item depends on the element, so element 3 gives 600023. Items without a row in the
    // item table are taken out next.
    std::vector<int> materials = {SEAL, HEART_OF_AETHER,
                                  HEARTS + heroShowData->heroBaseData->excelData.elenemt};
    std::erase_if(materials, [](int itemID) { return !FindRowOf<DataItem_Item>(itemID); });
    ShowCells(listInvenItem, m_ItemCell, materials, [](SlotItemCard& card, int itemID) {
        card.SetItem(itemID, AmountOwned(itemID));
        card.itemShowData->isInactive = AmountOwned(itemID) < 1;
    });
    SetUI_ActiveSelf(ChangeHeroButton, heroShowData->HSN > 0);
    SetUI_ButtonInteractable(ResetButton, heroShowData->dLatentAbilityDatas->Datas.Count() > 0);
    // Passing the same card again refreshes the panel and keeps the chosen material, as long as
    // that hero is still there and unlocked. It has to come after the cards' `Show`, which renews
    // the quest progress the panel reads.
    script_SubInfo->SetLatentInfo(heroShowData, script_SubInfo->showLatentData);
}

/// Brings that ability beside the panel; without one, shows the whole board.
void ZiVuriScreen_HeroLatent::Set_SubInfo(const Ref<LatentCardData>& card) {
    // A copy from before `SetLatentInfo` replaces the card; it decides between the sounds for
    // zooming in and for moving from one card to another.
    Ref<LatentCardData> before = script_SubInfo->showLatentData;
    // A click on the open card, or on the empty board while nothing is open, changes nothing and
    // plays no sound.
    if (card == before) return;
    script_SubInfo->SetLatentInfo(heroShowData, card);
    AudioController::PlayEffect(!card    ? "LATENT_zoom_out"
                                : before ? "LATENT_focus_move"
                                         : "LATENT_zoom_in_focus");
    Effect_Select_Panel->SetActive(static_cast<bool>(card));
    glm::vec3 place = move_InfoPos0->Position(), scale = move_InfoPos0->Scale();
    if (card) {
        Effect_Select_Panel->SetPosition(card->GetObject().Position());
        scale = move_InfoPos1->Scale();
        // Shifts the board so that the scaled card lands on `move_InfoPos1`. With that at x = 300,
        // a scale of 2 and the card at x = 100 on the board, the board goes to 300 - 200 = 100,
        // and the card appears at 100 + 2 * 100 = 300.
        place = move_InfoPos1->Position() - card->GetObject().Position() * scale;
    }
    // Without this an unfinished move and the new one would both set the board's position.
    SetUI_StopCoroutine(m_move);
    m_move = StartRoutine(MoveBoard(place, scale));
}

// Starts from where the board is now, so a move that interrupts another goes on without a jump. A
// quarter of the way from x = 0 to x = 100 puts it at 25.
Routine ZiVuriScreen_HeroLatent::MoveBoard(glm::vec3 place, glm::vec3 scale) {
    Ref<Object> board = move_Ability_Panel;
    return Animate(0, 0.2f, [=, oldPlace = board->Position(), oldScale = board->Scale()](float share) {
        board->SetPosition(oldPlace + (place - oldPlace) * share);
        board->SetScale(oldScale + (scale - oldScale) * share);
    });
}

// `Draw` and `OnDisable` read the panel's active state as the sign of a hold, so both halves have
// to change together. The same object name is used to add and to remove the wait.
void ZiVuriScreen_HeroLatent::HoldScreen(bool isHeld) {
    Effect_BgWait_Panel->SetActive(isHeld);
    auto note = isHeld ? SSSceneManager::AddWaitSceneCoroutine : SSSceneManager::RemoveWaitSceneCoroutine;
    note(GetObject().Name(), false);
}

void ZiVuriScreen_HeroLatent::HandleOpened(int, const List& listParams) {
    // The first parameter of the reply is the group index of the opened ability. If no card on the
    // board carries it, just the message is shown.
    for (auto& card : listButtonAbility)
        if (card->dataLatentAbility &&
            card->dataLatentAbility->excelData.latent_ability_group_index == listParams.at(0).As<int>()) {
            StartRoutine(WaitLatentAbilityHero(card));
            return;
        }
    UIToastMsg::ShowToolTip(GetMsg(ABILITY_OPENED), 2);
}

// Holds the screen for the whole effect, which is 2 seconds for a star and 1.3 for other
// abilities. The frame changes after the first half second, by hand, since `Draw` does nothing
// during the hold.
Routine ZiVuriScreen_HeroLatent::WaitLatentAbilityHero(Ref<LatentCardData> card) {
    bool isStar = card->dataLatentAbility->excelData.latent_ability_stargrade > 0;
    HoldScreen(true);
    Effect_Complete_Panel->SetPosition(card->GetObject().Position());
    Effect_Complete_Panel->SetActive(true);
    SetUI_ActiveSelf(m_StarLight, isStar);
    AudioController::PlayEffect(isStar ? "LATENT_complete_star" : "LATENT_complete");
    co_await Seconds(0.5f);
    card->ShowOpened(*heroShowData);
    co_await Seconds(isStar ? 1.5f : 0.8f);
    Effect_Complete_Panel->SetActive(false);
    // The hold has to end before `Redraw`, or `Draw` would return early and the board would keep
    // its old state.
    HoldScreen(false);
    UIToastMsg::ShowToolTip(GetMsg(ABILITY_OPENED), 2);
    Redraw();
}

void ZiVuriScreen_HeroLatent::OnClick_ButtonReset() {
    constexpr int REALLY_RESET = 40239;
    AskPrice(this, GetMsg(REALLY_RESET), {_tagITEMID::GEM, Tuning("c_latentability_reset_value")},
             [hsn = heroShowData->HSN] { NetworkManager::SendPacket_HeroLatentAbilityReset(hsn); });
}

void ZiVuriScreen_HeroLatent::OnButton_ChangeHero() {
    auto wanted = New<ZiVuriPopup_HeroRune_Select::stParamData>();
    wanted->before_HeroData = heroShowData;
    wanted->checkIsSkipFilterData = [](const Hero& hero) {
        return !IsBookFighter(*hero) || !HasLatentAbilities(hero);
    };
    wanted->callbackSelectHandler = Safe([this](const Hero& hero) {
        if (!hero || hero->HSN == heroShowData->HSN) return;
        SetMainHero(New<HeroShowData>(hero));
        // Choosing the hero here and storing its kind keeps other screens in step:
        // `ZiVuriScreen_HeroLatentList` presents the stored kind when it next draws.
        CurrentHero::Choose(hero, true);
        ScreenChoices::selectLatentHeroID = hero->HeroID;
    });
    SSSceneManager::CheckPopUp("ZiVuriPopup_HeroRune_Select", wanted);
}
