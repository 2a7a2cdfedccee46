#include "data/RowOf.h"
#include "data/main/DataMain_Private.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "menus/shared/Typewriter.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"
#include "util/HeroSpine.h"

/// The hero in the middle of the home screen, and what it says.
class LobbyHero : public Component {
public:
    void OnEnable() override {
        Ptr<HeroData> hero = UserData::dHeroDatas->GetData(SelectedHero::Get());
        UtilFunction::FindHeroSpine(m_HeroSpineBase, hero);
        auto lines = hero ? FindRowOf<DataMain_Private>(hero->HeroID) : nullptr;
        int count = lines ? static_cast<int>(lines->listSpeech.size()) : 0;
        UtilFunction::SetActiveObject(m_Balloon, count > 0);
        if (count > 0) m_Balloon->Say(lines->listSpeech[static_cast<size_t>(Random::Range(0, count))]);
    }

protected:
    Ref<Object> m_HeroSpineBase;
    Ref<Typewriter> m_Balloon;
};

COMPONENT(LobbyHero, Component) FIELDS(m_HeroSpineBase, m_Balloon) NEEDS(m_HeroSpineBase, m_Balloon);
