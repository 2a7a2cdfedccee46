/*
 * Collects the textures of a battle on the cue `PreLoadSkillEffect` and then asks for one of them
 * per frame, in turn, so that none goes unused for long. It searches the copies below its object,
 * so the `SkillEffectManager` must have handled the same cue before.
 */
#include "battle/show/effects/PicturesAtHand.h"

#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "engine/board/FramesOnBoard.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Sprites.h"
#include "engine/objects/ComponentClass.h"
#include "state/hero/HeroData.h"
#include "util/HeroSpine.h"

COMPONENT(PicturesAtHand, Component) FIELDS(m_always);

void PicturesAtHand::OnEnable() {
    Listen(g_Show->PreLoadSkillEffect, &PicturesAtHand::Gather);
}

/// What is not asked for in some hundred frames leaves the card.
void PicturesAtHand::OnUpdate() {
    // With 60 textures each has its turn every 60 frames.
    if (!m_textures.empty() && Gl::Context()) m_textures[m_next++ % m_textures.size()]->Handle();
}

void PicturesAtHand::Gather() {
    if (!Gl::Context()) return;
    for (const Ptr<Sprite>& sprite : m_always) Keep(sprite);
    for (const Ref<PictureOnBoard>& picture : GetObject().FindAllIn<PictureOnBoard>()) Keep(picture->sprite);
    for (const Ref<FramesOnBoard>& frames : GetObject().FindAllIn<FramesOnBoard>())
        Keep(frames->FirstFrame());
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (auto& hero = unit->m_sHeroData) {
            Keep(Sprites::Find(hero->GetHeroIcon()));
            Keep(UtilFunction::PictureOf(hero));
        }
}

void PicturesAtHand::Keep(const Ptr<Sprite>& sprite) {
    // Sprites cut from one sheet share a texture, which is kept once.
    if (!sprite || std::ranges::count(m_textures, sprite->texture)) return;
    m_textures.emplace_back(sprite->texture)->Handle();
}
