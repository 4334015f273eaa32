namespace Vellicor.LocalServer;

/// <summary>
/// Develops a team as a good player would, until it has the wanted power. The team's progress is a number: the higher it is, the better are gear, stars, skills
/// and levels. So the teams of simulated players show the player what to aim for.
/// </summary>
sealed class TeamProgress
{
    /// <summary>While a hero develops, each item is replaced by one of the next quality whenever the item's progress has risen by this much.</summary>
    const int ProgressPerQuality = 6;

    /// <summary>The highest reinforce level of items of the best quality.</summary>
    const int MaxReinforceLevel = 80;

    /// <summary>
    /// A hero's progress, a number without unit, determines how good the hero's items are. For the weapon in the first slot, this value is added to the
    /// progress. For the ring in the last slot, it is subtracted.
    /// </summary>
    const float MaxItemLead = 5f;

    /// <summary>How far the progress of a hero can be ahead of that of the team, or behind it.</summary>
    const float MaxHeroLead = 2f;

    /// <summary>
    /// Up to this progress of a team, none of its heroes wears an item. The progress is a number that rises while the team develops, and begins below 0.
    /// </summary>
    const float MaxProgressWithoutItems = -MaxItemLead - MaxHeroLead;

    /// <summary>A team develops in small steps. After this many steps, its progress, the number that determines its levels and items, has risen by 1.</summary>
    const int StepsPerProgress = 16;

    /// <summary>The number of the first step in the development of a team. At this step, the team is a single hero without items.</summary>
    const int FirstStep = ((int)MaxProgressWithoutItems - 4) * StepsPerProgress;

    /// <summary>A team develops in numbered steps, which make it stronger and stronger. This is the highest number of a step.</summary>
    const int LastStep = 1 << 16;

    /// <summary>Levels that a hero gains while the progress of the team rises by 1.</summary>
    const int LevelsPerProgress = 28;

    /// <summary>How many times faster than the team a new hero makes progress, until the hero has caught up.</summary>
    const float ProgressRateOfNewHero = 3f;

    /// <summary>
    /// A team develops in steps. Between two steps, trainings raise the stats of its heroes evenly. After this many trainings, the stats are about those of the
    /// next step.
    /// </summary>
    const int MaxTrainings = 64;

    static readonly float[] progressAtJoining =
    [
        float.NegativeInfinity, MaxProgressWithoutItems - 3f, MaxProgressWithoutItems - 2f, MaxProgressWithoutItems - 1f, -2f, -1f, 0f, 1f, 2f,
    ];

    /// <summary>The stats that can be trained, and by which heroes are compared.</summary>
    static readonly eStatType[] stats = [eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence];

    readonly UserData player;

    /// <summary>The heroes whom the team has or may still get, in the order in which they join.</summary>
    readonly List<Hero> heroes;
    readonly eUserInfoType teamKind;

    /// <summary>
    /// For each hero: how much further than the team the hero is developed, negative if less, and a random number that chooses among equally good items.
    /// </summary>
    readonly (float ProgressAheadOfTeam, int RandomItemIndex)[] traits;

    /// <summary>For each quality, the runes that the team gets when its runes have this quality.</summary>
    readonly ItemInfo[][] runesByQuality;

    float teamProgress;

    /// <summary>How many heroes have joined the team.</summary>
    int joinedCount;

    /// <param name="heroes">All heroes whom the team may get, in the order in which they join. <see cref="AdvanceTo"/> removes those who don't.</param>
    public TeamProgress(UserData player, List<Hero> heroes, eUserInfoType teamKind)
    {
        this.player = player;
        this.heroes = heroes;
        this.teamKind = teamKind;
        traits = [.. heroes.Select(_ => ChooseRandomTraits())];
        runesByQuality = new ItemInfo[(int)eItemQuality.S + 1][];
        for (int quality = 0; quality < runesByQuality.Length; quality++)
            runesByQuality[quality] = ChooseRunes((eItemQuality)quality);
    }

    static (float ProgressAheadOfTeam, int RandomItemIndex) ChooseRandomTraits()
    {
        const int itemIndexLimit = 100;
        RandomSource random = World.Current.Random;
        float progressAheadOfTeam = random.Range(-MaxHeroLead, MaxHeroLead);
        int randomItemIndex = random.Range(0, itemIndexLimit);
        return (progressAheadOfTeam, randomItemIndex);
    }

    long TeamPower => Strength.GetStrength(heroes[..joinedCount], teamKind);

