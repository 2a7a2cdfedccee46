/*
 * Draws a hero's card from its HeroShowData and turns taps and holds into handler calls, messages
 * or detail popups. Setters and events mark the card as due, and OnLateUpdate or a tap has it
 * drawn. UpdateHeroData first settles which marks this kind of list shows, then fills the parts in
 * an order in which later steps override earlier ones. The touch code relies on that drawing,
 * because it reads whether the disabling overlay is visible.
 */
#include "menus/shared/cells/SlotHeroCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "data/main/heroes/DataMain_HeroMix.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/heroes/HeroActions.h"
#include "net/requests/hero/HeroRequests.h"
#include "state/Defaults.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/hero/HeroStore.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/HeroSpine.h"
#include "util/hero/HeroChecks.h"
#include "util/hero/SkillDesc.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

using SlotDispType = SlotHeroCard::SlotDispType;
ENUM_NAMES(SlotDispType, None, TypeA, TypeB, TypeC, TypeD, TypeE, TypeF);
ENUM_NAMES(eHeroList, None, HeroList, HeroLevel, HeroGrade, HeroDeck, HeroSkill, HeroBook, HeroLobby,
           HeroListNoDot, HeroStorage, HeroTrainning, HeroRune, HeroTowerDefense, HeroStorageMyList,
           HeroRiftList, HeroCostume, HeroListCostume, HeroProduction, HeroLatentList, HeroLabyrinthHeal);
COMPONENT(SlotHeroCard, Card)
FIELDS(isLongPress, isLongPress_SendPacket_HeroInfo, heroDispType, ItemListType, heroPanel, emptySlotBG,
       heroButton, heroName, heroLv, heroSkillDesc, heroGround, heroIcon, heroElenemt, heroClass, heroStar,
       heroLeaderSkill, markerImage, heroSpineBase, heroSummon, heroLeader, heroLock, cardNew, eventIcon,
       redDot, yellowDot, RareFX, SRareFX, SSRareFX)
FIELDS(heroSelect, heroCheck, heroAlarm, heroIncludeDeckIcon, heroDisableBG, heroDisableLock,
       heroDisableSelect, heroDeadBG, heroUnknownBG, heroExpSlider, heroDamageSlider, heroLevelUpFX,
       heroExpBoosterBG, cardCustom, TransferExp, heroRequestMissionDisableBG, heroExpAddText,
       heroFriendName);

namespace {

constexpr int FIRST_MONSTER_ID = 10000;
constexpr int HIDDEN_IN_BOOK = 2;

// At a grade whose MaxLv is 30, a player's hero of level 30 reads "MAX", or "Max30" with
// bMaxLevelDrawLevel, while a monster reads "Lv.30". A level or grade below 1 gives an empty text.
std::string LevelText(const HeroShowData& hero) {
    if (hero.Level < 1 || hero.StarGrade < 1) return {};
    auto grade = FindRowOf<DataMain_Grade>(hero.StarGrade);
    bool isMonster =
        hero.HeroID >= FIRST_MONSTER_ID ||
        (hero.heroBaseData && hero.heroBaseData->heroType != DataHero_HeroBase::eHeroType::Player);
    bool isHighest = !isMonster && grade && grade->excelData.MaxLv == hero.Level;
    return Format(!isHighest ? "Lv.{0}" : hero.bMaxLevelDrawLevel ? "Max{0}" : "MAX", hero.Level);
}

bool GoesIntoAMix(int heroID) {
    // Walks the whole table, so DrawBadges asks this last. A hero that appears as material only in
    // slots below 2 does not count.
    for (auto& row : DataMain_HeroMix::Instance()->GetResEnumerator())
        if (row.excelData.mix_material == heroID && row.excelData.slot_number >= 2) return true;
    return false;
}

/// The lists in which heroes are given away or used up.
bool WarnsOfMixes(eHeroList list) {
    using enum eHeroList;
    return list == HeroList || list == HeroLevel || list == HeroGrade || list == HeroSkill ||
           list == HeroProduction;
}

/// The lists of all heroes that there are, also of those that the player lacks.
bool IsCatalogue(eHeroList list) {
    return list == eHeroList::HeroBook || list == eHeroList::HeroLatentList;
}

Ptr<Sprite> GroundOf(int element) {
    constexpr const char* GROUNDS[] = {"CardPlain",  "CardWater", "CardFire",
                                       "CardNature", "CardLight", "CardDark"};
    // An element of 3 gives "CardNature"; 0 and values outside the table fall back to "CardPlain".
    return ResManager::GetResSprite(GROUNDS[element > 0 && element < std::ssize(GROUNDS) ? element : 0]);
}

/// One that only shows its hero leaves them to what it stands on.
bool TakesTaps(const SlotHeroCard& card) {
    return card.slotClickHandler || card.emptySlotClickHandler || card.isLongPress ||
           (card.heroButton && card.heroButton->click.HasBound());
}

}  // namespace

