/*
 * Turns the lines of the figures' sources into clips with timed frames and events, and into an
 * atlas for each figure. The work goes in phases, each of which needs the one before to be
 * complete: every line is read and its pictures loaded, the small pictures of all figures are
 * enlarged together, then they are measured, trimmed and added to the atlas, and at last pages and
 * the list of figures are written. One maker carries each figure through these phases. Without an
 * art package each figure gets an emblem for its pictures.
 */
#include "engine/device/FigureInfo.h"

#include <filesystem>

#include "content/pack/Art.h"
#include "content/pack/Atlas.h"
#include "content/pack/Enlarge.h"
#include "content/pack/Files.h"
#include "content/pack/Parallel.h"
#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"

namespace Packing {

namespace {

/// How a clip is found among the files of a unit, and how it runs. Times are milliseconds.
struct ClipRule {
    // Also the key in a figure's line that replaces `endings` with one of its own.
    const char* name;
    std::vector<std::string> endings;  // of the files' names; the first that exists
    const char* fallback;              // the clip that stands in when there are no frames
    int frameTime;
    int shortest;  // a clip of one or two frames is stretched to this
    bool isLooping = false;
};

// The order matters: a fallback must stand above the clips that use it, because `AddClip` looks it
// up among those already made. `stand` has none, so it must always get a frame.
const ClipRule rules[] = {
    {"stand", {"stand", "standing", "bob"}, "", 150, 900, true},
    {"idle", {"idle"}, "stand", 120, 900},
    {"run", {"run", "moving", "fly"}, "stand", 70, 420, true},
    {"defend", {"defend"}, "stand", 110, 330},
    {"attack", {"attack", "melee", "melee-attack", "attack-sword", "sword"}, "stand", 80, 480},
    {"skill", {"magic", "attack-magic", "ranged", "bow-attack"}, "attack", 80, 480},
    {"attack2", {}, "skill", 80, 480},  // the same with a blow; `skill` is only a pose, as for a cut scene
    {"death", {"die", "dying", "death"}, "defend", 110, 600},
};

/// The files elf-attack-1.png, elf-attack-2.png … or elf-attack1.png … for the stem elf-attack, or the one
/// file without a number.
std::vector<std::string> FindFrames(const std::string& stem) {
    std::vector<std::string> frames;
    for (const char* separator : {"-", ""}) {
        // Counting stops at the first gap: with 1, 2 and 4 there, only 1 and 2 are used. The two
        // ways of numbering are not mixed.
        for (int number = 1;; ++number) {
            std::string file = stem + separator + std::to_string(number) + ".png";
            if (!std::filesystem::exists(file)) break;
            frames.push_back(file);
        }
        if (!frames.empty()) return frames;
    }
    if (std::filesystem::exists(stem + ".png")) frames.push_back(stem + ".png");
    return frames;
}

/// Many units look to both sides; the client shows the one that looks to the lower right.
std::vector<std::string> FindFrames(const std::string& base, const std::vector<std::string>& endings) {
    // An earlier ending wins over the side: `elf-se-stand` is taken before `elf-standing`.
    for (auto& ending : endings) {
        for (const char* side : {"", "se-"}) {
            auto frames = FindFrames(base + "-" + side + ending);
            if (!frames.empty()) return frames;
        }
    }
    return {};
}

/// Makes one figure: its clips, and the sprites for an atlas of its own.
class FigureMaker {
public:
    // Keeps references, so the bench and the lines must outlive it and the list of lines must not
    // change.
    FigureMaker(Workbench& bench, SourceLine& line)
        : m_bench(bench), m_line(line), m_figure{.name = line.Name(), .clips = {}} {}

    // Runs on many threads at once, one figure each. A bad value is reported and reading goes on,
    // so that one run shows more than the first fault.
    void Read() {
        m_team = m_line.Colour("team");
        m_blow = m_line.Numbers("blow", {0.6f})[0];
        m_sound = m_line.Text("sound");
        m_shake = static_cast<int>(m_line.Numbers("shake", {0})[0]);
        m_feet = m_line.Numbers("feet", {18})[0];
        m_size = m_line.Numbers("size", {1})[0];
        m_zoom = static_cast<int>(m_line.Numbers("zoom", {2})[0]);
        if (m_zoom < 2 || m_zoom > 6) m_line.Fault("zoom= enlarges the art 2 to 6 times");
        // Written as a negation so that NaN is refused too; `m_size <= 0` would let it pass.
        if (!(m_size > 0)) m_line.Fault("size= is a share of the size of its art, above 0");
        if (!(m_blow >= 0 && m_blow <= 1)) m_line.Fault("blow= is a share of the attack, from 0 to 1");
        // 0 passes as well: it is the default and means no shaking.
        if (m_shake < 0 || m_shake > 5) m_line.Fault("shake= is a grade from 1 to 5");
        std::string effect = m_line.Text("effect");
        effect.empty() ? MakeUnit() : MakeEffect(effect);
        m_line.Finish();
    }