    /// <summary>Develops the team until it has this power. Heroes who would only join a stronger team are removed from <see cref="heroes"/>.</summary>
    public void AdvanceTo(long wantedPower)
    {
        int reachedStep = BinarySearchByPower(wantedPower, first: FirstStep, end: LastStep, RebuildTeamAndMeasurePower);
        long[][] statsAtNextStep = RebuildTeamAndGetStats(reachedStep + 1);
        RebuildTeamAtStep(reachedStep);
        TrainTowards(statsAtNextStep, wantedPower);

        RemoveHeroesWhoHaveNotJoined();
        RaiseReinforceLimit();

        long RebuildTeamAndMeasurePower(int step)
        {
            RebuildTeamAtStep(step);
            return TeamPower;
        }

        long[][] RebuildTeamAndGetStats(int step)
        {
            RebuildTeamAtStep(step);
            return [.. heroes.Select(GetStats)];
        }

        void RemoveHeroesWhoHaveNotJoined() => heroes.RemoveRange(joinedCount, heroes.Count - joinedCount);
    }

    /// <summary>Raises the level up to which the player can reinforce items, until it allows all items of the team.</summary>
    void RaiseReinforceLimit()
    {
        IEnumerable<ItemInfo> items = heroes.SelectMany(hero => hero.GetWornItems()).OfType<ItemInfo>();
        int highestReinforceLevel = items.Select(item => item.reinforceLevel).DefaultIfEmpty(0).Max();
        while (player.GetReinforceLimitLevel() < highestReinforceLevel)
            player.userSaveData.limitReinforceLevel++;
    }

    /// <summary>Replaces a hero by a better one with the same job. The new hero takes over all items, and needs fewer levels to be as strong.</summary>
    public void ReplaceHero(int index, Hero newHero)
    {
        Hero oldHero = heroes[index];
        long[] oldStats = GetStats(oldHero);
        SetStarsLevelsAndSkills(newHero, index, GetLevelRatioOfEquallyStrongHero(oldHero, newHero));
        MoveItems(oldHero, newHero);
        long[] statsWithLevelsAndItems = GetStats(newHero);
        SetTraining(newHero, untrainedStats: statsWithLevelsAndItems, wantedStats: oldStats, shareOfMissingStats: 1f);
        heroes[index] = newHero;
    }

    static void MoveItems(Hero oldOwner, Hero newOwner)
    {
        oldOwner.GetWornItems().CopyTo(newOwner.GetWornItems(), 0);
        Array.Clear(oldOwner.GetWornItems());
    }

    /// <summary>The factor by which the old hero's level must be multiplied to get the level at which the new hero is about as strong.</summary>
    static float GetLevelRatioOfEquallyStrongHero(Hero oldHero, Hero newHero)
    {
        const float levelsByBaseStats = 0.6f;
        float baseStatRatio = GetBaseStats(oldHero) / GetBaseStats(newHero);
        return MathF.Pow(baseStatRatio, levelsByBaseStats);

        static float GetBaseStats(Hero hero) => stats.Sum(stat => hero.defaultStat[(int)stat]);
    }

    /// <summary>
    /// Gives all heroes the levels, items and runes that they have after a number of steps. If the team was already further, takes back what it has
    /// gained since.
    /// </summary>
    /// <param name="step">The number of steps that the team has made, see <see cref="StepsPerProgress"/>.</param>
    void RebuildTeamAtStep(int step)
    {
        teamProgress = (float)step / StepsPerProgress;
        joinedCount = Math.Min(heroes.Count, progressAtJoining.Count(joiningProgress => joiningProgress <= teamProgress));
        player.userSaveData.levelUpPower = GetLevelUpPower(teamProgress);
        for (int i = 0; i < heroes.Count; i++)
        {
            SetStarsLevelsAndSkills(heroes[i], i, levelRatio: 1f);
            EquipItems(heroes[i], i);
        }
        EquipRunes();
    }

    /// <summary>
    /// Determines how much each level strengthens the heroes of a simulated player. The value begins with 1 and rises with the progress of the team, as if the
    /// player had bought upgrades.
    /// </summary>
    static int GetLevelUpPower(float progress)
    {
        const float squareProgressPerPower = 100f;
        float positiveProgress = MathF.Max(progress, 0f);
        return 1 + (int)(MathF.Pow(positiveProgress, 2f) / squareProgressPerPower);
    }

    /// <summary>Gives a hero the stars, levels and skills that fit the progress of the team.</summary>
    /// <param name="levelRatio">The hero's level, compared with the usual one.</param>
    void SetStarsLevelsAndSkills(Hero hero, int index, float levelRatio)
    {
        const float progressPerSkillLevel = 2f;
        float progressAheadOfTeam = traits[index].ProgressAheadOfTeam;
        float usualProgress = GetUsualProgress(index);
        float nonNegativeProgress = MathF.Max(usualProgress, 0f);
        float heroProgress = usualProgress + progressAheadOfTeam;

        hero.grade = GetStars(heroProgress);
        Array.Clear(hero.statLevel);
        SetLevel(hero, 1 + GetGainedLevels(nonNegativeProgress, progressAheadOfTeam, levelRatio));
        if (teamKind == eUserInfoType.Island)
            hero.ResetLevel();    // as for the player's heroes, who return to level 1 when they join the islands' team
        SetSkillLevels(hero, 1 + (int)(nonNegativeProgress / progressPerSkillLevel));
    }