void SlotHeroCard::OnCreate() {
    if (!heroButton) return;
    // A button that already has a click bound keeps it and does not get OnClickSlotHero. The hold
    // is added in either case and checks isLongPress when it happens.
    if (!heroButton->click.HasBound()) heroButton->click.Add(this, &SlotHeroCard::OnClickSlotHero);
    heroButton->hold.Add(this, &SlotHeroCard::OnLongPressSlotHero);
}

void SlotHeroCard::OnEnable() {
    MarkDue();
    Listen(UtilEventManager::checkHeroReached, &SlotHeroCard::HandleEventManagerCheckHeroReached);
}

void SlotHeroCard::OnLateUpdate() {
    // Repeated each frame, because handlers and isLongPress can be set after the card was created.
    SetUI_Enable(heroButton, TakesTaps(*this));
    // The record has no need to know its card: setting isUpdateSlot is enough, and it is noticed
    // here.
    if (heroShowData && heroShowData->isUpdateSlot && heroShowData->HeroID > 0) MarkDue();
    DrawIfDue();
}

void SlotHeroCard::SetCardData(Ptr<HeroShowData> data, bool ischeckshow) {
    heroShowData = std::move(data);
    // With ischeckshow the record points back to this card; without it, slotHeroCard stays as it
    // was, which suits a record that another card shows as well.
    if (heroShowData && ischeckshow) heroShowData->slotHeroCard = this;
    MarkDue();
}

void SlotHeroCard::SetHero(const Ptr<HeroData>& hero) {
    SetCardData(hero ? New<HeroShowData>(hero) : nullptr);
}

void SlotHeroCard::HandleEventManagerCheckHeroReached(int id, const List&) {
    // The event reaches all listening cards, so those with another hero drop out here. Ids below 1
    // are ignored, as they would match records without an HSN.
    if (id < 1 || !heroShowData || heroShowData->HSN != id) return;
    // If the store no longer has the hero, the record keeps its values and the card is still
    // marked for drawing.
    if (auto hero = UserData::dHeroDatas->GetData(id)) heroShowData->SetShowData(hero);
    MarkDue();
}

// Drawing

SlotHeroCard::Marks SlotHeroCard::MarksOf() const {
    if (!heroShowData->heroBaseData) return {};
    // An explicit heroDispType decides alone. Only with None does the kind of list choose the
    // marks, below the switch.
    switch (heroDispType) {
        case SlotDispType::TypeA:
            return {};
        case SlotDispType::TypeB:
            return {.level = true, .lock = true, .defender = true, .isNew = true, .dots = true};
        case SlotDispType::TypeC:
            return {.level = true, .lock = true, .defender = true, .isNew = true};
        case SlotDispType::TypeD:
            return {.level = true, .leaderSkill = true};
        case SlotDispType::TypeE:
            return {.level = true, .defender = true};
        case SlotDispType::TypeF:
            return {.isNew = true};
        case SlotDispType::None:
            break;
    }
    bool isMaterial = ItemListType == eHeroList::HeroGrade;
    return {.level = ItemListType != eHeroList::HeroLobby,
            .lock = isMaterial,
            .defender = isMaterial,
            .leaderSkill = ItemListType == eHeroList::HeroDeck};
}

