/*
 * Keeps the clips of each bundle's figures in memory, one Source per bundle, and answers lookups
 * from the front of the list to the back. The first source that has a figure answers alone: its
 * clips are not merged with those of an older bundle, which show again once the newer one is
 * removed.
 */
#include "engine/motion/Figures.h"

#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "engine/device/Bundle.h"
#include "engine/device/FigureInfo.h"

namespace {

using ClipsByName = std::map<std::string, Ptr<AnimationClip>, std::less<>>;
struct Source {
    Ptr<Bundle> bundle;
    std::map<std::string, ClipsByName, std::less<>> figures;  // names in lower case
};
Static<std::vector<Source>> s_sources;  // the one added last in front

const ClipsByName* FindFigure(std::string_view name) {
    std::string key = Lower(name);
    for (auto& source : *s_sources)
        if (auto found = source.figures.find(key); found != source.figures.end()) return &found->second;
    return nullptr;
}

}  // namespace

void Figures::Add(const Ptr<Bundle>& bundle) {
    // Adding a bundle again replaces its entry and moves it to the front.
    Remove(bundle);
    Source source{bundle, {}};
    for (auto& figure : ReadFigures(*bundle)) {
        ClipsByName& clips = source.figures[Lower(figure.name)];
        for (auto& clip : figure.clips) clips[clip.name] = AnimationClip::From(clip);
    }
    s_sources->insert(s_sources->begin(), std::move(source));
}

void Figures::Remove(const Ptr<Bundle>& bundle) {
    std::erase_if(*s_sources, [&](const Source& source) { return source.bundle == bundle; });
}

bool Figures::Has(std::string_view figure) {
    return FindFigure(figure) != nullptr;
}

Ptr<AnimationClip> Figures::FindClip(std::string_view figure, std::string_view clip) {
    auto* clips = FindFigure(figure);
    if (!clips) return nullptr;
    auto found = clips->find(clip);
    // attack12 is cut to attack; a name of digits only becomes empty, since npos + 1 is 0.
    if (found == clips->end()) found = clips->find(clip.substr(0, clip.find_last_not_of("0123456789") + 1));
    return found == clips->end() ? nullptr : found->second;
}
