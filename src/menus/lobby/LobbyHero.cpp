/*
 * Shows the chosen hero on the home screen with a costume and a spoken line, and lets the player
 * pick another from a list. The choice is read from the preferences at creation; a pick in the
 * list saves it, rebuilds the picture and the speech, and then refreshes the cards. FindHeroSpine
 * settles who is really shown and sets storyHeroBase, so it has to run before Change_StoryText,
 * which speaks for that hero.
 */
#include "menus/lobby/LobbyHero.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroFaceSpine.h"
#include "data/main/DataMain_Private.h"
#include "data/voice/DataVoice_HeroVoice.h"
#include "engine/base/Random.h"
#include "engine/motion/Portrait.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/sound/Sound.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/lobby/ZiVuriLobbyMenu.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/social/FaceMotionMenu.h"
#include "net/requests/hero/HeroRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "util/HeroSpine.h"
#include "util/hero/HeroVoice.h"

using namespace UtilFunction;

COMPONENT(LobbyHero, Component)
FIELDS(m_Stage, m_HeroSpineBase, m_ListPanel, m_BehindList, m_HeroName, m_Balloon, m_Faces, heroItemList,
       m_CostumeCheck, m_FaceCheck)
HANDLERS(OnClick_Home_Charactor, OnButton_ListClose, OnButton_HeroListToggle)
NEEDS(m_Stage, m_HeroSpineBase, m_ListPanel, m_Balloon, m_Faces, heroItemList);

namespace {

constexpr char LOBBY_HERO_KEY[] = "UserPrefs_LobbyHeroIndex",
               LOBBY_COSTUME_KEY[] = "UserPrefs_LobbyHeroCostume";
constexpr char LOBBY_SERIAL_KEY[] = "UserPrefs_LobbyHero";  // of older clients

// Turns the serial number of a hero the player owns into the number of its kind, or 0 when there
// is no such hero.
int KindOfOwnHero(int hsn) {
    auto hero = UserData::dHeroDatas->GetData(hsn);
    return hero ? hero->HeroID : 0;
}

bool MayWearAtHome(int heroID, int costumeID) {
    auto costume = FindRowOf<DataHero_Costume>(costumeID);
    if (!costume || costume->excelData.basehero != heroID || costume->excelData.lobby_show < 1) return false;
    // A costume without a period limit needs no further check. A limited one must be in the
    // player's list and end later than now: with an ExpireTime of 1000 it is refused from second
    // 1000 on.
    if (costume->excelData.costume_period_limit < 1) return true;
    auto lent = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(heroID, costumeID);
    return lent && lent->ExpireTime > GetNowGmTimeSecond();
}

}  // namespace

void LobbyHero::OnCreate() {
    // Loading comes first, because the starting mode of the list depends on the saved costume.
    Load_LobbyHero();
    heroItemList->nCustomListValue1 = m_LobbyHeroCostume > 0 ? TOGGLE_COSTUME : TOGGLE_NONE;
    heroItemList->maxChoiceCount = 1;
    heroItemList->callbackClickHandler =
        Safe([this](const Ptr<HeroShowData>& hero) { CallbackClickItem(hero); });
}

void LobbyHero::OnEnable() {
    ShowList(false);
    FindHeroSpine();
    // With the last line forgotten, any line of the hero may be drawn for the new visit.
    heroStorySpeech.clear();
    Change_StoryText();
}

void LobbyHero::OnDisable() {
    // The picture lives only while the screen is enabled; OnEnable builds it anew.
    DestroyChild(m_HeroSpineBase);
}

// Who it is

