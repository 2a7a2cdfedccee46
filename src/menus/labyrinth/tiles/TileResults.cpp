// What the springs and the shrine have done.
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/components/NumberAction.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "menus/labyrinth/talismans/SlotTalismanCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "state/ValueData.h"
#include "state/hero/HeroStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// A hero whose health rises.
class LabyrinthHealSlot : public Component {
public:
    struct Healing {
        Ptr<HeroData> hero;
        int before = 0, after = 0;  // percent

        // A hero below 1 percent has come back: 0 to 50 is a revival, 1 to 50 a healing.
        bool IsRevival() const { return before < 1; }
    };

    // Puts up the old value at once and leaves the rise to AniRoutine. The position staggers the
    // slots: the first starts after 0.15 seconds, the second after 0.85, the third after 1.55.
    void Show(const Healing& healing, int position) {
        constexpr float FIRST = 0.15f, APART = 0.7f;
        m_card->SetHero(healing.hero);
        m_number->SetAddFrontEndString(" ", "%");
        SetUI_Text(m_number->GetObject().Get<Label>(), Format(" {0}%", healing.before));
        SetUI_Slider(m_gauge, static_cast<float>(healing.before));
        StartRoutine(AniRoutine(FIRST + APART * static_cast<float>(position), healing));
    }

protected:
    Ref<SlotHeroCard> m_card;
    Ref<NumberAction> m_number;
    Ref<Slider> m_gauge;
    Ref<Object> m_healEffect, m_reviveEffect;

private:
    // The healing is taken by value because the routine goes on after Show has returned; a
    // reference could outlive the list entry that it points to.
    Routine AniRoutine(float delayTime, Healing healing) {
        constexpr float SHARE_IN_A_SECOND = 0.65f;
        co_await Seconds(delayTime);
        AudioController::PlayEffect("LABYRINTH_efx_heal");
        SetUI_ActiveSelf(healing.IsRevival() ? m_reviveEffect : m_healEffect, true);
        // Number and gauge start together, but are given the pace in opposite forms: 0.65 here and
        // its reciprocal, about 1.54, for the gauge.
        m_number->SetAnimationText(healing.before, healing.after, SHARE_IN_A_SECOND, false, false);
        StartRoutine(
            UnitHPGaugeRoutine(0, 1 / SHARE_IN_A_SECOND, m_gauge, static_cast<float>(healing.after)));
    }
};

COMPONENT(LabyrinthHealSlot, Component)
FIELDS(m_card, m_number, m_gauge, m_healEffect, m_reviveEffect)
NEEDS(m_card, m_number, m_gauge);

/// A popup. Opened with `List{the healed, their health before by their serial}`.
class ZiVuriScreen_Labyrinth_Heal_Result : public MenuScene {
public:
    void OnSet(const Value& data) override {
        constexpr int RECOVERED = 40359, REVIVED = 40362;
        constexpr size_t ROOM = 6;
        MenuScene::OnSet(data);
        auto healed = Param(data, 0, New<LabyrinthUseHeroDatas>());
        auto prevHp = Param(data, 1, New<ValueDatas>());

        m_healings.clear();
        // Joins three sources by the hero's serial: the hero from the store, the old health from
        // prevHp and the new from healed. A hero without a store entry or an old value is skipped
        // and takes up no room; after six entries the rest are left out.
        for (auto& [kind, now] : healed->Datas) {
            auto hero = UserData::dHeroDatas->GetData(now->nHSN);
            auto before = DataAt(prevHp->Datas, now->nHSN);
            if (hero && before && m_healings.size() < ROOM)
                m_healings.push_back({hero, before->nValueNum, now->nRemainHP});
        }
        // One revived hero is enough for the whole title to speak of revival.
        bool hasRisen = std::ranges::any_of(m_healings, &LabyrinthHealSlot::Healing::IsRevival);
        SetUI_Text(titleText, GetMsg(hasRisen ? REVIVED : RECOVERED));
    }

protected:
    void Draw() override { ShowCells(slotList, m_slot, m_healings, &LabyrinthHealSlot::Show); }

    Ref<Label> titleText;
    Ref<Object> slotList;
    Ref<LabyrinthHealSlot> m_slot;

private:
    std::vector<LabyrinthHealSlot::Healing> m_healings;
};

COMPONENT(ZiVuriScreen_Labyrinth_Heal_Result, MenuScene)
FIELDS(titleText, slotList, m_slot) NEEDS(slotList, m_slot);

/// Opened with `List{the row of the curse that is gone}`.
class ZiVuriPopup_Labyrinth_Remove_Debuff_Result : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Keeps the index alone; Draw looks up the row, and the default of 0 goes through the same
        // check there.
        m_nTalismanIndex = Param(data, 0, 0);
        AudioController::PlayEffect("LABYRINTH_efx_curse");
    }

protected:
    void Draw() override {
        constexpr int IS_LIFTED = 40382;
        TalismanRow curse = FindRowOf<DataLabyrinth_Labyrinth_Talisman>(m_nTalismanIndex);
        // An index without a row is logged, and the popup closes before the card or the text is
        // touched.
        if (!curse) {
            LogError(
                Format("*** Error {0}::InfoTalismanKey : {1}", LogComponentName(this), m_nTalismanIndex));
            return Close();
        }
        m_slotCard->SetCardData({curse});
        SetUI_Text(m_desc, GetMsg(IS_LIFTED, {curse->excelData.item_name}));
    }

    Ref<SlotTalismanCard> m_slotCard;
    Ref<Label> m_desc;

private:
    int m_nTalismanIndex = 0;
};

COMPONENT(ZiVuriPopup_Labyrinth_Remove_Debuff_Result, MenuScene) FIELDS(m_slotCard, m_desc) NEEDS(m_slotCard);
