#pragma once

/// How the program gets its memory from the system.
namespace Heap {

/// From here on the main thread's memory comes in pages of 2 MB, where the system has them. The first touch
/// of a small page costs far more than filling it, and software drawing keeps every picture in this memory.
/// What the first screens need is touched ahead, in a thread of its own, a second later.
void UseLargePages();

/// Gives back what is free, but seldom: it comes again in small pages, and screens then open half as fast.
void TrimIfMuchIsHeld();

}  // namespace Heap
