using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Nine heroes fight nine monsters on the ladder, without a window.</summary>
static class BattleBenchmark
{
    const int Stage = 210, Level = 100, Grade = 5, StepsInRound = 2000, Rounds = 30;
    const float Step = 1f / 30f;

    static readonly eUnitID[] party =
    [
        eUnitID.Lord, eUnitID.Horseman, eUnitID.Champion, eUnitID.Marksman, eUnitID.Archmagef,
        eUnitID.Whitecleric, eUnitID.Druid, eUnitID.Necromancer, eUnitID.Ranger,
    ];

    public static void Run() => Benchmark.Print("Nine fight nine, against real time", MeasureSpeed(), "times", least: 2000.0);

    /// <summary>How much faster than real time they fight; the waits between two stages don't count.</summary>
    public static double MeasureSpeed()
    {
        using var world = new World(typeof(GameScene).Assembly) { FixedStepTime = Step };
        BeginBattle(world);
        double fastest = Enumerable.Range(0, Rounds).Min(_ => Benchmark.MeasureFighting(StepsInRound, () => Benchmark.MeasureTime(() => world.Step(Step))).Sum());
        return StepsInRound * Step * 1000.0 / fastest;
    }

    static void BeginBattle(World world)
    {
        const int mainServer = 20;
        world.SetService<ILog>(new Silence());
        world.SetService(new ServerAddress(""));
        world.Settings.SetInt("MainServer", mainServer);
        GameOption.Init();
        DataManager.SetMainServer();
        ItemData.Instance.Init();
        DataManager data = DataManager.Instance;
        (data.userData, data.commonData) = (new UserData(), new CommonData());
        foreach (UserCharacterInfo hero in data.userData.userCharacterData.GetCharacterList())
        {
            hero.allPosition = (eUnitPosition)(Array.IndexOf(party, hero.unitID) + 1);
            (hero.grade, hero.level) = (Grade, Level);
        }
        GameManager.inited = true;
        GameManager.Instance.SetCurrentStage(Stage);
        GameManager.Instance.StartStage(createAllUnit: true);
    }

    /// <summary>There is no server, and nobody wants to know.</summary>
    sealed class Silence : ILog
    {
        public void Write(LogLevel level, string text) { }
    }
}
