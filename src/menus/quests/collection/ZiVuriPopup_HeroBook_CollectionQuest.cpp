/*
 * Shows the heroes of one collection and a card for each of its quests, and lets the player claim
 * the rewards. `OnSet` takes the collection, and `Draw` hands the same object to each card, which
 * asks it for the progress when it is drawn. A claim only sends a request; the reply leads to
 * `Redraw`, and the new state is then read from the stored data.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/SharedTexts.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/quests/collection/BookQuestData.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A hero of a collection, with how often its skills were raised.
class SlotCollectionHero : public Component {
public:
    void SetCardData(int heroID) {
        constexpr int SKILLS_RAISED = 22376;
        auto best = UserData::dHeroBookDatas->GetData(heroID);
        ShowCollectedHero(*slotHeroBook, heroID);
        // Has to come after `ShowCollectedHero`, which gives the card the hero whose name is read
        // here.
        SetUI_Text(m_name, slotHeroBook->heroShowData->heroBaseData->excelData.name);
        // A hero that the book does not know counts as raised 0 times.
        SetUI_Text(SkillUpText, GetMsg(SKILLS_RAISED, {best ? best->SkillUpCount : 0}));
    }

protected:
    Ref<SlotHeroCard> slotHeroBook;
    Ref<Label> m_name, SkillUpText;
};

COMPONENT(SlotCollectionHero, Component) FIELDS(slotHeroBook, m_name, SkillUpText) NEEDS(slotHeroBook);

/// A quest of a collection, with its two rewards.
class SlotCollectionCard : public Card {
public:
    void SetCardData(const Ptr<stBookQuestData>& collection, int quest) {
        m_collection = collection;
        nQuestType = quest;
        // Comes after both values are set, as `Draw` reads them.
        MarkDue();
    }

protected:
    void Draw() override;
    void OnRewardButton();

    Ref<Label> TitleText, completeText;
    Ref<Image> CollectionIcon;
    Ref<Slider> completeSlider;
    Ref<SlotItemCard> m_item, m_bonus;
    Ref<Object> m_claimMark, m_disable, CompletedImage;

private:
    Ptr<stBookQuestData> m_collection;
    int nQuestType = 0;  // a _tagCollectionQuestType
};

COMPONENT(SlotCollectionCard, Card)
FIELDS(TitleText, completeText, CollectionIcon, completeSlider, m_item, m_bonus, m_claimMark, m_disable,
       CompletedImage)
HANDLERS(OnRewardButton) NEEDS(m_item, m_bonus);

// `Collections::KindOf` gives the place in this table, so the order of the entries matters and a
// further kind needs an entry here. `title` is filled with the goal, and `hint` is what a tap
// tells while the goal is not reached.
static constexpr struct {
    const char* icon;
    int title, hint;
} COLLECTION_KINDS[] = {{"i_collection1", 22357, 22361},
                        {"i_collection2", 22358, 22362},
                        {"i_collection3", 22359, 22363},
                        {"i_collection4", 22360, 22364}};

void SlotCollectionCard::Draw() {
    auto& row = *m_collection->dataBookQuest;
    auto& kind = COLLECTION_KINDS[Collections::KindOf(nQuestType)];
    auto place = static_cast<size_t>(nQuestType);
    // The quest's number is also its place in each list of the row. `at` throws when a list is too
    // short, so every list needs an entry for each quest, with an item ID of 0 where there is no
    // reward.
    int count = m_collection->Progress(nQuestType), goal = row.listConditionalValue.at(place);
    SetUI_ImageEnabled(CollectionIcon, ResManager::GetResSprite(kind.icon));
    SetUI_Text(TitleText, GetMsg(kind.title, {goal}));
    SetUI_SliderMaxMin(completeSlider, static_cast<float>(goal), 0, static_cast<float>(count));
    SetUI_Text(completeText, GetMsg(SharedText::SO_MANY_OF, {count, goal}));

    auto show = [](SlotItemCard& card, int itemID, int amount) {
        // Without an item the card is hidden and its amount is ignored, so a quest may have just
        // one reward.
        card.GetObject().SetActive(itemID > 0);
        if (itemID > 0) card.SetItem(itemID, amount);
    };
    show(*m_item, row.listRewardItemID.at(place), row.listRewardItemValue.at(place));
    show(*m_bonus, row.listSkillSystemEfxItemID.at(place), row.listSkillSystemValue.at(place));
    // Three states come out of these lines: a claimable quest shows the claim mark alone, a
    // claimed one `m_disable` with the completed image, and one not yet reached `m_disable` alone.
    SetUI_ActiveSelf(m_claimMark, m_collection->CanClaim(nQuestType));
    SetUI_ActiveSelf(m_disable, !m_collection->CanClaim(nQuestType));
    SetUI_ActiveSelf(CompletedImage, m_collection->IsClaimed(nQuestType));
}

void SlotCollectionCard::OnRewardButton() {
    // A tap on a claimed quest does nothing. After a claim nothing changes here at once; the card
    // waits for the reply that the popup listens to.
    if (m_collection->CanClaim(nQuestType))
        NetworkManager::SendPacket_CollectionReward(m_collection->CollectionID(), nQuestType);
    else if (!m_collection->IsClaimed(nQuestType))
        Tell(GetMsg(COLLECTION_KINDS[Collections::KindOf(nQuestType)].hint));
}

/// One collection with its heroes and its quests. Opened with its `stBookQuestData`.
class ZiVuriPopup_HeroBook_CollectionQuest : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // The present collection is the fallback, so data without one leaves it as it was.
        bookQuestData = Param(data, 0, bookQuestData);
        // Without this redraw the card would go on showing its claim mark after the reward has
        // come.
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_HeroCollectionReward, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        // Stays empty until a collection has been passed in.
        if (!bookQuestData) return;
        auto& row = *bookQuestData->dataBookQuest;
        SetUI_Text(m_title, row.excelData.CollectionGroupName);
        ShowCells(groupHeroPos, m_heroCell, row.listHeroID, &SlotCollectionHero::SetCardData,
                  "_HeroBookRow_{0}");
        // The lambda holds its own pointer, so the collection lives for as long as the list may
        // fill cells with it.
        m_ContentPanel->Show(Collections::QUESTS, [collection = bookQuestData](Object& cell, int quest) {
            cell.Get<SlotCollectionCard>()->SetCardData(collection, quest);
        });
    }

    Ref<Label> m_title;
    Ref<Object> groupHeroPos;
    Ref<SlotCollectionHero> m_heroCell;
    Ref<CardList> m_ContentPanel;

private:
    Ptr<stBookQuestData> bookQuestData;
};

COMPONENT(ZiVuriPopup_HeroBook_CollectionQuest, MenuScene)
FIELDS(m_title, groupHeroPos, m_heroCell, m_ContentPanel) NEEDS(groupHeroPos, m_heroCell, m_ContentPanel);
