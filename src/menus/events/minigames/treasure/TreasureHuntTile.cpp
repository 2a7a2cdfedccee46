/*
 * Draws one square of the hunt's board and the find that lies on it. InitUI picks the square's
 * picture, SetTile puts down or removes a find, and GetReward plays the find's show and then
 * empties the square through SetTile. The item ID kept by SetTile drives the rest: it decides the
 * icon's size, the sound and how long the show lasts.
 */
#include "menus/events/minigames/treasure/TreasureHuntTile.h"

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "state/Defaults.h"

COMPONENT(TreasureHuntTile, Component)
FIELDS(m_tile, m_Icon, m_Count, rewardItemPanel, rewardItemEffect, m_BoxEffect)
NEEDS(m_tile, m_Icon, m_Count, rewardItemPanel, rewardItemEffect, m_BoxEffect);

int TreasureHuntTile::BoxOf(bool isGold) {
    return Tuning(isGold ? "c_treasure_reward_gold_box" : "c_treasure_reward_bronze_box");
}

void TreasureHuntTile::InitUI(bool isStartingPoint, bool isBridge) {
    constexpr int STONES = 5, START = 6, BRIDGE = 7;
    // A bridge wins over a starting point. Other squares draw one of images 1 to 5, as the upper
    // bound of Range is exclusive.
    UtilFunction::SetUI_SetImage(m_tile,
                                 Format("event_tile{0}", isBridge          ? BRIDGE
                                                         : isStartingPoint ? START
                                                                           : Random::Range(1, STONES + 1)));
}

void TreasureHuntTile::SetTile(int itemID, int amount) {
    m_ItemID = itemID;
    m_Amount = amount;
    rewardItemPanel->SetActive(itemID > 0);
    // An empty square keeps its old icon and count, since the panel is hidden.
    if (itemID < 1) return;
    ShowItemIcon(m_Icon, itemID);
    // Set back to 1 for other items, since a square that held a box can be filled again.
    m_Icon->GetObject().SetScale(glm::vec3(IsTreasureBox() ? 1.5f : 1));
    m_Count->SetText(IsTreasureBox() ? "" : Format("{0:#,0}", amount));
}

void TreasureHuntTile::GetReward() {
    if (m_ItemID < 1) return;
    AudioController::PlayEffect(SoundOfReward());
    (IsTreasureBox() ? m_BoxEffect : rewardItemEffect)->SetActive(true);
    rewardItemPanel->Get<ClipPlayer>()->Play();
    // The item stays set until the show ends, so its panel remains for 1 second, or 2 for a box.
    CallLater("SetEmptyReward", IsTreasureBox() ? 2 : 1, [this] { SetTile(0, 0); });
}

const char* TreasureHuntTile::SoundOfReward() const {
    if (IsTreasureBox()) return "EVENT_treasure_hunt_efx_box";
    if (m_ItemID == _tagITEMID::GEM) return "EVENT_treasure_hunt_germ";
    if (m_ItemID == _tagITEMID::AP) return "EVENT_treasure_hunt_ap";
    if (m_ItemID == _tagITEMID::SILVER) return "EVENT_treasure_hunt_coin";
    auto item = FindRowOf<DataItem_Item>(m_ItemID);
    // An item without a row or without the hero effect counts as hero 0.
    int hero = item && item->excelData.system_efx == "Cash_hero" ? item->excelData.system_efx_param1 : 0;
    return hero >= _tagDEFAULT::FIRST_FAIRY && hero <= _tagDEFAULT::LAST_FAIRY ? "EVENT_treasure_hunt_xp"
                                                                               : "EVENT_treasure_hunt_etc";
}
