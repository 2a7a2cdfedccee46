/*
 * Tests packing named entries into a bundle and reading them back, both raw and through the
 * readers for pictures, sprites, figures and sounds. The fixture fills a writer with sample
 * entries and gathers log lines, and its Open puts given bytes into a temporary file and opens
 * that. The tests hand over the packed bytes whole, cut short or altered, and expect either a
 * bundle whose contents stay consistent or a refusal with one log line.
 */
#include "engine/device/Bundle.h"

#include <gtest/gtest.h>
#include <unistd.h>
#include <zlib.h>

#include <fstream>
#include <random>

#include "engine/base/Log.h"
#include "engine/device/BundleWriter.h"
#include "engine/device/FigureInfo.h"
#include "engine/device/PictureInfo.h"
#include "engine/device/SoundInfo.h"
#include "engine/device/SpriteInfo.h"
#include "tests/TempFolder.h"

namespace {

using Bytes = std::vector<std::byte>;

// On the page of 4 by 2 pixels, A (x 0, width 4) and B (x 2, width 2) both end at the right edge.
// The border above 0 is what makes IsSliced true.
SpriteInfo Sprite(std::string name, int x, int width) {
    SpriteInfo sprite;
    sprite.name = std::move(name);
    sprite.atlas = "page";
    sprite.x = x;
    sprite.width = width;
    sprite.height = 2;
    sprite.border = {1, 1, 1, 1};
    return sprite;
}

/// A bundle with something of every kind, and the log lines that reading it gave.
class BundleFile : public testing::Test {
protected:
    BundleFile() {
        m_receiver = Log::AddReceiver([this](Log::Level, const std::string& line) { lines.push_back(line); });
        // 4 wide, 2 high and 4 bytes a pixel: the 32 bytes that the reading test expects.
        Bytes pixels(4 * 2 * 4, std::byte{9});
        // The entries refer to each other by name: sprites to "page", frames to the sprites A and
        // B, and the sound to "empty". The chain stops at the first entry that is refused.
        bool isAdded =
            writer.Add("ZiVuriPopup_Language", BundleKind::XML, "<scene/>") &&
            writer.Add("empty", BundleKind::TEXT, "") &&
            writer.Add("page", BundleKind::PICTURE, WritePicture({4, 2, pixels})) &&
            writer.Add("catalogue", BundleKind::CATALOGUE,
                       WriteCatalogue({Sprite("A", 0, 4), Sprite("B", 2, 2)})) &&
            writer.Add(
                "figures", BundleKind::FIGURES,
                WriteFigures(
                    {{"Elf", {{"attack", 300, false, {{"A", 0}, {"B", 150}}, {{"hit", "", 200}}}}}})) &&
            writer.Add("sounds", BundleKind::SOUNDS,
                       WriteSounds({{"click", "empty", SoundCategory::EFFECT, 0.5f}}));
        EXPECT_TRUE(isAdded);
    }
    // The receiver writes into lines through this object, so it has to go before the object does.
    ~BundleFile() override { Log::RemoveReceiver(m_receiver); }

