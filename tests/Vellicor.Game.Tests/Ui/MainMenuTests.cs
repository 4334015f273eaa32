namespace Vellicor.Game.Tests;

public sealed class MainMenuTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_asset_bar_takes_a_screens_counters_until_the_next_screen_clears_it()
    {
        AssetUI bar = AssetUI.Instance;
        bar.ClearAddedAsset();
        bar.AddAsset(eAssetType.Gold, eAssetType.Silver);
        play.Step(0.1f);
        bar.AddAsset(eAssetType.HonorPoint);
        play.Step(0.1f);
        Assert.Equal([true, true, true, false], ((eAssetType[])[eAssetType.Jewel, eAssetType.Gold, eAssetType.Silver, eAssetType.HonorPoint])
            .Select(asset => bar.GetAssetItem(asset) is not null));
        bar.ClearAddedAsset();
        Assert.Null(bar.GetAssetItem(eAssetType.Silver));
    }

    [Fact]
    public void No_mark_calls_to_a_tab_that_another_battle_locks()
    {
        DataManager.Instance.userData.storeData.GetStoreInfo(eStoreItemID.RandomWeaponB)!.useTime = "";    // a free box is ready
        play.Step(1f);
        Badge mark = MainMenu.Instance.Object.FindChild("shop")!.GetComponentsInChildren<Badge>().Single();
        Assert.True(mark.Object.IsActive);
        GameManager.Instance.SetCurrentGameType(eGameType.PvP);
        play.Step(0.1f);
        Assert.False(mark.Object.IsActive);
        GameManager.Instance.SetCurrentGameType(eGameType.Stage);
        play.Step(0.1f);
        Assert.True(mark.Object.IsActive);
    }

    [Fact]
    public void A_damage_meter_that_counts_alone_is_named_like_the_battle()
    {
        Assert.Equal(["던젼"], PagesIn(eGameType.MaterialDungeon));
        Assert.Equal(["길드전"], PagesIn(eGameType.GuildEliteBattle));
        Assert.Equal(["스테이지", "PvP", "던젼", "길드전"], PagesIn(eGameType.Dungeon));

        static IEnumerable<string> PagesIn(eGameType battle)
        {
            GameManager.Instance.SetCurrentGameType(battle);
            MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
            return DPSUI.Instance.Object.FindChild("tabs")!.GetComponentsInChildren<Label>().Where(page => page.Object.IsActive && page.Text.Length > 0).Select(page => page.Text);
        }
    }

    /// <summary>He has time to spend then.</summary>
    [Fact]
    public void In_the_players_pause_the_tabs_follow_what_he_owns()
    {
        UIManager.Instance.SetPause(true);
        PriceButton levelUp = HeroUI.Instance.Object.GetComponentsInChildren<HeroItem>().First().FirstLevelUpButton.GetRequiredComponent<PriceButton>();
        bool before = levelUp.IsPayable;
        play.GiveAsset(eAssetType.Silver, levelUp.Price);
        play.Step(1f);
        Assert.Equal((false, true), (before, levelUp.IsPayable));
    }

    [Fact]
    public void In_the_players_pause_tickets_come_back()
    {
        UIManager.Instance.SetPause(true);
        play.GiveAsset(eAssetType.PvPTicket, -DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket));
        DataManager.Instance.userData.userSaveData.pvpTicketCrateTime = Util.GetAddTime(-1800);
        play.Step(3f);
        Assert.Equal(1, DataManager.Instance.GetAssetAmount(eAssetType.PvPTicket));
    }

    [Fact]
    public void The_player_saves_when_half_a_minute_of_battle_has_passed()
    {
        UIManager screen = UIManager.Instance;
        int saves = WWWManager.Instance.LastSaveNumber;
        Live(29f);
        screen.OnClick_Save();
        Assert.Equal(saves, WWWManager.Instance.LastSaveNumber);
        screen.SetPause(true);
        Live(5f);
        screen.SetPause(false);
        Assert.False(CanSave());
        Live(2f);
        Assert.True(CanSave());
        screen.OnClick_Save();
        Assert.False(CanSave());

        bool CanSave() => screen.Object.FindChild("right")!.Children[3].GetRequiredComponent<KitButton>().IsEnabled;

        void Live(float seconds)
        {
            for (float lived = 0f; lived < seconds; lived += play.World.FixedStepTime)
            {
                screen.BattleUpdate();
                play.World.Step(play.World.FixedStepTime);
            }
        }
    }
}
