#pragma once
#include <ctime>

#include "engine/objects/Frame.h"

/// Processor time of the step and of the frame that shows it, in frames at 60 in a second.
template <class Step>
double FramesOf(Step step) {
    std::clock_t start = std::clock();
    step();
    Frame::Run();
    return static_cast<double>(std::clock() - start) * 60 / CLOCKS_PER_SEC;
}
