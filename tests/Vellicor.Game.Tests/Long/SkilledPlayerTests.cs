using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Three months of somebody who makes use of every room: no wall, nothing that overflows or grows without end. A line for each day says how it
/// went.
/// </summary>
public class SkilledPlayerTests
{
    const int Days = 90, Week = 7, English = 2, MostMails = 40, StageOfFirstWeek = 700, StageOfMonth = 2000, StageOfEnd = 5000;
    const long LongestSave = 120_000;

    [Fact, Trait("Length", "Long")]
    public void Whoever_comes_for_a_quarter_of_an_hour_a_day_gets_ahead_every_month()
    {
        const float visit = 15f;
        var adept = new SkilledPlayer();
        using var player = new DailyPlayer(seed: 3) { Errands = adept.UseAllFeatures };
        player.Play(visit);
        Assert.True(MissionManager.Instance.CompletedAllMission(), "The first quarter of an hour doesn't lead through the beginner's missions.");
        List<(int Stage, long Power)> weeks = [];
        int settings = 0;
        for (int day = 1; day <= Days; day++)
        {
            if (day == Days / 2)
                GameOption.SetOptionValue(eOptionType.GameLanguage, English);
            player.CloseAndReturn(hours: 24f - visit / 60f);
            player.Play(visit);
            Write(day, player, adept.Battles);
            Assert.InRange(Player.mailData.mailList.Count, 0, MostMails);
            Assert.All(Enum.GetValues<eAssetType>(), asset => Assert.True(DataManager.Instance.GetAssetAmount(asset) >= 0, $"{asset} is below zero."));
            if (day % Week == 0)
                weeks.Add((Player.GetClearedRealMaxStageLevel(eStageMode.Forest), Power));
            if (day == Week)
                settings = Settings;
        }
        WriteGoods();
        adept.Battles.Balance.Check("match", mostEasy: 0.2f);
        adept.Battles.Balance.Check("match of the day", mostEasy: 0.2f);
        adept.Battles.Balance.Check("representatives", mostEasy: 0.3f);    // among forty heroes whoever gets ahead stays there
        adept.Battles.Balance.Check("elite", mostEasy: 0.2f);
        IslandBattleLogInfoClass[] attacks = adept.Battles.IslandAttacks;
        int lost = attacks.Count(attack => attack.result == eBattleResult.Lose);
        TestContext.Current.TestOutputHelper?.WriteLine($"island: {lost} of {attacks.Length} attacks took it");
        Assert.InRange(lost, 0, attacks.Length / 5);
        Assert.All(weeks.Zip(weeks.Skip(1)), week => Assert.True(week.Second.Stage > week.First.Stage, $"{week.First} leads only to {week.Second}."));
        Assert.All(weeks.Zip(weeks.Skip(4)), month => Assert.True(month.Second.Power > month.First.Power * 1.2f, $"{month.First} leads only to {month.Second}."));
        Assert.True(weeks[0].Stage > StageOfFirstWeek && weeks[3].Stage > StageOfMonth && weeks[^1].Stage > StageOfEnd, string.Join(", ", weeks));
        Assert.Superset(new HashSet<string> { "match", "match of the day", "representatives", "Swamp", "DragonLair", "Hell", "map 1", "map 3", "infinity", "raid", "island 1", "holder of 1" }, adept.Battles.WonBattles);
        Assert.InRange(SaveLength, 0, LongestSave);
        Assert.InRange(Settings, 0, settings + 10);
    }

    /// <summary>The ice kingdom and hellfire, their mines and dungeons, which nobody reaches in three months with a quarter of an hour a day.</summary>
    [Fact, Trait("Length", "Long")]
    public void Who_has_come_far_finds_something_to_do_every_day()
    {
        const int days = 30;
        const float visit = 15f;
        var adept = new SkilledPlayer();
        using var player = new DailyPlayer(Veteran.Start(stage: 8000, strength: 3000)) { Errands = adept.UseAllFeatures };
        Player.userSaveData.settingNickname = true;
        DataManager.Instance.UpdateAsset(Jewel, 20_000);
        DataManager.Instance.UpdateAsset(HonorPoint, 10_000);
        for (int day = 1; day <= days; day++)
        {
            player.Play(visit);
            Write(day, player, adept.Battles);
            Assert.InRange(Player.mailData.mailList.Count, 0, MostMails);
            player.CloseAndReturn(hours: 24f - visit / 60f);
        }
        WriteGoods();
    }

    static UserData Player => DataManager.Instance.userData;
    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
    static long Power => Party.Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal));

    /// <summary>Without those for skills: each kind of hero that was ever seen in a battle has two for each of its skills.</summary>
    static int Settings
    {
        get
        {
            HashSet<string> keys = [.. World.Current.Settings.Keys];
            return keys.Count(key => !keys.Contains(key + "Set") && !(key.EndsWith("Set", StringComparison.Ordinal) && keys.Contains(key[..^3])));
        }
    }

    static int SaveLength
    {
        get
        {
            var save = new SaveData();
            save.ToJson();
            return save.GetType().GetFields().Sum(part => (part.GetValue(save) as string)?.Length ?? 0);
        }
    }

    static void Write(int day, DailyPlayer player, BattleStrategy fighter)
    {
        string assets = string.Join(", ", new[] { Gold, Silver, Jewel, RebirthPoint, HonorPoint }
            .Select(asset => $"{asset} {DataManager.Instance.GetAssetAmount(asset).ToAbbFormat()}"));
        string gear = string.Join(", ", Party.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>())
            .GroupBy(item => item.itemQuality).OrderBy(items => items.Key).Select(items => $"{items.Count()} {items.Key} +{items.Average(item => item.reinforceLevel):0.#}"));
        string heroes = $"{Party.Count} heroes of {Party.Average(hero => hero.GetGrade()):0.#} stars "
            + $"Lv.{Party.Average(hero => hero.level):0} +{Party.Average(hero => hero.reinforceLevel):0}, quests "
            + string.Join("/", Player.questData.questList.Where(quest => quest.isOpen).Select(quest => $"{quest.level}{(quest.isAuto ? "" : "!")}"))
            + ", artifacts " + string.Join(" ", Player.userArtifactData.GetAllocatedArtifactList().Select(artifact => $"{artifact.artifactType} {artifact.level}"));
        int marks = World.Current.Root.GetComponentsInChildren<Badge>().Count(badge => badge.Object.IsActive);
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"Day {day}: stage {Player.GetClearedRealMaxStageLevel(eStageMode.Forest)}, reborn {player.Rebirths}, "
            + $"power {Power.ToAbbFormat()} x{Player.GetLevelUpPower()}, {assets}; {heroes}; "
            + $"gear {gear}; bag {InventoryManager.Instance.GetItemCount()}/{InventoryManager.Instance.GetAllSlotCount()}, {Player.mailData.mailList.Count} mails, {marks} marks; "
            + $"won {fighter.GetReportAndReset()}; save {SaveLength / 1000} k, {Settings} settings");
    }

    /// <summary>What piles up or is short in the end.</summary>
    static void WriteGoods()
    {
        IEnumerable<string> goods = InventoryManager.Instance.GetItemDataList().Concat(StorageManager.Instance.GetItemDataList())
            .GroupBy(item => item.itemType is eItemType.Material ? $"{item.itemID} {item.itemQuality}" : $"{item.itemType} {item.itemQuality}")
            .OrderByDescending(items => items.Sum(item => item.count))
            .Select(items => $"{items.Sum(item => item.count)} {items.Key} in {items.Count()}");
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join(", ", goods));
    }
}
