/*
 * Shows the herald's portrait and a list of arena results, and empties the stored result notices
 * when it hides.
 */
#include "engine/objects/ComponentClass.h"
#include "menus/arena/ArenaRules.h"
#include "menus/arena/ranks/ArenaRankItemList.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/arena/ArenaStore.h"
#include "state/hero/HeroShowData.h"

/// The herald tells of the attacks that the player's defence has met meanwhile.
class ZiVuriPopup_Arena_ResultNotice : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        m_herald->Show(HeroShowData::OfKind(ArenaRules::HERALD));
        m_list->MakeItemList();
    }

    void OnHide() override {
        MenuScene::OnHide();
        // With the notices gone, TellOfDefences finds a count of 0 and does not open this popup
        // again until new ones come in.
        UserData::sArenaResultNoticeDatas->Datas.Clear();
    }

protected:
    Ref<HeroPortrait> m_herald;
    Ref<ArenaRankItemList> m_list;
};

COMPONENT(ZiVuriPopup_Arena_ResultNotice, MenuScene) FIELDS(m_herald, m_list) NEEDS(m_herald, m_list);
