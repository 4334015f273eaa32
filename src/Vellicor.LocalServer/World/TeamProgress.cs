namespace Vellicor.LocalServer;

/// <summary>
/// The way of somebody who plays well. With each step gear, stars, skills and levels grow a little, and nothing is ever lost. A team is led along it
/// until it is as strong as it should be: whoever looks at others sees what to aim for.
/// </summary>
sealed class TeamProgress
{
    /// <summary>Steps from one quality of gear to the next. The best one is reinforced on and on.</summary>
    const int StepsOfQuality = 6, BestReinforcement = 80;

    /// <summary>So many steps weapons are ahead of the average piece, and rings behind; and some heroes ahead of others.</summary>
    const float AheadByPiece = 5f, AheadByHero = 2f;

    /// <summary>Until here nobody wears anything.</summary>
    const float Start = -AheadByPiece - AheadByHero;

    /// <summary>Pieces grow one after the other, so that a step has many parts. Nobody is strong enough for the last one.</summary>
    const int Parts = 16, FirstPart = ((int)Start - 4) * Parts, LastPart = 1 << 16;

    const int LevelsByStep = 28;
    const float PaceOfNewcomers = 3f;

    /// <summary>Where on the way each hero of a team joins. Newcomers catch up at their own pace.</summary>
    static readonly float[] joins = [float.NegativeInfinity, Start - 3f, Start - 2f, Start - 1f, -2f, -1f, 0f, 1f, 2f];

    static readonly eStatType[] stats = [eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence];

    readonly UserData player;
    readonly List<UserCharacterInfo> team;
    readonly eUserInfoType kind;

    /// <summary>How far the hero of each place is ahead of the average, and what they like to wear.</summary>
    readonly (float Ahead, int Taste)[] people;

    /// <summary>By quality, as many as a player can use.</summary>
    readonly ItemInfo[][] runes;

    float way;
    int joined;

    /// <param name="team">In the order in which they join. Those who haven't yet are taken out.</param>
    public TeamProgress(UserData player, List<UserCharacterInfo> team, eUserInfoType kind)
    {
        (this.player, this.team, this.kind) = (player, team, kind);
        RandomSource chance = World.Current.Random;
        people = [.. team.Select(_ => (chance.Range(-AheadByHero, AheadByHero), chance.Range(0, 100)))];
        runes = [.. Enumerable.Range(0, (int)eItemQuality.S + 1).Select(quality => Enumerable.Range(0, UserCharacterInfo.GetMaxHeroGrade())
            .Select(_ => ItemData.Instance.GetRandomRune((eItemQuality)quality)).OfType<ItemInfo>().ToArray())];
    }

    long Strength => Game.Strength.Of(team[..joined], kind);

    public void AdvanceTo(long power)
    {
        int part = Furthest(FirstPart, LastPart, StrengthAt, power);
        GoTo(part + 1);
        long[][] goals = [.. team.Select(StatsOf)];
        GoTo(part);
        TrainFor(goals, power);
        team.RemoveRange(joined, team.Count - joined);
        int reinforced = team.Max(hero => hero.GetCharacterItemList().OfType<ItemInfo>().Max(item => (int?)item.reinforceLevel) ?? 0);
        while (player.GetReinforceLimitLevel() < reinforced)
            player.userSaveData.limitReinforceLevel++;
    }

    /// <summary>A dearer hero takes place and gear of one with the same work, and is as strong with fewer levels.</summary>
    public void ReplaceHero(int place, UserCharacterInfo hero)
    {
        UserCharacterInfo before = team[place];
        long[] goals = StatsOf(before);
        Grow(hero, place, MathF.Pow(Talent(before) / Talent(hero), 0.6f));
        before.GetCharacterItemList().CopyTo(hero.GetCharacterItemList(), 0);
        Array.Clear(before.GetCharacterItemList());
        Train(hero, goals, StatsOf(hero), share: 1f);
        team[place] = hero;

        static float Talent(UserCharacterInfo hero) => stats.Sum(stat => hero.defaultStat[(int)stat]);
    }

    long StrengthAt(int part)
    {
        GoTo(part);
        return Strength;
    }

    void GoTo(int part)
    {
        way = (float)part / Parts;
        joined = Math.Min(team.Count, joins.Count(step => step <= way));
        player.userSaveData.levelUpPower = 1 + (int)(MathF.Pow(MathF.Max(way, 0f), 2f) / 100f);
        foreach (var (place, hero) in team.Index())
            Grow(hero, place, levels: 1f);
        TakeRunes();
    }

