/*
 * Turns the lines of the picture lists into sprites of an atlas, in three passes that share the
 * index of the line. The first loads, crops and chooses a size, the second enlarges the small
 * pixel art in place, and the third brings each picture to its final pixels, colours and trims it
 * and adds it to the atlas. A picture that fails leaves its place in `drawn` empty, and the last
 * pass goes past it. Without an art package the first pass adds emblems, and the others find
 * nothing to do.
 */
#include "content/pack/Art.h"
#include "content/pack/Atlas.h"
#include "content/pack/Enlarge.h"
#include "content/pack/Parallel.h"
#include "content/pack/Pave.h"
#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"

namespace Packing {

namespace {

constexpr float IconScale = 2;      // pixels for a unit of the screen: icons are also shown large
constexpr int PixelArtLimit = 200;  // wider pictures are paintings

/// What a line of content/pictures/*.txt asks for; docs/adding-a-picture.md explains the words.
struct PictureLine {
    explicit PictureLine(SourceLine& line)
        : file(line.Needed("file")),
          crop(line.Numbers("crop", {0, 0, 0, 0})),
          size(line.Numbers("size", {0, 0})),
          square(line.Numbers("square", {0})[0]),
          round(line.Numbers("round", {0})[0]),
          zoom(line.Numbers("zoom", {1})[0]),
          pave(static_cast<int>(line.Numbers("pave", {0})[0])),
          fade(static_cast<int>(line.Numbers("fade", {0})[0])),
          tint(line.Colour("tint")),
          team(line.Colour("team")) {
        // Each word asked for above has left the line by now, so only unknown ones are reported.
        line.Finish();
    }
    // Pixels for a unit: `square` is drawn at the icon scale and takes no notice of `zoom`.
    float Scale() const { return square > 0 ? IconScale : zoom; }

