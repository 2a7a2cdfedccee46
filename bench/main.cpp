#include <benchmark/benchmark.h>

#include "bench/Start.h"
#include "engine/base/Heap.h"

int main(int argc, char** argv) {
    if (argc == 4 && std::string_view(argv[1]) == "--play") return PlayUpToHome(argv[2], std::stod(argv[3]));
    Heap::UseLargePages();  // as the client does
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
