#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/UtilEventManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Card.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/ranking/RankingList.h"
#include "net/wire/PacketProtocol.h"
#include "tests/tours/ScreenCheck.h"
#include "tests/ui/UiTest.h"
#include "ui/choices/UITabControl.h"
#include "ui/popups/Ask.h"

using enum PacketProtocol::EINTERCLIENT;

class PiecesScene : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        OnReply(this, {IC_MailDelete, IC_MailWrite}, &PiecesScene::Hear);
        OnSuccess(this, IC_MailDelete, &MenuScene::Redraw);
    }
    void Hear(int nResult) { results.push_back(nResult); }
    void Draw() override { ++draws; }

    std::vector<int> results;
    int draws = 0;
};
COMPONENT(PiecesScene, MenuScene);

class NumberCard : public Card {
public:
    void SetNumber(int number) {
        m_number = number;
        MarkDue();
    }
    void Draw() override { GetObject().FindIn<Label>()->SetText(std::to_string(m_number)); }

private:
    int m_number = 0;
};
COMPONENT(NumberCard, Card);

namespace {

class SharedPieces : public UiTest {
protected:
    PiecesScene& Show(const std::string& inside) {
        SceneTexts::Add("scenes/Pieces",
                        {"Pieces.xml", "<scene name='Pieces' controller='PiecesScene' cache='true'>" +
                                           inside + "</scene>"});
        Screen("ScenesPage");
        PopUp("Pieces");
        return *Get<PiecesScene>("Pieces");
    }
    static std::string Cell(const std::string& name, const std::string& size) {
        return "<use kit='BlueButton' click='Redraw' name='" + name + "' size='" + size +
               "'><NumberCard/></use>";
    }
    static std::vector<int> Numbers(int count) {
        std::vector<int> numbers;
        for (int i = 0; i < count; ++i) numbers.push_back(100 + i);
        return numbers;
    }
    void Close() {
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
};

TEST_F(SharedPieces, RepliesReachASceneOnceAndOnlyWhileItIsShown) {
    PiecesScene& scene = Show("");
    Close();
    UtilEventManager::hitCheckPacketResponse(IC_MailDelete, 1);
    PopUp("Pieces");
    EXPECT_EQ(scene.draws, 2);
    UtilEventManager::hitCheckPacketResponse(IC_MailDelete, 2);
    UtilEventManager::hitCheckPacketResponse(IC_MailList, 3);
    Frames();
    EXPECT_EQ(scene.draws, 2);
    for (int i = 0; i < 2; ++i) UtilEventManager::hitCheckPacketResponse(IC_MailDelete, 0);
    Frames();
    EXPECT_EQ(scene.draws, 3);
    EXPECT_EQ(scene.results, (std::vector{2, 0, 0}));
}

TEST_F(SharedPieces, ASceneOnItsWayOutDrawsOnlyWhenItComesUpAgain) {
    const std::string MOTION = "<object><SSuGUIHorizontalSlideAnimation/></object>";
    PiecesScene& scene = Show(MOTION);
    Close();
    SceneTexts::Add("scenes/Above", {"Above.xml", "<scene controller='MenuScene'>" + MOTION + "</scene>"});
    const std::pair<std::function<void()>, std::function<void()>> cases[] = {
        {[] { SSSceneManager::AddScreen("Above"); }, [] { SSSceneManager::Close(); }},
        {[] { SSSceneManager::Close(); }, [] { SSSceneManager::AddScreen("Pieces"); }},
    };
    SSSceneManager::AddScreen("Pieces");
    Seconds(1);
    for (auto& [leave, comeBack] : cases) {
        int before = scene.draws;
        leave();
        while (!scene.IsLeaving) Frames();
        EXPECT_TRUE(scene.IsActive()) << "It is still seen.";
        scene.Redraw();
        Seconds(1);
        EXPECT_EQ(scene.draws, before);
        comeBack();
        Seconds(1);
        EXPECT_EQ(scene.draws, before + 1);
    }
}

TEST_F(SharedPieces, AQuestionIsAnsweredOnceAndClosesWithoutItsOwner) {
    PiecesScene& scene = Show("");
    std::string answers;
    auto ask = [&](Component* owner) {
        Ask(owner, "Sure?", [&] { answers += "y"; }, [&] { answers += "n"; });
        Seconds(1.5f);
    };
    ask(&scene);
    Ref<Object> yes = Find("YesButton");
    for (int i = 0; i < 2; ++i) yes->Get<Button>()->Click();
    ask(&scene);  // while the last one closes
    Back();
    Ref<Object> owner = Object::Make("Owner");
    ask(owner->Add<NumberCard>().Get());
    owner->DestroyNow();
    Tap("YesButton");
    EXPECT_FALSE(IsOpen("OpTypedPopup"));
    EXPECT_EQ(answers, "yn");
}

TEST_F(SharedPieces, AListNamesFillsAndReusesItsCells) {
    Show("<use kit='CardList' size='460,300'>" + Cell("Item", "100,60") + Cell("Wide", "*,50") + "</use>");
    Ref<CardList> list = Get<CardList>("CardList");
    list->Show<NumberCard>(Numbers(1001), &NumberCard::SetNumber);
    EXPECT_EQ(list->Columns(), 4);
    EXPECT_EQ(Text("Item_005"), "105");
    EXPECT_EQ(PixelsOf(*Find("Item_005")).min - PixelsOf(*Find("Item_000")).min, glm::vec2(108, -68));
    list->ScrollTo(1000);
    EXPECT_EQ(Text("Item_1000"), "1100");
    EXPECT_FALSE(IsShown("Item_1001") || IsShown("Item_005") || IsShown("Empty"));
    EXPECT_LT(list->GetObject().FindAllIn<NumberCard>().size(), 40u);

    Close();
    PopUp("Pieces");
    EXPECT_TRUE(IsShown("Item_000")) << "A scene that opens anew begins at the top.";

    list->UseCell("Wide");
    list->Show<NumberCard>(Numbers(2),
                           [](NumberCard& card, int number, int index) { card.SetNumber(number * index); });
    Frames();
    EXPECT_EQ(Text("Wide_001"), "101");
    EXPECT_EQ(Find("Wide_001")->Size(), glm::vec2(448, 50));
    EXPECT_FALSE(IsShown("Item_000"));
    list->Show<NumberCard>(Numbers(0), &NumberCard::SetNumber);
    EXPECT_TRUE(IsShown("Empty") && !IsShown("Wide_000"));
}

TEST_F(SharedPieces, AStripGoesSidewaysAndARankingKeepsTheOwnRow) {
    PiecesScene& scene = Show("<use kit='CardStrip' at='top'>" + Cell("Item", "100,100") +
                              "</use><use kit='RankingList' at='bottom'>" + Cell("Rank", "*,60") + "</use>");
    Get<CardList>("CardStrip")->Show<NumberCard>(Numbers(50), &NumberCard::SetNumber);
    Ref<RankingList> ranking = Get<RankingList>("RankingList");
    ranking->Show<NumberCard>(Numbers(50), &NumberCard::SetNumber);
    for (int rank : {7, 8}) ranking->ShowOwn<NumberCard>(rank, &NumberCard::SetNumber);
    Frames();
    EXPECT_EQ(PixelsOf(*Find("Item_001")).min - PixelsOf(*Find("Item_000")).min, glm::vec2(108, 0));
    EXPECT_EQ(Text("OwnRank"), "8");
    for (const ScreenFault& fault : CheckScreen(scene.GetObject())) ADD_FAILURE() << fault.path << fault.what;
    ranking->ShowUnranked();
    EXPECT_TRUE(IsShown("Unranked") && !IsShown("OwnRank"));
}

TEST_F(SharedPieces, TabsTellOfEachChangeOnce) {
    PiecesScene& scene = Show(R"(<UITabControl change="Redraw"/><use kit="Tabs">
        <use kit="Tab" name="A" field="_tabList"/><use kit="Tab" name="B" field="_tabList"/></use>)");
    std::vector<int> changes;
    scene.GetObject().Get<UITabControl>()->change.Add([&](int tab) { changes.push_back(tab); });
    for (const char* tab : {"B", "B", "A"}) Tap(tab);
    EXPECT_EQ(changes, (std::vector{1, 0}));
    EXPECT_EQ(scene.draws, 3);
}

TEST_F(SharedPieces, ACountdownEndsOnceAndNeverForThePast) {
    Show("<use kit='Text' name='Remain'><Countdown style='minutes'/></use>");
    int ends = 0, now = UtilFunction::GetNowGmTimeSecond();
    Get<Countdown>("Remain")->Until(now + 62, [&] { ++ends; });
    EXPECT_EQ(Text("Remain"), "01:02");
    Seconds(64);
    Get<Countdown>("Remain")->Until(now, [&] { ++ends; });
    Seconds(2);
    EXPECT_EQ(Text("Remain"), "00:00");
    EXPECT_EQ(ends, 1);
}

TEST_F(SharedPieces, ABalloonNeverCutsAMarkOrACharacter) {
    Show("<use kit='Balloon'/>");
    Ref<Typewriter> balloon = Get<Typewriter>("Balloon");
    const std::string line = "A <color=#ff0000>red</color> 성문";
    int frames = 0;
    for (balloon->Say(line); balloon->IsTyping() && frames < 100; Frames(), ++frames)
        EXPECT_EQ(ReadMarks(Text("Balloon")).text, "A red 성문");
    EXPECT_GT(frames, 2);
    EXPECT_EQ(Text("Balloon"), line);
}

}  // namespace
