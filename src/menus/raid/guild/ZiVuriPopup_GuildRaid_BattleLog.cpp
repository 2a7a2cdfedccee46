/*
 * Lists the raid fights that the guild store holds, one card for each. The popup sorts the fights
 * by key and hands them to the card list, which fills every card through SetCardData. A card finds
 * its boss in two steps, from the fight's boss index to the boss row and from there to the hero
 * row with icon and name.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "framework/time/UnScaledTime.h"
#include "menus/raid/RaidHeroScores.h"
#include "menus/shared/CardList.h"
#include "menus/shared/MenuScene.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/guild/GuildStore.h"
#include "ui/UIScreenSprite.h"

using namespace UtilFunction;

/// One member's fight: when, against which boss, and what each hero has scored.
class SlotGuildRaidBattleLogCard : public Component {
public:
    void SetCardData(const Ptr<GuildRaidResultData>& fight) {
        // Names are free text and the label understands marks such as color tags, so they are
        // escaped to appear as they were written.
        SetUI_Text(userName, EscapeMarks(fight->UserName));
        SetUI_Text(time, GetLastTimeStr(GetRemainTime(fight->nBattleTime)));
        SetUI_TextNumber(totalScore, fight->nDungeonScore);
        heroInfoList->Show(fight->heroScores);

        // Either lookup may fail. The card then shows no boss image and an empty name, which also
        // clears what a reused card showed before, while the score and the heroes stay visible.
        auto boss = FindRowOf<DataGuildbossraid_Guildbossraid_Boss>(fight->nInfoBossIndex);
        auto kind = boss ? RowOf<DataHero_HeroBase>(boss->excelData.heroid) : nullptr;
        SetUI_ImageEnabled(bossImage, kind ? ResManager::GetResSprite(kind->excelData.heroIcon) : nullptr);
        // `kind` can only be set when `boss` is, so testing `kind` alone is enough before the
        // level is read from `boss`.
        SetUI_Text(bossName, kind ? Format("<color=#ffe682>Lv.{0}</color> {1}", boss->excelData.level,
                                           kind->excelData.name)
                                  : "");
    }

protected:
    Ref<Label> userName, time, totalScore, bossName;
    Ref<Image> bossImage;
    Ref<RaidHeroScores> heroInfoList;
};

/// The guild's last fights in the raid, the newest first.
class ZiVuriPopup_GuildRaid_BattleLog : public MenuScene {
protected:
    void Draw() override {
        // The map is there for its order: `std::greater` puts the highest key first, so newest
        // first holds as long as later fights get higher keys.
        std::map<int, Ptr<GuildRaidResultData>, std::greater<>> byKey;
        for (auto& [key, fight] : UserData::dGuildRaidResultDatas->Datas) byKey[key] = fight;
        std::vector<Ptr<GuildRaidResultData>> fights;
        for (auto& [key, fight] : byKey) fights.push_back(fight);
        tabScroll->Show<SlotGuildRaidBattleLogCard>(fights, &SlotGuildRaidBattleLogCard::SetCardData);
    }

    Ref<CardList> tabScroll;
};

COMPONENT(SlotGuildRaidBattleLogCard, Component)
FIELDS(userName, time, totalScore, bossName, bossImage, heroInfoList) NEEDS(heroInfoList);
COMPONENT(ZiVuriPopup_GuildRaid_BattleLog, MenuScene) FIELDS(tabScroll) NEEDS(tabScroll);
