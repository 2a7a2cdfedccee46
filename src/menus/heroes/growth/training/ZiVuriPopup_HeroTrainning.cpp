/*
 * Runs the training ground: heroes move between the inventory and the places, and a start spends
 * action points and begins a wait shared by all places. The panel stays hidden until the first
 * reply, and each of the three replies clears both choices, shows the panel and redraws. Choices
 * are kept as two separate sets, one in the inventory list for those going in and one here for
 * those coming back. A tap only refreshes counts and buttons through DrawChoices, while Draw
 * rebuilds everything. During the wait the moves and the start are switched off.
 */
#include <set>

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_PlayerLv.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/Tuning.h"
#include "net/requests/account/Mail.h"
#include "net/requests/hero/HeroTraining.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using NetworkManager::TrainingMove;
using ResManagerMessage::GetMsg;

/// The training ground: the heroes in its places gain experience for action points, and then need their time.
class ZiVuriPopup_HeroTrainning : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    // The start button may have left the points it needed in this counter, so it is reset when the
    // popup goes.
    void OnClosed() override { NetworkManager::autoWarCnt = 0; }

protected:
    void Draw() override;
    void OnButtonInventoryToStorage();
    void OnButtonStorageToInventory();
    void OnButtonStartTrainnig();

    Ref<HeroItemList> heroInventoryPanel;
    Ref<Object> m_Panel, m_Places, m_Place, m_mRemainPanel, m_InventoryCount, m_StorageCount, m_InventoryLamp,
        m_StorageLamp;
    Ref<Label> m_InventoryAcquestCount, m_AddExpText, m_StartText;
    Ref<PriceTag> m_ApText;
    Ref<Button> m_StartTrainnigButton, m_InventoryToStorageButton, m_StorageToInventoryButton;
    Ref<Countdown> m_mRemainText;

private:
    // PLACES is what is drawn and the most that can be chosen at once; how many are open depends
    // on the player's level.
    static constexpr int PLACES = 9, IN_TRAINING = 21057, NO_ROOM = 20938;

    // The end of the wait is a server time, and at that very second training is over.
    static bool IsRunning() { return GetNowGmTimeSecond() < UserData::sCharacterData->HeroTrainnigCoolTime; }
    static int Trainees() { return UserData::dHeroTrainningDatas->Datas.Count(); }
    static DataMain_PlayerLv::Row Trainer();
    void DrawPlace(Object& place, int index, const Ptr<HeroData>& hero);
    void DrawChoices();
    void HandleReply();
    void HandleHeroChange(int, const List&) { Redraw(); }

    std::set<int> listChoiceTrainningHero;  // serials of those who are to come back
};

COMPONENT(ZiVuriPopup_HeroTrainning, MenuScene)
FIELDS(heroInventoryPanel, m_Panel, m_Places, m_Place, m_mRemainPanel, m_InventoryCount, m_StorageCount,
       m_InventoryLamp, m_StorageLamp, m_InventoryAcquestCount, m_AddExpText, m_ApText, m_StartText,
       m_StartTrainnigButton, m_InventoryToStorageButton, m_StorageToInventoryButton, m_mRemainText)
HANDLERS(OnButtonInventoryToStorage, OnButtonStorageToInventory, OnButtonStartTrainnig)
NEEDS(heroInventoryPanel, m_Panel, m_mRemainText, m_ApText);

DataMain_PlayerLv::Row ZiVuriPopup_HeroTrainning::Trainer() {
    // The player's level sets the open places, and the experience and action points for each hero.
    // Without a row for the level a default one is returned, so callers need not check.
    auto row = RowOf<DataMain_PlayerLv>(UserData::sCharacterData->GetPlayerLevel());
    return row ? row->excelData : DataMain_PlayerLv::Row();
}

void ZiVuriPopup_HeroTrainning::OnCreate() {
    MenuScene::OnCreate();
    heroInventoryPanel->SetSlotChoice(true);
    heroInventoryPanel->maxChoiceCount = PLACES;
    heroInventoryPanel->callbackClickHandler = [this](auto&) { DrawChoices(); };
}

