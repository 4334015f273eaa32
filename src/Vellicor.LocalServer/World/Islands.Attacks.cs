namespace Vellicor.LocalServer;

/// <summary>Attacks of simulated players on the player's island, and the teams that defend islands.</summary>
sealed partial class Islands
{
    /// <summary>The hours from one attack on the player's island to the next lie between this value and <see cref="MaxHoursBetweenAttacks"/>.</summary>
    const float MinHoursBetweenAttacks = 3f;
    const float MaxHoursBetweenAttacks = 9f;

    /// <summary>
    /// The power of a simulated player's island team, divided by that of the same player's best team, is at least this value and at most
    /// <see cref="MaxGuardRatio"/>.
    /// </summary>
    const float MinGuardRatio = 0.001f;
    const float MaxGuardRatio = 0.01f;

    /// <summary>
    /// The probability that an average attack takes the island from the player if the power of the player's island team is <see cref="MaxGuardRatio"/> times
    /// that of the player's best team. With a stronger island team, the player loses less often.
    /// </summary>
    const float AttackSuccessProbability = 0.02f;

    /// <summary>
    /// The power of the team with which a simulated player defends an island. It is a small fraction of the simulated player's power. The stronger the real
    /// player's own island team is, the larger is the fraction, within limits.
    /// </summary>
    public static long GetGuardPower(CitizenProfile profile)
    {
        var playerPart = State.Read<IslandPart>(profile.Context);
        float guardRatio = Math.Clamp(GetPlayerGuardRatio(profile.Context, playerPart), MinGuardRatio, MaxGuardRatio);
        return Math.Max(1, (long)(profile.Power * guardRatio));
    }

    /// <summary>
    /// The power of the player's island team, divided by the highest power that the player's team has ever had. If the simulated players on the islands are
    /// already chosen, the highest power at the time of that choice counts.
    /// </summary>
    static float GetPlayerGuardRatio(RequestContext context, IslandPart playerPart)
    {
        long bestPowerAtChoice = playerPart.power;
        bool areHoldersChosen = bestPowerAtChoice > 0;
        long bestPower = areHoldersChosen ? bestPowerAtChoice : context.PlayerStrength.BestPower;
        return (float)context.PlayerStrength.IslandTeamPower / bestPower;
    }

    /// <summary>
    /// Calculates the attacks on the player's island that have happened since the last call. While a shield protects the island, there are none.
    /// </summary>
    void SimulateAttacks()
    {
        if (!PlayerPart.HoldsIsland)
            return;

        float successProbability = GetAttackSuccessProbability();
        string simulatedUntil = PlayerPart.lookedAt;
        string startOfAttacks = ServerTimes.GetLater(simulatedUntil, PlayerShieldEnd);
        DateTime time = GetTimeOfNextAttack(startOfAttacks.ToDateTime());
        while (PlayerPart.HoldsIsland && HasHappened(time))
        {
            var random = new StableRandom(context.Seed, RandomSubject.IslandAttack, context.Account.UserNo, time.Ticks);
            Citizen attacker = random.Pick(context.PossibleAttackers);
            SimulateAttack(attacker, time, attacker.StrengthFactor * successProbability);
            time = GetTimeOfNextAttack(time);
        }

        bool HasHappened(DateTime attackTime) => attackTime <= context.Now && attackTime < Season.End;
    }

    /// <summary>
    /// The probability that an attack by a simulated player of average strength succeeds. It is the lower, the stronger the player's island team is.
    /// </summary>
    float GetAttackSuccessProbability() => AttackSuccessProbability * MaxGuardRatio / GetPlayerGuardRatio(context, PlayerPart);

    void SimulateAttack(Citizen attacker, DateTime time, float successProbability)
    {
        bool isIslandLost = attacker.GetRandom(RandomSubject.IslandAttack, time.Ticks).GetBool(successProbability);
        eBattleResult result = isIslandLost ? eBattleResult.Lose : eBattleResult.Win;
        Match.AddEnded(context, MatchKind.IslandDefence, PlayerPart.level, Season.Number, attacker.UserNo, time, result);
        PlayerPart.NoteAttack(time, isIslandLost);
    }

    DateTime GetTimeOfNextAttack(DateTime lastAttack)
    {
        long saltOfAttacker = lastAttack.Ticks;    // SimulateAttacks uses it
        long saltOfPause = StableRandom.GetOtherSalt(saltOfAttacker);
        var random = new StableRandom(context.Seed, RandomSubject.IslandAttack, context.Account.UserNo, saltOfPause);
        float hoursToNextAttack = random.GetFloat(MinHoursBetweenAttacks, MaxHoursBetweenAttacks);
        return lastAttack.AddSeconds((int)(ServerTimes.SecondsPerHour * hoursToNextAttack));
    }
}
