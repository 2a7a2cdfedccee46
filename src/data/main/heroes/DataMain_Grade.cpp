/*
 * Sets up the table of star grades, one row for each Grade, and leaves the values as they are
 * read.
 */
#include "data/main/heroes/DataMain_Grade.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Grade, Grade, StartLv, MaxLv, stat_grow_factor, Price, removePrice, Skillup_Price,
         MaxLv_div_by_StartLv, Star_grade_ref_status, MaxLv_div_by_StartLv_Enemy, Star_grade_ref_status_Enemy,
         Unawaken_star_grade_factor, Awaken_star_grade_factor, Price_Hero_Promotion)
}

TABLE(DataMain_Grade).Key("Grade");
