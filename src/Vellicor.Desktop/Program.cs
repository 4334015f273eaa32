using Vellicor.Desktop;

Thrift.LimitNativeHeaps();
if (args.Contains("--benchmark"))
{
    Measure.ShowOutput();
    GameBenchmark.Run();
    BattleBenchmark.Run();
    return;
}
GameStart.Play(UserFolders.Usual());
