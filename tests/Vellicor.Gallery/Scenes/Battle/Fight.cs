namespace Vellicor.Gallery;

/// <summary>Starts battles on the main screen, and lets the game run until the moment that a scene shows.</summary>
static class Fight
{
    const float FrameTime = 1f / 60f;

    /// <summary>The order in which new heroes fill the free positions of the party.</summary>
    static readonly eUnitPosition[] positionsToFill =
    [
        eUnitPosition.B, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H,
        eUnitPosition.E, eUnitPosition.A, eUnitPosition.C, eUnitPosition.G, eUnitPosition.I,
    ];

    static HeroData Heroes => DataManager.Instance.userData.heroData;

    /// <summary>Starts a battle on the stage ladder.</summary>
    /// <param name="heroLevel">The level of all heroes in the party.</param>
    /// <param name="seconds">How long the battle has run when the scene is shown.</param>
    /// <param name="heroCount">The number of heroes in the party: four, with whom everybody starts, or more.</param>
    public static void StartOnLadder(int stage, int heroLevel, float seconds, int heroCount = 4)
    {
        ExampleGame.Start();
        AddHeroesToParty(heroCount);
        foreach (Hero hero in Heroes.GetAllocatedHeroList(Formation.InUse))
            hero.level = heroLevel;

        GameManager game = GameManager.Instance;
        game.ChangeLadder(eStageMode.Forest, slidesToNewBackground: false);
        game.SetCurrentStage(stage);
        game.StartStage(createAllUnit: true);
        game.SetPause(ePauseReason.Mode, pause: false);
        Run(seconds);
    }

    /// <summary>Lets the game run for some seconds.</summary>
    public static void Run(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += FrameTime)
            World.Current.Step(FrameTime);
    }

    /// <summary>
    /// Lets the game run until the condition is true, for about a minute at most. The condition isn't checked in the first second, in which the battle begins.
    /// </summary>
    public static void RunUntil(Func<bool> condition)
    {
        const float secondsUntilBattleBegins = 1f;
        const float maxSeconds = 60f;
        Run(secondsUntilBattleBegins);
        for (float elapsed = 0f; elapsed < maxSeconds && !condition(); elapsed += FrameTime)
            World.Current.Step(FrameTime);
    }

    /// <summary>Adds heroes to the party until it has the given size. Each of them has another job.</summary>
    static void AddHeroesToParty(int heroCount)
    {
        List<Hero> party = Heroes.GetAllocatedHeroList(Formation.InUse);
        foreach (Hero hero in Heroes.GetHeroList())
        {
            bool hasNewJob = party.TrueForAll(member => member.GetJob() != hero.GetJob());
            if (party.Count >= heroCount || !hasNewJob)
                continue;

            hero.allPosition = positionsToFill.First(position => party.TrueForAll(member => member.allPosition != position));
            hero.purchased = true;
            party.Add(hero);
        }
    }
}
