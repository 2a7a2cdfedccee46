/*
 * Answers what players think of a kind of hero, with rune statistics and comments built on demand
 * from dice seeded with the hero's id, while the account stores just the player's own comments,
 * likes and reports. OthersCommentsOn makes the other players' list; CommentsOn adds the player's
 * comment and filters by language. A like or report is checked against that same list, built anew,
 * and then noted by serial, so that a like shows in the count the next time the list is made. Each
 * new day adds likes to what the player has written.
 */
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "engine/base/Describe.h"
#include "engine/base/Utf.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "net/wire/OutPacket.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Words.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Account.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Datas.h"
#include "state/account/SystemLanguage.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStatsData.h"

// What all players make of a kind of hero: the runes that they give it, and their comments.

namespace {

using HeroComment = HeroStatsMessageData;

// Hero 123 has the serials 12300, 12301 and so on. A list of more than 100 comments would run into
// the serials of hero 124.
constexpr int COMMENTS_OF_A_HERO = 100;  // the others' serials begin at its id times this
// Stays clear of the others' serials as long as hero ids are below 10,000,000, because 10,000,000
// * 100 is where the player's own begin.
constexpr int FIRST_OWN_COMMENT = 1'000'000'000;

using HeroClass = DataHero_HeroBase::eHeroClassType;

/// Most speak the reader's language, some the other of the two.
constexpr struct Opinion {
    const char *english, *korean;
    HeroClass about = HeroClass::NONE;  // any
    bool isForeign = false;
    // Must equal what the hero is: a fairy gets these opinions alone, and no other hero gets one
    // of them.
    bool isOnFairies = false;  // who never awaken, and wear no runes
} OPINIONS[] = {
    {"Carried me through the whole first act. Give speed before anything else: who acts first decides the "
     "round, and a healer behind does the rest.",
     "초반 모험은 이 영웅 하나로 다 깼습니다. 룬은 무조건 속도부터! 먼저 움직이는 쪽이 판을 잡고, 뒤에 "
     "치유사만 세워 두면 나머지는 알아서 됩니다."},
    {"Wait for the awakening before you judge. It changes everything.",
     "평가는 각성 후에 하세요. 완전히 달라집니다."},
    {"A different hero once awakened. Speed runes!", "각성하고 나면 완전히 다른 영웅이 됩니다. 속도 룬 추천!",
     HeroClass::NONE, true},
    {"I fed three of these to others before I read the skills. Learn from me.",
     "스킬도 안 읽어 보고 셋이나 재료로 썼습니다. 저처럼 되지 마세요."},
    {"Such a help in the first adventures.", "초반 모험에서 정말 큰 도움이 됐어요.", HeroClass::NONE, true},
    {"Not the strongest, but the one I would not trade.", "최강은 아니어도 절대 안 바꿀 영웅이에요."},
    {"Put it in front and forget about it. It will still be there.",
     "앞에 세워 두고 잊으세요. 그래도 멀쩡히 서 있습니다.", HeroClass::Guardian},
    {"Defence runes first. Attacking is somebody else's job.",
     "방어력 룬부터 맞추세요. 공격은 다른 영웅 몫입니다.", HeroClass::Guardian},
    {"Fine in the tower, too slow for the arena.", "탑에서는 쓸 만한데 투기장에서는 너무 느려요.",
     HeroClass::Guardian},
    {"Walk around their front row, and strike what stands behind it.", "앞줄은 돌아가고 뒷줄부터 치세요.",
     HeroClass::Fighter},
    {"Falls first if you let it run ahead. Keep a healer near.",
     "혼자 앞서가면 먼저 쓰러져요. 치유형을 붙여 주세요.", HeroClass::Fighter},
    {"With critical runes one blow settles the round.", "치명타 룬만 갖추면 한 방에 판이 끝납니다.",
     HeroClass::Fighter},
    {"Keep three fields away, and it never gets a scratch.", "세 칸만 떨어져 있으면 다칠 일이 없어요.",
     HeroClass::Archer},
    {"Keep out of the front row until the runes are at +12.", "룬 +12 찍기 전에는 앞줄에 세우지 마세요.",
     HeroClass::Archer},
    {"Shoot the healer first. Always the healer.", "치유형부터 쏘세요. 무조건 치유형부터.",
     HeroClass::Archer},
    {"Let them crowd together. Then one spell is enough.",
     "적이 뭉칠 때까지 기다리세요. 주문 한 번이면 끝납니다.", HeroClass::Wizard},
    {"Breaks like glass, burns like nothing else.", "유리 몸이지만 화력은 진짜예요.", HeroClass::Wizard},
    {"Give accuracy. What use is a debuff that does not stick?",
     "효과 적중부터 챙기세요. 안 걸리는 약화 효과가 무슨 소용이에요?", HeroClass::Wizard},
    {"No team of mine leaves home without one.", "치유형 없이는 아예 출발을 안 합니다.", HeroClass::Priest},
    {"Speed, speed, speed. Help that comes late is no help.",
     "속도, 속도, 또 속도! 늦은 치유는 소용이 없어요.", HeroClass::Priest},
    {"Hide it in the corner. They will come for it.", "구석에 잘 숨겨 두세요. 적이 제일 먼저 노립니다.",
     HeroClass::Priest},
    {"Keep her until the hero you love needs her. She is gone after one lesson.",
     "아끼는 영웅이 필요로 할 때까지 간직하세요. 한 번 쓰면 떠납니다.", HeroClass::NONE, false, true},
    {"Do not waste her on the first one who asks.", "아무에게나 먹이지 마세요. 나중에 후회합니다.",
     HeroClass::NONE, false, true},
    {"I sold one by mistake, and still think of her.", "실수로 하나 팔았는데 아직도 생각나요.",
     HeroClass::NONE, false, true},
};

struct HeroComments : Record {
    OrderedMap<int, Ptr<HeroComment>> own;  // by kind of hero
    // Counts replaced comments too, unlike the size of the map above, so that no serial is given
    // out twice.
    int written = 0;
    // Serials of the others' comments. The lists are independent: one comment may be in both, but
    // once in each.
    std::vector<int> liked, reported;
};
DESCRIBE(HeroComments, own, written, liked, reported)

std::vector<Ptr<HeroComment>> OthersCommentsOn(const Account& player, int heroID) {
    // An upper limit. A Guardian has nine fitting opinions, six general and three for its class,
    // and shows seven of them; a fairy has three in all.
    constexpr int MOST_COMMENTS = 7;
    auto kind = FindRowOf<DataHero_HeroBase>(heroID);
    // A hero without a row counts as no fairy and is left with the general opinions.
    bool isFairy = kind && FairyOf(kind) != Fairy::NONE;
    std::vector<const Opinion*> fitting;
    for (auto& opinion : OPINIONS)
        if (opinion.isOnFairies == isFairy &&
            (opinion.about == HeroClass::NONE || (kind && opinion.about == kind->heroClassType)))
            fitting.push_back(&opinion);

    // The seed is the hero's id alone, so nothing about the player changes the draws. Adding or
    // moving a draw below changes the authors, ages and likes of the whole list.
    Chance dice(heroID);
    std::vector<Ptr<HeroComment>> comments;
    size_t writer = dice.Below(static_cast<int>(OtherPlayers().size()));
    for (int place = 0; place < MOST_COMMENTS && !fitting.empty(); ++place) {
        const Opinion& opinion = *dice.OneOf(fitting);
        // The reference stays valid, since it points into OPINIONS and not into this vector.
        // Erasing keeps an opinion from being drawn twice for one hero.
        std::erase(fitting, &opinion);
        // Steps of seven spread the authors over the list. With 100 players and a start at 95 they
        // are 2, 9, 16 and so on; with more than 42 players, seven comments have seven different
        // authors.
        const OtherPlayer& author = OtherPlayers()[(writer += 7) % OtherPlayers().size()];
        HeroComment& comment = *comments.emplace_back(New<HeroComment>());
        comment.nSN = heroID * COMMENTS_OF_A_HERO + place;
        comment.nCSN = author.CSN;
        comment.sName = author.name;
        comment.nAccountLevel = author.level;
        // Unequal means Korean: a Korean reader gets a foreign opinion in English, and an English
        // reader gets it in Korean.
        bool isKorean = ReadsKorean(player) != opinion.isForeign;
        comment.nLanguageCode = isKorean ? SystemLanguage::Korean : SystemLanguage::English;
        comment.sContents = isKorean ? opinion.korean : opinion.english;
        // The age is drawn, not the date, so a comment that is 12 days old today is still 12 days
        // old tomorrow. Cutting off the time of day keeps the stamp steady between two calls on
        // the same day.
        comment.tWriteTime = Now() - Now() % A_DAY - dice.Between(1, 60) * A_DAY;
        // The first two places have 30 to 49 likes and the rest 0 to 19, so the marked comments
        // below also lead in likes.
        comment.nLikeCount = dice.Below(20) + (place < 2 ? 30 : 0);
        // Adds the player's own like, which is at most one because a second is refused.
        comment.nLikeCount +=
            static_cast<int>(std::ranges::count(player.Part<HeroComments>().liked, comment.nSN));
        comment.nAdminChoice = place == 0;
        comment.eMessageType = place == 0   ? _tagHeroStatsMessageType::ADMIN_CHOICE
                               : place == 1 ? _tagHeroStatsMessageType::BEST
                                            : _tagHeroStatsMessageType::NEW;
    }
    return comments;
}

Ptr<HeroStatsMessageDatas> CommentsOn(const Account& player, int heroID, int language) {
    auto list = New<HeroStatsMessageDatas>();
    list->nLanguage = language;
    auto comments = OthersCommentsOn(player, heroID);
    // The player's comment comes after the others and passes through the same language filter.
    if (auto own = DataAt(player.Part<HeroComments>().own, heroID)) comments.push_back(own);
    for (auto& comment : comments)
        if (language == HeroStatsMessageDatas::ALL_LANGUAGES || language == comment->nLanguageCode)
            list->SetData(comment);
    return list;
}

/// Each of the others has chosen a set, and a main option for the slots that have a choice.
void WriteRuneHabits(OutPacket& reply, int heroID) {
    constexpr int ADVANCED_PLAYERS = 15;
    constexpr struct {
        int slot;
        std::array<int, 3> options;
    } MAIN_OPTIONS[] = {{2, {520, 540, 570}}, {4, {520, 590, 600}}, {6, {540, 560, 610}}};
    // Seeded like the comments, so a hero keeps its habits from one request to the next.
    Chance dice(heroID);
    std::vector<int> liking;  // the first are the favourites
    // Inserting each set at a random place shuffles them. With three sets in the list the place is
    // 0 to 3, and 3 is the end.
    for (auto& set : DataItem_Item_SetData::Instance()->GetResEnumerator())
        liking.insert(liking.begin() + dice.Below(static_cast<int>(liking.size()) + 1),
                      set.excelData.set_index);

    // Expects a hero that has a row; the caller has already turned the others away.
    int players = FairyOf(FindRowOf<DataHero_HeroBase>(heroID)) == Fairy::NONE
                      ? static_cast<int>(OtherPlayers().size())
                      : 0;  // she wears none
    HeroRecommendRuneStatsDatas sets;
    HeroRecommendRuneStatsMainOpDatas options;
    sets.nTopRankTotalCount = options.nTopRankTotalCount = players;
    sets.nTopRankTotalHighCount = options.nTopRankTotalHighCount = std::min(players, ADVANCED_PLAYERS);
    for (int place = 0; place < players; ++place) {
        // The inner draw limits the outer one, which favours the front of the list. With ten sets
        // the first is chosen about 29 times in 100 and the last once in 100.
        int set = liking[dice.Below(1 + dice.Below(static_cast<int>(liking.size())))];
        auto& use = sets.Datas[set];
        // A set gets its entry when it is first chosen, so sets that nobody wears are absent.
        if (!use) use = New<HeroRecommendRuneStatsData>();
        use->nRuneType = set;
        ++use->nCount;
        // The comparison adds one or nothing: places 0 to 14 count as advanced players.
        use->nHighCount += place < ADVANCED_PLAYERS;
    }
    for (auto& choice : MAIN_OPTIONS) {
        if (players == 0) break;
        auto& use = *options.Datas.emplace_back(New<HeroRecommendRuneStatsMainOpData>());
        use.nRuneSlot = choice.slot;
        use.nMainOpIndex = dice.OneOf(choice.options);
        // One option is drawn for each slot and credited to all the players, unlike the sets,
        // which are drawn player by player.
        use.nCount = players;
        use.nHighCount = ADVANCED_PLAYERS;
    }
    reply << sets << options;
}

}  // namespace

