using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The mines of the ice kingdom, played by touches on the map and in their windows.</summary>
public sealed class IceMineTests : IDisposable
{
    const string CollectAllCaption = Captions.ClaimAll, CollectCaption = Captions.Collect, AddMinerCaption = Captions.Add;

    readonly ShellPlay play = new();

    static IceKingdomMineData MineData => DataManager.Instance.userData.iceKingdomMineData;
    static IceKingdomMineInfo FirstMine => MineData.GetMine(1);
    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;
    public IceMineTests()
    {
        MineData.OpenReachableMines();
        WorldMap.Instance.Init();
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowRegion(eMapRegion.IceKingdom);
    }

    public void Dispose() => play.Dispose();

    /// <param name="answer">The server's answer to the question whether it can be reached, or null if it is silent.</param>
    /// <param name="leavesMap">Whether the player opens another tab before the answer.</param>
    /// <param name="remaining">The items that stay in the mine.</param>
    /// <param name="mailed">The items that the player gets by mail.</param>
    [Theory]
    [InlineData("OK", false, 0, 10)]
    [InlineData("OK", true, 10, 0)]
    [InlineData("no", false, 10, 0)]
    [InlineData(null, false, 10, 0)]
    public void Mines_are_emptied_once_the_server_has_answered(string? answer, bool leavesMap, int remaining, int mailed)
    {
        Assert.False(FindButton(CollectAllCaption).IsEnabled);
        SkipTime(hours: 10.1f);
        TouchButton(CollectAllCaption);
        TouchButton(CollectAllCaption);    // does nothing, since the first touch waits for the server
        if (leavesMap)
            OpenTab(eMainMenu.Hero);
        if (answer is not null)
            AnswerConnectionCheck(answer);
        play.Step(6f);
        Assert.Equal(remaining, FirstMine.GetCollectableItemCount());
        Assert.Equal(mailed, FirstMine.exp);
        Assert.Equal(mailed, Mails.Sum(mail => mail.assetList.Sum(item => item.amount)));
        Assert.Equal(mailed > 0, ShellPlay.Windows.IsTopWindow(Kind.GetIceKingdomMine));

        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        play.Step(2.5f);
        Assert.Equal(remaining > 0, FindButton(CollectAllCaption).IsEnabled);
    }

    /// <summary>After an hour, the first mine of each region has an item.</summary>
    /// <param name="collectsAll">Whether the player touches the button for all mines of the region, or the one above the mine.</param>
    /// <param name="mostFrequentItem">The item that is seen on the button above the mine.</param>
    [Theory]
    [InlineData(eMapRegion.IceKingdom, 1, true, eItemID.Essence)]
    [InlineData(eMapRegion.IceKingdom, 1, false, eItemID.Essence)]
    [InlineData(eMapRegion.Hellfire, 4, true, eItemID.MagicPowder)]
    [InlineData(eMapRegion.Hellfire, 4, false, eItemID.MagicPowder)]
    public void A_region_shows_and_empties_its_own_mines(eMapRegion region, int emptiedMine, bool collectsAll, eItemID mostFrequentItem)
    {
        WorldMap.Instance.ShowRegion(region);
        IceKingdomMine[] mines = [.. WorldMap.Instance.TabContent.GetComponentsInChildren<IceKingdomMine>().Where(mine => mine.Object.IsActive)];
        Assert.Equal([emptiedMine, emptiedMine + 1, emptiedMine + 2], mines.Select(mine => mine.GetMineInfo().mineLevel));
        Assert.Equal([1, 0, 0], mines.Select(mine => mine.Object.GetComponentsInChildren<MapFigure>().Count(miner => miner.Object.IsActive)));
        Assert.Equal([false, true, true], mines.Select(mine => HasActiveIcon(mine, "lock")));

        SkipTime(hours: 1.1f);
        KitButton[] itemButtons = [.. mines.SelectMany(mine => mine.Object.GetComponentsInChildren<KitButton>()).Where(button => button.Object.IsActive)];
        KitButton itemButton = Assert.Single(itemButtons);
        Assert.Equal((ItemData.Instance.GetItem(mostFrequentItem)!.GetSprite(), false), (itemButton.Icon!.SpriteName, itemButton.Object.ShowsMark()));
        play.Touch(collectsAll ? FindButton(CollectAllCaption).Object : itemButton.Object);
        play.Step(0.3f);
        AnswerConnectionCheck("OK");
        play.Step(0.3f);
        Assert.Equal([emptiedMine], MineData.mines.Where(mine => mine.exp == 1).Select(mine => mine.mineLevel));

        // A red dot calls the player when the miners can't work any longer.
        CloseWindows();
        Assert.False(FindButton(CollectAllCaption).Object.ShowsMark());
        SkipTime(hours: 49f);
        Assert.True(FindButton(CollectAllCaption).Object.ShowsMark() && itemButton.Object.ShowsMark());

        static bool HasActiveIcon(IceKingdomMine mine, string icon) => mine.Object.ShowsSprite(icon);
    }

