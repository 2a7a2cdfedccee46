/*
 * Shows one blow: the attacker's swing, its missiles, the effects on fields and targets, and the
 * flinching. The constructor settles targets, fields, times and look, and `Swing`, `Shoot` and
 * `ShowImpact` work from these. Whatever takes time runs as a routine on `stage` that holds the
 * strike by its own `Ptr`, and asks again for units after a wait, since they may have died or
 * gone. A `PINCER` strike, the part of a friend, leaves out most sounds, the turning of targets
 * and the flinching.
 */
#include "battle/show/Strike.h"

#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/InGameManager.h"
#include "battle/rules/attack/Pincer.h"
#include "battle/rules/attack/UnitDamage.h"
#include "battle/show/StrikeCues.h"
#include "battle/show/UnitFigure.h"
#include "battle/show/effects/ArrowObject.h"
#include "battle/show/effects/UnitEffects.h"
#include "engine/objects/Object.h"
#include "util/hero/InstantHero.h"

Static<StrikeCues> g_Strike;

namespace {

using StrikeNode = DataHero_SkillBase::SkillEffectNodeType;
using EffectPlace = DataVFX_VFX::SkillEffectTargetType;

Routine SoundAfter(float delay, std::string sound) {
    // Delays up to a hundredth of a second count as none, and the sound starts without a wait.
    if (delay > 0.01f) co_await Seconds(delay);
    PlayIfNamed(sound);
}

Routine MySkillEffect(Ptr<Strike> strike, Ref<Component> stage) {
    const auto& look = strike->look->excelData;
    // The voice comes before the delay and for a friend's part too; the sound below waits and is
    // left out for a friend.
    stage->StartRoutine(SoundAfter(0, DataVFX_VFX::Instance()->GetVFXMyVoice(strike->effectKey)));
    co_await Seconds(strike->times.nVFX_my_delay);
    if (strike->kind != Strike::PINCER) stage->StartRoutine(SoundAfter(0, look.VFX_my_sound));
    if (look.VFX_my.empty() || !strike->attacker) co_return;
    g_Strike->AttackerSkillEffect(strike->attacker, strike->effectKey, false);

    StrikeNode node = strike->look->eSkillEffectMyNodeType;
    // The second effect is for looks that ask for it and sit on a weapon. It follows 0.1 seconds
    // later, and only if the model has a `Node_Weapon2nd`.
    if (look.VFX_second_attack == 0 || (node != StrikeNode::WEAPON && node != StrikeNode::CHILD_WEAPON))
        co_return;
    co_await Seconds(0.1f);
    if (strike->attacker && strike->attacker->GetObject().Find("Node_Weapon2nd"))
        g_Strike->AttackerSkillEffect(strike->attacker, strike->effectKey, true);
}

/// A blow spreads from its main target: each further field is reached so much later than the one before.
Routine Spread(Ptr<Strike> strike, Ref<Hex> hex) {
    // Three fields away at 0.1 seconds a field makes 0.3 seconds. The target's own field, a
    // missing one or a delay of 0 means no wait.
    if (strike->times.nVFX_tg_delay_distance <= 0 || !strike->target || !hex) co_return;
    int fields = MapManager::GetDistance(strike->target->m_sCurHex, hex);
    if (fields > 0) co_await Seconds(strike->times.nVFX_tg_delay_distance * static_cast<float>(fields));
}

Routine TargetSkillEffect(Ptr<Strike> strike, Ref<Component> stage, float delay) {
    if (delay > 0) co_await Seconds(delay);
    const auto& look = strike->look->excelData;
    EffectPlace place = strike->look->eSkillEffectTargetType;
    bool isOwn = strike->kind != Strike::PINCER;  // a friend's part is silent, and turns nobody
    auto sound = [&] {
        if (isOwn) stage->StartRoutine(SoundAfter(look.VFX_tg_sound_delay, look.VFX_tg_sound));
    };
    auto turn = [&](const Ref<PlayerBase>& unit) {
        if (isOwn) g_Show->updateAttackRotation(unit, strike->attacker);
    };

    // An effect on all chosen fields sounds once per field, in its loop; the others sound once,
    // here.
    if (place != EffectPlace::All_SelectHex) sound();
    if (place == EffectPlace::Center_Hex) {
        g_Strike->HexSKillEffect(strike->attacker, MapManager::GetInstance()->GetCenterHex(),
                                 strike->effectKey);
    } else if (place == EffectPlace::All_SelectHex) {
        for (const Ref<Hex>& hex : strike->hexes) {
            turn(PlayerManager::GetInstance()->FindPlayerByHexPos(hex, true));
            // The waits add up along the list: at 0.1 seconds a field, fields at distances 0, 1
            // and 1 are reached after 0, 0.1 and 0.2 seconds.
            co_await Spread(strike, hex);
            sound();
            if (hex) g_Strike->HexSKillEffect(strike->attacker, hex, strike->effectKey);
        }
    } else if (place == EffectPlace::Main_Target || place == EffectPlace::SelectTarket) {
        // A single main target becomes a list of one, so both places share the loop.
        Units units = place == EffectPlace::Main_Target ? Units(1, strike->target) : strike->targets;
        for (const Ref<PlayerBase>& unit : units) {
            turn(unit);
            if (unit) co_await Spread(strike, unit->m_sCurHex);
            if (unit) g_Strike->TargetSKillEffect(strike->attacker, unit, strike->effectKey);
        }
    }
}

/// Who blocks the blow never flinches, and whom it kills does not at its last hit.
bool Flinches(const Strike& strike, PlayerBase& unit, bool isLastHit) {
    if (unit.bDead || !strike.attacker) return false;
    bool isMain = strike.kind == Strike::ATTACK && strike.target == &unit;
    // Only the main target of an attack is judged with the pincer value; for everyone else it is
    // 0. Shield and death are both asked for with the same value, so that they speak of the same
    // blow.
    float pincer = isMain ? Pincer::checkPincerAttack(*strike.attacker, unit) : 0;
    return !UnitDamage::GetPreShield(unit, *strike.attacker, pincer) &&
           !(isLastHit && UnitDamage::GetPreDead(unit, *strike.attacker, pincer));
}

Routine TargetDamageMotion(Ptr<Strike> strike, Units flinching, float delay) {
    if (delay > 0) co_await Seconds(delay);
    if (strike->kind == Strike::ATTACK) OverlayManager::ClearAttackTargetIndicator();
    // The shake does not depend on `flinching`: a hit that nobody flinches from still moves the
    // camera.
    if (auto board = InGameManager::Instance())
        board->PlayCameraShaking(UtilFunction::AttackStateType::Normal);
    for (const Ref<PlayerBase>& unit : flinching) {
        if (unit) co_await Spread(strike, unit->m_sCurHex);
        // The list was drawn up before the delay, so death is checked again.
        if (unit && !unit->bDead) g_Show->UnitAnimation(unit, UnitAniType::DAMAGE, true);
    }
}

float FlightSeconds(const Missile& missile) {
    auto look = DataVFX_VFX::Instance()->GetResource(missile.effectKey);
    // Measured between the nodes where they stand now, so it has to be asked at the moment of the
    // shot to match the flight.
    float way =
        glm::distance(UnitEffects::Of(*missile.shooter).Node(look->eSkillEffectMyNodeType).WorldPosition(),
                      UnitEffects::Of(*missile.target).Node(missile.aim).WorldPosition());
    return ArrowObject::FlightSeconds(look->excelData.VFX_bullet, way, missile.hitDistance, missile.speed);
}

/// A missile that is not the blow itself shows its own hit.
Routine HitOnArrival(Missile missile) {
    co_await Seconds(FlightSeconds(missile));
    // Whoever dies while the missile is in the air shows no hit.
    if (!missile.target || missile.target->bDead) co_return;
    g_Strike->TargetSKillEffect(missile.shooter, missile.target, missile.effectKey);
    g_Show->UnitAnimation(missile.target, UnitAniType::DAMAGE, true);
}

}  // namespace

