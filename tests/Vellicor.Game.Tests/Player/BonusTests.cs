/*
 * Measures an amount, gives the player a bonus, and measures again. Most bonuses are rows of a
 * table of delegates, each with a way to give the bonus, a way to read the amount, and the
 * promised calculation; a single theory runs them by name. The theories on member research compare
 * heroes created in separate battles, and those on gear compare two swords that differ only in
 * their ability. The helpers change the data of the current player directly, so a Field has to
 * exist before any of them is called.
 */
using Vellicor.Game.Tests.Battle;
using static Vellicor.Protocol.eItemSpecialAbility;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>Tests that the bonuses of the guild, of artifacts and of gear arrive where their descriptions promise them.</summary>
public class BonusTests
{
    /// <param name="Give">Gives the bonus to the player.</param>
    /// <param name="GetAmount">Gets the amount that the bonus changes. It is called before and after the player gets the bonus.</param>
    /// <param name="AddBonus">Calculates the second amount from the first one.</param>
    sealed record Bonus(Action Give, Func<Field, double> GetAmount, Func<double, double> AddBonus);

    /// <summary>
    /// The table is built when the class is first used, before a test has started a player. Its
    /// entries must therefore only hold delegates: ReachGuildLevel(2) returns an action and touches
    /// nothing yet. The functions that calculate the second amount ignore the first one where the
    /// promise is a fixed sum, such as 3 * 5000 gold for three days of attendance.
    /// </summary>
    static readonly Dictionary<string, Bonus> bonuses = new()
    {
        ["guild level 2: silver of quests"] = new(ReachGuildLevel(2), GetSilverOfQuest, silver => silver * 1.05),
        ["guild level 3: gold of stages"] = new(ReachGuildLevel(3), GetGoldOfStage, gold => gold * 1.05),
        ["guild level 7: gold of stages"] = new(ReachGuildLevel(7), GetGoldOfStage, gold => gold * 1.15),
        ["guild level 4: gold for three days of attendance"] = new(ReachGuildLevel(4), GetGoldOfAttendance, _ => 3 * 5000),
        ["guild level 8: gold for three days of attendance"] = new(ReachGuildLevel(8), GetGoldOfAttendance, _ => 3 * 15_000),
        ["guild level 5: gold of mines"] = new(ReachGuildLevel(5), GetGoldOfMiner, gold => gold * 1.05),
        ["guild level 9: gold of mines"] = new(ReachGuildLevel(9), GetGoldOfMiner, gold => gold * 1.15),
        ["guild level 12: price of the exchange of jewels"] = new(ReachGuildLevel(12), GetPriceOfJewelExchange, price => price * 0.95),
        ["guild level 15: gold of islands"] = new(ReachGuildLevel(15), GetGoldOfIsland, gold => gold * 1.05),

        ["free gold"] = new(Research(eMasterResearchType.StoreFreeGoldAmountIncrease, 10), _ => GetAmountInStore(eStoreItemID.FreeCoin), gold => gold * 1.3),
        ["free triple speed"] =
            new(Research(eMasterResearchType.Game3xSpeedDurationIncrease, 11), _ => GetAmountInStore(eStoreItemID.AdvertisementSpeed3X), time => time * 1.04),
        ["price of dismantling"] = new(Research(eMasterResearchType.AutoExtractNeedGoldDecrease, 10), GetPriceOfDismantling, price => price * 0.9),
        ["price of levels"] = new(Research(eMasterResearchType.AutoLevelUpNeedJewelDecrease, 10), GetPriceOfLevels, price => price * 0.9),
        ["researched gold of stages"] = new(Research(eMasterResearchType.StageGoldIncrease, 46), GetGoldOfStage, gold => gold * 1.1),
        ["items of quality A"] = new(Research(eMasterResearchType.QualityAChanceIncrease, 50), GetChanceOf(eItemQuality.A), chance => chance + 0.005),
        ["items of quality B"] = new(Research(eMasterResearchType.QualityBChanceIncrease, 100), GetChanceOf(eItemQuality.B), chance => chance + 0.0001),
        ["dungeon tickets"] = new(Research(eMasterResearchType.DungeonTicketMaxHoldIncrease, 2), GetMaxOf(eAssetType.DungeonTicket), tickets => tickets + 2),
        ["PvP tickets"] = new(Research(eMasterResearchType.PvPTicketMaxHoldIncrease, 2), GetMaxOf(eAssetType.PvPTicket), tickets => tickets + 2),

        ["artifact: silver of quests"] = new(UseArtifact(eArtifactType.PiggyBank, 9), GetSilverOfQuest, silver => silver * 1.1),
        ["artifact: price of quests"] = new(UseArtifact(eArtifactType.RuneScroll, 8), _ => Player.questData.questList[9].GetOpenPrice(), price => price * 0.9),
        ["artifact: highest level of heroes"] = new(UseArtifact(eArtifactType.HerosBook, 2), _ => Hero.GetMaxLevel(), level => level + 200),
        ["artifact: silver of monsters"] = new(UseArtifact(eArtifactType.SilverDrop, 8), GetSilverOfMonster, silver => silver * 2),

        ["gear: gold of stages"] = new(WearSword(GoldIncreaseWhenStageClear), GetGoldOfStage, gold => gold * 1.1),
        ["gear: levels of skills"] = new(WearSword(AllSkillLevelIncrease), _ => Lord.GetSkillList()[0].GetTotalSkillLevel(), level => level + 10),
    };

