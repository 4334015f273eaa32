using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The chests that appear on the stage ladder. A player who clicks one in time gets gold, silver or jewels.</summary>
public class ChestTests
{
    /// <summary>The luck is just enough for a chest, or just too little.</summary>
    [Theory]
    //          best stage  a chest comes
    //          ever        once in
    [InlineData(199,        3)]
    [InlineData(200,        5)]
    [InlineData(500,        7)]
    [InlineData(3000,       10)]
    public void Chests_appear_by_chance_on_stages_that_are_new_since_the_last_rebirth(int bestStage, int oneIn)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        GameManager.HasGameBegun = true;
        StageTreasureBox chest = GameManager.Instance.stageTreasureBox = StageTreasureBox.Build();
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, bestStage);
        player.SetHighestStageSinceRebirth(eStageMode.Forest, 20);

        Assert.False(BringsChest(stage: 21, luck: 1.01f / oneIn));
        Assert.True(BringsChest(stage: 22, luck: 0.99f / oneIn));
        game.Step(7f);
        Assert.False(BringsChest(stage: 22, luck: 0f));

        bool BringsChest(int stage, float luck)
        {
            game.World.Random.QueueValues(luck);
            player.SetClearedStageLevel(stage);
            game.Step(1f);
            return chest.IsShown();
        }
    }

    [Theory]
    //          stage   random values for   asset               expected
    //                  asset   amount                          amount
    [InlineData(3,      0.155f, 0.5f,   eAssetType.Jewel,   7)]
    [InlineData(1_000,  0.165f, 0f,     eAssetType.Gold,    600)]
    [InlineData(10_000, 0.555f, 0.99f,  eAssetType.Gold,    3_000)]    // the highest possible amount
    [InlineData(3,      0.565f, 0.5f,   eAssetType.Silver,  4)]        // 4.5 is rounded to the even number
    [InlineData(3,      0.855f, 0f,     eAssetType.Silver,  3)]
    [InlineData(3,      0.865f, 0f,     eAssetType.Jewel,   0)]
    public void A_chest_pays_once_when_its_first_icon_arrives(int stage, float assetValue, float amountValue, eAssetType asset, long expectedAmount)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage);
        string closedChest = GetPicture();
        DataManager data = DataManager.Instance;
        long amountBefore = data.GetAssetAmount(asset);
        game.World.Random.QueueValues(assetValue, amountValue);
        chest.OpenByTouch();
        Assert.NotEqual(closedChest, GetPicture());
        chest.OpenByTouch();
        Assert.Equal(amountBefore, data.GetAssetAmount(asset));
        game.Step(6f);
        Assert.Equal(amountBefore + expectedAmount, data.GetAssetAmount(asset));
        Assert.False(chest.IsShown());

        // The next chest is closed again.
        chest.AppearClosed();
        Assert.Equal(closedChest, GetPicture());

        string GetPicture() => chest.Object.GetComponentsInChildren<Sprite>().First().SpriteName;
    }

    [Fact]
    public void Coins_fly_to_the_counter_of_gold()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage: 1_000);
        AssetUI.Instance.Init();
        Vector2 counter = AssetUI.Instance.FindCounter(eAssetType.Gold)!.IconObject.GetCanvasBounds().Centre;
        game.World.Random.QueueValues(0.165f, 0f);
        chest.OpenByTouch();

        float shortestDistance = float.MaxValue;
        while (chest.IsShown())
        {
            game.Step(game.World.FixedStepTime);
            foreach (StageTreasureItemEffect coin in game.World.Root.GetComponentsInChildren<StageTreasureItemEffect>())
                shortestDistance = MathF.Min(shortestDistance, Vector2.Distance(coin.Object.Position, counter));
        }
        Assert.InRange(shortestDistance, 0f, 10f);
    }

    [Fact]
    public void Coins_that_still_fly_when_the_player_leaves_the_ladder_are_paid()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage: 1_000);
        long goldBefore = CountOwned(eAssetType.Gold);
        game.World.Random.QueueValues(0.165f, 0f);
        chest.OpenByTouch();
        game.Step(0.2f);
        chest.RemoveAndGiveContent();
        Assert.Equal(goldBefore + 600, CountOwned(eAssetType.Gold));
        Assert.DoesNotContain(game.World.Root.GetComponentsInChildren<StageTreasureItemEffect>(), coin => coin.Object.IsActive);
        game.Step(6f);
        Assert.Equal(goldBefore + 600, CountOwned(eAssetType.Gold));
    }

    [Fact]
    public void A_chest_that_nobody_opens_disappears_after_seven_seconds()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage: 1);
        game.Step(6.9f);
        Assert.True(chest.IsShown());
        game.Step(0.2f);
        Assert.False(chest.IsShown());

        // At the start of another battle, a chest disappears, and none appears any more.
        chest.AppearClosed();
        chest.RemoveAndGiveContent();
        Assert.False(chest.IsShown());
        chest.Show();
        chest.RemoveAndGiveContent();
        game.Step(2f);
        Assert.False(chest.IsShown());
    }

    /// <summary>An empty chest disappears after two seconds, but not the next one in its place.</summary>
    [Fact]
    public void The_next_chest_stays_as_long_as_any_other()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage: 1);
        game.World.Random.QueueValues(0.99f);
        chest.OpenByTouch();
        game.Step(1f);
        chest.AppearClosed();
        game.Step(6f);
        Assert.True(chest.IsShown());
    }

    /// <summary>A chest disappears after seven seconds. The time stops while the guide covers it, but not while the player has paused the battles.</summary>
    [Theory]
    [InlineData(ePauseReason.Guide, true)]
    [InlineData(ePauseReason.Player, false)]
    public void The_time_for_a_chest_stops_only_while_it_is_covered(ePauseReason reason, bool stopsTime)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        StageTreasureBox chest = ShowChest(stage: 1);
        game.Step(3f);
        GameManager.Instance.SetPause(reason, pause: true);
        game.Step(10f);
        Assert.Equal(stopsTime, chest.IsShown());
        GameManager.Instance.SetPause(reason, pause: false);
        game.Step(3.9f);
        Assert.Equal(stopsTime, chest.IsShown());
        game.Step(0.2f);
        Assert.False(chest.IsShown());
    }

    static StageTreasureBox ShowChest(int stage)
    {
        GameManager.HasGameBegun = true;
        DataManager.Instance.userData.userSaveData.currentStageLevel = stage;
        StageTreasureBox chest = StageTreasureBox.Build();
        chest.AppearClosed();
        return chest;
    }
}
