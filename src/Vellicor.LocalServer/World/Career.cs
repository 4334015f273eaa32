namespace Vellicor.LocalServer;

/// <summary>
/// The way of somebody who plays well. With each step gear, stars, skills and levels grow a little. A team is led along it until it is as strong as
/// it should be: whoever looks at others sees what to aim for.
/// </summary>
sealed class Career
{
    /// <summary>Steps from one quality of gear to the next. The best one is reinforced on and on.</summary>
    const int StepsOfQuality = 6, BestReinforcement = 80;

    /// <summary>So many steps weapons are ahead of the average piece, and rings behind; and some heroes ahead of others.</summary>
    const float AheadByPiece = 5f, AheadByHero = 2f;

    /// <summary>At the start nobody wears anything, at the end all gear is as good as it gets. Beyond it only levels grow.</summary>
    const float Start = -AheadByPiece - AheadByHero, End = StepsOfQuality * (int)eItemQuality.S + BestReinforcement - Start;

    /// <summary>Pieces grow one after the other, so that a step has many parts.</summary>
    const int Parts = 16;

    const int LevelsByStep = 28;

    const int HighestLevel = CommonDefinition.MAX_BASE_SILVER_LEVEL_UP, MostLevels = 1 << 20;

    readonly UserData player;
    readonly List<UserCharacterInfo> team;
    readonly eUserInfoType kind;

    /// <summary>How far each hero is ahead of the average, and what they like to wear.</summary>
    readonly Dictionary<UserCharacterInfo, (float Ahead, int Taste)> people;

    public Career(UserData player, List<UserCharacterInfo> team, eUserInfoType kind)
    {
        (this.player, this.team, this.kind) = (player, team, kind);
        Chance chance = World.Current.Chance;
        people = team.ToDictionary(hero => hero, _ => (chance.Range(-AheadByHero, AheadByHero), chance.Range(0, 100)));
    }

    long Strength => Yardstick.StrengthOf(team, kind);

    public void LeadTo(long power)
    {
        GoTo(Start);
        // A hair too strong is better than a hero less.
        while (Strength > power * 1.02f && team.Count > 1)
            Dismiss(team.Skip(1).MaxBy(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))!);
        float way = (float)Furthest((int)(Start * Parts), (int)(End * Parts), StrengthAt, power) / Parts;
        GoTo(way);
        TakeRunes(way);
        FitLevels(power);
        int reinforced = team.Max(hero => hero.GetCharacterItemList().OfType<ItemInfo>().Max(item => (int?)item.reinforceLevel) ?? 0);
        while (player.GetReinforceLimitLevel() < reinforced)
            player.userSaveData.limitReinforceLevel++;
    }

    void GoTo(float way)
    {
        float gone = MathF.Max(way, 0f);
        player.userSaveData.levelUpPower = 1 + (int)(gone * gone / 100f);
        foreach (UserCharacterInfo hero in team)
        {
            float own = way + people[hero].Ahead;
            hero.grade = Math.Clamp((int)((own + 1f) / 8f), 1, UserCharacterInfo.GetMaxHeroGrade());
            SetLevel(hero, 1 + (int)(gone * LevelsByStep));
            foreach (SkillData skill in hero.GetAllSkillList())
                skill.SetLevel(hero.GetSkillList().Contains(skill) ? 1 + (int)(gone / 2f) : 1);
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                Wear(hero, slot, (int)MathF.Floor(own + AheadByPiece * (1f - 2f * (int)slot / ((int)eEquipSlotType.Max - 1))));
        }
    }

    void Wear(UserCharacterInfo hero, eEquipSlotType slot, int step)
    {
        var quality = (eItemQuality)Math.Clamp(step / StepsOfQuality, (int)eItemQuality.C, (int)eItemQuality.S);
        ItemInfo? worn = step < 0 ? null : hero.GetItem(slot) is { } known && known.itemQuality == quality ? known : Choose(hero, slot, quality);
        if (worn is not null)
            worn.reinforceLevel = ReinforcementAt(step, quality);
        hero.GetCharacterItemList()[(int)slot] = worn;
    }

    /// <summary>Ordinary gear is soon as good as it gets.</summary>
    static int ReinforcementAt(int step, eItemQuality quality) => quality == eItemQuality.S
        ? Math.Clamp(step - StepsOfQuality * (int)quality, 0, BestReinforcement)
        : Math.Clamp(step / 2, 0, StepsOfQuality - 1);

    /// <summary>Null where the catalogue has nothing for this hero.</summary>
    ItemInfo? Choose(UserCharacterInfo hero, eEquipSlotType slot, eItemQuality quality)
    {
        eEquipmentType type = slot == eEquipSlotType.Ring2 ? eEquipmentType.Ring : (eEquipmentType)(slot + (int)eEquipmentType.Weapon);
        List<ItemInfo> rows = ItemData.Instance.GetItem(type, quality).FindAll(item => item.lootWhere == eLootWhere.All && hero.CanEquipmentItem(item));
        return rows.Count == 0 ? null : rows[people[hero].Taste % rows.Count].ShallowCopy(needToReset: false);
    }

    void TakeRunes(float way)
    {
        var quality = (eItemQuality)Math.Clamp((int)way / StepsOfQuality, (int)eItemQuality.C, (int)eItemQuality.S);
        for (int i = 0; i < team[0].grade; i++)
            if (ItemData.Instance.GetRandomRune(quality) is { } rune)
            {
                rune.reinforceLevel = ReinforcementAt((int)way - i, quality);
                player.userRuneInventoryData.GetItemList().Add(rune);
            }
    }

    void Dismiss(UserCharacterInfo hero)
    {
        (hero.purchased, hero.allPosition, hero.stagePosition, hero.pvpPosition, hero.islandPosition) = (false, default, default, default, default);
        team.Remove(hero);
    }

    void FitLevels(long power)
    {
        int end = 2;
        while (end < MostLevels && StrengthOfLevel(end) <= power)
            end *= 2;
        int level = Furthest(end / 2, end, StrengthOfLevel, power);
        // At low levels one level more for all would be a lot.
        team.ForEach(hero => SetLevel(hero, level));
        foreach (UserCharacterInfo hero in team)
        {
            SetLevel(hero, level + 1);
            if (Strength > power)
                SetLevel(hero, level);
        }
    }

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

    long StrengthAt(int parts)
    {
        GoTo((float)parts / Parts);
        return Strength;
    }

    long StrengthOfLevel(int level)
    {
        team.ForEach(hero => SetLevel(hero, level));
        return Strength;
    }

    /// <summary>Silver buys levels up to their limit. What rebirths bring grows with the square.</summary>
    void SetLevel(UserCharacterInfo hero, int level)
    {
        const float moreByStep = 0.03f;
        long own = level + (long)(level * moreByStep * people[hero].Ahead);
        (hero.level, hero.reinforceLevel) = ((int)Math.Min(own, HighestLevel), (int)(own * own / 3000));
    }
}
