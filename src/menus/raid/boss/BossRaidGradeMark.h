#pragma once
#include "engine/objects/Component.h"
#include "util/stage/BossRaids.h"

class Image;

/// The mark of a grade; behind the highest shines what their row names: the kit's `BossRaidGradeMark`.
class BossRaidGradeMark : public Component {
public:
    void Show(const BossRaids::Grade& grade);  // none: the lowest mark
    void ShowScore(int element, int score);

protected:
    Ref<Image> gradeImage;
    Ref<Object> gradeUIFXPanel;
};
