/*
 * Shows which classes or heroes earn a bonus on a request. Show picks the caption, the extra texts
 * and the cells by the row's bonus_type, and FillBonusSlot draws one cell for each ID that is
 * left. Show also remembers the request's ID, which the button for the hero list passes on, so it
 * has to run before that button is of use.
 */
#include "menus/production/dispatch/RequestBonusPanel.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Cells.h"
#include "menus/shared/HeroDetail.h"
#include "state/hero/HeroShowData.h"
#include "state/quest/RequestMissionData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using RequestBonus = _tagRequestMissionBonusType;

COMPONENT(RequestBonusPanel, Component)
FIELDS(bonusTypeText, bonusDescText, bonusGroupPanel, bonusHelp, m_BonusSlot)
HANDLERS(OnButtonHeroDetailInfo) NEEDS(bonusGroupPanel, m_BonusSlot);

// For HEROBOOK, bonus_slot1 is the number of the message that names the group; below 1 the name is
// left empty. Types not listed get an empty caption.
static std::string CaptionOfBonus(const DataQuest_Request_List::Row& row) {
    constexpr int CLASSES = 21471, HEROES_OF_GROUP = 21472, HEROES = 21473, LEARNING = 21657;
    switch (static_cast<RequestBonus>(row.bonus_type)) {
        case RequestBonus::CLASS:
            return GetMsg(CLASSES);
        case RequestBonus::HEROBOOK:
            return GetMsg(HEROES_OF_GROUP, {row.bonus_slot1 >= 1 ? GetMsg(row.bonus_slot1) : ""});
        case RequestBonus::HERO:
            return GetMsg(HEROES);
        case RequestBonus::HERO_EXP:
            return GetMsg(LEARNING);
        default:
            return {};
    }
}

// The meaning of id depends on the bonus: a class number for CLASS, otherwise a key of
// DataHero_HeroBase.
static void FillBonusSlot(Object& slot, RequestBonus bonus, int id) {
    constexpr int BEFORE_CLASS_NAMES = 110;
    bool isClass = bonus == RequestBonus::CLASS;
    // The row is checked first, so an unknown ID gives no hero and therefore no picture, and the
    // slot is hidden.
    auto hero = !isClass && RowOf<DataHero_HeroBase>(id) ? HeroShowData::OfKind(id) : nullptr;
    auto picture = isClass ? ResManager::GetResSprite(Format("i_class_{0}", id))
                   : hero  ? ResManager::GetResSprite(hero->GetHeroIcon())
                           : nullptr;
    slot.SetActive(static_cast<bool>(picture));
    SetUI_ImageEnabled(slot.FindPath("slotImage")->Get<Image>(), picture);
    // Class names lie in the message table right after number 110: class 3 takes message 113.
    SetUI_Text(slot.FindPath("slotText")->Get<Label>(), isClass ? GetMsg(BEFORE_CLASS_NAMES + id) : "");
    // Only heroes have details to open, so the button of a class is switched off.
    SetUI_Enable(slot.Get<Button>(), !isClass);
    if (hero) slot.Get<Button>()->click.Add([hero] { ShowHeroOrBookDetail(hero); });
}

void RequestBonusPanel::Show(const RequestMissionData& request) {
    constexpr int LOW_HEROES_LEARN_MORE = 40100;
    auto& row = request.sRequestBaseData->excelData;
    auto bonus = static_cast<RequestBonus>(row.bonus_type);
    bool namesSome =
        bonus == RequestBonus::CLASS || bonus == RequestBonus::HEROBOOK || bonus == RequestBonus::HERO;
    m_requestID = row.request_id;
    SetUI_Text(bonusTypeText, CaptionOfBonus(row));
    SetUI_Text(bonusDescText, bonus == RequestBonus::HERO_EXP ? GetMsg(LOW_HEROES_LEARN_MORE) : "");
    SetUI_ActiveSelf(bonusHelp, bonus == RequestBonus::HEROBOOK);
    bonusGroupPanel->SetActive(namesSome);

    std::vector<int> ids;
    // IDs below 1 are unused places: 2, 0, 4 gives two cells. For a bonus that names nobody, such
    // as HERO_EXP, the list stays empty.
    std::ranges::copy_if(request.aBonusDeckID, std::back_inserter(ids),
                         [&](int id) { return namesSome && id >= 1; });
    ShowCells(bonusGroupPanel, m_BonusSlot, ids,
              [bonus](Object& slot, int id) { FillBonusSlot(slot, bonus, id); });
}

void RequestBonusPanel::OnButtonHeroDetailInfo() {
    constexpr int FOR_REQUEST = 1;
    SSSceneManager::PopUp("ZiVuriPopup_HeroList", List{FOR_REQUEST, m_requestID});
}
