using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Somebody who has never read a help page: arrows, marks, cards and green buttons say what makes the party stronger.</summary>
public abstract class FirstMonthsTests(ulong seed) : IDisposable
{
    /// <summary>Seconds from one look at the marks to the next, and from one at the silver to the next.</summary>
    const float Look = 240f, Pace = 10f;

    const int Days = 60;

    /// <summary>The highest stage on the evening of a day.</summary>
    static readonly Dictionary<int, int> goals = new() { [3] = 500, [14] = 2300, [30] = 5000, [Days] = 7700 };

    Headless play = Headless.NewGame(seed);

    public void Dispose() => play.Dispose();

    [Fact, Trait("Length", "Long")]
    public void Whoever_follows_arrows_and_marks_comes_far_in_two_months()
    {
        for (int day = 1; day <= Days; day++)
        {
            Visit(hoursAway: day == 1 ? 0f : 17f, minutes: day == 1 ? 60f : 30f);
            if (day > 1)
                AssertArmed();
            Visit(hoursAway: 6f, minutes: 30f);
            if (day > 1)
                AssertArmed();
            int stage = DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);
            TestContext.Current.TestOutputHelper?.WriteLine($"Day {day}: stage {stage}, {Left(eAssetType.Gold)} gold, {Left(eAssetType.Jewel)} jewels, {Left(eAssetType.RebirthPoint)} points");
            Assert.InRange(stage, goals.GetValueOrDefault(day), int.MaxValue);
        }
        // Nothing piles up: all that is left brings next to nothing.
        Assert.Equal((true, true, true), (Left(eAssetType.Gold) < 3_000_000, Left(eAssetType.Jewel) < 5000, Left(eAssetType.RebirthPoint) < 1_000_000));
    }

    static long Left(eAssetType asset) => DataManager.Instance.GetAssetAmount(asset);

    static void AssertArmed() => Assert.DoesNotContain(DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse),
        hero => hero.GetItem(eEquipSlotType.Weapon) is null && Found.Any(item => item.IsWeapon() && hero.CanEquipmentItem(item)));

    /// <summary>In the bag and in mails.</summary>
    static IEnumerable<ItemInfo> Found => InventoryManager.Instance.GetItemDataList().Concat(DataManager.Instance.userData.GetMailList()
        .SelectMany(mail => mail.assetList).Where(goods => goods.assetType == eAssetType.Item).Select(goods => goods.ToItem()));

    void Visit(float hoursAway, float minutes)
    {
        play = play.StartAgain(hoursAway);
        play.TouchToStart();
        var player = new Newcomer(play);
        for (float looked = 0f; player.ElapsedSeconds < 60f * minutes; play.Step(Pace))
        {
            player.DoNextStep();
            if (player.ElapsedSeconds < looked + Look || !MissionManager.Instance.CompletedAllMission())
                continue;
            player.TakeRewards();
            looked = player.ElapsedSeconds;
        }
    }
}

// Those of each player are a class of its own: so they are played side by side.
public sealed class FirstMonths7Tests() : FirstMonthsTests(seed: 7);
public sealed class FirstMonths11Tests() : FirstMonthsTests(seed: 11);
public sealed class FirstMonths23Tests() : FirstMonthsTests(seed: 23);
