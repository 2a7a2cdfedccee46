#pragma once
#include "engine/objects/Object.h"

/// A copy of the object with everything below it, as its scene file describes it and code has set it since:
/// what FIELDS name is copied, and what pointed inside the original points inside the copy. It stands last
/// below `parent`, or is a root. When this returns, its creation hooks have run (unless it is inactive).
Ref<Object> Copy(Object& original, Ref<Object> parent = {});
