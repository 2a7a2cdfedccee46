/*
 * Presents a prize with its area, name, text and picture, or with the figure, element and class of
 * a hero. `OnSet` takes the area and the card that holds the prize, and notes the time for
 * `OnTouch`. `Draw` fills in the item first, then lets `DrawHero` decide whether a hero takes the
 * picture's place.
 */
#include "menus/adventure/stages/ZiVuriPopup_FirstStageReward.h"
#include "menus/shared/HeroKindMarks.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_Private.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "menus/adventure/Progress.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "state/stage/PreLocalStatus.h"
#include "util/HeroSpine.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_FirstStageReward, MenuScene)
FIELDS(First_AreaText, First_ItemName, First_ItemText, hero_ElementText, hero_ClassText, First_ItemImage,
       First_ItemGrade)
FIELDS(hero_ElementImage, hero_ClassImage, heroSpineBase, hero_SubPanel) HANDLERS(OnTouch);

void ZiVuriPopup_FirstStageReward::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_nAreaIndex = Param(data, 0, 0);
    // Without an area among the parameters, the one selected in the shared state counts.
    if (m_nAreaIndex == 0) m_nAreaIndex = g_SelectStageInfo->nAreaIndex;
    sFirstItemCard = Param<Ref<SlotItemCard>>(data, 1);
    m_shownAt = LogTime();
}

void ZiVuriPopup_FirstStageReward::Draw() {
    constexpr int BEFORE_FIRST_DIFFICULTY = 90900;
    auto area = RowOf<DataStage_AreaBase>(m_nAreaIndex);
    // The prize is read from the card at each draw. If the card is gone or empty, or a row is
    // missing, the popup closes.
    auto prize = sFirstItemCard ? sFirstItemCard->itemShowData : nullptr;
    auto item = prize ? RowOf<DataItem_Item>(prize->ItemID) : nullptr;
    if (!area || !item) return Close();

    auto& row = item->excelData;
    SetUI_Text(
        First_AreaText,
        Format("<color=#6EAAFF>{0} {1}</color> {2}", Adventure::AreaNumberText(area->excelData.ui_area_id),
               GetMsg(BEFORE_FIRST_DIFFICULTY + area->excelData.difficulty), area->excelData.areaname));
    SetUI_Text(First_ItemName, prize->Amount > 1 ? Format("{0} x{1}", row.name, prize->Amount) : row.name);
    SetUI_Text(First_ItemText, row.desc);
    First_ItemImage->SetSprite(row.icon);
    // This has to follow the item's text, which `DrawHero` may replace with a line the hero
    // speaks.
    bool isHero = DrawHero(row);
    SetUI_ActiveSelf(First_ItemImage, !isHero);
    for (auto& part : {heroSpineBase, hero_SubPanel}) SetUI_ActiveSelf(part, isHero);
}

bool ZiVuriPopup_FirstStageReward::DrawHero(const DataItem_Item::Row& item) {
    constexpr int ELEMENT_NAMES = 100, CLASS_NAMES = 110, SILENT_THOUSAND = 988;
    bool isHero = static_cast<_tagITEMTYPE>(item.type) == _tagITEMTYPE::HERO;
    auto hero = isHero ? RowOf<DataHero_HeroBase>(item.system_efx_param1) : nullptr;
    // A hero item whose hero has no row is shown like a plain item.
    if (!hero) return false;
    auto& row = hero->excelData;
    FindHeroSpine(heroSpineBase, row.id);
    auto lines = FindRowOf<DataMain_Private>(row.id);
    // The division drops the last three digits, so items 988000 to 988999 keep their own text, as
    // does a hero without lines.
    if (lines && !lines->listSpeech.empty() && item.index / 1000 != SILENT_THOUSAND)
        SetUI_Text(First_ItemText, lines->listSpeech.front());
    SetUI_ImageSizeEnabled(First_ItemGrade, ResManager::GetResSprite(Format("i_star{0}", item.star)));
    SetUI_SetImage(hero_ElementImage, Format("i_pro_{0}", row.elenemt));
    // Element 3, for example, takes the image `i_pro_3` and message 103.
    SetUI_Text(hero_ElementText, GetMsg(ELEMENT_NAMES + row.elenemt));
    ShowHeroKindMarks({}, hero_ClassImage, row.id);
    // A class of 0 or below has no name, so the label is emptied.
    SetUI_Text(hero_ClassText, row.classtype > 0 ? GetMsg(CLASS_NAMES + row.classtype) : "");
    return true;
}

void ZiVuriPopup_FirstStageReward::OnTouch() {
    // Touches do nothing until the log time has moved on by 1 since `OnSet`, so the prize can't be
    // tapped away at once.
    if (LogTime() >= m_shownAt + 1) Close();
}