    const FigureInfo& Figure() const { return m_figure; }
    // Open to change, because `Enlarge` replaces the images in place.
    std::vector<Image>& Images() { return m_images; }
    /// Units are pixel art that cameras come close to; effects are soft.
    int Factor() const { return m_isEffect || m_bench.art.empty() ? 1 : m_zoom; }

    // Must come after the enlarging, since the scale counts on it: 72 pixels enlarged twice are
    // 144, and with `size` 1 the scale is 2, so the sprite is 72 units high again. With `feet` 18
    // its pivot then lies at 0.5 - 18 / 72 = 0.25.
    void Fill(Atlas& atlas) const {
        for (size_t i = 0; i < m_images.size(); ++i) {
            SpriteInfo sprite;
            sprite.name = m_names[i];
            sprite.atlas = "figure/" + m_figure.name;
            sprite.scale = static_cast<float>(Factor()) / m_size;
            // The size is that of the whole picture, taken before trimming; `Trim` makes up for
            // what it cuts through the overdraw.
            sprite.sizeX = static_cast<float>(m_images[i].Width()) / sprite.scale;
            sprite.sizeY = static_cast<float>(m_images[i].Height()) / sprite.scale;
            // The art centres units on their field; the feet stand a little lower.
            if (!m_isEffect) sprite.pivotY = 0.5f - m_feet * m_size / sprite.sizeY;
            Image trimmed = Trim(sprite, m_images[i], 1);
            atlas.Add(std::move(sprite), std::move(trimmed));
        }
    }

private:
    void MakeUnit() {
        std::string file = m_line.Needed("file");
        std::string still;  // the figure at rest
        if (!m_bench.art.empty())
            still = Art::Find(m_bench, m_line, {Folder}, file.empty() ? "" : file + ".png");
        for (auto& rule : rules) {
            std::string ending = m_line.Text(rule.name);
            std::vector<std::string> frames;
            if (!still.empty()) {
                // The frames lie beside the still picture, so its path without the extension is
                // their stem, whichever folder spelling was found.
                std::string base = still.substr(0, still.rfind('.'));
                frames = FindFrames(base, ending.empty() ? rule.endings : std::vector{ending});
                if (frames.empty() && !ending.empty())
                    m_line.Fault("there are no frames " + file + "-" + ending);
            }
            // Only `stand` has no fallback; it shows the still picture. Where that is missing,
            // `still` is empty and `AddSprite` draws the emblem, which the other clips then
            // borrow.
            if (frames.empty() && !*rule.fallback) frames.push_back(still);
            AddClip(rule, frames);
        }
    }

    void MakeEffect(const std::string& file) {
        ClipRule rule{"play", {}, "", static_cast<int>(m_line.Numbers("time", {60})[0]), 0};
        if (rule.frameTime < 1 || rule.frameTime > 10000) {
            m_line.Fault("time= is in milliseconds, for each frame");
            // Goes on with the default, so that the clip's length stays sensible after the fault.
            rule.frameTime = 60;
        }
        // One empty name stands for one frame with the emblem.
        std::vector<std::string> frames{""};
        if (!m_bench.art.empty()) {
            frames = FindFrames(m_bench.art + "/" + Folder + "/" + file);
            if (frames.empty()) return m_line.Fault("the art package has no frames " + file);
        }
        // Makes `Factor` 1 and leaves the pivot alone, so it must be set before the images are
        // enlarged or measured.
        m_isEffect = true;
        AddClip(rule, frames);
    }

