/*
 * Lists the mix recipes and draws the tree of the one whose group is in m_SelectHeroMixGroup. A
 * tap on a recipe, or a reply about a lock, the defender or a mix, only marks the card as due, and
 * Draw then rebuilds both halves. The list comes first because it picks a group when none is
 * chosen, and the tree reads that group. The change event follows both, so a listener finds the
 * choice settled.
 */
#include "menus/heroes/growth/mix/HeroMixTree.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/StageChecks.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/growth/mix/MixRecipes.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Replies.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroStore.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ScreenChoices::m_SelectHeroMixGroup;

/// A recipe in the list: what it makes, and how many of its materials are ready.
class SlotHeroMixCard : public Component {
public:
    void SetCardData(int group) {
        slotHeroCard->SetCardData(HeroShowData::OfKind(HeroMix::NodeOf(group, 1)->excelData.mix_material));
        // Looks m_ClickHandler up at the tap, so the list may set it after this call.
        slotHeroCard->slotClickHandler = [this](auto&) { m_ClickHandler(); };
        SetUI_Text(amountText, Format("({0}/4)", HeroMix::CountReady(group, 1)));
        SetUI_ActiveSelf(Select, group == m_SelectHeroMixGroup);
    }

    std::function<void()> m_ClickHandler;

protected:
    Ref<SlotHeroCard> slotHeroCard;
    Ref<Label> amountText;
    Ref<Object> Select;
};

COMPONENT(SlotHeroMixCard, Component) FIELDS(slotHeroCard, amountText, Select) NEEDS(slotHeroCard);

COMPONENT(HeroMixTree, Card)
FIELDS(change, m_ListContent, m_lSlotHeroCards, m_lResourcePanel, m_lButtonHeroMix, m_lRedDot)
HANDLERS(OnButtonHeroMix) NEEDS(m_ListContent);

void HeroMixTree::OnEnable() {
    OnReply(this, {IC_HeroLock, IC_ChangeDefenderHero, IC_HeroMix}, &Card::MarkDue);
    MarkDue();
}

void HeroMixTree::Draw() {
    MakeList();
    MakeContent();
    change.Raise();
}

void HeroMixTree::MakeList() {
    std::vector<int> groups;
    // Each recipe is a group of rows, and its row in slot 1 is the hero it ends in, so taking only
    // those rows gives one card per recipe.
    for (auto& row : DataMain_HeroMix::Instance()->GetResEnumerator())
        if (row.excelData.slot_number == 1) groups.push_back(row.excelData.mix_group);
    // Group 0 means that nothing is chosen yet; without any recipes it stays 0.
    if (m_SelectHeroMixGroup == 0 && !groups.empty()) m_SelectHeroMixGroup = groups.front();
    m_ListContent->Show<SlotHeroMixCard>(groups, [this](SlotHeroMixCard& card, int group) {
        card.SetCardData(group);
        card.m_ClickHandler = [this, group] {
            m_SelectHeroMixGroup = group;
            MarkDue();
        };
    });
}

// Fills the card of one slot of the chosen recipe, or hides it when the recipe has no row there.
// Slot 1 shows the plain kind, the others the hero in the state that the mix demands.
static void ShowMixNode(SlotHeroCard& card, int node) {
    auto row = HeroMix::NodeOf(m_SelectHeroMixGroup, node);
    SetUI_ActiveSelf(&card, static_cast<bool>(row));
    if (!row) return;
    card.SetCardData(node == 1 ? HeroShowData::OfKind(row->excelData.mix_material)
                               : HeroMix::WantedHero(row));
    card.slotClickHandler = [](auto& hero) { ShowHeroDetail(hero, UnownedHero::BOOK); };
    card.checkDisableHandler = [node](auto& hero) {
        // Only the kind counts here: a hero with too few stars still lights the card.
        return node > 1 && !UserData::dHeroDatas->GetDataByHeroID(hero->HeroID);
    };
}

void HeroMixTree::MakeContent() {
    using namespace HeroMix;
    int group = m_SelectHeroMixGroup;
    // Runs on through all the branches. Node 1 takes one card and each later node takes one plus
    // its materials, so five nodes with four materials use 1 + 4 * 5 = 21.
    size_t card = 0;
    for (int node = 1; node <= RECIPES; ++node) {
        ShowMixNode(*m_lSlotHeroCards.at(card++), node);
        SetUI_ActiveSelf(m_lButtonHeroMix.at(node - 1)->GetObject().Find("Lacking"),
                         CountOwned(group, node) < MATERIALS);
        SetUI_ActiveSelf(m_lRedDot.at(node - 1), CountReady(group, node) == MATERIALS);
        // The materials of node 1 are the later nodes themselves, and it has no panel: node 2 owns
        // index 0.
        if (node == 1) continue;
        SetUI_ActiveSelf(m_lResourcePanel.at(node - 2), !MaterialsOf(group, node).empty());
        for (int i = 0; i < MATERIALS; ++i) ShowMixNode(*m_lSlotHeroCards.at(card++), GetStartSlot(node) + i);
    }
}

void HeroMixTree::OnButtonHeroMix(int node) {
    if (CheckGame_StageClear(_tagDEFAULT::OPEN_HERO_MIX, 1))
        SSSceneManager::PopUp("ZiVuriPopup_HeroMix", List{int{m_SelectHeroMixGroup}, node});
}
