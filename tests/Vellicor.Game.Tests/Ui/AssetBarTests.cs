namespace Vellicor.Game.Tests;

/// <summary>The bar at the top of the main screen.</summary>
public sealed class AssetBarTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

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