void ZiVuriPopup_HeroTrainning::OnEnable() {
    MenuScene::OnEnable();
    OnSuccess(this, {IC_GetHeroTrainning, IC_UseHeroTrainning, IC_StartHeroTrainning},
              &ZiVuriPopup_HeroTrainning::HandleReply);
    Listen(UtilEventManager::checkHeroReached, &ZiVuriPopup_HeroTrainning::HandleHeroChange);
    // Hidden until HandleReply, and Draw does nothing while it is, so no places are shown before
    // the server has answered.
    m_Panel->SetActive(false);
    NetworkManager::SendPacket_GetHeroTrainning();
}

void ZiVuriPopup_HeroTrainning::OnDisable() {
    MenuScene::OnDisable();
    UtilEventManager::hitCheckHero(0, List{0, 0, 1});
}

void ZiVuriPopup_HeroTrainning::HandleReply() {
    // After a move the chosen serials lie on the other side, so neither set may outlive the reply.
    listChoiceTrainningHero.clear();
    heroInventoryPanel->ClearHeroChoice();
    m_Panel->SetActive(true);
    Redraw();
}

void ZiVuriPopup_HeroTrainning::Draw() {
    constexpr int EXP_IN_ALL = 21052, START = 21054;
    if (!m_Panel->ActiveSelf()) return;
    // Set before the list is made, so that it is built with the right state.
    heroInventoryPanel->bCoolTime = IsRunning();
    heroInventoryPanel->MakeHeroList();
    SetUI_Text(m_InventoryAcquestCount,
               Format("<color=#ffe47f>{0}</color>/{1}", UserData::dHeroDatas->Datas.Count(),
                      UserData::sCharacterData->HeroInventorySlotLimitCount));
    std::vector<Ptr<HeroData>> heroes;
    for (auto& [serial, hero] : UserData::dHeroTrainningDatas->Datas) heroes.push_back(hero);
    // Pads the list with empty pointers, so the free and closed places are drawn as well.
    heroes.resize(PLACES);
    ShowCells(m_Places, m_Place, heroes,
              [this](Object& place, auto& hero, int index) { DrawPlace(place, index, hero); });

    // Both totals grow with the heroes in place: at 200 experience each, three heroes give 600.
    // OnButtonStartTrainnig works out the points in the same way, and the two must agree.
    SetUI_Text(m_AddExpText, GetMsg(EXP_IN_ALL, {Trainer().TrainerEXP * Trainees()}));
    m_ApText->Show({_tagITEMID::AP, Trainer().TrainerAP * Trainees()});
    SetUI_Text(m_StartText, GetMsg(IsRunning() ? IN_TRAINING : START));
    SetUI_ButtonInteractable(m_StartTrainnigButton, !IsRunning() && Trainees() > 0);
    SetUI_ActiveSelf(m_mRemainPanel, IsRunning());
    // The redraw at the end of the wait brings the buttons back without any reply.
    m_mRemainText->Until(UserData::sCharacterData->HeroTrainnigCoolTime, Safe([this] { Redraw(); }));
    DrawChoices();
}

void ZiVuriPopup_HeroTrainning::DrawPlace(Object& place, int index, const Ptr<HeroData>& hero) {
    SlotHeroCard& card = *place.FindIn<SlotHeroCard>();
    card.SetHero(hero);
    card.slotChoiceHandler = [this](auto& shown) { return listChoiceTrainningHero.contains(shown->HSN); };
    card.slotClickHandler = [this](auto& tapped) {
        if (IsRunning()) return;
        // Toggles the choice: erase returns 0 when the serial was not in the set, and only then is
        // it added.
        if (!listChoiceTrainningHero.erase(tapped->HSN)) listChoiceTrainningHero.insert(tapped->HSN);
        DrawChoices();
    };
    // A place that holds a hero is not treated as closed, whatever the level allows. With four
    // open places, indices 0 to 3 are open and index 4 is the first closed one.
    bool isClosed = !hero && index >= Trainer().TrainerSlot;
    std::string caption;
    if (isClosed) {
        // Places are counted from 1 in the table, so index 4 asks for the level that opens the
        // fifth.
        int level = DataMain_PlayerLv::Instance()->GetHeroTrainningOpenSlotLevel(index + 1);
        if (level > 0) caption = Format("Lv.{0}", level);
    } else if (hero && IsRunning()) {
        card.heroShowData->Level = 0;  // it has its new one already
        caption = GetMsg(IN_TRAINING);
    } else if (hero) {
        // Foretells the level after one training. With a highest level of 30, a result of 28 reads
        // Lv.28, while 30 or 34 both read Lv.30 MAX.
        int level = DataMain_HeroExp::Instance()->GetHeroLevelByExp(hero->StarGrade,
                                                                    hero->Exp + Trainer().TrainerEXP);
        caption = Format(level < hero->GetMaxLevel() ? "Lv.{0}" : "Lv.{0} MAX",
                         std::min(level, hero->GetMaxLevel()));
    }
    SetUI_ActiveSelf(place.FindPath("Closed"), isClosed);
    SetUI_ActiveSelf(place.FindPath("Rise"), hero && !IsRunning());
    SetUI_Text(place.FindPath("Caption")->Get<Label>(), caption);
}

