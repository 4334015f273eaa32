/*
 * Limits the allocator before anything else allocates, then runs either benchmarks or the game.
 */
using Vellicor.Desktop;

MemoryTrimmer.ConfigureAllocator();
if (args.Contains("--benchmark"))
{
    Benchmark.ShowOutput();
    GameBenchmark.Run();
    BattleBenchmark.Run();
    return;
}
GameStart.Run(UserFolders.GetDefault());