    /// <param name="levels">The share of the usual ones.</param>
    void Grow(UserCharacterInfo hero, int place, float levels)
    {
        const float moreByStep = 0.03f;
        var (ahead, taste) = people[place];
        float gone = MathF.Min(way, Start + PaceOfNewcomers * (way - joins[place])), own = gone + ahead;
        hero.grade = Math.Clamp((int)((own + 1f) / 7f), 1, UserCharacterInfo.GetMaxHeroGrade());
        Array.Clear(hero.statLevel);
        SetLevel(hero, 1 + (long)(MathF.Max(gone, 0f) * LevelsByStep * (1f + moreByStep * ahead) * levels));
        foreach (SkillData skill in hero.GetAllSkillList())
            skill.SetLevel(hero.GetSkillList().Contains(skill) ? 1 + (int)(MathF.Max(gone, 0f) / 2f) : 1);
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            Wear(hero, taste, slot, (int)MathF.Floor(own + AheadByPiece * (1f - 2f * (int)slot / ((int)eEquipSlotType.Max - 1))));
    }

    /// <summary>Silver buys levels up to their limit. What rebirths bring grows with the square.</summary>
    static void SetLevel(UserCharacterInfo hero, long level) =>
        (hero.level, hero.reinforceLevel) = ((int)Math.Min(level, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP), (int)(level * level / 3000));

    static void Wear(UserCharacterInfo hero, int taste, eEquipSlotType slot, int step)
    {
        var quality = (eItemQuality)Math.Clamp(step / StepsOfQuality, (int)eItemQuality.C, (int)eItemQuality.S);
        ItemInfo? worn = step < 0 ? null : hero.GetItem(slot) is { } known && known.itemQuality == quality ? known : Choose(hero, taste, slot, quality);
        if (worn is not null)
            worn.reinforceLevel = ReinforcementAt(step, quality);
        hero.GetCharacterItemList()[(int)slot] = worn;
    }

    /// <summary>Ordinary gear is soon as good as it gets. The best begins where it is no worse than that.</summary>
    static int ReinforcementAt(int step, eItemQuality quality) => quality == eItemQuality.S
        ? Math.Clamp(2 + step - StepsOfQuality * (int)quality, 0, BestReinforcement)
        : Math.Clamp(step / 2, 0, StepsOfQuality - 1);

    /// <summary>Null where the catalogue has nothing for this hero.</summary>
    static ItemInfo? Choose(UserCharacterInfo hero, int taste, eEquipSlotType slot, eItemQuality quality)
    {
        eEquipmentType type = slot == eEquipSlotType.Ring2 ? eEquipmentType.Ring : (eEquipmentType)(slot + (int)eEquipmentType.Weapon);
        List<ItemInfo> rows = ItemData.Instance.GetItem(type, quality).FindAll(item => item.lootWhere == eLootWhere.All && hero.CanEquipmentItem(item));
        return rows.Count == 0 ? null : rows[taste % rows.Count].ShallowCopy(needToReset: false);
    }

    void TakeRunes()
    {
        var quality = (eItemQuality)Math.Clamp((int)way / StepsOfQuality, (int)eItemQuality.C, (int)eItemQuality.S);
        List<ItemInfo> taken = player.userRuneInventoryData.GetItemList();
        taken.Clear();
        taken.AddRange(runes[(int)quality].Take(team[0].grade));
        foreach (var (i, rune) in taken.Index())
            rune.reinforceLevel = ReinforcementAt((int)way - i, quality);
    }

    /// <summary>
    /// A star or a new weapon is a leap. Its hero comes up to it bit by bit, by training each stat towards what it will be then: so the team is as strong
    /// as it should be, and nobody's levels have to make up for it.
    /// </summary>
    void TrainFor(long[][] goals, long power)
    {
        const int shares = 64;
        long[][] now = [.. team.Select(StatsOf)];
        StrengthWith(Furthest(0, shares, StrengthWith, power));

        long StrengthWith(int share)
        {
            foreach (var (i, hero) in team.Index())
                Train(hero, goals[i], now[i], (float)share / shares);
            return Strength;
        }
    }

    /// <param name="share">Of the way from what the stats are now to their goals.</param>
    static void Train(UserCharacterInfo hero, long[] goals, long[] now, float share)
    {
        foreach (var (i, stat) in stats.Index())
            hero.statLevel[(int)stat] = (int)MathF.Sqrt(Math.Max(0, goals[i] - now[i]) * share / hero.GradeFactor);
    }

    long[] StatsOf(UserCharacterInfo hero) => [.. stats.Select(stat => hero.GetTotalStatLongValue(stat, 0, 0f, kind))];

    /// <summary>How far one gets with this power, found by halving.</summary>
    static int Furthest(int least, int end, Func<int, long> strengthAt, long power)
    {
        while (least + 1 < end)
        {
            int middle = (least + end) / 2;
            if (strengthAt(middle) <= power)
                least = middle;
            else
                end = middle;
        }
        return least;
    }
}
