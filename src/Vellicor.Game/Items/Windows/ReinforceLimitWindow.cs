using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The window that raises the player's limit for reinforce levels. This costs nothing, but the items of quality S that the party wears must have enough
/// reinforce levels in all.
/// </summary>
public sealed class ReinforceLimitWindow : Component, iShow
{
    /// <summary>Seconds for which a progress bar is shown, before the window shows the new limit for reinforce levels.</summary>
    const float ProgressTime = 2f;

    Label messageLabel = null!;    // assigned by Build
    ProgressBar progressBar = null!;
    KitButton confirmButton = null!;

    [Window(eWindowType.ReinforceLimit)]
    public static SceneObject Build() => Kit.Window<ReinforceLimitWindow>("최대 아이템 강화 한계 레벨", (window, body) =>
    {
        const float progressBarHeight = 36f;
        Rect box = body.ReserveBox(300f);
        window.messageLabel = Kit.Label(body.Object, box, "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.progressBar = Kit.ProgressBar(body.Object, new Rect(box.X, box.Centre.Y - progressBarHeight / 2f, box.Width, progressBarHeight));
        window.confirmButton = body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    }, WindowSize.Small with { Width = 648f });

    /// <summary>
    /// A line that says which items count towards a higher limit: only those of quality S that are worn by the heroes who fight on the stages.
    /// </summary>
    static string NoteOnCountedItems => $"* {Locale.Text("스테이지 배치 중인 영웅들의 S급 장비 아이템 강화 레벨 합계만 적용됩니다.")}";

    /// <summary>
    /// Raises the player's limit for reinforce levels as soon as the window opens, without a question. If the limit can't be raised, the window says why.
    /// </summary>
    public void Show() => RaiseLimitOrExplainRefusal();

    void RaiseLimitOrExplainRefusal()
    {
        bool canRaiseLimit = DataManager.Instance.userData.IsReinforceLimitDue;
        if (canRaiseLimit)
            RaiseLimit();
        else
            ExplainRefusal();
    }

    void ExplainRefusal()
    {
        string refusal = Locale.Text("최대 아이템 강화 한계 레벨을 업그레이드 할 수 없습니다.");
        ShowText($"{refusal}\r\n\r\n{LimitNote.GetTotalsText()}\r\n\r\n{NoteOnCountedItems}");
    }

    /// <summary>
    /// Raises the level up to which the player can reinforce items. The new limit is valid at once, but the window first shows a progress bar.
    /// </summary>
    void RaiseLimit()
    {
        UserData player = DataManager.Instance.userData;
        int limitBefore = player.GetReinforceLimitLevel();
        player.IncreaseLimitReinforceLevel();
        InventoryUI.Instance.UpdateEverythingThatShowsItems();    // items at the old limit can be reinforced again

        string success = Locale.Text("최대 아이템 강화 한계 레벨이 업그레이드되었습니다.");
        string change = Phrase.NameAndValue(Locale.Text("최대 아이템 강화 한계 레벨"), $"{limitBefore} → {player.GetReinforceLimitLevel()}");
        StopRoutines();
        StartRoutine(coFillProgressBarAndShowText($"{success}\r\n\r\n- {change}\r\n\r\n{NoteOnCountedItems}"));
    }

    IEnumerator coFillProgressBarAndShowText(string finalText)
    {
        SetTextVisible(false);
        for (float elapsed = 0f; elapsed < ProgressTime; elapsed += FrameTime)
        {
            progressBar.Value = elapsed / ProgressTime;
            yield return null;
        }
        ShowText(finalText);
    }

    void ShowText(string text)
    {
        messageLabel.Text = text;
        messageLabel.Align = MessageText.HasList(text) ? TextAlign.Left : TextAlign.Centre;
        SetTextVisible(true);
    }

    /// <summary>Shows either the progress bar, or the text about the limit together with the button that closes the window.</summary>
    void SetTextVisible(bool isVisible)
    {
        progressBar.Object.SetActive(!isVisible);
        messageLabel.Object.SetActive(isVisible);
        confirmButton.Object.SetActive(isVisible);
    }
}
