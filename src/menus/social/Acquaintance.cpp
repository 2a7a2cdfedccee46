/*
 * Small helpers for showing other players: whether their chat is blocked, their guild's name and
 * emblem, and a hero of theirs with its detail view.
 */
#include "menus/social/Acquaintance.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/social/GuildEmblem.h"
#include "state/UserData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroShowData.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

bool IsChatBlocked(int csn) {
    auto block = UserData::dChatUserBlockDatas->GetData(csn);
    // A record alone does not block; its state must be above 0.
    return block && block->nBlockState > 0;
}

void ShowGuildOfPlayer(const Ref<Label>& name, const Ref<Image>& emblem, int guildSN,
                       const std::string& guildName, int emblemType) {
    constexpr int NO_GUILD = 20235;
    // A guild number of 0 means no guild: the fixed text replaces the name and the emblem type
    // becomes 0, whatever was passed. Real names are escaped so that marks in them are not read as
    // formatting.
    SetUI_Text(name, guildSN != 0 ? EscapeMarks(guildName) : GetMsg(NO_GUILD));
    ShowSmallGuildEmblem(emblem, guildSN != 0 ? emblemType : 0);
}

Ptr<HeroShowData> HeroOnShow(const Ptr<HeroData>& hero) {
    // A missing hero or one without a positive HSN gives an empty pointer, which callers must
    // expect.
    if (!hero || hero->HSN < 1) return {};
    auto shown = New<HeroShowData>(hero);
    // Lock and mission status are cleared on the new display object, so the hero is shown without
    // either.
    shown->Lock = shown->RequestMissionStatus = 0;
    return shown;
}

void OnClickHeroHandler(const Ptr<HeroShowData>& showData) {
    ShowHeroDetail(showData, UnownedHero::BOOK);
}
