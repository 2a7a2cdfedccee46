/*
 * Tells which voice lines a hero has and builds the names of their sounds. A line's kind and the
 * region's recording together form both the column that is asked and the end of the sound's name,
 * so the kinds' names, the enum's order and the columns have to agree.
 */
#include "data/voice/DataVoice_HeroVoice.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/sound/Sounds.h"
#include "framework/settings/Region.h"

namespace StructResource {
DESCRIBE(stDataVoice_HeroVoice, id, battle_death_jp, battle_skill_jp, battle_start_jp, battle_win_jp,
         growth_jp, lobby01_jp, lobby02_jp, lobby03_jp, battle_death_kr, battle_skill_kr, battle_start_kr,
         battle_win_kr, growth_kr, lobby01_kr, lobby02_kr, lobby03_kr)
}

TABLE(DataVoice_HeroVoice).Key("id").Refers("id", "DataHero_HeroBase");

namespace {

// As the columns and the sounds write them.
constexpr const char* KINDS[] = {"none",   "battle_death", "battle_skill", "battle_start", "battle_win",
                                 "growth", "lobby01",      "lobby02",      "lobby03"};

// Every region other than "kr" hears the Japanese recording.
const char* Recording() {
    return UtilFunction::Region_Server() == "kr" ? "kr" : "jp";
}

}  // namespace

bool DataVoice_HeroVoice::UseHeroVoice(int nKeyNo, int heroVoiceType) {
    auto hero = FindResource(nKeyNo);  // monsters have no row
    // Keeps the index below within KINDS and shuts out none, which has no column.
    if (!hero || heroVoiceType < battle_death || heroVoiceType > lobby03) return false;
    // Kind 2 in the "kr" region reads battle_skill_kr. The field is used without a check, so each
    // name in KINDS needs its _jp and _kr columns described above.
    return *FieldOf<int>(hero->excelData, Format("{0}_{1}", KINDS[heroVoiceType], Recording())) == 1;
}

std::string DataVoice_HeroVoice::GetHeroVoiceAudioID(int nHeroID, int heroVoiceType) {
    if (!UseHeroVoice(nHeroID, heroVoiceType)) return {};
    std::string sound = Format("voice_{0}_{1}_{2}", nHeroID, KINDS[heroVoiceType], Recording());
    // The table may promise a line whose sound does not exist; that too gives an empty name.
    return Sounds::Has(sound) ? sound : "";
}
