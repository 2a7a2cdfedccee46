#pragma once
#include "state/Stored.h"

/// The tab on which a screen is to open. Who opens it sets this just before; the screen takes it, and sets it
/// back to NO_TAB.
namespace ScreenChoices {

inline constexpr int NO_TAB = -1;

extern StoredValue<int> m_SelectOptionTabMenu;         // ZiVuriScreen_Option
extern StoredValue<int> m_SelectEventTabMenu;          // ZiVuriPopup_Event: a _tagEVENT_TYPE
extern StoredValue<int> m_SelectPackageTabMenu;        // ZiVuriScreen_Shop
extern StoredValue<int> m_selectGachaTab;              // ZiVuriScreen_Gacha
extern StoredValue<int> m_selectGachaID;               // its summon
extern StoredValue<int> m_SelectQuestType;             // ZiVuriScreen_Quest: a _tagQUESTTYPE
extern StoredValue<int> m_SelectMissionTab;            // its page of missions: a QuestLists::SubTab
extern StoredValue<int> selectFriendTab;               // ZiVuriScreen_Friend
extern StoredValue<int> selectHeroInfoTab;             // ZiVuriScreen_HeroInfo
extern StoredValue<int> selectHeroBookTab;             // ZiVuriPopup_HeroBook
extern StoredValue<int> m_SelectIngameSettingTabMenu;  // ZiVuriPopup_IngameSetting

extern StoredValue<bool> m_bIsBossRaid;  // ZiVuriScreen_Quest scrolls to the achievements of the raids

// How ZiVuriPopup_HeroCostume opens: on which tab, and, above 0, with the portrait in place of the figure.
extern StoredValue<int> selectCostumeTab, selectCostumeHeroShow;

extern StoredValue<int> nSkillUpType;          // ZiVuriScreen_HeroSkill: 0 raises any skill, 1 a chosen one
extern StoredValue<int> selectLatentHeroID;    // ZiVuriScreen_HeroLatentList: its kind; 0: the first
extern StoredValue<int> m_SelectHeroMixGroup;  // ZiVuriScreen_HeroMix: its recipe; 0: the first

/// Whose runes the statistics of heroes show: 0 or 1. It stays; NO_TAB until it was first decided.
extern StoredValue<int> curRuneRank;

}  // namespace ScreenChoices