ANSWER(CI_Hero_Stats, PLAIN) {
    int heroID = request.Decode4(), language = request.Decode4();
    bool isKnown = static_cast<bool>(FindRowOf<DataHero_HeroBase>(heroID));
    reply << heroID << language << uint8_t{isKnown};
    // For an unknown hero the answer ends after the flag, with no statistics or comments.
    if (!isKnown) return;
    WriteRuneHabits(reply, heroID);
    // The comments go out twice: first those in the language asked for, then those in all
    // languages.
    reply << CommentsOn(player, heroID, language)
          << CommentsOn(player, heroID, HeroStatsMessageDatas::ALL_LANGUAGES);
}

ANSWER(CI_HeroStatsMessageInfo, PLAIN) {
    int heroID = request.Decode4();
    auto own = DataAt(player.Part<HeroComments>().own, heroID);
    reply << (own ? own : New<HeroComment>()) << heroID;
}

ANSWER(CI_Hero_Stats_Message_Write, RESULT) {
    constexpr int LONGEST_COMMENT = 250, NEVER_OWNED = 20743;
    auto comment = New<HeroComment>();
    int heroID = request.Decode4();
    comment->nLanguageCode = request.Decode4();
    request.DecodeStr();  // name and level: those of the account count
    request.Decode4();
    comment->sContents = request.DecodeStr();
    // Counted in UTF-16 units: a Hangul syllable is one, and a character beyond the basic plane is
    // two. Both checks come before the serial is taken, so a refused comment uses none up.
    Need(!comment->sContents.empty() && Utf16Length(comment->sContents) <= LONGEST_COMMENT);
    // The hero book decides, not the heroes that the player holds at the moment.
    Need(LoginState(player).dHeroBookDatas->GetData(heroID), NEVER_OWNED);

    auto& comments = player.Part<HeroComments>();
    comment->nSN = FIRST_OWN_COMMENT + comments.written++;
    comment->nCSN = Character(player).CSN;
    comment->sName = Character(player).Name;
    comment->nAccountLevel = LevelOf(player);
    comment->tWriteTime = Now();
    // One comment for each kind of hero: the new one takes the old one's place and starts as a
    // fresh record, without the old likes. The serial sent back tells which one went, or is 0 for
    // a first comment.
    auto replaced = std::exchange(comments.own[heroID], comment);
    reply << (replaced ? replaced->nSN : 0) << heroID << comment;
}