void SlotHeroCard::UpdateHeroData() {
    if (heroShowData) {
        if (!heroShowData->isFindBaseData) heroShowData->FindBaseData();
        // Cleared before the handlers and drawing steps run, so a request made during them leads
        // to another drawing.
        heroShowData->isUpdateSlot = false;
    }
    // A function rather than a stored bool: updateCardCustomHandler may change the card's data,
    // and the answer is needed again after it.
    auto hasHero = [this] { return heroShowData && heroShowData->HeroID != 0; };
    SetUI_ActiveSelf(heroPanel, hasHero());
    SetUI_ActiveSelf(emptySlotBG, !hasHero());
    // Runs for empty cards too, whereas updateCardAfterHandler is reached only with a hero and has
    // the last word over the finished parts.
    if (updateCardCustomHandler) updateCardCustomHandler(*this);
    if (!hasHero()) return;

    Marks marks = MarksOf();
    DrawLook(marks);
    DrawBadges(marks);
    DrawState(marks);
    DrawPortrait();
    DrawExp();
    DrawLeaderSkill(marks.leaderSkill);
    // Has to follow DrawBadges and DrawState, since it overrides the heroLock and heroDisableBG
    // that they set.
    DrawWounds();
    if (const HeroShowData& hero = *heroShowData; heroSkillDesc) {
        // The record's own text wins over the generated one. It is also used, even when empty, if
        // there is no skill row to describe.
        bool isOwnText = !hero.strSkillDesc.empty() || !hero.heroSkillLevelBase;
        heroSkillDesc->SetText(isOwnText ? hero.strSkillDesc
                                         : ShowInfo_SkillDesc(hero.heroSkillLevelBase, true, false, false));
    }
    if (updateCardAfterHandler) updateCardAfterHandler(*this);
}

void SlotHeroCard::DrawLook(const Marks& marks) {
    const HeroShowData& hero = *heroShowData;
    bool isKnown = static_cast<bool>(hero.heroBaseData);
    bool isRaidBoss = hero.isBossRaidEnemy && hero.eAreaModeType == AreaModeType::BossRaidDungeon;
    for (Element part : {Element(heroName), Element(heroIcon), Element(heroElenemt)})
        SetUI_ActiveSelf(part, isKnown);
    for (Element part : {Element(heroStar), Element(heroClass)})
        SetUI_ActiveSelf(part, isKnown && !isRaidBoss);
    SetUI_ActiveSelf(heroLv, marks.level && !isRaidBoss);
    SetUI_ActiveSelf(heroUnknownBG, isKnown && hero.heroBaseData->excelData.book == HIDDEN_IN_BOOK);
    // Set before the return below, so a hero without base data still gets the plain ground while
    // its name, icon and marks are hidden.
    SetUI_ImageEnabled(heroGround, GroundOf(isKnown ? hero.heroBaseData->excelData.elenemt : 0));
    if (!isKnown) return;

    auto& row = hero.heroBaseData->excelData;
    SetUI_Text(heroName, row.name);
    SetUI_Text(heroLv, LevelText(hero));
    SetUI_ImageEnabled(heroIcon, ResManager::GetResSprite(hero.GetHeroIcon()));
    SetUI_ImageSizeEnabled(heroStar, hero.GetStarGrade());
    ShowHeroKindMarks(heroElenemt, heroClass, row.id);
    // Follows ShowHeroKindMarks so that a raid boss ends up with its own element picture.
    if (isRaidBoss)
        SetUI_ImageEnabled(heroElenemt, ResManager::GetResSprite(Format("i_pro_{0}", row.elenemt)));
}

