/*
 * Shows an option before and after a gem, sends the request and plays the result. OnSet takes the
 * parts from the data, Draw fills in both texts, and OnButton_Enchant picks one of four packets.
 * Success of any of them starts WaitResultRuneUpgrade, which runs the anvil and ends in
 * AfterResultRuneUpgrade. The option is not stored: FindOption reads it from the page's rune each
 * time, so the same call gives the old values before the work and the new ones after it.
 */
#include "data/ResManagerMessage.h"
#include "engine/motion/tweens/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/runes/level/RuneAnvil.h"
#include "menus/runes/level/RuneGrowthSheet.h"
#include "menus/runes/level/RuneRun.h"
#include "menus/runes/level/ZiVuriPopup_Rune_Level.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "menus/shared/runes/RuneItemOpCard.h"
#include "menus/shared/runes/RuneWearer.h"
#include "net/requests/item/RuneUpgrade.h"
#include "net/wire/PacketProtocol.h"
#include "state/hero/HeroData.h"
#include "util/item/RuneGems.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// Says what a gem may make of an option, works it in, and shows what it has made. Opened with
/// List{eRuneWorkType, the `ZiVuriPopup_Rune_Level`, the option's `RuneItemOpCard`, the gem's ItemShowData}.
class ZiVuriPopup_Rune_SubOpUp : public MenuScene {
public:
    void OnEnable() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Enchant();

    Ref<RuneRun> m_Run;
    Ref<RuneAnvil> m_Anvil;
    Ref<SlotItemCard> slotItemCard, m_GemCard;
    Ref<Label> m_Title, m_BeforeLabel, m_AfterLabel, m_BeforeText, m_AfterText;
    Ref<Object> m_EnchantPanel, m_DonePanel, closeButton;
    Ref<Tween> UIFX_Rune_option;

private:
    static constexpr int BASE_AND_GAIN = 21684;

    Ptr<RuneOptionData> FindOption() const;
    bool Amplifies() const { return runeWorkType == eRuneWorkType::Amplify; }
    static std::string BaseText(const RuneOptionData& option);
    static std::string OptionText(const RuneOptionData& option);
    std::string ItemDescAfter(const RuneOptionData& option) const;
    void HandleEventManagerCheckPacketResponse();
    Routine WaitResultRuneUpgrade();
    void AfterResultRuneUpgrade();

    eRuneWorkType runeWorkType = eRuneWorkType::None;
    Ref<ZiVuriPopup_Rune_Level> script_RuneLevel;
    Ptr<ItemShowData> toggleItemRight;
    int leftSubOpSlot = -1;
};

COMPONENT(ZiVuriPopup_Rune_SubOpUp, MenuScene)
FIELDS(m_Run, m_Anvil, slotItemCard, m_GemCard, m_Title, m_BeforeLabel, m_AfterLabel, m_BeforeText,
       m_AfterText, m_EnchantPanel, m_DonePanel, closeButton, UIFX_Rune_option)
HANDLERS(OnButton_Enchant) NEEDS(m_Run, m_Anvil, slotItemCard, m_GemCard, UIFX_Rune_option);

void ZiVuriPopup_Rune_SubOpUp::OnEnable() {
    using enum PacketProtocol::EINTERCLIENT;
    MenuScene::OnEnable();
    // These are the replies to the four packets that OnButton_Enchant can send. They share a
    // handler, since what follows does not depend on the kind or on who wears the rune.
    OnSuccess(this,
              {IC_InventoryRuneAmplify, IC_InventoryRuneConvert, IC_HeroRuneAmplify, IC_HeroRuneConvert},
              &ZiVuriPopup_Rune_SubOpUp::HandleEventManagerCheckPacketResponse);
}

void ZiVuriPopup_Rune_SubOpUp::OnSet(const Value& data) {
    constexpr int AMPLIFY = 21673, CONVERT = 21674, BEFORE_AMPLIFYING = 21677, AFTER_AMPLIFYING = 21678,
                  BEFORE_CONVERTING = 21679, AFTER_CONVERTING = 21680;
    MenuScene::OnSet(data);
    runeWorkType = Param(data, 0, eRuneWorkType::None);
    script_RuneLevel = Param<Ref<ZiVuriPopup_Rune_Level>>(data, 1);
    auto row = Param<Ref<RuneItemOpCard>>(data, 2);
    // Just the place is kept from the card, as FindOption needs no more to look up the option.
    leftSubOpSlot = row ? row->nSeqRuneOP : -1;
    toggleItemRight = Param<Ptr<ItemShowData>>(data, 3);
    SetUI_Text(m_Title, GetMsg(Amplifies() ? AMPLIFY : CONVERT));
    SetUI_Text(m_BeforeLabel, GetMsg(Amplifies() ? BEFORE_AMPLIFYING : BEFORE_CONVERTING));
    SetUI_Text(m_AfterLabel, GetMsg(Amplifies() ? AFTER_AMPLIFYING : AFTER_CONVERTING));
}

