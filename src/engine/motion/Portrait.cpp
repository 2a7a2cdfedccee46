/*
 * Plays named clips on numbered tracks and draws a sprite as a mesh that the parts below it bend.
 * OnAnimate advances the clip of each track, and the clips move the objects of the parts. A part
 * that is moved asks the portrait above it to redraw, and Draw reads the position, turn and scale
 * of those objects afresh. Tracks come into being at first use and stay in the map, also when they
 * are cleared.
 */
#include "engine/motion/Portrait.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteQuads.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(Portrait, Graphic) FIELDS(m_sprite, m_Clips, m_Idle, m_IsFrozen);
COMPONENT(PortraitPart, Component) FIELDS(center, twin, size);

static constexpr float TAKE_OVER = 0.2f;  // seconds in which one animation becomes the next

void PortraitPart::OnPlaced() {
    if (Ref<Portrait> portrait = GetObject().FindAbove<Portrait>()) portrait->Redraw();
}

void Portrait::OnCreate() {
    if (GetObject().Size() == glm::vec2(0)) SetNativeSize();
}

// The idle clips start only while there is no track yet. Shown again, the portrait goes on with
// what it had; a track made earlier by Set, Clear or SetSpeed also keeps them from starting.
void Portrait::OnEnable() {
    m_time.Begin();
    if (!m_tracks.empty()) return;
    for (size_t i = 0; i < m_Idle.size(); ++i) Set(static_cast<int>(i), m_Idle[i], true);
}

void Portrait::OnAnimate() {
    if (m_IsFrozen) return;
    for (auto& [number, track] : m_tracks)
        Advance(track, static_cast<double>(m_time.Passed(false) * track.speed));
}

// One frame may span several clips. With 0.1 s left of the round, 0.3 s to spend and a clip
// waiting, the present one gets 0.1, the next begins and gets 0.2 in the next turn of the loop.
void Portrait::Advance(Track& track, double seconds) {
    while (track.run.Clip()) {
        double left = track.run.Length() - track.run.TimeInRound();  // of this round
        bool isNextDue = !track.queue.empty() && left <= seconds;
        double part = isNextDue ? left : seconds;
        track.age += static_cast<float>(part);
        if (!track.run.Advance(*this, part)) return;
        // The weight grows with age: 0.25 after 0.05 s, full from 0.2 s on.
        track.run.Show(GetObject(), std::min(track.age / TAKE_OVER, 1.f));
        if (!isNextDue) return;
        seconds -= part;
        // Copied, because the erase destroys the element at the front.
        Waiting next = track.queue.front();
        track.queue.erase(track.queue.begin());
        Begin(track, next);
    }
}

void Portrait::Begin(Track& track, const Waiting& next) {
    // Must be asked before Start replaces the clip. An empty track has nothing to blend from, so
    // its first clip counts as fully taken over.
    track.age = track.run.Clip() ? 0 : TAKE_OVER;
    // Each clip begins at normal speed, a queued one too, so SetSpeed has to come after Set.
    track.speed = 1;
    track.run.Start(next.clip, 0, &track.originals);
    track.run.SetLooping(next.loop);
}

bool Portrait::Set(int track, std::string_view animation, bool loop) {
    Ptr<AnimationClip> clip = Find(animation);
    if (!clip) {
        Log::Error(GetObject().Path() + " has no animation " + std::string(animation));
        return false;
    }
    // The track is touched only now that the clip is found, so a wrong name leaves it as it was.
    m_tracks[track].queue.clear();
    Begin(m_tracks[track], {clip, loop});
    return true;
}

bool Portrait::Queue(int number, std::string_view animation, bool loop) {
    Track& track = m_tracks[number];
    // An unknown name goes to Set as well, which logs it and answers false.
    if (!track.run.Clip() || !Has(animation)) return Set(number, animation, loop);
    track.queue.push_back({Find(animation), loop});
    return true;
}

void Portrait::Clear(int number) {
    Track& track = m_tracks[number];
    track.queue.clear();
    track.run.Start(nullptr);
    // The originals are taken out of the track before they are called, so a second Clear restores
    // nothing twice.
    for (auto& [path, restore] : std::exchange(track.originals, {})) restore();
}

std::string Portrait::Playing(int track) const {
    // Looked up with find, since the index operator would add a track.
    auto found = m_tracks.find(track);
    return found == m_tracks.end() || !found->second.run.Clip() ? "" : found->second.run.Clip()->name;
}

void Portrait::SetSpeed(int track, float speed) {
    m_tracks[track].speed = std::max(speed, 0.f);
}

// Empty entries are passed over; of two clips with one name the first wins.
Ptr<AnimationClip> Portrait::Find(std::string_view animation) const {
    for (auto& clip : m_Clips)
        if (clip && clip->name == animation) return clip;
    return nullptr;
}

