using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The chests that appear on the stages. A player who touches one in time gets gold, silver or jewels.</summary>
public sealed class ChestTests : IDisposable
{
    /// <summary>The luck with which a stage brings a chest if it can bring any.</summary>
    const float GreatLuck = 0f;

    /// <summary>A random number from 0 to 99 decides what is in a chest. These are the first numbers that bring each content.</summary>
    const int Jewels = 0, Gold = 16, Silver = 56, Nothing = 86;

    readonly Headless game = Headless.NewPlayer(seed: 1);
    readonly StageTreasureBox chest = StageTreasureBox.Build();

    public ChestTests() => GameManager.Instance.stageTreasureBox = chest;

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => game.Dispose();

    [Theory]
    //          best stage  a chest comes
    //          ever        on one stage in
    [InlineData(199,        3)]
    [InlineData(200,        5)]
    [InlineData(500,        7)]
    [InlineData(3000,       10)]
    public void The_further_a_player_has_ever_come_the_rarer_are_chests(int bestStage, int oneIn)
    {
        Player.SetHighestStageEver(eStageMode.Forest, bestStage);

        const int stages = 210;    // can be divided by 3, 5, 7 and 10
        int chests = CountChestsOnNewStages(stages);

        Assert.Equal(stages / oneIn, chests);
    }

    [Fact]
    public void A_stage_that_was_already_cleared_since_the_last_rebirth_brings_no_chest()
    {
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 22);

        ClearStage(22, luck: GreatLuck);

