/*
 * Packs a small content folder into a temporary place and reads the bundles back with the engine's
 * own readers, so writing and reading are tested together. The fixture's constructor writes the
 * lists and a scene; the art stays missing until a test calls MakeArt, and the packer has to cope
 * with both. Tests then replace files with Write, call Run again on the same output folder and
 * compare what it holds. Run returns the mistakes as lines, so an empty vector means success.
 */
#include "content/pack/Packer.h"

#include <cairo.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "content/pack/Files.h"
#include "content/pack/Image.h"
#include "content/pack/Recipes.h"
#include "engine/device/Bundle.h"
#include "engine/device/FigureInfo.h"
#include "engine/device/PictureInfo.h"
#include "engine/device/SoundInfo.h"
#include "engine/device/SpriteInfo.h"
#include "tests/TempFolder.h"

using namespace Packing;
using namespace std::chrono_literals;

namespace fs = std::filesystem;

namespace {

/// A small content folder, an art package of a few pixels, and a place for the bundles.
class Packer : public testing::Test {
protected:
    // Panel is 20 wide, but its rectangle starts at x = -3 and is 23 wide: it ends flush at 20 and
    // sticks out by 3 on the left only, which KeepsShadowsOutsideOfTheElement measures. The art
    // named in the other lists is not made here.
    Packer() {
        Write("skin/a.svg",
              "<svg xmlns='http://www.w3.org/2000/svg'>\n"
              "<svg id='Panel' width='20' height='10' overflow='visible'>"
              "<rect x='-3' width='23' height='10' fill='#00f'/></svg>\n</svg>");
        Write("skin/sprites.txt", "Panel border=4 scale=1  # most things lie on one\n");
        Write("scenes/shop/Shop.xml", "<scene name='Shop'/>");
        Write("pictures/items.txt", "Item_Coin file=coin.png size=30,20\n");
        Write("figures/units.txt", "Elf file=elf team=#0000ff skill=magic\n");
        Write("sounds/all.txt", "\"GO _5\" file=go.wav volume=0.5\nbgm file=song.ogg category=music\n");
    }

    void Write(const std::string& name, const std::string& text) const {
        fs::create_directories(fs::path(content + "/" + name).parent_path());
        std::ofstream(content + "/" + name) << text;
    }

    /// `width` x `height` pixels of one colour (0xaarrggbb) in the middle of an empty picture of 20 x 20.
    void Draw(const std::string& name, std::uint32_t colour, int width, int height) const {
        // The names begin with a slash, so they are appended as text; the / operator of fs::path
        // would take such a name as absolute and drop the art folder.
        fs::create_directories(fs::path(art + name).parent_path());
        Image image(20, 20);
        for (int y = 0; y < height; ++y) {
            // Centres the block: 4 x 10 fills rows 5 to 14 and columns 8 to 11, while 20 x 20
            // leaves no empty edge.
            std::fill_n(image.Row(10 - height / 2 + y) + 10 - width / 2, width, colour);
        }
        ASSERT_EQ(cairo_surface_write_to_png(image.Surface(), (art + name).c_str()), CAIRO_STATUS_SUCCESS);
    }
    void MakeArt() const {
        for (auto file :
             {"elf", "elf-attack-1", "elf-attack-2", "elf-attack-3", "elf-se-magic1", "elf-defend"}) {
            Draw("/data/core/images/" + std::string(file) + ".png", 0xffec008c, 4, 10);
        }
        Draw("/data/core/images/coin.png", 0xffffcc00, 20, 20);
        fs::create_directories(art + "/sounds");
        std::ofstream(art + "/sounds/go.wav") << "beep";
    }

    std::vector<std::string> Run() const { return Pack({.content = content, .out = out, .art = art}); }

