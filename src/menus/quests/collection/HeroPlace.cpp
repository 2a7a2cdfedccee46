/*
 * Turns a kind of place and its parameter into what a button shows, with text, picture and whether
 * it is open, and takes the player there through `Go`. The constructor settles all that is shown;
 * `Go` does not look at `buttonEnable`, so that is up to the caller. Stages of rift and special
 * dungeons are reached through the rift screen and the shared stage choice, other stages through
 * `ZiVuriScreen02`.
 */
#include "menus/quests/collection/HeroPlace.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/stage/DataStage_Difficulty.h"
#include "data/stage/StageRows.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "menus/lobby/ZiVuriScreen02.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/guild/MyGuildRequests.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/stage/PreLocalStatus.h"
#include "util/stage/StageQueries.h"

using ResManagerMessage::GetMsg;
using UtilFunction::IsStageCleared;

namespace {

bool IsOpenedLikeARift(AreaModeType mode) {
    return mode == AreaModeType::RiftDungeon || mode == AreaModeType::SpecialDungeon;
}

/// What is added next needs a screen below it.
void CloseUnlessAlone(const std::string& screen) {
    if (SSSceneManager::GetScreenCount() > 1) SSSceneManager::CheckSceneClose(screen);
}

void GotoStage(int stageID) {
    auto stage = RowOf<DataStage_StageBase>(stageID);
    auto area = AreaOfStage(stage);
    // A stage without an area leads nowhere, though `Go` has closed the popups by then.
    if (!area) return;
    AreaModeType mode = area->eAreaModeType;
    if (!IsOpenedLikeARift(mode)) return ZiVuriScreen02::GotoStage(stageID);
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    CloseUnlessAlone("ZiVuriPopup_HeroBook");
    NetworkManager::MoveShortcut("ZiVuriScreen_RiftDungeon", _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX);
    // Both modes open the same screen above; the root index noted here tells them apart.
    choice.nAreaRootIndex = mode == AreaModeType::RiftDungeon ? _tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX
                                                              : _tagDEFAULT::SPECIAL_DUNGEON_ROOT_INDEX;
    // The list opens with the dungeon of that stage; while that rift is closed, with the first one.
    choice.nRID = 0;
    choice.nStageIndex =
        Adventure::IsPassed(stage->excelData.prev_stage) ? stageID : area->excelData.start_stage;
}

}  // namespace

TakeShowData::TakeShowData(int take_id, int take_param) : location_id(take_id), location_param(take_param) {
    constexpr int FIRST_SUMMON = 20991, LAST_SUMMON = 20998, OF_ITEM_SUMMON = 21125, OF_ARENA = 21126,
                  OF_GUILD = 21148, OF_HOME = 22629, OF_ANCIENT_SHOP = 22630;
    auto describe = [this](int text, bool isOpen) {
        buttonText = GetMsg(text);
        buttonEnable = isOpen;
    };
    // The texts of the summons follow one another, so the parameter is simply added: 0 gives 20991
    // and 7 gives 20998. Outside of 0 to 7 the text stays empty and the button off, as with an
    // unknown `take_id`.
    if (take_id == SUMMON && take_param >= 0 && take_param <= LAST_SUMMON - FIRST_SUMMON)
        describe(FIRST_SUMMON + take_param, true);
    if (take_id == STAGE) DescribeStage();
    if (take_id == ITEM_SUMMON) describe(OF_ITEM_SUMMON, true);
    // Here the parameter is the stage that has to be cleared before the arena is open.
    if (take_id == ARENA) describe(OF_ARENA, IsStageCleared(take_param));
    if (take_id == GUILD) describe(OF_GUILD, UserData::sCharacterData->GuildSN > 0);
    if (take_id == HOME) describe(OF_HOME, true);
    if (take_id == ANCIENT_SHOP) describe(OF_ANCIENT_SHOP, true);
}

void TakeShowData::DescribeStage() {
    constexpr int AT_DIFFICULTY = 20645;
    // Set before the rows are looked up, so it holds even when there is no row to take a text
    // from.
    buttonEnable = IsStageCleared(location_param);
    auto stage = FindRowOf<DataStage_StageBase>(location_param);
    if (!stage) return;
    buttonText = stage->excelData.stagename;
    auto area = FindRowOf<DataStage_AreaBase>(stage->excelData.area);
    if (!area) return;

    // Only an explore stage is named with its difficulty. In other modes, or without a difficulty
    // row, the area's name goes in front of the stage's.
    auto difficulty = area->eAreaModeType == AreaModeType::Explore
                          ? FindRowOf<DataStage_Difficulty>(stage->excelData.difficulty)
                          : nullptr;
    buttonText = difficulty ? GetMsg(AT_DIFFICULTY, {buttonText, difficulty->excelData.difficulty_name})
                            : area->excelData.areaname + " " + buttonText;
    // For these dungeons the stage before the rift root decides, in place of the stage itself, and
    // that goes for special dungeons too.
    if (auto rifts = FindRowOf<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX);
        rifts && IsOpenedLikeARift(area->eAreaModeType))
        buttonEnable = IsStageCleared(rifts->excelData.prev_stage);
    if (const std::string& land = area->excelData.area_bg_img_prefab; !land.empty())
        area_bg_img = ResManager::GetResSprite(land);
}

void TakeShowData::Go() const {
    using namespace NetworkManager;
    constexpr int HERO_TAB = 0, ITEM_TAB = 1;
    // While leaving is refused nothing has been closed yet. The way is captured as a copy, so a
    // later call does not depend on this object still being there.
    if (!Doors::MayLeave(Leaving::COVERED, [way = *this] { way.Go(); })) return;
    SSSceneManager::CloseAllPopUp();
    CloseUnlessAlone("ZiVuriScreen_HeroList");
    switch (location_id) {
        case SUMMON:
            return MoveShortcut("ZiVuriScreen_Gacha", HERO_TAB);
        case ITEM_SUMMON:
            return MoveShortcut("ZiVuriScreen_Gacha", ITEM_TAB);
        case ARENA:
            return MoveShortcut("ZiVuriScreen_Arena_Lobby", 0);
        case GUILD:
            // The lobby is added here only when the request returns `false`; otherwise nothing
            // more is done at this point.
            if (!SendPacket_MyGuildInfo(false)) SSSceneManager::AddScreen("ZiVuriScreen_Guild_Lobby");
            return;
        case HOME:
            return SSSceneManager::Screen("ZiVuriScreen02");
        case ANCIENT_SHOP:
            return Open_ShopList(_tagSHOPTYPE::ANCIENTGOLD);
        // Takes more than `STAGE`: an id outside the enum is treated as a stage as well.
        default:
            return GotoStage(location_param);
    }
}