    Ptr<Bundle> Open(const Bytes& bytes, std::optional<std::uint32_t> crc = {}) {
        // The unnamed stream closes at the end of this statement, so all bytes are in the file
        // before Bundle::Open reads it.
        std::ofstream(path, std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
        return Bundle::Open(path, crc);
    }

    BundleWriter writer;
    std::vector<std::string> lines;
    // Must stay above path, which is built from it: members are set up in the order of their
    // declaration.
    const TempFolder folder;
    const std::string path = folder / "bundle";

private:
    int m_receiver;
};

TEST_F(BundleFile, GivesBackWhatWasPacked) {
    Bytes bytes = writer.Bytes();
    // Taken over the whole file, since Open compares it with the checksum the caller expects.
    auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    auto bundle = Open(bytes, static_cast<std::uint32_t>(crc));
    ASSERT_TRUE(bundle);

    // Names are found whatever their case, but the entry keeps the spelling it was packed with.
    EXPECT_EQ(bundle->ReadText("zivuripopup_LANGUAGE"), "<scene/>");
    EXPECT_EQ(bundle->Find("zivuripopup_language")->name, "ZiVuriPopup_Language");
    EXPECT_TRUE(bundle->Find("empty"));
    EXPECT_FALSE(bundle->Find("emp"));
    // An unknown name gives empty data and, as the last check of this test shows, no log line.
    EXPECT_TRUE(bundle->Read("missing").empty());

    auto picture = ReadPicture(*bundle, "page");
    EXPECT_EQ(picture.width, 4);
    EXPECT_EQ(picture.pixels.size(), 32u);
    auto sprites = ReadCatalogue(*bundle);
    ASSERT_EQ(sprites.size(), 2u);
    EXPECT_EQ(sprites[1].name, "B");
    EXPECT_TRUE(sprites[1].IsSliced());
    auto figures = ReadFigures(*bundle);
    ASSERT_EQ(figures.size(), 1u);
    EXPECT_EQ(figures[0].Find("attack")->events[0].time, 200);
    EXPECT_FALSE(figures[0].Find("run"));
    auto sounds = ReadSounds(*bundle);
    ASSERT_EQ(sounds.size(), 1u);
    EXPECT_EQ(sounds[0].volume, 0.5f);
    EXPECT_TRUE(lines.empty());
}

TEST_F(BundleFile, RefusesASecondEntryOfAName) {
    EXPECT_FALSE(writer.Add("PAGE", BundleKind::TEXT, ""));
}

TEST_F(BundleFile, IsRefusedWithOneLineWhenCutShortForeignOrAltered) {
    Bytes whole = writer.Bytes();
    // Starts with an empty file and stays below the full length, so each piece lacks its end and
    // must be refused.
    for (std::size_t length = 0; length < whole.size(); length += 37) {
        lines.clear();
        EXPECT_FALSE(Open({whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(length)})) << length;
        EXPECT_EQ(lines.size(), 1u) << length;
    }
    lines.clear();
    EXPECT_FALSE(Open(Bytes(1000, std::byte{'x'})));
    EXPECT_FALSE(Open(whole, 1234));
    EXPECT_FALSE(Bundle::Open(path + "missing"));
    EXPECT_FALSE(Bundle::Open(folder.path));
    // One line for each of the four: foreign bytes, a wrong checksum, a path without a file, and a
    // folder.
    EXPECT_EQ(lines.size(), 4u);
}

TEST_F(BundleFile, SurvivesAnyDamage) {
    const Bytes whole = writer.Bytes();
    // The fixed seed makes the same damage in every run, so a failing round can be repeated.
    std::mt19937 random(7);
    std::size_t sum = 0;  // every byte that the readers hand out is read
    auto count = [&sum](const std::string& text) { sum += std::hash<std::string>()(text); };
    for (int round = 0; round < 300; ++round) {
        Bytes damaged = whole;
        for (int i = 0; i < 3; ++i) {
            static const int extremes[] = {0, 1, 127, 128, 255};
            // Extreme values do the most harm in sizes and offsets: 127, 128 or 255 in a high byte
            // makes a number huge or negative.
            damaged[random() % damaged.size()] = static_cast<std::byte>(extremes[random() % 5]);
        }
        auto bundle = Open(damaged);
        // A refusal is a good answer here; the checks are for damaged bundles that still open.
        if (!bundle) continue;
        for (auto& entry : bundle->Entries()) {
            for (auto byte : entry.data) sum += static_cast<std::size_t>(byte);
        }
        for (auto& sprite : ReadCatalogue(*bundle)) {
            auto atlas = ReadPicture(*bundle, sprite.atlas);
            // Must hold for damaged sizes too, as whoever draws the atlas relies on width, height
            // and pixels fitting together.
            ASSERT_EQ(atlas.pixels.size(), size_t(atlas.width) * atlas.height * 4);
            ASSERT_TRUE(sprite.x >= 0 && sprite.y >= 0 && sprite.width > 0 && sprite.height > 0);
        }
        for (auto& figure : ReadFigures(*bundle)) {
            // at(0) throws if a reader lets a clip without frames through.
            for (auto& clip : figure.clips) count(clip.name + clip.frames.at(0).sprite);
        }
        for (auto& sound : ReadSounds(*bundle)) count(sound.name);
    }
    // Using the sum also keeps the compiler from dropping the reads above as having no effect.
    EXPECT_NE(sum, 0u);
}

}  // namespace
