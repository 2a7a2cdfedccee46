/*
 * Looks up the grade for the key it is given, shows its badge and name, and plays the reward
 * sound. ArenaLobbyScene::TellOfNewGrade opens it with the new grade as the key.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "menus/arena/parts/ArenaAnnouncement.h"
#include "menus/arena/parts/ArenaBadge.h"

/// Announces the grade with whose key it is opened.
class ZiVuriPopup_Arena_GradeUp : public ArenaAnnouncement {
public:
    void OnSet(const Value& data) override {
        constexpr int YOU_HAVE_REACHED = 21149;
        ArenaAnnouncement::OnSet(data);
        int key = Param(data, 0, 0);
        ArenaGrade grade = DataStage_Arena_Rank_Reward::Instance()->FindResource(key);
        // The badge and the text both need the table row, so an unknown key is logged and the
        // popup closes before either is set and without the sound.
        if (!grade) {
            UtilFunction::LogWarning(
                Format("*** Error {0}::OnSet(), nRank_Reward={1}", GetObject().Name(), key));
            return Close();
        }
        m_badge->Show(grade);
        m_GradeText1->SetText(ResManagerMessage::GetMsg(YOU_HAVE_REACHED, {grade->excelData.rank_text}));
        AudioController::PlayEffect("ARENA_reward");
    }

protected:
    Ref<ArenaBadge> m_badge;
    Ref<Label> m_GradeText1;
};

COMPONENT(ZiVuriPopup_Arena_GradeUp, ArenaAnnouncement)
FIELDS(m_badge, m_GradeText1) NEEDS(m_badge, m_GradeText1);
