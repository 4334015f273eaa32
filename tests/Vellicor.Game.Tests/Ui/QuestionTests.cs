using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the question whether the player wants to pay a price.</summary>
public class QuestionTests
{
    const int Price = 300;

    /// <summary>A text for the title, the question and the button. These tests don't look at them.</summary>
    const string AnyText = Captions.OK;

    static UserData Player => DataManager.Instance.userData;

    static long Jewels => CountOwned(eAssetType.Jewel);

    static NeedAssetQuestion Question => Window.GetRequiredComponent<NeedAssetQuestion>();

    /// <summary>The player's jewels can change between the question and the answer.</summary>
    [Theory]
    [InlineData(1000, 700, 1)]
    [InlineData(299, 299, 0)]
    public void Two_clicks_on_the_purchase_button_buy_once_or_not_at_all(long jewels, long expectedJewels, int expectedPurchases)
    {
        using var play = new ShellPlay();
        SetJewels(play, Price);
        int purchases = 0;
        Payment.AskToBuy(play, eAssetType.Jewel, Price, AnyText, AnyText, AnyText, giveGoods: () => purchases++);
        SetJewels(play, jewels);
        NeedAssetQuestion question = Question;
        question.OnClick_Purchase();
        question.OnClick_Purchase();
        Assert.Equal((expectedJewels, expectedPurchases), (Jewels, purchases));
        Assert.Equal(expectedPurchases, play.ClosedWindows.Count(window => window == (Kind.NeedAssetQuestion, eWindowResult.Confirm)));
    }

    [Fact]
    public void A_touch_on_the_price_explains_the_asset_in_a_window_over_the_question()
    {
        using var play = new ShellPlay();
        SetJewels(play, Price);
        Payment.AskToBuy(play, eAssetType.Jewel, Price, AnyText, AnyText, AnyText, giveGoods: () => { });
        play.Step(seconds: 1f);
        play.Touch(Question.Object.GetComponentsInChildren<AmountRow>().First().IconObject);

        SceneObject explanation = Window;
        Assert.Contains(Util.GetAssetTooltip(eAssetType.Jewel), explanation.GetVisibleTexts());
        ShellPlay.Windows.OnClick_Confirm();
        Assert.True(ShellPlay.Windows.IsTopWindow(Kind.NeedAssetQuestion));
    }

    /// <summary>A socket is useless without a jewel. The player's only one raises the attack, so it fits weapons alone.</summary>
    [Theory]
    [InlineData(eItemID.Sword,      1)]
    [InlineData(eItemID.PlateArmor, 0)]
    public void The_question_whether_to_buy_a_socket_says_how_many_jewels_fit(eItemID item, int fittingJewels)
    {
        using var play = new ShellPlay();
        Own(eItemID.EpicJewel0, eItemQuality.A);
        ItemDetails.Instance.Show(Own(item, eItemQuality.A));

        ItemDetails.Instance.OnClick_CreateSocket();

        Assert.Contains($"장착 가능한 보유 소켓 보석: {fittingJewels}개", WindowText);
    }

