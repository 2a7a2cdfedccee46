/*
 * Shows one player's profile and, when it is the player's own, lets a background and a defender be
 * tried on before they are sent. The shown profile is the shared state: Choose copies its
 * background and defender into the selection fields, the draw methods paint from these, and the OK
 * handlers send them. The reply handlers write the accepted values back into the profile and call
 * Choose again, which closes the list and redraws. Introduction and showcase are edited in popups
 * of their own and come back through the same reply handler.
 */
#include "menus/social/profile/ZiVuriPopup_NewUserInfo.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/heroes/DataMain_showroombg.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/LobbyGates.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotShowRoomBGCard.h"
#include "menus/shared/heroes/HeroActions.h"
#include "menus/shared/heroes/HeroGates.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/social/Acquaintance.h"
#include "menus/social/profile/ProfileDefender.h"
#include "menus/social/profile/ProfileScene.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/requests/social/ProfileUpdate.h"
#include "net/wire/PacketProtocol.h"
#include "state/Datas.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfoData.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "ui/UIScreenSprite.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/hero/HeroChecks.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(ZiVuriPopup_NewUserInfo, ProfileScene)
FIELDS(m_Defender, m_DefenceHeroText, ui_StorySpeech, ui_StoryPanel, m_BestHeroList, m_EmptyBestHeroPanel,
       m_HeroListPanel, m_BestSlotHeroCard, m_UserInfoBG, m_BGEffectPanel, m_SelfEnableList,
       m_CanvasChangeDefenderHero, m_CanvasChangeHeroList, m_Details, UI_BGListPanel, UI_HeroListPanel,
       m_BGList, heroItemList)
HANDLERS(OnButton_Record, OnButton_Deck, OnButton_GuildInfo, OnButton_Defender, OnButton_ChangeIntroduction,
         OnButton_ChangeHeroList, OnButton_ChangeBG, OnButton_ChangeBGOK, OnButton_ChangeBGCancel,
         OnButton_ChangeLeader, OnButton_ChangeDefenderHeroOK, OnButton_ChangeDefenderHeroCancel)
NEEDS(m_Defender, ui_StorySpeech, ui_StoryPanel, m_BestHeroList, m_HeroListPanel, m_BestSlotHeroCard,
      m_BGList, heroItemList, m_CanvasChangeDefenderHero, m_CanvasChangeHeroList);

void ZiVuriPopup_NewUserInfo::OnCreate() {
    ProfileScene::OnCreate();
    // The handlers are tied to the kind of reply and not to a request made here, so updates sent
    // by the introduction and showcase popups arrive here too.
    OnSuccess(this, IC_UserInfoDataUpdate, &ZiVuriPopup_NewUserInfo::OnResponseUserInfoUpdate);
    OnSuccess(this, IC_ChangeDefenderHero, &ZiVuriPopup_NewUserInfo::OnDefenderChanged);
    heroItemList->SetSlotChoice(true);
    heroItemList->remainChoiceCount = 1;
    heroItemList->SlotMaxCount = 0;
    heroItemList->checkIsSkipFilterData = [](auto& hero) { return IsExceptionHero(hero->heroBaseData); };
    heroItemList->callbackClickHandler = [this](auto& hero) { CallbackHeroListItem(hero); };
}

void ZiVuriPopup_NewUserInfo::OnSet(const Value& data) {
    ProfileScene::OnSet(data);
    // Choose reads the background and defender from the profile, so the new profile has to be set
    // first. Nothing tried on in an earlier opening is carried over.
    Choose(Choosing::NOTHING);
}

bool ZiVuriPopup_NewUserInfo::IsOwn() const {
    return m_OtherUserDetailData->nCSN == UserData::sCharacterData->CSN;
}

// Drawing

void ZiVuriPopup_NewUserInfo::Draw() {
    constexpr float LOCKED_ALPHA = 0.7f;
    ProfileScene::Draw();
    for (auto& control : m_SelfEnableList) SetUI_ActiveSelf(control, IsOwn());
    // Before that stage is cleared the two are only faded; the refusal itself comes from
    // MayChangeHeroes when they are pressed.
    for (auto& control : {m_CanvasChangeDefenderHero, m_CanvasChangeHeroList})
        control->SetAlpha(IsStageCleared(HeroGates::LOCKS_AND_LEADER) ? 1 : LOCKED_ALPHA);
    DrawDefenderHero();
    DrawBestHeroList();
    DrawIntroduction();
    DrawBG();
}

void ZiVuriPopup_NewUserInfo::DrawDefenderHero() {
    const HeroData& hero = *selectedHeroData;
    auto costume =
        hero.HeroCostume > HeroData::AWAKENED_LOOK ? FindRowOf<DataHero_Costume>(hero.HeroCostume) : nullptr;
    auto owned =
        m_OtherUserDetailData->sHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, hero.HeroCostume);
    // The flag passed to Show is true for a costume without a period limit, or for a limited one
    // whose owned entry expires later than now. Once that time has passed the flag is false, yet
    // the label below still takes the costume's name.
    bool isStillLent = owned && owned->ExpireTime > GetNowGmTimeSecond();
    m_Defender->Show(hero, costume && (costume->excelData.costume_period_limit < 1 || isStillLent));
    SetUI_Text(m_DefenceHeroText, costume             ? costume->excelData.costume_name
                                  : hero.heroBaseData ? hero.heroBaseData->excelData.name
                                                      : "");
}

