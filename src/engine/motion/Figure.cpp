/*
 * Runs a figure's clips on its object and, where that has an Image, copies sprite, size and
 * direction to it. Clips found through Figures go into one ClipRun; a changed sprite enters
 * through ShowSprite, which tells the listeners of looksChanged. With an Animator present
 * OnAnimate stands aside, though OnEnable and SetName can still start a clip here.
 */
#include "engine/motion/Figure.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprites.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipRun.h"
#include "engine/motion/Figures.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"

COMPONENT(Figure, Component) FIELDS(m_Figure, m_LooksLeft);

Figure::Figure() : m_run(std::make_unique<ClipRun>()) {}
Figure::~Figure() = default;

void Figure::OnEnable() {
    m_time.Begin();
    if (!m_Figure.empty() && !Figures::Has(m_Figure)) Log::Error("there is no figure " + m_Figure);
    if (!m_run->Clip()) Begin();
    ShowOnScreen();
}

void Figure::Begin() {
    if (!Play("stand")) Play("play");
}

void Figure::OnAnimate() {
    if (!m_run->Clip() || GetObject().Get<Animator>()) return;
    // An ended clip stays in the run when it is death or the figure has no stand; this keeps
    // `ended` from being raised again in each frame.
    bool wasAtEnd = m_run->IsAtEnd();
    if (!m_run->Advance(*this, static_cast<double>(m_time.Passed(false)))) return;
    m_run->Show(GetObject());
    if (wasAtEnd || !m_run->IsAtEnd()) return;
    std::string name = Playing();
    if (name != "death") Play("stand");
    // Raised after stand has begun, so a listener that plays another clip has the last word.
    ended.Raise(name);
}

void Figure::SetName(std::string_view figure) {
    if (m_Figure == figure) return;
    m_Figure = figure;
    Begin();
    if (Ref<Animator> animator = GetObject().Get<Animator>()) animator->Rebind();
}

Ptr<AnimationClip> Figure::Clip(std::string_view name) const {
    return Figures::FindClip(m_Figure, name);
}

bool Figure::Play(std::string_view name) {
    Ptr<AnimationClip> clip = Clip(name);
    if (!clip) return false;
    m_run->Start(clip);
    m_run->Show(GetObject());
    return true;
}

std::string Figure::Playing() const {
    return m_run->Clip() ? m_run->Clip()->name : "";
}

void Figure::SetLooksLeft(bool left) {
    if (m_LooksLeft == left) return;
    m_LooksLeft = left;
    ShowOnScreen();
    looksChanged.Raise();
}

void Figure::ShowSprite(std::string_view name) {
    Ptr<Sprite> sprite = Sprites::Find(name);
    if (sprite == m_sprite) return;
    m_sprite = sprite;
    ShowOnScreen();
    looksChanged.Raise();
}

void Figure::ShowOnScreen() {
    Ref<Image> image = GetObject().Get<Image>();
    if (!image) return;
    image->SetSprite(m_sprite);
    glm::vec3 scale = GetObject().Scale();
    // abs lets this run repeatedly: a scale of -2 stays -2 looking left and becomes 2 looking
    // right.
    scale.x = std::abs(scale.x) * (m_LooksLeft ? -1.f : 1.f);
    GetObject().SetScale(scale);
    if (!m_sprite) return;
    glm::vec3 position = GetObject().Position();
    Anchors anchors = GetObject().GetAnchors();
    anchors.pivot = m_sprite->pivot;
    GetObject().SetAnchors(anchors);
    GetObject().SetSize(m_sprite->size);
    // Put back last, so that a new pivot or size leaves the object where it stood.
    GetObject().SetPosition(position);
}
