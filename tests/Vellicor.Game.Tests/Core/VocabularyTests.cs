using static Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game.Tests;

public class VocabularyTests
{
    [Theory]
    [InlineData(Assassin, 1, 8, 95, 105)]
    [InlineData(WarriorTanker, 22, 25, 376, 391, 534)]
    [InlineData(Knight, 28, 35, 394, 408)]
    [InlineData(eUnitJob.Range, 38, 49, 411, 446)]
    [InlineData(Mage, 52, 67, 449, 483)]
    [InlineData(DarkMage, 70, 73, 486, 505)]
    [InlineData(Healer, 76, 84, 508, 520)]
    [InlineData(eUnitJob.Buffer, 87, 92, 523, 532)]
    [InlineData(WarriorDealer, -3, 0, 9, 10, 15, 20, 94, 106, 374, 533, 535, 536, 9999)]
    public void Units_have_the_job_of_their_block(eUnitJob job, params int[] units) =>
        Assert.All(units, unit => Assert.Equal(job, Util.GetUnitJob((eUnitID)unit)));

    /// <summary>
    /// Many tables and loops end at the member <c>Max</c>, so nothing would show a member behind it. Only assets have members there on purpose.
    /// </summary>
    [Fact]
    public void No_member_of_an_enum_stands_behind_its_end()
    {
        IEnumerable<Type> enums = typeof(eItemID).Assembly.GetTypes().Concat(typeof(GameManager).Assembly.GetTypes())
            .Where(type => type.IsEnum && type != typeof(eAssetType) && Enum.IsDefined(type, "Max"));
        foreach (Type type in enums)
        {
            int highestMember = Enum.GetNames(type).Where(name => name != "Max").Max(name => (int)Enum.Parse(type, name));
            Assert.True(highestMember + 1 == (int)Enum.Parse(type, "Max"), $"{type.Name}.Max isn't one above the last member.");
        }
    }

    /// <summary>The pictures of the medals are numbered in the order of the ranks.</summary>
    [Theory]
    [InlineData(eRankGrade.Bronze2, "1", "브론즈2")]
    [InlineData(eRankGrade.Challenger, "10", "챌린저")]
    public void Each_rank_has_its_own_medal(eRankGrade rank, string expectedPicture, string expectedName)
    {
        using var world = new World();
        Assert.Equal((expectedPicture, expectedName), (Util.GetRankIcon(rank), Util.GetRankName(rank)));
    }

    /// <summary>Only the markers between the blocks have none.</summary>
    [Fact]
    public void Every_unit_has_a_row_that_gives_its_job() =>
        Assert.DoesNotContain(Util.GetAllUnits(), unit => Util.jobOfUnit[(int)unit] is null);

