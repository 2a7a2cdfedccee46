/*
 * Tries out the small scripts that scenes attach to effects, figures and screens, each in a scene
 * written inside the test. Make turns a piece of XML into a template and returns an object built
 * from it, whose components then run on the test's clock. The tests wait with Frames or Seconds
 * and compare positions, materials, sprites and active flags with values that follow from the XML
 * attributes.
 */
#include "battle/show/scripts/ZP_VFX_TimeScaleAnim.h"
#include "engine/base/Clock.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/board/TextOnBoard.h"
#include "engine/device/Tilt.h"
#include "engine/motion/Figure.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"
#include "tests/ui/UiTest.h"

namespace {

class EffectScripts : public UiTest {
protected:
    // Wraps the XML in a root at the origin, so components given at its top level belong to the
    // returned object and nested objects become its children. The template is registered under one
    // fixed name, whatever the content.
    Ref<Object> Make(const std::string& inside) {
        SceneTexts::Add("templates/Tried",
                        {"Tried.xml", "<template position='0,0,0'>" + inside + "</template>"});
        return Templates::Make("Tried");
    }
};

TEST_F(EffectScripts, AnEffectShowsItsLatePartAndEndsEachTimeAnew) {
    Ref<Object> effect =
        Make("<ZP_VFXDeActive VFXActiveSubObj='Late'/><object name='Late' position='0,0,0'/>");
    // The second pass proves the reset: after the effect has switched itself off, Late must be
    // hidden again at 0.4 seconds, appear by 0.8, and the whole effect must be gone by 1.2.
    for (int time = 0; time < 2; time++) {
        effect->SetActive(true);
        Seconds(0.4f);
        EXPECT_FALSE(effect->Find("Late")->ActiveSelf());
        Seconds(0.4f);
        EXPECT_TRUE(effect->Find("Late")->ActiveInScene());
        Seconds(0.4f);
        EXPECT_FALSE(effect->ActiveSelf());
    }
}

TEST_F(EffectScripts, ClipsCurvesAndPulsesMoveOnlyTheOwnMaterial) {
    Ref<Object> unit = Make(R"(<Figure figure='Knight'/><FigureOnBoard/>
        <ZP_VFX_UnitEmissive_Blank/><ZP_VFX_Material_Blank blankName='_RimRange' matAlpha='0:0 0.5:0.7'/>
        <ClipPlayer><clips><clip name='Flash'><track property='_RimPower' keys='0:0 0.5:1'/>
          <track property='_RimColor' keys='0:1,1,1,1 0.5:1,0,0,1'/></clip></clips></ClipPlayer>)");
    // The keys end at 0.5 seconds, so after one second each property holds its last value:
    // _RimPower 1, _RimColor red and _RimRange 0.7. The last comes from the curve in matAlpha,
    // which drives the property named by blankName.
    Seconds(1);
    Ptr<Material> own = unit->Get<FigureOnBoard>()->GetMaterial();
    EXPECT_EQ(own->GetFloat("_RimPower"), 1);
    EXPECT_EQ(own->GetColor("_RimColor"), (Color{1, 0, 0, 1}));
    EXPECT_FLOAT_EQ(own->GetFloat("_RimRange"), 0.7f);
    EXPECT_FLOAT_EQ(own->GetFloat("_EmsPow"), 1);
    // Values were written to the figure's own material. Had they reached the shared one, other
    // figures drawn with it would light up too.
    EXPECT_EQ(Material::Shared("figure")->GetFloat("_RimPower"), 0);
    Seconds(1.3f);
    EXPECT_FLOAT_EQ(own->GetFloat("_EmsPow"), 0.2f);
}

TEST_F(EffectScripts, SlowMotionGivesAFastGameTheSpeedThatItHadLast) {
    Clock::SetTimeScale(2);
    auto slow = Make("<ZP_VFX_TimeScaleAnim/>")->Get<ZP_VFX_TimeScaleAnim>();
    // Changed after the script was made, to show when it takes note of the speed: resetting must
    // give back 1.2, the speed just before the slow motion, and neither the 2 from its creation
    // nor a plain 1.
    Clock::SetTimeScale(1.2f);
    slow->SetTimeScale(0.1f);
    EXPECT_EQ(Clock::TimeScale(), 0.1f);
    slow->ResetTimeScale();
    EXPECT_EQ(Clock::TimeScale(), 1.2f);
}

TEST_F(EffectScripts, ACloudThatHasPassedComesAgain) {
    Ref<Object> sky =
        Make(R"(<ZP_VFXDecalCloudSystem CloudObj='Cloud' CloudStart='A' CloudEnd='B' AnimationRange='5'/>
        <object name='Cloud' position='0,0,0'><PictureOnBoard/></object>
        <object name='A' position='0,0,0'/><object name='B' position='-10,0,0'/>)");
    Ref<Object> cloud = sky->Find("Cloud");
    Seconds(6.8f);
    // The way from A to B is 10 long and AnimationRange is 5, so the cloud moves 2 a second. After
    // 6.8 seconds it is at -13.6, past B and faded out.
    EXPECT_NEAR(cloud->Position().x, -13.6f, 0.2f);
    EXPECT_EQ(cloud->Get<PictureOnBoard>()->opacity, 0);
    Seconds(1.2f);
    // Eight seconds in, the cloud is at -2, one second's way from A. The new run therefore began
    // at about 7 seconds, and the cloud is fully visible again.
    EXPECT_NEAR(cloud->Position().x, -2, 0.2f);
    EXPECT_EQ(cloud->Get<PictureOnBoard>()->opacity, 1);
}

TEST_F(EffectScripts, LayersOfAScreenFlipFadeSwayAndFollow) {
    Ref<Object> screen = Make(R"(<ZP_UI_CanvasColor/><object name='Far' position='40,20,0'/>
        <image name='Book' sprite='White'><ZP_UI_SpriteAnimation spImg='Fx_Star,Fx_Chip' loop='false'/></image>
        <object name='Layer' size='10,10'><ZP_UIFX_ObjParallaxMove TargetObject='Far' TopDownHold='true'/></object>
        <object name='Charm' position='40,20,0'>
          <ZP_UIFX_ObjAccelerometer TargetPosition='Far' movSmoothTime='0.2'/></object>)");
    screen->Send("FadeOut", 1.f);
    Frames(2);
    Device::Acceleration() = {1, -1, 0};
    Frames(1);
    EXPECT_GT(screen->Find("Charm")->Position().x, 60);
    EXPECT_EQ(screen->Find("Book")->Get<Image>()->GetSprite()->name, "Fx_Star");
    Seconds(2.2f);
    // The test does not take the tilt back, yet the charm has to return from beyond 60 to its
    // target at 40.
    EXPECT_NEAR(screen->Find("Charm")->Position().x, 40, 0.1f);
    // With loop='false' the animation stops on its last picture instead of starting over with
    // Fx_Star.
    EXPECT_EQ(screen->Find("Book")->Get<Image>()->GetSprite()->name, "Fx_Chip");
    // TopDownHold keeps the layer's height: Far lies at 20 in y, but the offset grows only in x.
    EXPECT_EQ(screen->Find("Layer")->GetAnchors().offset, glm::vec2(10, 0));
    EXPECT_EQ(screen->Get<CanvasGroup>()->Alpha(), 0);
}

TEST_F(EffectScripts, BoardsTurnThingsToTheirCameraAndTakeWordsAndClipsFromElsewhere) {
    Ref<Object> board = Make(R"(<Board/>
        <object name='Eye' position='0,5,-5' rotation='45,0,0'><BoardCamera/></object>
        <object name='Sign' position='0,0,0'><SpriteCameraFacing axis='down'/>
          <CustomFontMeshGenerator FontText='Words' fontSize='2'/></object>
        <label name='Words' text='+12'/>
        <object name='Puppet' position='0,0,0'><SpineAnimationBehavior/>
          <Animator><controller><state name='Fall' clip='death' enter='OnStateEnter'/></controller>
            <clips><clip name='death' length='1'/></clips></Animator>
          <object name='Knight' position='0,0,0'><Figure figure='Knight'/></object></object>)");
    Frames(3);
    glm::vec3 up = board->Find("Eye")->Rotation() * glm::vec3(0, 1, 0);
    // With axis='down' the sign's upward direction is the opposite of the camera's, so their dot
    // product is -1.
    EXPECT_NEAR(glm::dot(board->Find("Sign")->Rotation() * glm::vec3(0, 1, 0), up), -1, 0.001f);
    // FontText names the label that supplies the words. Its text '+12' has three characters, each
    // drawn as two triangles with 6 indices, which makes 18.
    EXPECT_EQ(board->FindIn<TextOnBoard>()->Mesh()->indices.size(), 3 * 6u);
    // The clip belongs to the animator on Puppet, while the figure is a child of it. Entering the
    // state has to pass the clip's name down to that figure.
    EXPECT_EQ(board->FindIn<Figure>()->Playing(), "death");
}

}  // namespace
