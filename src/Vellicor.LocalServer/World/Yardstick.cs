namespace Vellicor.LocalServer;

/// <summary>
/// Tells how strong a team usually is at a stage, measured by the player's own history: a simulated player at that stage is about as strong as the player was
/// there. Beyond the player's highest stage, the power is estimated. The database knows the class and its fields by their names.
/// </summary>
sealed class Yardstick
{
    /// <summary>The stages are divided into sections. Each ends at a stage that is the square root of 2 times as high as that of the section before.</summary>
    const float SectionFactor = 1.4142135f;

    const int FirstStage = 10;

    /// <summary>
    /// For stages that the player hasn't reached yet, the server estimates how strong a team must be. This power grows with the stage by an exponent between
    /// this value and <see cref="MaxSlope"/>. With an exponent of 2, ten times the stage needs a hundred times the power.
    /// </summary>
    const float MinSlope = 0.7f;
    const float MaxSlope = 2f;

    /// <summary>A very high stage. A team that can clear it has the power <see cref="GoalPower"/>.</summary>
    const int GoalStage = 1_000_000;
    const float GoalPower = 500_000_000f;

    /// <summary>
    /// One measurement for each section of stages that the player has reached, in the order of stages. It contains the highest stage that the player has
    /// cleared in the section, and the highest power that the player's team has had there.
    /// </summary>
    public List<PowerAtStage> marks = [];

    /// <summary>The stored value of <see cref="CurrentPower"/>.</summary>
    public long own;

    /// <summary>The stored value of <see cref="IslandTeamPower"/>.</summary>
    public long guards;

    /// <summary>The highest power that the player's team has ever had.</summary>
    public long BestPower => marks[^1].power;

    /// <summary>The power of the player's team in the newest save. A rebirth lowers it, but never <see cref="BestPower"/>.</summary>
    public long CurrentPower => own;

    /// <summary>The power of the player's island team in the newest save. 0 if no save was measured yet.</summary>
    public long IslandTeamPower => guards;

    /// <summary>Loads the stored measurements of the player who sent the request. If there are none yet, the newest save is measured now.</summary>
    public static Yardstick LoadOrMeasure(RequestContext context)
    {
        var yardstick = State.Read<Yardstick>(context);
        bool isMeasured = yardstick.IslandTeamPower > 0;
        if (!isMeasured)
            yardstick.MeasureNewestSave(context);
        return yardstick;
    }

    void MeasureNewestSave(RequestContext context)
    {
        GameRules.EnsureLoadedFor(context.MainServer);
        SaveDataClass? save = Saves.GetNewest(context, context.Account);
        UserData player = save is null ? new UserData() : new UserData(save);
        Update(context.Player.realMaxStageLevel, player);
    }

    /// <summary>Measures the player's teams in a new save, and updates <see cref="marks"/>.</summary>
    /// <param name="highestStage">The highest stage that the player has ever cleared.</param>
    public void Update(int highestStage, UserData player)
    {
        List<Hero> party = player.heroData.GetAllocatedHeroList(Formation.InUse);
        List<Hero> islandTeam = player.heroData.GetAllocatedHeroList(Formation.Island);
        SetTeamPowers(
            party: Strength.GetStrength(party, eUserInfoType.Normal),
            islandTeam: Strength.GetStrength(islandTeam, eUserInfoType.Island));
        AddMeasurement(stage: Math.Max(highestStage, FirstStage), CurrentPower);
        LetPowerNeverFallWithStage();
        LetPowerNeverRiseTooFastWithStage();
    }

    void SetTeamPowers(long party, long islandTeam)
    {
        own = party;
        guards = islandTeam;
    }

    /// <summary>
    /// Adds a measurement if the player has reached a new section of stages. Otherwise, raises the stage and the power of the newest measurement to the present
    /// ones if these are higher.
    /// </summary>
    void AddMeasurement(int stage, long power)
    {
        bool hasReachedNewSection = marks.Count == 0 || GetStageSection(stage) > GetStageSection(marks[^1].stage);
        if (hasReachedNewSection)
            marks.Add(new PowerAtStage { stage = stage });
        PowerAtStage newestMeasurement = marks[^1];
        newestMeasurement.stage = Math.Max(newestMeasurement.stage, stage);
        newestMeasurement.power = Math.Max(newestMeasurement.power, power);
    }

    /// <summary>
    /// The server has measured how strong the player's team was at several stages. If the team was weaker at a stage than at a lower one, raises its power
    /// there to that at the lower stage.
    /// </summary>
    void LetPowerNeverFallWithStage()
    {
        for (int i = 1; i < marks.Count; i++)
            marks[i].power = Math.Max(marks[i].power, marks[i - 1].power);
    }

    /// <summary>
    /// The server has measured how strong the player's team was at several stages. If the power grows too fast from one of them to the next, raises it at the
    /// lower stage. Otherwise, simulated players at that stage would be far too weak.
    /// </summary>
    void LetPowerNeverRiseTooFastWithStage()
    {
        for (int i = marks.Count - 2; i >= 0; i--)
        {
            float minPower = ExtrapolatePower(marks[i + 1], MaxSlope, marks[i].stage);
            marks[i].power = Math.Max(marks[i].power, (long)minPower);
        }
    }

    /// <summary>The usual power of a team whose player has this highest stage. Between two measurements, it is interpolated in logarithms.</summary>
    public float EstimatePower(int stage)
    {
        PowerAtStage first = marks[0];
        bool isBeforeFirst = stage <= first.stage;
        if (isBeforeFirst)
            return ExtrapolatePower(first, slope: 1f, stage);

        PowerAtStage newest = marks[^1];
        bool isBeyondNewest = stage > newest.stage;
        if (isBeyondNewest)
            return ExtrapolatePower(newest, GetSlopeBeyondNewest(newest), stage);

        int nextIndex = marks.FindIndex(measured => measured.stage >= stage);
        PowerAtStage previous = marks[nextIndex - 1];
        PowerAtStage next = marks[nextIndex];
        float slope = GetSlope(previous, next.stage, next.power);
        return ExtrapolatePower(previous, slope, stage);
    }

    /// <summary>The power at another stage, if it grows from a measured stage on with the given slope.</summary>
    static float ExtrapolatePower(PowerAtStage measured, float slope, int stage) => measured.power * MathF.Pow((float)stage / measured.stage, slope);

    /// <summary>
    /// The exponent by which the estimated power of a team grows with the stage, from the player's highest stage on. It is chosen so that the power reaches
    /// <see cref="GoalPower"/> at <see cref="GoalStage"/>, within limits.
    /// </summary>
    static float GetSlopeBeyondNewest(PowerAtStage newest) =>
        newest.stage < GoalStage ? Math.Clamp(GetSlope(newest, GoalStage, GoalPower), MinSlope, MaxSlope) : MinSlope;

    static float GetSlope(PowerAtStage from, int stage, float power) => MathF.Log(power / from.power) / MathF.Log((float)stage / from.stage);

    static int GetStageSection(int stage) => (int)MathF.Floor(MathF.Log((float)stage / FirstStage) / MathF.Log(SectionFactor));
}

/// <summary>The power that the player's team had at a stage.</summary>
sealed class PowerAtStage
{
    public int stage;
    public long power;
}
