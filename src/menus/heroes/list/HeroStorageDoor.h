#pragma once
#include "engine/objects/Component.h"

/// Above a button that leads to the storage: fetches the stored heroes if they are not here, then opens it.
class HeroStorageDoor : public Component {
public:
    Event<> opening;

    void OnEnable() override;

protected:
    void OnStorageButton();

private:
    void TakeReply(int nResult);
    void Open();

    bool m_hasAsked = false;  // other screens fetch them, too
};
