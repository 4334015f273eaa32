namespace Vellicor.LocalServer;

/// <summary>
/// Develops a team as a good player would, until it has the wanted power. With each step, gear, stars, skills and levels grow a little. So the teams of
/// citizens show the player what to aim for.
/// </summary>
sealed class TeamProgress
{
    /// <summary>Steps after which an item is replaced by one of the next quality.</summary>
    const int StepsPerQuality = 6;

    /// <summary>The highest reinforce level of items of the best quality.</summary>
    const int MaxReinforceLevel = 80;

    /// <summary>Weapons are this many steps ahead of a hero's average item, and the last ring is as many behind.</summary>
    const float MaxItemLead = 5f;

    /// <summary>Heroes are up to this many steps ahead of the team, or behind it.</summary>
    const float MaxHeroLead = 2f;

    /// <summary>The last step at which nobody wears an item yet.</summary>
    const float LastStepWithoutItems = -MaxItemLead - MaxHeroLead;

    /// <summary>
    /// A step is divided into this many parts. Each item has its own part in which it improves, so that the power of the team rises evenly.
    /// </summary>
    const int PartsPerStep = 16;

    const int FirstPart = ((int)LastStepWithoutItems - 4) * PartsPerStep;

    /// <summary>The upper end of the range in which <see cref="AdvanceTo"/> searches the part at which the team has the wanted power.</summary>
    const int LastPart = 1 << 16;

    /// <summary>Levels that a hero gains with each step of the team.</summary>
    const int LevelsPerStep = 28;

    /// <summary>Steps that a new hero gains with each step of the team, until the hero has caught up.</summary>
    const float StepsOfNewHero = 3f;

    /// <summary>The number of equal trainings with which <see cref="TrainTowards"/> brings a team from its present stats to the next ones.</summary>
    const int MaxTrainings = 64;

    /// <summary>At which step each hero joins the team.</summary>
    static readonly float[] joiningSteps =
    [
        float.NegativeInfinity, LastStepWithoutItems - 3f, LastStepWithoutItems - 2f, LastStepWithoutItems - 1f, -2f, -1f, 0f, 1f, 2f,
    ];

    /// <summary>The stats that can be trained, and by which heroes are compared.</summary>
    static readonly eStatType[] stats = [eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence];

    readonly UserData player;
    readonly List<UserCharacterInfo> team;
    readonly eUserInfoType teamKind;

    /// <summary>For each hero of the team: how many steps ahead of the team, and a number that chooses among equally good items.</summary>
    readonly (float Lead, int Taste)[] traits;

    /// <summary>For each quality, as many runes as a player can use.</summary>
    readonly ItemInfo[][] runesByQuality;

    /// <summary>The step that the team has reached.</summary>
    float teamStep;

    /// <summary>How many heroes of the team have joined it.</summary>
    int joinedCount;

    /// <param name="team">All heroes whom the team may get, in the order in which they join.</param>
    public TeamProgress(UserData player, List<UserCharacterInfo> team, eUserInfoType teamKind)
    {
        this.player = player;
        this.team = team;
        this.teamKind = teamKind;
        traits = [.. team.Select(_ => ChooseTraits())];
        runesByQuality = new ItemInfo[(int)eItemQuality.S + 1][];
        for (int quality = 0; quality < runesByQuality.Length; quality++)
            runesByQuality[quality] = ChooseRunes((eItemQuality)quality);
    }

    static (float Lead, int Taste) ChooseTraits()
    {
        const int tasteCount = 100;
        RandomSource random = World.Current.Random;
        float lead = random.Range(-MaxHeroLead, MaxHeroLead);
        int taste = random.Range(0, tasteCount);
        return (lead, taste);
    }

    long Power => Strength.GetStrength(team[..joinedCount], teamKind);

