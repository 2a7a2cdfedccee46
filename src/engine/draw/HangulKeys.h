#pragma once
// Only for the .cpp files of this folder.

/// Korean input methods take all keys, and hand those back that are no letters. SDL drops what is handed
/// back: there would be no blank, no Enter and no full stop in Korean texts. So these keys go past the
/// method, which ends its syllable and delivers it late.
void LetKeysPassHangul();
