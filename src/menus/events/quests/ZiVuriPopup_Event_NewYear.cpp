/*
 * Shows the hero already chosen for the event, or a prompt with a button while there is none. The
 * button gathers the eligible heroes, sorts them and hands them to a selection popup together with
 * a callback. The callback closes that popup and sends the choice to the server. Nothing is stored
 * locally on the way, so the page shows the choice only when MakeList runs again with EventHeroSN
 * filled in.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/events/EventPage.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/event/EventGames.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "util/hero/HeroChecks.h"

/// The player chooses an untrained hero, and is rewarded as that one grows.
class ZiVuriPopup_Event_NewYear : public EventPage {
protected:
    void MakeList() override;
    void OnButtonSelectHero();

    Ref<Label> m_HeroNameText;
    Ref<Object> m_SelectHeroButton;
    Ref<SlotHeroCard> m_SelectHeroCard;
    Ref<SlotQuestEventCard> m_QuestCard;

private:
    static constexpr int CHOOSE_A_HERO = 21017, WHOM_TO_CHOOSE = 21073;
    static void CallbackHandlerSelectHero(int nHSN);
};

COMPONENT(ZiVuriPopup_Event_NewYear, EventPage)
FIELDS(m_HeroNameText, m_SelectHeroButton, m_SelectHeroCard, m_QuestCard)
HANDLERS(OnButtonSelectHero) NEEDS(m_HeroNameText, m_SelectHeroButton, m_SelectHeroCard, m_QuestCard);

void ZiVuriPopup_Event_NewYear::MakeList() {
    auto hero = UserData::dHeroDatas->GetData(UserData::sCharacterData->EventHeroSN);
    // With no hero under EventHeroSN, kind stays null, and all that follows hangs on it: the name
    // gives way to the prompt, the button appears and the card is hidden.
    auto kind = hero ? RowOf<DataHero_HeroBase>(hero->HeroID) : nullptr;
    m_HeroNameText->SetText(kind ? kind->excelData.name : ResManagerMessage::GetMsg(CHOOSE_A_HERO));
    m_SelectHeroButton->SetActive(!kind);
    m_SelectHeroCard->GetObject().SetActive(kind != nullptr);
    if (kind) m_SelectHeroCard->SetHero(hero);
    EventQuests::Show(m_QuestCard, EventQuests::Of(EventBlocks::CHOSEN_HERO));
}

void ZiVuriPopup_Event_NewYear::OnButtonSelectHero() {
    std::vector<Ptr<HeroData>> heroes;
    // The row lookup belongs to the filter because the sort below dereferences each hero's row
    // without a check.
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->Level == 1 && (hero->StarGrade == 3 || hero->StarGrade == 4) &&
            FindRowOf<DataHero_HeroBase>(hero->HeroID) && !UtilFunction::IsExceptionHero(hero->HeroID))
            heroes.push_back(hero);
    // StarGrade is negated so that 4 comes before 3 (-4 < -3) while the other keys ascend. HSN
    // comes last to settle the order among several copies of one HeroID.
    std::ranges::sort(heroes, {}, [](const Ptr<HeroData>& hero) {
        auto& kind = RowOf<DataHero_HeroBase>(hero->HeroID)->excelData;
        return std::tuple(-hero->StarGrade, kind.elenemt, kind.classtype, hero->HeroID, hero->HSN);
    });
    List choices;
    for (auto& hero : heroes) choices.push_back(hero);
    SSSceneManager::PopUp("ZiVuriPopup_SelectHero", List{ResManagerMessage::GetMsg(CHOOSE_A_HERO),
                                                         ResManagerMessage::GetMsg(WHOM_TO_CHOOSE), choices,
                                                         CallbackOf<int>(CallbackHandlerSelectHero)});
}

void ZiVuriPopup_Event_NewYear::CallbackHandlerSelectHero(int nHSN) {
    SSSceneManager::CheckSceneClose("ZiVuriPopup_SelectHero");
    NetworkManager::SendPacket_EventSelectHero(nHSN);
}
