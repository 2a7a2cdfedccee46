/*
 * Checks CheckScreen against scenes with one planted fault or none, and Tourist against small
 * tours that must pass or must fail. Plant registers markup as the scene Planted; FaultsOf loads
 * it directly and joins the kinds of fault found, while FailuresOf walks a tour and returns its
 * failures as text. Both can be compared with EXPECT, because a walk's failures are caught before
 * they reach the running test. The last test works on the text of tours alone and walks none.
 */
#include <gtest/gtest-spi.h>

#include <sstream>

#include "engine/objects/SceneText.h"
#include "engine/screen/Label.h"
#include "menus/shared/Sample.h"
#include "tests/tours/ScreenCheck.h"
#include "tests/tours/Tourist.h"
#include "ui/popups/Ask.h"

// Run by the step `sample PlantedQuestion` below, which then expects OpTypedPopup on top.
SAMPLE(PlantedQuestion) {
    Tell("Planted");
}

namespace {

class ScreenCheck : public Tourist {
protected:
    // The name is the same for each call, so the tests count on the text planted last being the
    // one that is loaded.
    static void Plant(const std::string& inside) {
        SceneTexts::Add("scenes/Planted", {"Planted.xml", "<scene name='Planted' controller='MenuScene'>" +
                                                              inside + "</scene>"});
    }

    std::string FaultsOf(const std::string& inside) {
        Plant(inside);
        Ref<Object> scene = Scenes::Load("Planted");
        // A raw text key that arrives from code, after loading; the case with this name expects it
        // to be reported as "key".
        if (Ref<Object> late = scene->Find("SetByCode")) late->Get<Label>()->SetText("List_Empty");
        // CheckScreen judges the layout as it stands, so the scene and the late text get two
        // frames first.
        Frames(2);
        std::string kinds;
        // Joined without a separator: a second fault beside the expected one, as in
        // "smallcovered", fails the case too.
        for (const ScreenFault& fault : CheckScreen(*scene)) kinds += fault.kind;
        scene->DestroyNow();
        return kinds;
    }

