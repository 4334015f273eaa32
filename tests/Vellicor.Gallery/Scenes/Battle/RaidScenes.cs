namespace Vellicor.Gallery;

/// <summary>The raid: its tab in the battle menu, the choice of the heroes, and the battle in the arena.</summary>
static class RaidScenes
{
    static UserData Player => DataManager.Instance.userData;

    [Scene("battle menu, raid")]
    static void RaidTab(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f);
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
    }

    /// <summary>The party must still clear many stages before the raid opens.</summary>
    [Scene("battle menu, closed raid")]
    static void ClosedRaidTab(SceneObject canvas)
    {
        const int stage = 60;
        ExampleGame.Start();
        ExampleGame.ShowStage(stage);
        Player.SetHighestStageEver(eStageMode.Forest, stage);
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
    }

    [Scene("battle menu, levels of a closed raid")]
    static void LevelsOfClosedRaid(SceneObject canvas)
    {
        ClosedRaidTab(canvas);
        PvPUI.Instance.ShowSelectDungeonLevel(Player.dungeonData.GetRaidList()[0]);
    }

    [Scene("window heroes of the raid")]
    static void HeroChoice(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f, heroCount: 6);
        WindowManager.Instance.Show(null, eWindowType.RaidBattleSelectHero);
    }

    [Scene("battle in a raid, begun")]
    static void BeginningRaid(SceneObject canvas) => StartRaid(heroCount: 9, seconds: 2.2f);

    [Scene("battle in a raid")]
    static void RaidWithManyHeroes(SceneObject canvas) => StartRaid(heroCount: 28, seconds: 8f);

    /// <summary>During a raid, messages are shown lower than usual, so that they don't cover the health of the boss.</summary>
    [Scene("battle in a raid, a message")]
    static void MessageInRaid(SceneObject canvas)
    {
        StartRaid(heroCount: 9, seconds: 6f);
        Toast.Show(eToastMessage.NeedToConnect);
        Fight.Run(0.5f);
    }

    [Scene("battle in a raid, won")]
    static void WonRaid(SceneObject canvas)
    {
        StartRaid(heroCount: 28, seconds: 4f);
        GameManager.Instance.FinishRaid(eBattleResult.Win);
        Fight.Run(0.8f);
    }

    /// <param name="seconds">How long the raid has run when the scene is shown.</param>
    static void StartRaid(int heroCount, float seconds)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f, heroCount: 9);
        List<Hero> heroes = Player.heroData.GetHeroList()[..heroCount];
        foreach (Hero hero in heroes)
        {
            hero.purchased = true;
            hero.level = 3000;
        }

        Raid raid = Raid.Instance;
        raid.dungeon = Player.dungeonData.GetRaidList()[0];
        raid.level = 5;
        raid.SetHeroList(heroes);
        GameManager.Instance.StartRaid();
        Fight.Run(seconds);
    }
}
