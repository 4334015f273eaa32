using System.Collections;

namespace Vellicor.Game;

/// <summary>Plays one attempt whose success isn't sure. Up to its half it can still be called off.</summary>
public sealed class ReinforceProgress : Component, iShow<ReinforceAttempt>, iProgress, iWWWResult
{
    /// <summary>Up to this share of the bar the attempt can be called off.</summary>
    const float LastChance = 0.5f;

    /// <summary>Seconds in which the outcome can be read. Then the window makes room for the next attempt by itself.</summary>
    const float ReadTime = 1f;

    ProgressBar progress = null!;    // bound by Build
    Label result = null!, info = null!;
    KitButton button = null!, buttonCancel = null!;

    public bool IsBusy { get; private set; }

    [Window(eMessageBoxType.ReinforceProgress, Pauses = true, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<ReinforceProgress>("", (window, body) =>
    {
        Rect chance = body.TakeHeight(48f), bar = body.TakeHeight(36f);
        window.info = Kit.Label(body.Object, chance, "", Theme.Body, TextAlign.Centre);
        window.progress = Kit.ProgressBar(body.Object, bar);
        window.result = Kit.Label(body.Object, chance with { Height = bar.Bottom - chance.Y }, "", Theme.Body with { Size = 24f }, TextAlign.Centre, TextFit.Wrap);
        Rect footer = body.TakeHeight(72f);
        window.buttonCancel = Kit.Button(body.Object, footer with { Y = footer.Y + 8f }, "취소", window.OnClick_Cancel);
        window.button = Kit.MainButton(body.Object, footer with { Y = footer.Y + 8f }, "확인", MessageBoxManager.Instance.OnClick_Confirm);
    }, WindowSize.Small with { MinHeight = 0f }, hasClose: false);    // the item stays in view above it

    public void Show(ReinforceAttempt attempt)
    {
        info.Text = Phrase.NameAndValue(Locale.Text("강화 성공 확률"), Phrase.Percent(Reinforcing.GetSuccessPercent(attempt.Item, attempt.BlessingJewelCount)));
        ShowEnd(isEnd: false);
        StopRoutines();
        StartRoutine(coUpdateProgress(attempt));
    }

    public void OnClick_Cancel()
    {
        SoundManager.PlayButtonClick();
        Close();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    IEnumerator coUpdateProgress(ReinforceAttempt attempt)
    {
        int level = attempt.Item.reinforceLevel;
        IsBusy = true;
        yield return attempt.coPlay(attempt.HostItem, ShowShare);
        if (attempt.Succeeded is not { } succeeded || attempt.IsUnsaved)
        {
            Close();
            yield break;
        }
        yield return null;
        ShowEnd(isEnd: true);
        result.Text = Locale.Text(ReinforceAttempt.GetOutcomeText(succeeded));
        attempt.OutcomeShown?.Invoke();
        Report(attempt.Item, level, succeeded);
        if (succeeded)
            Reinforcing.Celebrate(attempt.Item, level);
        yield return Wait.Seconds(ReadTime);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    void ShowShare(float share)
    {
        progress.Value = share;
        buttonCancel.IsEnabled = share < LastChance;
    }

    void Close()
    {
        IsBusy = false;
        this.CloseContainingWindow(eMessageBoxResult.Cancel);
    }

    void ShowEnd(bool isEnd)
    {
        IsBusy = !isEnd;
        progress.Value = 0f;
        buttonCancel.IsEnabled = true;
        foreach (Component part in (ReadOnlySpan<Component>)[progress, info, buttonCancel])
            part.Object.SetActive(!isEnd);
        foreach (Component part in (ReadOnlySpan<Component>)[result, button])
            part.Object.SetActive(isEnd);
    }

    void Report(ItemInfo item, int level, bool succeeded) => WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, new RequestSendEventInfo
    {
        userID = DataManager.GetUserID(),
        eventType = eEventType.Reinforce,
        eventValue = level,
        eventResult = succeeded ? eEventResult.ReinforceSuccess : eEventResult.ReinforceFail,
        itemID = item.itemID,
        itemQuality = item.itemQuality,
    }.ToJson());
}