    [Theory]
    //          owned jewels and honour   miners   jewels and honour afterwards
    [InlineData(500, 499,                 1,       500, 499)]
    [InlineData(499, 500,                 1,       499, 500)]
    [InlineData(500, 500,                 2,       0,   0)]
    public void The_second_miner_is_only_hired_if_both_prices_can_be_paid(long jewels, long honor, int minerCount, long jewelsLeft, long honorLeft)
    {
        DataManager data = DataManager.Instance;
        data.UpdateAsset(eAssetType.Jewel, jewels - data.GetAssetAmount(eAssetType.Jewel));
        data.UpdateAsset(eAssetType.HonorPoint, honor - data.GetAssetAmount(eAssetType.HonorPoint));
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
        play.Step(0.3f);
        Assert.Equal(1, CountMinersInWindow());
        TouchButton(AddMinerCaption);    // opens the window with the prices
        bool canPay = minerCount == 2;
        Assert.Equal(canPay, FindButton(AddMinerCaption).IsEnabled);
        TouchButton(AddMinerCaption);
        Assert.Equal(minerCount, FirstMine.GetAllocatedMinerCount());
        Assert.Equal(canPay ? Kind.IceKingdomMineWindow : Kind.NotEnoughAssetConfirm, ShownWindow);
        Assert.Equal(jewelsLeft, data.GetAssetAmount(eAssetType.Jewel));
        Assert.Equal(honorLeft, data.GetAssetAmount(eAssetType.HonorPoint));
        if (canPay)
        {
            Assert.Equal(2, CountMinersInWindow());
            IceKingdomMineInfo mineWithOneMiner = MineData.GetMine(4);
            CloseWindows();
            ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, mineWithOneMiner);
            Assert.Equal(1, CountMinersInWindow());
        }