// Needs an attacker, and for `PINCER` also a target, as both are used without a check. A friend's
// part concerns that one target; an attack and a counter take the lists that the map holds for
// each.
Strike::Strike(Kind kind, Ref<PlayerBase> attacker, Ref<PlayerBase> target)
    : kind(kind), attacker(attacker), target(target), skill(attacker->SelectedSkill()) {
    const MapManager& map = *MapManager::GetInstance();
    if (kind == PINCER) {
        targets = {target};
        hexes = {target->m_sCurHex};
    } else {
        targets = kind == ATTACK ? map.m_lAttackTargetUnits : map.m_lRevengeAttackTargetUnits;
        hexes = kind == ATTACK ? map.m_lAttackTargetHexs : map.m_lRevengeAttackTargetHexs;
    }
    if (hexes.empty())  // a skill without a range has no area, only targets
        for (const Ref<PlayerBase>& unit : targets)
            if (unit) hexes.push_back(unit->m_sCurHex);
    if (const UnitSkillData* slot = attacker->GetUnitSkillData(attacker->m_nSelectSkillID)) times = *slot;
    // An effect set on the unit's own skill slot goes before that of the skill; 0 there, or no
    // slot, falls back to the skill's. The look may still be empty, which is why the methods below
    // test it.
    effectKey = times.nVFXID > 0 ? times.nVFXID : skill->excelData.VFXID;
    look = DataVFX_VFX::Instance()->FindResource(effectKey);
}

