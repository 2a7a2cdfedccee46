/*
 * Lets the player pick the showcase heroes and sends them as an update of the user record. All
 * state is in m_chosen: OnSet fills it from the record, a tap on the list or on a chosen card
 * changes it in CalcChoiceCount, and Draw derives the cards, the marks in the list and the save
 * button from it. The record itself stays untouched, because saving compares against it.
 */
#include "data/ResManagerMessage.h"
#include "data/stage/AreaModeType.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/social/Acquaintance.h"
#include "net/NetworkManager.h"
#include "net/requests/account/Options.h"
#include "net/requests/social/ProfileUpdate.h"
#include "state/UserData.h"
#include "state/account/UserInfoData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"

using namespace UtilFunction;

/// Which heroes the own profile shows. Opened with List{HeroDatas of the showcase, UserInfoData}.
class ZiVuriPopup_UserInfo_HeroSelect : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        heroFilter->Init({selectheroItemList});
        selectheroItemList->SetSlotChoice(true);
        selectheroItemList->maxChoiceCount = static_cast<int>(m_chosen.size());
        selectheroItemList->checkDisableHandler = HeroItemList::IsPassedOverByTutorial;
        selectheroItemList->callbackClickHandler = [this](auto& hero) { CalcChoiceCount(hero); };
        for (auto& card : listChoiceHero) {
            // Cards and list share one handler, so a tap on a chosen card takes its hero out. The
            // list's handler must be set before it is copied here.
            card->slotClickHandler = selectheroItemList->callbackClickHandler;
            card->slotLeaderHandler = [this](auto& hero) { return hero->HSN == m_chosen.front(); };
        }
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        auto shown = Param(data, 0, New<HeroDatas>());
        sPrevUserInfoData = Param(data, 1, New<UserInfoData>());
        m_chosen = {};
        // Heroes missing from the showcase data or from the player's own store are left out and
        // the rest move up: 5, 7, 9 without 7 becomes 5, 9 and then zeros. The result then differs
        // from the record, so it can be saved at once.
        for (size_t slot = 0; int hsn : sPrevUserInfoData->aUserBestHeroList)
            if (shown->Datas.Find(hsn) && UserData::dHeroDatas->GetData(hsn)) m_chosen[slot++] = hsn;
        selectheroItemList->MakeHeroList();
    }

    void OnButton_TeamSlotSave() {
        if (!Check_TeamSlotSave()) return;
        UserInfoData changed = *sPrevUserInfoData;
        changed.aUserBestHeroList = m_chosen;
        NetworkManager::SendPacket_UserInfoDataUpdate(changed, ProfileUpdate::SHOWCASE);
        Close();
    }

    std::vector<Ref<SlotHeroCard>> listChoiceHero;
    std::vector<Ref<Object>> listSlotEffect;
    Ref<HeroItemList> selectheroItemList;
    Ref<HeroFilter> heroFilter;
    Ref<Button> TeamSlotSaveBtn;

private:
    // The order counts as well: the same heroes in other slots are a change.
    bool Check_TeamSlotSave() const { return m_chosen != sPrevUserInfoData->aUserBestHeroList; }

    /// The slots say who is chosen; the list follows them.
    void Draw() override {
        // Only the first slot that holds 0 gets the effect; with no free slot this is the end and
        // none does.
        auto firstFree = std::ranges::find(m_chosen, 0);
        selectheroItemList->listHeroChoice.clear();
        for (size_t slot = 0; slot < m_chosen.size(); ++slot) {
            auto hero = HeroOnShow(UserData::dHeroDatas->GetData(m_chosen[slot]));
            if (hero) {
                hero->eAreaModeType = AreaModeType::ALL;
                selectheroItemList->listHeroChoice.push_back(hero);
            }
            // The card is set even without a hero, so that one taken out does not stay visible in
            // its slot.
            listChoiceHero.at(slot)->SetCardData(hero);
            SetUI_ActiveSelf(listSlotEffect.at(slot), &m_chosen[slot] == firstFree);
        }
        selectheroItemList->updateHeroList();
        SetUI_ButtonInteractable(TeamSlotSaveBtn, Check_TeamSlotSave());
    }

    void CalcChoiceCount(const Ptr<HeroShowData>& hero) {
        constexpr int NO_ROOM = 20938;
        Redraw();
        if (auto slot = std::ranges::find(m_chosen, hero->HSN); slot != m_chosen.end()) {
            // During the tutorial a chosen hero can be taken out only if IsPassedOverByTutorial
            // holds for it.
            if (TutorialGate::IsShowTutorial() && !HeroItemList::IsPassedOverByTutorial(hero)) return;
            *slot = 0;
            AudioController::PlayEffect("QUEUE_slot_remove");
        } else if (slot = std::ranges::find(m_chosen, 0); slot != m_chosen.end()) {
            *slot = hero->HSN;
            // The free slots are counted after the hero is in, so the one that fills the last slot
            // gets the other sound.
            AudioController::PlayEffect(std::ranges::count(m_chosen, 0) ? "QUEUE_slot_add"
                                                                        : "QUEUE_slot_full");
        } else {
            UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(NO_ROOM));
        }
    }

    Ptr<UserInfoData> sPrevUserInfoData = New<UserInfoData>();  // the profile's own record
    decltype(UserInfoData::aUserBestHeroList) m_chosen{};
};

COMPONENT(ZiVuriPopup_UserInfo_HeroSelect, MenuScene)
FIELDS(listChoiceHero, listSlotEffect, selectheroItemList, heroFilter, TeamSlotSaveBtn)
HANDLERS(OnButton_TeamSlotSave) NEEDS(listChoiceHero, selectheroItemList, heroFilter);
