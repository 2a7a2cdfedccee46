/*
 * Moves one clip along its time and writes its tracks into an object's properties. Start resets
 * the run, the first Show after it binds tracks to properties, and Advance steps from event to
 * event, showing the object before it sends each one. Time runs on over all rounds of a looping
 * clip, and m_round and m_event mark the next event on that same scale.
 */
#include "engine/motion/ClipRun.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"

void ClipRun::Start(Ptr<AnimationClip> clip, double from, Originals* originals) {
    m_clip = std::move(clip);
    m_originals = originals;
    m_bound.clear();
    m_isBound = false;
    m_time = from;
    m_event = 0;
    SetLooping(m_clip && m_clip->isLooping);
    // Needs SetLooping first, which rules out a length of 0. With length 2 and from 5 the round is
    // 2, so an event at 0.5 is due at 4.5 and skipped, while one at 1 is due at 5 and still
    // called.
    m_round = m_isLooping ? std::floor(from / Length()) : 0;
    while (EventTime() < from) PassEvent();
    ++m_starts;
}

double ClipRun::EventTime() const {
    if (!m_clip || m_event >= m_clip->events.size()) return std::numeric_limits<double>::infinity();
    return m_round * Length() + static_cast<double>(m_clip->events[m_event].time);
}

void ClipRun::PassEvent() {
    if (++m_event < m_clip->events.size() || !m_isLooping) return;
    m_event = 0;
    ++m_round;
}

bool ClipRun::Advance(Component& owner, double seconds, float weight) {
    Ref<Component> still(&owner);
    int start = m_starts;
    double until = m_time + seconds;
    for (double due; (due = EventTime()) <= until;) {
        m_time = std::max(m_time, due);
        // The event may start another clip on this run, so this copy keeps the event's strings
        // alive while they are in use.
        Ptr<AnimationClip> clip = m_clip;
        const AnimationClip::Event& event = clip->events[m_event];
        PassEvent();
        Show(owner.GetObject(), weight, weight >= 0.5f);
        owner.Guard(event.operation.c_str(),
                    [&] { owner.GetObject().Send(event.operation, event.argument); });
        // The owner is tested first: if it is gone, this run may be gone with it, and m_starts
        // must not be read.
        if (!still || !still->IsActive() || m_starts != start) return false;
    }
    m_time = until;
    return true;
}

void ClipRun::Bind(Object& object) {
    // Set even if nothing can be bound, so that a missing property is logged once per start and
    // not in each frame.
    m_isBound = true;
    if (!m_clip) return;
    for (auto& track : m_clip->tracks) {
        Ref<Object> target = track.object.empty() ? Ref<Object>(&object) : object.FindPath(track.object);
        AnimatedProperty property =
            target ? AnimatedProperty::Find(*target, track.property) : AnimatedProperty();
        if (!property || (property.count == 0) != track.curves.empty()) {
            Log::Warning("clip " + m_clip->name + ": " + object.Path() + (track.object.empty() ? "" : "/") +
                         track.object + " has no such " + track.property);
            continue;
        }
        std::string path = track.object + ":" + track.property;
        // An object that a clip hid must not come back because its animator starts anew.
        if (m_originals && path != ":active" && !m_originals->contains(path))
            (*m_originals)[path] = [owner = property.owner, restore = property.keep()] {
                if (owner) restore();
            };
        m_bound.push_back({std::move(property), &track});
    }
}

void ClipRun::Show(Object& object, float weight, bool withNames) {
    if (!m_isBound) Bind(object);
    if (m_bound.empty()) return;
    auto time = static_cast<float>(TimeInRound());
    for (Bound& bound : m_bound) {
        if (!bound.property) continue;
        if (bound.property.count == 0) {
            auto& frames = bound.track->frames;
            // Searching from the second frame shows the first one even before its time. With
            // frames at 0, 0.1 and 0.2, time 0.15 finds index 2 and shows 1.
            auto next =
                std::find_if(frames.begin() + 1, frames.end(), [&](auto& f) { return f.time > time; });
            int frame = static_cast<int>(next - frames.begin()) - 1;
            if (!withNames || frame == std::exchange(bound.frame, frame)) continue;
            bound.property.setText(frames[static_cast<size_t>(frame)].text);
            continue;
        }
        auto& curves = bound.track->curves;
        auto numbers = bound.property.get();
        for (size_t i = 0; i < static_cast<size_t>(bound.property.count); ++i) {
            if (i >= curves.size() && curves.size() > 1) break;  // the others stay
            float value = curves[std::min(i, curves.size() - 1)].Evaluate(time);
            numbers[i] = weight < 1 ? glm::mix(numbers[i], value, weight) : value;
        }
        bound.property.set(numbers);
    }
}
