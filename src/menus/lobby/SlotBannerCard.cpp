/*
 * Shows one banner and follows its target on a tap. SetCardData keeps the banner, starts its
 * countdown and fills the image, either with a template of the client or with a picture loaded
 * from the address that AddressOf builds. OnButton later reads the kept banner, so SetCardData has
 * to come before the first tap. Picture and target are both chosen by the player's language.
 */
#include "menus/lobby/SlotBannerCard.h"

#include "data/UICacheTexture.h"
#include "engine/base/TimeSpans.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Image.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "net/Tuning.h"
#include "net/requests/event/Shortcuts.h"
#include "state/account/AccountStore.h"
#include "state/account/BannerData.h"
#include "state/account/OptionData.h"
#include "util/ServerStatus.h"

COMPONENT(SlotBannerCard, Component)
FIELDS(m_BannerImage, m_RemainTime, m_RemainPanel) HANDLERS(OnButton) NEEDS(m_BannerImage, m_RemainTime);

// Hands back a reference to one of its arguments, so the strings must outlive the result; here
// they are fields of a banner that the caller holds.
static const std::string& InPlayersLanguage(const std::string& usual, const std::string& korean,
                                            const std::string& japanese, const std::string& simplified,
                                            const std::string& traditional) {
    int language = UserData::sOptionData->Language;
    const std::string& own = language == SystemLanguage::Korean               ? korean
                             : language == SystemLanguage::Japanese           ? japanese
                             : language == SystemLanguage::ChineseSimplified  ? simplified
                             : language == SystemLanguage::ChineseTraditional ? traditional
                                                                              : usual;
    // A banner without a translation falls back to the usual text, as do languages that have no
    // field of their own.
    return own.empty() ? usual : own;
}

void SlotBannerCard::SetCardData(const Ptr<BannerData>& banner) {
    constexpr int LONGEST_SHOWN = 364 * A_DAY, PAST_THE_CACHE = 1;
    m_BannerData = banner;
    m_RemainTime->Until(banner->nEndDate);
    UtilFunction::SetUI_ActiveSelf(m_RemainPanel,
                                   UtilFunction::GetRemainTime(banner->nEndDate) <= LONGEST_SHOWN);

    const std::string& picture = InPlayersLanguage(banner->sImage, banner->sImageKo, banner->sImageJa,
                                                   banner->sImageCn, banner->sImageTw);
    // A card can be filled again, and a template made for the banner before would otherwise stay
    // on the image.
    UtilFunction::DestroyChild(m_BannerImage);
    if (picture.starts_with("Banner_") && SceneTexts::Has("templates/" + picture)) {
        Templates::Make(picture, &m_BannerImage->GetObject());
        return;
    }
    std::string address = AddressOf(picture, UtilFunction::urlBannerWeb);
    if (address.empty()) return;
    if (Tuning("c_banner_sprite") == PAST_THE_CACHE)
        UICacheTexture::DownLoad_FreshImage(address, m_BannerImage);
    else
        UICacheTexture::DownLoad_FetchImage(address, m_BannerImage);
}

std::string SlotBannerCard::AddressOf(const std::string& picture, std::string base) {
    if (picture.starts_with("http")) return picture;
    if (picture.empty() || base.empty()) return {};
    // Cuts the base at its region, so that "files/region_2/x" and "a.png" give
    // "files/Banner/a.png". A base without a region stays whole, and one that still holds
    // "/Banner" after the cut does not get the folder twice.
    base = base.substr(0, base.find("/region_", 1));
    return base + (base.find("/Banner") == base.npos ? "/Banner/" : "/") + picture;
}

void SlotBannerCard::OnButton() {
    // The click handler may give the card another banner. This pointer holds on to the one that
    // was tapped, and target refers to its strings.
    Ptr<BannerData> banner = m_BannerData;
    if (m_ClickHandler) m_ClickHandler();
    const std::string& target =
        InPlayersLanguage(banner->sUrl, banner->sUrlKo, banner->sUrlJa, banner->sUrlCn, banner->sUrlTw);
    if (!target.empty()) NetworkManager::MoveShortcut(target, banner->nMoveValue1);
}
