namespace Vellicor.Game.Tests;

/// <summary>Tests the question whether the player wants to pay a price.</summary>
public sealed class QuestionTests : IDisposable
{
    const int Price = 300;

    /// <summary>A text for the title, the question and the button. These tests don't look at them.</summary>
    const string AnyText = Captions.OK;

    readonly ShellPlay play = new();

    /// <summary>How often the goods were handed over.</summary>
    int purchases;

    public void Dispose() => play.Dispose();

    static long Jewels => CountOwned(eAssetType.Jewel);

    static NeedAssetQuestion Question => Window.GetRequiredComponent<NeedAssetQuestion>();

    [Fact]
    public void Two_clicks_on_the_purchase_button_buy_only_once()
    {
        Own(eAssetType.Jewel, 2 * Price);
        AskToBuy();

        NeedAssetQuestion question = Question;
        question.OnClick_Purchase();
        question.OnClick_Purchase();    // before the window has disappeared

        Assert.Equal(1, purchases);
        Assert.Equal(Price, Jewels);
        Assert.Equal([(eWindowType.NeedAssetQuestion, eWindowResult.Confirm)], play.ClosedWindows);
    }

    [Fact]
    public void A_player_whose_gems_were_spent_while_the_question_was_open_buys_nothing()
    {
        Own(eAssetType.Jewel, Price);
        AskToBuy();

        Own(eAssetType.Jewel, Price - 1);
        Question.OnClick_Purchase();

        Assert.Equal(0, purchases);
        Assert.Equal(Price - 1, Jewels);
    }

    [Theory]
    [InlineData("purchase")]
    [InlineData("cancel")]
    [InlineData("all windows close")]    // as when another battle begins
    [InlineData("somebody else asks")]
    public void The_battle_stands_still_until_the_question_ends_in_whatever_way(string end)
    {
        Own(eAssetType.Jewel, Price);
        AskToBuy();
        bool wasPaused = IsPausedByWindow();

        switch (end)
        {
            case "purchase": Question.OnClick_Purchase(); break;
            case "cancel": WindowManager.Instance.OnClick_Cancel(); break;
            case "all windows close": WindowManager.Instance.CloseAll(); break;
            default:
                AskToBuy(new SceneObject("row", play.World.Root).AddComponent<OfferingRow>());
                WindowManager.Instance.CloseWindow();
                break;
        }

        Assert.True(wasPaused);
        Assert.False(IsPausedByWindow());

        static bool IsPausedByWindow() => GameManager.Instance.IsPausedFor(ePauseReason.Window);
    }

    [Fact]
    public void A_touch_on_the_price_explains_the_asset_in_a_window_over_the_question()
    {
        Own(eAssetType.Jewel, Price);
        AskToBuy();
        Wait(seconds: 1f);

        Touch(Question.Object.GetComponentsInChildren<AmountRow>().First().IconObject);
        string explanation = WindowText;
        Touch(Captions.OK);

        Assert.Contains(Util.GetAssetTooltip(eAssetType.Jewel), explanation);
        Assert.Equal(eWindowType.NeedAssetQuestion, ShownWindow);
    }

    /// <summary>A socket is useless without a jewel. The player's only one raises the attack, so it fits weapons alone.</summary>
    [Theory]
    [InlineData(eItemID.Sword,      1)]
    [InlineData(eItemID.PlateArmor, 0)]
    public void The_question_whether_to_buy_a_socket_says_how_many_jewels_fit(eItemID item, int fittingJewels)
    {
        Own(eItemID.EpicJewel0, eItemQuality.A);
        ItemDetails.Instance.Show(Own(item, eItemQuality.A));

        ItemDetails.Instance.OnClick_CreateSocket();

        Assert.Contains(Locale.Text("장착 가능한 보유 소켓 보석: {0}개", fittingJewels), WindowText);
    }

    /// <summary>The row of a list that has asked may have disappeared when the player answers.</summary>
    [Fact]
    public void The_goods_are_handed_over_although_the_row_that_has_offered_them_is_gone()
    {
        Own(eAssetType.Jewel, Price);
        OfferingRow row = new SceneObject("row", play.World.Root).AddComponent<OfferingRow>();
        AskToBuy(row);

        row.Object.Destroy();
        Question.OnClick_Purchase();

        Assert.Equal(1, purchases);
    }

