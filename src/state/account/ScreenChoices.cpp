/*
 * Defines the choices, most of them starting at NO_TAB, so that a screen can tell an unset choice
 * from tab 0.
 */
#include "state/account/ScreenChoices.h"

namespace ScreenChoices {

StoredValue<int> m_SelectOptionTabMenu(NO_TAB);
StoredValue<int> m_SelectEventTabMenu(NO_TAB);
StoredValue<int> m_SelectPackageTabMenu(NO_TAB);
StoredValue<int> m_selectGachaTab(NO_TAB);
StoredValue<int> m_selectGachaID(NO_TAB);
StoredValue<int> m_SelectQuestType(NO_TAB);
StoredValue<int> m_SelectMissionTab(NO_TAB);
StoredValue<int> selectFriendTab(NO_TAB);
StoredValue<int> selectHeroInfoTab(NO_TAB);
StoredValue<int> selectHeroBookTab(NO_TAB);
StoredValue<int> m_SelectIngameSettingTabMenu(NO_TAB);
StoredValue<int> curRuneRank(NO_TAB);
StoredValue<bool> m_bIsBossRaid;
StoredValue<int> selectCostumeTab, selectCostumeHeroShow;
// These start at 0 rather than NO_TAB, because 0 is itself a valid choice: any skill, or the first
// entry.
StoredValue<int> nSkillUpType(0), selectLatentHeroID(0), m_SelectHeroMixGroup(0);

}  // namespace ScreenChoices
