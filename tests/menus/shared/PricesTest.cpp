#include "data/item/ItemID.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/controls/Slider.h"
#include "menus/shared/Prices.h"
#include "menus/shared/RewardTrack.h"
#include "menus/shared/ranking/RankRow.h"
#include "menus/shared/ranking/RankingList.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/UserInfo.h"
#include "state/social/RankingData.h"
#include "tests/menus/LobbyTest.h"
#include "tests/tours/ScreenCheck.h"

namespace {

using PlayersPieces = LobbyTest;

TEST_F(PlayersPieces, APriceIsPaidOnlyByWhoHasIt) {
    GoHome();
    UserData::myUserInfo->MyPoint_Cash = 50;
    int paid = 0;
    for (int cost : {50, 51}) {
        AskPrice(nullptr, "One more?", {_tagITEMID::GEM, cost}, [&paid, cost] { paid += cost; });
        Seconds(1.5f);
        Tap("YesButton");
        Seconds(1.5f);
    }
    EXPECT_EQ(paid, 50);
    EXPECT_EQ(Text("OpTypedPopup/Text"), "Not enough crystals. Go to the shop?");
    Tap("NoButton");
    EXPECT_FALSE(CanPay({_tagITEMID::HONORPOINT, AmountOwned(_tagITEMID::HONORPOINT) + 1}));
    Seconds(1.5f);
    EXPECT_TRUE(IsShown("OkButton")) << "No shop sells them.";
}

TEST_F(PlayersPieces, RanksAndRewardsStandInTheirPlaces) {
    GoHome();
    SceneTexts::Add(
        "scenes/Season",
        {"Season.xml", R"(<scene name="Season" controller="MenuScene" topBar="true"><use kit="MenuPage">
        <use kit="RankingList" at="top"><use kit="RankRow"/></use>
        <use kit="RewardTrack" at="bottom">
          <image sprite="Item_Chest" at="bottom" offset="0,14" size="40,40"/><image sprite="Item_ChestOpen" at="bottom" size="60,60"/>
        </use></use></scene>)"});
    SSSceneManager::AddScreen("Season");
    Seconds(2);
    std::vector<Ptr<RankingData>> ranks;
    for (int rank : {1, 2, 3, 4, 12345}) {
        auto row = ranks.emplace_back(New<RankingData>());
        row->nRanking = rank, row->nScore = 2'000'000'000 / rank, row->sName = "Corwin",
        row->nHeroIndex = 1401;
        row->FindBaseData();
    }
    ranks.back()->nCSN = UserData::sCharacterData->CSN;
    Get<RankingList>("RankingList")->Show<RankRow>(ranks, &RankRow::SetRank);
    Get<RankingList>("RankingList")->ShowOwn<RankRow>(ranks.back(), &RankRow::SetRank);
    using enum _tagQUESTSTATUS;
    Get<RewardTrack>("RewardTrack")
        ->Show<Object>({{1, 10, FINISH}, {2, 20, CLEAR}, {3, 25, CLEAR}, {4, 40}}, 30, [](Object&, auto&) {});
    Frames(2);
    EXPECT_TRUE(IsShown("OwnRank/Own") && !IsShown("RankRow_000/Own"));
    EXPECT_EQ(Get<Slider>("RewardTrack")->GetValue(), 0.75f);
    EXPECT_EQ(PixelsOf(*Find("Reward_001")).Center().x, PixelsOf(*Find("RewardTrack")).Center().x);
    EXPECT_EQ(Find("Reward_001")->Size().x, 60);
    EXPECT_EQ(Find("Reward_002")->Size().x, 40);
    for (const ScreenFault& fault : CheckScreen(*Find("Season"))) ADD_FAILURE() << fault.path << fault.what;
    Tap("BackButton");
    EXPECT_FALSE(IsOpen("Season"));
    EXPECT_TRUE(IsShown("MenuLobby"));
}

}  // namespace