void ZiVuriPopup_NewUserInfo::DrawBestHeroList() {
    constexpr size_t ROW = 6;
    constexpr float ONE_ROW_HEIGHT = 146, TWO_ROWS_HEIGHT = 240;
    std::vector<Ptr<HeroShowData>> heroes;
    // The list of ids gives the order and the map gives the heroes. An id that yields no hero
    // drops out and the rest move up, so the row has no gaps.
    for (int hsn : Info().aUserBestHeroList)
        if (auto hero = HeroOnShow(DataAt(m_OtherUserDetailData->mBestHeroDatas->Datas, hsn)))
            heroes.push_back(hero);
    SetUI_ActiveSelf(m_EmptyBestHeroPanel, heroes.empty());
    SetUI_ActiveSelf(m_BestHeroList, !heroes.empty());
    bool hasTwoRows = heroes.size() > ROW;
    m_HeroListPanel->SetSize({m_HeroListPanel->Size().x, hasTwoRows ? TWO_ROWS_HEIGHT : ONE_ROW_HEIGHT});
    // Null entries fill up the last row: 4 heroes become 6 cells and 8 become 12, while anything
    // past 12 is cut off. This has to follow the checks for an empty list, because the padded list
    // never is.
    heroes.resize(hasTwoRows ? 2 * ROW : ROW);
    ShowCells(m_BestHeroList, m_BestSlotHeroCard, heroes,
              [](SlotHeroCard& card, const Ptr<HeroShowData>& hero) {
                  card.slotClickHandler = OnClickHeroHandler;
                  card.SetCardData(hero);
              });
}

void ZiVuriPopup_NewUserInfo::DrawIntroduction() {
    constexpr int NO_INTRODUCTION = 25245;
    const glm::vec2 smallest{50, 20}, largest{250, 200}, edges{34, 24};
    std::string text =
        Info().sUserMessage.empty() ? GetMsg(NO_INTRODUCTION) : EscapeMarks(Info().sUserMessage);
    ui_StorySpeech->SetText(text);
    // The height is measured at the widest allowed line. A text that needs 300 by 45.2 is rounded
    // up and clamped to 250 by 46, and with the edges the panel becomes 284 by 70.
    glm::vec2 needed{ui_StorySpeech->PreferredWidth(), ui_StorySpeech->PreferredHeight(largest.x)};
    ui_StoryPanel->SetSize(glm::clamp(glm::ceil(needed), smallest, largest) + edges);
}

void ZiVuriPopup_NewUserInfo::DrawBG() {
    // An id of 0 and an id without a row end the same way: the gradient is drawn and the effect
    // panel is switched on.
    auto background = nSelectedBGID != 0 ? FindRowOf<DataMain_showroombg>(nSelectedBGID) : nullptr;
    SetUI_ImageEnabled(m_UserInfoBG,
                       ResManager::GetResSprite(background ? background->excelData.File : "PageGradient"));
    SetUI_ActiveSelf(m_BGEffectPanel, !background);
    if (m_choosing != Choosing::BACKGROUND) return;
    // A pick changes only the field and redraws, so the background is previewed behind the open
    // list and nothing is sent before OK.
    SlotShowRoomBGCard::ShowAll(*m_BGList, nSelectedBGID, Safe([this](int nNo) {
        nSelectedBGID = nNo;
        Redraw();
    }));
}

// Looking further

void ZiVuriPopup_NewUserInfo::OnButton_Record() {
    SSSceneManager::PopUp("ZiVuriPopup_UserInfo_Record", m_OtherUserDetailData);
}

void ZiVuriPopup_NewUserInfo::OnButton_Deck() {
    SSSceneManager::PopUp("ZiVuriPopup_UserInfo_Deck", m_OtherUserDetailData);
}

void ZiVuriPopup_NewUserInfo::OnButton_GuildInfo() {
    constexpr int OPENED_FROM_PROFILE = 7;
    // A guild number below 1 means that there is no guild to ask for. The second test avoids
    // another request while the guild's popup is already open.
    if (m_OtherUserDetailData->nGuildSN >= 1 && !SSSceneManager::IsSceneActive("ZiVuriPopup_Guild_Info"))
        NetworkManager::SendPacket_GuildInfo(m_OtherUserDetailData->nGuildSN, OPENED_FROM_PROFILE);
}

void ZiVuriPopup_NewUserInfo::OnButton_Defender() {
    OnClickHeroHandler(HeroOnShow(selectedHeroData));
}

// Changing the own profile

