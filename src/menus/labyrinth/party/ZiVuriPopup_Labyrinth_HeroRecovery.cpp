/*
 * Lists the player's heroes with their wounds and sends each tap one of two ways: a hero with
 * health left opens the detail view, one at zero or below opens the revival popup. OnCreate gives
 * the list its handlers and Draw fills it. The reply to a revival runs Redraw, which brings the
 * list and the count of revival items up to date.
 */
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Prices.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"
#include "net/wire/PacketProtocol.h"

/// The player's heroes with their wounds; the fallen can be revived.
class ZiVuriPopup_Labyrinth_HeroRecovery : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        heroItemList->callbackClickHandler = Safe([this](const Hero& hero) { CallbackClickItem(hero); });
        heroItemList->checkDisableHandler = [](const Hero& hero) { return Labyrinth::IsOtherCopy(*hero); };
        heroItemList->updateCardAfterHandler = Labyrinth::ShowOwnWounds;
        OnReply(this, PacketProtocol::EINTERCLIENT::IC_Labylinth_Revive, &MenuScene::Redraw);
    }

protected:
    void Draw() override {
        UtilFunction::SetUI_TextNumber(itemCount, AmountOwned(_tagITEMID::LABYRINTH_REVIVE));
        heroItemList->MakeHeroList();
        heroItemList->tabScroll->ScrollToTop();
    }

    Ref<HeroItemList> heroItemList;
    Ref<Label> itemCount;

private:
    using Hero = Ptr<HeroShowData>;

    void CallbackClickItem(const Hero& hero) {
        // The guard stands before both branches, so a refusal stops the detail view as well as the
        // revival.
        if (!Labyrinth::PassesSeasonGuard(this)) return;
        Labyrinth::RemainHP(*hero) > 0 ? ShowHeroDetail(hero)
                                       : NetworkManager::OpenPopup_LabyrinthHeroRevive(hero);
    }
};

COMPONENT(ZiVuriPopup_Labyrinth_HeroRecovery, MenuScene) FIELDS(heroItemList, itemCount) NEEDS(heroItemList);
