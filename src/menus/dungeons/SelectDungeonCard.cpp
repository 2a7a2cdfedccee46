/*
 * Shows one dungeon, rift or difficulty as a card and keeps its opening hours current.
 * `SetCardData` stores the record and marks the card due; `Draw` fills in picture, names and signs
 * and settles the area mode, on which `HoursNow` relies. `OnUpdate` works out the hours anew at
 * each call and reports when a chosen card opens or closes. The record is shared with its maker,
 * who can ask for another drawing through `isUpdateSlot`.
 */
#include "menus/dungeons/SelectDungeonCard.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_Difficulty.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "state/UserData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SelectDungeonCard, Card)
FIELDS(m_picture, ElementIcon, ModeName, FinderName, remainTime, selectBG, eventPanel, ClosePanel, GuildIcon,
       SpecialDungeonIcon)
HANDLERS(OnClickSlotCard) NEEDS(m_picture);

namespace {

/// How long it stays open, or how long it is until it opens; empty when that is not worth telling.
std::string HoursOfSpecialDungeon(const GMEventData& event) {
    constexpr int CLOSES_IN = 20692, OPENS_IN = 21242, NINETY_DAYS = 7'776'000;
    for (auto& window : event.lOpenDateTimes->Datas) {
        int toEnd = GetRemainTime(window->sEndTime);
        // A window that is over is skipped, so the first in list order that has not ended decides
        // the text.
        if (toEnd < 0) continue;
        if (!event.isActive())
            return Format("<color=#6eaaff>{0} {1}</color>", GetMsg(OPENS_IN),
                          GetRemainTimeStr24(GetRemainTime(window->sStartTime)));
        // With 100 days left nothing is told; with 2 days left the countdown is shown.
        if (toEnd >= NINETY_DAYS) break;
        return Format("<color=#ffe480>{0} {1}</color>", GetMsg(CLOSES_IN), GetRemainTimeStr24(toEnd));
    }
    return {};
}

}  // namespace

void SelectDungeonCard::SetCardData(const Ptr<SelectDungeonCardShowData>& data) {
    itemShowData = data;
    MarkDue();
}

void SelectDungeonCard::Draw() {
    constexpr int OF_ALL_ELEMENTS = 6;  // the last digit of that awakening dungeon
    auto difficulty = itemShowData ? RowOf<DataStage_Difficulty>(itemShowData->nDifficulty) : nullptr;
    if (!difficulty) return GetObject().SetActive(false);
    SelectDungeonCardShowData& data = *itemShowData;
    auto area = FindRowOf<DataStage_AreaBase>(data.nDifficulty);  // the story's difficulties have none
    m_eAreaMode = area ? area->eAreaModeType : AreaModeType::Explore;
    // This only adds a lock: one already set in the record stays. An area whose `prev_stage` is 0
    // adds none.
    data.bLock |= area && area->excelData.prev_stage > 0 && !IsStageCleared(area->excelData.prev_stage);

    HeroData leader;
    // An index ending in 3 takes its icon from the leader of the area's first stage; one ending in
    // 6 shows none. `area` needs no check here, since the mode can be `AwakenDungeon` only if its
    // row was found.
    if (m_eAreaMode == AreaModeType::AwakenDungeon && data.nDifficulty % 10 != OF_ALL_ELEMENTS)
        GetStageLeaderHero(area->excelData.start_stage, leader);
    SetUI_ActiveSelf(ElementIcon, leader.heroBaseData != nullptr);
    if (leader.heroBaseData)
        SetUI_SetImage(ElementIcon, Format("i_dungeon_{0}", leader.heroBaseData->excelData.elenemt));

    auto& rift = data.sRiftDungeonData;
    m_picture->SetSprite(difficulty->excelData.difficulty_img_prefab);
    SetUI_Text(ModeName, difficulty->excelData.difficulty_name);
    SetUI_Text(FinderName, rift ? EscapeMarks(rift->FinderName) : "");
    SetUI_ActiveSelf(GuildIcon, rift && rift->GuildSN > 0);
    SetUI_ActiveSelf(SpecialDungeonIcon, m_eAreaMode == AreaModeType::SpecialDungeon);
    SetUI_ActiveSelf(selectBG, data.bCheck);
    DrawHours(HoursNow());
}

// The kinds are tried in order: rift, awakening dungeon with a running double event, special
// dungeon. What is left gets the default, open and without text, which hides both panels.
SelectDungeonCard::Hours SelectDungeonCard::HoursNow() const {
    auto clockUntil = [](int end) {
        return GetRemainTime(end) > 0 ? GetRemainTimeNumberStr(GetRemainTime(end)) : "";
    };
    if (auto& rift = itemShowData->sRiftDungeonData) {
        bool isOpen = GetRemainTime(rift->RunoutTime) > 0;
        return {isOpen, isOpen ? clockUntil(rift->RunoutTime) : GetMsg("Dungeon_Closed")};
    }
    if (m_eAreaMode == AreaModeType::AwakenDungeon && !itemShowData->bStatsPopup)
        if (auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::AWAKENDUNGEON_2X);
            event && GetRemainTime(event->nEndDate) > 0)
            return {true, Format("{0}   {1}", GetMsg("Dungeon_Double"), clockUntil(event->nEndDate))};
    if (m_eAreaMode != AreaModeType::SpecialDungeon) return {};
    auto event =
        UserData::lGMEventDatas->GetDataByValue1(_tagGMEVENT_TYPE::DUNGEON_OPEN, itemShowData->nDifficulty);
    // A special dungeon without an event counts as closed, but has no text to show.
    return event ? Hours{event->isActive(), HoursOfSpecialDungeon(*event)} : Hours{false, ""};
}

void SelectDungeonCard::DrawHours(const Hours& hours) {
    m_wasOpen = hours.isOpen;
    SetUI_Text(remainTime, hours.text);
    SetUI_ActiveSelf(eventPanel, !hours.text.empty());
    SetUI_ActiveSelf(ClosePanel, !hours.isOpen);
}

void SelectDungeonCard::OnUpdate() {
    if (!itemShowData) return;
    // The request is cleared as it is read, so one request leads to one drawing.
    if (std::exchange(itemShowData->isUpdateSlot, false)) MarkDue();
    Hours hours = HoursNow();
    // Compared before `DrawHours`, which overwrites `m_wasOpen`; afterwards the two would be equal
    // and the turn would go unnoticed.
    bool hasTurned = hours.isOpen != m_wasOpen;
    DrawHours(hours);
    if (hasTurned && itemShowData->bCheck && itemShowData->redrawStartButtonHandler)
        itemShowData->redrawStartButtonHandler();
}

void SelectDungeonCard::OnClickSlotCard() {
    // The handler gets a reference to this local pointer, not to the member: it may give the card
    // new data while it still reads the old.
    if (Ptr<SelectDungeonCardShowData> data = itemShowData; data && data->slotClickHandler)
        data->slotClickHandler(data);
}
