/*
 * Shows drawn figures, whose clips are rows of sprites with times and events, first by themselves
 * and then led by an animator. The fixture makes the sprites, describes the figure, writes it into
 * a bundle and adds that bundle, so the written form is read back as well. Clip times here are in
 * thousandths of a second while the frames run in tenths, so an attack of 400 is over after four
 * frames. The sprites' names tie it together: figures refer to them, and the tests tell by them
 * what is shown.
 */
#include "engine/motion/Figure.h"

#include "engine/device/BundleWriter.h"
#include "engine/device/FigureInfo.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figures.h"
#include "engine/screen/Image.h"
#include "tests/TempFolder.h"
#include "tests/engine/motion/MotionTest.h"

namespace {

using Calls = std::vector<std::string>;

/// An elf of five frames, 72 units high but for the last one.
class FigureTest : public MotionTest {
protected:
    FigureTest() {
        for (int i = 0; i < 5; ++i) {
            auto sprite = Sprite::From(Texture::From(Picture(8, 8)), "Elf/" + std::to_string(i));
            // Only the last sprite is taller, so a change of size can be told from the one before.
            sprite->size = {72, i == 4 ? 90 : 72};
            sprite->pivot = {0.5f, 0.25f};
            Sprites::Add(sprite->name, sprite);
        }
        FigureInfo elf{"Elf", {}};
        elf.clips.push_back({"stand", 1000, true, {{"Elf/0", 0}}, {}});
        // The sprites change at 0, 150 and 250, and the three events share the time of the last
        // change. Their arguments are all texts; the 102 has to become a number for the handler
        // that takes one.
        elf.clips.push_back({"attack",
                             400,
                             false,
                             {{"Elf/1", 0}, {"Elf/2", 150}, {"Elf/3", 250}},
                             {{"event_Sound", "Hit_Sword", 250},
                              {"event_shake", "102", 250},
                              {"event_startattack", "", 250}}});
        elf.clips.push_back({"death", 300, false, {{"Elf/3", 0}, {"Elf/4", 150}}, {}});
        BundleWriter writer;
        EXPECT_TRUE(writer.Add(std::string(FiguresEntry), BundleKind::FIGURES, WriteFigures({elf})));
        Figures::Add(OpenAsFile(writer));
    }
    ~FigureTest() override {
        // Sprites are kept by name outside this fixture and would outlast it, so their entries are
        // set to null.
        for (int i = 0; i < 5; ++i) Sprites::Add("Elf/" + std::to_string(i), nullptr);
    }
    static std::string Shown(const Ref<Object>& object) {
        return object->Get<Figure>()->CurrentSprite()->name;
    }
};

TEST_F(FigureTest, StrikesAndStandsAgain) {
    Ref<Object> object = Load("<image><CallRecorder/><Figure figure='Elf' looksLeft='true'/></image>");
    Ref<Figure> figure = object->Get<Figure>();
    int changes = 0;
    Calls ended;
    figure->looksChanged.Add([&] { ++changes; });
    figure->ended.Add([&](const std::string& clip) { ended.push_back(clip); });
    EXPECT_EQ(Shown(object), "Elf/0");
    EXPECT_EQ(object->Get<Image>()->GetSprite()->name, "Elf/0");
    // A figure drawn looking left is mirrored by a negative width.
    EXPECT_EQ(object->Scale().x, -1);
    Frames(5);
    // Standing has a single sprite, so its rounds report no change.
    EXPECT_EQ(changes, 0);
    // A numbered name falls back to the plain one if the figure has no such variant, and the clip
    // later ends under the name attack. A wholly unknown name is refused and disturbs nothing.
    EXPECT_TRUE(figure->Play("attack2"));  // it has only one
    EXPECT_FALSE(figure->Play("dance"));
    // The first sprite is there as soon as Play returns, before a frame has run.
    EXPECT_EQ(Shown(object), "Elf/1");
    Frames(2);
    EXPECT_EQ(Shown(object), "Elf/2");
    EXPECT_TRUE(object->Get<CallRecorder>()->calls.empty());
    Frames(1);
    EXPECT_EQ(object->Get<CallRecorder>()->calls, (Calls{"sound:Hit_Sword", "shake:102", "blow"}));
    Frames(2);
    EXPECT_EQ(Shown(object), "Elf/0");
    EXPECT_EQ(ended, Calls{"attack"});
    // Three sprites of the attack and the return to standing make four.
    EXPECT_EQ(changes, 4);
    figure->Play("death");
    // Nine frames go far beyond the 0.3 seconds of this clip: after death the last sprite stays,
    // where the attack went back to standing.
    Frames(9);
    EXPECT_EQ(Shown(object), "Elf/4");
    // Size and pivot follow the sprite shown, hence 90 and no longer 72.
    EXPECT_EQ(object->Size(), glm::vec2(72, 90));
    EXPECT_EQ(object->GetAnchors().pivot, glm::vec2(0.5f, 0.25f));
}

TEST_F(FigureTest, AnAnimatorPlaysItsClipsByName) {
    files["animators/Unit"] = R"(<animator><trigger name="triggerAttack1"/><state name="Idle" clip="stand"/>
        <state name="Atk" clip="attack"><go to="Idle" at="1"/></state>
        <any><go to="Atk" when="triggerAttack1"/></any></animator>)";
    // No clip text exists for stand or attack, so the animator has to find both in the figure
    // beside it.
    Ref<Object> object =
        Load("<object><CallRecorder/><Figure figure='Elf'/><Animator controller='Unit'/></object>");
    Ref<Animator> animator = object->Get<Animator>();
    EXPECT_FLOAT_EQ(animator->ClipLength("attack"), 0.4f);
    animator->SetTrigger("triggerAttack1");
    // At 0.3 seconds the sprite and the events due at 0.25 have come; two more frames pass 0.4,
    // where the state goes back to Idle.
    Frames(3);
    EXPECT_EQ(Shown(object), "Elf/3");
    EXPECT_EQ(object->Get<CallRecorder>()->calls.size(), 3u);
    Frames(2);
    EXPECT_EQ(Shown(object), "Elf/0");
}

TEST_F(FigureTest, AnUnknownOneIsReportedAndShowsNothing) {
    Ref<Object> object = Load("<image><Figure figure='Gnome'/></image>");
    EXPECT_TRUE(Logged("there is no figure Gnome"));
    Frames(3);
    EXPECT_FALSE(object->Get<Figure>()->CurrentSprite());
}

}  // namespace
