#pragma once
// Only for the .cpp files of this folder: whoever includes it sees the whole drawing interface.
#include <GLES3/gl3.h>

namespace Gl {

/// Number of the living drawing context, 0 while there is none. What was made in another one is gone with it.
int Context();
void SetContext(int number);

}  // namespace Gl
