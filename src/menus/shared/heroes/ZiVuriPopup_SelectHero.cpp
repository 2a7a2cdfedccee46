/*
 * Lists heroes on cards and lets the player pick one, or just look at them when no action was
 * given. OnSet unpacks the parameters and clears the choice, Draw derives buttons and cards from
 * that state, and a tap changes the choice and redraws. Whether m_CallbackHandler is set decides
 * between the two modes throughout.
 */
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/values/Callback.h"
#include "menus/shared/CardList.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"

/// Opened with List{title, text, List of heroes, CallbackOf<int>(action)}. OK calls the action with the
/// serial of the chosen hero, and leaves it to the opener to close the popup. Without an action it only shows
/// them.
class ZiVuriPopup_SelectHero : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonOK();

    Ref<Label> m_TitleText, m_DescText;
    Ref<CardList> m_List;
    Ref<Button> m_OkButton, m_CancelButton;

private:
    void OnClickHeroHandler(const Ptr<HeroShowData>& hero);

    std::vector<Ptr<HeroShowData>> m_lHeroDatas;
    std::function<void(int)> m_CallbackHandler;
    // 0 means that no hero is chosen.
    int m_nSelectHeroSN = 0;
};

COMPONENT(ZiVuriPopup_SelectHero, MenuScene)
FIELDS(m_TitleText, m_DescText, m_List, m_OkButton, m_CancelButton)
HANDLERS(OnButtonOK) NEEDS(m_TitleText, m_DescText, m_List, m_OkButton, m_CancelButton);

void ZiVuriPopup_SelectHero::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_TitleText->SetText(Param<std::string>(data, 0));
    m_DescText->SetText(Param<std::string>(data, 1));
    m_lHeroDatas.clear();
    // Each stored hero is wrapped in a HeroShowData, the form that the cards and the detail view
    // take. Entries of another type are skipped.
    for (const Value& hero : Param<List>(data, 2))
        if (hero.Is<Ptr<HeroData>>()) m_lHeroDatas.push_back(New<HeroShowData>(hero.As<Ptr<HeroData>>()));
    auto action = Param<Ptr<CallbackValue<int>>>(data, 3);
    m_CallbackHandler = action ? action->call : nullptr;
    // A choice from an earlier opening must not carry over to the new list.
    m_nSelectHeroSN = 0;
}

void ZiVuriPopup_SelectHero::Draw() {
    constexpr int CANCEL = 20002;
    // Without an action there is nothing to confirm, so OK disappears and the other button reads
    // as a close button instead of a cancel button.
    UtilFunction::SetUI_ActiveSelf(m_OkButton, m_CallbackHandler != nullptr);
    m_OkButton->SetInteractable(m_nSelectHeroSN > 0);
    UtilFunction::SetUI_ButtonText(m_CancelButton, m_CallbackHandler
                                                       ? ResManagerMessage::GetMsg(CANCEL)
                                                       : ResManagerMessage::GetMsg("HeroList_Close"));
    m_List->Show<SlotHeroCard>(m_lHeroDatas, [this](SlotHeroCard& card, const Ptr<HeroShowData>& hero) {
        card.slotClickHandler = [this](auto& tapped) { OnClickHeroHandler(tapped); };
        // The test for a positive serial keeps heroes with HSN 0 from all looking chosen while
        // m_nSelectHeroSN is still 0.
        card.slotChoiceHandler = [this](auto& shown) {
            return shown->HSN > 0 && shown->HSN == m_nSelectHeroSN;
        };
        card.SetCardData(hero);
    });
}

void ZiVuriPopup_SelectHero::OnClickHeroHandler(const Ptr<HeroShowData>& hero) {
    // A hero whose base data was not found can be neither chosen nor shown in detail.
    if (!hero->heroBaseData) return;
    if (!m_CallbackHandler) return ShowHeroOrBookDetail(hero);
    m_nSelectHeroSN = hero->HSN;
    // Refreshes both the choice marks and OK, which is enabled only once a positive serial is
    // chosen.
    Redraw();
}

void ZiVuriPopup_SelectHero::OnButtonOK() {
    // Checks the choice and the action again instead of relying on the button's state alone.
    if (m_nSelectHeroSN > 0 && m_CallbackHandler && !CheckSceneWaitKey()) m_CallbackHandler(m_nSelectHeroSN);
}
