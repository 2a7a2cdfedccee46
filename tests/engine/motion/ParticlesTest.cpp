/*
 * Runs particle effects written as attributes and checks where the particles are, how they look
 * and when the effect counts as over. The fixture stores the attributes as an effect, loads an
 * object that uses it and returns its particles. Positions are compared with the formulas of
 * motion, so the results must not depend on how time is cut into frames.
 */
#include "engine/motion/Particles.h"

#include "tests/engine/motion/MotionTest.h"

namespace {

class ParticlesTest : public MotionTest {
protected:
    Ref<Particles> Make(const std::string& values) {
        // Each call replaces the same effect text, and Load then builds a new object, so a test
        // can go through several effects.
        files["effects/Spark"] = "<effect " + values + "/>";
        Ref<Object> object = Load("<particles effect='Spark' realTime='true'/>");
        return object->Get<Particles>();
    }
};

TEST_F(ParticlesTest, FlyAndFallAndTellTheirEndOnce) {
    Ref<Particles> particles = Make(
        "burst='3' duration='0.2' lifetime='1' speed='10' spread='0' gravity='0,-10'"
        " size='4' grow='0:1 1:0' color='0:#FFFFFF 1:#FFFFFF00'");
    int ends = 0;
    particles->ended.Add([&] { ++ends; });
    Frames(5);
    auto all = particles->All();
    ASSERT_EQ(all.size(), 3u);
    EXPECT_NEAR(all[0].position.x, 0, 0.001f);
    // Half a second at speed 10 rises 5, and falling takes 10 * 0.25 / 2 = 1.25 off, which leaves
    // 3.75. Size and opacity are at half their way too.
    EXPECT_NEAR(all[0].position.y, 10 * 0.5f - 10 * 0.25f / 2, 0.01f);
    EXPECT_NEAR(all[0].size, 2, 0.01f);
    EXPECT_NEAR(all[0].color.a, 0.5f, 0.01f);
    EXPECT_TRUE(particles->IsAlive());
    // Twelve frames outlast the lifetime of 1. The end must be told once, not again in the frames
    // that follow.
    Frames(7);
    EXPECT_FALSE(particles->IsAlive());
    Frames(3);
    EXPECT_EQ(ends, 1);

    particles->Rewind();
    EXPECT_TRUE(particles->IsAlive());
    Frames(1);
    EXPECT_EQ(particles->All().size(), 3u);
    // Hiding drops the particles of a run under way. That run tells no end, so after the new one
    // has finished the count is 2.
    particles->GetObject().SetActive(false);
    particles->GetObject().SetActive(true);
    EXPECT_TRUE(particles->All().empty());
    Frames(20);
    EXPECT_EQ(ends, 2);
}

TEST_F(ParticlesTest, AStreamIsEvenAtAnyFrameLength) {
    for (float frame : {0.01f, 0.1f, 1.f}) {
        Ref<Particles> particles =
            Make("rate='20' loop='true' lifetime='1' speed='100' spread='0' direction='0'");
        // Three seconds at any frame length, so the stream has long been steady: 20 born a second,
        // each living one second, leave about 20.
        Frames(static_cast<int>(std::lround(3 / frame)), frame);
        auto all = particles->All();
        EXPECT_NEAR(static_cast<float>(all.size()), 20, 1) << frame;
        // The test relies on no order in the list; neighbours in space are what it compares.
        std::sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.position.x < b.position.x; });
        // At speed 100 and 20 a second, neighbours lie 5 apart. With frames of a full second this
        // holds only if particles born in one frame start at their own moments within it.
        for (size_t i = 1; i < all.size(); ++i)
            EXPECT_NEAR(all[i].position.x - all[i - 1].position.x, 5, 0.1f) << frame;
        // Stopping ends the births alone. Those in the air live out their second, which twelve
        // frames cover.
        particles->Stop();
        EXPECT_TRUE(particles->IsAlive());
        Frames(12);
        EXPECT_FALSE(particles->IsAlive());
    }
}

TEST_F(ParticlesTest, TheStartColourCanBeReplacedWholeOrByItsKeys) {
    Ref<Particles> particles =
        Make("rate='100' duration='1' lifetime='9' startColor='0:#FF0000 0.5:#00FF00 1:#0000FF'");
    ColorRamp colors = particles->StartColor();
    ASSERT_EQ(colors.keys.size(), 3u);
    // The ramp is changed here and takes effect when it is set again.
    colors.keys[0].color = {0, 0, 0, 1};
    particles->SetStartColor(colors);
    // The second of births is over and nothing has died yet, as the lifetime is 9. The front holds
    // the oldest, born near the black key, and the back the youngest, born near the blue one.
    Frames(12);
    EXPECT_LT(particles->All().front().color.r, 0.1f);
    EXPECT_GT(particles->All().back().color.b, 0.9f);
    particles->SetStartColor(Color{0.5f, 0.5f, 0.5f, 1});
    particles->Rewind();
    Frames(5);
    EXPECT_EQ(particles->All().back().color, (Color{0.5f, 0.5f, 0.5f, 1}));
}

TEST_F(ParticlesTest, ASlipInAnEffectStopsNothing) {
    // Numbers this large must not fill the memory: the count stays within 2000. The unreadable
    // colour is reported with file and line, and the effect still runs.
    Ref<Particles> particles =
        Make("rate='1000000000' burst='1000000000' loop='true' duration='0' color='red'");
    EXPECT_TRUE(Logged("effects/Spark.xml:1: color=\"red\""));
    Frames(3);
    EXPECT_LE(particles->All().size(), 2000u);
    EXPECT_FALSE(ParticleEffect::Find("None"));
}

}  // namespace
