#pragma once
#include "engine/objects/Component.h"
#include "util/arena/ArenaGrades.h"

class Image;
class Label;

/// The crest of a grade with its numeral: the kit's `ArenaBadge`. Labels that stand inside it may name the
/// fields for the grade's name.
class ArenaBadge : public Component {
public:
    void Show(const ArenaGrade& grade);
    void Show(int points, int masterGradeRatio) { Show(ArenaGradeOf(points, masterGradeRatio)); }
    void ShowOwn();
    void ShowGroup(const ArenaGrade& grade);  // that of all its steps: without the numeral

protected:
    Ref<Image> rank_gradeImage, rank_gradeRoman;
    Ref<Label> rank_gradeText;
};
