namespace Vellicor.LocalServer;

/// <summary>
/// How strong one is at a stage, measured by the player's own history. Everyone else is as strong as the player was there, more or
/// less; whoever has come further stands on a line from the player's newest mark to a far goal, so that no early leap of the player
/// throws them up or down.
/// </summary>
sealed class Yardstick
{
    const float Step = 1.4142135f, MinSlope = 0.7f, MaxSlope = 2f;
    const int FirstStage = 10;

    /// <summary>What a team at this far stage would have.</summary>
    const int GoalStage = 1_000_000;
    const float GoalPower = 500_000_000f;

    /// <summary>One for each part of the way, the weakest first: how far the player came in it, and the best power until then.</summary>
    public List<YardstickMark> marks = [];

    /// <summary>The strength of the player's team in the newest save. A rebirth lowers it, but no mark.</summary>
    public long own;

    /// <summary>The strength of the team for the islands in the newest save.</summary>
    public long guards;

    /// <summary>The most that the player ever had.</summary>
    public long BestPower => marks[^1].power;

    public static Yardstick GetFor(RequestContext context)
    {
        var yardstick = State.Read<Yardstick>(context);
        if (yardstick.guards > 0)
            return yardstick;
        GameRules.SwitchTo(context.MainServer);
        UserData player = Saves.GetNewest(context, context.Account) is { } save ? new UserData(save) : new UserData();
        yardstick.Update(context.Player.realMaxStageLevel, player);
        return yardstick;
    }

    /// <summary>Takes in how far the player has come, and how strong the teams are now.</summary>
    public void Update(int record, UserData player)
    {
        own = Strength.Of(player.userCharacterData.GetAllocatedCharacterList(Formation.InUse), eUserInfoType.Normal);
        guards = Strength.Of(player.userCharacterData.GetAllocatedCharacterList(Formation.Island), eUserInfoType.Island);
        int stage = Math.Max(record, FirstStage);
        if (marks.Count == 0 || PartOf(stage) > PartOf(marks[^1].stage))
            marks.Add(new() { stage = stage });
        (marks[^1].stage, marks[^1].power) = (Math.Max(marks[^1].stage, stage), Math.Max(marks[^1].power, own));
        for (int i = 1; i < marks.Count; i++)
            marks[i].power = Math.Max(marks[i].power, marks[i - 1].power);
        // Where the player leapt ahead within minutes, others did not stay that far behind.
        for (int i = marks.Count - 2; i >= 0; i--)
            marks[i].power = Math.Max(marks[i].power, (long)(marks[i + 1].power * MathF.Pow((float)marks[i].stage / marks[i + 1].stage, MaxSlope)));
    }

    /// <summary>Between two marks the way is straight in logarithms.</summary>
    public float EstimatePower(int stage)
    {
        int next = marks.FindIndex(mark => mark.stage >= stage);
        YardstickMark from = marks[next < 0 ? ^1 : Math.Max(0, next - 1)];
        float slope = next switch
        {
            < 0 => from.stage < GoalStage ? GetSlope(from, GoalStage, GoalPower) : MinSlope,
            0 => 1f,
            _ => MathF.Log((float)marks[next].power / from.power) / MathF.Log((float)marks[next].stage / from.stage),
        };
        return from.power * MathF.Pow((float)stage / from.stage, slope);
    }

    static float GetSlope(YardstickMark from, int stage, float power) =>
        Math.Clamp(MathF.Log(power / from.power) / MathF.Log((float)stage / from.stage), MinSlope, MaxSlope);

    static int PartOf(int stage) => (int)MathF.Floor(MathF.Log((float)stage / FirstStage) / MathF.Log(Step));
}

sealed class YardstickMark
{
    public int stage;
    public long power;
}
