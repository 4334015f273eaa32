using Vellicor.Testing;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

public sealed class HeroTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 1);

    static UserCharacterData heroes => DataManager.Instance.userData.userCharacterData;
    static UserCharacterInfo knight => heroes.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    static long Total(eStatType stat) => knight.GetTotalStatLongValue(stat, eUserInfoType.Normal);

    [Theory]
    [InlineData(1, 11, 36, 10, 2)]
    [InlineData(2, 22, 72, 20, 4)]
    [InlineData(3, 44, 144, 40, 8)]
    [InlineData(5, 88, 288, 80, 16)]
    public void The_grade_multiplies_what_a_hero_has(int grade, long attack, long stamina, long defence, long magicDefence)
    {
        knight.grade = grade;
        Assert.Equal([attack, stamina, defence, magicDefence], [Total(Attack), Total(Stamina), Total(Defence), Total(MagicDefence)]);
        Assert.Equal(attack + stamina + defence + magicDefence, knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    [Fact]
    public void Gear_and_runes_help_and_totals_never_wrap()
    {
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
        long before = Total(Attack);
        knight.EquipItem(sword);
        long armed = Total(Attack);
        Assert.Equal(before + sword.GetStatLongValue(Attack, eStatValueCalcType.Value), armed);
        ItemInfo rune = ItemData.Instance.GetItem((eItemID)2000)!;    // a rune of attack
        Assert.True(RuneInventoryManager.Instance.AddItem(rune));
        Assert.Equal(armed + rune.GetStatLongValue(Attack, eStatValueCalcType.Value), Total(Attack));
        DataManager.Instance.userData.SetActiveRuneSlot(1);
        Assert.Equal(armed, Total(Attack));

        (knight.level, knight.reinforceLevel, knight.grade) = (int.MaxValue, int.MaxValue, 5);
        DataManager.Instance.userData.userSaveData.levelUpPower = int.MaxValue;
        Assert.Equal(long.MaxValue, Total(Attack));
        Assert.Equal(long.MaxValue, knight.GetTotalBattlePower(eUserInfoType.Normal));
    }

    [Fact]
    public void Automatic_placement_takes_the_trained_heroes_in_the_order_of_their_jobs()
    {
        List<UserCharacterInfo> all = heroes.GetCharacterList();
        all.ForEach(hero => (hero.purchased, hero.level) = (true, 1));
        List<UserCharacterInfo> trained = [.. all.OrderByDescending(hero => Array.IndexOf(Formation.JobOrder, hero.GetJob())).Take(Formation.PositionCount)];
        trained.ForEach(hero => hero.level = 500);
        var formation = new Formation();
        formation.Load(Formation.AllBattles);
        formation.SetAutoPosition();
        UserCharacterInfo[] placed = [.. Enumerable.Range(0, Formation.PositionCount).Select(place => formation[place]!)];
        Assert.Equivalent(trained.Select(hero => hero.unitID), placed.Select(hero => hero.unitID), strict: true);
        Assert.Equal(placed.OrderBy(hero => Array.IndexOf(Formation.JobOrder, hero.GetJob())), placed);
    }

    [Fact]
    public void Prices_follow_levels()
    {
        long[] levels = [.. new[] { 1, 2, 3, 10, 499, 500 }.Select(level => { knight.level = level; return knight.GetAmountForLevelUp(1); })];
        Assert.Equal([13, 40, 76, 523, 272_466, 597_721], levels);
        knight.level = 1;
        Assert.Equal(2279, knight.GetAmountForLevelUp(10));

        Assert.Equal([2, 184], [knight.GetAmountHonorForReinforce(1), knight.GetAmountHonorForReinforce(10)]);
        knight.IncreaseReinforceLevel(10);
        Assert.Equal(184, knight.GetTotalAmountHonorForRefund());

        Assert.Equal([2, 32, 1, 16, 5, 2886], new[] { (Attack, 1), (Attack, 10), (Defence, 1), (Defence, 10), (Haste, 1), (Haste, 200) }
            .Select(entry => UserCharacterInfo.GetAmountDustForStatByLevel(entry.Item1, entry.Item2)));
        knight.statLevel[(int)Haste] = 199;
        Assert.True(knight.CanStatLevelUp(Haste));
        knight.DoStatLevelUp(Haste, 0);
        Assert.False(knight.CanStatLevelUp(Haste));
    }

    [Theory]
    [InlineData(1, 1, 15_000, 5, 2)]
    [InlineData(1, 4, 240_000, 20, 8)]
    [InlineData(20, 1, 20_000, 5, 2)]
    [InlineData(20, 3, 540_000, 30, 12)]
    [InlineData(20, 4, 1_280_000, 40, 16)]
    public void Promotion_gets_dearer_with_the_grade(int mainServer, int grade, long gold, int essences, int materials)
    {
        OnServer.Choose(mainServer);
        knight.grade = grade;
        Assert.Equal((gold, essences, materials), (knight.GetPromotionAmount(), knight.GetUpgradeEssenceCount(), knight.GetUpgradeMaterialCount()));
    }

    [Fact]
    public void Four_heroes_start_and_stay_when_a_save_places_none()
    {
        Assert.Equal(74, heroes.GetCharacterList().Count);
        eUnitID[] team = [eUnitID.GrandKnight, eUnitID.Necromancer, eUnitID.Windlasher, eUnitID.Marksman];
        Assert.Equal(team, heroes.GetAllocatedCharacterList(0).Select(hero => hero.unitID));
        heroes.SetData("""[{"unitID":"Druid","purchased":true,"level":7,"statLevel":[1,2]},null,{"unitID":"NoSuchHero"}]""");
        Assert.Equal(team, heroes.GetAllocatedCharacterList(0).Select(hero => hero.unitID));
        Assert.Equal(7, heroes.GetHero(eUnitID.Druid)!.level);
        Assert.Equal(14, heroes.GetHero(eUnitID.Druid)!.statLevel.Length);
    }

    /// <summary>The first formation is empty then, since another one is in use. Of the start team, those come back to it who aren't away.</summary>
    [Theory]
    [InlineData(4, true, 0)]
    [InlineData(3, true, 1)]
    [InlineData(3, false, 0)]    // the fourth was sent away
    public void Who_left_a_team_for_the_islands_is_still_there_at_the_next_start(int away, bool ownsLast, int team)
    {
        heroes.GetHero(eUnitID.Druid)!.purchased = true;
        List<UserCharacterInfo> first = heroes.GetAllocatedCharacterList(Formation.AllBattles);
        Place(Formation.Stages, [heroes.GetHero(eUnitID.Druid)!]);
        Place(Formation.Island, first[..away]);
        (first[^1].purchased, first[^1].allPosition) = (ownsLast, eUnitPosition.None);
        var loaded = new UserData();
        loaded.userSaveData.no = DataManager.GetUserNo();
        loaded.userCharacterData.SetData(heroes.ToJson());
        Assert.Equal((away, team), (loaded.userCharacterData.GetAllocatedCharacterList(Formation.Island).Count,
            loaded.userCharacterData.GetAllocatedCharacterList(Formation.AllBattles).Count));

        static void Place(int index, List<UserCharacterInfo> team)
        {
            var formation = new Formation();
            formation.Load(index);
            for (int place = 0; place < team.Count; place++)
                formation.SetHero(team[place], place);
            formation.Apply();
        }
    }

    /// <summary>Formation 0; where else the hero stands decides how far behind it comes.</summary>
    [Theory]
    [InlineData(eUnitPosition.C, eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, 3)]
    [InlineData(eUnitPosition.None, eUnitPosition.A, eUnitPosition.A, eUnitPosition.None, 999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.A, eUnitPosition.None, 9999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, eUnitPosition.A, 99_999)]
    [InlineData(eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, eUnitPosition.None, 99)]
    public void Lists_go_by_place(eUnitPosition all, eUnitPosition stage, eUnitPosition pvp, eUnitPosition island, int value)
    {
        (knight.allPosition, knight.stagePosition, knight.pvpPosition, knight.islandPosition) = (all, stage, pvp, island);
        Assert.Equal(value, knight.GetPositionValue(Formation.InUse));
    }

    [Fact]
    public void The_head_hero_of_a_save_is_one_that_stands_in_the_team()
    {
        UserData player = DataManager.Instance.userData;
        player.userSaveData.representationHeroIndex = (int)eUnitPosition.E;
        player.SaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
        Assert.Equal((int)eUnitID.Windlasher, player.userSaveData.representationHeroID);
        foreach (UserCharacterInfo hero in heroes.GetCharacterList())
            hero.allPosition = eUnitPosition.None;
        player.SaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false);
        Assert.Equal(((int)eUnitID.Windlasher, (int)eUnitPosition.E), (player.userSaveData.representationHeroID, player.userSaveData.representationHeroIndex));
    }

    [Fact]
    public void Another_player_is_known_by_record_heroes_and_runes()
    {
        var save = Json.Read<SaveDataClass>(FullSave.Play(play));
        save._userRuneInventoryData = "damaged";
        DataManager.Instance.SetOtherUserData(save);
        UserData other = DataManager.Instance.otherUserData!;
        Assert.Equal(31, other.userCharacterData.GetHero(eUnitID.GrandKnight)!.level);
        Assert.Empty(other.userInventoryData.GetItemList());
        Assert.False(other.SaveData(passCheckPause: true, needToShowResult: false, forceSaveToServer: false));
    }
}
