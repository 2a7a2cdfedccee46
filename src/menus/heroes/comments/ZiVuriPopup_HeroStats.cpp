/*
 * Shows how players equip one kind of hero and what they write about it. OnSet prepares the hero
 * and finds its statistics; Draw then hands them to the hero sheet, to the rune rankings and to
 * MakeList, which builds the comment cards. The chosen rank tab lives in ScreenChoices and the
 * language filter in g_SelectStageInfo, so both outlast the popup. Replies to a written comment or
 * a like lead back to a redraw.
 */
#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_SetData.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Format.h"
#include "engine/base/TolerantSort.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/heroes/comments/SlotUseHeroCommentCard.h"
#include "menus/shared/Cells.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Replies.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/ScreenChoices.h"
#include "state/account/SystemLanguage.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"
#include "ui/UIScreenSprite.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

/// The three sets of runes that a group of players gives a hero most often.
class HeroRuneRanking : public Component {
public:
    // Picks the counts of one group of players, sorts the sets by use and fills one panel for each
    // of the leading ones. It can be called again at any time, since panels without a set are
    // hidden.
    void Show(const HeroRecommendRuneStatsDatas& stats) {
        // A pointer to the counting field lets the same loop serve both groups; the total must
        // come from the same group, or the shares would be wrong.
        auto count =
            m_advanced ? &HeroRecommendRuneStatsData::nHighCount : &HeroRecommendRuneStatsData::nCount;
        int total = m_advanced ? stats.nTopRankTotalHighCount : stats.nTopRankTotalCount;
        std::vector<std::pair<int, int>> uses;  // how many, and of which set
        // Unused sets are dropped, and with a total of zero all are, so the division below never
        // meets a zero total.
        for (auto& [key, use] : stats.Datas)
            if (total > 0 && (*use).*count > 0) uses.emplace_back((*use).*count, use->nRuneType);
        // Pairs compare by count first and then by rune type, both downwards: (40, 3), (55, 1),
        // (40, 7) become (55, 1), (40, 7), (40, 3).
        std::ranges::sort(uses, std::greater());

        SetUI_ActiveSelf(RuneEmptyText, total < 1);
        // The number of panels limits the ranking. The icon, name and share lists need an entry
        // for each filled panel, as at() throws beyond their end.
        for (size_t row = 0; row < RankPanel.size(); ++row) {
            SetUI_ActiveSelf(RankPanel[row], row < uses.size());
            if (row >= uses.size()) continue;
            auto set = FindRowOf<DataItem_Item_SetData>(uses[row].second);
            // Both numbers are made floats before dividing, since whole numbers would give 0 for
            // any share below one: 30 of 120 gives 25.0%.
            float percentage = static_cast<float>(uses[row].first) / static_cast<float>(total) * 100;
            SetUI_ImageEnabled(RankRuneIcon.at(row),
                               set ? ResManager::GetResSprite(set->excelData.set_image) : nullptr);
            // A rune type without a row in the table keeps its place and share, but has neither
            // name nor icon.
            SetUI_Text(RankRuneText.at(row), set ? set->strRuneSetName : "");
            SetUI_Text(RankRunePecent.at(row), m_advanced ? "" : Format("{0:F1}%", percentage));
        }
    }

    bool m_advanced = false;  // of the very best, without shares
    std::vector<Ref<Object>> RankPanel;
    std::vector<Ref<Image>> RankRuneIcon;
    std::vector<Ref<Label>> RankRuneText, RankRunePecent;
    Ref<Object> RuneEmptyText;
};

COMPONENT(HeroRuneRanking, Component)
FIELDS(m_advanced, RankPanel, RankRuneIcon, RankRuneText, RankRunePecent, RuneEmptyText);

/// What all players make of a kind of hero: its runes, and their comments. Opened with a `HeroShowData`, by
/// `ShowHeroStatistics`.
class ZiVuriPopup_HeroStats : public MenuScene {
public:
    void OnCreate() override {
        MenuScene::OnCreate();
        // What the player writes or likes here shows only after the server has replied, because
        // the senders do not redraw by themselves.
        OnReply(this, {IC_HeroStatsMessageWrite, IC_HeroStatsMessageLike}, &MenuScene::Redraw);
    }

    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        // Grade and level are written to a new object, so the one that the caller passed keeps its
        // own.
        heroShowData = New<HeroShowData>(Param(data, 0, New<HeroShowData>()));
        // The star grade has to be set first, since the row that gives the highest level is looked
        // up by it.
        if (auto& kind = heroShowData->heroBaseData) heroShowData->StarGrade = kind->excelData.stargrade;
        if (auto grade = FindRowOf<DataMain_Grade>(heroShowData->StarGrade))
            heroShowData->Level = grade->excelData.MaxLv;
        // A negative rank means that none was chosen yet. The first opening then takes 1 for
        // players with more experience than the tuned limit, else 0; later openings keep the last
        // choice.
        if (ScreenChoices::curRuneRank < 0)
            ScreenChoices::curRuneRank =
                UserData::sCharacterData->PlayerExp > Tuning("c_user_rune_check_exp") ? 1 : 0;
        m_sHeroStatsData = UserData::dHeroStatsDatas->GetData(heroShowData->HeroID);
        // An empty object stands in for missing statistics, so the other methods can use the
        // pointer without a check.
        if (!m_sHeroStatsData) m_sHeroStatsData = New<HeroStatsData>();
    }

    void OnButtonRune() {
        constexpr int TOO_LITTLE_KNOWN = 20741;
        auto& sets = m_sHeroStatsData->mHeroRecommendRuneStatsDatas;
        // Without any set there is nothing to open, so the player gets a message instead.
        if (sets->Datas.Count() == 0) return Tell(GetMsg(TOO_LITTLE_KNOWN));
        int rank = ScreenChoices::curRuneRank;
        SSSceneManager::PopUp("ZiVuriPopup_RecommandHeroRune",
                              List{sets, m_sHeroStatsData->mHeroRecommendRuneStatsMainOpDatas, rank}, {},
                              Safe([this](SSController&) { Redraw(); }));
    }

    // Only remembers the tab; Draw and OnButtonRune read it from there.
    void OnRankTab(int rank) { ScreenChoices::curRuneRank = rank; }

    void OnButtonWrite() {
        constexpr int NEVER_OWNED = 20743;
        // The same test disables the button in Draw; here it also explains the refusal if a click
        // does arrive.
        if (!WasOwned()) return Tell(GetMsg(NEVER_OWNED));
        NetworkManager::SendPacket_HeroStatsMessageInfo(heroShowData->HeroID);
    }

    void OnButtonChangeLangague() {
        // MakeList reads this flag for both the label and the list, so flipping it and redrawing
        // is enough.
        g_SelectStageInfo->bSelectHeroStateMessageMyLangaue ^= true;
        Redraw();
    }

    Ref<HeroSheet> m_Sheet;
    Ref<UITabControl> m_RankTabs;
    std::vector<Ref<HeroRuneRanking>> RuneRankPanel;
    Ref<Button> ButtonRune, ButtonWrite;
    Ref<Label> LangaueText;
    Ref<Object> m_CommentListContent, MessageEmptyText;
    Ref<SlotUseHeroCommentCard> sSlotUseHeroCommentCard;

