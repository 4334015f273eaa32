using static Vellicor.Protocol.eStatType;
using static Vellicor.Protocol.eUnitID;
using Job = Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game.Tests;

/// <summary>Tests the lists of units, items and other things that the game knows, and the words with which the player reads about them.</summary>
public sealed class VocabularyTests : IDisposable
{
    const int Korean = 1, English = 2;

    /// <summary>How attack is called, depending on who has it.</summary>
    const string AttackOfFighters = "공격력", SpellPower = "주문력", Both = "공격력(주문력)";

    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>The list of all units has a block of heroes and a block of monsters for each job.</summary>
    [Theory]
    //          job                first hero   last hero          first monster   last monster
    [InlineData(Job.Assassin,      OrcAssassin, Vanquisher,        Rogue,          Dnightstalker)]
    [InlineData(Job.WarriorDealer, Champion,    Elvishbladedancer, Ancientdragon,  Dyoungeyestalk)]
    [InlineData(Job.WarriorTanker, Lord,        Commanderx,        Custodian,      Dxcommander)]
    [InlineData(Job.Knight,        Horseman,    Chaosrider,        Grimknight,     Dsteerer)]
    [InlineData(Job.Range,         Marksman,    Gryphonbow,        Archer,         Dsatyrarcher)]
    [InlineData(Job.Mage,          Archmagef,   Humanqueen,        SeaserpentBoss, Dxfireshaman)]
    [InlineData(Job.DarkMage,      Necromancer, Archnecromancer,   Ancientlich,    Dundeadvampirelady)]
    [InlineData(Job.Healer,        Whitecleric, Elynia,            White,          Dlilith)]
    [InlineData(Job.Buffer,        Druid,       Melime,            Oracle,         Dshaman2)]
    public void All_units_of_a_block_have_the_same_job(Job job, eUnitID firstHero, eUnitID lastHero, eUnitID firstMonster, eUnitID lastMonster)
    {
        for (eUnitID hero = firstHero; hero <= lastHero; hero++)
            Assert.Equal(job, Util.GetUnitJob(hero));
        for (eUnitID monster = firstMonster; monster <= lastMonster; monster++)
            Assert.Equal(job, Util.GetUnitJob(monster));
    }

    /// <summary>Some units were added to the list of all units later, behind the blocks of the jobs.</summary>
    [Theory]
    [InlineData(Dummy,          Job.WarriorDealer)]    // in the training
    [InlineData(Kensai,         Job.WarriorDealer)]    // in the raid
    [InlineData(Bloodswordsman, Job.WarriorTanker)]    // a hero
    public void The_units_that_stand_behind_all_blocks_are_warriors(eUnitID unit, Job job) => Assert.Equal(job, Util.GetUnitJob(unit));

    /// <summary>A damaged save can contain such a number.</summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(9999)]
    public void A_number_that_belongs_to_no_unit_counts_as_a_warrior(int number) => Assert.Equal(Job.WarriorDealer, Util.GetUnitJob((eUnitID)number));

    /// <summary>The list of units has blocks. Only the members that mark the start and the end of a block have no job.</summary>
    [Fact]
    public void Every_hero_and_every_monster_has_a_job() =>
        Assert.DoesNotContain(Util.GetAllUnits(), unit => Util.jobOfUnit[(int)unit] is null);

    /// <summary>
    /// Many tables and loops end at the member <c>Max</c>, so nothing would show a member behind it. Only assets have members there on purpose.
    /// </summary>
    [Fact]
    public void The_member_Max_of_an_enum_is_one_above_all_others()
    {
        foreach (Type type in FindEnums().Where(type => type != typeof(eAssetType) && Enum.IsDefined(type, "Max")))
        {
            int highestMember = Enum.GetNames(type).Where(name => name != "Max").Max(name => (int)Enum.Parse(type, name));

            Assert.True(highestMember + 1 == (int)Enum.Parse(type, "Max"), $"{type.Name}.Max isn't one above the last member.");
        }
    }

    /// <summary>Saves contain these numbers.</summary>
    [Fact]
    public void No_two_members_of_an_enum_have_the_same_number()
    {
        IEnumerable<string> membersWithSameNumber =
            from type in FindEnums()
            from members in Enum.GetNames(type).GroupBy(name => Enum.Parse(type, name))
            where members.Count() > 1
            select $"{type.Name}: {string.Join(" and ", members)}";

        Assert.Empty(membersWithSameNumber);
    }

    /// <summary>A monster that is missing in the table of its battles would never be seen, and nobody would notice.</summary>
    [Fact]
    public void Every_monster_appears_in_some_battle()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        HashSet<eUnitID> appearingUnits =
        [
            .. Monsters.LadderKinds.SelectMany(kind => kind.Groups).SelectMany(group => group),
            .. Monsters.MaterialDungeonMonsters,
            .. DataManager.Instance.userData.worldMapDungeonData.dungeonList.SelectMany(dungeon => dungeon.unitList),
            .. DataManager.Instance.userData.heroData.GetHeroList().Select(hero => hero.unitID),
            Dummy,     // in the training
            Kensai,    // in the raid
        ];