    /// <summary>
    /// Hands out names instead of the records, because a text can be shown for each test case while
    /// delegates can't. The test finds the record again by its name, so a new row in the table
    /// becomes a new case by itself.
    /// </summary>
    public static TheoryData<string> BonusNames => [.. bonuses.Keys];

    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// Searched for on each access, so it can be used in the delegates of the table, which run only
    /// after a player exists.
    /// </summary>
    static Hero Lord => Player.heroData.GetHero(eUnitID.Lord)!;

    /// <summary>
    /// One of the bonuses is "guild level 3: gold of stages", which adds 5 %. Another one is "artifact: price of quests", which takes 10 % off. Many amounts are
    /// rounded, so a bonus may differ by a tenth.
    /// </summary>
    [Theory]
    [MemberData(nameof(BonusNames))]
    public void The_player_gets_as_much_of_a_bonus_as_its_description_promises(string name)
    {
        Bonus bonus = bonuses[name];
        using Field field = StartWithExperiencedPlayer();
        // Must be read before the bonus is given, since both readings use the same field and the
        // same player. A function that gets an amount therefore has to be repeatable: it sets the
        // same levels again, or returns only what was added during the call.
        double amountWithoutBonus = bonus.GetAmount(field);

        bonus.Give();

        double promisedAmount = bonus.AddBonus(amountWithoutBonus);
        // A tenth of the change, not of the whole amount. If 1,000 gold should become 1,050, the
        // tolerance is 5, so a bonus that does nothing still fails.
        double tolerance = Math.Abs(promisedAmount - amountWithoutBonus) / 10;
        Assert.Equal(promisedAmount, bonus.GetAmount(field), tolerance);
    }

    /// <summary>The members of a guild have brought all researches for stages to level 6, and all for dungeons to level 12.</summary>
    [Theory]
    //          battle             stat          added percent
    [InlineData(eGameType.Stage,   Attack,       6)]
    [InlineData(eGameType.Stage,   Stamina,      12)]    // 2 % for each level
    [InlineData(eGameType.Stage,   Defence,      6)]
    [InlineData(eGameType.Stage,   MagicDefence, 6)]
    [InlineData(eGameType.Dungeon, Attack,       12)]
    [InlineData(eGameType.Dungeon, Stamina,      24)]
    [InlineData(eGameType.Dungeon, Defence,      12)]
    [InlineData(eGameType.Dungeon, MagicDefence, 12)]
    public void The_research_of_the_members_strengthens_heroes_in_its_kind_of_battle(eGameType battle, eStatType stat, int addedPercent)
    {
        // The same hero at the same level without the research, so the ratio below contains
        // nothing but the added percentage.
        long usualAmount = GetStatInBattle(eGameType.Training, stat);    // No research counts there.

        long amount = GetStatInBattle(battle, stat);

        // Stats are whole numbers, so the ratio is slightly off through rounding. For 24 % it has
        // to lie within 0.001 of 1.24.
        Assert.Equal(1.0 + addedPercent / 100.0, (double)amount / usualAmount, tolerance: 0.001);
    }

