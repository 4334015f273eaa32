namespace Vellicor.Game;

/// <summary>
/// The notice that asks the player for a review, and leads to the window <see cref="Review"/>. It only appears if there is a web page for reviews and the
/// player has finished the beginner's missions. After an answer it stays away for some days.
/// </summary>
public sealed class ReviewNotice : Notice<ReviewNotice>, iWindowListener
{
    const string DateKey = "ReviewDate";

    /// <summary>Seconds that the player has to play before the notice appears.</summary>
    const float PlayTimeBeforeNotice = 300f;

    /// <summary>Days for which the notice stays away after the player has written a review.</summary>
    const int DaysAfterReview = 4;

    /// <summary>Days for which the notice stays away after the player has refused.</summary>
    const int DaysAfterRefusal = 2;

    /// <summary>Seconds that the player has played since the game last checked whether to ask him for a review.</summary>
    float playedSeconds;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    public void Show()
    {
        Card.Title = Locale.Text("게임은 재밌게 하고 계신가요?");
        Appear();
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.Review)
            return;
        int days = result == eWindowResult.Confirm ? DaysAfterReview : DaysAfterRefusal;
        World.Settings.SetText(DateKey, Util.GetAddDayTime(days));
    }

    protected override void OnFixedStep()
    {
        if (!IsPlaying() || IsShown() || !MissionManager.Instance.AreAllMissionsDone())
            return;
        playedSeconds += World.DeltaTime;
        if (playedSeconds < PlayTimeBeforeNotice)
            return;
        playedSeconds = 0f;
        if (WebPages.Has(eWebPage.Store) && IsDue())
            Show();
    }

    static bool IsPlaying() => GameManager.HasGameBegun && !GameManager.Instance.IsPause() && !PowerSavingManager.Instance.IsPowerSavingMode();

    /// <summary>Whether the player may be asked for a review. After an answer, he isn't asked again for some days.</summary>
    bool IsDue()
    {
        string date = SavePart.GetValidTime(World.Settings.GetText(DateKey));
        StoredTimes.LimitWaitUntil(ref date, DaysAfterReview);
        return date.Length == 0 || Util.GetDiffDay(date) > 0;
    }

    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        Hide();
        WindowManager.Instance.Show(this, eWindowType.Review);
    }
}
