#include "data/RowOf.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/detail/SkillRangeMap.h"

/// Opened with the id of a skill. Its opener takes the shield away, so that the screen below stays in use.
class ZiVuriPopup_Skill_RangeMap : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_skillID = Param<int>(data, 0);
        if (!SSSceneManager::IsSceneActive("ZiVuriScreen_HeroInfo")) return;
        constexpr float WIDTH = 470, BESIDE_THE_PAGE = 222;
        Anchors place = gamePopup->GetAnchors();
        place.size.x = WIDTH;
        place.offset.x = BESIDE_THE_PAGE;
        gamePopup->SetAnchors(place);
    }

protected:
    void Draw() override {
        auto skill = FindRowOf<DataHero_SkillBase>(m_skillID);
        skill ? m_Map->Show(*skill) : Close();
    }

    Ref<Object> gamePopup;
    Ref<SkillRangeMap> m_Map;
    int m_skillID = 0;
};

COMPONENT(ZiVuriPopup_Skill_RangeMap, MenuScene) FIELDS(gamePopup, m_Map) NEEDS(gamePopup, m_Map);
