using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>What a rebirth takes and brings.</summary>
public sealed class RebirthTests : IDisposable
{
    readonly ShellPlay play = new();

    static DataManager Data => DataManager.Instance;
    static Hero FirstHero => Data.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(eStageMode.Forest, 1, 399)]
    [InlineData(eStageMode.Forest, 2, 798)]
    [InlineData(eStageMode.IceKingdom, 1, 1197)]
    [InlineData(eStageMode.Hellfire, 1, 2394)]
    public void The_points_for_a_hundred_stages_depend_on_the_stage_ladder(eStageMode ladder, int factor, long points)
    {
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        Data.userData.SetHighestStageSinceRebirth(ladder, 100);
        Assert.Equal(points, Data.userData.GetRebirthPoints(factor));
    }

    [Theory]
    [InlineData(Captions.Rebirth, 399, 0)]
    [InlineData(Captions.ClaimDouble, 798, 11)]
    public void A_rebirth_exchanges_silver_levels_and_stages_for_points(string buttonCaption, long gainedPoints, long priceInJewels)
    {
        MissionProgress.StartMission(eMissionID.Rebirth);
        HeroUI.Instance.SelectRow(HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().ElementAt(1), opensPageIfSelected: false);
        SetAsset(eAssetType.Jewel, priceInJewels);
        SetAsset(eAssetType.Silver, 1000);
        Data.userData.SetHighestStageEver(eStageMode.Forest, 3000);
        FirstHero.SetLevel(50);
        long previousPoints = Data.GetAssetAmount(eAssetType.RebirthPoint);

        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        Data.userData.SetHighestStageSinceRebirth(eStageMode.Forest, 100);    // The party goes on clearing stages while the window is open.
        play.Step(2f);
        ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<KitButton>()
            .Last(button => button.HasCaption(buttonCaption)).Button.Click();
        if (priceInJewels > 0)
        {
            // The price depends on the stage, so the battle must stand still while the player is asked.
            Assert.True(GameManager.Instance.IsPausedFor(ePauseReason.Window));
            ShellPlay.Windows.OnClick_Confirm();
        }

        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Silver));
        Assert.Equal(1, FirstHero.level);
        Assert.Equal(previousPoints + gainedPoints, Data.GetAssetAmount(eAssetType.RebirthPoint));
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Jewel));
        Assert.Same(FirstHero, HeroUI.Instance.GetSelectedHero());
        Assert.Equal(1, Data.userData.GetHighestStageSinceRebirth(eStageMode.Forest));
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.SendEventInfo));    // so that others can congratulate
    }

    static void SetAsset(eAssetType asset, long amount) => Data.UpdateAsset(asset, amount - Data.GetAssetAmount(asset));
}
