namespace Vellicor.Gallery;

/// <summary>A battle in progress on the main screen.</summary>
static class Fight
{
    const float Frame = 1f / 60f;

    /// <summary>The player at a stage of the ladder, with the heroes that everybody starts with or a larger party.</summary>
    /// <param name="level">Of all heroes.</param>
    /// <param name="seconds">How long the battle has gone on.</param>
    public static void OnLadder(int stage, int level, float seconds, int heroes = 4)
    {
        Play.Start();
        GameManager game = GameManager.Instance;
        Form(heroes, level);
        game.SetCurrentStageMode(eStageMode.Forest, needToChangeBG: false);
        game.SetCurrentStage(stage);
        game.StartStage(createAllUnit: true);
        game.SetPause(ePauseReason.Mode, pause: false);
        Run(seconds);
    }

    public static void Run(float seconds)
    {
        for (float time = 0f; time < seconds; time += Frame)
            World.Current.Step(Frame);
    }

    /// <summary>For a minute at most, and never before the battle has begun.</summary>
    public static void RunUntil(Func<bool> isOver)
    {
        Run(1f);
        for (float time = 0f; time < 60f && !isOver(); time += Frame)
            World.Current.Step(Frame);
    }

    static void Form(int count, int level)
    {
        eUnitPosition[] places = [eUnitPosition.B, eUnitPosition.D, eUnitPosition.F, eUnitPosition.H,
            eUnitPosition.E, eUnitPosition.A, eUnitPosition.C, eUnitPosition.G, eUnitPosition.I];
        List<UserCharacterInfo> party = DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetCharacterList())
            if (!party.Contains(hero) && party.Count < count && party.TrueForAll(other => other.GetJob() != hero.GetJob()))
            {
                hero.allPosition = places.First(place => party.TrueForAll(other => other.allPosition != place));
                hero.purchased = true;
                party.Add(hero);
            }
        foreach (UserCharacterInfo hero in party)
            hero.level = level;
    }
}
