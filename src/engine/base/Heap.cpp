#include "engine/base/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>

static constexpr int RESERVE = 512 << 20;  // addresses only: what is not touched takes no memory

void Heap::UseLargePages() {
    // The sanitizers bring a heap of their own, which takes no options.
    if (!mallopt(M_MMAP_MAX, 0) || !mallopt(M_TRIM_THRESHOLD, 2 * RESERVE)) return;
    auto page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
    void* reserve = std::malloc(RESERVE);  // freed, it stays as the end of the heap
    if (!reserve) return;
    madvise(reinterpret_cast<void*>(reinterpret_cast<uintptr_t>(reserve) / page * page), RESERVE,
            MADV_HUGEPAGE);
    std::free(reserve);
}

void Heap::TrimIfMuchIsFree() {
    constexpr size_t MUCH = 160 << 20;
    size_t reserved = 0, resident = 0, ofFiles = 0;  // in pages
    std::ifstream("/proc/self/statm") >> reserved >> resident >> ofFiles;
    if ((resident - ofFiles) * static_cast<size_t>(sysconf(_SC_PAGESIZE)) > mallinfo2().uordblks + MUCH)
        malloc_trim(RESERVE);
}
