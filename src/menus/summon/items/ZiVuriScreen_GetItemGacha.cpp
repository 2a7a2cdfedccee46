/*
 * Plays the reveal of an item summon prize by prize and then opens the list of them all. OnSet
 * stores the prizes and the mileage reward and starts Reveal, which picks a tier for each prize,
 * fills in its details and runs its animation. A tap reaches NextStep, which merely raises flags
 * that Reveal polls every frame, so the routine alone moves the scene from one prize to the next.
 * Finish sends the notices for rare prizes and returns the function that opens the list, and the
 * mileage reward is shown from a callback of that list.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/effects/GradientEffect.h"
#include "engine/sound/Sounds.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/items/RevealScreen.h"
#include "menus/shared/runes/RuneDescription.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/social/UserChatData.h"
#include "util/hero/SummonRules.h"
#include "util/item/GetItemPopups.h"
#include "util/social/ChatNotices.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Reveals what an item summon has brought, one by one, then lists it. Added with the `ListInventoryDatas`
/// and the `InventoryData` that its mileage has earned.
class ZiVuriScreen_GetItemGacha : public RevealScreen {
public:
    void OnSet(const Value& data) override;

protected:
    void NextStep();
    std::function<void()> Finish() override;

    Ref<Animator> m_sGachaAni;
    std::vector<Ref<Image>> m_Lights;
    Ref<Object> m_Fanfare;  // for what is rare
    Ref<SlotItemCard> m_resultSlotItemCard;
    Ref<Label> m_resultItemName, m_resultItemDesc, m_Progress;
    Ref<Object> m_popupInfo;
    Ref<RuneDescription> m_Details;

private:
    Routine Reveal();
    void ShowLight(const Color& light) {
        // Just the colour is replaced. Writing the alpha of the light as well would cut into the
        // pulse.
        for (auto& lit : m_Lights) lit->SetColor(light.WithAlpha(lit->Alpha()));  // some pulsate
    }
    // The name of the clip is the signal here, so each tier must end in a clip whose name ends in
    // "Result". Reveal would otherwise wait without end, and taps would do nothing.
    bool IsAtResult() const { return m_sGachaAni->ClipName().ends_with("Result"); }
    void ShowDetails(const Ptr<InventoryData>& entry, bool isRare);

    Ptr<ListInventoryDatas> m_dInventoryDatas;
    Ptr<InventoryData> m_sMileageInventoryData;
    // Raised by NextStep, read by Reveal and cleared there for each prize.
    bool m_isSkipGachaRare = false, m_isSkipResult = false;
};

COMPONENT(ZiVuriScreen_GetItemGacha, MenuScene)
FIELDS(m_sGachaAni, m_Lights, m_Fanfare, m_resultSlotItemCard, m_resultItemName, m_resultItemDesc, m_Progress,
       m_popupInfo, m_Details)
HANDLERS(NextStep, FinishScene) NEEDS(m_sGachaAni, m_resultSlotItemCard, m_resultItemName, m_Details);

namespace {

struct RevealTier {
    const char *trigger, *sound;
    Color light;
    bool isRare;
};

// Reveal holds a reference to one of these three across its waits, so they have to outlive the
// routine, as they do at namespace scope.
const RevealTier RARE_PRIZE{"Rare5", "SUMMON_02_high_03", {1, 0.8f, 0.36f, 1}, true};
const RevealTier RARE_RUNE{"Rare3", "SUMMON_02_high_efx", {0.76f, 0.5f, 1, 1}, true};
const RevealTier USUAL_PRIZE{"Rare1", "SUMMON_02_low_efx", {0.45f, 0.72f, 1, 1}, false};

bool IsRuneItem(const DataItem_Item::Row& item) {
    return item.type == static_cast<int>(_tagITEMTYPE::RUNE);
}

// Gems are told by the name of their effect, not by their type; system_efx_param2 holds their
// level.
bool IsGemItem(const DataItem_Item::Row& item) {
    return item.system_efx == "Cash_rune_convert" || item.system_efx == "Cash_rune_amplify";
}

// Runes are judged by rarity and gems by level, and other items give false. A rune of rarity 3 is
// not rare, while a gem of level 5 is.
bool IsRareRune(const DataItem_Item::Row& item) {
    constexpr int LEGENDARY = 4, HIGHEST_LEVEL = 5;
    return IsRuneItem(item) ? item.rarity == LEGENDARY
                            : IsGemItem(item) && item.system_efx_param2 == HIGHEST_LEVEL;
}

void AnnounceRarePrizes(const ListInventoryDatas& prizes) {
    // Each entry gets its own notice, so the same rare item won twice is announced twice. Runes
    // and gems are left out even if IsRareItem holds for them.
    for (auto& entry : prizes.Datas)
        if (auto item = FindRowOf<DataItem_Item>(entry->ItemID);
            item && !IsRuneItem(item->excelData) && !IsGemItem(item->excelData) &&
            SummonRules::IsRareItem(entry->ItemID, entry->Amount))
            SendNoticeToAll(_tagChatType::ItemGacha, entry->ItemID, 0, 0);
}

void ListSummonedItems(const Ptr<ListInventoryDatas>& prizes, const Ptr<InventoryData>& mileage) {
    constexpr int FOR_MANY_SUMMONS = 21330;
    SSSceneManager::PopUp(
        "ZiVuriPopup_GetItems", List{prizes, GetMsg(ITEMS_DRAWN)},
        [](SSController&) { GameUI_Notice::EnableBlackBG(false); },
        [mileage](SSController&) {
            // A null entry and one with an ItemID of 0 both mean that there is no mileage reward
            // to show.
            if (mileage && mileage->ItemID > 0) ShowReward(mileage, nullptr, FOR_MANY_SUMMONS);
        });
}

}  // namespace

void ZiVuriScreen_GetItemGacha::OnSet(const Value& data) {
    RevealScreen::OnSet(data);
    // The empty list stands in for a missing one, so Reveal and Finish can read it without a
    // check.
    m_dInventoryDatas = Param(data, 0, New<ListInventoryDatas>());
    m_sMileageInventoryData = Param<Ptr<InventoryData>>(data, 1);
    // Started last, because Reveal reads the members set above.
    StartRoutine(Reveal());
}

Routine ZiVuriScreen_GetItemGacha::Reveal() {
    // A copy of the list, so that the loop does not depend on the original while it waits between
    // frames.
    auto entries = m_dInventoryDatas->Datas;
    for (size_t i = 0; i < entries.size(); ++i) {
        auto item = RowOf<DataItem_Item>(entries[i]->ItemID);
        // A skipped entry still counts in the progress: if the second of 10 has no row, the text
        // goes from 1 / 10 to 3 / 10. ShowDetails relies on this check as well.
        if (!item) continue;
        // IsRareItem is asked first, so an item that passes both tests gets RARE_PRIZE.
        const RevealTier& tier = SummonRules::IsRareItem(entries[i]->ItemID, entries[i]->Amount) ? RARE_PRIZE
                                 : IsRareRune(item->excelData)                                   ? RARE_RUNE
                                                               : USUAL_PRIZE;
        SetUI_ActiveSelf(m_sGachaAni, false);  // so that it begins anew
        SetUI_ActiveSelf(m_sGachaAni, true);
        // Takes back the light of the prize before, which would otherwise colour this one from its
        // start.
        ShowLight(USUAL_PRIZE.light);
        SetUI_Text(m_Progress,
                   entries.size() > 1 ? std::to_string(i + 1) + " / " + std::to_string(entries.size()) : "");
        ShowDetails(entries[i], tier.isRare);
        Ptr<Sound> sound = AudioController::PlayEffect(tier.sound);
        // Cleared before the trigger, so that a tap meant for the last prize does not skip this
        // one.
        m_isSkipGachaRare = m_isSkipResult = false;
        m_sGachaAni->SetTrigger(tier.trigger);

        while (!IsAtResult() && m_sGachaAni->StateTime() < 0.5f) co_await NextFrame();
        ShowLight(tier.light);  // until then it is anybody's guess
        while (!IsAtResult()) co_await NextFrame();
        while (m_sGachaAni->StateTime() < 1 && !m_isSkipGachaRare) co_await NextFrame();
        // Jumps to the end of the result clip when a tap has cut it short. It also brings the time
        // to 1, and from there NextStep takes a tap as leave to go on.
        m_sGachaAni->Play(m_sGachaAni->StateName(), 1);
        // A skipped clip can end before its sound does, so the sound is cut off here.
        if (sound) sound->Stop();
        while (!m_isSkipResult) co_await NextFrame();
    }
    while (!IsOpenShow) co_await NextFrame();
    // The wait for IsOpenShow matters most for an empty list, where the loop above ends without
    // waiting a single frame.
    FinishScene();
}

void ZiVuriScreen_GetItemGacha::ShowDetails(const Ptr<InventoryData>& entry, bool isRare) {
    constexpr int BONUS_OF_SET = 25171;
    // Not checked for null, as Reveal passes over entries without a row before it calls this.
    auto& item = RowOf<DataItem_Item>(entry->ItemID)->excelData;
    auto set = IsRuneItem(item) ? RowOf<DataItem_Item_SetData>(item.setIndex) : nullptr;
    auto shown = New<ItemShowData>(entry);
    shown->isNewItem = false;
    m_resultSlotItemCard->SetCardData(shown);
    SetUI_Text(m_resultItemName, item.name);
    SetUI_Text(m_resultItemDesc,
               set ? GetMsg(BONUS_OF_SET,
                            {set->strRuneSetDesc, set->excelData.set_piece_required, set->strRuneSetName})
                   : item.desc);
    // The label's object must carry a GradientEffect, which is used here without a check.
    m_resultItemName->GetObject().Get<GradientEffect>()->SetColors(
        *Color::Parse(isRare ? "#FFD54F" : "#4FF5FF"), *Color::Parse(isRare ? "#FFA63A" : "#3A80FF"));
    SetUI_ActiveSelf(m_Fanfare, isRare);
    bool hasOptions = IsRuneItem(item) || IsGemItem(item);
    SetUI_ActiveSelf(m_popupInfo, hasOptions);
    if (hasOptions) m_Details->ShowItem(entry);
}

void ZiVuriScreen_GetItemGacha::NextStep() {
    // Skipping takes two taps. One at 0.4 of the result clip makes Reveal jump to its end, and the
    // next, with the time at 1, releases the prize. Before the result a tap has no effect.
    if (IsAtResult()) (m_sGachaAni->StateTime() < 1 ? m_isSkipGachaRare : m_isSkipResult) = true;
}

std::function<void()> ZiVuriScreen_GetItemGacha::Finish() {
    // Sent from the whole list at the end, so the notices do not depend on how far the reveal got.
    AnnounceRarePrizes(*m_dInventoryDatas);
    // The function holds the two pointers and not the screen, so it can run once the screen has
    // closed.
    return [prizes = m_dInventoryDatas, mileage = m_sMileageInventoryData] {
        ListSummonedItems(prizes, mileage);
    };
}
