namespace Vellicor.Game.Tests;

/// <summary>Boosters change the game for some time: they speed it up, multiply the gold, or do something automatically.</summary>
public class BoosterTests
{
    [Theory]
    [InlineData(0,     2.5f,  4f)]
    [InlineData(1_000, 3.25f, 5.2f)]    // the artifact adds 30 % at most
    public void The_speed_follows_the_kind_of_booster(int artifactLevel, float doubleSpeed, float tripleSpeed)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()
            .Single(artifact => artifact.GetAbility() == eArtifactAbilityType.GameSpeedUpDurationIncrease);
        artifact.level = artifactLevel;
        artifact.allocated = artifactLevel > 0;
        GameManager manager = GameManager.Instance;
        BuffManager boosters = BuffManager.Instance;
        boosters.Init();
        KitButton icon = boosters.GetBoosterIcon(eBuffMenuType.Speed).Object.GetRequiredComponent<KitButton>();
        Assert.Equal(1.5f, manager.GetGameSpeed());
        boosters.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: false);
        Assert.Equal((doubleSpeed, "icon_x2"), GetSpeedAndIcon());
        boosters.AddBuff(eBuffMenuType.Speed, 600, is3xSpeed: true);
        Assert.Equal((tripleSpeed, "icon_x3"), GetSpeedAndIcon());
        Assert.Equal("1시간 10분", DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.FreeSpeed2X)!.GetFreeButtonCaption());

        game.Step(610f);
        Assert.Equal((doubleSpeed, "icon_x2"), GetSpeedAndIcon());
        string backgroundWhileOn = icon.BackgroundName;
        boosters.GetBoosterIcon(eBuffMenuType.Speed).SetEnabled(isOn: false, byPlayer: true);
        Assert.Equal(1.5f, manager.GetGameSpeed());
        Assert.NotEqual(backgroundWhileOn, icon.BackgroundName);
        boosters.GetBoosterIcon(eBuffMenuType.Speed).SetEnabled(isOn: true, byPlayer: true);
        Assert.Equal((doubleSpeed, "icon_x2"), GetSpeedAndIcon());
        artifact.allocated = false;
        game.Step(5f);
        Assert.Equal(2.5f, manager.GetGameSpeed());

        // The hour of double speed only began after the ten minutes of triple speed.
        game.Step(3_000f);
        Assert.Equal(2.5f, manager.GetGameSpeed());
        game.Step(600f);
        Assert.Equal(1.5f, manager.GetGameSpeed());
        Assert.False(boosters.GetBoosterIcon(eBuffMenuType.Speed).Object.ActiveSelf);

        (float, string) GetSpeedAndIcon() => (MathF.Round(manager.GetGameSpeed(), 3), icon.Icon!.SpriteName);
    }

    /// <summary>The icons stand in a column below the pause button. When a booster ends, the others move up.</summary>
    [Fact]
    public void The_icons_of_running_boosters_stand_one_below_the_other()
    {
        using var play = new ShellPlay();
        eBuffMenuType[] types = [eBuffMenuType.Speed, eBuffMenuType.AutoLevelUp, eBuffMenuType.AutoExtract, eBuffMenuType.StageGold2x];
        BuffManager boosters = BuffManager.Instance;
        foreach (eBuffMenuType type in types)
            boosters.AddBuff(type, type == eBuffMenuType.AutoLevelUp ? 3 : 3_600, is3xSpeed: false);
        float[] places = GetPlaces();
        Assert.Equal(4, places.Length);
        play.Step(6f);
        Assert.Equal(places[..3], GetPlaces());

        // At the start of the game, all icons are at the same position.
        foreach (eBuffMenuType type in types)
            boosters.GetBoosterIcon(type).Object.LocalPosition = default;
        boosters.Init();
        Assert.Equal(places[..3], GetPlaces());

        float[] GetPlaces() => [.. types.Select(type => boosters.GetBoosterIcon(type).Object).Where(icon => icon.IsActive).Select(icon => icon.GetCanvasBounds().Y).Distinct()];
    }

    [Fact]
    public void Triple_speed_goes_on_at_the_next_start()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.userSaveData.Add3xSpeedTime(600);
        BuffManager.Instance.Init();
        Assert.Equal(4f, GameManager.Instance.GetGameSpeed());
    }

    [Fact]
    public void Each_level_of_the_magic_watch_makes_the_game_faster()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        UserArtifactInfo watch = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.MagicTimer];
        watch.allocated = true;
        BuffManager.Instance.Init();
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: false);
        while (watch.CanLevelUp())
        {
            float previousSpeed = GameManager.Instance.GetGameSpeed();
            watch.IncreaseLevel();
            BuffManager.Instance.GetBoosterIcon(eBuffMenuType.Speed).UpdateRemainingTime();
            Assert.True(GameManager.Instance.GetGameSpeed() > previousSpeed, $"Level {watch.level} does nothing.");
        }
        // Older saves can contain a level that is no longer possible.
        watch.level = 50;
        Assert.Contains("30%", watch.GetDescription());
    }

    [Fact]
    public void A_price_that_is_too_high_for_its_type_does_not_bring_gold()
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Gold, 1_000_000);
        ShellPlay.Windows.Show(play, eWindowType.AutoDismantling);
        AutoDismantlingWindow window = ShellPlay.Windows.GetTopWindow()!.GetRequiredComponent<AutoDismantlingWindow>();
        window.Object.GetComponentsInChildren<Stepper>().Single().SetValueAndLimits(143_200, min: 1, max: int.MaxValue);
        window.OnClick_Start();
        Assert.Equal(1_000_000, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void Dismantling_is_switched_off_for_one_account_alone()
    {
        using var play = new ShellPlay();
        BoosterIcon booster = BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoExtract);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);
        booster.OnClick_Icon();
        KitButton disableButton = Captions.FindButton(ShellPlay.Windows.GetTopWindow()!, Captions.Deactivate);
        Assert.True(disableButton.IsEnabled);
        disableButton.Button.Click();
        Assert.Equal((false, "자동 아이템 분해가 비활성화되었습니다."), (ShellPlay.Windows.IsAnyWindowOpen(), ShownMessage));
        // This is called at each start of the game.
        BuffManager.Instance.Init();
        Assert.False(booster.IsEnabled());
        // Now another account on the same computer is played.
        DataManager.Instance.userData.userSaveData.no++;
        BuffManager.Instance.Init();
        Assert.True(booster.IsEnabled());
    }

    /// <summary>
    /// Boosters that spend assets or dismantle items stay switched off at the next start of the game. All boosters are switched on when the player buys more of
    /// them.
    /// </summary>
    [Theory]
    [InlineData(eBuffMenuType.AutoLevelUp, false)]
    [InlineData(eBuffMenuType.AutoExtract, false)]
    [InlineData(eBuffMenuType.StageGold2x, true)]
    public void Some_boosters_stay_switched_off_at_the_next_start(eBuffMenuType type, bool isOnAfterStart)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        BuffManager boosters = BuffManager.Instance;
        boosters.AddBuff(type, 3_600, is3xSpeed: false);
        BoosterIcon icon = boosters.GetBoosterIcon(type);
        icon.SetEnabled(isOn: false, byPlayer: true);
        icon.Object.SetActive(false);    // as before the start
        boosters.Init();
        Assert.Equal((isOnAfterStart, true), (icon.IsEnabled(), icon.Object.ActiveSelf));
        boosters.AddBuff(type, 3_600, is3xSpeed: false);
        boosters.Init();
        Assert.True(boosters.GetBoosterIcon(type).IsEnabled());
    }

    [Fact]
    public void A_booster_that_ended_while_its_window_was_open_cannot_be_switched_on()
    {
        using var play = new ShellPlay();
        BoosterIcon booster = BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoExtract);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3, is3xSpeed: false);
        booster.SetEnabled(isOn: false, byPlayer: true);
        booster.OnClick_Icon();
        SceneObject window = ShellPlay.Windows.GetTopWindow()!;
        KitButton enableButton = Captions.FindButton(window, Captions.Activate);
        KitButton disableButton = Captions.FindButton(window, Captions.Deactivate);
        Assert.Equal((true, false), (enableButton.IsEnabled, disableButton.IsEnabled));
        play.Step(5f);
        window.GetRequiredComponent<BuffItemControl>().OnClick_Enable();
        Assert.False(booster.IsEnabled());
        Assert.Contains(Locale.Text("{0}초", 0), window.GetVisibleTexts());
        Assert.DoesNotContain(window.GetComponentsInChildren<KitButton>(), button => button.Caption is not null && button.IsEnabled);
    }

    [Fact]
    public void Items_that_must_not_be_dismantled_are_kept_after_a_restart()
    {
        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = eItemID.Sword, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C), 1);
        game.CloseWindow();
        game = game.StartAgain(hoursLater: 0.1f);
        game.TouchToStart();
        Assert.Contains(InventoryManager.Instance.GetItems(), item => item.itemID == eItemID.Sword);
        Assert.DoesNotContain(InventoryManager.Instance.GetItemsChosenByFilter(), item => item.itemID == eItemID.Sword);
        game.Dispose();
    }
}
