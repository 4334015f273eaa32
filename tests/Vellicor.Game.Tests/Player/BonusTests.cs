using Vellicor.Game.Tests.Battle;
using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game.Tests;

/// <summary>Tests that the bonuses of the guild, of artifacts and of gear arrive where their descriptions promise them.</summary>
public class BonusTests
{
    /// <param name="Give">Gives the bonus to the player.</param>
    /// <param name="GetAmount">Gets the amount that the bonus changes. It is called before and after the player gets the bonus.</param>
    /// <param name="AddBonus">Calculates the second amount from the first one.</param>
    sealed record Bonus(Action Give, Func<Field, double> GetAmount, Func<double, double> AddBonus);

    static readonly Dictionary<string, Bonus> bonuses = new()
    {
        ["guild level 3: gold of stages"] = new(ReachGuildLevel(3), GetGoldOfStage, gold => gold * 1.05),
        ["guild level 7: gold of stages"] = new(ReachGuildLevel(7), GetGoldOfStage, gold => gold * 1.15),
        ["guild level 4: gold for three days of attendance"] = new(ReachGuildLevel(4), GetGoldOfAttendance, _ => 3 * 5000),
        ["guild level 8: gold for three days of attendance"] = new(ReachGuildLevel(8), GetGoldOfAttendance, _ => 3 * 15_000),
        ["guild level 5: gold of mines"] = new(ReachGuildLevel(5), GetGoldOfMiner, gold => gold * 1.05),
        ["guild level 9: gold of mines"] = new(ReachGuildLevel(9), GetGoldOfMiner, gold => gold * 1.15),
        ["guild level 12: price of the exchange of jewels"] = new(ReachGuildLevel(12), _ => new MagicCubeData().recipes[0].GetPrice([]), price => price * 0.95),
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

        ["artifact: price of quests"] = new(UseArtifact(eArtifactType.RuneScroll, 8), _ => Player.questData.questList[9].GetOpenPrice(), price => price * 0.9),
        ["artifact: highest level of heroes"] = new(UseArtifact(eArtifactType.HerosBook, 2), _ => Hero.GetMaxLevel(), level => level + 200),
        ["artifact: silver of monsters"] = new(UseArtifact(eArtifactType.SilverDrop, 8), GetSilverOfMonster, silver => silver * 2),

        ["gear: gold of stages"] = new(WearSword(GoldIncreaseWhenStageClear), GetGoldOfStage, gold => gold * 1.1),
        ["gear: levels of skills"] = new(WearSword(AllSkillLevelIncrease), _ => Lord.GetSkillList()[0].GetTotalSkillLevel(), level => level + 10),
    };

    public static TheoryData<string> BonusNames => [.. bonuses.Keys];

    static UserData Player => DataManager.Instance.userData;

    static Hero Lord => Player.heroData.GetHero(eUnitID.Lord)!;

    /// <summary>Many amounts are rounded, so the bonus may differ by a tenth.</summary>
    [Theory]
    [MemberData(nameof(BonusNames))]
    public void A_bonus_changes_what_its_description_names(string name)
    {
        (Action give, Func<Field, double> getAmount, Func<double, double> addBonus) = bonuses[name];
        using var field = new Field(stage: 5000);
        GameManager.HasGameBegun = true;
        Player.SetHighestStageEver(eStageMode.Forest, 10_000);
        Player.SetCurrentStageLevel(eStageMode.Forest, 5000);
        double amountBefore = getAmount(field);
        give();
        double expectedAmount = addBonus(amountBefore);
        double tolerance = Math.Abs(expectedAmount - amountBefore) / 10;
        Assert.Equal(expectedAmount, getAmount(field), tolerance);
    }

    /// <summary>
    /// The first research has level 5, and each further one a higher level. The research for stamina adds 2 % for each level, all others 1 %. In the training,
    /// no research counts.
    /// </summary>
    [Theory]
    //          battle             attack stamina defence magic defence
    [InlineData(eGameType.Stage,   8,     14,     5,      6)]
    [InlineData(eGameType.Dungeon, 12,    22,     9,      10)]
    public void The_research_of_the_members_strengthens_heroes_in_its_kind_of_battle(eGameType battle, int attack, int stamina, int defence, int magicDefence)
    {
        long[] usualAmounts = GetAmounts(eGameType.Training);
        IEnumerable<int> addedPercent = GetAmounts(battle).Select((amount, stat) => (int)MathF.Round(100f * amount / usualAmounts[stat]) - 100);
        Assert.Equal([attack, stamina, defence, magicDefence], addedPercent);

        static long[] GetAmounts(eGameType battle)
        {
            using var field = new Field(battle);
            List<MemberResearchInfo> researches = Player.userGuildData.memberResearchList;
            for (int i = 0; i < researches.Count; i++)
                while (researches[i].GetLevel() < 5 + i)
                    researches[i].exp += 10;
            Unit hero = field.CreateHero(eUnitID.Lord, level: 5000);
            return [.. Enumerable.Range(0, 4).Select(stat => hero.GetStatLongValue((eStatType)stat))];
        }
    }

