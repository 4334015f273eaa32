namespace Vellicor.Game;

/// <summary>The window of the special market, which shows today's offers. If midnight passes while the window is open, it shows the new ones.</summary>
public sealed class SpecialMarket : Component, iShow, iWindowListener
{
    const int FramesBetweenUpdates = 60;
    const float TimeHeight = 30f, ListHeight = 432f;

    // The method Build sets these fields when it creates the object.
    Label timeLabel = null!;
    ListPanel list = null!;

    /// <summary>The day of the offers in the list, as <see cref="SpecialMarketData.Today"/>.</summary>
    int shownDay;

    static SpecialMarketData Market => DataManager.Instance.userData.specialMarketData;

    [Window(eWindowType.SpecialMarket)]
    public static SceneObject Build() => Kit.Window<SpecialMarket>("특가 세일 마켓", (window, body) =>
    {
        body.TranslatedLabel("* 매일 판매 물품이 변경됩니다.");
        window.timeLabel = Kit.Label(body.Object, body.ReserveBox(TimeHeight), "", Theme.Hint, TextAlign.Centre);
        window.list = body.List(ListHeight);
        window.list.EmptyNote = Locale.Text("구매할 아이템이 없습니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        Market.StartNewDayIfDue();
        shownDay = Market.savedDay;
        IAPManager.Instance.Service.UpdateBalance();
        list.Clear();
        foreach (SpecialMarketInfo offer in Market.GetTodaysOffers())
            SpecialMarketRow.Build(list.Content, list.RowWidth, this, offer);
        list.Reposition();
        UpdateTimeLabel();
    }

    /// <summary>Called when the question before a purchase has closed. A bought offer disappears from the list.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.PurchaseConfirm)
            Show();
    }

    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(FramesBetweenUpdates))
            return;
        UpdateTimeLabel();
        if (shownDay != SpecialMarketData.Today && WindowManager.Instance.IsTopWindow(eWindowType.SpecialMarket))
            Show();
    }

    /// <summary>Shows the time until midnight.</summary>
    void UpdateTimeLabel()
    {
        string nextMidnight = Util.GetStartOfDay(daysFromToday: 1);
        long remainingSeconds = Util.GetDiffSec(nextMidnight, Util.Now());
        var time = Util.SplitDuration(remainingSeconds);
        string timeText;
        if (time.Hours > 0)
            timeText = $"{Locale.Text("{0}시간", time.Hours)} {Locale.Text("{0}분", time.Minutes)}";
        else if (time.Minutes > 0)
            timeText = Locale.Text("{0}분", time.Minutes);
        else
            timeText = Locale.Text("{0}초", time.Seconds);
        timeLabel.Text = Phrase.NameAndValue(Locale.Text("새로 고침 남은 시간"), timeText);
    }
}
