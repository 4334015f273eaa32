using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The mines of the ice kingdom, by touches on the map and in their windows.</summary>
public sealed class IceMineTests : IDisposable
{
    readonly ShellPlay play = new();

    static IceKingdomMineData Mines => DataManager.Instance.userData.iceKingdomMineData;
    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public IceMineTests()
    {
        Mines.CheckOpenMine();
        WorldMap.Instance.Init();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.IceKingdom);
    }

    public void Dispose() => play.Dispose();

    void Wait(float hours)
    {
        TimeManager.serverTime = TimeManager.serverTime.AddHours(hours);
        play.Step(2.5f);
    }

    /// <summary>The map's own button while no window is open.</summary>
    KitButton Find(string caption) =>
        (ShellPlay.Windows.IsActiveMessageBox() ? Window : WorldMap.Instance.main).GetComponentsInChildren<KitButton>().Last(button =>
            button.Object.IsActive && button.Caption?.Text == Locale.Text(caption));

    void Press(string caption)
    {
        play.Touch(Find(caption).Object);
        play.Step(0.3f);
    }

    void Answer(string answer) => play.Server.Answer(eServerAPIType.JustCheckConnect, answer);

    [Theory]
    [InlineData("OK", 0, 10)]
    [InlineData("no", 10, 0)]
    [InlineData(null, 10, 0)]    // no answer at all
    public void Mines_are_emptied_once_the_server_has_answered(string? answer, int waiting, int mailed)
    {
        Assert.False(Find("모두 받기").IsEnabled);
        Wait(hours: 10.1f);
        Press("모두 받기");
        Press("모두 받기");    // in vain: the first touch waits for its answer
        if (answer is not null)
            Answer(answer);
        play.Step(6f);
        Assert.Equal((waiting, mailed, mailed),
            (Mines.GetMine(1).CanGetMiningItemCount(), Mines.GetMine(1).exp, Mails.Sum(mail => mail.assetList.Sum(item => item.amount))));
        Assert.Equal(mailed > 0, ShellPlay.Windows.IsShowMessageBox(Kind.GetIceKingdomMine));
        ShellPlay.Windows.CloseAll();
        play.Step(2.5f);
        Assert.Equal(waiting > 0, Find("모두 받기").IsEnabled);
    }

    [Theory]
    [InlineData(500, 499, 1, 500, 499)]
    [InlineData(499, 500, 1, 499, 500)]
    [InlineData(500, 500, 2, 0, 0)]
    public void The_second_miner_costs_both_or_nothing(long jewels, long honor, int miners, long jewelsLeft, long honorLeft)
    {
        DataManager data = DataManager.Instance;
        data.UpdateAsset(eAssetType.Jewel, jewels - data.GetAssetAmount(eAssetType.Jewel));
        data.UpdateAsset(eAssetType.HonorPoint, honor - data.GetAssetAmount(eAssetType.HonorPoint));
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, Mines.GetMine(1));
        play.Step(0.3f);
        Press("추가");
        Press("추가");
        Assert.Equal((miners, jewelsLeft, honorLeft),
            (Mines.GetMine(1).GetAllocatedMinerCount(), data.GetAssetAmount(eAssetType.Jewel), data.GetAssetAmount(eAssetType.HonorPoint)));
    }

    /// <summary>It climbs up on its building where buttons would cover it.</summary>
    [Fact]
    public void The_lock_of_a_closed_mine_leaves_its_name_free()
    {
        Label name = WorldMap.Instance.main.GetComponentsInChildren<Label>().First(label => label.Text == IceKingdomMineInfo.CreateTitle(2));
        Assert.False(Mines.GetMine(2).IsOpenMine());
        Assert.Same(name.Object, name.Object.Parent!.Children[^1]);
    }

    [Fact]
    public void What_a_mine_yields_clicks()
    {
        var ears = new SoundTests.Ears();
        play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, Mines.GetMine(1));
        Window.GetComponentsInChildren<TabControl>().Single().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        play.Step(0.3f);
        ears.Heard.Clear();
        play.Touch(Window.GetComponentsInChildren<ItemCell>().First(cell => cell.Object.IsActive).Object);
        Assert.Single(ears.Heard);
    }

    [Fact]
    public void Work_on_the_next_item_counts_on_when_the_mine_rises()
    {
        IceKingdomMineInfo mine = Mines.GetMine(1);
        mine.lastGetDate = Util.GetAddTime(-(15 * 60 + 50) * 60);
        IceKingdomMineData.Collect([mine]);
        Assert.Equal((2, 50), (mine.GetLevel(), mine.GetCurrentMiningMin()));
    }

    /// <summary>One miner, emptied every other day: each round brings 48 items.</summary>
    [Fact]
    public void A_mine_rises_from_the_first_level_to_the_last()
    {
        IceKingdomMineInfo mine = Mines.GetMine(1);
        int needed = Enumerable.Range(1, 19).Sum(level => (int)Math.Ceiling(Math.Pow(level, 1.8) * 10 + 5)), rounds = 0;
        for (; mine.GetLevel() < 20; rounds++)
        {
            Assert.True(rounds < 1000);
            ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, mine);
            Wait(hours: 49f);
            Press("수거");
            Answer("OK");
            play.Step(0.3f);
            ShellPlay.Windows.CloseAll();
            Assert.Equal(mine.GetLevel() >= 5, Mines.GetMine(2).IsOpenMine());
        }
        Assert.Equal((needed + 47) / 48, rounds);
        Assert.Equal(48 * rounds, Mails.Where(mail => mail.title == "채광 아이템").Sum(mail => mail.assetList.Sum(item => item.amount)));
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, mine);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text == Phrase.WithNote("20", Locale.Text("최대")));
    }
}