private:
    bool WasOwned() const {
        // Asks the hero book and not the list of heroes that the player holds at present.
        return static_cast<bool>(UserData::dHeroBookDatas->GetData(heroShowData->HeroID));
    }

    void Draw() override {
        constexpr int WRITE = 20751, CHANGE = 20752;
        // Without a hero, or with an ID of no known kind, nothing is drawn at all.
        if (!heroShowData || !heroShowData->heroBaseData) return;
        m_Sheet->Show(heroShowData);
        SetUI_ButtonInteractable(ButtonWrite, WasOwned());
        SetUI_ButtonText(
            ButtonWrite,
            GetMsg(g_SelectStageInfo->checkUseHeroMessageWrite(heroShowData->HeroID) ? CHANGE : WRITE));

        const HeroRecommendRuneStatsDatas& sets = *m_sHeroStatsData->mHeroRecommendRuneStatsDatas;
        for (auto& ranking : RuneRankPanel) ranking->Show(sets);
        // One group with data is enough to enable the button, even if the ranking on the open tab
        // is empty.
        SetUI_ButtonInteractable(ButtonRune, sets.nTopRankTotalCount > 0 || sets.nTopRankTotalHighCount > 0);
        m_RankTabs->OnSelectTab(ScreenChoices::curRuneRank);
        MakeList();
    }

    /// The operators' choice first, then the best, and among equals the newest.
    void MakeList() {
        constexpr int ALL_LANGUAGES = 20754;
        bool isOwnLanguage = g_SelectStageInfo->bSelectHeroStateMessageMyLangaue;
        std::string language = PlayerPrefManager::Setting_Language.Get();
        // The label names the filter in force, not the one that a click would switch to.
        SetUI_Text(LangaueText, isOwnLanguage ? language : GetMsg(ALL_LANGUAGES));

        std::vector<Ptr<HeroStatsMessageData>> comments;
        // Comments in all languages have a list under a key of their own, so nothing has to be
        // merged here.
        int key = isOwnLanguage ? LanguageCode(language) : HeroStatsMessageDatas::ALL_LANGUAGES;
        // A missing list leaves the comments empty and brings up MessageEmptyText. The hero's ID
        // is written into each shared comment, because the card sends it along with a like or
        // report.
        if (auto list = m_sHeroStatsData->mHeroStatsLanguageMessageDatas->GetData(key))
            for (auto& [serial, comment] : list->Datas)
                comments.emplace_back(comment)->nHeroID = heroShowData->HeroID;
        // Type decides before time, and larger values come first. With (type, time), the entries
        // (1, 900), (2, 100), (2, 300) become (2, 300), (2, 100), (1, 900).
        TolerantSort(comments, [](auto& a, auto& b) {
            return std::pair(a->eMessageType, a->tWriteTime) > std::pair(b->eMessageType, b->tWriteTime);
        });
        ShowCells(m_CommentListContent, sSlotUseHeroCommentCard, comments,
                  &SlotUseHeroCommentCard::SetCardData);
        SetUI_ActiveSelf(MessageEmptyText, comments.empty());
    }

    Ptr<HeroShowData> heroShowData;  // with the stars that it is born with, at their highest level
    Ptr<HeroStatsData> m_sHeroStatsData;
};

COMPONENT(ZiVuriPopup_HeroStats, MenuScene)
FIELDS(m_Sheet, m_RankTabs, RuneRankPanel, ButtonRune, ButtonWrite, LangaueText, m_CommentListContent,
       MessageEmptyText, sSlotUseHeroCommentCard)
HANDLERS(OnButtonRune, OnRankTab, OnButtonWrite, OnButtonChangeLangague)
NEEDS(m_Sheet, m_RankTabs, m_CommentListContent, sSlotUseHeroCommentCard);
