using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Desktop;

/// <summary>Plays the battles with most on the field to their end and looks at them now and then.</summary>
static class LargestBattlesBenchmark
{
    const int HeroLevel = 3000, RaidLevel = 5, Friends = 3, MostLooks = 300, MostPaintingFrames = 30;

    /// <summary>So strong, the party wins floor after floor.</summary>
    const int Invincible = 2_000_000_000;

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;

    public static void Run(ProgramWindow window)
    {
        PlaceTeam(Player);
        Play(window, "four teams in a dungeon of the map", stepsBetweenLooks: 1, () =>
        {
            WorldMapUnit dungeon = WorldMapUnit.Build(new SceneObject("land"), Player.worldMapDungeonData.dungeonList[^1]);
            dungeon.GetFriendUserDataList().AddRange(MakeFriends(Friends));
            Game.StartWorldMapDungeon(dungeon);
        });
        Play(window, "four teams against four", stepsBetweenLooks: 10, () => Game.StartGuildBattle(new GuildMatch(eGuildBattleType.Elite,
            new SearchGuildBattleResultClass { guildMark = 1, ally = Save(MakeFriends(Friends)), opponent = Save(MakeFriends(Friends + 1)) },
                eWhereFromBattleData.PvPMenu)));
        Play(window, $"a raid with {RaidBattleSelectHero.RAID_BATTLE_MAXIMUM_HERO_COUNT} heroes", stepsBetweenLooks: 10, BeginRaid);
        foreach (UserCharacterInfo hero in Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            hero.reinforceLevel = Invincible;
        Play(window, "an hour in the endless dungeon", stepsBetweenLooks: 360, Game.StartInfinityDungeon);
    }

    static void Play(ProgramWindow window, string battle, int stepsBetweenLooks, Action begin)
    {
        begin();
        window.RunUntil(() => Game.CanGiveUp && !Game.IsPause() && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle());
        List<double> frames = [];
        while (Game.CanGiveUp && frames.Count < MostLooks)
        {
            for (int step = 0; step < stepsBetweenLooks; step++)
                window.World!.Step(window.World.FixedStepTime);
            LetPaint(window);
            frames.Add(Benchmark.MeasureFrame(window));
        }
        Benchmark.Print($"A frame of {battle} takes", Benchmark.GetMedian(frames), "milliseconds", most: Benchmark.MaxFrameTime);
        Game.GiveUp();
        DungeonInfoUI.Instance.DoExit();
        window.RunUntil(() => Game.GetCurrentGameType() == eGameType.Stage);
    }

    /// <summary>After a leap all figures are new; whoever watches sees them come one after the other.</summary>
    static void LetPaint(ProgramWindow window)
    {
        int frames = 0;
        do
            window.RunWithoutWaiting(1);
        while (!window.HasAllPictures && ++frames < MostPaintingFrames);
    }

    static void BeginRaid()
    {
        List<UserCharacterInfo> party = [.. Player.userCharacterData.GetCharacterList().Take(RaidBattleSelectHero.RAID_BATTLE_MAXIMUM_HERO_COUNT)];
        foreach (UserCharacterInfo hero in party)
            (hero.purchased, hero.level) = (true, HeroLevel);
        Raid raid = Raid.Instance;
        (raid.dungeon, raid.level) = (Player.dungeonData.GetRaidList()[0], RaidLevel);
        raid.SetHeroList(party);
        raid.DoStartRaid();
    }

    static IEnumerable<UserData> MakeFriends(int count) => Enumerable.Range(1, count).Select(number =>
    {
        var friend = new UserData();
        (friend.userSaveData.no, friend.userSaveData.nickName) = (number, $"Friend {number}");
        PlaceTeam(friend);
        return friend;
    });

    /// <summary>Nine heroes in their places.</summary>
    static void PlaceTeam(UserData player)
    {
        List<UserCharacterInfo> heroes = player.userCharacterData.GetCharacterList();
        for (int i = 0; i < heroes.Count; i++)
            (heroes[i].purchased, heroes[i].level, heroes[i].allPosition) = (true, HeroLevel, i < Formation.Places ? (eUnitPosition)(i + 1) : default);
    }

    static SaveDataClass[] Save(IEnumerable<UserData> friends) =>
        [.. friends.Select(friend => new SaveDataClass { _userSaveData = friend.userSaveData.ToJson(), _userCharacterData = friend.userCharacterData.ToJson() })];
}