    /// All that a walk of that tour complains of.
    std::string FailuresOf(const std::string& tour) {
        std::istringstream text("account none\n" + tour);
        testing::TestPartResultArray results;
        {
            // Takes the failures that Tourist::Fail reports. The block ends it before the results
            // are read, so later EXPECTs report to the running test again.
            testing::ScopedFakeTestPartResultReporter catcher(&results);
            Walk(TourFile::Read("planted.txt", text).front());
        }
        std::string all;
        for (int i = 0; i < results.size(); ++i)
            all += std::to_string(results.GetTestPartResult(i).line_number()) + ": " +
                   results.GetTestPartResult(i).message();
        return all;
    }
};

TEST_F(ScreenCheck, FindsEachPlantedFault) {
    const std::string button = "<use kit='BlueButton' click='OnButtonClose' ";
    const std::string text = "<use kit='Text' text='The gate holds until dawn' ";
    // Markup and the kinds expected of it, "" for none. The last three show the rule for an
    // Excuse: it must name the very kind and give a reason, or the 30 by 30 button is still
    // "small".
    const std::pair<std::string, const char*> cases[] = {
        {text + "size='300,24'/>" + button + "offset='0,60'/>", ""},
        {text + "size='100,24'/>", "overflow"},
        {text + "size='100,24' wrap='false'/>", "overflow"},
        {text + "size='100,24' truncate='true'/>", "overflow"},
        {"<use kit='Text' text='Inventory' size='40,80'/>", "overflow"},
        {"<use kit='Panel' size='100,40'>" + text + "/></use>", "overflow"},
        {text + "at='right' offset='30,0'/>", "cut"},
        {"<object size='100,40'><Mask/>" + text + "/></object>", "cut"},
        {text + "/><use kit='Text' text='Other' offset='60,4'/>", "overlap"},
        {text + "/><use kit='Panel' size='300,50'><use kit='Text' text='Other'/></use>", ""},
        {text + "fontSize='11'/>", "tiny"},
        {text + "scale='0.5'/>", "tiny"},
        {text + "size='120,12' bestFit='true' minSize='8'/>", "tiny"},
        {"<use kit='Text' name='SetByCode'/>", "key"},
        {"<use kit='Text' text='Lv.{0}'/>", "place"},
        {"<use kit='Text' text='&lt;color=#f00f>Red'/>", "mark"},
        {"<image sprite='NobodyHasIt' size='50,50'/>", "picture"},
        {"<image size='50,50'/>", "picture"},
        {"<image sprite='Rays' size='50,50' at='left'><TweenRotation to='0,0,9' style='loop'/></image>",
         "turns"},
        {button + "size='200,36'/>", "small"},
        {button + "at='top' offset='0,10'/>", "outside"},
        {button + "/><use kit='Panel' size='60,60'/>", "covered"},
        {"<object size='50,50'><Button click='OnButtonClose'/></object>", "covered"},
        {button + "/><image sprite='Veil' at='fill'/>", ""},
        {"<use kit='BlueButton'/>", "unbound"},
        {"<use kit='BlueButton' interactable='false'/>", ""},
        {"<use kit='ScrollList'/>", "empty"},
        {"<use kit='ScrollList'/>" + text + "/>", ""},
        {"<use kit='ScrollList' size='300,60'>" + button + "/>" + button + "/>" + button + "/></use>", ""},
        {button + "size='30,30'><Excuse from='small' why='Planted.'/></use>", ""},
        {button + "size='30,30'><Excuse from='covered' why='Planted.'/></use>", "small"},
        {button + "size='30,30'><Excuse from='small'/></use>", "small"},
    };
    for (const auto& [inside, kind] : cases) EXPECT_EQ(FaultsOf(inside), kind) << inside;
    // The exchange also empties the log, so the entry is not left for later.
    EXPECT_EQ(std::exchange(log, {}).size(), 1u);  // of the picture
}

TEST_F(ScreenCheck, ATourLooksAtOtherShapesAndHearsTheLog) {
    // The panel is placed from the middle: at a width of 1138 its centre is at 569 - 170 = 399, at
    // 1536 it is at 768 - 170 = 598. The button stays 500 from the left edge, so the panel reaches
    // it in the widest shape alone.
    Plant(R"(<use kit="BlueButton" name="Left" at="left" offset="500,0" click="OnButtonClose"/>
             <use kit="Panel" offset="-170,0" size="60,60"/>
             <use kit="Text" text="Planted_Missing" at="top"/>)");
    std::string failures = FailuresOf("open Planted");
    EXPECT_NE(failures.find("2: [covered] Planted/Left (at 2.4:1): Planted/Panel lies over"), failures.npos)
        << failures;
    EXPECT_NE(failures.find("[log] *** Error"), failures.npos) << failures;
}

TEST_F(ScreenCheck, ATourEndsAtTheStepThatFails) {
    Plant(R"(<use kit="BlueButton" name="Stay" text="Stay here" click="Redraw"/>
             <use kit="BlueButton" name="Off" at="top" click="Redraw" interactable="false"/>)");
    // The third line is read as subject Stay and rest "here", as the remark behind two blanks is
    // cut off; "here" is part of the label.
    EXPECT_EQ(FailuresOf("open Planted\ntap Stay\nexpect Stay here  # a part is enough\nabsent Leave"), "");
    // Planted is still open from the walk before, since `account none` does not go home.
    EXPECT_EQ(FailuresOf("sample PlantedQuestion\nsee OpTypedPopup\nback\nsee Planted"), "");
    // These steps open nothing themselves: they too run on the Planted scene left open above.
    const std::pair<const char*, const char*> cases[] = {
        {"tap Leave", "What can be pressed here: Stay"},
        {"tap Off", "is switched off"},
        {"expect Stay Leave", "says \"Stay here\""},
        {"absent Stay", "is shown"},
        {"see Elsewhere", "does not come to the top"},
        {"sample Unknown", "no SAMPLE(Unknown)"},
        {"jump", "no verb"},
    };
    for (auto [step, told] : cases) {
        std::string failures = FailuresOf(std::string(step) + "\ntap NeverTried");
        EXPECT_TRUE(failures.starts_with("2: ") && failures.find(told) != failures.npos) << failures;
    }
}

TEST_F(ScreenCheck, ASceneThatNoTourNamesIsFound) {
    std::istringstream text("see OpTypedPopup\naccount new\npopup ZiVuriPopup_Desc\ntap ZiVuriPopup_DescEx");
    // The `account` line follows a step, so it starts a second tour. Its `popup` counts as showing
    // a scene, its `tap` does not, which is why DescEx stays unseen though it is named.
    auto tours = TourFile::Read("content/tours/ui.more.txt", text);
    ASSERT_EQ(tours.size(), 2u);
    EXPECT_EQ(tours[1].name + " " + tours[1].account, "ui_more_2 new");
    auto unseen = ScenesWithoutTour(tours, "ui");
    EXPECT_EQ(std::ranges::count(unseen, "content/scenes/ui/ZiVuriPopup_DescEx.xml"), 1);
    EXPECT_EQ(std::ranges::count(unseen, "content/scenes/ui/ZiVuriPopup_Desc.xml"), 0);
}

}  // namespace