    /// <summary>A monster that is missing in the table of its battles would never be seen, and nobody would notice.</summary>
    [Fact]
    public void Every_monster_appears_somewhere()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        HashSet<eUnitID> appearingUnits =
        [
            .. Monsters.LadderKinds.SelectMany(kind => kind.Groups).SelectMany(group => group),
            .. Monsters.MaterialDungeonMonsters,
            .. DataManager.Instance.userData.worldMapDungeonData.dungeonList.SelectMany(dungeon => dungeon.unitList),
            .. DataManager.Instance.userData.heroData.GetHeroList().Select(hero => hero.unitID),
            eUnitID.Dummy,     // in the training
            eUnitID.Kensai,    // in the raid
        ];
        IEnumerable<eUnitID> monsters = Util.GetAllUnits().Where(unit => unit > eUnitID.HeroBufferEnd);
        Assert.Empty(monsters.Except(appearingUnits));
    }

    /// <summary>Their windows show it.</summary>
    [Fact]
    public void Who_waits_in_the_dungeons_of_the_map_has_a_name()
    {
        using var world = new World();
        Assert.DoesNotContain(new WorldMapDungeonData().dungeonList.SelectMany(dungeon => dungeon.unitList), unit => UnitManager.GetUnitName(unit) == $"{unit}");
    }

    /// <summary>Tables are as long as Max says, so it has to move on with every new member.</summary>
    [Fact]
    public void No_two_members_share_a_number() =>
        Assert.Empty(from type in typeof(Util).Assembly.GetTypes().Concat(typeof(eUnitID).Assembly.GetTypes())
                     where type.IsEnum
                     from members in Enum.GetNames(type).GroupBy(name => Enum.Parse(type, name))
                     where members.Count() > 1
                     select $"{type.Name}: {string.Join(" and ", members)}");

    [Fact]
    public void Words_follow_the_language_and_empty_ones_stay_empty()
    {
        using var world = new World();
        GameOption.SetOptionValue(eOptionType.GameLanguage, 2);
        Assert.Equal("Rebirth Points", Util.GetAssetName(eAssetType.RebirthPoint));
        Assert.Equal(["", "", "speed2x_icon", ""],
            [Util.GetAssetName(eAssetType.Character), Util.GetAssetUnitName(eAssetType.Jewel),
                Util.GetAssetSprite(eAssetType.Speed3X), Util.GetAssetTooltip(eAssetType.Item)]);
        Assert.Contains("20", Util.GetAssetTooltip(eAssetType.RebirthPoint));
        Assert.Equal(["1st", "2~\r\n3rd", "51~\r\n200th", "2001th~", "", ""],
            new[] { 1, 2, 5, 10, 0, 11 }.Select(Util.GetRanksOfPvPTierInTwoLines));
        Assert.Equal(["1st", "4–20", "2,001+", ""], new[] { 1, 3, 10, 11 }.Select(Util.GetRanksOfPvPTier));
        Assert.Equal(["1st", "3rd", "11th", "12th", "22nd", "113th"], new[] { 1, 3, 11, 12, 22, 113 }.Select(place => place + Util.GetRankSuffix(place)));
        Assert.Equal("$", Util.GetPriceUnit());
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        Assert.Equal("22위", 22 + Util.GetRankSuffix(22));
        Assert.Equal("원", Util.GetPriceUnit());
    }

    [Theory]
    [InlineData(eAssetType.Jewel, "30 Gems")]
    [InlineData(eAssetType.PvPTicket, "PvP Ticket ×30")]
    [InlineData(eAssetType.HonorPoint, "30 Honor Points")]
    [InlineData(eAssetType.Speed3X, "3x Game Speed (30h)")]
    public void Things_points_and_hours_are_counted_differently(eAssetType asset, string expectedText)
    {
        using var world = new World();
        GameOption.SetOptionValue(eOptionType.GameLanguage, 2);
        Assert.Equal(expectedText, Phrase.Amount(asset, 30).Replace('\u00A0', ' '));    // Numbers are followed by non-breaking spaces.
    }

    [Fact]
    public void Mages_have_spell_power()
    {
        using var world = new World();
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        Assert.Equal(["공격력", "주문력", "적중률", "공격력(주문력)", "공격력", ""],
            [Util.GetStatName(eStatType.Attack, eUnitJob.Range), Util.GetStatName(eStatType.Attack, DarkMage), Util.GetStatName(eStatType.Hit, Mage),
            Util.GetStatName(eStatType.Attack, combineAttack: true), Util.GetStatName(eStatType.Attack, combineAttack: false),
                Util.GetStatName(eStatType.Max, combineAttack: true)]);
        Assert.Equal([3, 2], new[] { eStatType.Defence, eStatType.Stamina }.Select(stat => Util.GetStatDescription(stat).Split("\r\n\r\n").Length));
    }

    [Theory]
    [InlineData(Assassin, eStatType.Evade, eStatType.Critical)]
    [InlineData(eUnitJob.Range, eStatType.Critical, eStatType.Haste)]
    [InlineData(WarriorTanker, eStatType.Tough, eStatType.DamageReduce)]
    [InlineData((eUnitJob)12)]
    public void A_hero_raises_the_base_stats_and_those_of_the_job(eUnitJob job, params eStatType[] own) =>
        Assert.Equal([eStatType.Attack, eStatType.Stamina, eStatType.Defence, eStatType.MagicDefence, .. own],
            Enum.GetValues<eStatType>().Where(stat => Util.CanStatLevelUp(job, stat)));

    [Fact]
    public void Items_have_colours_and_jobs_have_gear()
    {
        using var world = new World();
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        Assert.Equal(["[D070FF]S 등급 +3[-]", "[FFFFFF]", "quality_c", "quality_a"],
            [Util.GetColoredQualityName(eItemQuality.S, " +3"), Util.GetItemQualityColorCode(eItemQuality.Max),
                Util.GetItemQualityFrame(eItemQuality.Max), Util.GetItemQualityFrame(eItemQuality.A)]);
        Assert.Equal(["활", "가죽 계열 방어구", "ability_staff", "icon_item_armor_plate", ""],
            [Util.GetWeaponName(eUnitJob.Range), Util.GetArmorName(eUnitJob.Buffer),
                Util.GetAbilityWeaponIcon(Mage), Util.GetArmorIcon(Knight), Util.GetJobName(eUnitJob.Max)]);
        Assert.Equal(["주문력", "공격력", "공격력/주문력"],
            [Util.GetStatName(eStatType.Attack, eItemID.Staff), Util.GetStatName(eStatType.Attack, eItemID.None), Util.GetStatNameInDetail(eStatType.Attack)]);
    }

    [Theory]
    [InlineData(eAssetType.Gold, "UIIcon")]
    [InlineData(eAssetType.IslandTicket, "ShopIcon")]
    public void The_pictures_of_assets_lie_in_two_atlases(eAssetType asset, string atlas) => Assert.Equal(atlas, Util.GetAssetAtlas(asset).Name);
}
