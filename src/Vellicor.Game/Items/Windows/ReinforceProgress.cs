using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The window that shows an attempt at reinforcing, first its progress and then its outcome. The player can cancel the attempt in its first half.
/// </summary>
public sealed class ReinforceProgress : Component, iShow<ReinforceAttempt>, iProgress, iWWWResult
{
    /// <summary>The progress, from 0 to 1, up to which the player can cancel the attempt.</summary>
    const float MaxCancellableProgress = 0.5f;

    /// <summary>Seconds for which the outcome is shown before the window closes automatically.</summary>
    const float OutcomeTime = 1f;

    ProgressBar progressBar = null!;    // assigned by Build
    Label outcomeLabel = null!, chanceLabel = null!;
    KitButton confirmButton = null!, cancelButton = null!;

    public bool IsBusy { get; private set; }

    [Window(eWindowType.ReinforceProgress, PausesBattle = true, HidesAssets = true)]
    public static SceneObject Build()
    {
        WindowSize size = WindowSize.Small with { MinHeight = 0f };    // a low window, so that the item stays visible above it
        return Kit.Window<ReinforceProgress>("", (window, body) => window.Build(body), size, hasClose: false);
    }

    void Build(Body body)
    {
        Rect chanceBox = body.ReserveBox(48f);
        Rect progressBox = body.ReserveBox(36f);
        chanceLabel = Kit.Label(body.Object, chanceBox, "", Theme.Body, TextAlign.Centre);
        progressBar = Kit.ProgressBar(body.Object, progressBox);
        Rect outcomeBox = chanceBox with { Height = progressBox.Bottom - chanceBox.Y };
        outcomeLabel = Kit.Label(body.Object, outcomeBox, "", Theme.Body with { Size = 24f }, TextAlign.Centre, TextFit.Wrap);

        const float marginAboveButton = 8f;
        Rect footer = body.ReserveBox(72f);
        Rect buttonBox = footer with { Y = footer.Y + marginAboveButton };
        cancelButton = Kit.Button(body.Object, buttonBox, "취소", OnClick_Cancel);
        confirmButton = Kit.MainButton(body.Object, buttonBox, "확인", WindowManager.Instance.OnClick_Confirm);
    }

    public void Show(ReinforceAttempt attempt)
    {
        int successPercent = Reinforcing.GetSuccessPercent(attempt.Item, attempt.BlessingJewelCount);
        chanceLabel.Text = Phrase.NameAndValue(Locale.Text("강화 성공 확률"), Phrase.Percent(successPercent));
        ShowEmptyProgressBar();
        StopRoutines();
        StartRoutine(coRunAttempt(attempt));
    }

    public void OnClick_Cancel()
    {
        SoundManager.PlayButtonClick();
        Cancel();
    }

    /// <summary>Called when the server has answered the request of <see cref="SendNews"/>. Does nothing, because the answer doesn't matter.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    IEnumerator coRunAttempt(ReinforceAttempt attempt)
    {
        int levelBefore = attempt.Item.reinforceLevel;
        IsBusy = true;
        ItemInfo itemThatSetsRules = attempt.ItemOrSocketOwner;
        yield return attempt.coRun(itemThatSetsRules, ShowProgress);
        if (attempt.HasEndedEarly)
        {
            Cancel();
            yield break;
        }

        yield return null;    // shows the full progress bar for a frame
        ShowOutcome(Locale.Text(ReinforceAttempt.GetOutcomeText(attempt.HasSucceeded)));
        attempt.OnOutcomeShown?.Invoke();
        SendNews(attempt.Item, levelBefore, attempt.HasSucceeded);
        if (attempt.HasSucceeded)
            Reinforcing.CelebrateSuccess(attempt.Item, levelBefore);
        yield return Wait.Seconds(OutcomeTime);
        this.CloseContainingWindow(eWindowResult.Confirm);
    }

    void ShowProgress(float value)
    {
        progressBar.Value = value;
        cancelButton.IsEnabled = value < MaxCancellableProgress;
    }

    void Cancel()
    {
        IsBusy = false;
        this.CloseContainingWindow(eWindowResult.Cancel);
    }

    void ShowEmptyProgressBar()
    {
        IsBusy = true;
        progressBar.Value = 0f;
        cancelButton.IsEnabled = true;
        SetOutcomeVisible(false);
    }

    void ShowOutcome(string outcome)
    {
        IsBusy = false;
        outcomeLabel.Text = outcome;
        SetOutcomeVisible(true);
    }

    /// <summary>Switches between the outcome with its button, and the progress bar with the button that cancels the attempt.</summary>
    void SetOutcomeVisible(bool isVisible)
    {
        progressBar.Object.SetActive(!isVisible);
        chanceLabel.Object.SetActive(!isVisible);
        cancelButton.Object.SetActive(!isVisible);
        outcomeLabel.Object.SetActive(isVisible);
        confirmButton.Object.SetActive(isVisible);
    }

    /// <summary>Sends the outcome to the server, which shows it to other players as news.</summary>
    void SendNews(ItemInfo item, int levelBefore, bool succeeded)
    {
        var news = new RequestSendEventInfo
        {
            userID = DataManager.GetUserID(),
            eventType = eEventType.Reinforce,
            eventValue = levelBefore,
            eventResult = succeeded ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail,
            itemID = item.itemID,
            itemQuality = item.itemQuality,
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
    }
}