    /// <summary>Some windows pause the battle. It goes on when the last of them closes, whatever was opened over it.</summary>
    [Fact]
    public void The_battle_waits_as_long_as_a_window_that_pauses_it_is_open()
    {
        using var play = new ShellPlay();
        WindowManager windows = ShellPlay.Windows;
        TopAssetUI.Instance.Init();
        Check(isPaused: false, areAssetsShown: false);
        windows.Show(play, Kind.MailBox);
        Check(isPaused: false, areAssetsShown: true);
        windows.Show(play, Kind.SimpleConfirm, AnyText);
        Check(isPaused: true, areAssetsShown: true);
        windows.Show(play, Kind.SimpleOK, AnyText);
        Check(isPaused: true, areAssetsShown: true);
        windows.CloseWindow(Kind.SimpleConfirm, eWindowResult.Confirm);
        Check(isPaused: false, areAssetsShown: true);
        windows.CloseWindow(eWindowResult.Close);
        Check(isPaused: false, areAssetsShown: false);

        void Check(bool isPaused, bool areAssetsShown)
        {
            play.Step(0.1f);
            Assert.Equal((isPaused, areAssetsShown), (GameManager.Instance.IsPause(), TopAssetUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Object.IsActive)));
        }
    }

    /// <summary>The row of a list that has asked may have disappeared when the player answers.</summary>
    [Fact]
    public void A_purchase_is_delivered_although_its_caller_is_gone()
    {
        using var play = new ShellPlay();
        SetJewels(play, Price);
        bool isDelivered = false;
        var caller = new SceneObject("row", World.Current.Root).AddComponent<CallingRow>();
        Payment.AskToBuy(caller, eAssetType.Jewel, Price, AnyText, AnyText, AnyText, giveGoods: () => isDelivered = true);
        caller.Object.Destroy();
        Question.OnClick_Purchase();
        Assert.True(isDelivered);
    }

    sealed class CallingRow : Component, iWindowListener;

    /// <summary>Each purchase pays for a new column of rune slots. The game is killed 0 to 7 frames later.</summary>
    [Fact]
    public void A_killed_game_has_either_saved_both_the_payment_and_the_purchase_or_neither()
    {
        const int runCount = 8;

        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            DataManager.Instance.UpdateAsset(eAssetType.Jewel, Price * runCount - Jewels);
            DataManager.Instance.SaveNow();
            play.StepUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
            int firstColumns = GetColumns();
            long totalValue = Jewels + Price * firstColumns;

            for (int frames = 0; frames < runCount; frames++)
            {
                Payment.AskToBuy(null, eAssetType.Jewel, Price, AnyText, AnyText, AnyText, Player.IncreaseRuneInventoryCol);
                Question.OnClick_Purchase();
                for (int i = 0; i < frames; i++)
                    play.World.Step(play.World.FixedStepTime);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
                Assert.Equal(totalValue, Jewels + Price * GetColumns());
            }

            // At least one purchase must have been saved, or the test would prove nothing.
            Assert.True(GetColumns() > firstColumns);
        }
        finally
        {
            play.Dispose();
        }

        static int GetColumns() => Player.GetExpandedRuneInventoryColCount();
    }

    /// <summary>Neither the text nor a button may lie outside of the window, or on something else.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(22)]
    public void A_question_has_room_for_its_text(int lineCount)
    {
        using var play = new ShellPlay();
        string text = string.Join("\r\n", Enumerable.Repeat("- 글", lineCount));
        ShellPlay.Windows.Show(null, eWindowType.SimpleConfirm, text);
        CheckLayout();
        CloseWindows();
        ShellPlay.Windows.Show(null, eWindowType.NeedAssetQuestion,
            new NeedAssetQuestionInfo("", eAssetType.Jewel, 5, text, Locale.Text("취소"), Locale.Text("확인"), () => { }, isPaidOnDelivery: false));
        CheckLayout();
        IEnumerable<Label> labels = Window.GetComponentsInChildren<Label>();
        Rect message = labels.Single(label => label.Text == text).Object.GetCanvasBounds();
        Assert.All(labels, label => Assert.InRange(label.Object.GetCanvasBounds().Y, 0f, Canvas.Height));
        Assert.All(Window.GetComponentsInChildren<AmountRow>(), row => Assert.True(row.Object.GetCanvasBounds().Y >= message.Bottom));

        void CheckLayout()
        {
            play.Step(1f);
            Assert.Empty(LayoutCheck.FindFaults(play.World));
            Assert.All(Window.GetComponentsInChildren<KitButton>(), button => Assert.Null(play.World.DescribeMiss(button.Object)));
        }
    }

    static void SetJewels(ShellPlay play, long amount) => play.GiveAsset(eAssetType.Jewel, amount - Jewels);
}
