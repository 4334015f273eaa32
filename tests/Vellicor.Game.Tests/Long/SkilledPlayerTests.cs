using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Months of a player who uses all features of the game. The player must never be stuck, and nothing may overflow or grow without end. The output has a
/// line for each day.
/// </summary>
public class SkilledPlayerTests
{
    /// <summary>Minutes that the player spends in the game each day.</summary>
    const float MinutesPerDay = 15f;

    const float HoursAway = 24f - MinutesPerDay / 60f;

    const int MaxMails = 40;

    /// <summary>The highest length of a save in characters.</summary>
    const long MaxSaveLength = 120_000;

    static UserData Player => DataManager.Instance.userData;
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);
    static long PartyPower => Party.Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal));
    static int ClearedStage => Player.GetHighestStageEver(eStageMode.Forest);

    sealed record WeeklyProgress(int Stage, long Power);

    [Fact, Trait("Length", "Long")]
    public void Whoever_plays_a_quarter_of_an_hour_a_day_gets_ahead_every_month()
    {
        const int days = 90;
        const int daysPerWeek = 7;
        const int english = 2;
        const int maxNewSettings = 10;
        var skilledPlayer = new SkilledPlayer();
        using var player = new DailyPlayer(seed: 3) { UseFeatures = skilledPlayer.UseAllFeatures };
        player.Play(MinutesPerDay);
        Assert.True(MissionManager.Instance.AreAllMissionsDone(), "The first quarter of an hour doesn't lead through the beginner's missions.");

        List<WeeklyProgress> weeks = [];
        int settingsAfterWeek = 0;
        for (int day = 1; day <= days; day++)
        {
            if (day == days / 2)
                GameOption.SetOptionValue(eOptionType.GameLanguage, english);
            player.CloseAndReturn(HoursAway);
            player.Play(MinutesPerDay);
            WriteDay(day, player, skilledPlayer.Battles);
            Assert.InRange(Player.mailData.mailList.Count, 0, MaxMails);
            Assert.All(Enum.GetValues<eAssetType>(), asset => Assert.True(CountOwned(asset) >= 0, $"{asset} is below zero."));
            if (day % daysPerWeek == 0)
                weeks.Add(new WeeklyProgress(ClearedStage, PartyPower));
            if (day == daysPerWeek)
                settingsAfterWeek = CountSettings();
        }
        WriteItems();

        CheckBattles(skilledPlayer.Battles);
        CheckProgress(weeks);
        Assert.InRange(GetSaveLength(), 0, MaxSaveLength);
        Assert.InRange(CountSettings(), 0, settingsAfterWeek + maxNewSettings);
    }

    /// <summary>
    /// The player begins at a stage that opens the ice kingdom and hellfire with their mines and dungeons. In three months of a quarter of an hour a day,
    /// nobody gets that far.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Who_has_come_far_finds_something_to_do_every_day()
    {
        const int days = 30;
        var skilledPlayer = new SkilledPlayer();
        using var player = new DailyPlayer(Veteran.Start(stage: 8000, strength: 3000)) { UseFeatures = skilledPlayer.UseAllFeatures };
        Player.userSaveData.settingNickname = true;
        DataManager.Instance.UpdateAsset(Jewel, 20_000);
        DataManager.Instance.UpdateAsset(HonorPoint, 10_000);
        for (int day = 1; day <= days; day++)
        {
            player.Play(MinutesPerDay);
            WriteDay(day, player, skilledPlayer.Battles);
            Assert.InRange(Player.mailData.mailList.Count, 0, MaxMails);
            player.CloseAndReturn(HoursAway);
        }
        WriteItems();
    }

    /// <summary>Checks that the battles were close, that the player has won each kind of battle, and that few attacks on the player's island succeeded.</summary>
    static void CheckBattles(BattleStrategy battles)
    {
        battles.Balance.Check("match", maxEasyRatio: 0.2f);
        battles.Balance.Check("match of the day", maxEasyRatio: 0.2f);
        // A guild has forty heroes for these battles. When they are stronger than those of the other guilds, they stay so for a while.
        battles.Balance.Check("representatives", maxEasyRatio: 0.3f);
        battles.Balance.Check("elite", maxEasyRatio: 0.2f);

        IslandBattleLogInfoClass[] attacks = battles.IslandAttacks;
        int lostCount = attacks.Count(attack => attack.result == eBattleResult.Lose);
        TestContext.Current.TestOutputHelper?.WriteLine($"island: {lostCount} of {attacks.Length} attacks took it");
        Assert.InRange(lostCount, 0, attacks.Length / 5);

        HashSet<string> expectedVictories =
        [
            "match", "match of the day", "representatives", "Swamp", "DragonLair", "Hell", "map 1", "map 3", "infinity", "raid", "island 1", "holder of 1",
        ];
        Assert.Superset(expectedVictories, battles.WonBattles);
    }

    /// <summary>Checks that the player reaches higher stages every week, and that the party's power grows by a fifth in four weeks.</summary>
    static void CheckProgress(List<WeeklyProgress> weeks)
    {
        const int weeksPerMonth = 4;
        const float minMonthlyGrowth = 1.2f;
        const int stageOfFirstWeek = 700;
        const int stageOfFirstMonth = 2000;
        const int stageOfLastWeek = 5000;
        foreach (var (previousWeek, week) in weeks.Zip(weeks.Skip(1)))
            Assert.True(week.Stage > previousWeek.Stage, $"{previousWeek} leads only to {week}.");
        foreach (var (previousMonth, month) in weeks.Zip(weeks.Skip(weeksPerMonth)))
            Assert.True(month.Power > previousMonth.Power * minMonthlyGrowth, $"{previousMonth} leads only to {month}.");

        string report = string.Join(", ", weeks);
        Assert.True(weeks[0].Stage > stageOfFirstWeek, report);
        Assert.True(weeks[weeksPerMonth - 1].Stage > stageOfFirstMonth, report);
        Assert.True(weeks[^1].Stage > stageOfLastWeek, report);
    }

    /// <summary>
    /// The number of stored settings, without those for skills: for each kind of hero that was ever seen in a battle, the game stores two settings for
    /// each skill. The name of the second one ends with "Set".
    /// </summary>
    static int CountSettings()
    {
        const string suffix = "Set";
        HashSet<string> keys = [.. World.Current.Settings.Keys];
        return keys.Count(key =>
        {
            bool isFirstOfPair = keys.Contains(key + suffix);
            bool isSecondOfPair = key.EndsWith(suffix, StringComparison.Ordinal) && keys.Contains(key[..^suffix.Length]);
            return !isFirstOfPair && !isSecondOfPair;
        });
    }

    static int GetSaveLength()
    {
        var save = new SaveData();
        save.ToJson();
        return save.GetType().GetFields().Sum(part => (part.GetValue(save) as string)?.Length ?? 0);
    }

    /// <summary>Writes a line about everything that the player has reached by the end of a day.</summary>
    static void WriteDay(int day, DailyPlayer player, BattleStrategy battles)
    {
        InventoryManager bag = InventoryManager.Instance;
        int markCount = World.Current.Root.GetComponentsInChildren<Badge>().Count(badge => badge.Object.IsActive);
        string[] parts =
        [
            $"Day {day}: stage {ClearedStage}, reborn {player.Rebirths}, power {PartyPower.ToAbbFormat()} x{Player.GetLevelUpPower()}, {DescribeAssets()}",
            $"{DescribeHeroes()}, quests {DescribeQuests()}, artifacts {DescribeArtifacts()}",
            $"gear {DescribeEquipment()}",
            $"bag {bag.GetItemCount()}/{bag.GetAllSlotCount()}, {Player.mailData.mailList.Count} mails, {markCount} marks",
            $"won {battles.GetReportAndReset()}",
            $"save {GetSaveLength() / 1000} k, {CountSettings()} settings",
        ];
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join("; ", parts));
    }

    static string DescribeAssets()
    {
        eAssetType[] assets = [Gold, Silver, Jewel, RebirthPoint, HonorPoint];
        return string.Join(", ", assets.Select(asset => $"{asset} {CountOwned(asset).ToAbbFormat()}"));
    }

    static string DescribeHeroes()
    {
        double stars = Party.Average(hero => hero.GetGrade());
        double level = Party.Average(hero => hero.level);
        double reinforcement = Party.Average(hero => hero.reinforceLevel);
        return $"{Party.Count} heroes of {stars:0.#} stars Lv.{level:0} +{reinforcement:0}";
    }

    /// <summary>The levels of all open quests. An exclamation mark stands behind those that don't repeat by themselves yet.</summary>
    static string DescribeQuests()
    {
        IEnumerable<QuestInfo> openQuests = Player.questData.questList.Where(quest => quest.isOpen);
        return string.Join("/", openQuests.Select(quest => $"{quest.level}{(quest.isAuto ? "" : "!")}"));
    }

    static string DescribeArtifacts() =>
        string.Join(" ", Player.userArtifactData.GetAllocatedArtifactList().Select(artifact => $"{artifact.artifactType} {artifact.level}"));

    /// <summary>For each quality, how many items the party wears, and their average reinforcement.</summary>
    static string DescribeEquipment()
    {
        var itemsByQuality = Party.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>())
            .GroupBy(item => item.itemQuality).OrderBy(items => items.Key);
        return string.Join(", ", itemsByQuality.Select(items => $"{items.Count()} {items.Key} +{items.Average(item => item.reinforceLevel):0.#}"));
    }

    /// <summary>Writes how many items of each kind the player has, the most frequent first. The line shows what the game gives too often or too seldom.</summary>
    static void WriteItems()
    {
        IEnumerable<string> counts = InventoryManager.Instance.GetItems().Concat(StorageManager.Instance.GetItems())
            .GroupBy(GetKind)
            .OrderByDescending(items => items.Sum(item => item.count))
            .Select(items => $"{items.Sum(item => item.count)} {items.Key} in {items.Count()}");
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join(", ", counts));

        static string GetKind(ItemInfo item) => item.itemType is eItemType.Material ? $"{item.itemID} {item.itemQuality}" : $"{item.itemType} {item.itemQuality}";
    }
}
