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
    /// A step is divided into this many small steps. Each item has its own small step at which it improves, so that the power of the team rises evenly.
    /// </summary>
    const int SmallStepsPerStep = 16;

    /// <summary>The lower end of the range in which <see cref="AdvanceTo"/> searches. There, the team consists of a single hero without items.</summary>
    const int FirstSmallStep = ((int)LastStepWithoutItems - 4) * SmallStepsPerStep;

    /// <summary>The upper end of the range in which <see cref="AdvanceTo"/> searches the small step at which the team has the wanted power.</summary>
    const int LastSmallStep = 1 << 16;

    /// <summary>Levels that a hero gains with each step of the team.</summary>
    const int LevelsPerStep = 28;

    /// <summary>Steps that a new hero gains with each step of the team, until the hero has caught up.</summary>
    const float StepsOfNewHero = 3f;

    /// <summary>The number of equal trainings with which <see cref="TrainTowards"/> brings a team from one small step to the stats of the next.</summary>
    const int MaxTrainings = 64;

    /// <summary>At which step each hero joins the team.</summary>
    static readonly float[] joiningSteps =
    [
        float.NegativeInfinity, LastStepWithoutItems - 3f, LastStepWithoutItems - 2f, LastStepWithoutItems - 1f, -2f, -1f, 0f, 1f, 2f,
    ];

    /// <summary>The stats that can be trained, and by which heroes are compared.</summary>
    static readonly eStatType[] stats = [eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence];

    readonly UserData player;

    /// <summary>The heroes whom the team has or may still get, in the order in which they join.</summary>
    readonly List<Hero> heroes;
    readonly eUserInfoType teamKind;

    /// <summary>For each hero: how many steps ahead of the team, and a number that chooses among equally good items.</summary>
    readonly (float StepsAhead, int ItemChoice)[] traits;

    /// <summary>For each quality, as many runes as a player can use.</summary>
    readonly ItemInfo[][] runesByQuality;

    /// <summary>The step that the team has reached.</summary>
    float teamStep;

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

    static (float StepsAhead, int ItemChoice) ChooseRandomTraits()
    {
        const int itemChoices = 100;
        RandomSource random = World.Current.Random;
        float stepsAhead = random.Range(-MaxHeroLead, MaxHeroLead);
        int itemChoice = random.Range(0, itemChoices);
        return (stepsAhead, itemChoice);
    }

    long TeamPower => Strength.GetStrength(heroes[..joinedCount], teamKind);

    /// <summary>Develops the team until it has this power. Heroes who haven't joined by then are removed from it.</summary>
    public void AdvanceTo(long wantedPower)
    {
        int reachedSmallStep = FindLastWithPowerUpTo(wantedPower, first: FirstSmallStep, end: LastSmallStep, DevelopTeamAndMeasurePower);
        long[][] statsAtNextSmallStep = DevelopTeamAndGetStats(reachedSmallStep + 1);
        DevelopTeam(reachedSmallStep);
        TrainTowards(statsAtNextSmallStep, wantedPower);

        RemoveHeroesWhoHaveNotJoined();
        RaiseReinforceLimit();

        long DevelopTeamAndMeasurePower(int smallStep)
        {
            DevelopTeam(smallStep);
            return TeamPower;
        }

        long[][] DevelopTeamAndGetStats(int smallStep)
        {
            DevelopTeam(smallStep);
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
        DevelopWithoutItems(newHero, index, GetLevelRatioOfEquallyStrongHero(oldHero, newHero));
        oldHero.GetWornItems().CopyTo(newHero.GetWornItems(), 0);
        Array.Clear(oldHero.GetWornItems());
        SetTraining(newHero, untrainedStats: GetStats(newHero), wantedStats: oldStats, ratio: 1f);
        heroes[index] = newHero;
    }

    /// <summary>The level with which a new hero is about as strong as the old one, compared with the old one's level.</summary>
    static float GetLevelRatioOfEquallyStrongHero(Hero oldHero, Hero newHero)
    {
        const float levelsByBaseStats = 0.6f;
        float baseStatRatio = GetBaseStats(oldHero) / GetBaseStats(newHero);
        return MathF.Pow(baseStatRatio, levelsByBaseStats);

        static float GetBaseStats(Hero hero) => stats.Sum(stat => hero.defaultStat[(int)stat]);
    }

    /// <summary>
    /// Gives all heroes the levels, items and runes that they have after a number of small steps. If the team was already further, takes back what it has
    /// gained since.
    /// </summary>
    /// <param name="smallStep">The number of small steps that the team has made, see <see cref="SmallStepsPerStep"/>.</param>
    void DevelopTeam(int smallStep)
    {
        teamStep = (float)smallStep / SmallStepsPerStep;
        joinedCount = Math.Min(heroes.Count, joiningSteps.Count(joiningStep => joiningStep <= teamStep));
        player.userSaveData.levelUpPower = GetLevelUpPower(teamStep);
        for (int i = 0; i < heroes.Count; i++)
        {
            DevelopWithoutItems(heroes[i], i, levelRatio: 1f);
            EquipItems(heroes[i], i);
        }
        EquipRunes();
    }

    /// <summary>
    /// A player can buy more power for the levels of all heroes. Gets how much of it the player has when the team has reached a step. It grows with the square
    /// of the step.
    /// </summary>
    static int GetLevelUpPower(float step)
    {
        const float squareStepsPerPower = 100f;
        float positiveStep = MathF.Max(step, 0f);
        return 1 + (int)(MathF.Pow(positiveStep, 2f) / squareStepsPerPower);
    }

    /// <summary>Gives a hero the stars, levels and skills that fit the step of the team.</summary>
    /// <param name="levelRatio">The hero's level, compared with the usual one.</param>
    void DevelopWithoutItems(Hero hero, int index, float levelRatio)
    {
        const float stepsPerSkillLevel = 2f;
        float stepsAhead = traits[index].StepsAhead;
        float usualStep = GetUsualStep(index);
        float usualStepFromZero = MathF.Max(usualStep, 0f);

        hero.grade = GetStars(usualStep + stepsAhead);
        Array.Clear(hero.statLevel);
        SetLevel(hero, 1 + GetGainedLevels(usualStepFromZero, stepsAhead, levelRatio));
        SetSkillLevels(hero, 1 + (int)(usualStepFromZero / stepsPerSkillLevel));
    }

    /// <summary>Gives a hero the items that fit the step of the team.</summary>
    void EquipItems(Hero hero, int index)
    {
        float heroStep = GetUsualStep(index) + traits[index].StepsAhead;
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
        {
            int itemStep = (int)MathF.Floor(heroStep + GetItemLead(slot));
            EquipItem(hero, traits[index].ItemChoice, slot, itemStep);
        }
    }

    /// <summary>
    /// The step that a hero has reached who is neither ahead of the team nor behind it. Heroes who join later grow faster until they have caught up with the team.
    /// </summary>
    float GetUsualStep(int heroIndex)
    {
        float stepOfNewHero = LastStepWithoutItems + StepsOfNewHero * (teamStep - joiningSteps[heroIndex]);
        return MathF.Min(teamStep, stepOfNewHero);
    }

    static int GetStars(float step)
    {
        const float stepsPerStar = 7f;
        int stars = (int)((step + 1f) / stepsPerStar);
        return Math.Clamp(stars, 1, Hero.GetMaxHeroGrade());
    }

    static long GetGainedLevels(float step, float stepsAhead, float levelRatio)
    {
        const float extraLevelsPerStepAhead = 0.03f;
        float gainedLevels = step * LevelsPerStep * (1f + extraLevelsPerStepAhead * stepsAhead) * levelRatio;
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

    /// <summary>How many steps the item in a slot is ahead of the hero: from <see cref="MaxItemLead"/> for the first slot to its negative for the last.</summary>
    static float GetItemLead(eEquipSlotType slot)
    {
        const int lastSlot = (int)eEquipSlotType.Max - 1;
        float fromOneToMinusOne = 1f - 2f * (int)slot / lastSlot;
        return MaxItemLead * fromOneToMinusOne;
    }

    /// <summary>
    /// Sets the levels that are bought with silver and the reinforce levels, which come from rebirths. The first are equal to the given level, but have a
    /// limit. The second grow with the square of the given level.
    /// </summary>
    static void SetLevel(Hero hero, long level)
    {
        const long squareLevelsPerReinforcement = 3000;
        hero.level = (int)Math.Min(level, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP);
        hero.reinforceLevel = (int)(level * level / squareLevelsPerReinforcement);
    }

    /// <summary>Equips the item that fits a step. Below step 0, the slot stays empty.</summary>
    static void EquipItem(Hero hero, int itemChoice, eEquipSlotType slot, int step)
    {
        ItemInfoClass?[] wornItems = hero.GetWornItems();
        bool isTooEarlyForItem = step < 0;
        if (isTooEarlyForItem)
        {
            wornItems[(int)slot] = null;
            return;
        }

        eItemQuality quality = GetQuality(step / StepsPerQuality);
        ItemInfo? item = hero.GetItem(slot);
        bool needsOtherItem = item is null || item.itemQuality != quality;
        if (needsOtherItem)
            item = ChooseItem(hero, itemChoice, slot, quality);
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
            const int levelOfNewItem = 2;
            int stepOfNewItem = StepsPerQuality * (int)quality;
            int stepsSinceNewItem = step - stepOfNewItem;
            return Math.Clamp(levelOfNewItem + stepsSinceNewItem, 0, MaxReinforceLevel);
        }

        const int stepsPerLevel = 2, maxOrdinaryLevel = 5;
        return Math.Clamp(step / stepsPerLevel, 0, maxOrdinaryLevel);
    }

    /// <summary>An item that the hero can wear, or null if there is none of this quality.</summary>
    static ItemInfo? ChooseItem(Hero hero, int itemChoice, eEquipSlotType slot, eItemQuality quality)
    {
        List<ItemInfo> items = ItemData.Instance.GetItems(GetEquipmentType(slot), quality)
            .FindAll(item => item.lootArea == eLootArea.All && hero.CanWear(item));
        return items.Count == 0 ? null : items[itemChoice % items.Count].Copy();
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

    /// <summary>
    /// Equips as many runes as the first hero has stars. The first rune is as good as it should be at the team's present step. Each further one is as good as
    /// the one before it was a step earlier.
    /// </summary>
    void EquipRunes()
    {
        int stepOfFirstRune = (int)teamStep;
        eItemQuality quality = GetQuality(stepOfFirstRune / StepsPerQuality);
        int starsOfFirstHero = heroes[0].grade;
        int runeCount = starsOfFirstHero;
        List<ItemInfo> equippedRunes = player.userRuneInventoryData.GetItemList();
        equippedRunes.Clear();
        equippedRunes.AddRange(runesByQuality[(int)quality].Take(runeCount));
        for (int i = 0; i < equippedRunes.Count; i++)
        {
            int stepOfRune = stepOfFirstRune - i;
            equippedRunes[i].reinforceLevel = GetReinforceLevel(stepOfRune, quality);
        }
    }

    /// <summary>
    /// Trains the heroes until the team has the wanted power, but no further than to the stats that they have after the next small step. Without training, the
    /// power would jump from one small step to the next, because a new star or weapon makes a hero much stronger at once.
    /// </summary>
    void TrainTowards(long[][] statsAtNextSmallStep, long wantedPower)
    {
        long[][] untrainedStats = [.. heroes.Select(GetStats)];
        int neededTrainings = FindLastWithPowerUpTo(wantedPower, first: 0, end: MaxTrainings, SetTrainingsAndMeasurePower);
        SetTrainings(neededTrainings);

        // Sets how much all heroes are trained: from 0 for not at all to MaxTrainings for the stats that they have after the next small step.
        void SetTrainings(int trainings)
        {
            float ratio = (float)trainings / MaxTrainings;
            for (int i = 0; i < heroes.Count; i++)
                SetTraining(heroes[i], untrainedStats[i], statsAtNextSmallStep[i], ratio);
        }

        long SetTrainingsAndMeasurePower(int trainings)
        {
            SetTrainings(trainings);
            return TeamPower;
        }
    }

    /// <summary>Sets a hero's stat levels so that the stats lie between the untrained and the wanted ones.</summary>
    /// <param name="ratio">0 for the untrained stats, 1 for the wanted ones.</param>
    static void SetTraining(Hero hero, long[] untrainedStats, long[] wantedStats, float ratio)
    {
        for (int i = 0; i < stats.Length; i++)
        {
            long missing = Math.Max(0, wantedStats[i] - untrainedStats[i]);
            hero.statLevel[(int)stats[i]] = (int)MathF.Sqrt(missing * ratio / hero.GradeFactor);
        }
    }

    long[] GetStats(Hero hero) => [.. stats.Select(stat => hero.GetTotalStatLongValue(stat, teamKind))];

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
