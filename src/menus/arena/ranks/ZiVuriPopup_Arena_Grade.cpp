/*
 * Opens a popup that lays out a SlotArenaRankGroupCard for each grade, each taller than the one
 * before, beside a speech that explains the grades. OnSet does all the work: it settles which key
 * to mark, sets the speech and fills the stair. The cards find the marked step themselves, so the
 * same key goes to each of them.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "menus/arena/ranks/SlotArenaRankGroupCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/story/UIStoryText.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

/// All grades side by side, as a stair. Opened with the key of the one to mark; without one, the player's.
class ZiVuriPopup_Arena_Grade : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    Ref<StorySpeechCard> speechCard;
    Ref<Object> m_stair;
    Ref<SlotArenaRankGroupCard> prefabRankRewardCard;
};

COMPONENT(ZiVuriPopup_Arena_Grade, MenuScene)
FIELDS(speechCard, m_stair, prefabRankRewardCard) NEEDS(speechCard, m_stair, prefabRankRewardCard);

void ZiVuriPopup_Arena_Grade::OnSet(const Value& data) {
    constexpr int HOW_GRADES_WORK = 20927;
    constexpr float RISE = 25;
    MenuScene::OnSet(data);
    // Zero stands for no key, so a caller that passes 0 gets the player's own grade, just as one
    // that passes nothing.
    int nRankGradeIndex = Param(data, 0, 0);
    if (nRankGradeIndex == 0) nRankGradeIndex = UserData::sArenaData->_nArenaRankIndex;
    speechCard->SetStorySpeech(ResManagerMessage::GetMsg(HOW_GRADES_WORK));
    ShowCells(m_stair, prefabRankRewardCard, SlotArenaRankGroupCard::Groups(),
              [=](SlotArenaRankGroupCard& card, int group, int place) {
                  // Adds 25 to the height for each place: the first card keeps its size, the
                  // second grows by 25, the fourth by 75. Groups returns the ids in rising order,
                  // which makes the steps climb.
                  card.GetObject().SetSize(card.GetObject().Size() +
                                           glm::vec2(0, RISE * static_cast<float>(place)));
                  card.SetCard(group, nRankGradeIndex);
              });
}
