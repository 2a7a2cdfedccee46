/*
 * Runs the popup in which a player gives to the guild and sees what its members gave. A drawing
 * writes the balances, has the report fill its list, and pairs each panel with a kind of donation
 * and its next step. A tap on a panel hands that row to the reward popup, which sends the request.
 * The reply comes back here as a guild event, which redraws the popup and shows the reward.
 * Between those steps, `m_isEffectDue` carries the wish to light up the newest donation into the
 * next drawing.
 */
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Donation.h"
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/donation/GuildDonateReport.h"
#include "menus/guild/donation/GuildDonationRowData.h"
#include "net/Tuning.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/UserInfo.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "util/item/GetItemPopups.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

/// One kind of donation: what it brings, and what the next one of the day asks for.
class GuildDonationPanel : public Component {
public:
    void Show(const Ptr<GuildDonationRowData>& row, bool isWithinLimits);

protected:
    void OnClickDonateButton();

    Ref<Label> shop_title, reward_gexp, reward_gp, reward_cp, require_count, ItemDesc_Text;
    Ref<Image> require_item;
    Ref<Button> Require_Button;
    Ref<Object> Require_Disable;

private:
    // Set by `Show` and passed on by the button's handler, so the next popup shows the very
    // amounts that this panel was drawn with.
    Ptr<GuildDonationRowData> m_row;
};

/// The donations that the player can make today, and those that the members have made.
class ZiVuriPopup_Guild_DonateReport : public GuildScene {
protected:
    void Draw() override;
    void HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT id, const List& listParams) override;
    void OnClickAwakenResourceList();

    Ref<GuildDonateReport> m_DonateReport;
    Ref<Label> m_gemText, m_silverText, m_todayCount;
    std::vector<Ref<GuildDonationPanel>> listRowData;

private:
    void Draw_DonateShop();
    void RedrawWithEffect();

    bool m_isEffectDue = false;
};

COMPONENT(GuildDonationPanel, Component)
FIELDS(shop_title, reward_gexp, reward_gp, reward_cp, require_count, ItemDesc_Text, require_item,
       Require_Button, Require_Disable)
HANDLERS(OnClickDonateButton);

COMPONENT(ZiVuriPopup_Guild_DonateReport, GuildScene)
FIELDS(m_DonateReport, m_gemText, m_silverText, m_todayCount, listRowData)
HANDLERS(OnClickAwakenResourceList) NEEDS(m_DonateReport);

// Needs a row whose kind was found, since the kind is read without a check; `Draw_DonateShop`
// filters out the others. The item may be missing.
void GuildDonationPanel::Show(const Ptr<GuildDonationRowData>& row, bool isWithinLimits) {
    constexpr int DONATION_OF = 21930;
    m_row = row;
    auto& kind = row->guild_DonationData->excelData;
    // The format has a part each for gains, losses and zero: 50 becomes "+50", -50 becomes "-50"
    // and 0 stays "0".
    auto signedText = [](int gain) { return Format("{0:+#;-#;0}", gain); };
    SetUI_Text(shop_title, GetMsg(DONATION_OF, {DonationTypeName(kind.donation_type)}));
    SetUI_Text(reward_gexp, signedText(kind.donation_reward_gexp));
    SetUI_Text(reward_gp, signedText(kind.donation_reward_gp));
    SetUI_Text(reward_cp, signedText(kind.donation_reward_cp));

    // A kind with no entry left for this step has no item, and closes the panel just as a spent
    // limit does. After this line an open panel is known to have an item.
    bool isOpen = isWithinLimits && row->guild_ItemData;
    SetUI_ActiveSelf(Require_Button, isOpen);
    SetUI_ActiveSelf(Require_Disable, !isOpen);
    SetUI_Text(ItemDesc_Text, isOpen ? row->guild_ItemData->excelData.name : "");
    // A closed panel keeps the icon, amount and button state of its last open drawing, and without
    // an item there would be nothing to fill them from.
    if (!isOpen) return;
    SetUI_ImageEnabled(require_item, row->ItemIcon());
    SetUI_Text(require_count, row->RequiredText());
    SetUI_ButtonInteractable(Require_Button, row->IsAffordable());
}

