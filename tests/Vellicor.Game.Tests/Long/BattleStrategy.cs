namespace Vellicor.Game.Tests;

/// <summary>
/// How a simulated player spends the tickets for battles. After a defeat, the player returns to the same kind of battle only when the party has become
/// stronger.
/// </summary>
sealed partial class BattleStrategy
{
    /// <summary>After a defeat, the party's power must have grown by this factor before the next attempt.</summary>
    const float GrowthForNextAttempt = 1.3f;

    /// <summary>The longest time of a battle in seconds.</summary>
    const float MaxBattleTime = 1800f;

    /// <summary>What happened in each kind of battle, by the kind's name in the report.</summary>
    readonly Dictionary<string, BattleStatistics> statisticsByName = [];

    Headless game = null!;

    sealed class BattleStatistics
    {
        public int FoughtCount;
        public int WonCount;
        public double Seconds;

        /// <summary>The party's power when it lost its last battle of this kind; 0 if it won that battle.</summary>
        public long PowerAtDefeat;
    }

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static WindowManager Windows => WindowManager.Instance;
    static UserGuildData Guild => Player.userGuildData;
    static bool IsOnLadder => GameManager.Instance.GetCurrentGameType() == eGameType.Stage;
    static int ClearedStage => Player.GetHighestStageEver(eStageMode.Forest);

    static long PartyPower =>
        Player.heroData.GetAllocatedHeroList(Formation.InUse).Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal));

    /// <summary>How close the battles were.</summary>
    public BattleBalance Balance { get; } = new();

    /// <summary>The latest attacks of other players on the player's island.</summary>
    public IslandBattleLogInfoClass[] IslandAttacks => game.Request<IslandBattleLogDataClass>(eServerAPIType.IslandBattleLogList).battleLogList!;

    /// <summary>The kinds of battles that the player has won at least once, by their names in the report.</summary>
    public HashSet<string> WonBattles { get; } = [];

    /// <summary>For each kind of battle since the last report: how many were won and fought, and how many minutes they took.</summary>
    public string GetReportAndReset()
    {
        IEnumerable<string> entries = statisticsByName.Where(entry => entry.Value.FoughtCount > 0)
            .Select(entry => $"{entry.Key} {entry.Value.WonCount}/{entry.Value.FoughtCount} {entry.Value.Seconds / 60.0:0.#} min");
        string report = string.Join(", ", entries);
        foreach (BattleStatistics statistics in statisticsByName.Values)
        {
            statistics.FoughtCount = 0;
            statistics.WonCount = 0;
            statistics.Seconds = 0.0;
        }
        return report;
    }

    public void FightAllBattles(Headless game)
    {
        this.game = game;
        EnterDailyDungeons();
        SpendDungeonTickets();
        FightMatches();
        FightForGuild();
        ConquerIslands();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
    }

    /// <summary>Whether the party has never lost this kind of battle, has won the last one, or has grown enough since the last defeat.</summary>
    bool CanHopeToWin(string name) =>
        !statisticsByName.TryGetValue(name, out BattleStatistics? statistics) || PartyPower > statistics.PowerAtDefeat * GrowthForNextAttempt;

    /// <summary>Fights a battle, from its start to the return to the stage ladder.</summary>
    /// <param name="name">The name of the kind of battle in the report.</param>
    /// <param name="startBattle">Does what a player does to start the battle.</param>
    /// <param name="isAlwaysWorthIt">Whether the battle is fought even if the party has lost the last one and hasn't grown since.</param>
    /// <returns>Whether the battle was won.</returns>
    bool Fight(string name, Action startBattle, bool isAlwaysWorthIt = false)
    {
        if (!isAlwaysWorthIt && !CanHopeToWin(name))
            return false;
        double startTime = game.World.ElapsedTime.TotalSeconds;
        startBattle();
        if (!WaitForBattle())
        {
            CloseWindows();
            return false;
        }

        game.StepUntil(() =>
        {
            if (BattleResultBanner.Instance.IsShown())
                return true;
            Balance.Update();
            return false;
        }, MaxBattleTime);
        bool isWon = BattleResultBanner.Instance.Object.GetVisibleTexts().Contains(Locale.Text(Messages.Victory));
        Balance.FinishBattle(name, isWon);
        ReturnToLadder();
        AddToStatistics(name, isWon, game.World.ElapsedTime.TotalSeconds - startTime);
        return isWon;
    }

    /// <summary>Waits up to ten seconds until a battle has begun.</summary>
    /// <returns>Whether a battle has begun.</returns>
    bool WaitForBattle()
    {
        for (int i = 0; i < 20 && IsOnLadder; i++)
            game.Step(0.5f);
        return !IsOnLadder;
    }

    void ReturnToLadder()
    {
        game.Step(1f);
        // After a battle for an island, a window tells its result.
        CloseWindows();
        BattleResultBanner.Instance.Close();
        game.StepUntil(() => IsOnLadder && !GameManager.Instance.IsPause(), seconds: 20f);
        game.Step(1f);
        CloseWindows();
    }

    void AddToStatistics(string name, bool isWon, double seconds)
    {
        if (!statisticsByName.TryGetValue(name, out BattleStatistics? statistics))
        {
            statistics = new BattleStatistics();
            statisticsByName[name] = statistics;
        }
        statistics.FoughtCount++;
        statistics.Seconds += seconds;
        if (isWon)
        {
            statistics.WonCount++;
            statistics.PowerAtDefeat = 0;
            WonBattles.Add(name);
        }
        else
            statistics.PowerAtDefeat = PartyPower;
    }
}
