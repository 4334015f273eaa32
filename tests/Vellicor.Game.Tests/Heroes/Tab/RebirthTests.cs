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
        GameManager.Instance.InitBG();    // Without a battlefield, nothing is celebrated.
        MissionProgress.StartMission(eMissionID.Rebirth);
        HeroUI.Instance.SelectRow(HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().ElementAt(1), opensPageIfSelected: false);
        SetAsset(eAssetType.Jewel, priceInJewels);
        SetAsset(eAssetType.Silver, 1000);
        SetAsset(eAssetType.RebirthPoint, 5);
        Data.userData.SetHighestStageEver(eStageMode.Forest, 3000);
        FirstHero.SetLevel(50);
        HeroUI.Instance.UpdateRows();
        Data.userData.questData.questList[0].Open();
        QuestUI.Instance.UpdateAll();
        long previousPoints = Data.GetAssetAmount(eAssetType.RebirthPoint);

        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        Data.userData.SetHighestStageSinceRebirth(eStageMode.Forest, 100);    // The party goes on clearing stages while the window is open.
        play.Step(2f);
        Assert.Equal(11, ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<PriceButton>().Single().Price);
        ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<KitButton>()
            .Last(button => button.HasCaption(buttonCaption)).Button.Click();
        if (priceInJewels > 0)
        {
            // The price depends on the stage, so the battle must stand still while the player is asked.
            Assert.True(GameManager.Instance.IsPausedFor(ePauseReason.Window));
            Assert.Contains($"({gainedPoints})", WindowText);
            ShellPlay.Windows.OnClick_Confirm();
        }

        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Silver));
        SceneObject firstQuest = QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().Object;
        Assert.True(Captions.FindButton(firstQuest, Captions.OpenQuest).Object.ActiveSelf);
        Assert.Equal(1, FirstHero.level);
        Assert.Equal(previousPoints + gainedPoints, Data.GetAssetAmount(eAssetType.RebirthPoint));
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.Jewel));
        Assert.Same(FirstHero, HeroUI.Instance.GetSelectedHero());
        Assert.Contains(Phrase.ShortLevel(1), HeroUI.Instance.GetSelectedRow()!.Object.GetVisibleTexts());
        Assert.Equal(1, Data.userData.GetHighestStageSinceRebirth(eStageMode.Forest));
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        play.Step(0.1f);
        string countedPoints = $"{Util.GetAssetName(eAssetType.RebirthPoint)} {previousPoints.ToNumberFormat()}";    // before the number begins to rise
        Assert.Contains(countedPoints, CelebrationScreen.Instance.Object.GetVisibleTexts());
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.SendEventInfo));    // so that others can congratulate
    }

    [Fact]
    public void Without_another_choice_the_party_stays_on_its_ladder()
    {
        Data.userData.SetHighestStageEver(eStageMode.Forest, 3000);
        GameManager.Instance.ChangeLadder(eStageMode.IceKingdom, slidesToNewBackground: false);
        Data.userData.SetHighestStageSinceRebirth(eStageMode.IceKingdom, 100);
        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        Captions.FindVisibleButton(ShellPlay.Windows.GetTopWindow()!, Captions.Rebirth).Button.Click();
        Assert.Equal(eStageMode.IceKingdom, GameManager.Instance.GetCurrentLadder());
    }

    /// <summary>The Ice Kingdom opens at stage 3,000 of the Forest, and Hellfire at stage 7,000.</summary>
    [Theory]
    [InlineData("얼음 왕국", 2999, eStageMode.Forest)]
    [InlineData("얼음 왕국", 3000, eStageMode.IceKingdom)]
    [InlineData("나락", 6999, eStageMode.Forest)]
    [InlineData("나락", 7000, eStageMode.Hellfire)]
    public void After_a_rebirth_the_party_fights_on_the_chosen_ladder_if_it_is_open(string ladderName, int highestForestStage, eStageMode expectedLadder)
    {
        Data.userData.SetHighestStageEver(eStageMode.Forest, highestForestStage);
        Data.userData.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        play.Step(0.5f);
        SceneObject window = ShellPlay.Windows.GetTopWindow()!;
        play.Touch(Captions.FindVisibleButton(window, ladderName).Object);
        if (expectedLadder == eStageMode.Forest)
            Assert.Contains((highestForestStage + 1).ToNumberFormat(), ShownMessage, StringComparison.Ordinal);
        Captions.FindVisibleButton(window, Captions.Rebirth).Button.Click();
        Assert.Equal(expectedLadder, GameManager.Instance.GetCurrentLadder());
    }

    [Fact]
    public void The_explanations_of_the_ladders_promise_as_many_points_as_a_rebirth_brings_and_better_loot_on_the_later_ones()
    {
        ShellPlay.Windows.Show(play, Kind.RebirthConfirm);
        play.Step(0.5f);
        Sprite[] questionMarks = [.. ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Sprite>().Where(sprite => sprite.SpriteName == "question")];
        int[] pointFactors = [1, 3, 6];
        Assert.Equal(pointFactors.Length, questionMarks.Length);
        for (int ladder = 0; ladder < pointFactors.Length; ladder++)
        {
            play.Touch(questionMarks[ladder].Object);
            string loot = Locale.Text(ladder == 0
                ? "몬스터 처치 시 일반 장비, 재료 아이템을 획득할 수 있습니다."
                : "몬스터 처치 시 일반 장비, 재료 아이템 및 고급 재료 아이템도 획득할 수 있습니다.");
            string points = Phrase.NameAndValue(Util.GetAssetName(eAssetType.RebirthPoint), Phrase.ItemCount($"{pointFactors[ladder]}"));
            Assert.Contains(ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<Label>(), label => label.Text.EndsWith($"{points}\r\n{loot}", StringComparison.Ordinal));
            ShellPlay.Windows.CloseWindow();
            play.Step(0.5f);
        }
    }

    static void SetAsset(eAssetType asset, long amount) => Data.UpdateAsset(asset, amount - Data.GetAssetAmount(asset));
}