    // Members are initialised in the order of their declaration and the paths below are made from
    // root, so it has to stay first.
    const TempFolder root;
    const std::string content = root / "content";
    const std::string art = root / "art";
    const std::string out = root / "out";
};

const SpriteInfo* Find(const std::vector<SpriteInfo>& sprites, std::string_view name) {
    for (auto& sprite : sprites) {
        if (sprite.name == name) return &sprite;
    }
    return nullptr;
}

TEST_F(Packer, KeepsShadowsOutsideOfTheElement) {
    ASSERT_EQ(Run(), std::vector<std::string>());
    auto skin = ReadCatalogue(*Bundle::Open(out + "/skin"));
    ASSERT_EQ(skin.size(), 1u);
    EXPECT_EQ(skin[0].sizeX, 20);
    EXPECT_EQ(skin[0].border, (Sides{4, 4, 4, 4}));
    EXPECT_GE(skin[0].overdraw.left, 3);
    EXPECT_LE(skin[0].overdraw.right, 1);
}

// MakeArt is not called, yet Run must report nothing: the coin keeps the 30 x 20 of its list, the
// figure has all the clips asked for below, and the sound leads to silence.wav.
TEST_F(Packer, DrawsEmblemsWithoutTheArt) {
    ASSERT_EQ(Run(), std::vector<std::string>());
    auto items = ReadCatalogue(*Bundle::Open(out + "/pictures"));
    ASSERT_EQ(items.size(), 1u);
    EXPECT_EQ(items[0].sizeX, 30);
    EXPECT_EQ(items[0].sizeY, 20);

    auto figures = ReadFigures(*Bundle::Open(out + "/figures"));
    ASSERT_EQ(figures.size(), 1u);
    for (auto clip : {"stand", "idle", "run", "defend", "attack", "skill", "death"}) {
        EXPECT_TRUE(figures[0].Find(clip)) << clip;
    }
    EXPECT_EQ(figures[0].Find("attack")->events.at(0).name, "event_startattack");

    auto sounds = ReadSounds(*Bundle::Open(out + "/sounds"));
    ASSERT_EQ(sounds.size(), 2u);
    EXPECT_EQ(sounds[0].name, "GO _5");
    EXPECT_EQ(sounds[0].entry, "silence.wav");
}

// The list asks for coin.png while only coin.webp is there, still holding PNG data.
// {,gems/}gem.png stands for gem.png or gems/gem.png, of which just the second exists. Neither may
// count as a mistake.
TEST_F(Packer, FindsArtWhereAnotherReleaseHasIt) {
    Write("pictures/items.txt", "Item_Coin file=coin.png\nItem_Gem file={,gems/}gem.png\n");
    MakeArt();
    const fs::path images = art + "/data/core/images";
    fs::rename(images / "coin.png", images / "coin.webp");  // what it really is, its first bytes say
    Draw("/data/core/images/gems/gem.png", 0xff00ccff, 20, 20);
    EXPECT_EQ(Run(), std::vector<std::string>());
}

TEST_F(Packer, MakesClipsOfTheFramesOfAUnit) {
    MakeArt();
    ASSERT_EQ(Run(), std::vector<std::string>());
    auto bundle = Bundle::Open(out + "/figures");
    auto figures = ReadFigures(*bundle);
    ASSERT_EQ(figures.size(), 1u);
    EXPECT_EQ(figures[0].Find("attack")->frames.size(), 3u);
    EXPECT_EQ(figures[0].Find("skill")->frames.size(), 1u);
    EXPECT_EQ(figures[0].Find("death")->frames[0].sprite, figures[0].Find("defend")->frames[0].sprite);

    auto sprites = ReadCatalogue(*bundle);
    auto elf = Find(sprites, figures[0].Find("stand")->frames[0].sprite);
    ASSERT_TRUE(elf);
    EXPECT_EQ(elf->sizeX, 20);
    EXPECT_EQ(elf->scale, 2);
    EXPECT_EQ(elf->atlas, "figure/Elf");
    EXPECT_NEAR(elf->width, 10, 2);  // empty edges are cut away, all but a pixel
    // Left of the block are 8 empty columns. At scale 2 the one pixel that is kept makes 0.5
    // units, so 7.5 are cut away; the sign is negative because the picture ends inside its size
    // and not beyond it. Likewise the width is 4 * 2 + 2 = 10 pixels.
    EXPECT_NEAR(elf->overdraw.left, -7.5, 0.5);
    EXPECT_TRUE(figures[0].Find("skill")->events.empty()) << "a cut scene would land its blow";
    EXPECT_EQ(figures[0].Find("attack2")->events.at(0).name, "event_startattack");
    auto page = ReadPicture(*bundle, elf->atlas);
    // A page is a run of rows with 4 bytes a pixel, so the offset is (row * page width + column) *
    // 4. Bytes 0 and 2 are red and blue: 0xffec008c was drawn, and team=#0000ff asks for blue.
    auto middle =
        page.pixels.subspan(((elf->y + elf->height / 2) * page.width + elf->x + elf->width / 2) * 4, 4);
    EXPECT_LT(std::to_integer<int>(middle[0]), 20);  // magenta became blue
    EXPECT_GT(std::to_integer<int>(middle[2]), 235);

    auto sounds = Bundle::Open(out + "/sounds");
    EXPECT_EQ(sounds->ReadText("go.wav"), "beep");
    EXPECT_EQ(ReadSounds(*sounds)[1].entry, "silence.wav");  // music is a package of its own
}

TEST_F(Packer, WhatAPictureBecomesDoesNotDependOnOthers) {
    MakeArt();
    Write("pictures/icons.txt", "Icon file=coin.png square=64");
    auto packed = [this] {
        EXPECT_EQ(Run(), std::vector<std::string>());
        auto bundle = Bundle::Open(out + "/pictures");
        auto pixels = ReadPicture(*bundle, "icons").pixels;
        return std::vector(pixels.begin(), pixels.end());
    };
    auto alone = packed();
    EXPECT_FALSE(alone.empty());
    // This list sorts before icons.txt and uses the same coin.png at another size, so any
    // influence of order or of shared sources would show in the pixels of the page icons.
    Write("pictures/a.txt", "First file=elf.png square=64\nSecond file=coin.png square=50");
    EXPECT_EQ(packed(), alone);
}

TEST_F(Packer, WritesOnlyWhatHasChanged) {
    auto times = [this] {
        std::map<std::string, fs::file_time_type> result;
        for (auto& file : FilesIn(out)) result[fs::path(file).filename()] = fs::last_write_time(file);
        return result;
    };
    Run();
    // Sets all times to the clock's epoch, so a file that is written again shows even if both runs
    // fall within one tick of the file system.
    for (auto& file : FilesIn(out)) fs::last_write_time(file, fs::file_time_type());
    auto before = times();
    Run();
    EXPECT_EQ(times(), before);

    Write("scenes/shop/Shop.xml", "<scene name='Shop'><text/></scene>");
    Run();
    auto after = times();
    EXPECT_NE(after["scenes"], before["scenes"]);
    EXPECT_EQ(after["skin"], before["skin"]);

    auto versions = nlohmann::json::parse(ReadFile(out + "/Versions.txt"));
    ASSERT_EQ(versions["bundles"].size(), Recipes().size());
    for (auto& bundle : versions["bundles"]) {
        std::string file = out + "/" + bundle["bundleName"].get<std::string>();
        EXPECT_EQ(bundle["size"], fs::file_size(file));
        EXPECT_TRUE(Bundle::Open(file, bundle["crc"].get<std::uint32_t>()));
    }
}

TEST_F(Packer, PacksChangedScenesAndMotions) {
    // All seven folders go into the one bundle scenes. The second text proves that a change in
    // each of them is noticed while the output of the first run is still there.
    for (auto folder : {"scenes", "templates", "kit", "clips", "animators", "effects", "curves"}) {
        const std::string file = std::string(folder) + "/Motion.xml";
        for (std::string text : {"<earlier/>", "<later/>"}) {
            Write(file, text);
            ASSERT_EQ(Run(), std::vector<std::string>());
            EXPECT_EQ(Bundle::Open(out + "/scenes")->ReadText(file), text);
        }
    }
}

// Stages a packer that dies halfway. The child is stopped inside its write and leaves a file that
// ends in its process number; other runs must keep that file while the process exists and remove
// it afterwards.
TEST_F(Packer, RemovesWhatInterruptedRunsHaveLeft) {
    auto written = [this](const std::string& ending) {
        return std::ranges::count_if(FilesIn(out), [&](auto& file) { return file.ends_with(ending); });
    };
    Run();
    // Gives the child something to write; with unchanged content it would not reach the limit and
    // would never stop.
    Write("scenes/shop/Shop.xml", "<scene name='Shop'><text/></scene>");
    pid_t other = fork();
    if (other == 0) {  // stops while it writes the changed bundle
        // A write beyond RLIMIT_FSIZE raises SIGXFSZ, and the handler stops the process at that
        // very point, with the file half written.
        std::signal(SIGXFSZ, [](int) { raise(SIGSTOP); });
        const rlimit few{100, 100};  // bytes
        setrlimit(RLIMIT_FSIZE, &few);
        Run();
        // Without it the child would go on into the parent's half of the test; _exit also skips
        // the exit handlers of the copied process.
        _exit(0);
    }
    int status = 0;
    ASSERT_EQ(waitpid(other, &status, WUNTRACED), other);
    ASSERT_TRUE(WIFSTOPPED(status));
    const std::string ending = "." + std::to_string(other);
    EXPECT_EQ(written(ending), 1);
    Run();
    EXPECT_EQ(written(ending), 1) << "it is still being written";

    kill(other, SIGKILL);
    // Reaps the child. Until then even a killed process keeps its number, and could still pass for
    // the writer of the file.
    waitpid(other, &status, 0);
    std::ofstream(out + "/scenes.1") << "by a process whose number another one has now";
    std::ofstream(out + "/Versions.txt.99999999");
    // None of these is a bundle's name followed by a dot and a whole number, so they are not the
    // packer's to remove: they are the 4 in the sum below.
    for (auto foreign : {"/notes.1", "/scenes.1.gz", "/scenes.old", "/scenes."}) std::ofstream(out + foreign);
    Run();
    EXPECT_EQ(written(ending), 0);
    EXPECT_EQ(FilesIn(out).size(), Recipes().size() + 2 + 4) << testing::PrintToString(FilesIn(out));
}

TEST_F(Packer, MendsWhatWasDamagedAndKeptItsSize) {
    MakeArt();
    std::ofstream(art + "/sounds/go.wav") << std::string(9 << 20, '~');  // so large is read only when touched
    Run();
    // An hour back, so that writing the damaged file below surely gives it another time than the
    // one set here.
    for (auto& file : FilesIn(out)) fs::last_write_time(file, fs::file_time_type::clock::now() - 1h);
    for (const char* name : {"scenes", "sounds", "Versions.txt"}) {
        const std::string file = out + "/" + name, whole = ReadFile(file);
        std::string damaged = whole;
        damaged[whole.size() / 2] ^= 1;
        std::ofstream(file, std::ios::binary) << damaged;
        Run();
        // Compared inside EXPECT_TRUE, as EXPECT_EQ would print megabytes of sound when it fails.
        EXPECT_TRUE(ReadFile(file) == whole) << name;
    }
}

TEST_F(Packer, TellsEveryMistakeWithItsLine) {
    MakeArt();
    // Each entry is a file with one mistake and a piece of the line that must report it. Names
    // clash without regard to case: shop.xml with Shop.xml, item_coin with Item_Coin. The crop of
    // p2 starts at 5 and takes 20, so it would reach 25 in a picture of 20.
    const struct {
        std::string file, text, line;
    } mistakes[] = {
        {"skin/b.svg", "<svg>\n<svg id='Lost' width='1' height='1'/>\n</svg>",
         "b.svg:2: 'Lost' stands in no list"},
        {"skin/more.txt", "\nGhost\n", "skin/more.txt:2: no drawing has an <svg id=\"Ghost\">"},
        {"scenes/Bad.xml", "<scene>\n<text>\n</scene>", "scenes/Bad.xml:3: Start-end tags mismatch"},
        {"scenes/other/shop.xml", "<scene/>", "scenes/shop/Shop.xml: there is a Shop.xml already"},
        {"pictures/p1.txt", "A file=none.png", "p1.txt:1: the art package has no data/core/images/none.png"},
        {"pictures/p2.txt", "B file=coin.png crop=5,5,20,20",
         "p2.txt:1: crop= leaves the picture, which is 20 x 20"},
        {"pictures/p3.txt", "C file=coin.png colour=red", "p3.txt:1: nobody knows the word 'colour'"},
        {"pictures/p4.txt", "item_coin file=coin.png", "p4.txt:1: there is a 'item_coin' already"},
        {"pictures/p5.txt", "D file=coin.png size=big", "p5.txt:1: size=big should be 2 numbers"},
        {"pictures/p6.txt", "E file=coin.png tint=#12", "p6.txt:1: tint=#12 should be a colour"},
        {"pictures/p7.txt", "F", "p7.txt:1: 'F' lacks file="},
        {"figures/more.txt", "Orc file=elf attack=axe", "more.txt:1: there are no frames elf-axe"},
        {"sounds/more.txt", "x file=go.wav category=noise",
         "more.txt:1: category= is music, effect or voice"},
    };
    for (auto& mistake : mistakes) Write(mistake.file, mistake.text);

    auto lines = Run();
    for (auto& mistake : mistakes) {
        auto fits = [&mistake](const std::string& line) {
            return line.find(mistake.line) != std::string::npos;
        };
        EXPECT_EQ(std::count_if(lines.begin(), lines.end(), fits), 1) << mistake.line;
    }
    // As each mistake was found once, equal counts mean that there is no further line, such as a
    // false alarm or an error that follows from another.
    EXPECT_EQ(lines.size(), std::size(mistakes)) << testing::PrintToString(lines);
    EXPECT_FALSE(fs::exists(out + "/Versions.txt"));
}

}  // namespace