    /// <summary>Develops the team until it has this power. Heroes who haven't joined by then are removed from it.</summary>
    public void AdvanceTo(long power)
    {
        int reachedPart = FindLastWithPowerUpTo(power, FirstPart, LastPart, DevelopTeamAndMeasurePower);
        DevelopTeam(reachedPart + 1);
        long[][] statsAtNextPart = [.. team.Select(GetStats)];
        DevelopTeam(reachedPart);
        TrainTowards(statsAtNextPart, power);

        team.RemoveRange(joinedCount, team.Count - joinedCount);
        RaiseReinforceLimit();

        long DevelopTeamAndMeasurePower(int part)
        {
            DevelopTeam(part);
            return Power;
        }
    }

    /// <summary>Raises the level up to which the player can reinforce items, until it allows all items of the team.</summary>
    void RaiseReinforceLimit()
    {
        IEnumerable<ItemInfo> items = team.SelectMany(hero => hero.GetCharacterItemList()).OfType<ItemInfo>();
        int highestReinforceLevel = items.Select(item => item.reinforceLevel).DefaultIfEmpty(0).Max();
        while (player.GetReinforceLimitLevel() < highestReinforceLevel)
            player.userSaveData.limitReinforceLevel++;
    }

    /// <summary>Replaces a hero by a better one with the same job. The new hero takes over all items, and needs fewer levels to be as strong.</summary>
    public void ReplaceHero(int index, UserCharacterInfo newHero)
    {
        const float exponentOfLevels = 0.6f;
        UserCharacterInfo oldHero = team[index];
        long[] oldStats = GetStats(oldHero);
        float baseStatRatio = GetBaseStats(oldHero) / GetBaseStats(newHero);
        DevelopHero(newHero, index, levelRatio: MathF.Pow(baseStatRatio, exponentOfLevels));
        oldHero.GetCharacterItemList().CopyTo(newHero.GetCharacterItemList(), 0);
        Array.Clear(oldHero.GetCharacterItemList());
        Train(newHero, presentStats: GetStats(newHero), wantedStats: oldStats, ratio: 1f);
        team[index] = newHero;

        static float GetBaseStats(UserCharacterInfo hero) => stats.Sum(stat => hero.defaultStat[(int)stat]);
    }

    /// <summary>Gives all heroes the levels, items and runes that they have at a part of a step. Also takes back what they have gained later.</summary>
    void DevelopTeam(int part)
    {
        teamStep = (float)part / PartsPerStep;
        joinedCount = Math.Min(team.Count, joiningSteps.Count(joiningStep => joiningStep <= teamStep));
        player.userSaveData.levelUpPower = GetLevelUpPower(teamStep);
        for (int i = 0; i < team.Count; i++)
            DevelopHero(team[i], i, levelRatio: 1f);
        EquipRunes();
    }

    /// <summary>How often the player has raised the power of levels by a step. It grows with the square of the step.</summary>
    static int GetLevelUpPower(float step)
    {
        const float squareStepsPerPower = 100f;
        float positiveStep = MathF.Max(step, 0f);
        return 1 + (int)(MathF.Pow(positiveStep, 2f) / squareStepsPerPower);
    }

    /// <summary>Gives a hero the stars, levels, skills and items that fit the step of the team.</summary>
    /// <param name="levelRatio">The hero's level, compared with the usual one.</param>
    void DevelopHero(UserCharacterInfo hero, int index, float levelRatio)
    {
        const float stepsPerSkillLevel = 2f;
        var (lead, taste) = traits[index];
        float stepWithoutLead = GetStepWithoutLead(index);
        float stepWithLead = stepWithoutLead + lead;
        float positiveStep = MathF.Max(stepWithoutLead, 0f);

        hero.grade = GetStars(stepWithLead);
        Array.Clear(hero.statLevel);
        SetLevel(hero, 1 + GetGainedLevels(positiveStep, lead, levelRatio));
        SetSkillLevels(hero, 1 + (int)(positiveStep / stepsPerSkillLevel));
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            EquipItem(hero, taste, slot, (int)MathF.Floor(stepWithLead + GetItemLead(slot)));
    }