        IEnumerable<eUnitID> monsters = Util.GetAllUnits().Where(unit => unit > HeroBufferEnd);

        Assert.Empty(monsters.Except(appearingUnits));
    }

    /// <summary>The window of a dungeon names its monsters.</summary>
    [Fact]
    public void Every_monster_in_the_dungeons_of_the_map_has_a_name()
    {
        IEnumerable<eUnitID> monsters = new WorldMapDungeonData().dungeonList.SelectMany(dungeon => dungeon.unitList);

        Assert.DoesNotContain(monsters, monster => UnitManager.GetUnitName(monster) == $"{monster}");
    }

    /// <summary>The pictures of the medals are called 1 to 10, from the lowest rank to the highest.</summary>
    [Theory]
    //          rank                   medal  name
    [InlineData(eRankGrade.Bronze2,    "1",   "브론즈2")]     // Bronze 2
    [InlineData(eRankGrade.Challenger, "10",  "챌린저")]      // Challenger
    public void Each_rank_in_matches_has_its_own_medal_and_name(eRankGrade rank, string medal, string name)
    {
        Assert.Equal(medal, Util.GetRankIcon(rank));
        Assert.Equal(name, Util.GetRankName(rank));
    }

    [Fact]
    public void Assets_are_named_in_the_players_language()
    {
        Speak(Korean);
        string koreanName = Util.GetAssetName(eAssetType.RebirthPoint);

        Speak(English);

        Assert.Equal("환생 포인트", koreanName);
        Assert.Equal("Rebirth Points", Util.GetAssetName(eAssetType.RebirthPoint));
    }

    [Fact]
    public void The_explanation_of_rebirth_points_names_the_stage_from_which_on_the_player_gets_them()
    {
        Assert.Contains($"{UserData.CAN_REBIRTH_STAGE}", Util.GetAssetTooltip(eAssetType.RebirthPoint));
    }

    /// <summary>Heroes and items aren't counted like assets, and have names and explanations of their own.</summary>
    [Fact]
    public void A_hero_has_no_name_as_an_asset_and_an_item_no_explanation()
    {
        Assert.Empty(Util.GetAssetName(eAssetType.Character));
        Assert.Empty(Util.GetAssetTooltip(eAssetType.Item));
    }

    [Fact]
    public void Both_boosters_for_the_speed_of_the_game_have_the_same_picture() =>
        Assert.Equal(Util.GetAssetSprite(eAssetType.Speed), Util.GetAssetSprite(eAssetType.Speed3X));

    /// <summary>The best players of a season get their rewards by tiers.</summary>
    [Theory]
    //          tier  ranks     in two lines
    [InlineData(1,    "1st",    "1st")]
    [InlineData(2,    "2–3",    "2~\r\n3rd")]
    [InlineData(3,    "4–20",   "4~\r\n20th")]
    [InlineData(10,   "2,001+", "2001th~")]    // the last one
    [InlineData(11,   "",       "")]
    public void The_table_of_rewards_names_the_ranks_of_each_tier(int tier, string ranks, string ranksInTwoLines)
    {
        Speak(English);

        Assert.Equal(ranks, Util.GetRanksOfPvPTier(tier));
        Assert.Equal(ranksInTwoLines, Util.GetRanksOfPvPTierInTwoLines(tier));
    }

    [Theory]
    [InlineData(1,   "st")]
    [InlineData(3,   "rd")]
    [InlineData(11,  "th")]
    [InlineData(12,  "th")]
    [InlineData(22,  "nd")]
    [InlineData(113, "th")]
    public void An_English_rank_has_the_ending_with_which_it_is_spoken(int rank, string ending)
    {
        Speak(English);

        Assert.Equal(ending, Util.GetRankSuffix(rank));
    }

    [Fact]
    public void All_Korean_ranks_have_the_same_ending()
    {
        Speak(Korean);

        Assert.Equal("위", Util.GetRankSuffix(1));
        Assert.Equal("위", Util.GetRankSuffix(22));
    }

    [Theory]
    [InlineData(Korean,  "원")]
    [InlineData(English, "$")]
    public void Prices_have_the_currency_of_the_players_language(int language, string currency)
    {
        Speak(language);

        Assert.Equal(currency, Util.GetPriceUnit());
    }

    [Theory]
    [InlineData(eAssetType.Jewel,      "30 Gems")]
    [InlineData(eAssetType.PvPTicket,  "PvP Ticket ×30")]
    [InlineData(eAssetType.HonorPoint, "30 Honor Points")]
    [InlineData(eAssetType.Speed3X,    "3x Game Speed (30h)")]
    public void An_amount_is_written_as_it_fits_things_points_or_hours(eAssetType asset, string text)
    {
        Speak(English);

        Assert.Equal(text, Phrase.Amount(asset, 30).Replace('\u00A0', ' '));    // Numbers are followed by non-breaking spaces.
    }

    [Fact]
    public void The_attack_of_mages_is_called_spell_power()
    {
        Assert.Equal(AttackOfFighters, Util.GetStatName(Attack, Job.Range));
        Assert.Equal(SpellPower, Util.GetStatName(Attack, Job.DarkMage));
        Assert.Equal(Util.GetStatName(Hit, Job.Range), Util.GetStatName(Hit, Job.Mage));    // All other stats have one name.
    }

    [Fact]
    public void The_attack_that_a_staff_adds_is_called_spell_power()
    {
        Assert.Equal(AttackOfFighters, Util.GetStatName(Attack, eItemID.Sword));
        Assert.Equal(SpellPower, Util.GetStatName(Attack, eItemID.Staff));
    }

    [Fact]
    public void Where_it_is_open_who_uses_it_attack_has_both_names()
    {
        Assert.Equal(Both, Util.GetStatName(Attack, combineAttack: true));
        Assert.Equal($"{AttackOfFighters}/{SpellPower}", Util.GetStatNameInDetail(Attack));    // on runes and jewels
    }

    /// <summary>Even the best defence leaves some damage.</summary>
    [Theory]
    [InlineData(Defence, true)]
    [InlineData(Stamina, false)]
    public void The_explanation_of_a_defence_ends_with_the_damage_that_always_remains(eStatType stat, bool namesRemainingDamage)
    {
        const string remainingDamage = "최소 데미지";

        Assert.Equal(namesRemainingDamage, Util.GetStatDescription(stat).Contains(remainingDamage));
    }

    /// <summary>All heroes can train attack, stamina and both defences.</summary>
    [Theory]
    //          job                further stats
    [InlineData(Job.Assassin,      Evade,    Critical)]
    [InlineData(Job.Range,         Critical, Haste)]
    [InlineData(Job.WarriorTanker, Tough,    DamageReduce)]
    public void A_hero_can_train_the_four_base_stats_and_two_that_fit_his_job(Job job, eStatType firstFurtherStat, eStatType secondFurtherStat)
    {
        IEnumerable<eStatType> trainableStats = Enum.GetValues<eStatType>().Where(stat => Util.CanStatLevelUp(job, stat));

        Assert.Equal([Attack, Stamina, Defence, MagicDefence, firstFurtherStat, secondFurtherStat], trainableStats);
    }

    [Fact]
    public void The_name_of_a_quality_and_what_follows_it_have_the_colour_of_this_quality()
    {
        string colourOfBest = Util.GetItemQualityColorCode(eItemQuality.S);

        string text = Util.GetColoredQualityName(eItemQuality.S, " +3");

        Assert.Equal($"{colourOfBest}S 등급 +3[-]", text);
        Assert.NotEqual(Util.GetItemQualityColorCode(eItemQuality.A), colourOfBest);
    }

    [Fact]
    public void An_item_of_an_unknown_quality_looks_like_one_of_the_lowest()
    {
        const eItemQuality unknown = eItemQuality.Max, lowest = eItemQuality.C;

        Assert.Equal(Util.GetItemQualityFrame(lowest), Util.GetItemQualityFrame(unknown));
        Assert.Equal(Util.GetItemQualityColorCode(lowest), Util.GetItemQualityColorCode(unknown));
        Assert.NotEqual(Util.GetItemQualityFrame(eItemQuality.A), Util.GetItemQualityFrame(lowest));
    }

    /// <summary>The catalogue of heroes shows it.</summary>
    [Theory]
    //          job         weapon     armour
    [InlineData(Job.Range,  "활",      "가죽 계열 방어구")]     // bow, leather
    [InlineData(Job.Mage,   "스태프",  "천 계열 방어구")]       // staff, cloth
    [InlineData(Job.Knight, "도검",    "판금 계열 방어구")]     // sword, plate
    public void The_player_reads_which_weapon_and_which_armour_a_job_uses(Job job, string weapon, string armour)
    {
        Assert.Equal(weapon, Util.GetWeaponName(job));
        Assert.Equal(armour, Util.GetArmorName(job));
    }

    [Fact]
    public void Jobs_with_different_weapons_and_armour_have_different_icons()
    {
        Assert.Distinct([Util.GetAbilityWeaponIcon(Job.Range), Util.GetAbilityWeaponIcon(Job.Mage), Util.GetAbilityWeaponIcon(Job.Knight)]);
        Assert.Distinct([Util.GetArmorIcon(Job.Range), Util.GetArmorIcon(Job.Mage), Util.GetArmorIcon(Job.Knight)]);
    }

    static void Speak(int language) => GameOption.SetOptionValue(eOptionType.GameLanguage, language);

    /// <summary>All enums of the game and of its records.</summary>
    static IEnumerable<Type> FindEnums() => typeof(GameManager).Assembly.GetTypes().Concat(typeof(eUnitID).Assembly.GetTypes()).Where(type => type.IsEnum);
}
