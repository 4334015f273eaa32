/*
 * Runs the game's screens and checks the numbers that the player reads on them. A test opens a tab
 * or sets up counters, changes what the player owns through the game's managers, lets game time
 * pass where the display needs it, and then reads the text or the set of counted assets. The tests
 * reach the game through its static instances, so they depend on the play that is started for each
 * of them.
 */
namespace Vellicor.Game.Tests;

/// <summary>The bar at the top of the main screen, and other counters of what the player owns.</summary>
public sealed class AssetBarTests : IDisposable
{
    /// <summary>The value of the option for frames per second that also switches all effects on.</summary>
    const int HighFrameRate = 2;

    /// <summary>
    /// xUnit creates a new instance of the class for each test and each row of data, so each starts
    /// its own play. Only Dispose refers to this field, but the tests need the running game that it
    /// stands for.
    /// </summary>
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// Looked up anew on each access, so no bar of an earlier play is kept.
    /// </summary>
    static AssetUI Bar => AssetUI.Instance;

    /// <summary>The names of all that the bar counts, such as "Gold".</summary>
    static HashSet<string> CountedAssets =>
        [.. Bar.Object.GetComponentsInChildren<AssetCounter>().Select(counter => counter.GetItem()?.itemID.ToString() ?? counter.GetAssetType().ToString())];

    /// <summary>Strange eggs pay for artifacts.</summary>
    [Theory]
    //          what happens             eggs
    [InlineData("heroes find 7 eggs",    20 + 7)]
    [InlineData("a reward brings 7",     20 + 7)]
    [InlineData("an artifact costs 7",   20 - 7)]
    [InlineData("7 eggs are exchanged",  20 - 7)]
    public void The_asset_bar_counts_each_gain_and_each_payment(string change, int expectedEggs)
    {
        ShowCounterOfEggs(count: 20);

        ChangeEggs(change);
        // Gives the counter time to reach its final number: 27 after a gain of 7, 13 after a
        // payment of 7.
        Wait(seconds: 3f);

        Assert.Equal($"{expectedEggs}", Bar.FindCounter(Egg)!.Read());
    }

    /// <summary>With a low frame rate, the game leaves this effect out.</summary>
    [Fact]
    public void What_a_reward_adds_appears_beside_its_counter()
    {
        GameOption.SetOptionValue(eOptionType.GameFPS, HighFrameRate);
        ShowCounterOfEggs(count: 20);

        ChangeEggs("a reward brings 7");

        // Read without waiting, so the text must be there as soon as the reward is given. It shows
        // the gain, not the new total of 27.
        Assert.Equal("+7", AssetUpdateEffectManager.Instance.Object.Read());
    }

    [Fact]
    public void The_asset_bar_counts_the_gold_that_the_player_earns()
    {
        Own(eAssetType.Gold, 500);

        // Takes the amount to add, not the new total: 500 + 70 = 570.
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 70);
        Wait(seconds: 3f);