    /// <summary>The step that a hero has reached, without the hero's own lead. Heroes who join later grow faster until they have caught up with the team.</summary>
    float GetStepWithoutLead(int heroIndex)
    {
        float stepOfNewHero = LastStepWithoutItems + StepsOfNewHero * (teamStep - joiningSteps[heroIndex]);
        return MathF.Min(teamStep, stepOfNewHero);
    }

    static int GetStars(float step)
    {
        const float stepsPerStar = 7f;
        int stars = (int)((step + 1f) / stepsPerStar);
        return Math.Clamp(stars, 1, UserCharacterInfo.GetMaxHeroGrade());
    }

    static long GetGainedLevels(float step, float lead, float levelRatio)
    {
        const float extraLevelsPerLead = 0.03f;
        float gainedLevels = step * LevelsPerStep * (1f + extraLevelsPerLead * lead) * levelRatio;
        return (long)gainedLevels;
    }

    /// <summary>Sets the level of all skills that the hero uses in battle. The others stay at level 1.</summary>
    static void SetSkillLevels(UserCharacterInfo hero, int levelOfUsedSkills)
    {
        foreach (SkillData skill in hero.GetAllSkillList())
        {
            bool isUsed = hero.GetSkillList().Contains(skill);
            skill.SetLevel(isUsed ? levelOfUsedSkills : 1);
        }
    }

    /// <summary>How many steps the item in a slot is ahead of the hero: from <see cref="MaxItemLead"/> for the first slot to its negative for the last.</summary>
    static float GetItemLead(eEquipSlotType slot)
    {
        const int lastSlot = (int)eEquipSlotType.Max - 1;
        float fromOneToMinusOne = 1f - 2f * (int)slot / lastSlot;
        return MaxItemLead * fromOneToMinusOne;
    }

    /// <summary>Silver buys levels up to a limit. Reinforce levels, which come from rebirths, grow with the square of the level.</summary>
    static void SetLevel(UserCharacterInfo hero, long level)
    {
        const long squareLevelsPerReinforcement = 3000;
        hero.level = (int)Math.Min(level, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP);
        hero.reinforceLevel = (int)(level * level / squareLevelsPerReinforcement);
    }

    /// <summary>Equips the item that fits a step. Below step 0, the slot stays empty.</summary>
    static void EquipItem(UserCharacterInfo hero, int taste, eEquipSlotType slot, int step)
    {
        ItemInfoClass?[] wornItems = hero.GetCharacterItemList();
        if (step < 0)
        {
            wornItems[(int)slot] = null;
            return;
        }

        eItemQuality quality = GetQuality(step / StepsPerQuality);
        ItemInfo? item = hero.GetItem(slot);
        bool needsOtherItem = item is null || item.itemQuality != quality;
        if (needsOtherItem)
            item = ChooseItem(hero, taste, slot, quality);
        if (item is not null)
            item.reinforceLevel = GetReinforceLevel(step, quality);
        wornItems[(int)slot] = item;
    }

    static eItemQuality GetQuality(int index) => (eItemQuality)Math.Clamp(index, (int)eItemQuality.C, (int)eItemQuality.S);

    /// <summary>
    /// The reinforce level of an item at a step. Items of ordinary quality soon reach their limit. An item of the best quality starts at a level at which it is no
    /// worse than the item that it replaces.
    /// </summary>
    static int GetReinforceLevel(int step, eItemQuality quality)
    {
        if (quality == eItemQuality.S)
        {
            const int firstLevel = 2;
            int firstStep = StepsPerQuality * (int)quality;
            return Math.Clamp(firstLevel + step - firstStep, 0, MaxReinforceLevel);
        }

        const int stepsPerLevel = 2, maxOrdinaryLevel = StepsPerQuality - 1;
        return Math.Clamp(step / stepsPerLevel, 0, maxOrdinaryLevel);
    }

