using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Fights for what the day, the tickets and the map offer. Whoever has lost somewhere comes back there when the party has grown.
/// </summary>
sealed class BattleStrategy
{
    const float GrowthToTryAgain = 1.3f, LongestBattle = 1800f;
    const int StageOfInfinity = 500, StageOfRaid = 1000, StageOfIce = 3000, LeastHeroesOfBasement = 5, LastFreeIsland = 4;

    readonly Dictionary<string, Tally> rooms = [];
    Headless play = null!;

    sealed class Tally
    {
        public int Fought, Won;
        public double Seconds;
        /// <summary>The party's when it lost here; 0 after a win.</summary>
        public long PowerOfLoss;
    }

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserGuildData Guild => Player.userGuildData;
    static int Stage => Player.GetClearedRealMaxStageLevel(eStageMode.Forest);
    static long Power => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal));

    public BattleBalance Balance { get; } = new();

    /// <summary>The newest attacks on the player's place on an island.</summary>
    public IslandBattleLogInfoClass[] IslandAttacks => play.Request<IslandBattleLogDataClass>(eServerAPIType.IslandBattleLogList).battleLogList!;

    /// <summary>Where the player has ever won, by the names of the report.</summary>
    public HashSet<string> WonBattles { get; } = [];

    /// <summary>How often each room was visited since the last time, how often with luck, and how many minutes it took.</summary>
    public string GetReportAndReset()
    {
        string report = string.Join(", ", rooms.Where(room => room.Value.Fought > 0).Select(room => $"{room.Key} {room.Value.Won}/{room.Value.Fought} {room.Value.Seconds / 60.0:0.#} min"));
        foreach (Tally room in rooms.Values)
            (room.Fought, room.Won, room.Seconds) = (0, 0, 0.0);
        return report;
    }

    public void FightAllBattles(Headless play)
    {
        this.play = play;
        EnterDailyDungeons();
        SpendTickets();
        FightOthers();
        FightForGuild();
        TakeIsland();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
    }

    void EnterDailyDungeons()
    {
        if (Stage >= StageOfInfinity && DailyDungeonAccess.Get(eWorldMapDungeonType.InfinityDungeon).IsOpen(Player))
            Fight("infinity", () => StartDaily<WorldMapInfinityDungeon>(Kind.WorldMapInfinityDungeon));
        if (Stage < StageOfIce)
            return;
        if (Guild.IsJoinedGuild() && DailyDungeonAccess.Get(eWorldMapDungeonType.MaterialDungeon).IsOpen(Player))
            Fight("material", () =>
            {
                StartDaily<WorldMapMaterialDungeon>(Kind.WorldMapMaterialDungeon);
                LineUp();
            });
        if (Player.GetAllocatedHeroCount() >= LeastHeroesOfBasement && DailyDungeonAccess.Get(eWorldMapDungeonType.BasementDungeon).IsOpen(Player))
            Fight("basement", () => StartDaily<WorldMapBasementDungeon>(Kind.WorldMapBasementDungeon));
    }

    /// <summary>A visit has tickets for two or three fights: map, raid and dungeons take turns in being the first.</summary>
    void SpendTickets()
    {
        Action[] ways = [EnterMapDungeons, EnterRaid, EnterDungeons];
        int first = Util.GetNowDateTime().DayOfYear % ways.Length;
        foreach (Action enter in ways[first..].Concat(ways[..first]))
            enter();
    }

    /// <summary>Those that were beaten before, the highest first, and then the next one.</summary>
    void EnterMapDungeons()
    {
        List<WorldMapDungeonInfo> dungeons = Player.worldMapDungeonData.dungeonList;
        IEnumerable<WorldMapDungeonInfo> wanted =
            [.. dungeons.Where(dungeon => dungeon.IsCleared()).Reverse(), .. dungeons.Where(dungeon => !dungeon.IsCleared()).Take(1)];
        foreach (WorldMapDungeonInfo dungeon in wanted.Where(dungeon => dungeon.CanEnter()))
            if (Data.IsEnoughAsset(DungeonTicket, 1))
                Fight($"map {dungeon.level}", () => EnterMapDungeon(dungeon));
    }

    void EnterMapDungeon(WorldMapDungeonInfo dungeon)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        WorldMapUnit unit = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().First(unit => unit.GetDungeonInfo() == dungeon);
        Windows.Show(unit, Kind.WorldMapDungeon, unit);
        ClickButton("자동선택");
        TopWindow.GetRequiredComponent<WorldMapDungeon>().OnClick_BattleStart();
    }

    void EnterRaid()
    {
        DungeonInfo raid = Player.dungeonData.GetRaidList()[0];
        while (Stage >= StageOfRaid && Data.IsEnoughAsset(DungeonTicket, raid.TicketPrice) && Enter("raid", raid, () => ClickButton("전투 시작")))
        {
        }
    }

    void EnterDungeons()
    {
        List<DungeonInfo> dungeons = Player.dungeonData.GetDungeonList();
        int first = Util.GetNowDateTime().DayOfYear / 3 % dungeons.Count;
        foreach (DungeonInfo dungeon in dungeons.Skip(first).Concat(dungeons.Take(first)))
            if (Data.IsEnoughAsset(DungeonTicket, dungeon.TicketPrice))
                Enter(dungeon.dungeonType.ToString(), dungeon, () => { });
    }

    /// <summary>Fights at the highest level, or sweeps the one below as long as that was too much.</summary>
    /// <returns>Whether anything was gained.</returns>
    bool Enter(string name, DungeonInfo dungeon, Action begin)
    {
        if (CanHope(name))
            return Fight(name, () =>
            {
                TryPay(Levels(dungeon).First().EnterButton);
                play.Step(0.5f);
                begin();
            });
        if (dungeon.maxClearLevel == 1)
            return false;
        TryPay(Levels(dungeon).ElementAt(1).EnterButton);
        play.Step(1f);
        DungeonInfoUI.Instance.DoExit();
        return true;
    }

    static IEnumerable<SelectDungeonLevelItem> Levels(DungeonInfo dungeon)
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        return PvPUI.Instance.Object.GetComponentsInChildren<SelectDungeonLevelItem>();
    }

    /// <summary>One match for the daily season, the others for the long one.</summary>
    void FightOthers()
    {
        ePvPType[] ofDay = [ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];
        ePvPType daily = ofDay.First(type => Bracket.Get(type).Contains(Stage));
        for (ePvPType type = daily; Data.IsEnoughAsset(PvPTicket, 1); type = ePvPType.Season)
        {
            long tickets = Data.GetAssetAmount(PvPTicket);
            Fight(type == daily ? "match of the day" : "match", () => Search(type), alwaysHopes: true);
            if (Data.GetAssetAmount(PvPTicket) == tickets)
                return;    // no opponent was found
        }
    }

    void Search(ePvPType type)
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        play.Step(1f);
        PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().First().Search(type);
    }

    void FightForGuild()
    {
        if (!Guild.IsJoinedGuild())
            return;
        Research();
        while (Guild.guildInfo.battleTicketCount > 0)
        {
            int tickets = Guild.guildInfo.battleTicketCount;
            bool isElite = Guild.CanEliteBattle() && Guild.guildInfo.eliteSquad is { Length: > 0 } && tickets % 2 == 0;
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
            play.Step(1f);
            Fight(isElite ? "elite" : "representatives", () =>
            {
                WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleItem>().ElementAt(isElite ? 1 : 0).OnClick_Search();
                if (!isElite)
                    LineUp();
            }, alwaysHopes: true);
            if (Guild.guildInfo.battleTicketCount == tickets)
                return;
        }
    }

    void Research()
    {
        if (Guild.ResearchingNow())
            return;
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildResearchUserItem>()
            .Select(item => item.Object.GetComponentsInChildren<KitButton>().Last()).LastOrDefault(button => button.IsEnabled)?.Button.Click();
        play.Step(1f);
        Windows.CloseAll();
    }

    /// <summary>
    /// Whoever isn't needed on the ladder holds an island. From there the way leads to the next better one, past its guardian or the weakest of
    /// those who hold it.
    /// </summary>
    void TakeIsland()
    {
        if (Player.islandData.IsFinishedSeason() || !Player.IsParticipantIslandNow() && !JoinIslands())
            return;
        for (int level = Holding + 1; level <= IslandData.MAX_ISLAND_LEVEL && Player.IsEnoughIslandTicket(eIslandTicketType.Battle); level++)
            if (!(level <= LastFreeIsland && CanHope($"island {level}")
                ? Fight($"island {level}", () => AttackIsland(level))
                : Fight($"holder of {level}", () => AttackHolder(level), alwaysHopes: true)))
                return;
    }

    /// <summary>New guards have to be armed first, and can't be changed once they take part.</summary>
    bool JoinIslands()
    {
        var team = new Formation();
        team.Load(Formation.Island);
        bool isNew = !team.CanApply();
        team.SetAutoPosition();
        if (!team.CanApply())
            return false;
        team.Apply();
        if (isNew)
            return false;
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMapIsland.Instance.OnClick_Participant();
        TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
        play.Step(1f);
        Windows.CloseAll();
        return true;
    }

    static int Holding => Player.islandData.HasMyIsland() ? Player.islandData.GetMyIslandInfo().islandLevel : 0;

    void AttackIsland(int level)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMapIsland.Instance.OnClick_Island(level);
        play.Step(0.5f);
        TopWindow.GetRequiredComponent<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    void AttackHolder(int level)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMapIsland.Instance.OnClick_Island(level);
        play.Step(0.5f);
        while (TopWindow.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("다음")) is { IsEnabled: true } next)
        {
            next.Button.Click();
            play.Step(0.5f);
        }
        TopWindow.GetComponentsInChildren<PersonRow>().SelectMany(holder => holder.Object.GetComponentsInChildren<KitButton>())
            .LastOrDefault(button => button.Object.ActiveSelf && button.Caption?.Text == Locale.Text("전투"))?.Button.Click();
    }

    bool CanHope(string name) => !rooms.TryGetValue(name, out Tally? room) || Power > room.PowerOfLoss * GrowthToTryAgain;

    /// <summary>From the way in to the way back to the ladder.</summary>
    bool Fight(string name, Action begin, bool alwaysHopes = false)
    {
        if (!alwaysHopes && !CanHope(name))
            return false;
        double start = play.World.ElapsedTime.TotalSeconds;
        begin();
        for (int tries = 0; tries < 20 && Game.GetCurrentGameType() == eGameType.Stage; tries++)
            play.Step(0.5f);
        if (Game.GetCurrentGameType() == eGameType.Stage)
        {
            Windows.CloseAll();
            return false;
        }
        play.StepUntil(() =>
        {
            if (DungeonInfoUI.Instance.IsShow())
                return true;
            Balance.Update();
            return false;
        }, LongestBattle);
        bool isWon = DungeonInfoUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Object.IsActive && label.Text == Locale.Text("승리"));
        Balance.FinishBattle(name, isWon);
        play.Step(1f);
        Windows.CloseAll();    // what an island's battle has to say
        DungeonInfoUI.Instance.DoExit();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage && !Game.IsPause(), seconds: 20f);
        play.Step(1f);
        Windows.CloseAll();
        if (!rooms.TryGetValue(name, out Tally? room))
            rooms[name] = room = new Tally();
        (room.Fought, room.Won, room.PowerOfLoss) = (room.Fought + 1, room.Won + (isWon ? 1 : 0), isWon ? 0 : Power);
        room.Seconds += play.World.ElapsedTime.TotalSeconds - start;
        if (isWon)
            WonBattles.Add(name);
        return isWon;
    }

    void LineUp()
    {
        play.Step(1f);
        ClickButton("진형 자동 설정");
        TopWindow.GetRequiredComponent<GuildBattleSearch>().OnClick_Search();
    }

    /// <summary>It asks when the storehouse has no room for all boxes.</summary>
    static void StartDaily<T>(Kind window) where T : DailyDungeonWindow
    {
        OpenWithPotions<T>(window).OnClick_BattleStart();
        if (Windows.IsShowMessageBox(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    static T OpenWithPotions<T>(Kind window) where T : Component
    {
        Open(window);
        ClickButton("자동선택");
        return TopWindow.GetRequiredComponent<T>();
    }
}
