#pragma once

/// `m_SelectHeroHSN`: the serial of the hero that the screens of heroes begin with. It is remembered between
/// runs.
namespace SelectedHero {

/// Until one was chosen in this run: the defender, else the remembered one, else the first one; 0 without
/// heroes.
int Get();
void Set(int hsn);

}  // namespace SelectedHero
