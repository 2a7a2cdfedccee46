#pragma once
class Account;

/// The client remembers on its device which quests it has announced. This has it take all that the player has
/// reached by now for told, as if a sample account had been played here from its beginning.
void RememberQuestsAsTold(Account& player);