    /// <summary>An item that the hero can wear, or null if there is none of this quality.</summary>
    static ItemInfo? ChooseItem(UserCharacterInfo hero, int taste, eEquipSlotType slot, eItemQuality quality)
    {
        List<ItemInfo> items = ItemData.Instance.GetItem(GetEquipmentType(slot), quality)
            .FindAll(item => item.lootWhere == eLootWhere.All && hero.CanEquipmentItem(item));
        return items.Count == 0 ? null : items[taste % items.Count].Copy();
    }

    /// <summary>The type of equipment that fits a slot. Both enums have the same order, but there are two slots for rings.</summary>
    static eEquipmentType GetEquipmentType(eEquipSlotType slot) =>
        slot == eEquipSlotType.Ring2 ? eEquipmentType.Ring : (eEquipmentType)(slot + (int)eEquipmentType.Weapon);

    static ItemInfo[] ChooseRunes(eItemQuality quality)
    {
        var runes = new List<ItemInfo>();
        for (int i = 0; i < UserCharacterInfo.GetMaxHeroGrade(); i++)
            if (ItemData.Instance.GetRandomRune(quality) is { } rune)
                runes.Add(rune);
        return [.. runes];
    }

    /// <summary>Equips as many runes as the first hero has stars. Each rune is one step behind the one before.</summary>
    void EquipRunes()
    {
        int firstRuneStep = (int)teamStep;
        eItemQuality quality = GetQuality(firstRuneStep / StepsPerQuality);
        int starsOfFirstHero = team[0].grade;
        List<ItemInfo> equippedRunes = player.userRuneInventoryData.GetItemList();
        equippedRunes.Clear();
        equippedRunes.AddRange(runesByQuality[(int)quality].Take(starsOfFirstHero));
        for (int i = 0; i < equippedRunes.Count; i++)
            equippedRunes[i].reinforceLevel = GetReinforceLevel(firstRuneStep - i, quality);
    }

    /// <summary>
    /// Trains the stats of all heroes towards those of the next part, until the team has the wanted power. A new star or weapon makes a hero much
    /// stronger at once; with this training, the power rises evenly instead.
    /// </summary>
    void TrainTowards(long[][] statsAtNextPart, long power)
    {
        long[][] presentStats = [.. team.Select(GetStats)];
        int neededTrainings = FindLastWithPowerUpTo(power, 0, MaxTrainings, TrainTeamAndMeasurePower);
        TrainTeam(neededTrainings);

        void TrainTeam(int trainings)
        {
            for (int i = 0; i < team.Count; i++)
                Train(team[i], presentStats[i], statsAtNextPart[i], ratio: (float)trainings / MaxTrainings);
        }

        long TrainTeamAndMeasurePower(int trainings)
        {
            TrainTeam(trainings);
            return Power;
        }
    }

    /// <summary>Sets a hero's stat levels so that the stats lie between the present and the wanted ones.</summary>
    /// <param name="ratio">0 for the present stats, 1 for the wanted ones.</param>
    static void Train(UserCharacterInfo hero, long[] presentStats, long[] wantedStats, float ratio)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            long missing = Math.Max(0, wantedStats[i] - presentStats[i]);
            hero.statLevel[(int)stats[i]] = (int)MathF.Sqrt(missing * ratio / hero.GradeFactor);
        }
    }

    long[] GetStats(UserCharacterInfo hero) => [.. stats.Select(stat => hero.GetTotalStatLongValue(stat, teamKind))];

    /// <summary>
    /// Finds the highest number whose power isn't higher than the wanted one. This is a binary search, so the power has to rise with the number.
    /// </summary>
    /// <param name="first">The lowest possible result.</param>
    /// <param name="end">The highest possible result plus 1.</param>
    static int FindLastWithPowerUpTo(long wantedPower, int first, int end, Func<int, long> measurePower)
    {
        while (first + 1 < end)
        {
            int middle = (first + end) / 2;
            if (measurePower(middle) <= wantedPower)
                first = middle;
            else
                end = middle;
        }
        return first;
    }
}
