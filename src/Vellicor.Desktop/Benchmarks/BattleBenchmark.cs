using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Measures a battle of nine heroes against nine monsters without a window.</summary>
static class BattleBenchmark
{
    const int Stage = 210;
    const int HeroLevel = 100;
    const int HeroGrade = 5;

    /// <summary>Length of a step in seconds.</summary>
    const float StepTime = 1f / 30f;

    const int StepsPerRound = 2000;
    const int RoundCount = 30;

    /// <summary>How many times faster than real time the game must be able to calculate a battle.</summary>
    const double MinSpeed = 2000.0;

    static readonly eUnitID[] party =
    [
        eUnitID.Lord, eUnitID.Horseman, eUnitID.Champion, eUnitID.Marksman, eUnitID.Archmagef,
        eUnitID.Whitecleric, eUnitID.Druid, eUnitID.Necromancer, eUnitID.Ranger,
    ];

    public static void Run() => Benchmark.Print("Nine fight nine, against real time", MeasureSpeed(), "times", min: MinSpeed);

    /// <returns>How many times faster than real time the battle runs. The time in which the party walks to the next stage isn't measured.</returns>
    public static double MeasureSpeed()
    {
        using var world = new World(typeof(GameScene).Assembly) { FixedStepTime = StepTime };
        StartBattle(world);

        // The fastest round counts, because other programs can only make the battle slower.
        double fastestRound = double.PositiveInfinity;
        for (int round = 0; round < RoundCount; round++)
        {
            IEnumerable<double> stepTimes = Benchmark.MeasureWhileFighting(StepsPerRound, MeasureStep);
            fastestRound = Math.Min(fastestRound, stepTimes.Sum());
        }
        double playedMilliseconds = StepsPerRound * StepTime * 1000.0;
        return playedMilliseconds / fastestRound;

        double MeasureStep() => Benchmark.MeasureTime(() => world.Step(StepTime));
    }

    static void StartBattle(World world)
    {
        PrepareGameWithoutServer(world);
        DataManager data = DataManager.Instance;
        data.userData = new UserData();
        data.commonData = new CommonData();
        PlaceParty(data.userData.heroData.GetHeroList());

        GameManager.HasGameBegun = true;
        GameManager.Instance.SetCurrentStage(Stage);
        GameManager.Instance.StartStage(createAllUnit: true);
    }

    /// <summary>Prepares settings and item data as the start of the game does. The steps that need a server are left out.</summary>
    static void PrepareGameWithoutServer(World world)
    {
        const int recommendedMainServer = 20;

        // There is no server, so each request would write a warning.
        world.SetService<ILog>(new SilentLog());
        world.SetService(new ServerAddress(""));
        world.Settings.SetInt("MainServer", recommendedMainServer);
        GameOption.Init();
        DataManager.SetMainServer();
        ItemData.Instance.Init();
    }

    static void PlaceParty(IEnumerable<Hero> allHeroes)
    {
        foreach (Hero hero in allHeroes)
        {
            int partyIndex = Array.IndexOf(party, hero.unitID);
            eUnitPosition position = partyIndex >= 0 ? eUnitPosition.A + partyIndex : eUnitPosition.None;
            Formation.SetPosition(hero, Formation.AllBattles, position);
            hero.grade = HeroGrade;
            hero.level = HeroLevel;
        }
    }

    sealed class SilentLog : ILog
    {
        public void Write(LogLevel level, string text) { }
    }
}
