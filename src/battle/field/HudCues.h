#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"
#include "engine/base/Color.h"

/// The kinds of texts that float over units.
enum class TextType {
    NONE,
    PLAYSKILL,
    DAMAGE,
    HEAL,
    HIT_TYPE_TEXT,
    BUFF,
    DEBUFF,
    DEBUFF_DAMAGE_TEXT,
    DEBUFF_DAMAGE,
    BUFF_HEAL,
    BUFF_HEAL_TEXT,
    IMMUNE,
    BOSS_DUMMY_BUFF_HEAL_TEXT,
    BOSS_DUMMY_DEBUFF_DAMAGE_TEXT,
};

/// What the rules have to say to the HUD. What only the flow says is in flow/ScreenCues.h. Nothing that
/// listens changes the outcome.
struct HudCues {
    using Unit = Ref<PlayerBase>;

    /// Delay in seconds, place on the board, text, kind, and with PLAYSKILL the skill's icon.
    Cue<float, glm::vec3, std::string, TextType, std::string> drawIngameText;
    Cue<std::string, Color> DrawIngameTip;
    Cue<Unit, std::string> DrawUnitMessage;
    Cue<> DisableUnitMessage;

    Cue<Unit> UpdateBuffIcon;  // its effects have changed
    Cue<Unit, bool> EnableGauge;
    Cue<Unit> showEffectMaxhpBroken;
    Cue<Unit, int> SetHeadUpSkillSlot;  // the skill that a raid boss announces; -1 for none
    Cue<Unit> AddNewUnit;               // it was summoned
    Cue<Unit> DeadUnit;
    Cue<Unit, Unit> AddKillLog;  // who killed whom

    Cue<> RemainTurnSet;
    Cue<> TurnOrderChanged;  // another unit's turn has come
    Cue<> UpdateScoreUI;
    Cue<bool> UpdatePassTurnAndInfoBtn;
};

extern Static<HudCues> g_Hud;
