/*
 * Sums all channel values of two captures, before and after shader detail rises to 300; the second
 * must be brighter by less than a tenth.
 */
#include "engine/draw/Picture.h"
#include "engine/draw/Quality.h"
#include "tests/battle/flow/BattleTest.h"

TEST_F(BattleTest, BloomBrightensThePictureALittle) {
    LogIn();
    Enter(100101);
    Seconds(4);
    auto brightness = [&] {
        Picture picture = Capture();
        double sum = 0;
        for (uint8_t share : picture.pixels) sum += share;
        return sum;
    };
    double plain = brightness();
    Quality::SetShaderDetail(300);
    EXPECT_GT(brightness(), plain);
    EXPECT_LT(brightness(), plain * 1.1);
}
