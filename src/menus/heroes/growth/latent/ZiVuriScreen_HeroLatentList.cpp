/*
 * Lets the player look through the kinds of heroes with latent abilities and open the board of
 * one. `Draw` builds the list and presents a hero from it; a click presents another through the
 * same `Present`. The presented kind is kept in `select_HeroData` for this screen and in
 * `ScreenChoices`, which the board also writes, so that the list comes back to the hero last seen
 * there. `OnButton_HeroLatent` then turns the kind into one hero of the player's, if there is one.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/DataMain_Private.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/latent/ZiVuriPopup_HeroLatentList.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroVoice.h"

/// All kinds of heroes that have latent abilities, also those that the player lacks.
class ZiVuriScreen_HeroLatentList : public MenuScene {
public:
    void OnCreate() override;

protected:
    void Draw() override;
    void OnButton_HeroLatent();

    Ref<HeroItemList> heroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<HeroSheet> m_Hero;
    Ref<Toggle> m_Toggle;  // only those that the player has
    Ref<Label> m_HeroDescText;

private:
    void Present(const Ptr<HeroShowData>& hero);

    Ptr<HeroShowData> select_HeroData;
};

COMPONENT(ZiVuriScreen_HeroLatentList, MenuScene)
FIELDS(heroItemList, heroFilter, m_Hero, m_Toggle, m_HeroDescText)
HANDLERS(OnButton_HeroLatent) NEEDS(heroItemList, heroFilter, m_Hero, m_Toggle);

/// Of several of one kind, the one for which this is greatest is shown.
static auto LatentRank(const HeroData& hero) {
    // Tuples compare from left to right, so a hero with more latent stars wins whatever its level,
    // and skill levels matter just when all before them are equal. The HSN at the end settles
    // ties, which makes the choice independent of the order in the store.
    int skillLevels = 0;
    for (int id : hero.SkillID)
        if (auto skill = RowOf<DataHero_SkillBase>(id)) skillLevels += skill->excelData.skill_lv;
    return std::tuple(hero.nLatentAbilityStarGrade, hero.Awaken, hero.StarGrade, hero.Level, skillLevels,
                      hero.HSN);
}

void ZiVuriScreen_HeroLatentList::OnCreate() {
    MenuScene::OnCreate();
    // With 0 the first `Draw` presents the first hero of the list; from then on `Present` keeps
    // the kind here.
    ScreenChoices::selectLatentHeroID = 0;
    auto isLacking = [](const Ptr<HeroShowData>& hero) {
        return !UserData::dHeroDatas->GetDataByHeroID(hero->HeroID);
    };
    heroItemList->customHeroData = [](auto& hero) { hero->isPassDisable = hero->useDisableSelectImg = true; };
    heroItemList->checkDisableHandler = isLacking;
    heroItemList->checkIsSkipFilterData = [this, isLacking](const Ptr<HeroShowData>& hero) {
        return !IsBookFighter(*hero) || hero->heroBaseData->excelData.latent_ability < 1 ||
               (m_Toggle->IsOn() && isLacking(hero));
    };
    heroItemList->slotChoiceHandler = [this](auto& hero) {
        return select_HeroData && select_HeroData->HeroID == hero->HeroID;
    };
    heroItemList->callbackClickHandler = [this](auto& hero) { Present(hero); };
    heroFilter->Init({heroItemList});
}

void ZiVuriScreen_HeroLatentList::Draw() {
    heroItemList->MakeHeroList();
    // Takes the first entry of the stored kind. If the filters hide that kind, nobody is presented
    // and the earlier selection stays.
    for (auto& hero : heroItemList->listHeroShow)
        if (int wanted = ScreenChoices::selectLatentHeroID; wanted == 0 || wanted == hero->HeroID)
            return Present(hero);
}

void ZiVuriScreen_HeroLatentList::Present(const Ptr<HeroShowData>& hero) {
    constexpr int USUAL_GREETING = 80000;
    ScreenChoices::selectLatentHeroID = hero->HeroID;
    // The pointer is replaced even if the kind is the same, but then the rest is skipped, so a
    // redraw doesn't start the voice again.
    if (auto before = std::exchange(select_HeroData, hero); before && before->HeroID == hero->HeroID) return;
    // Comes after the exchange because `slotChoiceHandler` marks the slot by `select_HeroData`.
    heroItemList->updateHeroList();
    m_Hero->Show(hero);
    // The second speech line is used, so at least two are needed; with fewer, or without a row,
    // the usual greeting stands in.
    auto lines = FindRowOf<DataMain_Private>(hero->HeroID);
    UtilFunction::SetUI_Text(m_HeroDescText, lines && lines->listSpeech.size() > 1
                                                 ? lines->listSpeech[1]
                                                 : ResManagerMessage::GetMsg(USUAL_GREETING));
    AudioController::StopLastVoice();
    std::string voice = UtilFunction::GetHeroVoiceAudioID_RandomLobby(hero->HeroID, hero->HeroCostume);
    if (!voice.empty()) UtilFunction::PlayHeroVoice(voice);
}

void ZiVuriScreen_HeroLatentList::OnButton_HeroLatent() {
    if (!select_HeroData) return;
    // Searches the player's heroes of this kind for the highest rank. If there are none, the
    // list's own entry is passed on and the board shows the kind without an owned hero.
    Ptr<HeroData> best;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->HeroID == select_HeroData->HeroID && (!best || LatentRank(*hero) > LatentRank(*best)))
            best = hero;
    SSSceneManager::AddScreen("ZiVuriScreen_HeroLatent",
                              List{best ? New<HeroShowData>(best) : select_HeroData});
}
