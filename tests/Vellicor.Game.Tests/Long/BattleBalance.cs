namespace Vellicor.Game.Tests;

/// <summary>How close the battles were. It shows in what the winner's side has left of its health.</summary>
sealed class BattleBalance
{
    /// <summary>More than that, and the battle was hopeless, or a walk-over.</summary>
    const float Clear = 0.5f;

    readonly List<(string Name, bool IsWon, bool IsClear)> all = [];

    /// <summary>What both sides had at most, and what they have now.</summary>
    readonly long[] whole = new long[2], left = new long[2];

    /// <summary>At each step of a battle.</summary>
    public void Update()
    {
        for (int side = 0; side < left.Length; side++)
        {
            List<Unit> units = UnitManager.Instance.GetRandomAlly(side == 0 ? eUnitTeam.Ally : eUnitTeam.Enemy, int.MaxValue);
            whole[side] = Math.Max(whole[side], units.Sum(unit => unit.GetMaxHP()));
            left[side] = units.Sum(unit => unit.GetCurHP());
        }
    }

    public void FinishBattle(string name, bool isWon)
    {
        int winner = isWon ? 0 : 1;
        all.Add((name, isWon, left[winner] > whole[winner] * Clear));
        Array.Clear(whole);
    }

    /// <summary>Two of three are won, few are hopeless or a matter of course, and no bad day is all bad.</summary>
    /// <param name="mostEasy">Share of the walk-overs.</param>
    public void Check(string name, float mostEasy)
    {
        const int mostDefeats = 4;
        var battles = all.FindAll(battle => battle.Name == name);
        float won = Share(battle => battle.IsWon), hopeless = Share(battle => battle is { IsWon: false, IsClear: true }), easy = Share(battle => battle is { IsWon: true, IsClear: true });
        int defeats = 0, most = 0;
        foreach (var battle in battles)
            most = Math.Max(most, defeats = battle.IsWon ? 0 : defeats + 1);
        string report = $"{name}: {battles.Count} fought, {won:P0} won, {hopeless:P0} hopeless, {easy:P0} walk-overs, at most {most} lost in a row";
        TestContext.Current.TestOutputHelper?.WriteLine(report);
        Assert.True(won is > 0.6f and < 0.73f && hopeless <= 0.1f && easy <= mostEasy && most <= mostDefeats, report);

        float Share(Predicate<(string Name, bool IsWon, bool IsClear)> isSuch) => (float)battles.FindAll(isSuch).Count / battles.Count;
    }
}