void ZiVuriPopup_HeroTrainning::DrawChoices() {
    int going = static_cast<int>(heroInventoryPanel->listHeroChoice.size());
    int coming = static_cast<int>(listChoiceTrainningHero.size());
    // Falls below zero when more are chosen than there is room for: five places with three
    // trainees and three going leave -1. The move is refused on that sign. Heroes chosen to come
    // back do not count as room until they have moved.
    heroInventoryPanel->remainChoiceCount = Trainer().TrainerSlot - Trainees() - going;
    Cells::Show(m_InventoryCount, m_InventoryLamp, going, [](Object&, int) {});
    Cells::Show(m_StorageCount, m_StorageLamp, coming, [](Object&, int) {});
    SetUI_ButtonInteractable(m_InventoryToStorageButton, !IsRunning() && going > 0);
    SetUI_ButtonInteractable(m_StorageToInventoryButton, !IsRunning() && coming > 0);
}

void ZiVuriPopup_HeroTrainning::OnButtonInventoryToStorage() {
    if (heroInventoryPanel->remainChoiceCount < 0) return Tell(GetMsg(NO_ROOM));
    HeroDatas heroes;
    // The list holds what is shown, but the request takes the records from the store, by serial.
    for (auto& hero : heroInventoryPanel->listHeroChoice)
        heroes.Datas.Set(hero->HSN, UserData::dHeroDatas->GetData(hero->HSN));
    NetworkManager::SendPacket_UseHeroTrainning(TrainingMove::IN, heroes);
}

void ZiVuriPopup_HeroTrainning::OnButtonStorageToInventory() {
    HeroDatas heroes;
    for (int serial : listChoiceTrainningHero)
        heroes.Datas.Set(serial, UserData::dHeroTrainningDatas->GetData(serial));
    // Filling the inventory exactly is allowed: with a limit of 100, 97 and 3 pass, 98 and 3 do
    // not.
    if (UserData::dHeroDatas->Datas.Count() + heroes.Datas.Count() >
        UserData::sCharacterData->HeroInventorySlotLimitCount)
        return Tell(GetMsg(NO_ROOM));
    NetworkManager::SendPacket_UseHeroTrainning(TrainingMove::OUT, heroes);
}

void ZiVuriPopup_HeroTrainning::OnButtonStartTrainnig() {
    constexpr int ONE_IS_AT_HIGHEST = 21058, REALLY_START = 21062;
    // Points are checked before the question, so nobody confirms a start that cannot be paid for.
    if (int needed = Trainer().TrainerAP * Trainees(); !HasEnoughFor({_tagITEMID::AP, needed})) {
        NetworkManager::autoWarCnt = needed;  // that many are offered, not what a series of battles lacked
        return NetworkManager::SendMailList(MailListFor::BUYING_AP);
    }
    // A hero at the highest level does not prevent the start; it only changes the question, so the
    // player is warned.
    bool wastes = std::ranges::any_of(UserData::dHeroTrainningDatas->Datas,
                                      [](auto& entry) { return entry.second->isMaxLevel(); });
    Ask(this,
        GetMsg(wastes ? ONE_IS_AT_HIGHEST : REALLY_START, {GetRemainTimeStr(Tuning("c_training_time"))}),
        NetworkManager::SendPacket_StartHeroTrainning);
}
