/*
 * Keys the portraits by SpineName, which is also their template, and links them to heroes.
 */
#include "data/hero/DataHero_HeroFaceSpine.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_HeroFaceSpine, SpineName, heroID)
}

TABLE(DataHero_HeroFaceSpine).Key("SpineName").Templates("SpineName").Refers("heroID", "DataHero_HeroBase");
