/*
 * Owns the session values and resets what belongs to one character. USN, CSN and the others here
 * are plain StoredValues, outside the cleared chain.
 */
#include "state/UserData.h"

#include "engine/base/Clock.h"
#include "framework/AudioController.h"

namespace UserData {

StoredValue<int> USN;
StoredValue<int> CSN;
StoredValue<int> SessionKey;
StoredValue<std::string> VaskID, Country("Unknown");

void ClearUserKey() {
    OfTheUser::ClearAll();
    Clock::SetServerDifference(0);
    AudioController::m_nPassHeroInfoPageStopLastVoice() = 0;
}

}  // namespace UserData
