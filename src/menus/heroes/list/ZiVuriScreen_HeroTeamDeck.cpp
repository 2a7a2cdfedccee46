/*
 * Edits one numbered team at a time in a working copy, m_team, which is held against m_opened and
 * against the stored preset to tell whether there is something to save or lose. SelectTeam fills
 * the copies, CalcChoiceCount changes m_team on a tap, and DrawTeam shows the result in the cards,
 * the leader's skill and the list. Save sends a new preset and leaves the stored one alone;
 * ShowSaved takes over the stored team when the answer arrives. listChoiceHero and listSlotEffect
 * need an entry for each of the six places.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Split.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/sound/Sound.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/heroes/list/HeroSale.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/SlotTeamDeckCard.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ZiVuriPopup_ChangeText.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The teams that the player keeps under a name: fills, renames and saves them, and sells room for more.
class ZiVuriScreen_HeroTeamDeck : public MenuScene, public Leavable {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;
    Objection OnLeave(Leaving how) override;

protected:
    void Draw() override;
    void OnButton_TeamSlotAdd();
    void OnButton_TeamSlotName();
    void OnButton_TeamSlotSave() { Save(Title(selectTeamDeckNo), m_team, false); }

    Ref<CardList> tabContent;
    Ref<Label> teamSlotCount, TeamSlotNameText, heroLeaderSkillDesc;
    Ref<Button> teamSlotButton, TeamSlotSaveBtn;
    std::vector<Ref<SlotHeroCard>> listChoiceHero;
    std::vector<Ref<Object>> listSlotEffect;
    Ref<SlotSkillCard> LeaderSlotSkillCard;
    Ref<Object> heroLeaderSkillText;  // in place of a skill
    Ref<HeroFilter> heroFilter;
    Ref<HeroItemList> selectheroItemList;

private:
    using Hero = Ptr<HeroShowData>;
    using Team = std::array<int, 6>;  // serials, the leader's first; 0: free

    // One team is open even where the account's limit is 0.
    static int OpenCount() { return std::max(1, UserData::sCharacterData->SaveDeckDataSlotLimitCount); }
    static std::string Title(int number);
    Team StoredTeam() const;
    bool HasKindOf(const Hero& hero) const;

    void SelectTeam(int number);
    // Both comparisons are needed. A team that was never saved opens with suggested heroes, say
    // {7, 8, 0, 0, 0, 0}, while StoredTeam() is all 0: untouched, it equals m_opened and is no
    // change. With 8 taken out it differs from both and is one. With 7 out as well it equals the
    // stored team again, and nothing would be lost.
    bool HasChanges() const { return m_team != m_opened && m_team != StoredTeam(); }
    void DrawTab(Object& tab, int number);
    void DrawTeam();
    void CalcChoiceCount(const Hero& hero);
    void Save(const std::string& title, const Team& team, bool isOnlyTitle);
    void ShowSaved(int, const List& reply);
    void ShowOpened();

    int selectTeamDeckNo = 1;
    Team m_team{}, m_opened{};  // as it is now, and as it was when it was chosen or saved
};

COMPONENT(ZiVuriScreen_HeroTeamDeck, MenuScene)
FIELDS(tabContent, teamSlotCount, TeamSlotNameText, heroLeaderSkillDesc, teamSlotButton, TeamSlotSaveBtn,
       listChoiceHero, listSlotEffect, LeaderSlotSkillCard, heroLeaderSkillText, heroFilter,
       selectheroItemList)
HANDLERS(OnButton_TeamSlotAdd, OnButton_TeamSlotName, OnButton_TeamSlotSave)
NEEDS(tabContent, listChoiceHero, listSlotEffect, LeaderSlotSkillCard, heroFilter, selectheroItemList);

void ZiVuriScreen_HeroTeamDeck::OnCreate() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnCreate();
    OnSuccess(this, IC_SaveDeckData, &ZiVuriScreen_HeroTeamDeck::ShowSaved);
    OnSuccess(this, IC_SaveDeckData_OpenSlot, &ZiVuriScreen_HeroTeamDeck::ShowOpened);
    HeroItemList& list = *selectheroItemList;
    heroFilter->Init({&list});
    list.callbackClickHandler = [this](const Hero& hero) { CalcChoiceCount(hero); };
    list.slotChoiceHandler = [this](const Hero& hero) { return std::ranges::count(m_team, hero->HSN) > 0; };
    list.slotIncludeDeckHandle = [this](const Hero& hero) { return HasKindOf(hero); };
    list.checkDisableHandler = HeroItemList::IsPassedOverByTutorial;
    for (auto& card : listChoiceHero) {
        // The team's cards share the list's handler, so a tap on a member takes him out just as a
        // tap on him in the list does.
        card->slotClickHandler = list.callbackClickHandler;
        card->slotLeaderHandler = [this](const Hero& hero) { return hero->HSN == m_team.front(); };
    }
}

void ZiVuriScreen_HeroTeamDeck::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The number from the last opening is kept, but held within the open teams: 3 becomes 2 when
    // two are open. The team is loaded afresh, whatever m_team held.
    SelectTeam(std::min(selectTeamDeckNo, OpenCount()));
}

constexpr char DROP_CHANGES[] = "Preset_DropChanges";

Objection ZiVuriScreen_HeroTeamDeck::OnLeave(Leaving how) {
    // A scene laid over this one does not end the editing, as m_team stays, so there is no
    // objection then.
    if (how == Leaving::COVERED || !HasChanges()) return {};
    return {GetMsg(DROP_CHANGES), true};
}

std::string ZiVuriScreen_HeroTeamDeck::Title(int number) {
    auto stored = UserData::dSaveDeckDatas->GetData(number);
    return TeamPresetTitle(number, stored ? stored->sDeckTitle : "");
}

ZiVuriScreen_HeroTeamDeck::Team ZiVuriScreen_HeroTeamDeck::StoredTeam() const {
    auto stored = UserData::dSaveDeckDatas->GetData(selectTeamDeckNo);
    // A team without a stored preset counts as six free places.
    return stored ? stored->aSaveSlotHSN : Team{};
}

bool ZiVuriScreen_HeroTeamDeck::HasKindOf(const Hero& hero) const {
    // Compares kinds, not serials, so a second hero of the same kind is found as well. Free places
    // and heroes no longer owned have no data and are passed over.
    return std::ranges::any_of(m_team, [&](int hsn) {
        auto member = UserData::dHeroDatas->GetData(hsn);
        return member && member->HeroID == hero->HeroID;
    });
}

void ZiVuriScreen_HeroTeamDeck::SelectTeam(int number) {
    // Set before StoredTeam() is called, which reads it.
    selectTeamDeckNo = number;
    // Asks whether a preset exists, not whether it has heroes: a team saved empty stays empty, and
    // suggestions go just to one that was never saved.
    m_team = UserData::dSaveDeckDatas->GetData(number)
                 ? StoredTeam()
                 : FirstHeroesOfPreset(number, *UserData::sCharacterData);
    m_opened = m_team;
    Redraw();
}

void ZiVuriScreen_HeroTeamDeck::Draw() {
    int most = Tuning("c_team_seting_max_slot");
    // Teams that are not open yet get a tab too, which DrawTab makes unusable. The index starts at
    // 0, the team's number at 1.
    tabContent->Show(most, [this](Object& tab, int index) { DrawTab(tab, index + 1); });
    SetUI_Text(teamSlotCount, HeroCountText(OpenCount(), most));
    SetUI_ButtonInteractable(teamSlotButton, OpenCount() < most);
    // The player can type this title, so marks in it are escaped to appear as plain characters;
    // the tabs do the same.
    SetUI_Text(TeamSlotNameText, EscapeMarks(Title(selectTeamDeckNo)));
    // The list is made before DrawTeam, which ends by refreshing its cards.
    selectheroItemList->MakeHeroList();
    DrawTeam();
}

void ZiVuriScreen_HeroTeamDeck::DrawTab(Object& tab, int number) {
    bool isOpen = number <= OpenCount();
    tab.SetName(Cells::Name("TeamDeck_{0}", number));
    tab.Find("tabOnSelect")->SetActive(number == selectTeamDeckNo);
    tab.Find("teamLabel")->Get<Label>()->SetText(EscapeMarks(Title(number)));
    Ref<Button> button = tab.Get<Button>();
    SetUI_ButtonInteractable(button, isOpen, false);
    // A tab is drawn again with each Draw. Without this the handlers would pile up, and one press
    // would run all of them.
    button->click.RemoveAll();
    button->click.Add([this, number] {
        if (number == selectTeamDeckNo) return;
        HasChanges() ? Ask(this, GetMsg(DROP_CHANGES), [this, number] { SelectTeam(number); })
                     : SelectTeam(number);
    });
}

void ZiVuriScreen_HeroTeamDeck::DrawTeam() {
    constexpr int NO_LEADER_SKILL = 20163;
    // Both copies are corrected, so a hero who is gone does not pass for a change by the player.
    // If 9 was sold, {5, 9, 0, 0, 0, 0} becomes {5, 0, 0, 0, 0, 0} in both, and HasChanges stays
    // false.
    for (Team* team : {&m_team, &m_opened})
        for (int& hsn : *team)
            if (!UserData::dHeroDatas->GetData(hsn)) hsn = 0;  // sold or stored since
    // The effect marks the place that the next hero will take: slot 1 for {7, 0, 8, 0, 0, 0}. In a
    // full team this is 6, which matches no slot.
    auto firstFree = std::ranges::find(m_team, 0) - m_team.begin();
    for (int slot = 0; slot < std::ssize(m_team); ++slot) {
        SlotHeroCard& card = *listChoiceHero.at(slot);
        card.SetHero(UserData::dHeroDatas->GetData(m_team[slot]));
        if (card.heroShowData) card.heroShowData->eAreaModeType = AreaModeType::ALL;
        listSlotEffect.at(slot)->SetActive(slot == firstFree);
    }

    // The leader is whoever stands in the first place. While that is free there is no leader, even
    // if other places are taken, and the text for no skill is shown.
    const Hero& leader = listChoiceHero.front()->heroShowData;
    auto skills = leader ? LeaderSkillsOf(*leader, AreaModeType::ALL) : LeaderSkills{};
    SetUI_ActiveSelf(LeaderSlotSkillCard, !skills.empty());
    SetUI_ActiveSelf(heroLeaderSkillText, skills.empty());
    SetUI_Text(heroLeaderSkillDesc,
               skills.empty() ? GetMsg(NO_LEADER_SKILL) : skills.back()->excelData.skilldesc);
    if (!skills.empty()) LeaderSlotSkillCard->SetSkill(skills.back()->excelData.id);

    // Compared with the stored team alone, not through HasChanges, so that a suggested team can be
    // saved without touching it first.
    SetUI_ButtonInteractable(TeamSlotSaveBtn, m_team != StoredTeam());
    // The marks of the cards in the list come from handlers that read m_team, so they have to be
    // refreshed after each change of the team.
    selectheroItemList->updateHeroList();
}

/// The hero leaves the team, or takes its first free place.
void ZiVuriScreen_HeroTeamDeck::CalcChoiceCount(const Hero& hero) {
    // The order of the tests counts: a member leaves even when the team is full, and a full team
    // is reported before the kind is looked at. With a free place, a second hero of a kind is
    // turned away without a message.
    constexpr int TEAM_IS_FULL = 20625;
    if (auto place = std::ranges::find(m_team, hero->HSN); place != m_team.end()) {
        // During the tutorial a member cannot be taken out again.
        if (TutorialGate::IsShowTutorial()) return;
        *place = 0;
        // The others keep their places, so the gap is the first to be filled. Once the leader is
        // out, the next hero who joins leads.
        AudioController::PlayEffect("QUEUE_slot_remove");
    } else if (auto free = std::ranges::find(m_team, 0); free == m_team.end()) {
        UIToastMsg::ShowToolTip(GetMsg(TEAM_IS_FULL));
    } else if (!HasKindOf(hero)) {
        *free = hero->HSN;
        // Counted after the hero has joined: with five members before, no 0 is left and the sound
        // for a full team plays.
        AudioController::PlayEffect(std::ranges::count(m_team, 0) > 0 ? "QUEUE_slot_add" : "QUEUE_slot_full");
    }
    DrawTeam();
}

void ZiVuriScreen_HeroTeamDeck::Save(const std::string& title, const Team& team, bool isOnlyTitle) {
    auto stored = UserData::dSaveDeckDatas->GetData(selectTeamDeckNo);
    // Sends nothing when neither the title nor the heroes, order included, differ from what is
    // stored.
    if (stored && stored->sDeckTitle == title && stored->aSaveSlotHSN == team) return;
    auto preset = New<SaveDeckData>();
    preset->nKey = selectTeamDeckNo;
    preset->sDeckTitle = title;
    preset->aSaveSlotHSN = team;
    NetworkManager::SendPacket_SaveDeckData(preset, isOnlyTitle);
}

void ZiVuriScreen_HeroTeamDeck::ShowSaved(int, const List& reply) {
    constexpr int TEAM_SAVED = 22649;
    // The second value of the reply tells a renaming from a full save. After a renaming m_opened
    // stays as it was, so heroes changed meanwhile still count as unsaved.
    if (bool isOnlyTitle = reply.at(1).As<int>(); !isOnlyTitle) {
        m_opened = StoredTeam();
        UIToastMsg::ShowToolTip(GetMsg(TEAM_SAVED), 1.5f);
    }
    Redraw();
}

void ZiVuriScreen_HeroTeamDeck::ShowOpened() {
    constexpr int TEAM_OPENED = 22656;
    UIToastMsg::ShowToolTip(GetMsg(TEAM_OPENED), 1.5f);
    Redraw();
}

void ZiVuriScreen_HeroTeamDeck::OnButton_TeamSlotName() {
    constexpr int NAME_OF_TEAM = 22646, CHANGE = 20752;
    auto question = New<ZiVuriPopup_ChangeText::stParamData>();
    question->strTitleName = GetMsg(NAME_OF_TEAM);
    question->strTextName = Title(selectTeamDeckNo);
    question->strDefalutName = TeamPresetTitle(selectTeamDeckNo);
    question->strButtonText = GetMsg(CHANGE);
    question->nTextMaxLength = Tuning("c_team_seting_max_name");
    question->callbackChangeTextHandler = Safe([this](const std::string& title, auto&) {
        // Sends the stored heroes and not m_team, so a new name does not save unfinished changes
        // along with it. A title of nothing but blanks is dropped, and the popup closes either
        // way.
        if (!Trim(title).empty()) Save(title, StoredTeam(), true);
        SSSceneManager::CheckSceneClose("ZiVuriPopup_ChangeText");
    });
    SSSceneManager::PopUp("ZiVuriPopup_ChangeText", question);
}

void ZiVuriScreen_HeroTeamDeck::OnButton_TeamSlotAdd() {
    constexpr int ONE_MORE_TEAM = 22645;
    AskPrice(this, GetMsg(ONE_MORE_TEAM), {_tagITEMID::SILVER, Tuning("c_team_seting_slot_add_price")},
             NetworkManager::SendPacket_SaveDeckDataOpenSlot);
}
