/*
 * Lets the player pick one hero from a box and sends that pick to the server. OnSet takes the box
 * and clears the pick, Draw builds the cards, and a tap on a card stores its select number and
 * redraws. The OK button stays disabled until a pick is made, then uses up one box and closes the
 * dialog.
 */
#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/items/Crafting.h"
#include "menus/items/HeroCandidates.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "net/requests/item/ItemUse.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/item/InventoryData.h"
#include "util/item/Boxes.h"
#include "util/item/UseItem.h"

/// The heroes of a box as plain cards, of which the player takes one. Opened with the box.
class ZiVuriPopup_GetSelectHero : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_sInventoryData = Param(data, 0, New<InventoryData>());
        // Has to run before Draw, as CandidatesOfBox returns an empty list for a box without base
        // data.
        m_sInventoryData->FindBaseData();
        m_nSelectItemID = 0;
    }

protected:
    void Draw() override {
        // Without scores each share is 0, so the heroes keep the order of the drop.
        HeroCandidates heroes = CandidatesOfBox(*m_sInventoryData, {});
        std::erase_if(heroes, [](auto& hero) {
            return hero.nHeroID > LAST_HERO_OF_PLAYERS ||
                   !RowOf<DataHero_HeroBase>(hero.nHeroID)->excelData.book;
        });
        m_List->Show<SlotHeroCard>(heroes, [this](SlotHeroCard& card, const ItemHeroSelectData& hero) {
            card.SetCardData(HeroShowData::OfKind(hero.nHeroID));
            // The answer is fixed when the card is drawn, which is why a tap has to call Redraw to
            // move the mark.
            card.slotChoiceHandler = [isChosen = hero.nSelectID == m_nSelectItemID](auto&) {
                return isChosen;
            };
            // Takes a copy of the hero, since the list it comes from ends with Draw.
            card.slotClickHandler = Safe([this, hero](const Ptr<HeroShowData>&) {
                m_nSelectItemID = hero.nSelectID;
                Redraw();
            });
        });
        UtilFunction::SetUI_ButtonInteractable(m_OkButton, m_nSelectItemID != 0);
    }

    void OnButtonOK() {
        // If there is no room the dialog stays open with the pick kept.
        if (CheckSceneWaitKey() || !HasRoomToUse(m_sInventoryData->ItemID, 1)) return;
        NetworkManager::SendPacket_ItemSelect(UtilFunction::SomeOf(*m_sInventoryData, 1), m_nSelectItemID);
        Close();
    }

    Ref<CardList> m_List;
    Ref<Button> m_OkButton;

private:
    Ptr<InventoryData> m_sInventoryData;
    int m_nSelectItemID = 0;
};

COMPONENT(ZiVuriPopup_GetSelectHero, MenuScene)
FIELDS(m_List, m_OkButton) HANDLERS(OnButtonOK) NEEDS(m_List, m_OkButton);
