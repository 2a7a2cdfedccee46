/*
 * Puts together, sends out or calls back the party for one request. OnSet takes the request from
 * the tapped card, and Draw fills everything from it: first the request and its state, then the
 * hero list, then the party, then the chance. The cards in listChoiceHero are the truth about who
 * is chosen; the marks in the list, the condition and the chance are worked out anew from them
 * after each tap. One button serves every state, and the replies to start and cancel close the
 * popup.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/time/ServerTime.h"
#include "menus/production/dispatch/RequestBonusPanel.h"
#include "menus/production/dispatch/SlotRequestCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/quest/RequestMissions.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/RequestMissionData.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// The party for one request: it is put together and sent out here, or called back. Opened with
/// List{SlotRequestCard}.
class ZiVuriPopup_RequestDeck : public MenuScene {
public:
    void OnCreate() override;
    void OnEnable() override;
    void OnSet(const Value& data) override;
    void OnDisable() override;

protected:
    void Draw() override;
    void OnClickStartGame();
    void OnButtonGameDesc();
    void OnClick_TestCustomHeroData();  // for a developer's button: the party's chances anew

    Ref<HeroItemList> selectheroItemList;
    Ref<HeroFilter> heroFilter;
    std::vector<Ref<SlotHeroCard>> listChoiceHero;
    std::vector<Ref<Object>> listSlotEffect;
    Ref<SlotItemCard> m_BigReward, m_NormalReward;
    Ref<RequestBonusPanel> m_Bonus;
    Ref<Image> RequestElenemt, m_Land, m_FarLand;
    Ref<Label> RequestLevelText, RequestTitleText, StartText, SpeciaRateText, DeckInfoText, m_StatusText;
    Ref<Countdown> RemainTimeText, StartTimeText;
    Ref<Slider> m_RateGauge;
    Ref<Object> NormalPanel, EmergencyPanel, StartTimePanel, statusPanel, m_ListPanel;
    Ref<Animator> aniRequestDeck;

private:
    using Hero = Ptr<HeroShowData>;
    using State = RequestRules::State;

    void DrawRequest();
    void CheckRequestType();
    void DrawParty();
    void drawSlotEffect(bool isInit);
    void ShowChance(int percent);
    void CalcChoiceCount(Hero tapped);
    void Recall();

    // The heroes on the cards, without gaps. The rules are asked with this, while the packet keeps
    // each hero's place.
    RequestRules::Party Party() const;
    Ref<SlotHeroCard> SlotOf(int hsn) const;  // 0 finds the first empty one

    Ptr<RequestMissionData> m_request;
    // NONE from OnSet until the first Draw; the button ignores taps during that time.
    State m_nStatusType = State::NONE;
    // m_nTotalRate is the chance last aimed at, from which the next count starts.
    int maxChoiceCount = 1, m_nTotalRate = 0;
    bool m_isRequestDeck = false;  // the party may go
    Ptr<RunningRoutine> coAniTextRoutine;
};

COMPONENT(ZiVuriPopup_RequestDeck, MenuScene)
FIELDS(selectheroItemList, heroFilter, listChoiceHero, listSlotEffect, m_BigReward, m_NormalReward, m_Bonus,
       RequestElenemt, m_Land, m_FarLand, RequestLevelText, RequestTitleText, StartText, SpeciaRateText,
       DeckInfoText, m_StatusText)
FIELDS(RemainTimeText, StartTimeText, m_RateGauge, NormalPanel, EmergencyPanel, StartTimePanel, statusPanel,
       m_ListPanel, aniRequestDeck)
HANDLERS(OnClickStartGame, OnButtonGameDesc, OnClick_TestCustomHeroData)
NEEDS(selectheroItemList, heroFilter, m_BigReward, m_NormalReward, m_Bonus, RemainTimeText, StartTimeText,
      aniRequestDeck);

// An empty card reads 0%, so the number of a hero who has left does not linger.
static void ShowChanceOnCard(SlotHeroCard& card) {
    SetUI_Text(card.cardCustom->FindIn<Label>(),
               Format("{0}%", card.heroShowData ? card.heroShowData->nCardCustomValue : 0));
}

void ZiVuriPopup_RequestDeck::OnCreate() {
    MenuScene::OnCreate();
    HeroItemList& list = *selectheroItemList;
    list.eAreaModeType = AreaModeType::RequestDeck;
    list.SetSlotChoice(true);
    // Gives each hero the chance it would bring alone. It reads m_request when called, not when
    // set, because the popup is created once but may be opened for different requests.
    list.customHeroData = Safe([this](const Hero& hero) {
        hero->nCardCustomValue = m_request ? RequestRules::ChanceOf(*m_request, *hero) : 0;
    });
    // A hero who adds nothing to this request is disabled. Entries without a positive HSN are
    // exempt.
    list.checkDisableHandler = [](const Hero& hero) { return hero->HSN > 0 && hero->nCardCustomValue < 1; };
    list.updateCardCustomHandler = ShowChanceOnCard;
    list.callbackClickHandler = Safe([this](const Hero& hero) { CalcChoiceCount(hero); });
    for (auto& slot : listChoiceHero) {
        slot->updateCardCustomHandler = ShowChanceOnCard;
        slot->slotClickHandler = Safe([this](const Hero& hero) { CalcChoiceCount(hero); });
        // Whether the card is the first is settled here once, so the leader's mark belongs to the
        // place and not to the hero.
        slot->slotLeaderHandler = [isFirst = slot == listChoiceHero.front()](const Hero&) { return isFirst; };
    }
    OnReply(this, {IC_RequestMission_Start, IC_RequestMission_Cancel}, &MenuScene::Close);
}

void ZiVuriPopup_RequestDeck::OnEnable() {
    MenuScene::OnEnable();
    SSSceneManager::Audio_PlayMusic("bgm_ready", false);
}

void ZiVuriPopup_RequestDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    auto card = Param<Ref<SlotRequestCard>>(data, 0);
    // Without a card there is no request, and Draw closes the popup instead of filling it.
    m_request = card ? card->m_RequestData : nullptr;
    m_nStatusType = State::NONE;
}

void ZiVuriPopup_RequestDeck::OnDisable() {
    MenuScene::OnDisable();
    SSSceneManager::Audio_BeforeMusic();
}

// Drawing

void ZiVuriPopup_RequestDeck::Draw() {
    if (!m_request) return Close();
    DrawRequest();
    // DrawRequest has to come before the list gets its limit, and CheckRequestType before isIdle
    // is read: they set maxChoiceCount and m_nStatusType.
    CheckRequestType();
    bool isIdle = m_nStatusType == State::IDLE;
    SetUI_ActiveSelf(m_ListPanel, isIdle);
    SetUI_ActiveSelf(statusPanel, !isIdle);
    selectheroItemList->maxChoiceCount = maxChoiceCount;
    // Emptied before DrawParty adds the heroes of this request; otherwise the choice of an earlier
    // opening would stay marked.
    selectheroItemList->ClearHeroChoice();
    // The list is needed only while heroes can still be chosen. It is made before DrawParty, which
    // looks for the party in it first.
    if (isIdle) {
        heroFilter->Init({selectheroItemList});
        selectheroItemList->MakeHeroList();
    }
    DrawParty();
    drawSlotEffect(true);
}

void ZiVuriPopup_RequestDeck::DrawRequest() {
    constexpr int BEFORE_ELEMENT_NAMES = 100;
    auto& row = m_request->sRequestBaseData->excelData;
    // Keeps the limit between 1 and the number of cards: a row with 0 gives 1, and a row with 7 on
    // a popup of 5 cards gives 5. There must be at least one card, or the bounds of std::clamp
    // would cross.
    maxChoiceCount = std::clamp(row.deck_slotcount, 1, static_cast<int>(listChoiceHero.size()));
    SetUI_ImageEnabled(RequestElenemt, ResManager::GetResSprite(Format("i_pro_{0}", row.elemental)));
    SetUI_Text(RequestLevelText, Format("Lv.{0}", m_request->nRequestLv));
    SetUI_Text(RequestTitleText, row.name);
    // The element's name is a message too: elemental 3 is looked up as 103.
    SetUI_Text(DeckInfoText,
               GetMsg(row.minimum_condition, {RequestRules::ConditionLevel(*m_request), row.minimum_slotcount,
                                              GetMsg(BEFORE_ELEMENT_NAMES + row.elemental)}));
    ShowRequestLand(*m_request, m_Land);
    ShowRequestLand(*m_request, m_FarLand);
    ShowRequestRewards(*m_request, *m_BigReward, *m_NormalReward);
    m_Bonus->Show(*m_request);

    bool isUrgent = row.emergency_time > 0;
    SetUI_ActiveSelf(NormalPanel, !isUrgent);
    SetUI_ActiveSelf(EmergencyPanel, isUrgent);
    SetUI_ActiveSelf(StartTimePanel, isUrgent);
    if (isUrgent) StartTimeText->Until(m_request->nAutoResetTime);
}

// Also runs when the countdown ends, and then turns a running party into one that is back: both
// texts and the button's meaning change. The panels need no change, because both states show the
// status and not the list.
void ZiVuriPopup_RequestDeck::CheckRequestType() {
    constexpr int SEND = 21483, CALL_BACK = 21484, IS_BACK = 21468, IS_OUT = 21467;
    m_nStatusType = RequestRules::StateOf(*m_request, GetNowGmTimeSecond());
    bool isOut = m_nStatusType == State::RUNNING;
    SetUI_Text(StartText, GetMsg(m_nStatusType == State::IDLE ? SEND : isOut ? CALL_BACK : IS_BACK));
    SetUI_Text(m_StatusText, GetMsg(isOut ? IS_OUT : IS_BACK));
    if (m_nStatusType != State::IDLE)
        return RemainTimeText->Until(m_request->nCompleteTime, Safe([this] { CheckRequestType(); }));
    // An offer shows how long the request will take, not a time that runs down. The countdown is
    // stopped first because the text goes to the label on its own object.
    RemainTimeText->Stop();
    RemainTimeText->GetObject().Get<Label>()->SetText(
        GetRemainTimeNumberStr(m_request->sRequestBaseData->excelData.time));
}

void ZiVuriPopup_RequestDeck::DrawParty() {
    for (int place = 0; auto& slot : listChoiceHero) {
        bool isUsed = place < maxChoiceCount;
        // Places beyond the limit get serial 0, the value SlotOf uses for an empty card.
        int hsn = isUsed ? m_request->aSlotHero.at(static_cast<size_t>(place)) : 0;
        ++place;
        Hero hero = selectheroItemList->Find(hsn);
        // Someone who is not in the list, which is not made for a party that is out, is built from
        // the player's heroes. One found in neither leaves the card empty.
        if (auto owned = hero ? nullptr : UserData::dHeroDatas->GetData(hsn)) {
            hero = New<HeroShowData>(owned);
            hero->eAreaModeType = AreaModeType::RequestDeck;
            // The new data gets the same calculation as the heroes of the list, so the card can
            // show a chance for it as well.
            hero->customHeroData = selectheroItemList->customHeroData;
            hero->FindBaseData();
        }
        slot->GetObject().Parent()->SetActive(isUsed);
        // Unused cards are set too, not just hidden: Party() reads every card, and a hero left
        // from an earlier request would count.
        slot->SetCardData(hero);
        if (hero) selectheroItemList->listHeroChoice.push_back(hero);
    }
}

// Brings condition, chance and slot marks up to date with the cards. With isInit the values appear
// at once and without the sound; after a tap the chance counts towards its new value.
void ZiVuriPopup_RequestDeck::drawSlotEffect(bool isInit) {
    constexpr float COUNTING_SECONDS = 0.4f;
    bool wasSatisfied = std::exchange(m_isRequestDeck, RequestRules::IsSatisfied(*m_request, Party()));
    // Played only when the condition changes, so adding further heroes to a party that may already
    // go does not restart the animation. On opening it is played in any case.
    if (m_isRequestDeck != wasSatisfied || isInit)
        aniRequestDeck->Play(m_isRequestDeck ? "UIFX_Request_deck_c" : "UIFX_Request_deck_d");
    if (m_isRequestDeck && !wasSatisfied && !isInit) AudioController::PlayEffect("REQUEST_satisfy");

    bool isIdle = m_nStatusType == State::IDLE;
    // A party that has left shows the rate stored with its request. A stored rate below 1 is taken
    // as absent, and the chance is worked out from the cards, as for an offer.
    int total = !isIdle && m_request->nGetBigRaewardRate >= 1 ? m_request->nGetBigRaewardRate
                                                              : RequestRules::ChanceOf(*m_request, Party());
    int before = std::exchange(m_nTotalRate, total);
    for (size_t place = 0; place < listSlotEffect.size(); ++place)
        listSlotEffect[place]->SetActive(isIdle && total < 100 && listChoiceHero.at(place) == SlotOf(0));

    // Stopped before either branch, or a count still running would write over the new number.
    SetUI_StopCoroutine(coAniTextRoutine);
    if (isInit) return ShowChance(total);
    // From 40 to 60, a share of 0.5 shows 50. The count starts from the previous target, even if a
    // quick second tap cut that count short. The locals are copied, because the routine goes on
    // after this method has returned.
    auto count = [=, this](float share) {
        ShowChance(ToInt(std::lerp(static_cast<float>(before), static_cast<float>(total), share)));
    };
    coAniTextRoutine = StartRoutine(Animate(0, COUNTING_SECONDS, this, count));
}

void ZiVuriPopup_RequestDeck::ShowChance(int percent) {
    constexpr int CHANCE_OF_GREAT_SUCCESS = 21474;
    SetUI_Text(SpeciaRateText, GetMsg(CHANCE_OF_GREAT_SUCCESS, {percent}));
    SetUI_Slider(m_RateGauge, static_cast<float>(percent));
}

// The party

void ZiVuriPopup_RequestDeck::OnClick_TestCustomHeroData() {
    // Only the stored values are worked out anew; nothing is drawn here.
    for (auto& slot : listChoiceHero)
        if (slot->heroShowData) selectheroItemList->customHeroData(slot->heroShowData);
}

RequestRules::Party ZiVuriPopup_RequestDeck::Party() const {
    RequestRules::Party party;
    for (auto& slot : listChoiceHero)
        if (slot->heroShowData) party.push_back(slot->heroShowData);
    return party;
}

// Looks only at the places this request allows, so an empty card beyond maxChoiceCount is never
// offered. Returns nothing if no card matches, which for 0 means the party is full.
Ref<SlotHeroCard> ZiVuriPopup_RequestDeck::SlotOf(int hsn) const {
    for (int place = 0; auto& slot : listChoiceHero)
        if (place++ < maxChoiceCount && (slot->heroShowData ? slot->heroShowData->HSN : 0) == hsn)
            return slot;
    return {};
}

/// A tap on a hero, in the list or in the party, lets it join or leave. The list then marks the party.
void ZiVuriPopup_RequestDeck::CalcChoiceCount(Hero tapped) {
    constexpr int PARTY_IS_FULL = 20625;
    if (m_nStatusType != State::IDLE) return;
    Ref<SlotHeroCard> taken = SlotOf(tapped->HSN), vacant = SlotOf(0);
    // True when the tutorial's current step points at this hero's cell. Such a hero can join but
    // not leave, so a second tap cannot undo the step.
    bool isLesson = TutorialGate::IsShowTutorial() &&
                    TutorialGate::TargetOfStep().ends_with(Cells::Name("HeroItem", tapped->slotSeqNo));
    if (taken && !isLesson) {
        taken->SetCardData(nullptr);
        AudioController::PlayEffect("QUEUE_slot_remove");
    } else if (!taken && vacant) {
        vacant->SetCardData(tapped);
        // Asked again after the hero has joined: filling the last free card has a sound of its
        // own.
        AudioController::PlayEffect(SlotOf(0) ? "QUEUE_slot_add" : "QUEUE_slot_full");
    } else if (!taken) {
        UIToastMsg::ShowToolTip(GetMsg(PARTY_IS_FULL), 2);
    }
    // Built anew from the cards rather than changed by one entry, so the marks match the party
    // whichever branch ran, even if nobody moved.
    selectheroItemList->ClearHeroChoice();
    for (auto& slot : listChoiceHero)
        if (slot->heroShowData) selectheroItemList->listHeroChoice.push_back(slot->heroShowData);
    drawSlotEffect(false);
}

// The button follows the state: it closes the popup for a party that is back, asks about recalling
// one that is out, and sends an offer's party only if drawSlotEffect found the condition met.
void ZiVuriPopup_RequestDeck::OnClickStartGame() {
    constexpr int CONDITION_NOT_MET = 21477;
    if (m_nStatusType == State::NONE || CheckSceneWaitKey()) return;
    if (m_nStatusType == State::FINISHED) return Close();
    if (m_nStatusType == State::RUNNING) return Recall();
    if (!m_isRequestDeck) return UIToastMsg::ShowToolTip(GetMsg(CONDITION_NOT_MET), 2);
    DeckData deck;
    for (size_t place = 0; place < listChoiceHero.size(); ++place)
        if (auto& hero = listChoiceHero[place]->heroShowData) deck.aSlotHero.at(place).nSlotHSN = hero->HSN;
    NetworkManager::SendPacket_RequestMissionStart(m_request->nSlot, deck);
    AudioController::PlayEffect("REQUEST_start");
}

void ZiVuriPopup_RequestDeck::Recall() {
    constexpr int REALLY_RECALL = 21479, REALLY_GIVE_UP = 21480;
    // An urgent request whose own deadline has passed gets a different question. The packet is the
    // same in both cases.
    bool isLost = m_request->sRequestBaseData->excelData.emergency_time > 0 &&
                  GetRemainTime(m_request->nAutoResetTime) <= 0;
    Ask(this, GetMsg(isLost ? REALLY_GIVE_UP : REALLY_RECALL),
        [slot = m_request->nSlot] { NetworkManager::SendPacket_RequestMissionCancel(slot); });
}

void ZiVuriPopup_RequestDeck::OnButtonGameDesc() {
    constexpr int HELP_TITLE = 40619, HELP = 40620;
    Explain(HELP_TITLE, HELP);
}
