namespace Vellicor.Game.Tests;

/// <summary>
/// Two months of a player who has never read a help page. Everything that makes the party stronger must be found by following the game's arrows, marks
/// and green buttons.
/// </summary>
public abstract class FirstMonthsTests(ulong seed) : IDisposable
{
    /// <summary>Seconds between two rounds in which the player claims everything that has a mark.</summary>
    const float RewardInterval = 240f;

    /// <summary>Seconds between two actions of the player.</summary>
    const float ActionInterval = 10f;

    const int Days = 60;

    /// <summary>The stage that the player must have cleared on the evening of a day.</summary>
    static readonly Dictionary<int, int> minStageByDay = new() { [3] = 500, [14] = 2300, [30] = 5000, [Days] = 7700 };

    Headless game = Headless.NewGame(seed);

    public void Dispose() => game.Dispose();

    [Fact, Trait("Length", "Long")]
    public void Whoever_follows_arrows_and_marks_comes_far_in_two_months()
    {
        for (int day = 1; day <= Days; day++)
        {
            bool isFirstDay = day == 1;
            Visit(hoursAway: isFirstDay ? 0f : 17f, minutes: isFirstDay ? 60f : 30f);
            if (!isFirstDay)
                AssertThatHeroesHaveWeapons();
            Visit(hoursAway: 6f, minutes: 30f);
            if (!isFirstDay)
                AssertThatHeroesHaveWeapons();

            int stage = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
            TestContext.Current.TestOutputHelper?.WriteLine($"Day {day}: stage {stage}, {GetAmount(eAssetType.Gold)} gold, {GetAmount(eAssetType.Jewel)} jewels, {GetAmount(eAssetType.RebirthPoint)} points");
            Assert.InRange(stage, minStageByDay.GetValueOrDefault(day), int.MaxValue);
        }

        // The marks must have led the player to spending nearly everything.
        Assert.True(GetAmount(eAssetType.Gold) < 3_000_000, "Too much gold is left.");
        Assert.True(GetAmount(eAssetType.Jewel) < 5000, "Too many jewels are left.");
        Assert.True(GetAmount(eAssetType.RebirthPoint) < 1_000_000, "Too many rebirth points are left.");
    }

    static long GetAmount(eAssetType asset) => CountOwned(asset);

    /// <summary>Fails when a hero of the party has no weapon, although the player owns one that the hero can use.</summary>
    static void AssertThatHeroesHaveWeapons()
    {
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        Assert.DoesNotContain(party, hero => hero.GetItem(eEquipSlotType.Weapon) is null && HasWeaponFor(hero));
    }

    /// <summary>Whether the bag or a mail contains a weapon that the hero can use.</summary>
    static bool HasWeaponFor(Hero hero)
    {
        IEnumerable<ItemInfo> mailedItems = DataManager.Instance.userData.GetMailList().SelectMany(mail => mail.assetList)
            .Where(asset => asset.assetType == eAssetType.Item).Select(asset => asset.ToItem());
        return InventoryManager.Instance.GetItems().Concat(mailedItems).Any(item => item.IsWeapon() && hero.CanWear(item));
    }

    void Visit(float hoursAway, float minutes)
    {
        game = game.StartAgain(hoursAway);
        game.TouchToStart();
        var player = new Newcomer(game);
        float lastRewardTime = 0f;
        while (player.ElapsedSeconds < 60f * minutes)
        {
            player.DoNextStep();
            if (player.ElapsedSeconds >= lastRewardTime + RewardInterval && MissionManager.Instance.AreAllMissionsDone())
            {
                player.TakeRewards();
                lastRewardTime = player.ElapsedSeconds;
            }
            game.Step(ActionInterval);
        }
    }
}

// Each player has a class of its own, because tests of different classes run at the same time.
public sealed class FirstMonths7Tests() : FirstMonthsTests(seed: 7);
public sealed class FirstMonths11Tests() : FirstMonthsTests(seed: 11);
public sealed class FirstMonths23Tests() : FirstMonthsTests(seed: 23);
