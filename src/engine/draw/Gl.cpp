/*
 * Holds one context number for the whole process, 0 at the start.
 */
#include "engine/draw/Gl.h"

namespace {
int s_context = 0;
}

int Gl::Context() {
    return s_context;
}

void Gl::SetContext(int number) {
    s_context = number;
}