    [Theory]
    //          research                                 battle             stat
    [InlineData(eMemberResearchType.StageAttack,         eGameType.Stage,   Attack)]
    [InlineData(eMemberResearchType.StageVitality,       eGameType.Stage,   Stamina)]
    [InlineData(eMemberResearchType.StageDefence,        eGameType.Stage,   Defence)]
    [InlineData(eMemberResearchType.StageMagicDefence,   eGameType.Stage,   MagicDefence)]
    [InlineData(eMemberResearchType.DungeonAttack,       eGameType.Dungeon, Attack)]
    [InlineData(eMemberResearchType.DungeonVitality,     eGameType.Dungeon, Stamina)]
    [InlineData(eMemberResearchType.DungeonDefence,      eGameType.Dungeon, Defence)]
    [InlineData(eMemberResearchType.DungeonMagicDefence, eGameType.Dungeon, MagicDefence)]
    public void A_further_level_of_a_research_raises_only_its_own_stat_of_heroes(eMemberResearchType research, eGameType battle, eStatType stat)
    {
        eStatType[] stats = [Attack, Stamina, Defence, MagicDefence];

        // Inside the lambda, stat is the one being tried and hides the parameter of the same name,
        // which is the expected one. Each of the four is measured twice, in a battle of its own,
        // with and without the further level.
        IEnumerable<eStatType> raisedStats = stats.Where(stat => GetStatInBattle(battle, stat, furtherLevelOf: research) > GetStatInBattle(battle, stat));

        // Comparing whole lists catches both mistakes: the stat's absence if it wasn't raised, and
        // a second entry if another one was raised too.
        Assert.Equal([stat], raisedStats);
    }

    [Theory]
    //          ability             stat
    [InlineData(AttackRateIncrease, Attack)]
    [InlineData(StaminaRateIncrease, Stamina)]
    [InlineData(PhysicsDefenceRateIncrease, Defence)]
    [InlineData(MagicDefenceRateIncrease, MagicDefence)]
    public void A_special_ability_of_gear_raises_its_stat_by_ten_percent(eItemSpecialAbility ability, eStatType stat)
    {
        using Field field = StartWithExperiencedPlayer();
        // The first sword has no ability but is otherwise the same, so its own stats are in both
        // amounts and cancel out. Comparing with an empty hand would count them as part of the
        // bonus.
        GiveSwordTo(Lord, eItemSpecialAbility.None);
        long amountBefore = Lord.GetTotalStatLongValue(stat, eUserInfoType.Normal);

        GiveSwordTo(Lord, ability);

        Assert.Equal(1.1, (double)Lord.GetTotalStatLongValue(stat, eUserInfoType.Normal) / amountBefore, tolerance: 0.001);
    }

