#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/Start.h"
#include "engine/base/Heap.h"
#include "engine/draw/ShaderCache.h"

int main(int argc, char** argv) {
    if (argc == 4 && std::string_view(argv[1]) == "--play") return PlayUpToHome(argv[2], std::stod(argv[3]));
    Heap::UseLargePages();  // as the client does
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
    if (fork() == 0) {  // as the client has it done while the player comes to the home screen
        ShaderCache::Fill();
        std::exit(0);
    }
    wait(nullptr);
    sleep(2);  // until the heap is ready, too
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
}
