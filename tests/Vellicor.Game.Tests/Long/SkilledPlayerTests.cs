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

    /// <summary>Three months of a player who begins anew. They are played once, and each test looks at a part of what has happened.</summary>
    static readonly Lazy<QuarterYear> quarterYear = new(PlayQuarterYear);

    sealed record WeeklyProgress(int Stage, long Power);

    /// <param name="HasFinishedMissions">Whether the first quarter of an hour was enough for the beginner's missions.</param>
    /// <param name="WonBattles">The kinds of battles that the player has won at least once.</param>
    /// <param name="LostIslandDefences">How many attacks of others on the player's island have taken it.</param>
    /// <param name="Debts">The assets of which the player had less than nothing.</param>
    sealed record QuarterYear(
        bool HasFinishedMissions, List<WeeklyProgress> Weeks, BattleBalance Balance, HashSet<string> WonBattles, int IslandAttacks, int LostIslandDefences,
        int MaxMails, HashSet<eAssetType> Debts, int SaveLength, int SettingsAfterWeek, int Settings);

    [Fact, Trait("Length", "Long")]
    public void The_first_quarter_of_an_hour_leads_through_the_beginners_missions() => Assert.True(quarterYear.Value.HasFinishedMissions);

    [Fact, Trait("Length", "Long")]
    public void Whoever_plays_a_quarter_of_an_hour_a_day_reaches_a_higher_stage_every_week()
    {
        List<WeeklyProgress> weeks = quarterYear.Value.Weeks;

        Assert.All(weeks.Zip(weeks.Skip(1)), pair => Assert.True(pair.Second.Stage > pair.First.Stage, $"{pair.First} leads only to {pair.Second}."));
    }

    [Theory, Trait("Length", "Long")]
    //          week  lowest stage
    [InlineData(1,    700)]
    [InlineData(4,    2000)]
    [InlineData(12,   5000)]
    public void Whoever_plays_a_quarter_of_an_hour_a_day_reaches_stage_5000_in_three_months(int week, int lowestStage) =>
        Assert.True(quarterYear.Value.Weeks[week - 1].Stage > lowestStage, string.Join(", ", quarterYear.Value.Weeks));

    [Fact, Trait("Length", "Long")]
    public void Whoever_plays_a_quarter_of_an_hour_a_day_has_a_party_that_gets_a_fifth_stronger_every_month()
    {
        List<WeeklyProgress> weeks = quarterYear.Value.Weeks;

        Assert.All(weeks.Zip(weeks.Skip(4)), pair => Assert.True(pair.Second.Power > 1.2f * pair.First.Power, $"{pair.First} leads only to {pair.Second}."));
    }

    /// <summary>
    /// A victory is one-sided if the winners keep more than half of their health. A guild has forty heroes for its battles. When they are stronger than those of
    /// the other guilds, they stay so for a while.
    /// </summary>
    [Theory, Trait("Length", "Long")]
    //                               one-sided
    //          battle               at most
    [InlineData("match",             0.2f)]
    [InlineData("match of the day",  0.2f)]
    [InlineData("representatives",   0.3f)]    // of a guild
    [InlineData("elite",             0.2f)]    // of a guild
    public void Against_other_players_two_of_three_battles_are_won_and_few_are_one_sided(string battle, float maxOneSidedRatio) =>
        quarterYear.Value.Balance.Check(battle, maxOneSidedRatio);

    [Fact, Trait("Length", "Long")]
    public void At_most_a_fifth_of_the_attacks_on_the_players_island_take_it() =>
        Assert.InRange(quarterYear.Value.LostIslandDefences, 0, quarterYear.Value.IslandAttacks / 5);

    [Theory, Trait("Length", "Long")]
    [InlineData("match")]
    [InlineData("match of the day")]
    [InlineData("representatives")]
    [InlineData("Swamp")]
    [InlineData("DragonLair")]
    [InlineData("Hell")]
    [InlineData("map 1")]
    [InlineData("map 3")]
    [InlineData("infinity")]
    [InlineData("raid")]
    [InlineData("island 1")]
    [InlineData("holder of 1")]
    public void In_three_months_the_player_wins_in_each_kind_of_battle_at_least_once(string battle) => Assert.Contains(battle, quarterYear.Value.WonBattles);

    [Fact, Trait("Length", "Long")]
    public void In_three_months_the_player_never_has_more_than_40_mails() => Assert.InRange(quarterYear.Value.MaxMails, 0, MaxMails);

    [Fact, Trait("Length", "Long")]
    public void In_three_months_the_player_never_has_less_than_nothing() => Assert.Empty(quarterYear.Value.Debts);

    [Fact, Trait("Length", "Long")]
    public void In_three_months_the_save_and_the_settings_stay_small()
    {
        const int maxNewSettings = 10;

        Assert.InRange(quarterYear.Value.SaveLength, 0, MaxSaveLength);
        Assert.InRange(quarterYear.Value.Settings, 0, quarterYear.Value.SettingsAfterWeek + maxNewSettings);
    }

    /// <summary>
    /// The player begins at a stage that opens the ice kingdom and hellfire with their mines and dungeons. In three months of a quarter of an hour a day,
    /// nobody gets that far. The output tells what he does every day.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Whoever_has_come_far_can_play_for_a_month_with_all_features()
    {
        const int days = 30;
        var skilledPlayer = new SkilledPlayer();
        using var player = new DailyPlayer(Veteran.Start(stage: 8000, strength: 3000)) { UseFeatures = skilledPlayer.UseAllFeatures };
        Player.userSaveData.settingNickname = true;
        DataManager.Instance.UpdateAsset(Jewel, 20_000);
        DataManager.Instance.UpdateAsset(HonorPoint, 10_000);

        int maxMails = 0;
        for (int day = 1; day <= days; day++)
        {
            player.Play(MinutesPerDay);
            WriteDay(day, player, skilledPlayer.Battles);
            maxMails = Math.Max(maxMails, Player.mailData.mailList.Count);
            player.CloseAndReturn(HoursAway);
        }
        WriteItems();

        Assert.InRange(maxMails, 0, MaxMails);
    }

    static QuarterYear PlayQuarterYear()
    {
        const int days = 90;
        const int daysPerWeek = 7;
        const int english = 2;
        var skilledPlayer = new SkilledPlayer();
        using var player = new DailyPlayer(seed: 3) { UseFeatures = skilledPlayer.UseAllFeatures };
        player.Play(MinutesPerDay);
        bool hasFinishedMissions = MissionManager.Instance.AreAllMissionsDone();

        List<WeeklyProgress> weeks = [];
        HashSet<eAssetType> debts = [];
        int maxMails = 0;
        int settingsAfterWeek = 0;
        for (int day = 1; day <= days; day++)
        {
            if (day == days / 2)
                GameOption.SetOptionValue(eOptionType.GameLanguage, english);
            player.CloseAndReturn(HoursAway);
            player.Play(MinutesPerDay);
            WriteDay(day, player, skilledPlayer.Battles);
            maxMails = Math.Max(maxMails, Player.mailData.mailList.Count);
            debts.UnionWith(Enum.GetValues<eAssetType>().Where(asset => CountOwned(asset) < 0));
            if (day % daysPerWeek == 0)
                weeks.Add(new WeeklyProgress(ClearedStage, PartyPower));
            if (day == daysPerWeek)
                settingsAfterWeek = CountSettings();
        }
        WriteItems();

        BattleStrategy battles = skilledPlayer.Battles;
        IslandBattleLogInfoClass[] attacks = battles.IslandAttacks;
        int lostDefences = attacks.Count(attack => attack.result == eBattleResult.Lose);
        TestContext.Current.TestOutputHelper?.WriteLine($"island: {lostDefences} of {attacks.Length} attacks took it");
        return new QuarterYear(
            hasFinishedMissions, weeks, battles.Balance, battles.WonBattles, attacks.Length, lostDefences,
            maxMails, debts, GetSaveLength(), settingsAfterWeek, CountSettings());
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