    /// <summary>Gives a hero the items that fit the progress of the team.</summary>
    void EquipItems(Hero hero, int index)
    {
        float heroProgress = GetUsualProgress(index) + traits[index].ProgressAheadOfTeam;
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
        {
            int itemProgress = (int)MathF.Floor(heroProgress + GetProgressAheadOfHero(slot));
            EquipItem(hero, traits[index].RandomItemIndex, slot, itemProgress);
        }
    }

    /// <summary>
    /// How far a hero is usually developed, as a number without unit. It is the same as for the whole team, or lower for a hero who has joined recently.
    /// </summary>
    float GetUsualProgress(int heroIndex)
    {
        float progressOfNewHero = MaxProgressWithoutItems + ProgressRateOfNewHero * (teamProgress - progressAtJoining[heroIndex]);
        return MathF.Min(teamProgress, progressOfNewHero);
    }

    static int GetStars(float progress)
    {
        const float progressPerStar = 7f;
        int stars = (int)((progress + 1f) / progressPerStar);
        return Math.Clamp(stars, 1, Hero.GetMaxHeroGrade());
    }

    static long GetGainedLevels(float progress, float progressAheadOfTeam, float levelRatio)
    {
        const float extraLevelsPerLead = 0.03f;
        float gainedLevels = progress * LevelsPerProgress * (1f + extraLevelsPerLead * progressAheadOfTeam) * levelRatio;
        return (long)gainedLevels;
    }

    /// <summary>Sets the level of all skills that the hero uses in battle. The others stay at level 1.</summary>
    static void SetSkillLevels(Hero hero, int levelOfUsedSkills)
    {
        foreach (SkillData skill in hero.GetAllSkills())
        {
            bool isUsed = hero.GetSkillList().Contains(skill);
            skill.SetLevel(isUsed ? levelOfUsedSkills : 1);
        }
    }

    /// <summary>
    /// How far the progress of the item in a slot is ahead of that of the hero: from <see cref="MaxItemLead"/> for the first slot to its negative for the last.
    /// </summary>
    static float GetProgressAheadOfHero(eEquipSlotType slot)
    {
        const int lastSlot = (int)eEquipSlotType.Max - 1;
        float fromOneToMinusOne = 1f - 2f * (int)slot / lastSlot;
        return MaxItemLead * fromOneToMinusOne;
    }

    /// <summary>
    /// Sets the levels that are bought with silver, which are equal to the given level up to a limit. Also sets the reinforce levels, which come from rebirths
    /// and grow with the square of the given level.
    /// </summary>
    static void SetLevel(Hero hero, long level)
    {
        const long squareLevelsPerReinforcement = 3000;
        hero.level = (int)Math.Min(level, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP);
        hero.reinforceLevel = (int)(level * level / squareLevelsPerReinforcement);
    }

    /// <summary>Equips the item that a hero wears in a slot at the given progress. If the progress is below 0, the slot stays empty.</summary>
    static void EquipItem(Hero hero, int randomItemIndex, eEquipSlotType slot, int progress)
    {
        ItemInfoClass?[] wornItems = hero.GetWornItems();
        bool isTooEarlyForItem = progress < 0;
        if (isTooEarlyForItem)
        {
            wornItems[(int)slot] = null;
            return;
        }

        eItemQuality quality = GetQuality(progress / ProgressPerQuality);
        ItemInfo? item = hero.GetItem(slot);
        bool needsOtherItem = item is null || item.itemQuality != quality;
        if (needsOtherItem)
            item = ChooseItem(hero, randomItemIndex, slot, quality);
        if (item is not null)
            item.reinforceLevel = GetReinforceLevel(progress, quality);
        wornItems[(int)slot] = item;
    }

    static eItemQuality GetQuality(int index) => (eItemQuality)Math.Clamp(index, (int)eItemQuality.C, (int)eItemQuality.S);

    /// <summary>
    /// The reinforce level of an item or a rune. It follows from the quality and from <paramref name="progress"/>, a number that rises while the owner
    /// develops.
    /// </summary>
    static int GetReinforceLevel(int progress, eItemQuality quality)
    {
        if (quality == eItemQuality.S)
        {
            const int levelAsGoodAsOldItem = 2;
            int progressAtNewItem = ProgressPerQuality * (int)quality;
            int progressSinceNewItem = progress - progressAtNewItem;
            return Math.Clamp(levelAsGoodAsOldItem + progressSinceNewItem, 0, MaxReinforceLevel);
        }

        const int progressPerLevel = 2, maxOrdinaryLevel = 5;
        return Math.Clamp(progress / progressPerLevel, 0, maxOrdinaryLevel);
    }