        static int CountMinersInWindow() => Window.GetComponentsInChildren<MapFigure>().Count(miner => miner.Object.IsActive);
    }

    [Fact]
    public void A_closed_mine_says_when_it_opens_and_hires_nobody()
    {
        const string condition = "레벨이 5 레벨 이상일 때 이용할 수 있습니다.", minerCount = "/2명";
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, MineData.GetMine(2));
        Assert.Contains($"광산 1의 {condition}", PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.DoesNotContain(minerCount, PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.False(FindButton(AddMinerCaption).IsEnabled);
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
        Assert.DoesNotContain(condition, PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.Contains(minerCount, PeoplePlay.WindowText, StringComparison.Ordinal);
        Assert.True(FindButton(AddMinerCaption).IsEnabled);
    }

    /// <summary>The name moves up onto the building where buttons would cover it, so it must be drawn over the lock.</summary>
    [Fact]
    public void The_lock_of_a_closed_mine_doesnt_cover_its_name()
    {
        Label name = WorldMap.Instance.TabContent.GetComponentsInChildren<Label>().First(label => label.Text == IceKingdomMineInfo.CreateTitle(2));
        Assert.False(MineData.GetMine(2).IsOpenMine());
        Assert.Same(name.Object, name.Object.Parent!.Children[^1]);
    }

    [Fact]
    public void An_item_in_the_list_of_a_mine_clicks_once_when_touched()
    {
        var ears = new SoundTests.Ears();
        play.World.SetService<ISounds>(ears);
        SoundManager.Instance.Init();
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
        Window.GetComponentsInChildren<TabControl>().Single().OpenTab(1);
        play.Step(0.3f);
        ears.Heard.Clear();
        play.Touch(Window.GetComponentsInChildren<ItemCell>().First(cell => cell.Object.IsActive).Object);
        Assert.Single(ears.Heard);
    }

    /// <summary>
    /// At level 1, an item takes an hour. With 15 items, the mine rises to level 2, and it has had 3 before. The 50 minutes of work on the next item aren't lost.
    /// </summary>
    [Fact]
    public void Work_on_the_next_item_isnt_lost_when_the_mine_gets_a_level()
    {
        const int minutes = 15 * 60 + 50;
        FirstMine.lastGetDate = Util.GetAddTime(-minutes * 60);
        FirstMine.exp = 3;
        Assert.Equal((84, 20), (FirstMine.GetPercentageOfNextItems(), FirstMine.GetProgressPercentage()));
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
        string[] texts = PeoplePlay.WindowText.Split('\n');
        Assert.All(["1(3/15)", "1/2명", "50/60분(84%)", "15/48"], text => Assert.Contains(text, texts));
        Assert.Equal([0.2f, 0.84f], Window.GetComponentsInChildren<ProgressBar>().Select(bar => MathF.Round(bar.Value, 2)));
        TimeManager.serverTime = TimeManager.serverTime.AddMinutes(6);
        play.Step(2.5f);
        Assert.Contains("56/60분(94%)", PeoplePlay.WindowText, StringComparison.Ordinal);
        TimeManager.serverTime = TimeManager.serverTime.AddMinutes(-6);

        IceKingdomMineData.Collect([FirstMine]);
        Assert.Equal(2, FirstMine.GetLevel());
        Assert.Equal(50, FirstMine.GetMinutesOnNextItems());
    }

    /// <summary>A mine with one miner is emptied whenever it is full. Each of these rounds brings 48 items.</summary>
    [Fact]
    public void A_mine_rises_from_the_first_level_to_the_last()
    {
        const int maxLevel = 20, itemsPerRound = 48, levelToOpenNextMine = 5, maxRounds = 1000;
        int neededExperience = Enumerable.Range(1, maxLevel - 1).Sum(level => (int)Math.Ceiling(Math.Pow(level, 1.8) * 10 + 5));
        int rounds = 0;
        while (FirstMine.GetLevel() < maxLevel)
        {
            Assert.True(rounds < maxRounds);
            ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
            SkipTime(hours: 49f);
            TouchButton(CollectCaption);
            AnswerConnectionCheck("OK");
            play.Step(0.3f);
            Assert.InRange(Window.GetComponentsInChildren<RewardCell>().Count(), 1, FirstMine.Items.Length);
            CloseWindows();
            Assert.Equal(FirstMine.GetLevel() >= levelToOpenNextMine, MineData.GetMine(2).IsOpenMine());
            rounds++;
        }

        int expectedRounds = (neededExperience + itemsPerRound - 1) / itemsPerRound;
        Assert.Equal(expectedRounds, rounds);
        Assert.Equal(itemsPerRound * rounds, Mails.Where(mail => mail.title == "채광 아이템").Sum(mail => mail.assetList.Sum(item => item.amount)));
        ShellPlay.Windows.Show(play, Kind.IceKingdomMineWindow, FirstMine);
        string levelText = Phrase.WithNote(maxLevel.ToString(), Locale.Text(Captions.Max));
        Assert.Contains(levelText, Window.GetVisibleTexts());
        Assert.Contains("광산 1", Window.GetVisibleTexts());
    }

    void SkipTime(float hours)
    {
        TimeManager.serverTime = TimeManager.serverTime.AddHours(hours);
        play.Step(2.5f);
    }

    /// <summary>Finds a button in the open window, or on the map if no window is open.</summary>
    static KitButton FindButton(string caption)
    {
        SceneObject container = ShellPlay.Windows.IsAnyWindowOpen() ? Window : WorldMap.Instance.TabContent;
        return container.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive && button.HasCaption(caption));
    }

    void TouchButton(string caption)
    {
        play.Touch(FindButton(caption).Object);
        play.Step(0.3f);
    }

    void AnswerConnectionCheck(string answer) => play.Server.Answer(eServerAPIType.JustCheckConnect, answer);
}
