/*
 * Shows one donation for confirmation and sends it. `OnSet` takes the row that the panel prepared
 * from the first parameter and holds back the close button for a moment. `Draw` then checks the
 * row and fills in the price and three rewards, and the buy button sends the kind's index. The
 * price comes from the row as it was built; nothing here looks up the step again.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/donation/GuildDonationRowData.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildLifeRequests.h"

using namespace UtilFunction;

/// Shows what a `GuildDonationRowData` takes and brings, and sends it. The reply closes it.
class ZiVuriPopup_Guild_DonateReward : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_BuyGuildDonation();

    Ref<Label> m_TitleText, require_name, require_count;
    Ref<Image> require_item;
    Ref<SlotItemCard> slotItemCard_gexp, slotItemCard_cp, slotItemCard_gp;
    Ref<Button> m_CloseButton;

private:
    Ptr<GuildDonationRowData> guildDonationRowData;
};

COMPONENT(ZiVuriPopup_Guild_DonateReward, MenuScene)
FIELDS(m_TitleText, require_name, require_count, require_item, slotItemCard_gexp, slotItemCard_cp,
       slotItemCard_gp, m_CloseButton)
HANDLERS(OnButton_BuyGuildDonation) NEEDS(slotItemCard_gexp, slotItemCard_cp, slotItemCard_gp);

void ZiVuriPopup_Guild_DonateReward::OnSet(const Value& data) {
    constexpr float SECONDS_BEFORE_IT_CLOSES = 1.5f;
    MenuScene::OnSet(data);
    guildDonationRowData = Param<Ptr<GuildDonationRowData>>(data, 0);
    // The button is disabled before the delayed call is set up, and that call enables it again
    // after 1.5 seconds.
    SetUI_ButtonInteractable(m_CloseButton, false);
    CallLater("AllowClosing", SECONDS_BEFORE_IT_CLOSES,
              [this] { SetUI_ButtonInteractable(m_CloseButton, true); });
}

void ZiVuriPopup_Guild_DonateReward::Draw() {
    constexpr int DONATE = 21935;
    // The row's constructor looks for the item only after it has found the kind, so an item that
    // is present proves the kind is too. That is why `kind` can be read below without a check of
    // its own.
    if (!guildDonationRowData || !guildDonationRowData->guild_ItemData) {
        LogWarning("*** Error ZiVuriPopup_Guild_DonateReward::OnSet()");
        return Close();
    }
    const GuildDonationRowData& row = *guildDonationRowData;
    auto& kind = row.guild_DonationData->excelData;
    SetUI_Text(m_TitleText, ResManagerMessage::GetMsg(DONATE, {DonationTypeName(kind.donation_type)}));
    SetUI_ImageEnabled(require_item, row.ItemIcon());
    // Only a donation of material names its item and shows the owned amount beside the price; for
    // the other types the name stays blank and the amount stands alone.
    SetUI_Text(require_name, row.ShowsWhatIsOwned() ? row.guild_ItemData->excelData.name : "");
    SetUI_Text(require_count, row.RequiredText());
    // The rewards belong to the kind, not to the step: a later gift of the day may cost more or
    // less but shows the same three rewards.
    slotItemCard_gexp->SetItem(_tagITEMID::GUILDEXP, kind.donation_reward_gexp);
    slotItemCard_cp->SetItem(_tagITEMID::GUILD_CONQUEST_POINT, kind.donation_reward_cp);
    slotItemCard_gp->SetItem(_tagITEMID::GUILDPOINT, kind.donation_reward_gp);
}

// Relies on `Draw` having closed the popup if the row was empty. The request carries only the
// index of the kind, neither the step nor the price shown.
void ZiVuriPopup_Guild_DonateReward::OnButton_BuyGuildDonation() {
    if (CheckSceneWaitKey()) return;
    NetworkManager::SendPacket_BuyGuildDonation(
        guildDonationRowData->guild_DonationData->excelData.donation_index);
}
