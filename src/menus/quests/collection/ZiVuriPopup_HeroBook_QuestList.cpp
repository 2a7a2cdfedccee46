/*
 * Fills a page of collection progress: the list, a gauge for each kind of quest and a line for
 * each account bonus. Enabling the page or a collection reward reply marks it due, and one draw
 * then refreshes the three parts. The gauges are counted from the list's own entries, so the list
 * is made first.
 */
#include "data/ResManagerMessage.h"
#include "data/SharedTexts.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "menus/quests/collection/HeroBookQuestList.h"
#include "menus/shared/Card.h"
#include "menus/shared/Replies.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The page of the hero book with the collections: their list, how many of their quests are claimed, and what
/// all heroes have gained by them.
class ZiVuriPopup_HeroBook_QuestList : public Card {
public:
    void OnEnable() override {
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_HeroCollectionReward, &Card::MarkDue);
        MarkDue();
    }

protected:
    void Draw() override {
        heroItemList->MakeItemList();
        CalcChoiceCount();
        DrawBonuses();
    }
    void OnButtonBonus() { UIToastMsg::ShowToolTip(GetMsg("Collection_Bonus_Desc")); }

    Ref<HeroBookQuestList> heroItemList;
    std::vector<Ref<Slider>> completeSlider;  // for each kind of quest
    std::vector<Ref<Label>> completeText;
    std::vector<Ref<Label>> bonusStatText;  // for each stat
    std::vector<Ref<Button>> bonusStatButton;

private:
    void CalcChoiceCount();
    void DrawBonuses();
};

COMPONENT(ZiVuriPopup_HeroBook_QuestList, Card)
FIELDS(heroItemList, completeSlider, completeText, bonusStatText, bonusStatButton)
HANDLERS(OnButtonBonus) NEEDS(heroItemList);

void ZiVuriPopup_HeroBook_QuestList::CalcChoiceCount() {
    for (size_t kind = 0; kind < completeSlider.size(); ++kind) {
        int claimed = 0, all = 0;
        for (int quest = 0; quest < Collections::QUESTS; ++quest) {
            // The slider's position is taken as the kind, so the sliders and their texts must be
            // bound in the order of Collections::Kind.
            if (Collections::KindOf(quest) != static_cast<Collections::Kind>(kind)) continue;
            for (auto& collection : heroItemList->listShowBookQuest) {
                claimed += collection->IsClaimed(quest);
                // Counts pairs of quest and collection: two quests of a kind over 10 collections
                // give a total of 20.
                ++all;
            }
        }
        SetUI_SliderMaxMin(completeSlider[kind], static_cast<float>(all), 0, static_cast<float>(claimed));
        SetUI_Text(completeText.at(kind), GetMsg(SharedText::SO_MANY_OF, {claimed, all}));
    }
}

void ZiVuriPopup_HeroBook_QuestList::DrawBonuses() {
    for (size_t i = 0; auto& bonus : Collections::BONUSES) {
        int value = *UserData::sMyHeroAccountStat.*bonus.stat;
        // A stat of 0 shows the bonus's effect text with a 0 in it; other values use its own text.
        SetUI_Text(bonusStatText.at(i), value == 0 ? GetMsg(bonus.effect, {0}) : GetMsg(bonus.text, {value}));
        // The index moves on only here, so the text and button of one bonus share it; at() throws
        // if fewer of them are bound than there are bonuses.
        SetUI_ButtonInteractable(bonusStatButton.at(i++), value > 0);
    }
}
