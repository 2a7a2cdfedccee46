/*
 * Shows a sorted set of hero cards chosen by a quest, a request or an element. OnSet reads a kind
 * and a key, picks the two texts and gets the hero ids from HeroGuide, narrowed by NamedByRequest
 * for a request. Both popups end in Show, which fills the labels and the list, so a further source
 * of heroes needs just its ids and texts.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Request_List.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/list/HeroGuide.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"

using ResManagerMessage::GetMsg;

/// Kinds of heroes that help, those that the player never had dimmed. Opened with List{0, quest},
/// List{1, request} or List{2, element}.
class ZiVuriPopup_HeroList : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Show(const std::string& title, const std::string& text, const std::vector<int>& heroIDs);

    static constexpr int RECOMMENDED = 20872, HELP_WITH_QUEST = 20873;
    Ref<CardList> m_List;
    Ref<Label> m_textTitle, m_textDesc;
};

/// The same for a quest alone, and only those who cast its effects themselves.
class ZiVuriPopup_RecommendHero : public ZiVuriPopup_HeroList {
public:
    void OnSet(const Value& data) override {
        // Calls MenuScene::OnSet and passes over the parent's own OnSet: parameter 0 is the quest
        // here, and the parent would read it as a kind.
        MenuScene::OnSet(data);
        Show(GetMsg(RECOMMENDED), GetMsg(HELP_WITH_QUEST),
             HeroGuide::ForQuest(Param<int>(data, 0), HeroGuide::Casts));
    }
};

COMPONENT(ZiVuriPopup_HeroList, MenuScene) FIELDS(m_List, m_textTitle, m_textDesc) NEEDS(m_List);
COMPONENT(ZiVuriPopup_RecommendHero, ZiVuriPopup_HeroList);

/// A request has room for fewer heroes than a group of the hero book may have: the others bring it nothing.
static std::vector<int> NamedByRequest(int requestID, int group) {
    std::vector<int> heroes = HeroGuide::OfCollection(group);
    // A request that is not among the posted ones leaves the group whole. With a group of {4, 7,
    // 9} and an aBonusDeckID of {7, 9}, 4 is erased.
    if (auto posted =
            FirstWith(UserData::dRequestMissionDatas->Datas, &RequestMissionData::nRequestIndex, requestID))
        std::erase_if(heroes, [&](int id) { return std::ranges::count(posted->aBonusDeckID, id) == 0; });
    return heroes;
}

void ZiVuriPopup_HeroList::OnSet(const Value& data) {
    constexpr int FOR_QUEST = 0, FOR_REQUEST = 1, FOR_ELEMENT = 2;
    constexpr int BRING_A_BONUS = 21591, OF_ELEMENT = 23632, MAY_CLIMB = 23633;
    MenuScene::OnSet(data);
    int kind = Param(data, 0, -1), key = Param(data, 1, 0);
    if (kind == FOR_ELEMENT) return Show(GetMsg(OF_ELEMENT), GetMsg(MAY_CLIMB), HeroGuide::OfElement(key));
    auto request = kind == FOR_REQUEST ? FindRowOf<DataQuest_Request_List>(key) : nullptr;
    // The first bonus slot is both the group of the hero book and the number of the message that
    // names it. An unknown request, or a 0 in that slot, goes on to the last line, where the key
    // is dropped for 0 so that a request's number is not taken for a quest's.
    if (int group = request ? request->listBonus_slot.front() : 0)
        return Show(GetMsg(group), GetMsg(BRING_A_BONUS, {GetMsg(group)}), NamedByRequest(key, group));
    Show(GetMsg(RECOMMENDED), GetMsg(HELP_WITH_QUEST), HeroGuide::ForQuest(kind == FOR_QUEST ? key : 0));
}

void ZiVuriPopup_HeroList::Show(const std::string& title, const std::string& text,
                                const std::vector<int>& heroIDs) {
    UtilFunction::SetUI_Text(m_textTitle, title);
    UtilFunction::SetUI_Text(m_textDesc, text);
    std::vector<Ptr<HeroShowData>> heroes;
    for (int id : heroIDs) heroes.emplace_back(HeroShowData::OfKind(id))->isPassDisable = true;
    // The minus puts high grades first while the other keys rise: grades 3, 5, 4 sort as -5, -4,
    // -3. The id comes last and settles ties, so the order is the same at each opening.
    std::ranges::sort(heroes, {}, [](const Ptr<HeroShowData>& hero) {
        auto& row = hero->heroBaseData->excelData;
        return std::tuple(-row.stargrade, row.classtype, row.elenemt, row.id);
    });
    m_List->Show<SlotHeroCard>(heroes, [](SlotHeroCard& card, const Ptr<HeroShowData>& hero) {
        card.slotClickHandler = ShowHeroOrBookDetail;
        card.checkDisableHandler = [](auto& shown) {
            return !UserData::dHeroBookDatas->GetData(shown->HeroID);
        };
        card.SetCardData(hero);
    });
}