        Assert.Equal("570", Bar.FindCounter(eAssetType.Gold)!.Read());
    }

    /// <summary>The tickets for the islands aren't in the asset bar.</summary>
    [Fact]
    public void The_page_of_the_islands_counts_the_tickets_for_their_battles()
    {
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.Island);
        OwnIslandTickets(40);
        // Read before the battle ticket is used, because the page shows another number afterwards.
        // It proves that the 39 below comes from using one of 40 tickets.
        bool wereAllCounted = WorldMapIsland.Instance.Read().Contains("40");

        // The flag picks the tickets that weren't purchased, the same kind that OwnIslandTickets
        // adds.
        DataManager.Instance.userData.ConsumeIslandTicket(eIslandTicketType.Battle, usesPurchasedBattleTicket: false);

        Assert.True(wereAllCounted);
        Assert.Contains("39", WorldMapIsland.Instance.Read());
    }

    [Theory]
    //          tab                  counters beside those of gems and gold
    [InlineData(eMainMenu.Artifact,  "StrangeEgg, DragonTeeth, EvilEssence")]
    [InlineData(eMainMenu.Hero,      "Silver, RebirthPoint")]
    [InlineData(eMainMenu.Quest,     "Silver")]
    [InlineData(eMainMenu.Inventory, "Silver, HonorPoint, DungeonTicket, PvPTicket")]
    [InlineData(eMainMenu.Store,     "HonorPoint, ResetTicket")]
    public void The_asset_bar_counts_what_can_be_spent_in_the_open_tab(eMainMenu tab, string counters)
    {
        // Starts from a different tab than the tested one, so that opening the tab is a real
        // change. The row for Quest therefore starts from Store.
        OpenTab(tab == eMainMenu.Quest ? eMainMenu.Store : eMainMenu.Quest);    // Its counters must disappear.
        Wait(seconds: 0.1f);

        OpenTab(tab);
        Wait(seconds: 0.1f);

        // Compares the whole set, so a counter left over from the first tab fails the test just as
        // a missing one does.
        Assert.Equal(["Jewel", "Gold", .. counters.Split(", ")], CountedAssets);
    }

    [Fact]
    public void While_a_hero_is_shown_the_asset_bar_counts_what_makes_him_stronger()
    {
        OpenTab(eMainMenu.Hero);

        HeroUI.Instance.ShowHeroInfo(DataManager.Instance.userData.heroData.GetHeroList()[0]);
        Wait(seconds: 0.1f);

        // Differs from the plain Hero tab: Silver is gone, while HonorPoint and DustOfSoul have
        // joined RebirthPoint.
        Assert.Equal(["Jewel", "Gold", "HonorPoint", "RebirthPoint", "DustOfSoul"], CountedAssets);
    }

    [Fact]
    public void A_screen_adds_no_counters_to_the_asset_bar_while_those_of_another_screen_are_there()
    {
        // Clears what the open screen may have added, since otherwise Silver itself would be
        // turned down below.
        Bar.RemoveAddedCounters();
        Bar.AddCounters(eAssetType.Silver);
        Wait(seconds: 0.1f);

        // Must have no effect while Silver is there. A screen therefore has to remove the added
        // counters before it adds its own.
        Bar.AddCounters(eAssetType.HonorPoint);
        Wait(seconds: 0.1f);

        Assert.Equal(["Jewel", "Gold", "Silver"], CountedAssets);
    }

    [Fact]
    public void Gems_and_gold_stay_in_the_asset_bar_when_the_counters_of_a_screen_are_removed()
    {
        Bar.RemoveAddedCounters();
        Bar.AddCounters(eAssetType.Silver);
        Wait(seconds: 0.1f);

        Bar.RemoveAddedCounters();

        Assert.Equal(["Jewel", "Gold"], CountedAssets);
    }

    /// <summary>
    /// The egg as the item data describes it, used to find its counter and to name what is added or
    /// consumed. It isn't the stack in the player's bag.
    /// </summary>
    static ItemInfo Egg => ItemData.Instance.GetItem(eItemID.StrangeEgg)!;

    /// <summary>Opens the tab with the artifacts, where the asset bar counts strange eggs.</summary>
    static void ShowCounterOfEggs(int count)
    {
        // The eggs are owned before the tab opens, and the check at the end makes sure that later
        // readings start from a known count.
        Own(eItemID.StrangeEgg, count: count);
        OpenTab(eMainMenu.Artifact);
        Wait(seconds: 0.1f);
        Assert.Equal($"{count}", Bar.FindCounter(Egg)!.Read());
    }

    /// <summary>
    /// Each case changes the count by 7 through a different call, so that the bar is tested against
    /// each of these ways. The words must match those in the test data, or the default case throws.
    /// </summary>
    static void ChangeEggs(string change)
    {
        InventoryManager bag = InventoryManager.Instance;
        switch (change)
        {
            case "heroes find 7 eggs": bag.AddItem(Egg, 7); break;
            case "a reward brings 7": Util.TryGiveReward(Reward.Item(eItemID.StrangeEgg, Egg.itemQuality, 7)); break;
            case "an artifact costs 7": bag.ConsumeItem(Egg, 7); break;
            // Needs the stack that the player owns, so it is looked up in the bag. Single throws
            // unless there is exactly one stack of eggs.
            case "7 eggs are exchanged": bag.ConsumeFromStack(bag.GetItems().Single(item => item.itemID == eItemID.StrangeEgg), 7); break;
            default: throw new ArgumentException($"Unknown change: {change}");
        }
    }

    static void OwnIslandTickets(int count)
    {
        UserData player = DataManager.Instance.userData;
        // The call adds tickets, so only the difference to those already held is passed: with 3
        // held and a count of 40, it adds 37.
        player.IncreaseIslandTicket(eIslandTicketType.Battle, purchased: false, count - player.userSaveData.islandTicket);
    }
}
