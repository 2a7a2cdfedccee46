/*
 * Lists the player's heroes who could be given up for one latent ability and hands the picked one
 * to the callback in its parameters. The conditions set up in `OnCreate` read `paramData`, so
 * `OnSet` has to fill it before `Draw` builds the list. A click leads to an unlock request, to a
 * question or straight to the callback, after which the popup closes.
 */
#include "menus/heroes/growth/latent/ZiVuriPopup_HeroLatentList.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "net/requests/hero/HeroRequests.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/Ask.h"
#include "util/hero/HeroChecks.h"

using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_HeroLatentList, MenuScene) FIELDS(heroItemList) NEEDS(heroItemList);

bool IsBookFighter(const HeroData& hero) {
    return hero.heroBaseData && hero.heroBaseData->excelData.book != 0 &&
           !UtilFunction::IsExceptionHero(hero.heroBaseData);
}

void ZiVuriPopup_HeroLatentList::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->callbackClickHandler = [this](auto& hero) { CallbackClickItem(hero); };
    heroItemList->slotChoiceHandler = [this](auto& hero) { return hero->HSN == paramData->chosenHSN; };
    // The dot is set before the answer is given, so it warns of a hero who is of high grade or of
    // the ability's own kind.
    heroItemList->checkIsSkipFilterData = [this](const Ptr<HeroShowData>& hero) {
        hero->isYellowDot = hero->isHighGradeHero(false, false) || WastesOwnKind(*hero);
        // Left out are the ability's owner, heroes who stand in a deck and those who don't fit the
        // ability's demands.
        return !IsBookFighter(*hero) || hero->HSN == paramData->ownerHSN ||
               UtilFunction::IsDeckHero(hero, false) ||
               !FitsAsLatentMaterial(*hero, paramData->dataLatentAbility->excelData);
    };
}

void ZiVuriPopup_HeroLatentList::OnEnable() {
    MenuScene::OnEnable();
    OnSuccess(this, IC_HeroLock, &MenuScene::Redraw);
    Listen(UtilEventManager::checkHeroReached, &ZiVuriPopup_HeroLatentList::HandleHeroChange);
}

void ZiVuriPopup_HeroLatentList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    paramData = Param<Ptr<stParamData>>(data, 0);
}

void ZiVuriPopup_HeroLatentList::Draw() {
    paramData ? heroItemList->MakeHeroList() : Close();
}

/// Any hero would do, and this one is of the kind that later abilities may ask for.
bool ZiVuriPopup_HeroLatentList::WastesOwnKind(const HeroData& hero) const {
    auto& ability = paramData->dataLatentAbility->excelData;
    return hero.HeroID == ability.hero_id && ability.open_condition_hero_grade > 0 &&
           ability.open_condition_hero_id == 0;
}

void ZiVuriPopup_HeroLatentList::CallbackClickItem(const Ptr<HeroShowData>& hero) {
    constexpr int UNLOCK_IT = 40238, REALLY_OWN_KIND = 40226;
    // A locked hero isn't picked here, even after a yes: the unlock is sent, its success redraws
    // the list, and the hero has to be clicked again.
    if (hero->Lock > 0)
        return Ask(this, GetMsg(UNLOCK_IT),
                   [hsn = hero->HSN] { NetworkManager::SendPacket_HeroLock(hsn, 0); });
    auto pick = [this, hero] {
        paramData->callbackClickHandler(hero);
        Close();
    };
    // The hero already chosen is passed on without the question, since the panel takes a second
    // pick of the same hero as taking the choice back.
    WastesOwnKind(*hero) && hero->HSN != paramData->chosenHSN ? Ask(this, GetMsg(REALLY_OWN_KIND), pick)
                                                              : pick();
}
