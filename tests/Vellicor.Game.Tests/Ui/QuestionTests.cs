using Vellicor.Testing;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

public class QuestionTests
{
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);

    static NeedAssetQuestion Asked => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<NeedAssetQuestion>();

    [Theory]
    [InlineData(1000, 700, 1)]
    [InlineData(299, 299, 0)]
    public void A_question_charges_and_gives_once_or_not_at_all(long held, long left, int given)
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Jewel, 300 - Jewels);
        int got = 0;
        Payment.AskToBuy(play, eAssetType.Jewel, 300, "확인", "확인", "확인", give: () => got++);
        play.GiveAsset(eAssetType.Jewel, held - Jewels);
        NeedAssetQuestion question = Asked;
        question.OnClick_Purchase();
        question.OnClick_Purchase();
        Assert.Equal((left, given), (Jewels, got));
        Assert.Equal(given, play.ClosedWindows.Count(told => told == (Kind.NeedAssetQuestion, eMessageBoxResult.Confirm)));
    }

    [Fact]
    public void The_asset_of_a_price_is_explained_over_the_question()
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Jewel, 300 - Jewels);
        Payment.AskToBuy(play, eAssetType.Jewel, 300, "확인", "확인", "확인", give: () => { });
        play.Step(seconds: 1f);
        play.Touch(Asked.Object.GetComponentsInChildren<AmountRow>().First().IconObject);
        Assert.Contains(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Label>(), label => label.Text == Util.GetAssetToolTipString(eAssetType.Jewel));
        ShellPlay.Windows.OnClick_Confirm();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(Kind.NeedAssetQuestion));
    }

    /// <summary>The row that asked may be gone when the player answers.</summary>
    [Fact]
    public void What_was_paid_for_is_given_although_nobody_waits_for_it()
    {
        using var play = new ShellPlay();
        play.GiveAsset(eAssetType.Jewel, 300 - Jewels);
        bool given = false;
        var row = new SceneObject("row", World.Current.Root).AddComponent<Row>();
        Payment.AskToBuy(row, eAssetType.Jewel, 300, "확인", "확인", "확인", give: () => given = true);
        row.Object.Destroy();
        Asked.OnClick_Purchase();
        Assert.True(given);
    }

    sealed class Row : Component, iMessageBox;

    [Fact]
    public void A_game_killed_after_the_answer_has_paid_and_got_or_neither()
    {
        const int price = 300, mostFrames = 8;
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            DataManager.Instance.UpdateAsset(eAssetType.Jewel, price * mostFrames - Jewels);
            DataManager.Instance.SaveNow();
            play.StepUntil(() => DataManager.Instance.savedDataResult == eServerResult.OK, seconds: 5f);
            long sum = Jewels + price * Slots;
            int before = Slots;
            for (int frames = 0; frames < mostFrames; frames++)
            {
                Payment.AskToBuy(null, eAssetType.Jewel, price, "확인", "확인", "확인", DataManager.Instance.userData.IncreaseRuneInventoryCol);
                Asked.OnClick_Purchase();
                for (int i = 0; i < frames; i++)
                    play.World.Step(play.World.FixedStepTime);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
                Assert.Equal(sum, Jewels + price * Slots);
            }
            Assert.True(Slots > before);    // some did arrive
        }
        finally
        {
            play.Dispose();
        }
    }

    static int Slots => DataManager.Instance.userData.GetExpandedRuneInventoryColCount();
}
