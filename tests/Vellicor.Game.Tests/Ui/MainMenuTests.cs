namespace Vellicor.Game.Tests;

/// <summary>Tests what the main screen shows all the time: the player's assets, the tabs with their marks, the damage meter, and the save button.</summary>
public sealed class MainMenuTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>Each screen adds the assets that it needs. Jewels are always in the bar.</summary>
    [Fact]
    public void The_asset_bar_ignores_the_assets_of_a_second_screen_until_it_is_cleared()
    {
        AssetUI bar = AssetUI.Instance;
        bar.RemoveAddedCounters();
        bar.AddCounters(eAssetType.Gold, eAssetType.Silver);
        play.Step(0.1f);
        bar.AddCounters(eAssetType.HonorPoint);
        play.Step(0.1f);
        eAssetType[] assets = [eAssetType.Jewel, eAssetType.Gold, eAssetType.Silver, eAssetType.HonorPoint];
        Assert.Equal([true, true, true, false], assets.Select(asset => bar.FindCounter(asset) is not null));

        bar.RemoveAddedCounters();
        Assert.Null(bar.FindCounter(eAssetType.Silver));
    }

    /// <summary>The shop has a mark because of a free box. During a match, the shop can't be opened.</summary>
    [Fact]
    public void A_tab_that_is_locked_during_a_battle_has_no_mark()
    {
        MissionManager.Instance.SkipAllMissions();
        DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.RandomWeaponB)!.useTime = "";
        play.Step(1f);
        Badge shopMark = MainMenu.Instance.Object.FindChild("shop")!.GetComponentsInChildren<Badge>().Single();
        Assert.True(shopMark.Object.IsActive);

        GameManager.Instance.SetCurrentGameType(eGameType.PvP);
        play.Step(0.1f);
        Assert.False(shopMark.Object.IsActive);

        GameManager.Instance.SetCurrentGameType(eGameType.Stage);
        play.Step(0.1f);
        Assert.True(shopMark.Object.IsActive);
    }

    /// <summary>Usually, the damage meter has a page for each of four kinds of battles. Some battles have only their own page.</summary>
    [Fact]
    public void The_pages_of_the_damage_meter_are_named_like_the_battles()
    {
        Assert.Equal(["던전"], GetPagesDuring(eGameType.MaterialDungeon));
        Assert.Equal(["길드전"], GetPagesDuring(eGameType.GuildEliteBattle));
        Assert.Equal(["스테이지", "PvP", "던전", "길드전"], GetPagesDuring(eGameType.Dungeon));

        static IEnumerable<string> GetPagesDuring(eGameType battle)
        {
            GameManager.Instance.SetCurrentGameType(battle);
            OpenTab(eMainMenu.Hero);
            IEnumerable<Label> labels = DPSUI.Instance.Object.FindChild("tabs")!.GetComponentsInChildren<Label>();
            return labels.Where(label => label.Object.IsActive && label.Text.Length > 0).Select(label => label.Text);
        }
    }

    /// <summary>Many players pause the game to spend what they have.</summary>
    [Fact]
    public void Prices_in_the_tabs_become_payable_while_the_player_has_paused_the_game()
    {
        UIManager.Instance.SetPause(true);
        HeroRow firstHero = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First();
        PriceButton levelUpButton = firstHero.FirstLevelUpButton.GetRequiredComponent<PriceButton>();
        bool wasPayable = levelUpButton.IsPayable;
        play.GiveAsset(eAssetType.Silver, levelUpButton.Price);
        play.Step(1f);
        Assert.Equal((false, true), (wasPayable, levelUpButton.IsPayable));
    }

    [Fact]
    public void New_tickets_arrive_while_the_player_has_paused_the_game()
    {
        const int secondsPerTicket = 1800;

        UIManager.Instance.SetPause(true);
        play.GiveAsset(eAssetType.PvPTicket, -CountOwned(eAssetType.PvPTicket));
        DataManager.Instance.userData.userSaveData.pvpTicketCrateTime = Util.GetAddTime(-secondsPerTicket);
        play.Step(3f);
        Assert.Equal(1, CountOwned(eAssetType.PvPTicket));
    }

    /// <summary>Time in a pause doesn't count.</summary>
    [Fact]
    public void The_save_button_works_again_after_half_a_minute_of_battle()
    {
        UIManager mainScreen = UIManager.Instance;
        int lastSave = WWWManager.Instance.LastSaveNumber;
        play.RunBattle(29f);
        mainScreen.OnClick_Save();
        Assert.Equal(lastSave, WWWManager.Instance.LastSaveNumber);

        mainScreen.SetPause(true);
        play.RunBattle(5f);
        mainScreen.SetPause(false);
        Assert.False(CanSave());

        play.RunBattle(2f);
        Assert.True(CanSave());
        mainScreen.OnClick_Save();
        Assert.False(CanSave());

        bool CanSave() => mainScreen.Object.FindChild("right")!.Children[3].GetRequiredComponent<KitButton>().IsEnabled;
    }
}
