using System.Collections;

namespace Vellicor.Game;

public sealed partial class ContinuityReinforce
{
    const float Decision = 0.7f;

    Routine? running;

    /// <summary>The attempt that is shown has taken its materials.</summary>
    bool isDecided;

    /// <summary>The player has called the run off: that attempt is the last one.</summary>
    bool isStopping;

    public bool IsRunning => running is { IsRunning: true };

    void SetIdle()
    {
        running?.Stop();
        running = null;
        isDecided = isStopping = false;
        UpdateCount();
    }

    /// <summary>Whatever ends the run, the window is idle again after it.</summary>
    IEnumerator coDoReinforce()
    {
        log.Add(Locale.Text("연속 강화 시작@기록"));
        yield return null;
        while (item.reinforceLevel < goal.Value && !item.IsMaxReinforceLevel())
        {
            UpdateCount();
            if (!Reinforcing.IsEnoughMaterial(item))
            {
                log.Add(Locale.Text("연속 강화 중단(재료 부족)"));
                SetIdle();
                yield break;
            }
            if (Reinforcing.NeedToCheckItem(item))
            {
                var connection = new ConnectionCheck();
                yield return connection.coAsk();
                if (!connection.Succeeded)
                {
                    log.Add(Locale.Text("연속 강화 중단(서버 연결 실패)"));
                    SetIdle();
                    yield break;
                }
            }
            yield return coAttempt();
            if (isStopping)
            {
                SetIdle();
                yield break;
            }
        }
        log.Add(Locale.Text("연속 강화 중단(최대 레벨 강화 완료)"));
        SetIdle();
    }

    /// <summary>Materials and outcome change in one step; the line that grows only shows it.</summary>
    IEnumerator coAttempt()
    {
        // The words as they were before the attempt.
        string words = AttemptText();
        float duration = Reinforcing.ProgressTime(item);
        bool? succeeded = null;
        log.Add("");
        for (float time = 0f; time < duration;)
        {
            yield return null;
            time = Math.Clamp(time + FrameTime, 0f, duration);
            log.SetLast(string.Format(words, Phrase.Percent((time / duration * 100f).ToFormat(0))));
            if (time / duration < Decision || succeeded is not null)
                continue;
            succeeded = Reinforcing.Attempt(item, jewels: 0, host);
            if (succeeded is null)
            {
                isStopping = true;
                yield break;
            }
            isDecided = true;
            if (!Reinforcing.NeedToCheckItem(item))
                continue;
            yield return Reinforcing.coSave();
            if (DataManager.Instance.savedDataResult != eServerResult.ERROR)
                continue;
            SetIdle();
            this.CloseWindow(eMessageBoxResult.Cancel);
            yield break;
        }
        string outcome = succeeded == true ? $"[00FF00]{Locale.Text("성공 ").Trim()}[-]" : $"[FF3A3A]{Locale.Text("실패 ").Trim()}[-]";
        log.SetLast(string.Format(words, outcome));
        if (succeeded == true)
            SoundManager.Instance.PlaySound("fanfare-short");
        isDecided = false;
        MissionManager.Instance.Complete(eMissionID.ItemReinforce);
    }

    /// <summary>"[{0}] +8 …: 55%", and what failed attempts have added to the chance.</summary>
    string AttemptText()
    {
        int percent = Reinforcing.SuccessPercent(item, jewels: 0);
        return item.failedCount == 0 ? Locale.Text("[{0}] +{1} 강화 시도: 성공 확률({2}%)", "{0}", item.reinforceLevel + 1, percent)
            : Locale.Text("[{0}] +{1} 강화 시도: 성공 확률 - {2}%([FFC200]+{3}%[-])", "{0}", item.reinforceLevel + 1, percent, item.GetFailedPlusPercentForReinforce());
    }
}
