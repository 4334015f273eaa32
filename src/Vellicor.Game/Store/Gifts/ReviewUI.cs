namespace Vellicor.Game;

/// <summary>Asks a player who has done the beginner's missions for a review; only where there is a page for it. An answer gives some days of rest.</summary>
public sealed class ReviewUI : Notice<ReviewUI>, iMessageBox
{
    const string DateKey = "ReviewDate";

    /// <summary>Seconds of play after the beginner's missions until a card that is due comes.</summary>
    const float SHOW_TIME = 300f;

    /// <summary>Days after a review, and after any other answer.</summary>
    const int LongRest = 4, ShortRest = 2;

    float sumTimeForPopup;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    public void Show()
    {
        Card.Title = Locale.Text("게임은 재밌게 하고 계신가요?");
        Appear();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.Review)
            World.Settings.SetText(DateKey, Util.GetAddDayTime(result == eMessageBoxResult.Confirm ? LongRest : ShortRest));
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || GameManager.Instance.IsPause() || IsShow() || SystemUtil.Instance.IsPowerSavingMode()
            || !MissionManager.Instance.CompletedAllMission())
            return;
        sumTimeForPopup += World.DeltaTime;
        if (sumTimeForPopup < SHOW_TIME)
            return;
        sumTimeForPopup = 0f;
        if (WebPages.Has(eWebPage.Store) && IsDue())
            Show();
    }

    /// <summary>A whole day after the rest has ended.</summary>
    bool IsDue()
    {
        string date = SavePart.Time(World.Settings.GetText(DateKey));
        StoredTimes.LimitWait(ref date, LongRest);
        return date.Length == 0 || Util.GetDiffDay(date) > 0;
    }

    public override void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        Hide();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.Review);
    }
}
