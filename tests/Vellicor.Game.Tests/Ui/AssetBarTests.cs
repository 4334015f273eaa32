namespace Vellicor.Game.Tests;

/// <summary>The bar at the top of the main screen, and other counters of what the player owns.</summary>
public sealed class AssetBarTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void Counters_follow_each_gain_and_each_payment()
    {
        const int maxSeconds = 3;    // until a number has counted to its new value

        GameOption.SetOptionValue(eOptionType.GameFPS, 2);    // a lower frame rate switches the effects beside the counters off
        OpenTab(eMainMenu.Artifact);
        play.Step(0.1f);
        ItemInfo egg = ItemData.Instance.GetItem(eItemID.StrangeEgg)!;
        InventoryManager bag = InventoryManager.Instance;
        (Action Change, string Eggs)[] changes =
        [
            (() => bag.AddItem(egg, 20), "20"),
            (() =>
            {
                Util.TryGiveReward(Reward.Item(egg.itemID, egg.itemQuality, 7));
                Assert.Equal(["+7"], AssetUpdateEffectManager.Instance.Object.GetVisibleTexts());
            }, "27"),
            (() => bag.ConsumeItem(egg, 2), "25"),
            (() => bag.ConsumeFromStack(bag.GetItems()[0], 4), "21"),
        ];
        foreach (var (change, eggs) in changes)
        {
            change();
            play.Step(maxSeconds);
            Assert.Equal(eggs, GetText(AssetUI.Instance.FindCounter(egg)!));
        }
        play.GiveAsset(eAssetType.Gold, 70);
        play.Step(maxSeconds);
        Assert.Equal(CountOwned(eAssetType.Gold).ToNumberFormat(), GetText(AssetUI.Instance.FindCounter(eAssetType.Gold)!));

        static string GetText(AssetCounter counter) => counter.Object.GetComponentsInChildren<Label>().First(label => label.Text.Length > 0).Text;
    }

    /// <summary>Tickets for the islands aren't in the bar, but on the islands' page.</summary>
    [Fact]
    public void The_islands_page_counts_their_tickets()
    {
        UserData player = DataManager.Instance.userData;
        WorldMap.Instance.Init();
        player.IncreaseIslandTicket(eIslandTicketType.Battle, purchased: false, 40 - player.userSaveData.islandTicket);
        Assert.Contains("40", GetTexts());
        player.ConsumeIslandTicket(eIslandTicketType.Battle, usesPurchasedBattleTicket: false);
        Assert.Contains("39", GetTexts());

        static IEnumerable<string> GetTexts() => WorldMapIsland.Instance.Object.GetComponentsInChildren<Label>().Select(label => label.Text);
    }

    /// <summary>Jewels and gold are always counted.</summary>
    [Fact]
    public void Each_screen_counts_what_it_takes_from_the_player()
    {
        (Action Open, string Counters)[] screens =
        [
            (OpenTab(eMainMenu.Artifact), "StrangeEgg DragonTeeth EvilEssence"),
            (OpenTab(eMainMenu.Hero), "RebirthPoint Silver"),
            (() => HeroUI.Instance.ShowHeroInfo(DataManager.Instance.userData.heroData.GetHeroList()[0]), "HonorPoint RebirthPoint DustOfSoul"),
            (OpenTab(eMainMenu.Quest), "Silver"),
            (OpenTab(eMainMenu.Inventory), "DungeonTicket PvPTicket Silver HonorPoint"),
            (OpenTab(eMainMenu.Artifact), "StrangeEgg DragonTeeth EvilEssence"),
            (OpenTab(eMainMenu.Store), "HonorPoint ResetTicket"),
        ];
        foreach (var (open, counters) in screens)
        {
            open();
            play.Step(0.1f);
            IEnumerable<string> shownCounters = AssetUI.Instance.Object.GetComponentsInChildren<AssetCounter>()
                .Select(counter => counter.GetItem()?.itemID.ToString() ?? counter.GetAssetType().ToString());
            Assert.Equal($"Jewel Gold {counters}", string.Join(' ', shownCounters));
        }

        static Action OpenTab(eMainMenu tab) => () => MainMenu.Instance.ShowMenu(tab, reload: false);
    }
}