        Assert.False(chest.IsShown());
    }

    [Fact]
    public void Of_100_chests_16_bring_jewels_40_gold_30_silver_and_14_nothing()
    {
        eAssetType?[] contents = [.. Enumerable.Range(0, 100).Select(luck => OpenNewChest(stage: 1000, luck).Asset)];

        Assert.Equal(16, contents.Count(content => content == eAssetType.Jewel));
        Assert.Equal(40, contents.Count(content => content == eAssetType.Gold));
        Assert.Equal(30, contents.Count(content => content == eAssetType.Silver));
        Assert.Equal(14, contents.Count(content => content is null));
    }

    [Theory]
    [InlineData(Gold)]
    [InlineData(Silver)]
    public void Chests_bring_twice_as_much_gold_or_silver_at_twice_the_stage(int content)
    {
        long atStage500 = OpenNewChest(stage: 500, content).Amount;
        long atStage1000 = OpenNewChest(stage: 1000, content).Amount;

        Assert.NotEqual(0, atStage500);
        Assert.Equal(2 * atStage500, atStage1000);
    }

    [Theory]
    //          content  least  most
    [InlineData(Gold,    600,   980)]
    [InlineData(Silver,  1000,  1990)]
    public void At_stage_1000_luck_decides_how_much_gold_or_silver_is_in_a_chest(int content, long leastAmount, long highestAmount)
    {
        Assert.Equal(leastAmount, OpenNewChest(stage: 1000, content, luckWithAmount: 0f).Amount);
        Assert.Equal(highestAmount, OpenNewChest(stage: 1000, content, luckWithAmount: 0.999f).Amount);
    }

    [Fact]
    public void A_chest_brings_3000_gold_at_most()
    {
        long gold = OpenNewChest(stage: 100_000, Gold).Amount;

        Assert.Equal(3000, gold);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(100_000)]
    public void A_chest_with_jewels_brings_5_to_9_at_every_stage(int stage)
    {
        Assert.Equal(5, OpenNewChest(stage, Jewels, luckWithAmount: 0f).Amount);
        Assert.Equal(9, OpenNewChest(stage, Jewels, luckWithAmount: 0.99f).Amount);
    }

    [Fact]
    public void The_content_of_a_chest_is_paid_once_when_its_first_icon_has_reached_the_counter()
    {
        Own(eAssetType.Gold, 0);
        ShowChest();
        FillChest(Gold);

        Touch(chest);
        Touch(chest);    // has no effect any more
        long goldWhileIconsFly = CountOwned(eAssetType.Gold);
        WaitUntil(() => CountOwned(eAssetType.Gold) > 0, seconds: 6f);
        long goldOfFirstIcon = CountOwned(eAssetType.Gold);
        Wait(seconds: 6f);

        Assert.Equal(0, goldWhileIconsFly);
        Assert.Equal(goldOfFirstIcon, CountOwned(eAssetType.Gold));
        Assert.False(chest.IsShown());
    }

    [Fact]
    public void An_opened_chest_looks_open_and_the_next_one_is_closed_again()
    {
        ShowChest();
        string closedChest = GetPicture();

        Touch(chest);
        string openedChest = GetPicture();
        ShowChest();

        Assert.NotEqual(closedChest, openedChest);
        Assert.Equal(closedChest, GetPicture());
    }

    [Fact]
    public void The_coins_of_a_chest_fly_to_the_counter_of_gold()
    {
        AssetUI.Instance.Init();
        Vector2 counter = AssetUI.Instance.FindCounter(eAssetType.Gold)!.IconObject.GetCanvasBounds().Centre;
        ShowChest();
        FillChest(Gold);

        Touch(chest);
        float shortestDistance = float.MaxValue;
        WaitUntil(() =>
        {
            foreach (StageTreasureItemEffect coin in FlyingIcons)
                shortestDistance = MathF.Min(shortestDistance, Vector2.Distance(coin.Object.Position, counter));
            return !chest.IsShown();
        }, seconds: 6f);

        Assert.InRange(shortestDistance, 0f, 10f);
    }

    [Fact]
    public void Coins_that_still_fly_when_the_player_goes_to_another_battle_are_paid_at_once()
    {
        Own(eAssetType.Gold, 0);
        ShowChest();
        FillChest(Gold);
        Touch(chest);

        chest.RemoveAndGiveContent();    // as at the start of every battle away from the stages
        long goldInNewBattle = CountOwned(eAssetType.Gold);
        Wait(seconds: 6f);

        Assert.NotEqual(0, goldInNewBattle);
        Assert.Equal(goldInNewBattle, CountOwned(eAssetType.Gold));
        Assert.Empty(FlyingIcons);
    }

    [Fact]
    public void A_closed_chest_doesnt_appear_in_another_battle()
    {
        chest.Show();    // It appears after a moment.

        chest.RemoveAndGiveContent();    // as at the start of every battle away from the stages
        Wait(seconds: 2f);

        Assert.False(chest.IsShown());
    }

    [Fact]
    public void A_chest_that_nobody_opens_disappears_after_seven_seconds()
    {
        ShowChest();

        Wait(seconds: 6.9f);
        bool isThereBefore = chest.IsShown();
        Wait(seconds: 0.2f);

        Assert.True(isThereBefore);
        Assert.False(chest.IsShown());
    }

    [Fact]
    public void An_empty_chest_disappears_after_two_seconds()
    {
        ShowChest();
        FillChest(Nothing);

        Touch(chest);
        Wait(seconds: 1.9f);
        bool isThereBefore = chest.IsShown();
        Wait(seconds: 0.2f);

        Assert.True(isThereBefore);
        Assert.False(chest.IsShown());
    }

    [Fact]
    public void A_chest_that_follows_an_empty_one_stays_for_seven_seconds_too()
    {
        ShowChest();
        FillChest(Nothing);
        Touch(chest);

        ShowChest();
        Wait(seconds: 6.9f);

        Assert.True(chest.IsShown());
    }

    [Fact]
    public void While_the_guide_covers_a_chest_its_seven_seconds_stand_still()
    {
        ShowChest();
        Wait(seconds: 3f);

        GameManager.Instance.SetPause(ePauseReason.Guide, pause: true);
        Wait(seconds: 60f);
        GameManager.Instance.SetPause(ePauseReason.Guide, pause: false);
        Wait(seconds: 3.9f);
        bool isThereBefore = chest.IsShown();
        Wait(seconds: 0.2f);

        Assert.True(isThereBefore);
        Assert.False(chest.IsShown());
    }

    /// <summary>The player can also open a chest during the pause.</summary>
    [Fact]
    public void While_the_player_pauses_the_battles_the_seven_seconds_of_a_chest_go_on()
    {
        ShowChest();

        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        Wait(seconds: 7.1f);

        Assert.False(chest.IsShown());
    }

    static IEnumerable<StageTreasureItemEffect> FlyingIcons =>
        World.Current.Root.GetComponentsInChildren<StageTreasureItemEffect>().Where(icon => icon.Object.IsActive);

    string GetPicture() => chest.Object.GetComponentsInChildren<Sprite>().First().SpriteName;

    void ShowChest() => chest.AppearClosed();

    /// <param name="luck">Decides whether the stage brings a chest: from 0, which is the greatest luck, to 1.</param>
    void ClearStage(int stage, float luck)
    {
        game.World.Random.QueueValues(luck);
        Player.SetClearedStageLevel(stage);
        Wait(seconds: 1f);
    }

    /// <summary>Clears stages that are new since the last rebirth, each with another luck.</summary>
    int CountChestsOnNewStages(int stages)
    {
        int chests = 0;
        for (int i = 0; i < stages; i++)
        {
            Player.SetHighestStageSinceRebirth(eStageMode.Forest, 20);
            ClearStage(21, luck: (i + 0.5f) / stages);
            if (chest.IsShown())
                chests++;
            chest.RemoveAndGiveContent();
        }
        return chests;
    }

    /// <summary>Decides what will be in the next chest that is opened.</summary>
    /// <param name="percent">The random number from 0 to 99 that decides about the kind of the content.</param>
    /// <param name="luckWithAmount">From 0 for the lowest possible amount to 1 for the highest one.</param>
    void FillChest(int percent, float luckWithAmount = 0f)
    {
        game.World.Random.QueueValues((percent + 0.5f) / 100f);
        if (percent < Nothing)
            game.World.Random.QueueValues(luckWithAmount);
    }

    /// <summary>Lets a chest appear at a stage, opens it and returns what it has brought.</summary>
    (eAssetType? Asset, long Amount) OpenNewChest(int stage, int percent, float luckWithAmount = 0f)
    {
        eAssetType[] assets = [eAssetType.Jewel, eAssetType.Gold, eAssetType.Silver];
        foreach (eAssetType asset in assets)
            Own(asset, 0);
        Player.userSaveData.currentStageLevel = stage;
        ShowChest();
        FillChest(percent, luckWithAmount);
        chest.OpenByTouch();
        chest.RemoveAndGiveContent();
        foreach (eAssetType asset in assets)
            if (CountOwned(asset) > 0)
                return (asset, CountOwned(asset));
        return (null, 0);
    }
}
