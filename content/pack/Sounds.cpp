/*
 * Writes the sound files and a table that gives each name its file, start, volume and category. A
 * name starts out with the entry of silence and changes to a file only when the art has one for
 * it. The table goes in last, when all entries are decided.
 */
#include <set>

#include "content/pack/Art.h"
#include "content/pack/Files.h"
#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"
#include "engine/device/SoundInfo.h"

namespace Packing {

/// Sounds go into the bundle as their files are. Every name is there: silence takes the place of the art
/// package, and of its music, which is a package of its own that the tests do without.
void PackSounds(Workbench& bench) {
    static const std::map<std::string, SoundCategory> categories = {
        {"music", SoundCategory::MUSIC}, {"effect", SoundCategory::EFFECT}, {"voice", SoundCategory::VOICE}};
    const std::string silence(SilenceEntry);
    bool isAdded = bench.writer.Add(silence, BundleKind::SOUND, Art::Silence());
    const bool hasMusic = !FilesIn(bench.art + "/data/core/music", ".ogg").empty();

    std::vector<SoundInfo> sounds;
    std::set<std::string> files;
    for (auto& line : ReadLines(bench.content + "/sounds", bench.faults)) {
        SoundInfo sound{.name = line.Name(), .entry = silence};
        std::string file = line.Needed("file"), withoutMusic = line.Text("else");
        std::string category = line.Text("category", "effect");
        sound.volume = line.Numbers("volume", {1})[0];
        float from = line.Numbers("from", {0})[0];
        line.Finish();
        if (!categories.contains(category))
            line.Fault("category= is music, effect or voice, not " + category);
        if (!(sound.volume >= 0 && sound.volume <= 1)) line.Fault("volume= is a number from 0 to 1");
        // Written as a negation, the test also catches not-a-number.
        if (!(from >= 0)) line.Fault("from= is a number of seconds");
        if (auto found = categories.find(category); found != categories.end()) sound.category = found->second;

        if (!hasMusic && !withoutMusic.empty()) {
            file = withoutMusic;
            // The start was meant for the other file, so this one plays from its beginning.
            from = 0;
        }
        // Without the music package, music stays silent, while an effect or a voice is looked up
        // under its `else=` file if it has one.
        if (!bench.art.empty() && (sound.category != SoundCategory::MUSIC || hasMusic)) {
            std::string path =
                Art::Find(bench, line, {"data/core/sounds", "data/core/music", "sounds"}, file);
            // Several names may play one file.
            if (!path.empty()) {
                sound.entry = file;
                sound.from = from;
                // Only the first name that plays a file adds it. `&=` does not skip the call on
                // its right, as `&&` would after a failure.
                if (files.insert(file).second)
                    isAdded &= bench.writer.Add(file, BundleKind::SOUND, ReadFile(path));
            }
        }
        sounds.push_back(sound);
    }
    isAdded &= bench.writer.Add(std::string(SoundsEntry), BundleKind::SOUNDS, WriteSounds(sounds));
    if (!isAdded) throw std::runtime_error("two entries of the sounds have the same name");
}

}  // namespace Packing