void Portrait::SetSprite(Ptr<Sprite> sprite) {
    m_sprite = std::move(sprite);
    Redraw();
}

glm::vec2 Portrait::NativeSize() {
    return m_sprite ? m_sprite->size : glm::vec2(0);
}

namespace {

/// How one part bends the picture.
struct Bend {
    glm::vec2 center, radius;
    glm::mat2 turn;  // and scale, around the centre
    glm::vec2 move;

    // Gives the offset of a point, not its new place, so that the offsets of several bends can be
    // added. At 0.75 of the radius the share is 0.5.
    glm::vec2 At(glm::vec2 point) const {
        float share = 1 - glm::smoothstep(0.5f, 1.f, glm::length((point - center) / radius));
        return share * (turn * (point - center) - (point - center) + move);
    }
};

/// Lines of the mesh along one axis: evenly over the picture, and closer where a part bends it.
std::vector<float> Lines(float from, float to, const std::vector<Bend>& bends, int axis) {
    constexpr int EVENLY = 10;
    std::vector<float> lines;
    for (int i = 0; i <= EVENLY; ++i) lines.push_back(glm::mix(from, to, static_cast<float>(i) / EVENLY));
    // The shares are those where the falloff of a bend starts, is half way and ends. Clamping
    // keeps the lines of a part that reaches over the border inside the picture.
    for (const Bend& bend : bends)
        for (float share : {-1.f, -0.75f, -0.5f, 0.f, 0.5f, 0.75f, 1.f})
            lines.push_back(std::clamp(bend.center[axis] + share * bend.radius[axis], from, to));
    // Sorting comes first, as unique compares neighbours only. Over a width of 1000, lines at 200
    // and 200.4 become one.
    std::sort(lines.begin(), lines.end());
    float least = (to - from) / 1000;
    lines.erase(std::unique(lines.begin(), lines.end(), [&](float a, float b) { return b - a < least; }),
                lines.end());
    return lines;
}

}  // namespace

void Portrait::Draw(Look& look) {
    if (!m_sprite) return;
    look.texture = m_sprite->texture;
    Rect area = GetObject().LocalRect();
    AddSpriteQuads(look.quads, *m_sprite, area.min, area.max, Color().Bytes());
    // Copies of two opposite corners, needed after the quads are cleared below.
    UiVertex low = look.quads[0], high = look.quads[2];

    std::vector<Bend> bends;
    for (auto& part : GetObject().FindAllIn<PortraitPart>(Object::ACTIVE)) {
        Object& o = part->GetObject();
        glm::mat2 turn(glm::mat3_cast(o.Rotation()));
        turn[0] *= o.Scale().x;
        turn[1] *= o.Scale().y;
        // Positions count in units of the sprite: drawn at twice its size, a move of 10 becomes
        // 20.
        glm::vec2 move = glm::vec2(o.Position()) * area.Size() / m_sprite->size;
        // Parts at rest cost no mesh, and a size of 0 must not get through, since At divides by
        // the radius.
        if (part->size.x <= 0 || part->size.y <= 0 || (turn == glm::mat2(1) && move == glm::vec2(0)))
            continue;
        // A centre of 0,0 counts as none, for both places. A size of 0.2 on an area 400 wide gives
        // a radius of 40.
        for (glm::vec2 center : {part->center, part->twin})
            if (center != glm::vec2(0))
                bends.push_back(
                    {area.min + center * area.Size(), part->size * area.Size() / 2.f, turn, move});
    }
    // With nothing bent, the plain quads stay as they are.
    if (bends.empty()) return;

    auto columns = Lines(low.position.x, high.position.x, bends, 0);
    auto rows = Lines(low.position.y, high.position.y, bends, 1);
    std::vector<UiVertex> corners;
    for (float y : rows) {
        for (float x : columns) {
            glm::vec2 point(x, y), bent = point;
            for (const Bend& bend : bends) bent += bend.At(point);
            // The texture place comes from the unbent point, so the picture is carried along with
            // the mesh.
            glm::vec2 share = (point - low.position) / (high.position - low.position);
            corners.push_back({bent, glm::mix(low.uv, high.uv, share), low.color});
        }
    }
    look.quads.clear();
    size_t width = columns.size();
    // Corners lie row by row, and each is the first of a cell. The last row and column start none,
    // and cells that the texture reports as clear are left out.
    for (size_t i = 0; i + width < corners.size(); ++i) {
        if (i % width + 1 == width || look.texture->IsClear(corners[i].uv, corners[i + width + 1].uv))
            continue;
        // Goes round the cell: with 3 columns the first one takes corners 0, 1, 4 and 3.
        for (size_t corner : {i, i + 1, i + width + 1, i + width}) look.quads.push_back(corners[corner]);
    }
}