void LobbyHero::Load_LobbyHero() {
    m_LobbyHeroIndex = UserPrefs::PreGetInt(LOBBY_HERO_KEY);
    m_LobbyHeroCostume = UserPrefs::PreGetInt(LOBBY_COSTUME_KEY);
    // The old key holds a serial number and counts only when no kind is saved yet. It is deleted
    // after the conversion, so this happens once.
    if (int hsn = UserPrefs::PreGetInt(LOBBY_SERIAL_KEY); hsn > 0 && m_LobbyHeroIndex == 0) {
        m_LobbyHeroIndex = KindOfOwnHero(hsn);
        UserPrefs::PreDeleteKey(LOBBY_SERIAL_KEY);
    }
    // Catches no choice at all, a kind that has left the data, and an old serial whose hero is
    // gone. The selected hero takes the place and is saved below like a choice.
    if (!FindRowOf<DataHero_HeroBase>(m_LobbyHeroIndex))
        m_LobbyHeroIndex = KindOfOwnHero(SelectedHero::Get());
    UserPrefs::PreSetInt(LOBBY_HERO_KEY, m_LobbyHeroIndex);
}

bool LobbyHero::Save_LobbyHero(int ChoiceHeroID, int ChoiceHeroCostume) {
    if (ChoiceHeroID == m_LobbyHeroIndex && ChoiceHeroCostume == m_LobbyHeroCostume) return false;
    // Fields and preferences change together, and before FindHeroSpine, which reads the fields.
    UserPrefs::PreSetInt(LOBBY_HERO_KEY, m_LobbyHeroIndex = ChoiceHeroID);
    UserPrefs::PreSetInt(LOBBY_COSTUME_KEY, m_LobbyHeroCostume = ChoiceHeroCostume);
    FindHeroSpine();
    Change_StoryText();
    return true;
}

void LobbyHero::FindHeroSpine() {
    constexpr int STAND_IN = 9201;
    // A costume that has run out or does not belong to this hero is dropped for good: the 0 is
    // saved too, and the hero appears without a costume.
    if (m_LobbyHeroCostume != 0 && !MayWearAtHome(m_LobbyHeroIndex, m_LobbyHeroCostume))
        UserPrefs::PreSetInt(LOBBY_COSTUME_KEY, m_LobbyHeroCostume = 0);
    storyHeroBase = FindRowOf<DataHero_HeroBase>(m_LobbyHeroIndex);
    if (!storyHeroBase) storyHeroBase = FindRowOf<DataHero_HeroBase>(STAND_IN);

    // A temporary record with just what the picture needs, as the shown hero need not be one the
    // player owns.
    auto hero = New<HeroData>();
    hero->HeroID = storyHeroBase ? storyHeroBase->excelData.id : 0;
    hero->HeroCostume = m_LobbyHeroCostume;
    hero->heroBaseData = storyHeroBase;
    UtilFunction::FindHeroSpine(m_HeroSpineBase, hero);
    PlaceHead();
    SetUI_Text(m_HeroName, storyHeroBase ? storyHeroBase->excelData.name : "");
    bool hasFaces = storyHeroBase && DataHero_HeroFaceSpine::Instance()->FindResource(hero->GetHeroSpine());
    m_Faces->Offer(hasFaces ? &*m_HeroSpineBase : nullptr);
}

/// Many stand at the side of their picture, and some low in it: their heads come towards one place.
void LobbyHero::PlaceHead() {
    constexpr float TOWARDS_MIDDLE = 0.7f, HEIGHT = 85;
    constexpr float HIDDEN_BY_BUTTONS = 150;  // from there down nobody sees where the picture ends
    glm::vec3 place{0};
    if (Ref<Portrait> portrait = m_HeroSpineBase->FindIn<Portrait>()) {
        glm::vec2 size = portrait->NativeSize();
        // Gives the head's distance from the middle of the picture. At size 1000 x 1200 and centre
        // (0.7, 0.4) it is (200, -120): x becomes -140, which leaves the head 60 off the middle,
        // and y becomes 205, which brings it to 85.
        glm::vec2 head = (portrait->GetObject().Find("Head")->Get<PortraitPart>()->center - 0.5f) * size;
        place.x = -head.x * TOWARDS_MIDDLE;
        // The picture is only ever raised. The upper limit keeps its lower edge at -150 or below:
        // a picture 400 high may rise by 50 at most.
        place.y = std::max(0.f, std::min(HEIGHT - head.y, size.y / 2 - HIDDEN_BY_BUTTONS));
    }
    m_HeroSpineBase->SetPosition(place);
}

