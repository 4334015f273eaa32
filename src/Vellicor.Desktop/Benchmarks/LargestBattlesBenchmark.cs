using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Measures how long frames take during the battles with the most units.</summary>
static class LargestBattlesBenchmark
{
    const int HeroLevel = 3000;
    const int RaidLevel = 5;

    /// <summary>A level of reinforcement at which the heroes win every floor of a dungeon.</summary>
    const int InvincibleReinforceLevel = 2_000_000_000;

    /// <summary>Number of other players' teams that fight beside the player's own team.</summary>
    const int FriendCount = 3;

    /// <summary>Frames that are measured in each battle. In a battle that ends sooner, there are fewer.</summary>
    const int MaxMeasuredFrames = 300;

    /// <summary>The most frames that the benchmark draws while it waits for the pictures of new units. They aren't measured.</summary>
    const int MaxPictureFrames = 30;

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;

    public static void Run(ProgramWindow window)
    {
        const int stepsPerSecond = 30;
        const int stepsPerHour = 3600 * stepsPerSecond;
        PlaceTeam(Player);
        Measure(window, "four teams in a dungeon of the map", stepsBetweenFrames: 1, StartDungeonWithFriends);
        Measure(window, "four teams against four", stepsBetweenFrames: 10, StartGuildBattle);
        Measure(window, $"a raid with {RaidBattleSelectHero.MaxHeroes} heroes", stepsBetweenFrames: 10, StartRaid);

        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(Formation.InUse))
            hero.reinforceLevel = InvincibleReinforceLevel;
        Measure(window, "an hour in the endless dungeon", stepsBetweenFrames: stepsPerHour / MaxMeasuredFrames, Game.StartInfinityDungeon);
    }

    /// <param name="stepsBetweenFrames">Number of fixed steps that are played without drawing between two measured frames.</param>
    static void Measure(ProgramWindow window, string battle, int stepsBetweenFrames, Action startBattle)
    {
        startBattle();
        window.RunUntil(HasFightingBegun);

        List<double> frameTimes = [];
        while (Game.IsBattleModeRunning && frameTimes.Count < MaxMeasuredFrames)
        {
            for (int step = 0; step < stepsBetweenFrames; step++)
                window.World!.Step(window.World.FixedStepTime);
            WaitForPictures(window);
            frameTimes.Add(Benchmark.MeasureFrame(window));
        }
        Benchmark.Print($"A frame of {battle} takes", Benchmark.GetMedian(frameTimes), "milliseconds", max: Benchmark.MaxFrameTime);

        Game.GiveUp();
        BattleResultBanner.Instance.Close();
        window.RunUntil(() => Game.GetCurrentGameType() == eGameType.Stage);
    }

    static bool HasFightingBegun()
    {
        UnitManager units = UnitManager.Instance;
        return Game.IsBattleModeRunning && !Game.IsPause() && units.GetEnemyList().Count > 0 && units.HaveAllUnitsAppeared();
    }

    /// <summary>
    /// Draws frames until all new units have their pictures. In a usual game these are created one after the other, so the time that this takes isn't measured.
    /// </summary>
    static void WaitForPictures(ProgramWindow window)
    {
        window.RunWithoutWaiting(frames: 1);
        for (int frame = 1; frame < MaxPictureFrames && !window.HasAllPictures; frame++)
            window.RunWithoutWaiting(frames: 1);
    }

    static void StartDungeonWithFriends()
    {
        DungeonOnMap dungeon = DungeonOnMap.Build(new SceneObject("land"), Player.worldMapDungeonData.dungeonList[^1]);
        dungeon.Companions.AddRange(CreatePlayers(FriendCount));
        Game.StartWorldMapDungeon(dungeon);
    }

    static void StartGuildBattle()
    {
        // There are as many opposing teams as on the player's side: his friends' teams and his own.
        const int opponentCount = FriendCount + 1;
        var teams = new SearchGuildBattleResultClass
        {
            guildMark = 1,
            ally = ToSaves(CreatePlayers(FriendCount)),
            opponent = ToSaves(CreatePlayers(opponentCount)),
        };
        Game.StartGuildBattle(new GuildMatch(eGuildBattleType.Elite, teams, eGuildBattleScreen.BattleMenu));
    }

    static void StartRaid()
    {
        List<Hero> party = [.. Player.heroData.GetHeroList().Take(RaidBattleSelectHero.MaxHeroes)];
        foreach (Hero hero in party)
        {
            hero.purchased = true;
            hero.level = HeroLevel;
        }

        Raid raid = Raid.Instance;
        raid.dungeon = Player.dungeonData.GetRaidList()[0];
        raid.level = RaidLevel;
        raid.SetHeroList(party);
        GameManager.Instance.StartRaid();
    }

    static IEnumerable<UserData> CreatePlayers(int count)
    {
        for (int number = 1; number <= count; number++)
        {
            var player = new UserData();
            player.userSaveData.no = number;
            player.userSaveData.nickName = $"Friend {number}";
            PlaceTeam(player);
            yield return player;
        }
    }

    /// <summary>Gives a player all heroes, and places the first nine of them on the field.</summary>
    static void PlaceTeam(UserData player)
    {
        List<Hero> heroes = player.heroData.GetHeroList();
        for (int i = 0; i < heroes.Count; i++)
        {
            heroes[i].purchased = true;
            heroes[i].level = HeroLevel;
            eUnitPosition position = i < Formation.PositionCount ? eUnitPosition.A + i : eUnitPosition.None;
            Formation.SetPosition(heroes[i], Formation.AllBattles, position);
        }
    }

    static SaveDataClass[] ToSaves(IEnumerable<UserData> players) =>
    [
        .. from player in players
           select new SaveDataClass { _userSaveData = player.userSaveData.ToJson(), _userCharacterData = player.heroData.ToJson() }
    ];
}