void GuildDonationPanel::OnClickDonateButton() {
    SSSceneManager::PopUp("ZiVuriPopup_Guild_DonateReward", List{m_row});
}

void ZiVuriPopup_Guild_DonateReport::Draw() {
    SetUI_TextNumber(m_gemText, UserData::myUserInfo->MyPoint_Cash);
    SetUI_TextNumber(m_silverText, UserData::myUserInfo->MyPoint_Silver);
    // The exchange reads the flag and clears it in one go, so the effect plays in one drawing and
    // later ones leave it out.
    m_DonateReport->MakeItemList(std::exchange(m_isEffectDue, false));
    Draw_DonateShop();
}

void ZiVuriPopup_Guild_DonateReport::Draw_DonateShop() {
    constexpr int LEFT_TODAY = 21937;
    std::vector<Ptr<GuildDonationShopData>> kinds;
    int given = 0, most = Tuning("c_guild_donation_total_limit");
    for (auto& [grade, kind] : UserData::mMyGuildDonationShopDatas->Datas) {
        // Kinds beyond the number of panels, or with no row in the table, are passed over. They
        // take no panel and do not count towards `given` either.
        if (kinds.size() == listRowData.size() || !RowOf<DataGuild_Guild_Donation>(kind->DonationIndex))
            continue;
        kinds.push_back(kind);
        given += kind->DonationBuyCount;
    }
    // With a limit of 10 and 3 given, the message receives 7 and 10.
    SetUI_Text(m_todayCount, GetMsg(LEFT_TODAY, {most - given, most}));
    for (size_t place = 0; place < listRowData.size(); ++place) {
        SetUI_ActiveSelf(listRowData[place], place < kinds.size());
        // Panels without a kind have just been hidden; going on would read past the end of
        // `kinds`.
        if (place >= kinds.size()) continue;
        int count = kinds[place]->DonationBuyCount;
        // The count of gifts made is also the next step, because steps start at 0: after two
        // gifts, step 2 asks for the third price. Reaching the total limit closes every panel,
        // while the single limit closes only the kind that reached it.
        listRowData[place]->Show(New<GuildDonationRowData>(kinds[place]->DonationIndex, count),
                                 given < most && count < Tuning("c_guild_donation_single_limit"));
    }
}

// The flag is set before the redraw is asked for, so the drawing finds it however soon it comes.
void ZiVuriPopup_Guild_DonateReport::RedrawWithEffect() {
    m_isEffectDue = true;
    Redraw();
}

void ZiVuriPopup_Guild_DonateReport::HandleManagerCheckEventGuild(PacketProtocol::EINTERCLIENT id,
                                                                  const List& listParams) {
    constexpr int THE_GUILD_THANKS = 21938;
    // Unlike the base class, which redraws on each guild reply, this popup reacts to donations
    // alone.
    if (id != PacketProtocol::EINTERCLIENT::IC_GuildDonation) return;
    // This first redraw brings the new balances and steps without the effect. The effect follows
    // at once if the reply lists no rewards, and otherwise comes from the callback given to
    // `ShowReward`.
    Redraw();
    if (listParams.empty()) return;
    auto& rewards = listParams[0].As<Ptr<ListInventoryDatas>>()->Datas;
    if (rewards.empty()) return RedrawWithEffect();
    // Guild points are shown if the reply has them, wherever they stand in the list; otherwise the
    // first reward is. The list is known not to be empty here, so `front` has something to return.
    auto points = FirstWith(rewards, &InventoryData::ItemID, _tagITEMID::GUILDPOINT);
    ShowReward(points ? points : rewards.front(), {}, THE_GUILD_THANKS,
               Safe([this](SSController&) { RedrawWithEffect(); }));
}

void ZiVuriPopup_Guild_DonateReport::OnClickAwakenResourceList() {
    // The redraw in the callback reads balances and owned amounts anew, which can change which
    // panels are affordable.
    SSSceneManager::PopUp("ZiVuriPopup_AwakenResourceList", {}, {},
                          Safe([this](SSController&) { Redraw(); }));
}
