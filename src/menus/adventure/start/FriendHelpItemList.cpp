/*
 * Turns the heroes that other players offer into a sorted list of cards. MakeHeroList builds an
 * entry for each offer, drops those that the owner's filter skips, sorts the rest and has Fill set
 * up the cards. Whether a hero is in the team, and what a tap does, is decided by handlers that
 * the owner must set before the list is made. A change in the team needs only updateHeroList,
 * which redraws the cards without building the list again.
 */
#include "menus/adventure/start/FriendHelpItemList.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "menus/shared/CardList.h"
#include "menus/shared/TooSoon.h"
#include "menus/shared/cells/eHeroList.h"
#include "net/NetworkManager.h"
#include "net/requests/stage/StageRequests.h"
#include "state/UserData.h"
#include "state/social/FriendData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "ui/overlays/UIToastMsg.h"

using ResManagerMessage::GetMsg;

COMPONENT(FriendHelpItemList, Component) FIELDS(tabScroll) HANDLERS(OnClickFriendBtn) NEEDS(tabScroll);

// Compares the fields from left to right, higher first, so the first difference decides. An unused
// hero of level 30 comes before a used one of level 60; among unused ones of level 40, five stars
// come before four. Both entries must have a hero.
bool FriendHelpItemList::ComesBefore(const SlotShowData& one, const SlotShowData& other) {
    auto worth = [](const SlotShowData& offer) {
        const HeroShowData& hero = *offer.sHeroShowData;
        auto& row = hero.heroBaseData->excelData;
        return std::tuple(!offer.isUsed, hero.Level, hero.StarGrade, hero.Awaken, offer.nPlayerExp,
                          row.classtype, row.elenemt, row.name);
    };
    // Heroes without a base row go to the end, and two of them count as equal, as the sort
    // demands. This has to be settled first, since the values below are read from that row.
    if (!other.sHeroShowData->heroBaseData) return one.sHeroShowData->heroBaseData != nullptr;
    return one.sHeroShowData->heroBaseData && worth(one) > worth(other);
}

void FriendHelpItemList::MakeHeroList() {
    std::vector<SlotShowData> listHeroShow;
    for (auto& offer : UserData::lRequestFriendHeroDatas->Datas) {
        auto hero = New<HeroShowData>(offer->sHeroData);
        // The owner's number marks the hero as lent: the team tells it from the player's own
        // heroes by a CSN above 0.
        hero->CSN = offer->nCSN;
        hero->RequestMissionStatus = 0;
        hero->eAreaModeType = eAreaModeType;
        hero->isPassDisable = true;  // a tap tells why it cannot join
        // Works on the finished show data, so the entry has to be built before it can be skipped.
        if (checkIsSkipFilterData(hero)) continue;
        // A lender who is no friend counts with 0 experience, and so comes after friends whose
        // hero is equal up to there.
        auto asFriend = UserData::dFriendDatas->GetData(offer->nCSN);
        listHeroShow.push_back({offer->Name, offer->nUse > 0, asFriend ? asFriend->PlayerExp : 0, hero});
    }
    // Stable, so that equal offers keep the order in which they are stored.
    std::ranges::stable_sort(listHeroShow, ComesBefore);
    tabScroll->Show<Object>(listHeroShow, [this](Object& cell, const SlotShowData& offer) {
        // The name is another player's free text; escaping keeps marks in it from acting as
        // formatting.
        cell.Find("FriendName")->Get<Label>()->SetText(EscapeMarks(offer.sName));
        Fill(*cell.FindIn<SlotHeroCard>(), offer);
    });
}

// The isUsed flag is captured by value, so the handlers do not depend on the entry after this
// call.
void FriendHelpItemList::Fill(SlotHeroCard& card, const SlotShowData& offer) {
    constexpr int HAS_HELPED_TODAY = 20672;
    card.ItemListType = eHeroList::HeroDeck;
    card.slotChoiceHandler = slotChoiceHandler;
    // A hero that has already helped is reported as if it were in the deck, whatever the team
    // holds.
    card.slotIncludeDeckHandler = [this, isUsed = offer.isUsed](auto& hero) {
        return isUsed || slotIncludeDeckHandle(hero);
    };
    card.slotClickHandler = [this, isUsed = offer.isUsed](auto& hero) {
        if (isUsed) return UIToastMsg::ShowToolTip(GetMsg(HAS_HELPED_TODAY));
        callbackClickHandler(hero);
    };
    card.SetCardData(offer.sHeroShowData);
}

// Neither sorts nor filters again, so the cards keep their places while the player changes the
// team.
void FriendHelpItemList::updateHeroList() {
    for (auto& card : tabScroll->GetObject().FindAllIn<SlotHeroCard>()) card->MarkDue();
}

// Only sends the request, and not if the last press was too recent. TeamSlots takes the reply and
// has the list made again.
void FriendHelpItemList::OnClickFriendBtn() {
    if (!TooSoon()) NetworkManager::SendPacket_FriendHeroList();
}
