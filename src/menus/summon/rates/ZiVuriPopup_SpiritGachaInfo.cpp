/*
 * Shows the heroes of the spirit summon for the running period and the two after it. Draw finds
 * the place of each period in the rotation, and a card turns that place into heroes and the number
 * of periods ahead into a title and a waiting time.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/main/heroes/DataMain_SummonRotation.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroShowData.h"
#include "util/hero/SummonRules.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// The heroes of one period of the spirit summon.
class SlotSpiritGachaInfoCard : public Component {
public:
    /// `nOrder`: its place in the rotation; `nNum`: how many periods ahead it lies.
    void SetCardData(const SummonRules::Summon& summon, int nOrder, int nNum) {
        constexpr int NOW = 21265;  // then the next, and the one after
        // The titles are consecutive texts, 21265 to 21267, so showing more periods needs more
        // texts after them.
        SetUI_Text(m_TitleText, GetMsg(NOW + nNum));
        SetUI_ActiveSelf(m_RemainPanel, nNum > 0);
        // The rest of the running period is the whole wait for the next one, and each later one
        // adds a full rotation. With 5 hours left and a rotation of 168, the waits are 5 and 173.
        // The max keeps the running period from subtracting one.
        int wait = DataMain_SummonRotation::GetRemainTime() +
                   std::max(nNum - 1, 0) * Tuning("c_soul_gacha_rotation_time");
        SetUI_Text(m_RemainText, GetMsg("Summon_StartsIn", {GetRemainTimeStr(wait)}));

        auto period = DataMain_SummonRotation::Instance()->FindResource(summon.ID, nOrder);
        // A place without a row falls back to the type of the summon itself.
        auto heroes = SummonRules::HeroesOf(period ? period->excelData.Type : summon.Type);
        // Most stars first, then the higher element number; heroes equal in both keep their order.
        std::ranges::stable_sort(heroes, std::greater(), [](int heroID) {
            auto& hero = RowOf<DataHero_HeroBase>(heroID)->excelData;
            return std::pair(hero.stargrade, hero.elenemt);
        });
        ShowCells(m_Content, m_SlotHeroCard, heroes, [](SlotHeroCard& card, int heroID) {
            card.SetCardData(HeroShowData::OfKind(heroID));
            card.slotClickHandler = [](auto& hero) { ShowHeroDetail(hero, UnownedHero::BOOK); };
        });
    }

protected:
    Ref<Label> m_TitleText, m_RemainText;
    Ref<Object> m_RemainPanel, m_Content;
    Ref<SlotHeroCard> m_SlotHeroCard;
};

COMPONENT(SlotSpiritGachaInfoCard, Component)
FIELDS(m_TitleText, m_RemainText, m_RemainPanel, m_Content, m_SlotHeroCard) NEEDS(m_Content, m_SlotHeroCard);

/// Whom the spirit summon brings now, and in its next two periods.
class ZiVuriPopup_SpiritGachaInfo : public MenuScene {
protected:
    void Draw() override {
        constexpr int PERIODS = 3;
        auto summon = RowOf<DataMain_DrawStructure>(SPIRIT_CHOICE_DRAW_ID);
        auto& rotation = *DataMain_SummonRotation::Instance();
        int now = rotation.GetOrderNumber(SPIRIT_CHOICE_DRAW_ID),
            count = rotation.GetOrderCount(SPIRIT_CHOICE_DRAW_ID);
        // Places wrap round at the end: with 4 in the rotation and 3 running, the cards get 3, 0
        // and 1. A count of 0 skips the modulo, which would divide by zero. Without a row no cell
        // is made, so summon is not dereferenced.
        Cells::Show(m_Content, m_SlotGachaInfoCard, summon ? PERIODS : 0, [&](Object& cell, int ahead) {
            cell.Get<SlotSpiritGachaInfoCard>()->SetCardData(
                summon->excelData, count > 0 ? (now + ahead) % count : now + ahead, ahead);
        });
    }

    Ref<Object> m_Content, m_SlotGachaInfoCard;
};

COMPONENT(ZiVuriPopup_SpiritGachaInfo, MenuScene)
FIELDS(m_Content, m_SlotGachaInfoCard) NEEDS(m_Content, m_SlotGachaInfoCard);