    [Theory]
    //          ability             rate
    [InlineData(ResistRateIncrease, Resist)]
    [InlineData(EvadeRateIncrease, Evade)]
    [InlineData(CriticalRateIncrease, Critical)]
    [InlineData(HitRateIncrease, Hit)]
    [InlineData(ToughRateIncrease, Tough)]
    [InlineData(PhysicsDamageReduceRateIncrease, DamageReduce)]
    [InlineData(MagicDamageReduceRateIncrease, MagicDamageReduce)]
    public void A_special_ability_of_gear_adds_ten_percentage_points_to_its_rate(eItemSpecialAbility ability, eStatType rate)
    {
        using Field field = StartWithExperiencedPlayer();
        GiveSwordTo(Lord, eItemSpecialAbility.None);
        float rateBefore = Lord.GetTotalStatFloatValuePercent(rate, eUserInfoType.Normal);

        GiveSwordTo(Lord, ability);

        // The bonus is added to the rate, not multiplied with it: 5 % would become 15 %, not 5.5
        // %.
        Assert.Equal(rateBefore + 10f, Lord.GetTotalStatFloatValuePercent(rate, eUserInfoType.Normal), tolerance: 0.01f);
    }

    /// <summary>
    /// Gives the player a highest stage of 10,000 while he stands at stage 5000. The caller owns
    /// the returned field and has to dispose of it.
    /// </summary>
    static Field StartWithExperiencedPlayer()
    {
        var field = new Field(stage: 5000);
        GameManager.HasGameBegun = true;
        Player.SetHighestStageEver(eStageMode.Forest, 10_000);
        Player.SetCurrentStageLevel(eStageMode.Forest, 5000);
        return field;
    }

    /// <summary>Gets a stat of a hero in a battle, after the members of his guild have worked on all researches.</summary>
    /// <param name="furtherLevelOf">A research that has one level more than the others.</param>
    static long GetStatInBattle(eGameType battle, eStatType stat, eMemberResearchType? furtherLevelOf = null)
    {
        // Each call has a battle of its own, which ends with the method. Only the number leaves
        // it.
        using var field = new Field(battle);
        foreach (MemberResearchInfo research in Player.userGuildData.memberResearchList)
        {
            // Relies on the order of the enum: researches for stages come before DungeonDefence,
            // those for dungeons start with it. A research inserted on the wrong side would get
            // the wrong level.
            int level = research.researchType < eMemberResearchType.DungeonDefence ? 6 : 12;
            // Without a further level the parameter is null, which equals no research, so nothing
            // is raised here.
            if (research.researchType == furtherLevelOf)
                level++;
            // The level follows from the experience, so it is reached by adding experience in
            // small steps. The loop ends only if the research can get to the wanted level, which
            // is 13 at most.
            while (research.GetLevel() < level)
                research.exp += 10;
        }
        // The hero is created after the loop, so that the levels of the researches are in place
        // when his stats are worked out.
        return field.CreateHero(eUnitID.Lord, level: 5000).GetStatLongValue(stat);
    }

    /// <summary>
    /// The hero is looked up when the action runs, not when the table is built.
    /// </summary>
    static Action WearSword(eItemSpecialAbility ability) => () => GiveSwordTo(Lord, ability);

    /// <summary>Gives the only hero of the party a sword whose ability has a value of 10.</summary>
    static void GiveSwordTo(Hero hero, eItemSpecialAbility ability)
    {
        // Sets the same level and size on each call, so two swords are compared under equal
        // conditions.
        Field.SetParty(level: 5000, count: 1);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        sword.itemSpecialAbility = ability;
        // This field carries the strength of the ability. The tests read 10 as 10 % for stats and
        // gold, as ten percentage points for rates, and as ten levels for skills.
        sword.randomSeed2 = 10;
        // Writes straight into the hero's list, whose index is the type of the slot, and so
        // replaces the sword of an earlier call.
        hero.GetWornItems()[(int)eEquipSlotType.Weapon] = sword;
    }

    static Action ReachGuildLevel(int level) => () => Player.userGuildData.guildInfo.guildLevel = level;

    /// <summary>
    /// The list is indexed by the number of the enum value, so both have to keep the same order.
    /// </summary>
    static Action Research(eMasterResearchType type, int level) => () => Player.userGuildData.masterResearchList[(int)type].level = level;

