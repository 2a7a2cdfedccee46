#include "engine/base/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>
#include <thread>

static constexpr size_t MB = 1 << 20;
static constexpr size_t LARGE_PAGE = 2 * MB;
static constexpr size_t RESERVE = 512 * MB;  // addresses only: what is not touched takes no memory

/// One by one, since nobody else can ask the system for memory meanwhile.
static void Touch(uintptr_t from, size_t size) {
    for (uintptr_t page = from; page < from + size; page += LARGE_PAGE)
        madvise(reinterpret_cast<void*>(page), LARGE_PAGE, MADV_POPULATE_WRITE);
}

void Heap::UseLargePages() {
    // The sanitizers bring a heap of their own, which takes no options.
    if (!mallopt(M_MMAP_MAX, 0) || !mallopt(M_TRIM_THRESHOLD, 2 * RESERVE)) return;
    void* reserve = std::malloc(RESERVE);  // freed, it stays as the end of the heap
    if (!reserve) return;
    uintptr_t start = (reinterpret_cast<uintptr_t>(reserve) / LARGE_PAGE + 1) * LARGE_PAGE;
    madvise(reinterpret_cast<void*>(start), RESERVE - LARGE_PAGE, MADV_HUGEPAGE);
    std::free(reserve);

    constexpr size_t FIRST_SCREENS = 96 * MB;  // a little more than the home screen has
    std::thread([=] {
        std::this_thread::sleep_for(std::chrono::seconds(1));  // the first picture goes before
        Touch(start, FIRST_SCREENS);
    }).detach();
}

void Heap::TrimIfMuchIsHeld() {
    constexpr size_t MUCH = 360 * MB, WORTH_IT = 64 * MB;
    size_t reserved = 0, resident = 0, ofFiles = 0;  // in pages
    std::ifstream("/proc/self/statm") >> reserved >> resident >> ofFiles;
    auto page = static_cast<size_t>(sysconf(_SC_PAGESIZE));
    if (resident * page > MUCH && (resident - ofFiles) * page > mallinfo2().uordblks + WORTH_IT)
        malloc_trim(RESERVE);
}
