/*
 * Plays the continuous reinforcement as a routine. The window's button starts coDoReinforce, which
 * checks level, material and, where needed, the connection before it hands over to coAttempt, and
 * goes round until the goal is met or something ends it. Stop and the routine talk through attempt
 * and isStopping, and the ways out lead to SetIdle.
 */
using System.Collections;

namespace Vellicor.Game;

public sealed partial class ContinuityReinforce
{
    Routine? running;

    /// <summary>The one that is shown.</summary>
    ReinforceAttempt? attempt;

    /// <summary>The player has called the run off: that attempt is the last one.</summary>
    bool isStopping;

    public bool IsRunning => running is { IsRunning: true };

    /// <summary>
    /// Once Succeeded has a value the result is fixed, so the routine runs on to write it and ends
    /// after that. Between attempts, or before the result is known, the run is cut at once.
    /// </summary>
    void Stop()
    {
        if (attempt is { Succeeded: not null })
            isStopping = true;    // its outcome is still told
        else
            SetIdle();
    }

    void SetIdle()
    {
        running?.Stop();
        // Has to be null before UpdateCount, which reads IsRunning to unlock the goal and change
        // the caption back.
        running = null;
        attempt = null;
        isStopping = false;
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
                yield return connection.coRequest();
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
        log.Add(Locale.Text("연속 강화 중단(목표 레벨 도달)"));
        SetIdle();
    }

    /// <summary>A line that grows shows it.</summary>
    IEnumerator coAttempt()
    {
        // The words as they were before the attempt.
        string words = AttemptText();
        log.Add("");
        ReinforceAttempt played = attempt = new ReinforceAttempt(host, item, BlessingJewelCount: 0);
        // AttemptText leaves a {0} in the words, so one log line is rewritten as the share grows:
        // 0.42 shows as 42 percent.
        yield return played.coPlay(item, share => log.SetLast(string.Format(words, Phrase.Percent((share * 100f).ToFormat(0)))));
        // No outcome at all: isStopping makes coDoReinforce go idle instead of trying again.
        if (played.Succeeded is not { } succeeded)
        {
            isStopping = true;
            yield break;
        }
        if (played.IsUnsaved)
        {
            // Clears attempt before the window closes, so OnClosed finds no outcome to tell.
            SetIdle();
            this.CloseContainingWindow(eMessageBoxResult.Cancel);
            yield break;
        }
        string outcome = succeeded ? $"[00FF00]{Locale.Text("성공 ").Trim()}[-]" : $"[FF3A3A]{Locale.Text("실패 ").Trim()}[-]";
        log.SetLast(string.Format(words, outcome));
        if (succeeded)
            SoundManager.Instance.PlaySound("fanfare-short");
        // From here Stop cuts the run at once, and OnClosed doesn't repeat an outcome that the log
        // already has.
        attempt = null;
    }

    /// <summary>"[{0}] +8 …: 55%", and what failed attempts have added to the chance.</summary>
    string AttemptText()
    {
        // Passing "{0}" as the first argument keeps that placeholder for coAttempt to fill. An
        // item at +7 is announced as +8.
        int percent = Reinforcing.GetSuccessPercent(item, jewels: 0);
        return item.failedCount == 0 ? Locale.Text("[{0}] +{1} 강화 시도: 성공 확률({2}%)", "{0}", item.reinforceLevel + 1, percent)
            : Locale.Text("[{0}] +{1} 강화 시도: 성공 확률 - {2}%([FFC200]+{3}%[-])", "{0}", item.reinforceLevel + 1, percent, item.GetFailedPlusPercentForReinforce());
    }
}
