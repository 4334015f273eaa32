/*
 * Raises the limit on reinforcement levels when the player's record says that this is due, and
 * reports the result. Build creates the controls, which Show needs. Show either explains at once
 * why the limit stays, or raises it first and only then starts a routine that runs a progress bar
 * before the success text. The bar is therefore pure display: the new limit already applies while
 * it fills.
 */
using System.Collections;

namespace Vellicor.Game;

/// <summary>Raises the level up to which the player's items can be reinforced, once the placed heroes wear enough.</summary>
public sealed class UpgradeLimitReinforceLevel : Component, iShow
{
    const float ProgressTime = 2f;

    Label info = null!;    // bound by Build
    ProgressBar progress = null!;
    KitButton ok = null!;

    [Window(eMessageBoxType.UpgradeLimitReinforceLevel)]
    public static SceneObject Build() => Kit.Window<UpgradeLimitReinforceLevel>("최대 아이템 강화 한계 레벨", (window, body) =>
    {
        Rect box = body.TakeHeight(300f);
        window.info = Kit.Label(body.Object, box, "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        // Half of the height of 36 is subtracted, so the bar is centred in the box that the text
        // also uses. SetShow makes only one of them visible.
        window.progress = Kit.ProgressBar(body.Object, new Rect(box.X, box.Centre.Y - 18f, box.Width, 36f));
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm, button => window.ok = button);
    }, WindowSize.Small with { Width = 648f });

    public void Show()
    {
        UserData player = DataManager.Instance.userData;
        string note = $"* {Locale.Text("스테이지 배치 중인 영웅들의 S급 장비 아이템 강화 레벨 합계만 적용됩니다.")}";
        if (!player.IsReinforceLimitDue)
        {
            ShowText($"{Locale.Text("최대 아이템 강화 한계 레벨을 업그레이드 할 수 없습니다.")}\r\n\r\n{LimitNote.GetTotalsText()}\r\n\r\n{note}");
            return;
        }
        // Must be read before the increase, because the message shows the old and the new level.
        int before = player.GetReinforceLimitLevel();
        player.IncreaseLimitReinforceLevel();
        InventoryUI.Instance.UpdateItemInfo();    // pieces that stood at the limit can rise
        // Ends a routine of an earlier Show, which would otherwise move the same bar and overwrite
        // the text.
        StopRoutines();
        StartRoutine(coProcess($"{Locale.Text("최대 아이템 강화 한계 레벨이 업그레이드 되었습니다.")}\r\n\r\n"
            + $"- {Phrase.NameAndValue(Locale.Text("최대 아이템 강화 한계 레벨"), $"{before} → {player.GetReinforceLimitLevel()}")}\r\n\r\n{note}"));
    }

    IEnumerator coProcess(string success)
    {
        SetShow(isDone: false);
        // After 0.5 of the 2 seconds the bar stands at 0.25. The loop ends before a value of 1 is
        // set, and ShowText then hides the bar.
        for (float time = 0f; time < ProgressTime; time += FrameTime)
        {
            progress.Value = time / ProgressTime;
            yield return null;
        }
        ShowText(success);
    }

    void ShowText(string text)
    {
        (info.Text, info.Align) = (text, MessageText.HasList(text) ? TextAlign.Left : TextAlign.Centre);
        SetShow(isDone: true);
    }

    /// <summary>
    /// The button is hidden along with the text until the progress is over.
    /// </summary>
    void SetShow(bool isDone)
    {
        progress.Object.SetActive(!isDone);
        info.Object.SetActive(isDone);
        ok.Object.SetActive(isDone);
    }
}