void SlotHeroCard::DrawBadges(const Marks& marks) {
    const HeroShowData& hero = *heroShowData;
    // The cheap conditions come first, which spares most cards the walk through the mix table.
    SetUI_ActiveSelf(heroSummon, heroSummon && marks.dots && WarnsOfMixes(ItemListType) &&
                                     IsStageCleared(_tagDEFAULT::OPEN_HERO_MIX) && GoesIntoAMix(hero.HeroID));
    SetUI_ActiveSelf(cardNew, marks.isNew && hero.isNewItem);
    SetUI_ActiveSelf(eventIcon, hero.isEventIcon);

    constexpr const char* MARKERS[] = {"costume_hot", "costume_new", "costume_event"};
    // markerValue counts from 1: a value of 2 picks "costume_new", while 0 or 4 shows no marker.
    bool hasMarker = hero.markerValue >= 1 && hero.markerValue <= std::ssize(MARKERS);
    SetUI_ActiveSelf(markerImage, hasMarker);
    if (hasMarker)
        SetUI_ImageSizeEnabled(markerImage, ResManager::GetResSprite(MARKERS[hero.markerValue - 1]));

    // A rarity of 0 switches all three effects off, which also clears them when a card is reused.
    // Grades 3 and 4 have one each, and 5 and above share the last.
    int rarity = hero.isRareFX && hero.heroBaseData ? hero.heroBaseData->excelData.stargrade : 0;
    SetUI_ActiveSelf(RareFX, rarity == 3);
    SetUI_ActiveSelf(SRareFX, rarity == 4);
    SetUI_ActiveSelf(SSRareFX, rarity >= 5);

    bool isForTeam = ItemListType == eHeroList::HeroDeck;
    // The test for an HSN above 0 keeps a hero without one from matching a DefenderHero of 0.
    bool isDefender =
        marks.defender && !isForTeam && hero.HSN > 0 && hero.HSN == UserData::sCharacterData->DefenderHero;
    SetUI_ActiveSelf(heroLeader, isDefender);
    // The defender's mark takes precedence: a locked hero that is also shown as the defender gets
    // no lock.
    SetUI_ActiveSelf(heroLock, marks.lock && !isForTeam && hero.Lock == 1 && !isDefender);
}

/// Why the hero cannot go into the storage; only the list that sends heroes there asks.
int SlotHeroCard::StorageConflict(bool countsMissions) const {
    bool asks = heroShowData && ItemListType == eHeroList::HeroStorageMyList;
    return asks ? IsDeckHero(heroShowData, countsMissions) : DeckConflict::NONE;
}

void SlotHeroCard::DrawState(const Marks& marks) {
    HeroShowData& hero = *heroShowData;
    bool isDisabled = Asks(checkDisableHandler);
    // The states exclude one another in this order: a hero disabled by its handler is neither
    // chosen nor alarmed, and a chosen one is not shown as being in the deck.
    bool isChosen = !isDisabled && Asks(slotChoiceHandler);
    bool isAlarmed = !isDisabled && Asks(slotAlarmHandler);
    bool isInDeck = !isChosen && Asks(slotIncludeDeckHandler);

    // This writes into the record, not just onto the card, so the dot outlasts this drawing until
    // something clears it, as the next step does for disabled heroes and those in the deck.
    if (isChosen && ItemListType == eHeroList::HeroGrade)
        hero.isYellowDot |= hero.isHighGradeHero(false, false);
    if (isDisabled || isInDeck) hero.isYellowDot = false;
    SetUI_ActiveSelf(redDot, marks.dots && hero.isRedDot);
    SetUI_ActiveSelf(yellowDot, marks.dots && hero.isYellowDot);

    SetUI_ActiveSelf(heroCheck, isChosen);
    SetUI_ActiveSelf(heroAlarm, isAlarmed);
    SetUI_ActiveSelf(heroSelect, isChosen || isAlarmed);
    SetUI_ActiveSelf(heroIncludeDeckIcon, isInDeck);

    bool isNeeded = StorageConflict(false) > 0, isAway = hero.RequestMissionStatus > 0;
    // Added only now, so a storage conflict darkens the card without having suppressed its choice,
    // alarm or yellow dot above.
    isDisabled |= isNeeded;
    SetUI_ActiveSelf(heroDisableLock,
                     isNeeded || (ItemListType == eHeroList::HeroList && hero.isPassDisable && !isAway));
    // Asks the choice handler again, because isChosen is already false for a hero that
    // checkDisableHandler disabled.
    SetUI_ActiveSelf(heroDisableSelect, hero.useDisableSelectImg && isDisabled && Asks(slotChoiceHandler));
    // More than decoration: OnClickSlotHero refuses taps while this overlay is visible, so a new
    // condition here also changes what can be tapped.
    SetUI_ActiveSelf(heroDisableBG, isInDeck || isDisabled || (isUseRequestMissionLock && isAway));
    SetUI_ActiveSelf(heroRequestMissionDisableBG, isUseRequestMissionLock && isAway);
}

