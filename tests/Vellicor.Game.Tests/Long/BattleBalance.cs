namespace Vellicor.Game.Tests;

/// <summary>Records how close battles were. A battle was one-sided when the winner's side had most of its health left.</summary>
sealed class BattleBalance
{
    /// <summary>A battle was one-sided when the winners had more than this ratio of their health left.</summary>
    const float MaxHealthOfCloseWin = 0.5f;

    readonly List<BattleRecord> battles = [];

    /// <summary>For the player's side and for the enemies, the highest sum of maximum health during the current battle.</summary>
    readonly long[] maxHealth = new long[2];

    /// <summary>For the player's side and for the enemies, the sum of their health when <see cref="Update"/> was last called.</summary>
    readonly long[] currentHealth = new long[2];

    sealed record BattleRecord(string Name, bool IsWon, bool IsOneSided);

    /// <summary>Measures the health of both sides. It must be called at each step of a battle.</summary>
    public void Update()
    {
        for (int side = 0; side < currentHealth.Length; side++)
        {
            List<Unit> units = UnitManager.Instance.GetFirstLivingUnits(side == 0 ? eUnitTeam.Ally : eUnitTeam.Enemy, int.MaxValue);
            maxHealth[side] = Math.Max(maxHealth[side], units.Sum(unit => unit.GetMaxHP()));
            currentHealth[side] = units.Sum(unit => unit.GetCurHP());
        }
    }

    public void FinishBattle(string name, bool isWon)
    {
        int winner = isWon ? 0 : 1;
        bool isOneSided = currentHealth[winner] > maxHealth[winner] * MaxHealthOfCloseWin;
        battles.Add(new BattleRecord(name, isWon, isOneSided));
        Array.Clear(maxHealth);
    }

    /// <summary>
    /// Checks the battles with this name: about two of three must be won, only few may be one-sided, and the player mustn't lose too often in a row.
    /// </summary>
    /// <param name="maxEasyRatio">The highest ratio of one-sided victories.</param>
    public void Check(string name, float maxEasyRatio)
    {
        const int maxDefeatsInRow = 4;
        List<BattleRecord> checkedBattles = battles.FindAll(battle => battle.Name == name);
        float wonRatio = GetRatio(battle => battle.IsWon);
        float hopelessRatio = GetRatio(battle => battle is { IsWon: false, IsOneSided: true });
        float easyRatio = GetRatio(battle => battle is { IsWon: true, IsOneSided: true });
        int defeatsInRow = CountDefeatsInRow(checkedBattles);

        string report = $"{name}: {checkedBattles.Count} fought, {wonRatio:P0} won, {hopelessRatio:P0} hopeless, {easyRatio:P0} walk-overs, at most {defeatsInRow} lost in a row";
        TestContext.Current.TestOutputHelper?.WriteLine(report);
        Assert.True(wonRatio is > 0.6f and < 0.73f, report);
        Assert.True(hopelessRatio <= 0.1f, report);
        Assert.True(easyRatio <= maxEasyRatio, report);
        Assert.True(defeatsInRow <= maxDefeatsInRow, report);

        float GetRatio(Predicate<BattleRecord> condition) => (float)checkedBattles.FindAll(condition).Count / checkedBattles.Count;
    }

    /// <summary>The highest number of battles that were lost one after the other.</summary>
    static int CountDefeatsInRow(List<BattleRecord> battles)
    {
        int maxDefeats = 0;
        int defeats = 0;
        foreach (BattleRecord battle in battles)
        {
            defeats = battle.IsWon ? 0 : defeats + 1;
            maxDefeats = Math.Max(maxDefeats, defeats);
        }
        return maxDefeats;
    }
}