bool Strike::Shoots() const {
    return look && look->eSkillAttackType == DataVFX_VFX::SkillVFXType::Arrow_Attack && !targets.empty();
}

Units Strike::Shaken() const {
    // A counter at close range shakes only its main target, one that shoots shakes all its
    // targets.
    return kind == COUNTER && !Shoots() ? Units{target} : targets;
}

Routine Strike::Swing(Ptr<Strike> strike, Ref<Component> stage) {
    PlayerBase& attacker = *strike->attacker;
    const auto& skill = strike->skill->excelData;
    // The name is shown for active skills with a cooldown, so a plain attack without one stays
    // unnamed.
    if (strike->kind != PINCER && skill.is_passive == 0 && skill.skill_cool > 0)
        g_Hud->drawIngameText(0, attacker.GetFixedPos(StrikeNode::FOOT) + glm::vec3(0, 0, 0.5f),
                              skill.skillname, TextType::PLAYSKILL, skill.icon);
    g_Show->updateAttackRotation(&attacker, strike->target);
    if (strike->look) stage->StartRoutine(MySkillEffect(strike, stage));
    co_await UnitFigure::Attack(&UnitFigure::Of(attacker), strike->skill->eAttackAniType);
    bool isNear = !strike->look || strike->look->eSkillAttackType == DataVFX_VFX::SkillVFXType::NearAttack;
    // The `attacker` reference is not used after the wait above; the `Ref` is tested instead. A
    // strike without a look counts as near, and lunges.
    if (strike->attacker)
        UnitFigure::Of(*strike->attacker).MoveBody(isNear ? "triggerLunge" : "triggerRelease");
}

Routine Strike::Shoot(Ptr<Strike> strike, Ref<Component> stage) {
    constexpr float HIT_DISTANCE = 0.2f, SECOND_SPEED = 20;
    if (!strike->attacker) co_return;
    int volleys = strike->attacker->m_sInstantHero->GetExtra_dmg_mul_double_atk() >= 1 ? 2 : 1;
    float blowLands = 0;
    for (int volley = 1; volley <= volleys; volley++) {
        for (const Ref<PlayerBase>& unit : strike->targets) {
            if (!unit) continue;
            // The first volley flies at the body, at 50 for a counter and 40 otherwise; the second
            // flies at the weapon node, at 20.
            Missile missile{strike->attacker,
                            unit,
                            strike->skill->excelData.id,
                            strike->effectKey,
                            volley == 1 ? StrikeNode::BODY : StrikeNode::WEAPON,
                            volley == 2               ? SECOND_SPEED
                            : strike->kind == COUNTER ? 50.f
                                                      : 40.f,
                            HIT_DISTANCE};
            g_Strike->ShootArrow(missile);
            // One missile stands for the blow: the last volley's at the first target, whose flight
            // this routine waits out. With two volleys at A and B, the second at A is the blow,
            // and the other three show their own hits. In a single volley the missiles at further
            // targets show none here. For a friend's part each missile shows its own, and the wait
            // stays 0.
            if (strike->kind != PINCER && volley == volleys && unit == strike->targets.front())
                blowLands = FlightSeconds(missile);
            else if (strike->kind == PINCER || volleys == 2)
                stage->StartRoutine(HitOnArrival(missile));
        }
    }
    co_await Seconds(blowLands);
}

void Strike::ShowImpact(Component& stage) {
    if (look && !look->excelData.VFX_tg.empty())
        for (float delay : times.lVFX_tg_delay) stage.StartRoutine(TargetSkillEffect(this, &stage, delay));
    if (kind == PINCER) return;

    const std::vector<float>& hits = times.lVFX_tg_motion_delay;
    for (size_t hit = 0; hit < hits.size(); hit++) {
        // A skill that does no harm gets an empty list, but its routine still runs for the camera.
        Units flinching = Harms() || kind == COUNTER ? Shaken() : Units();
        // Who flinches is decided now for all hits. With hits at 0.2 and 0.5 seconds, a unit that
        // the blow will kill flinches at the first and not at the second.
        std::erase_if(flinching,
                      [&](auto& unit) { return !unit || !Flinches(*this, *unit, hit + 1 == hits.size()); });
        stage.StartRoutine(TargetDamageMotion(this, flinching, hits[hit]));
    }
}