    /// <summary>An item that the hero can wear, or null if there is none of this quality.</summary>
    static ItemInfo? ChooseItem(Hero hero, int randomItemIndex, eEquipSlotType slot, eItemQuality quality)
    {
        List<ItemInfo> items = ItemData.Instance.GetItems(GetEquipmentType(slot), quality)
            .FindAll(item => item.lootArea == eLootArea.All && hero.CanWear(item));
        return items.Count == 0 ? null : items[randomItemIndex % items.Count].Copy();
    }

    /// <summary>The type of equipment that fits a slot. Both enums have the same order, but there are two slots for rings.</summary>
    static eEquipmentType GetEquipmentType(eEquipSlotType slot) =>
        slot == eEquipSlotType.Ring2 ? eEquipmentType.Ring : (eEquipmentType)(slot + (int)eEquipmentType.Weapon);

    static ItemInfo[] ChooseRunes(eItemQuality quality)
    {
        var runes = new List<ItemInfo>();
        for (int i = 0; i < Hero.GetMaxHeroGrade(); i++)
            if (ItemData.Instance.GetRandomRune(quality) is { } rune)
                runes.Add(rune);
        return [.. runes];
    }

    /// <summary>Gives the team one rune for each star of the first hero. How good the runes are depends on how far the team is developed.</summary>
    void EquipRunes()
    {
        int progressOfFirstRune = (int)teamProgress;
        eItemQuality quality = GetQuality(progressOfFirstRune / ProgressPerQuality);
        int starsOfFirstHero = heroes[0].grade;
        int plausibleRuneCount = starsOfFirstHero;
        List<ItemInfo> equippedRunes = player.userRuneInventoryData.GetItemList();
        equippedRunes.Clear();
        equippedRunes.AddRange(runesByQuality[(int)quality].Take(plausibleRuneCount));
        for (int i = 0; i < equippedRunes.Count; i++)
        {
            int progressOfRune = progressOfFirstRune - i;
            equippedRunes[i].reinforceLevel = GetReinforceLevel(progressOfRune, quality);
        }
    }

    /// <summary>
    /// Trains the heroes until the team has the wanted power, but no further than to the stats that they have after the next step. Without training, the
    /// power would jump from one step to the next, because a new star or weapon makes a hero much stronger at once.
    /// </summary>
    void TrainTowards(long[][] statsAtNextStep, long wantedPower)
    {
        long[][] untrainedStats = [.. heroes.Select(GetStats)];
        int neededTrainings = BinarySearchByPower(wantedPower, first: 0, end: MaxTrainings, SetTrainingsAndMeasurePower);
        SetTrainings(neededTrainings);

        // Sets how many trainings all heroes have had, from 0 to MaxTrainings. With MaxTrainings, their stats are about those in statsAtNextStep.
        void SetTrainings(int trainings)
        {
            float shareOfMissingStats = (float)trainings / MaxTrainings;
            for (int i = 0; i < heroes.Count; i++)
                SetTraining(heroes[i], untrainedStats[i], statsAtNextStep[i], shareOfMissingStats);
        }

        long SetTrainingsAndMeasurePower(int trainings)
        {
            SetTrainings(trainings);
            return TeamPower;
        }
    }

    /// <summary>Sets a hero's stat levels so that the stats lie between the untrained and the wanted ones.</summary>
    /// <param name="shareOfMissingStats">0 for the untrained stats, 1 for the wanted ones.</param>
    static void SetTraining(Hero hero, long[] untrainedStats, long[] wantedStats, float shareOfMissingStats)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            long missingStat = Math.Max(0, wantedStats[i] - untrainedStats[i]);
            float squaredStatLevel = missingStat * shareOfMissingStats / hero.GradeFactor;
            hero.statLevel[(int)stats[i]] = (int)MathF.Sqrt(squaredStatLevel);
        }
    }

    long[] GetStats(Hero hero) => [.. stats.Select(stat => hero.GetTotalStatLongValue(stat, teamKind))];

    /// <summary>
    /// Finds the highest number for which <paramref name="measurePower"/> returns at most the wanted power. This is a binary search, so the returned power must
    /// rise with the number.
    /// </summary>
    /// <param name="first">The lowest possible result.</param>
    /// <param name="end">The highest possible result plus 1.</param>
    static int BinarySearchByPower(long wantedPower, int first, int end, Func<int, long> measurePower)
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