void LobbyHero::Change_StoryText() {
    constexpr int WHAT_ANYBODY_SAYS = 80000, TRIES = 3, VOICES = 3;
    SetUI_ActiveSelf(m_Balloon, static_cast<bool>(storyHeroBase));
    if (!storyHeroBase) return;
    int heroID = storyHeroBase->excelData.id;
    auto own = FindRowOf<DataMain_Private>(heroID);
    int count = own ? static_cast<int>(own->listSpeech.size()) : 0;
    if (count == 0) heroStorySpeech = ResManagerMessage::GetMsg(WHAT_ANYBODY_SAYS);
    // Draws up to three times for a line other than the last one. With two lines, one time in
    // eight all draws repeat, and the old line is shown again without a voice. A single line is
    // taken at once.
    for (int i = 0; i < TRIES && count > 0; ++i) {
        int line = Random::Range(0, count);
        if (count > 1 && own->listSpeech[line] == heroStorySpeech) continue;
        heroStorySpeech = own->listSpeech[line];
        int voice =
            static_cast<int>(DataVoice_HeroVoice::HeroVoiceType::lobby01) + std::min(line, VOICES - 1);
        PlayHeroVoice(GetHeroVoiceAudioID(heroID, m_LobbyHeroCostume, voice));
        break;
    }
    m_Balloon->Say(heroStorySpeech);
}

// The list

bool LobbyHero::IsListOpen() const {
    return m_ListPanel->ActiveSelf();
}

void LobbyHero::ShowList(bool isShown) {
    constexpr float ASIDE = -175, SECONDS = 0.25f;
    m_ListPanel->SetActive(isShown);
    // A slide still under way is stopped first, or two routines would set the same positions. The
    // new one starts where the parts are now: closing at -100 moves from -100 to 0 without a jump.
    // The first part gives the start for the whole stage, so m_Stage must not be empty.
    StopAllRoutines();
    float from = m_Stage.front()->Position().x, to = isShown ? ASIDE : 0;
    StartRoutine(Animate(0, SECONDS, [=, this](float share) {
        for (auto& part : m_Stage) part->SetPosition({std::lerp(from, to, share), 0, 0});
    }));
    for (auto& buttons : m_BehindList) buttons->SetActive(!isShown);
    if (auto bar = ZiVuriLobbyMenu::Instance()) isShown ? bar->HideBanner() : bar->ShowBanner();
}

void LobbyHero::OnClick_Home_Charactor() {
    if (IsListOpen()) return;
    ShowList(true);
    MakeHeroList();
}

void LobbyHero::OnButton_ListClose() {
    ShowList(false);
}

void LobbyHero::MakeHeroList() {
    SetUI_ActiveSelf(m_CostumeCheck, heroItemList->nCustomListValue1 == TOGGLE_COSTUME);
    SetUI_ActiveSelf(m_FaceCheck, heroItemList->nCustomListValue1 == TOGGLE_HEROFACE);
    // A card is marked only when hero and costume both match. The handler reads the fields at each
    // call, so updateHeroList shows a new choice without setting it again.
    heroItemList->slotChoiceHandler = [this](const Ptr<HeroShowData>& hero) {
        return hero->HeroID == m_LobbyHeroIndex && hero->nCardCustomValue == m_LobbyHeroCostume;
    };
    heroItemList->MakeHeroList();
}

void LobbyHero::OnButton_HeroListToggle(int nType) {
    int& mode = heroItemList->nCustomListValue1;
    // A tap on the active mode switches it off, and a tap on the other replaces it, so at most one
    // check is shown.
    mode = mode == nType ? TOGGLE_NONE : nType;
    MakeHeroList();
}

void LobbyHero::CallbackClickItem(const Ptr<HeroShowData>& heroData) {
    if (!heroData || !Save_LobbyHero(heroData->HeroID, heroData->nCardCustomValue)) return;
    heroItemList->updateHeroList();
    // The exchange sets the flag and returns its old value, so only the first change in the life
    // of this component sends the packet. It names the present defender again, which leaves the
    // defence as it is.
    if (!std::exchange(isSendQuestPacket, true))
        NetworkManager::SendPacket_ChangeDefenderHero(UserData::sCharacterData->DefenderHero, 1);
}