Ptr<RuneOptionData> ZiVuriPopup_Rune_SubOpUp::FindOption() const {
    auto rune = script_RuneLevel ? script_RuneLevel->FindSlotRuneData() : nullptr;
    auto option = rune ? RuneGems::OptionAt(*rune, leftSubOpSlot) : nullptr;
    if (option) option->FindBaseData();  // the language may have changed
    return option;
}

// Its texts

/// Without what a gem has added.
std::string ZiVuriPopup_Rune_SubOpUp::BaseText(const RuneOptionData& option) {
    // `Param` already includes what the gem added, so the gain is taken off again: 12 with an
    // AmplifyValue of 3 reads as 9. Without a gain, or without a text to fill in, the finished
    // text serves as it is.
    if (option.AmplifyValue < 1 || option.EffectStrID.empty()) return option.EffectText;
    return GetMsg(option.EffectStrID, {option.Param - option.AmplifyValue, option.Param2});
}

// Keeps base and gain apart for an amplified option, so that 12 with a gain of 3 appears as 9 and
// its added part.
std::string ZiVuriPopup_Rune_SubOpUp::OptionText(const RuneOptionData& option) {
    if (option.AmplifyValue < 1) return option.EffectText;
    return GetMsg(BASE_AND_GAIN, {BaseText(option), AmplifiedPartText(option)});
}

std::string ZiVuriPopup_Rune_SubOpUp::ItemDescAfter(const RuneOptionData& option) const {
    std::string range = RuneGems::RangeOf(toggleItemRight->itemBaseData->excelData);
    // Converting shows the gem's range alone, without the base of the present option.
    if (!Amplifies()) return range;
    // Cuts everything up to the last plus, so that a range like "Power +2~4" leaves "2~4" to stand
    // beside the base. A text without a plus, or with its only one at the very start, stays whole.
    if (size_t plus = range.rfind('+'); plus != range.npos && plus > 0) range.erase(0, plus + 1);
    return GetMsg(BASE_AND_GAIN, {BaseText(option), range});
}

void ZiVuriPopup_Rune_SubOpUp::Draw() {
    auto option = FindOption();
    // Rune, option and gem are all needed for the two texts, so the popup closes if one of them is
    // gone.
    if (!option || !toggleItemRight || !toggleItemRight->itemBaseData) return Close();
    slotItemCard->SetCardData(New<ItemShowData>(script_RuneLevel->FindSlotRuneData()));
    ShowRuneWearer(*slotItemCard, script_RuneLevel->Wearer());
    m_GemCard->SetItem(toggleItemRight->ItemID);
    SetUI_Text(m_BeforeText, OptionText(*option));
    SetUI_Text(m_AfterText, ItemDescAfter(*option));
}

// The work

void ZiVuriPopup_Rune_SubOpUp::OnButton_Enchant() {
    using namespace NetworkManager;
    if (CheckSceneWaitKey() || !FindOption() || !toggleItemRight) return;
    int index = script_RuneLevel->enchantIndex, gem = toggleItemRight->ItemID;
    // A worn rune is named by its hero and index, one in the bag by its index alone; a WearerHSN
    // of 0 means the bag. The inner choice picks the function to call, and works because both
    // kinds take the same arguments.
    if (int hero = script_RuneLevel->WearerHSN())
        (Amplifies() ? SendPacket_HeroRuneAmplify : SendPacket_HeroRuneConvert)(hero, index, gem,
                                                                                leftSubOpSlot);
    else
        (Amplifies() ? SendPacket_InventoryRuneAmplify : SendPacket_InventoryRuneConvert)(index, gem,
                                                                                          leftSubOpSlot);
}

void ZiVuriPopup_Rune_SubOpUp::HandleEventManagerCheckPacketResponse() {
    // The close button goes as well, so that it cannot end the popup in the middle of the strike.
    // WaitResultRuneUpgrade brings it back with the result, while `m_EnchantPanel` stays hidden.
    for (auto& part : {m_EnchantPanel, m_DonePanel, closeButton}) SetUI_ActiveSelf(part, false);
    StartRoutine(WaitResultRuneUpgrade());
}

Routine ZiVuriPopup_Rune_SubOpUp::WaitResultRuneUpgrade() {
    co_await m_Run->Begin();
    co_await Seconds(0.2f);
    // Only a successful reply leads here, so the strike is shown as a success.
    co_await m_Anvil->Strike(true);
    // Closes what Begin opened, before the result appears.
    m_Run->End();
    for (auto& part : {m_DonePanel, closeButton}) SetUI_ActiveSelf(part, true);
    AfterResultRuneUpgrade();
}

void ZiVuriPopup_Rune_SubOpUp::AfterResultRuneUpgrade() {
    // Looked up again because the work has changed the rune; the option from before would show old
    // values.
    auto option = FindOption();
    if (!option) return Close();
    script_RuneLevel->ReportRune();
    // Only a worn rune concerns a hero, so for one in the bag this is left out.
    if (int hero = script_RuneLevel->WearerHSN()) UtilEventManager::hitCheckHero(hero);
    // The range that Draw had announced gives way to what the gem has really made.
    SetUI_Text(m_AfterText, OptionText(*option));
    AudioController::PlayEffect("RUNE_option");
    FlashRuneRow(UIFX_Rune_option);
}