    /// <summary>
    /// Both flags are needed besides the level, because an artifact that is bought but not in a
    /// slot gives nothing.
    /// </summary>
    static Action UseArtifact(eArtifactType type, int level) => () =>
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetArtifact(type);
        artifact.purchased = true;
        artifact.allocated = true;
        artifact.level = level;
    };

    /// <summary>
    /// Returns what the victory added, not what the player owns, so gold from the first reading
    /// doesn't count in the second one.
    /// </summary>
    static double GetGoldOfStage(Field field)
    {
        long goldBefore = CountOwned(eAssetType.Gold);
        field.Game.GiveGoldForVictory();
        return CountOwned(eAssetType.Gold) - goldBefore;
    }

    static double GetSilverOfQuest(Field field)
    {
        QuestInfo quest = Player.questData.questList[^1];
        // A small reward would hide the bonus: 5 % of 10 silver is half a coin and is lost or
        // doubled by rounding.
        quest.level = 1000;
        return quest.GetRewardWithBonuses();
    }

    static double GetGoldOfAttendance(Field field)
    {
        // Plays the part of the server's answer: three days of attendance are written as JSON and
        // handed to the game, which sends the reward by mail. The newest mail is the last one, so
        // a second call reads its own mail. A mail without gold counts as 0.
        AttendanceReward.SendClaimedReward(Json.Write(new CheckAttendanceResult { attendanceCount = 3 }), "");
        return Player.mailData.mailList[^1].assetList.Where(asset => asset.assetType == eAssetType.Gold).Sum(asset => asset.amount);
    }

    static double GetGoldOfMiner(Field field)
    {
        // As with quests, a high level makes the yield large enough for 5 % to be seen after
        // rounding.
        WorldMapMinerInfo miner = Player.worldMapMinerData.minerList[^1];
        miner.level = 1000;
        return miner.GetGoldPerFind();
    }

    /// <summary>
    /// Creates the recipes anew for each reading and asks for the price with no ingredients laid
    /// in. First throws if there is no such recipe, so the test can't pass without one.
    /// </summary>
    static double GetPriceOfJewelExchange(Field field) => new MagicCubeData().recipes.OfType<JewelExchange>().First().GetPrice([]);

    static double GetGoldOfIsland(Field field) =>
        Player.islandData.GetIslandInfo(IslandData.MAX_ISLAND_LEVEL)!.GetHourlyYield().First(asset => asset.assetType == eAssetType.Gold).amount;

    static double GetAmountInStore(eStoreItemID id)
    {
        // Lets the store work out its offers again, so that the second reading includes the
        // research that was given in between.
        Player.storeData.UpdatePricesAndGoods();
        return Player.storeData.FindOffer(id)!.GetSoldAmount();
    }

    /// <summary>
    /// Reads the price from the window itself, as a player would see it. The window is opened again
    /// for each reading, after the bonus has been given.
    /// </summary>
    static double GetPriceOfDismantling(Field field)
    {
        OpenWindow(eWindowType.AutoDismantling);
        return Window.GetRequiredComponent<AutoDismantlingWindow>().GetPrice();
    }

    static double GetPriceOfLevels(Field field)
    {
        OpenWindow(eWindowType.AutoLevelUp);
        return Window.GetRequiredComponent<HeroUI.AutoLevelUp>().GetPrice();
    }

    /// <summary>
    /// Only the quality is fixed when the table is built. The chance is read each time the returned
    /// function is called.
    /// </summary>
    static Func<Field, double> GetChanceOf(eItemQuality quality) => _ => Player.GetItemDropQualityRate(quality);

    static Func<Field, double> GetMaxOf(eAssetType ticket) => _ => Player.userSaveData.GetMaxTicketCount(ticket);

    static double GetSilverOfMonster(Field field)
    {
        long silverBefore = CountOwned(eAssetType.Silver);
        field.CreateMonster(eUnitTeam.Enemy).Die(paysReward: true);
        // The silver isn't counted until the game has run for three seconds, which gives the
        // reward time to reach the player. Counting right after the death could miss it.
        field.Play.Step(3f);
        return CountOwned(eAssetType.Silver) - silverBefore;
    }
}