bool ZiVuriPopup_NewUserInfo::MayChangeHeroes() const {
    // Ownership is tested first, so on another player's profile the gate is not asked and gives no
    // message.
    return IsOwn() && LobbyGates::Passes(HeroGates::LOCKS_AND_LEADER);
}

// Opening a list, cancelling, going back and finishing a change share this path. The selection is
// reloaded from the profile each time, so a value that was not written into the profile beforehand
// is lost here.
void ZiVuriPopup_NewUserInfo::Choose(Choosing what) {
    m_choosing = what;
    nSelectedBGID = Info().nUserBGID;
    selectedHeroData = m_OtherUserDetailData->sDefenderHero;
    SetUI_ActiveSelf(m_Details, what == Choosing::NOTHING);
    SetUI_ActiveSelf(UI_BGListPanel, what == Choosing::BACKGROUND);
    SetUI_ActiveSelf(UI_HeroListPanel, what == Choosing::DEFENDER);
    Redraw();
}

/// It leaves an open list first.
void ZiVuriPopup_NewUserInfo::OnKeyBack() {
    if (m_choosing == Choosing::NOTHING) return ProfileScene::OnKeyBack();
    if (!CheckSceneWaitKey()) Choose(Choosing::NOTHING);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeIntroduction() {
    if (IsOwn())
        SSSceneManager::PopUp("ZiVuriPopup_ChangeIntroduction", m_OtherUserDetailData->sUserInfoData);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeHeroList() {
    if (!MayChangeHeroes()) return;
    SSSceneManager::PopUp("ZiVuriPopup_UserInfo_HeroSelect",
                          List{m_OtherUserDetailData->mBestHeroDatas, m_OtherUserDetailData->sUserInfoData});
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeBG() {
    if (IsOwn()) Choose(m_choosing == Choosing::BACKGROUND ? Choosing::NOTHING : Choosing::BACKGROUND);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeBGOK() {
    // An unchanged background just closes the list without a request. Otherwise the list stays
    // open until OnResponseUserInfoUpdate closes it, so without a successful reply the selection
    // remains.
    if (Info().nUserBGID == nSelectedBGID) return Choose(Choosing::NOTHING);
    UserInfoData changed = Info();
    changed.nUserBGID = nSelectedBGID;
    NetworkManager::SendPacket_UserInfoDataUpdate(changed, ProfileUpdate::BACKGROUND);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeBGCancel() {
    Choose(Choosing::NOTHING);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeLeader() {
    // Another press while the list is open is ignored, since Choose would throw away the hero
    // being tried on.
    if (m_choosing == Choosing::DEFENDER || !MayChangeHeroes()) return;
    Choose(Choosing::DEFENDER);
    // Choose has just reset selectedHeroData to the profile's defender, so that hero is the one
    // marked when the list is built.
    heroItemList->listHeroChoice = {New<HeroShowData>(selectedHeroData)};
    heroItemList->MakeHeroList();
}

void ZiVuriPopup_NewUserInfo::CallbackHeroListItem(const Ptr<HeroShowData>& showData) {
    // The list hands over show data, but the preview needs the stored hero with the same HSN. If
    // the store has none, the former selection stays.
    if (auto hero = UserData::dHeroDatas->GetData(showData->HSN)) selectedHeroData = hero;
    DrawDefenderHero();
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeDefenderHeroOK() {
    if (selectedHeroData->HSN == UserData::sCharacterData->DefenderHero) return Choose(Choosing::NOTHING);
    AskToMakeDefender(this, selectedHeroData->HSN);
}

void ZiVuriPopup_NewUserInfo::OnButton_ChangeDefenderHeroCancel() {
    Choose(Choosing::NOTHING);
}

void ZiVuriPopup_NewUserInfo::OnDefenderChanged() {
    constexpr int DEFENDER_CHANGED = 25249;
    // The new defender is read from the character data and not from selectedHeroData. It must be
    // in the profile before Choose runs, or Choose would reload and draw the old one.
    auto hero = UserData::dHeroDatas->GetData(UserData::sCharacterData->DefenderHero);
    if (!IsOwn() || !hero) return;
    m_OtherUserDetailData->nDefenderHSN = hero->HSN;
    m_OtherUserDetailData->sDefenderHero = hero;
    Choose(Choosing::NOTHING);
    UIToastMsg::ShowToolTip(GetMsg(DEFENDER_CHANGED));
}

void ZiVuriPopup_NewUserInfo::OnResponseUserInfoUpdate(int, const List& listParams) {
    if (!IsOwn()) return;
    // The first parameter says what was updated and the second is the new record. The third is
    // read only for the showcase, whose heroes DrawBestHeroList looks up by the ids in that
    // record, so both have to be replaced together.
    m_OtherUserDetailData->sUserInfoData = listParams[1].As<Ptr<UserInfoData>>();
    if (listParams[0].As<int>() == ProfileUpdate::SHOWCASE)
        m_OtherUserDetailData->mBestHeroDatas = listParams[2].As<Ptr<HeroDatas>>();
    Choose(Choosing::NOTHING);
}