    void AddClip(const ClipRule& rule, const std::vector<std::string>& files) {
        FigureClip clip{
            .name = rule.name, .length = 0, .isLooping = rule.isLooping, .frames = {}, .events = {}};
        if (files.empty()) {
            // Borrows the frames, not the timing: the times are set anew below from this clip's
            // own rule.
            clip.frames = m_figure.Find(rule.fallback)->frames;
        } else {
            for (auto& file : files) clip.frames.push_back({.sprite = AddSprite(file), .time = 0});
        }
        int count = static_cast<int>(clip.frames.size());
        // Two frames of `attack` would take 2 * 80 = 160 ms and are stretched to 480, starting at
        // 0 and 240. Seven take 560 and keep their 80 each.
        clip.length = std::max(count * rule.frameTime, rule.shortest);
        for (int i = 0; i < count; ++i) clip.frames[i].time = clip.length * i / count;

        std::string_view name = rule.name;
        // Meets `attack` and `attack2`, but only the first has the sound. With a length of 480 and
        // a blow of 0.6 the events come at 288 ms; a shake of 3 is passed on as "103".
        if (name.starts_with("attack")) {
            int blow = static_cast<int>(static_cast<float>(clip.length) * m_blow);
            if (name == "attack" && !m_sound.empty())
                clip.events.push_back({.name = "event_Sound", .argument = m_sound, .time = blow});
            if (m_shake > 0)
                clip.events.push_back(
                    {.name = "event_camerashaker", .argument = std::to_string(100 + m_shake), .time = blow});
            clip.events.push_back({.name = "event_startattack", .argument = "", .time = blow});
        }
        m_figure.clips.push_back(clip);
    }

    /// The name of the sprite that shows `file`; an empty file gives the figure's emblem.
    std::string AddSprite(const std::string& file) {
        // Clips that use the same file share one sprite. The new entry is already counted by
        // `size()`, so the names run from "elf/1".
        auto [known, isNew] = m_sprites.try_emplace(file);
        if (!isNew) return known->second;
        known->second = m_figure.name + "/" + std::to_string(m_sprites.size());
        auto image = file.empty() ? Art::Emblem(m_figure.name, 56, 56) : LoadImage(file);
        if (!image) {
            m_line.Fault(file + " cannot be read");
            // The name is given back without a picture behind it, so that reading can go on after
            // the fault. `m_names` and `m_images` both stay without an entry, which keeps their
            // indices in step.
            return known->second;
        }
        // A negative `m_team`, as it starts out, means that nothing is recoloured.
        if (m_team >= 0) ColourTeam(*image, m_team);
        m_names.push_back(known->second);
        m_images.push_back(std::move(*image));
        return known->second;
    }

    static constexpr const char* Folder = "data/core/images";
    Workbench& m_bench;
    SourceLine& m_line;
    FigureInfo m_figure;
    std::map<std::string, std::string> m_sprites;  // file to sprite
    std::vector<std::string> m_names;              // of the sprites
    std::vector<Image> m_images;                   // in the same order
    int m_team = -1, m_shake = 0, m_zoom = 2;
    float m_blow = 0, m_feet = 0, m_size = 1;
    std::string m_sound;
    bool m_isEffect = false;
};

}  // namespace

void PackFigures(Workbench& bench) {
    auto lines = ReadLines(bench.content + "/figures", bench.faults);
    std::vector<FigureMaker> makers;
    for (auto& line : lines) makers.emplace_back(bench, line);
    ForAll("Reading the figures", makers.size(), [&](size_t i) { makers[i].Read(); });

    // These pointers lead into the makers' own lists, so no maker or image may be added until
    // `Enlarge` is done.
    std::vector<PixelArt> small;
    for (auto& maker : makers)
        for (Image& image : maker.Images())
            if (maker.Factor() > 1) small.push_back({&image, maker.Factor()});
    Enlarge("Enlarging the figures", small);

    Atlas atlas;
    // The makers finish in any order; the atlas locks and sorts, so the bundle does not depend on
    // it.
    ForAll("Cutting the figures out", makers.size(), [&](size_t i) { makers[i].Fill(atlas); });
    atlas.Write(bench.writer);
    std::vector<FigureInfo> figures;
    for (auto& maker : makers) figures.push_back(maker.Figure());
    if (!bench.writer.Add(std::string(FiguresEntry), BundleKind::FIGURES, WriteFigures(figures))) {
        throw std::runtime_error("an atlas of the figures has the name of their list");
    }
}

}  // namespace Packing