void SlotHeroCard::DrawPortrait() {
    if (!heroSpineBase) return;
    auto& row = heroShowData->heroBaseData;
    std::string portrait = row ? heroShowData->GetHeroSpine() + "/" + row->excelData.Heroillust : "";
    // The spine is fetched again only when its path changes. Without a row the key is empty and
    // the call still goes through, with no hero.
    if (std::exchange(m_portrait, portrait) == portrait && row) return;  // a living one would begin anew
    FindHeroSpine(heroSpineBase, row ? Ptr<HeroData>(heroShowData) : nullptr);
}

void SlotHeroCard::DrawExp() {
    const HeroShowData& hero = *heroShowData;
    bool isShown = heroExpSlider && (hero.Exp > 0 || hero.bDrawExpGague);
    SetUI_ActiveSelf(heroExpSlider, isShown);
    if (!isShown) return;
    auto grade = FindRowOf<DataMain_Grade>(hero.StarGrade);
    // At the grade's highest level the bar is full, and the experience table is not consulted.
    if (grade && hero.Level >= grade->excelData.MaxLv) return heroExpSlider->SetValue(1);
    auto level = FindRowOf<DataMain_HeroExp>(hero.Level);
    // StarGrade indexes listGrade, so it is checked first. If there is no entry, the slider keeps
    // its former value.
    if (!level || hero.StarGrade < 0 || hero.StarGrade >= std::ssize(level->listGrade)) return;
    auto [needed, reached] = level->listGrade[hero.StarGrade];
    // `reached` is subtracted because Exp is a running total: with 1050 Exp, 1000 reached and 200
    // needed the bar stands at 0.25. A need of 0 gives an empty bar instead of a division by zero.
    heroExpSlider->SetValue(needed > 0 ? static_cast<float>(hero.Exp - reached) / static_cast<float>(needed)
                                       : 0);
}

void SlotHeroCard::DrawLeaderSkill(bool isWanted) {
    // The skills are looked up only if the marks want them and the card has a place for them.
    auto skills = isWanted && heroLeaderSkill ? LeaderSkillsOf(*heroShowData, heroShowData->eAreaModeType)
                                              : LeaderSkills{};
    // Without a slotLeaderHandler the icon shows whenever there is a skill; with one, the handler
    // must agree as well.
    SetUI_ActiveSelf(heroLeaderSkill, !skills.empty() && (!slotLeaderHandler || Asks(slotLeaderHandler)));
    if (!skills.empty())
        SetUI_ImageEnabled(heroLeaderSkill, ResManager::GetResSprite(skills[0]->excelData.icon));
}

void SlotHeroCard::DrawWounds() {
    auto& inWar = heroShowData->guildPvpHeroData;
    // In a guild war the remaining health decides and the handler is not asked. nRemainHP counts
    // as a percentage: 35 left gives a damage of 65, and below 1 the hero is dead and the damage
    // bar is hidden.
    bool isDead = inWar ? inWar->nRemainHP < 1 : Asks(slotDeadHerorHandler);
    int damage = inWar && !isDead ? 100 - inWar->nRemainHP : 0;
    SetUI_ActiveSelf(heroDeadBG, isDead);
    SetUI_Slider(heroDamageSlider, static_cast<float>(damage));
    SetUI_ActiveSelf(heroDamageSlider, damage > 0);
    // Touches the overlay only when a death was found in the war or a handler judges deaths;
    // otherwise the result of DrawState stands.
    if (inWar ? isDead : static_cast<bool>(slotDeadHerorHandler)) SetUI_ActiveSelf(heroDisableBG, isDead);
    if (inWar && isDead) SetUI_ActiveSelf(heroLock, true);
}

// Touches