    [Theory]
    [InlineData(AttackRateIncrease, eStatType.Attack)]
    [InlineData(StaminaRateIncrease, eStatType.Stamina)]
    [InlineData(PhysicsDefenceRateIncrease, eStatType.Defence)]
    [InlineData(MagicDefenceRateIncrease, eStatType.MagicDefence)]
    [InlineData(ResistRateIncrease, eStatType.Resist)]
    [InlineData(EvadeRateIncrease, eStatType.Evade)]
    [InlineData(CriticalRateIncrease, eStatType.Critical)]
    [InlineData(HitRateIncrease, eStatType.Hit)]
    [InlineData(ToughRateIncrease, eStatType.Tough)]
    [InlineData(PhysicsDamageReduceRateIncrease, eStatType.DamageReduce)]
    [InlineData(MagicDamageReduceRateIncrease, eStatType.MagicDamageReduce)]
    public void A_special_ability_of_gear_raises_its_stat_by_ten_percent(eItemSpecialAbility ability, eStatType stat)
    {
        using var field = new Field();
        GameManager.HasGameBegun = true;
        WearSword(eItemSpecialAbility.None)();
        bool isRate = stat >= eStatType.Resist;
        float valueBefore = GetValue();
        WearSword(ability)();
        Assert.Equal(isRate ? valueBefore + 10f : valueBefore * 1.1f, GetValue(), isRate ? 0.01f : valueBefore * 0.001f);

        float GetValue() =>
            isRate ? Lord.GetTotalStatFloatValuePercent(stat, eUserInfoType.Normal) : Lord.GetTotalStatLongValue(stat, eUserInfoType.Normal);
    }

    /// <summary>Gives the only hero of the party a sword whose ability has a value of 10.</summary>
    static Action WearSword(eItemSpecialAbility ability) => () =>
    {
        Field.SetParty(level: 5000, count: 1);
        ItemInfo sword = ItemData.Instance.GetItem(eItemID.DragonSlayer)!;
        sword.itemSpecialAbility = ability;
        sword.randomSeed2 = 10;
        Lord.GetWornItems()[(int)eEquipSlotType.Weapon] = sword;
    };

    static Action ReachGuildLevel(int level) => () => Player.userGuildData.guildInfo.guildLevel = level;

    static Action Research(eMasterResearchType type, int level) => () => Player.userGuildData.masterResearchList[(int)type].level = level;

    static Action UseArtifact(eArtifactType type, int level) => () =>
    {
        UserArtifactInfo artifact = Player.userArtifactData.GetArtifact(type);
        artifact.purchased = true;
        artifact.allocated = true;
        artifact.level = level;
    };

    static double GetGoldOfStage(Field field)
    {
        long goldBefore = CountOwned(eAssetType.Gold);
        field.Game.GiveGoldForVictory();
        return CountOwned(eAssetType.Gold) - goldBefore;
    }

    static double GetGoldOfAttendance(Field field)
    {
        AttendanceReward.SendClaimedReward(Json.Write(new CheckAttendanceResult { attendanceCount = 3 }), "");
        return Player.mailData.mailList[^1].assetList.Where(asset => asset.assetType == eAssetType.Gold).Sum(asset => asset.amount);
    }

    static double GetGoldOfMiner(Field field)
    {
        WorldMapMinerInfo miner = Player.worldMapMinerData.minerList[^1];
        miner.level = 1000;
        return miner.GetGoldPerFind();
    }

    static double GetGoldOfIsland(Field field) =>
        Player.islandData.islandList[^1].GetHourlyYield().First(asset => asset.assetType == eAssetType.Gold).amount;

    static double GetAmountInStore(eStoreItemID id)
    {
        Player.storeData.UpdatePricesAndGoods();
        return Player.storeData.FindOffer(id)!.GetSoldAmount();
    }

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

    static Func<Field, double> GetChanceOf(eItemQuality quality) => _ => Player.GetItemDropQualityRate(quality);

    static Func<Field, double> GetMaxOf(eAssetType ticket) => _ => Player.userSaveData.GetMaxTicketCount(ticket);

    static double GetSilverOfMonster(Field field)
    {
        long silverBefore = CountOwned(eAssetType.Silver);
        field.CreateMonster(eUnitTeam.Enemy).Die(paysReward: true);
        field.Play.Step(3f);
        return CountOwned(eAssetType.Silver) - silverBefore;
    }
}
