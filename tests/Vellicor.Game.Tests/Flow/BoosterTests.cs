using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class BoosterTests
{
    [Theory]
    [InlineData(0,     2.5f,  4f)]
    [InlineData(1_000, 3.25f, 5.2f)]    // an artifact adds 30 % at most
    public void The_speed_follows_the_kind_of_booster(int levelOfArtifact, float atDouble, float atTriple)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()
            .Single(artifact => artifact.GetAbility() == eArtifactAbilityType.GameSpeedUpDurationIncrease);
        (artifact.level, artifact.allocated) = (levelOfArtifact, levelOfArtifact > 0);
        GameManager game = GameManager.Instance;
        BuffManager boosters = BuffManager.Instance;
        boosters.Init();
        Assert.Equal(1.5f, game.GetGameSpeed());
        boosters.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: false);
        Assert.Equal(atDouble, game.GetGameSpeed(), 0.001f);
        boosters.AddBuff(eBuffMenuType.Speed, 600, is3xSpeed: true);
        Assert.Equal(atTriple, game.GetGameSpeed(), 0.001f);
        Assert.Equal("1시간 10분", DataManager.Instance.userData.storeData.GetStoreInfo(eStoreItemID.FreeSpeed2X)!.GetUseText());

        play.Step(610f);
        Assert.Equal(atDouble, game.GetGameSpeed(), 0.001f);
        boosters.GetBuffItem(eBuffMenuType.Speed).SetEnable(enable: false, showMessage: true);
        Assert.Equal(1.5f, game.GetGameSpeed());
        boosters.GetBuffItem(eBuffMenuType.Speed).SetEnable(enable: true, showMessage: true);
        Assert.Equal(atDouble, game.GetGameSpeed(), 0.001f);
        artifact.allocated = false;
        play.Step(5f);
        Assert.Equal(2.5f, game.GetGameSpeed());

        play.Step(3_000f);
        Assert.Equal(2.5f, game.GetGameSpeed());    // the whole hour, after the triple speed
        play.Step(600f);
        Assert.Equal(1.5f, game.GetGameSpeed());
        Assert.False(boosters.GetBuffItem(eBuffMenuType.Speed).Object.ActiveSelf);
    }

    [Fact]
    public void Each_level_of_the_magic_watch_makes_the_game_faster()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo watch = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.MagicTimer];
        watch.allocated = true;
        BuffManager.Instance.Init();
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 3_600, is3xSpeed: false);
        while (watch.CanLevelUp())
        {
            (int level, float speed) = (watch.level, GameManager.Instance.GetGameSpeed());
            watch.IncreaseLevel();
            BuffManager.Instance.GetBuffItem(eBuffMenuType.Speed).UpdateTimeInfo();
            Assert.True(GameManager.Instance.GetGameSpeed() > speed, $"Level {level + 1} does nothing.");
        }
        watch.level = 50;    // so far it could be raised once
        Assert.Contains("30.0%", watch.GetDescript());
    }

    [Fact]
    public void No_number_of_hours_is_so_high_that_it_brings_gold()
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Gold, 1_000_000);
        ShellPlay.Windows.Show(play, eMessageBoxType.AutoExtract);
        AutoExtractWindow window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<AutoExtractWindow>();
        window.Object.GetComponentsInChildren<Stepper>().Single().SetWithoutNotifying(143_200, min: 1, max: int.MaxValue);
        window.OnClick_Start();
        Assert.Equal(1_000_000, DataManager.Instance.GetAssetAmount(eAssetType.Gold));
    }

    [Fact]
    public void Dismantling_is_switched_off_for_one_account_alone()
    {
        using var play = new ShellPlay();
        BuffItem booster = BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3_600, is3xSpeed: false);
        booster.OnClick_Item();
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<BuffItemControl>().OnClick_Disable();
        BuffManager.Instance.Init();    // the next start
        Assert.False(booster.IsEnable());
        DataManager.Instance.userData.userSaveData.no++;    // another account on this machine
        BuffManager.Instance.Init();
        Assert.True(booster.IsEnable());
    }

    /// <summary>Off stays off where the booster would spend or take apart what the player keeps, until he buys more of it.</summary>
    [Theory]
    [InlineData(eBuffMenuType.AutoLevelUp, false)]
    [InlineData(eBuffMenuType.AutoExtract, false)]
    [InlineData(eBuffMenuType.StageGold2x, true)]
    public void A_booster_that_was_switched_off_begins_the_next_start_so(eBuffMenuType type, bool isOn)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        BuffManager boosters = BuffManager.Instance;
        boosters.AddBuff(type, 3_600, is3xSpeed: false);
        boosters.GetBuffItem(type).SetEnable(enable: false, showMessage: true);
        boosters.Init();
        Assert.Equal(isOn, boosters.GetBuffItem(type).IsEnable());
        boosters.AddBuff(type, 3_600, is3xSpeed: false);
        boosters.Init();
        Assert.True(boosters.GetBuffItem(type).IsEnable());
    }

    [Fact]
    public void What_ended_while_its_window_was_open_cannot_be_switched_on()
    {
        using var play = new ShellPlay();
        BuffItem booster = BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 3, is3xSpeed: false);
        booster.SetEnable(enable: false, showMessage: true);
        booster.OnClick_Item();
        SceneObject window = ShellPlay.Windows.GetCurrentMessageBoxObject()!;
        Assert.Contains(window.GetComponentsInChildren<KitButton>(), button => button.Caption?.Text == Locale.Text("활성화") && button.IsEnabled);
        play.Step(5f);
        window.GetRequiredComponent<BuffItemControl>().OnClick_Enable();
        Assert.False(booster.IsEnable());
        Assert.Contains(window.GetComponentsInChildren<Label>(), label => label.Text == Locale.Text("{0}초", 0));
        Assert.DoesNotContain(window.GetComponentsInChildren<KitButton>(), button => button.Caption is not null && button.IsEnabled);
    }

    [Fact]
    public void What_is_never_to_be_dismantled_stays_over_a_restart()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        DataManager.Instance.excludeItemList.Add(new ExcludeItemInfo { itemID = eItemID.Sword, itemQuality = eItemQuality.C });
        DataManager.Instance.SaveExcludeItemList();
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.C), 1);
        play.CloseWindow();
        play = play.StartAgain(hoursLater: 0.1f);
        play.TouchToStart();
        Assert.Contains(InventoryManager.Instance.GetItemDataList(), item => item.itemID == eItemID.Sword);
        Assert.DoesNotContain(InventoryManager.Instance.GetSellItemList(), item => item.itemID == eItemID.Sword);
        play.Dispose();
    }
}