    std::string file;
    std::vector<float> crop;
    std::vector<float> size;
    float square;
    float round;
    float zoom;
    int pave;
    int fade;
    int tint;
    int team;
};

bool IsSize(float width, float height) {
    return width >= 1 && width <= 4096 && height >= 1 && height <= 4096;
}

/// A picture on its way to its size.
struct Drawn {
    Image image;
    int width, height;  // that it is to have
    int factor = 1;     // by which it is to be enlarged before
};

/// What is to be larger than its source is pixel art, and is enlarged as such.
Drawn Scale(const Image& image, const Frame& frame, int width, int height) {
    // Only the widths decide. A frame 40 wide that is to be 100 passes the bound of 60 and gets
    // the factor (100 + 39) / 40 = 3; it stays 40 wide here, grows to 120 in `Enlarge` and is
    // brought down to 100 in `Finish`.
    if (width < frame.width * 3 / 2 || frame.width > PixelArtLimit)
        return {Cut(image, frame, width, height), width, height};
    int factor = std::min((width + frame.width - 1) / frame.width, 6);
    return {Cut(image, frame, frame.width, frame.height), width, height, factor};
}

/// The visible part in the middle of a square. Small art grows to six times its size at most.
Drawn Square(const Image& image, int side) {
    Frame visible = VisibleFrame(image);
    int longer = std::max(visible.width, visible.height);
    // For a side of 96 the square is at least 96 / 6 = 16 wide: art of 10 x 8 then gets 3 pixels
    // at the left and 4 above, and is enlarged by 6.
    int frame = std::max(longer, side / 6);
    Image centred(frame, frame);
    int left = (frame - visible.width) / 2, top = (frame - visible.height) / 2;
    for (int y = 0; y < visible.height; ++y) {
        const std::uint32_t* from = image.Row(visible.y + y) + visible.x;
        std::copy(from, from + visible.width, centred.Row(top + y) + left);
    }
    return Scale(centred, {0, 0, frame, frame}, side, side);
}

/// grass.png, grass2.png, grass3.png …
std::optional<Image> LoadPaved(const std::string& path, int count) {
    std::vector<Image> hexes;
    for (int number = 1; number <= count; ++number) {
        auto hex =
            LoadImage(number == 1 ? path : path.substr(0, path.rfind('.')) + std::to_string(number) + ".png");
        if (!hex) return {};
        hexes.push_back(*hex);
    }
    return Pave(hexes);
}

std::optional<Drawn> Draw(const SourceLine& line, const PictureLine& wish, const std::string& path) {
    auto image = wish.pave > 0 ? LoadPaved(path, wish.pave) : LoadImage(path);
    if (!image) {
        line.Fault(path + " cannot be read");
        return {};
    }
    // Comes before any cut or scaling, so it works on the source's own pixels.
    if (wish.team >= 0) ColourTeam(*image, wish.team);
    Frame frame{0, 0, image->Width(), image->Height()};
    if (wish.crop[2] > 0) {
        frame = {static_cast<int>(wish.crop[0]), static_cast<int>(wish.crop[1]),
                 static_cast<int>(wish.crop[2]), static_cast<int>(wish.crop[3])};
        if (frame.x < 0 || frame.y < 0 || frame.height < 1 || frame.x + frame.width > image->Width() ||
            frame.y + frame.height > image->Height()) {
            line.Fault("crop= leaves the picture, which is " + std::to_string(image->Width()) + " x " +
                       std::to_string(image->Height()));
            return {};
        }
    }
    // The first number of `size` decides for both. With size=50,20 and zoom=1.5 the picture has 75
    // x 30 pixels, and `Finish` divides by the scale to get 50 x 20 units again.
    int width = wish.size[0] > 0 ? static_cast<int>(wish.size[0]) : frame.width;
    int height = wish.size[0] > 0 ? static_cast<int>(wish.size[1]) : frame.height;
    width = static_cast<int>(static_cast<float>(width) * wish.zoom);
    height = static_cast<int>(static_cast<float>(height) * wish.zoom);
    // Goes before `size` and `zoom`. The crop is cut out at its own size first, so that `Square`
    // looks for the visible part within it alone.
    if (wish.square > 0)
        return Square(Cut(*image, frame, frame.width, frame.height),
                      static_cast<int>(wish.square * IconScale));
    return Scale(*image, frame, width, height);
}

/// With its size, it gets its colours and edges.
void Finish(Drawn& drawn, const PictureLine& wish, SpriteInfo sprite, Atlas& atlas) {
    auto& [image, width, height, factor] = drawn;
    // A whole factor can miss the wanted size, so the enlarged picture is brought to it here,
    // before the edges, which are measured in final pixels.
    if (factor > 1) image = Cut(image, {0, 0, image.Width(), image.Height()}, width, height);
    if (wish.tint >= 0) Tint(image, wish.tint);
    if (wish.fade > 0) FadeLeftEdge(image, wish.fade);
    if (wish.round > 0) RoundCorners(image, wish.round * wish.Scale());
    sprite.scale = wish.Scale();
    sprite.sizeX = static_cast<float>(width) / sprite.scale;
    sprite.sizeY = static_cast<float>(height) / sprite.scale;
    Image trimmed = Trim(sprite, image, 1);
    atlas.Add(std::move(sprite), std::move(trimmed));
}

/// As large as the picture would be, but coarse: nobody admires it.
void AddEmblem(SpriteInfo sprite, const PictureLine& wish, Atlas& atlas) {
    // The same order as in `Draw`: square, then size, then crop. With none of them the size would
    // be in the file, which is not opened here, so a fixed one is taken.
    float width = wish.square > 0 ? wish.square : wish.size[0] > 0 ? wish.size[0] : wish.crop[2];
    float height = wish.square > 0 ? wish.square : wish.size[0] > 0 ? wish.size[1] : wish.crop[3];
    if (width <= 0) width = height = wish.pave > 0 ? PavedSide : 72;
    sprite.sizeX = width;
    sprite.sizeY = height;
    // The shorter side gets about 96 pixels at most: 192 x 384 units give a scale of 0.5 and 96 x
    // 192 pixels.
    sprite.scale = std::min(1.0f, 96 / std::min(width, height));
    atlas.Add(sprite, Art::Emblem(sprite.name, static_cast<int>(std::ceil(width * sprite.scale)),
                                  static_cast<int>(std::ceil(height * sprite.scale))));
}

bool IsUsable(const SourceLine& line, const PictureLine& wish) {
    // Zero is what a missing word gives, so it passes. This has to come before `Draw` and
    // `AddEmblem`, which turn these numbers into pixels without asking again.
    if ((wish.crop[2] != 0 && !IsSize(wish.crop[2], wish.crop[3])) ||
        (wish.size[0] != 0 && !IsSize(wish.size[0], wish.size[1])) ||
        (wish.square != 0 && !IsSize(wish.square, wish.square))) {
        line.Fault("a picture is between 1 and 4096 pixels wide and high");
        return false;
    }
    if (!(wish.zoom >= 1 && wish.zoom <= 4)) {
        line.Fault("zoom= is between 1 and 4");
        return false;
    }
    return true;
}

}  // namespace

/// Every list is an atlas of the name of its file; large pictures stand alone.
void PackPictures(Workbench& bench) {
    Atlas atlas;
    auto lines = ReadLines(bench.content + "/pictures", bench.faults);
    std::vector<PictureLine> wishes(lines.begin(), lines.end());
    std::vector<std::optional<Drawn>> drawn(lines.size());
    auto named = [&](size_t i) {
        SpriteInfo sprite;
        sprite.name = lines[i].Name();
        sprite.atlas = lines[i].ListName();
        return sprite;
    };
    ForAll("Drawing the pictures", lines.size(), [&](size_t i) {
        if (!IsUsable(lines[i], wishes[i])) return;
        if (bench.art.empty()) return AddEmblem(named(i), wishes[i], atlas);
        std::string path = Art::Find(bench, lines[i], {"data/core/images", "images"}, wishes[i].file);
        if (!path.empty()) drawn[i] = Draw(lines[i], wishes[i], path);
    });
    // `Enlarge` gets pointers into `drawn`, which must keep its elements where they are until it
    // is done.
    std::vector<PixelArt> small;
    for (auto& picture : drawn)
        if (picture && picture->factor > 1) small.push_back({&picture->image, picture->factor});
    Enlarge("Enlarging the pictures", small);
    ForAll("Finishing the pictures", lines.size(), [&](size_t i) {
        if (drawn[i]) Finish(*drawn[i], wishes[i], named(i), atlas);
    });
    atlas.Write(bench.writer);
}

}  // namespace Packing