void SlotHeroCard::ShowDeckHeroToastMsg(int nError) {
    constexpr int IS_DEFENDER = 21383, IS_ON_MISSION = 21518, WAS_IN_RAID = 93608, IS_TOO_LOW = 93643,
                  DEFENDS_ARENA = 20793, DEFENDS_GUILD = 22199;
    constexpr int ARENA_DEFENCE = 60001, GUILD_WAR_DEFENCE = 70001;
    auto say = [](const std::string& text) { UIToastMsg::ShowAtAnySpeed(text); };
    // Codes without a case, a conflict of NONE among them, show no message, so callers can pass on
    // whatever IsDeckHero returned.
    switch (nError) {
        case DeckConflict::DEFENDER:
            return say(GetMsg(IS_DEFENDER));
        case DeckConflict::ON_MISSION:
            return say(GetMsg(IS_ON_MISSION));
        case DeckConflict::USED_IN_BOSS_RAID:
            return say(GetMsg(WAS_IN_RAID));
        case DeckConflict::TOO_LOW_FOR_BOSS_RAID:
            return say(GetMsg(IS_TOO_LOW, {ToInt(DataRaid_RaidBoss_Config::Instance()->GetResource(
                                              "hero_select_condition", 0))}));
        case ARENA_DEFENCE:
            return say(GetMsg(DEFENDS_ARENA));
        case GUILD_WAR_DEFENCE:
            return say(GetMsg(DEFENDS_GUILD));
    }
}

void SlotHeroCard::OnClickSlotHero() {
    // Brings the overlay up to date first, because the refusal below depends on whether it is
    // visible.
    DrawIfDue();
    Ptr<HeroShowData> hero = heroShowData;  // a handler may take it from the card
    if (hero && isUseRequestMissionLock && hero->RequestMissionStatus > 0)
        return ShowDeckHeroToastMsg(DeckConflict::ON_MISSION);
    // Comes before the overlay test, so in the storage list the reason is told even to a hero with
    // isPassDisable.
    if (int conflict = StorageConflict(isUseRequestMissionLock)) return ShowDeckHeroToastMsg(conflict);

    // The refusal follows what the player sees. isPassDisable lets a darkened hero through, and
    // catalogues let theirs through in the next condition.
    bool isRefused = hero && hero->HeroID > 0 && GetUI_ActiveSelf(heroDisableBG) && !hero->isPassDisable;
    if (isRefused && !IsCatalogue(ItemListType)) {
        bool explains = ItemListType == eHeroList::HeroDeck || ItemListType == eHeroList::HeroList;
        int conflict = IsDeckHero(hero, isUseRequestMissionLock);
        // Who is barred from the raid looks like one whose kind is in the team.
        bool isBarred =
            conflict == DeckConflict::USED_IN_BOSS_RAID || conflict == DeckConflict::TOO_LOW_FOR_BOSS_RAID;
        // A hero that is merely in the team already is refused silently, as its card shows why.
        // One barred from the raid gets the message even then, though not during a tutorial.
        if (explains && (isBarred || !Asks(slotIncludeDeckHandler)) && !TutorialGate::IsShowTutorial())
            ShowDeckHeroToastMsg(conflict);
        return;
    }
    // Marked before the handler runs, since the tap may change what the card's handlers answer.
    MarkDue();
    // Copies of the handlers: a list gives its cards new ones when it is drawn anew.
    if (hero && slotClickHandler)
        HeroClickHandler{slotClickHandler}(hero);
    else if (emptySlotClickHandler)
        SlotHeroCardHandler{emptySlotClickHandler}(*this);
}

void SlotHeroCard::OnLongPressSlotHero() {
    Ptr<HeroShowData> hero = heroShowData;
    // The opt-in isLongPress is tested here because the hold is bound for every card with a
    // button. Catalogues do not react to it.
    if (!isLongPress || !hero || !hero->heroBaseData || IsCatalogue(ItemListType)) return;
    if (StorageConflict(false) > 0 || TutorialGate::IsShowTutorial()) return;

    // Tower heroes have a popup of their own and must be sorted out before the test for another
    // player's hero.
    if (hero->typeHeroTower > 0) return SSSceneManager::PopUp("ZiVuriPopup_Guild_TowerInfo", List{hero});
    // Another player's hero is requested from the server by owner and HSN. The player's own, and
    // those without an HSN or owner, are shown directly from the record.
    if (isLongPress_SendPacket_HeroInfo && hero->HSN > 0 && hero->UserCSN > 0 &&
        hero->UserCSN != UserData::CSN)
        return NetworkManager::SendPacket_HeroInfo(hero->UserCSN, hero->HSN);
    ShowHeroOrBookDetail(hero);
}
