#include "data/ResManagerMessage.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "menus/shared/cells/ItemShowData.h"
#include "menus/shared/runes/RuneDescription.h"
#include "menus/shared/runes/RuneItemOpCard.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "tests/ui/UiTest.h"

namespace {

class RunePanelsTest : public UiTest {
protected:
    RunePanelsTest() {
        SceneTexts::Add("scenes/Panels", {"Panels.xml", R"(<scene>
            <use kit="SlotRuneInfoCard" name="Info" at="left"/>
            <use kit="RuneInfoPanel" name="Offer" at="right"/>
            <use kit="RuneItemOpCard" name="Row" at="bottom"/>
            <object name="Named" at="top" size="200,40">
              <RuneInfoSetData set_index="3"/><use kit="Text" field="textSlotRuneSet"/>
            </object>
            <object name="Unknown"><RuneInfoSetData set_index="77"/></object>
        </scene>)"});
        Scenes::Load("Panels");
    }

    Ptr<RuneData> Rune(int rarity) { return RollRune(dice, RuneItemID(5, 2, 3, rarity)); }

    Chance dice;
};

TEST_F(RunePanelsTest, APanelShowsNothingOfWhatItShowedBefore) {
    auto marked = Rune(4);
    marked->dRuneOptionDatas->GetData(1)->AmplifyValue = 3;
    marked->RuneConvertSlot = 2;
    Get<SlotRuneInfoCard>("Info")->OnSet(List{0, Value(), marked});
    EXPECT_TRUE(IsShown("Info/Option1/Amplified") && IsShown("Info/Option2/Converted") &&
                IsShown("Info/Option4"));
    EXPECT_FALSE(IsShown("Info/Option1/Converted") || IsShown("Info/Option2/Amplified"));

    Get<SlotRuneInfoCard>("Info")->OnSet(List{0, New<ItemShowData>(Rune(1)), marked});
    EXPECT_TRUE(IsShown("Info/Option1"));
    EXPECT_FALSE(IsShown("Info/Option1/Amplified") || IsShown("Info/Option2"));
    EXPECT_EQ(Text("Info/SetBonus"), "2 pieces: Health +15%");

    constexpr int GEM_OF_HEALTH = 3150101;
    Get<SlotRuneInfoCard>("Info")->OnSet(List{0, New<ItemShowData>(GEM_OF_HEALTH, 1)});
    EXPECT_EQ(Text("Info/MainOption") + Text("Info/Prefix") + Text("Info/SetBonus"), "Health");
    EXPECT_TRUE(Text("Info/ItemText").ends_with("Health +50–112"));
    EXPECT_FALSE(IsShown("Info/Option1"));

    Get<RuneInfoPanel>("Offer")->SetData(Rune(2));
    EXPECT_TRUE(IsShown("Offer/Option2") && !IsShown("Offer/Option3"));
    EXPECT_EQ(Text("Named"), "Vigour");
    EXPECT_FALSE(IsShown("Unknown"));
}

TEST_F(RunePanelsTest, AnOptionThatCannotBeChosenSaysWhy) {
    constexpr int NOT_THIS_ONE = 21692;
    auto option = New<RuneOptionData>();
    option->EffectText = "Attack +12%";
    option->AmplifyValue = 3;
    Ref<RuneItemOpCard> row = Get<RuneItemOpCard>("Row");
    int taps = 0;
    row->checkClickHandler = [&](auto&) { ++taps; };
    for (int why : {0, NOT_THIS_ONE}) {
        row->nMsgValue1 = why;
        row->SetCardData(option, 1, 0);
        Frames(2);
        Tap("Row/Panel");
        EXPECT_EQ(taps, 1);
        EXPECT_EQ(IsShown("Row/Disable"), why != 0);
    }
    EXPECT_EQ(Text("Row/Text"), ResManagerMessage::GetMsg(20389, {"Attack +12%", "3%"}));
}

}  // namespace
