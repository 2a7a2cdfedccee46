/*
 * Helpers that reward popups share: questions about the running battles and the kind of item, the
 * choice of the detail popup, and routines that delay or bring about a popup's closing. The
 * routines do their work over several frames, so what they are given has to last that long.
 */
#include "menus/shared/items/RewardDetails.h"

#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "state/account/AutoWarSettingData.h"
#include "state/item/RewardShowData.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/widgets/UiSoundPopup.h"

bool IsUnattendedRepeat() {
    int repeats = PreLocalStatus::g_SelectStageInfo->CheckAutoRepeatWarStatus();
    // Both parts are needed: a repeat status of one of these two kinds, and the battle result on
    // screen.
    return (repeats == _tagREPEATWAR_STATUS_TYPE::AUTO ||
            repeats == _tagREPEATWAR_STATUS_TYPE::STOP_BEFORE_REWARD) &&
           SSSceneManager::IsSceneActive("ZiVuriPopup_BattleResult");
}

bool DetailsCloseByThemselves() {
    return IsUnattendedRepeat() && !SSSceneManager::IsSceneActive("ZiVuriPopup_RepeatWarRewardList");
}

bool IsRuneGem(const InventoryData& item) {
    return item.HasEffect("Cash_rune_amplify") || item.HasEffect("Cash_rune_convert");
}

bool IsPieces(const InventoryData& item) {
    // An item without its table row counts as no pieces.
    if (!item.itemBaseData) return false;
    auto kind = static_cast<_tagInventoryItemType>(item.itemBaseData->excelData.item_type_warehouse);
    return kind == _tagInventoryItemType::PIECE_ITEM || kind == _tagInventoryItemType::PIECE_HERO;
}

void ShowRewardDetail(const InventoryData& item, bool isInfoOnly, SSCallBackDelegate onClosed) {
    // A rune is passed by its ISN along with isInfoOnly. Other items travel as a clone inside a
    // RewardShowData, and isInfoOnly has no effect on them.
    if (item.Is(_tagITEMTYPE::RUNE))
        return SSSceneManager::PopUp("ZiVuriPopup_GetRewardRuneItem", List{item.ISN, isInfoOnly}, {},
                                     onClosed);
    auto shown = New<RewardShowData>();
    shown->sInventoryData = item.Clone();
    SSSceneManager::PopUp("ZiVuriPopup_GetItem", shown, {}, onClosed);
}

// The name is taken by value because the routine outlives the call that started it, and Hold needs
// it again at the end.
Routine WithholdExit(std::string popup, Ref<Object> button, float seconds) {
    struct Hold {  // lets go also when the routine is stopped
        std::string name;
        explicit Hold(std::string scene) : name(std::move(scene)) {
            SSSceneManager::AddWaitSceneCoroutine(name);
        }
        ~Hold() { SSSceneManager::RemoveWaitSceneCoroutine(name); }
    } hold(popup);
    button->SetActive(false);
    co_await Seconds(seconds);
    button->SetActive(true);
}

// The seconds are a minimum: if the popup is not open by then, closing waits frame by frame until
// it is. The popup is held by reference and must outlive the routine.
Routine CloseAfter(MenuScene& popup, float seconds) {
    co_await Seconds(seconds);
    while (!popup.IsOpenShow) co_await NextFrame();
    popup.Close();
}

void SoundLikeWorkshop(SSController& popup, const char* sound) {
    // Elsewhere the popup keeps the sound it has.
    if (SSSceneManager::IsSceneActive("ZiVuriScreen_Production"))
        popup.GetObject().Get<UiSoundPopup>()->SetOpenSound(sound);
}