ANSWER(CI_HeroStatsMessageLike, RESULT) {
    int serial = request.Decode4(), heroID = request.Decode4(), appraisal = request.Decode4();
    bool isLike = appraisal == static_cast<int>(HeroMessageAppraisal::LIKE);
    bool isReport = appraisal == static_cast<int>(HeroMessageAppraisal::REPORT);
    // An appraisal that is neither also lands on the reports here, but the next check refuses it
    // before the list is touched.
    auto& done = isLike ? player.Part<HeroComments>().liked : player.Part<HeroComments>().reported;
    // Searches the others' comments only, so the player can't like or report their own.
    if (!(isLike || isReport) || !FirstWith(OthersCommentsOn(player, heroID), &HeroComment::nSN, serial))
        Refuse(Refusal::INVALID, {serial, appraisal});
    if (std::ranges::count(done, serial)) Refuse(Refusal::ALREADY_DONE, {serial, appraisal});
    done.push_back(serial);
    reply << serial << appraisal << heroID;
}

/// What the player has written finds its readers day by day.
ON(NEW_DAY, LikesOfOwnComments) {
    constexpr int MOST_IN_A_DAY = 4;
    for (auto& [heroID, comment] : player.Part<HeroComments>().own) {
        // Three comments bring 3 to 12 likes a day. The character's total rises by the same
        // amounts and keeps them when a comment is replaced.
        int likes = Dice(player).Between(1, MOST_IN_A_DAY);
        comment->nLikeCount += likes;
        Character(player).Like += likes;
    }
}