    sealed class OfferingRow : Component, iWindowListener;

    /// <summary>Each purchase pays for new slots for runes. The game ends without warning at once or some frames later, and finally when it has had time to save.</summary>
    [Fact]
    public void A_killed_game_has_saved_either_both_the_payment_and_the_purchase_or_neither()
    {
        using var player = new PlayerWhoseGameIsKilled(Price);
        bool isPurchaseSaved = false;

        foreach (int frames in (int[])[0, 1, 2, 3, 4, 5, 6, 7, 60])
        {
            (bool isPaymentSaved, isPurchaseSaved) = player.BuySlotsAndStartAgain(frames);
            Assert.Equal(isPaymentSaved, isPurchaseSaved);
        }

        Assert.True(isPurchaseSaved);    // in the last attempt
    }

    /// <summary>Neither the text nor a button may lie outside of the window, or on something else.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(22)]
    public void A_question_has_room_for_its_text_however_many_lines_it_has(int lines)
    {
        OpenWindow(eWindowType.SimpleConfirm, CreateText(lines));

        AssertAllIsVisible();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(22)]
    public void A_question_about_a_price_has_room_for_its_text_above_the_price(int lines)
    {
        string text = CreateText(lines);

        OpenWindow(eWindowType.NeedAssetQuestion, new NeedAssetQuestionInfo("", eAssetType.Jewel, Price, text, "No", "Yes", () => { }, isPaidOnDelivery: false));

        AssertAllIsVisible();
        Rect textBox = Window.GetComponentsInChildren<Label>().Single(label => label.Text == text).Object.GetCanvasBounds();
        Assert.All(Window.GetComponentsInChildren<AmountRow>(), price => Assert.True(price.Object.GetCanvasBounds().Y >= textBox.Bottom));
    }

    /// <summary>Asks the player whether he wants to buy something for the <see cref="Price"/>.</summary>
    void AskToBuy(iWindowListener? caller = null) =>
        Payment.AskToBuy(caller ?? play, eAssetType.Jewel, Price, AnyText, AnyText, AnyText, giveGoods: () => purchases++);

    static string CreateText(int lines) => string.Join("\r\n", Enumerable.Repeat("- text", lines));

    void AssertAllIsVisible()
    {
        Wait(seconds: 1f);
        Assert.Empty(LayoutCheck.FindFaults(play.World));
        Assert.All(Window.GetComponentsInChildren<Label>(), label => Assert.InRange(label.Object.GetCanvasBounds().Y, 0f, Canvas.Height));
        Assert.All(Window.GetComponentsInChildren<KitButton>(), button => Assert.Null(play.World.DescribeMiss(button.Object)));
    }

    /// <summary>A player with gems for many purchases, whose game ends again and again without warning.</summary>
    sealed class PlayerWhoseGameIsKilled : IDisposable
    {
        readonly int price;
        Headless play = Headless.NewGame(seed: 5);

        public PlayerWhoseGameIsKilled(int price)
        {
            this.price = price;
            play.TouchToStart();
            Own(eAssetType.Jewel, 20 * price);
            DataManager.Instance.SaveNow();
            WaitUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);
        }

        static int SlotColumns => DataManager.Instance.userData.GetExpandedRuneInventoryColCount();

        public void Dispose() => play.Dispose();

        /// <summary>Buys slots for runes, kills the game some frames later, and starts it again.</summary>
        /// <returns>What the player has lost and got then.</returns>
        public (bool HasPaid, bool HasSlots) BuySlotsAndStartAgain(int frames)
        {
            long previousJewels = Jewels;
            int previousColumns = SlotColumns;
            Payment.AskToBuy(null, eAssetType.Jewel, price, AnyText, AnyText, AnyText, DataManager.Instance.userData.IncreaseRuneInventoryCol);
            Question.OnClick_Purchase();
            for (int i = 0; i < frames; i++)
                play.World.Step(play.World.FixedStepTime);

            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
            return (Jewels == previousJewels - price, SlotColumns == previousColumns + 1);
        }
    }
}
