namespace Vellicor.LocalServer;

/// <summary>
/// How strong one is at a stage, measured by the player's own history: whenever the record has grown by another part,
/// the team's power is written down. Everyone else is as strong as the player was there, more or less.
/// </summary>
sealed class Yardstick
{
    const float Step = 1.4142135f, LeastSlope = 0.7f, MostSlope = 2f;

    public List<YardstickMark> marks = [];

    /// <summary>The marks, and the player as of the last save.</summary>
    public static Yardstick Of(Call call)
    {
        var yardstick = State.Read<Yardstick>(call);
        if (yardstick.marks.Count == 0 || yardstick.marks[^1].stage < call.Player.realMaxStageLevel)
            yardstick.marks.Add(Now(call));
        return yardstick;
    }

    /// <summary>Writes another mark down when it is due.</summary>
    public static void Measure(Call call)
    {
        var yardstick = State.Read<Yardstick>(call);
        if (yardstick.marks.Count > 0 && call.Player.realMaxStageLevel < yardstick.marks[^1].stage * Step)
            return;
        yardstick.marks.Add(Now(call));
        State.Keep(call, yardstick);
    }

    /// <summary>The power of the player's team in the newest save.</summary>
    public static long OwnPower(Call call)
    {
        Rules.Enter(call.Main);
        UserData player = Saves.Newest(call, call.Account) is { } save ? new UserData(save) : new UserData();
        return Math.Max(1, player.GetTotalBattlePower(eUserInfoType.Normal, teamFormationIndex: -1));
    }

    /// <summary>Between two marks the way is straight in logarithms; beyond them it goes on as it went last.</summary>
    public float PowerAt(int stage)
    {
        int next = marks.FindIndex(mark => mark.stage >= stage);
        if (next < 0)
            next = marks.Count - 1;
        YardstickMark to = marks[next], from = marks[Math.Max(0, next - 1)];
        float slope = from.stage == to.stage ? 1f : MathF.Log((float)to.power / from.power) / MathF.Log((float)to.stage / from.stage);
        return to.power * MathF.Pow((float)stage / to.stage, Math.Clamp(slope, LeastSlope, MostSlope));
    }

    static YardstickMark Now(Call call) => new() { stage = call.Player.realMaxStageLevel, power = OwnPower(call) };
}

sealed class YardstickMark
{
    public int stage;
    public long power;
}
