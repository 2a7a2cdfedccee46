/*
 * Checks small helpers, each in a test of its own: records turned into text and back, scenes
 * loaded ahead, the capped screen size, bloom, shakes, calls handed to the main thread, sprites
 * cut from textures and the order of popups. Each test sets up what it needs. Where the outcome
 * comes later, it steps the game with Frames or Seconds before it looks.
 */
#include "engine/base/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/motion/tweens/Shaker.h"
#include "engine/screen/Screens.h"
#include "framework/elements/Looks.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneStore.h"
#include "framework/settings/PlayerPrefManager.h"
#include "framework/values/RecordHelpers.h"
#include "framework/values/UtilSerializer.h"
#include "net/plexo/MainThreadInvoker.h"
#include "tests/ui/UiTest.h"
#include "ui/canvas/UISettingLogic.h"

// Both kinds of record have an int named oil, so a Lantern read back as a Candle has to fail by
// its kind and not merely by a missing field.
struct Lantern : Record {
    int oil = 0;
    std::string owner;
};
DESCRIBE(Lantern, oil, owner)

struct Candle : Record {
    int oil = 0;
};
DESCRIBE(Candle, oil)

class SmallServices : public UiTest {};

TEST_F(SmallServices, ARecordComesBackFromItsBytesButNotAsAnotherKind) {
    Lantern lantern;
    lantern.oil = 7;
    lantern.owner = "Borin";
    std::string text = UtilSerializer::ObjectToStringSerialize(lantern);
    EXPECT_EQ(UtilSerializer::DeserializeText<Lantern>(text)->owner, "Borin");
    // Empty text gives a null result, while text of another kind, or text that is not Base64,
    // throws.
    EXPECT_FALSE(UtilSerializer::DeserializeText<Lantern>(""));
    EXPECT_ANY_THROW(UtilSerializer::DeserializeText<Candle>(text));
    EXPECT_ANY_THROW(UtilSerializer::DeserializeText<Lantern>("not Base64!"));

    EXPECT_EQ((UtilFunction::GetReflectionFieldMember<Lantern, int>("oil")->GetField(lantern)), 7);
    // The type is part of the question: owner exists but is no int, so the answer is null.
    EXPECT_FALSE((UtilFunction::GetReflectionFieldMember<Lantern, int>("owner")));
}

TEST_F(SmallServices, AScenePreloadedOpensWithoutLoading) {
    SceneStore& store = *SSSceneManager::Instance()->store;
    EXPECT_FALSE(store.IsSceneBefore("DemoScreen1"));
    Ref<SSController> loaded;
    // The controller is kept to show at the end that Screen opens this very one and does not load
    // a second.
    store.PreLoadScene("DemoScreen1", [&](SSController& scene) { loaded = &scene; });
    Frames(5);
    EXPECT_TRUE(store.IsSceneBefore("DemoScreen1"));
    EXPECT_FALSE(IsShown("DemoScreen1"));
    Screen("DemoScreen1");
    EXPECT_EQ(SSSceneManager::GetController("DemoScreen1"), loaded);
}

TEST_F(SmallServices, OnlyAHighLandscapePictureIsMadeSmaller) {
    // The height comes down to 640 and the width keeps the ratio: 2340 * 640 / 1080 is 1386.67,
    // cut to 1386. The second size is low enough already and the third is upright, so both stay.
    for (auto [from, to] : {std::pair<glm::vec2, glm::vec2>{{2340, 1080}, {1386, 640}},
                            {{1280, 640}, {1280, 640}},
                            {{1080, 2340}, {1080, 2340}}}) {
        Screens::SetSize(from);
        // The result tells whether the size was changed.
        EXPECT_EQ(UISettingLogic::SetResolution(), from != to);
        EXPECT_EQ(Screens::Size(), to);
    }
}

TEST_F(SmallServices, OnlyTheBestQualityBloomsAndOnlyInBattle) {
    // 5 lies above the best quality, so a comparison with "2 or more" would fail here.
    for (int quality : {0, 1, 2, 5})
        for (bool isBattle : {false, true}) {
            PlayerPrefManager::Setting_GraphicQuality = quality;
            UISettingLogic::ApplyShaderLOD(isBattle);
            EXPECT_EQ(Quality::HasBloom(), isBattle && quality == 2);
        }
}

TEST_F(SmallServices, AKeptShakeFadesOutAndInAgain) {
    Ref<Shaker> shaker = Object::Make("Rig")->Add<Shaker>();
    auto shake = shaker->Shake({.fadeOut = 0.1f});
    shake->lasts = true;
    // The shake has to outlive its own fade-out, or there would be nothing left to fade in again.
    shake->DeleteOnInactive = false;
    Seconds(1);
    EXPECT_EQ(shake->Now(), Shaker::Running::Sustained);
    // A fade of zero seconds is over by the next look at the strength.
    shake->StartFadeOut(0);
    Frames();
    EXPECT_EQ(shake->Strength(), 0);
    shake->StartFadeIn(1);
    Seconds(0.5f);
    // Half of a fade of one second; the tolerance takes up the length of a frame.
    EXPECT_NEAR(shake->Strength(), 0.5f, 0.05f);
}

TEST_F(SmallServices, TheInvokerWithoutAnObjectRunsOnlyWhatCameWhileItRan) {
    Plexo::Engine::MainThreadInvoker invoker;
    std::string ran;
    // This comes before Start and is dropped, not kept for later.
    invoker.InvokeInMainThread([&] { ran += "early"; });
    invoker.Start();
    invoker.InvokeInMainThread([&] { ran += "in time"; });
    Frames(2);
    // No frame runs between this call and Stop, so it never gets its turn.
    invoker.InvokeInMainThread([&] { ran += "late"; });
    invoker.Stop();
    Frames(2);
    EXPECT_EQ(ran, "in time");
}

TEST_F(SmallServices, ASpriteIsCutOutOfItsTexture) {
    Picture picture(4, 2);
    // A pixel has four bytes, and the pixel at 2, 1 is number 1 * 4 + 2 = 6 in a picture that is 4
    // wide.
    std::fill_n(picture.pixels.begin() + 4 * 6, 4, 255);  // at 2, 1
    auto sprite = Sprite::From(Texture::From(picture, true));
    // The cut covers the pixels 2, 1 and 3, 1, so the filled one lands at 0, 0 and an empty one at
    // 1, 0.
    sprite->corner = {2, 1};
    sprite->pixels = {2, 1};
    auto cut = UtilFunction::ConvertSpriteToTexture(sprite);
    EXPECT_EQ(cut->Width(), 2);
    EXPECT_EQ(cut->At(0, 0).a, 1);
    EXPECT_EQ(cut->At(1, 0).a, 0);
}

TEST_F(SmallServices, APopupThatIsAskedForUnderAnotherComesToTheTop) {
    Screen("DemoScreen1");
    // The third request finds DemoPopup already open below the other and raises it, so the count
    // stays at 2.
    for (auto popup : {"DemoPopup", "ScenesPage_Popup", "DemoPopup"}) PopUp(popup);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "DemoPopup");
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 2);
}
