// The screen of the options, and its page of links.
#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/Region.h"
#include "menus/lobby/SlotBannerCard.h"
#include "menus/options/OptionPage.h"
#include "menus/shared/CardList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/BannerData.h"
#include "state/account/LobbyStore.h"
#include "state/account/OptionData.h"
#include "state/account/ScreenChoices.h"

class ZiVuriScreen_Option : public OptionTabs {
public:
    void OnCreate() override {
        OptionTabs::OnCreate();
        // The red dot depends on the count of name changes, so a successful change has to draw the
        // screen again.
        OnSuccess(this, PacketProtocol::EINTERCLIENT::IC_ChangeName, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        OpenOn(ScreenChoices::m_SelectOptionTabMenu);
        // The dot stays for as long as the name has never been changed.
        UtilFunction::SetUI_ActiveSelf(m_ChangeNameRedDot, UserData::sOptionData->ChangeName < 1);
    }

    Ref<Object> m_ChangeNameRedDot;
};
COMPONENT(ZiVuriScreen_Option, OptionTabs) FIELDS(m_ChangeNameRedDot);

/// The banners that lead out of the game. Empty cells fill the page up.
class ZiVuriScreen_Option_Link : public OptionPage {
protected:
    // Pads the list with null pointers up to six cells, and Fill draws each null as an empty one.
    // Two active banners give four empty cells, while eight banners give none.
    void DrawItem() override {
        constexpr size_t FEWEST_CELLS = 6;
        std::vector<Ptr<BannerData>> links;
        for (auto& banner : UserData::lBannerDatas->Datas)
            if (banner->isActiveBanner(_tagBANNERTYPE::LINK)) links.push_back(banner);
        // Growing the vector adds null pointers; it never cuts banners off, because the new size
        // is at least the old one.
        links.resize(std::max(links.size(), FEWEST_CELLS));
        m_BannerScrollRect->Show<Object>(links, &Fill);
    }

    // Both halves of the cell are switched every time, so a cell gives the right picture whatever
    // it showed before. A banner ends the method early, since the background below belongs to
    // empty cells.
    static void Fill(Object& cell, const Ptr<BannerData>& banner) {
        Ref<Object> card = cell.Find("Banner"), empty = cell.Find("Empty");
        card->SetActive(static_cast<bool>(banner));
        empty->SetActive(!banner);
        if (banner) return card->Get<SlotBannerCard>()->SetCardData(banner);
        bool isTaiwan = UtilFunction::Region_Server() == "tw";
        UtilFunction::SetUI_SetImage(empty->Find("Image")->Get<Image>(),
                                     isTaiwan ? "bg_banner_non_tw" : "bg_banner_non");
    }

    Ref<CardList> m_BannerScrollRect;
};
COMPONENT(ZiVuriScreen_Option_Link, OptionPage) FIELDS(m_BannerScrollRect) NEEDS(m_BannerScrollRect);
