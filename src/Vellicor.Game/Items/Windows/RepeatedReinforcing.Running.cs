using System.Collections;

namespace Vellicor.Game;

public sealed partial class RepeatedReinforcing
{
    /// <summary>Added to the log when the player has stopped the attempts.</summary>
    const string StoppedText = "연속 강화 중단";

    /// <summary>The routine that makes one attempt after another. Null while no attempts are running.</summary>
    Routine? attemptsRoutine;

    /// <summary>The attempt that is running now, or whose outcome the log hasn't shown yet. Null between attempts.</summary>
    ReinforceAttempt? currentAttempt;

    /// <summary>Whether no further attempt follows the current one, because the player has touched the button again or the attempt wasn't possible.</summary>
    bool isStopping;

    public bool IsRunning => attemptsRoutine?.IsRunning == true;

    /// <summary>Stops the attempts. If the outcome of the current attempt is already decided, the attempts only stop after the log has shown it.</summary>
    void StopAttempts()
    {
        bool isDecided = currentAttempt is { IsDecided: true };
        if (isDecided)
            isStopping = true;
        else
            EndAttemptsWithReason(StoppedText);
    }

    /// <summary>Ends the attempts and adds the reason to the log. If the current attempt has no outcome, the reason takes the place of its line.</summary>
    void EndAttemptsWithReason(string reason)
    {
        string line = Locale.Text(reason);
        if (currentAttempt is null)
            log.AddLine(line);
        else
            log.ReplaceLastLine(line);
        ResetAttempts();
    }

    void ResetAttempts()
    {
        attemptsRoutine?.Stop();
        attemptsRoutine = null;
        currentAttempt = null;
        isStopping = false;
        UpdateWindow();
    }

    IEnumerator coRepeatAttempts()
    {
        log.AddLine(Locale.Text("연속 강화 시작@기록"));
        yield return null;
        while (reinforcedItem.reinforceLevel < goalLevelStepper.Value && !reinforcedItem.IsMaxReinforceLevel())
        {
            UpdateWindow();
            if (!Reinforcing.HasEnoughMaterials(reinforcedItem))
            {
                EndAttemptsWithReason("연속 강화 중단(재료 부족)");
                yield break;
            }

            if (Reinforcing.MustSaveAttemptAtOnce(reinforcedItem))
            {
                var connection = new ConnectionCheck();
                yield return connection.coRequest();
                if (!connection.Succeeded)
                {
                    EndAttemptsWithReason("연속 강화 중단(서버 연결 실패)");
                    yield break;
                }
            }

            yield return coMakeAttempt();
            if (isStopping)
            {
                EndAttemptsWithReason(StoppedText);
                yield break;
            }
        }
        EndAttemptsWithReason("연속 강화 중단(목표 레벨 도달)");
    }

    /// <summary>Makes one attempt. Its line in the log shows the progress, and then the outcome.</summary>
    IEnumerator coMakeAttempt()
    {
        string lineFormat = GetLineFormat();    // written before the attempt, which changes level and chance
        log.AddLine("");
        var newAttempt = new ReinforceAttempt(itemOrSocketOwner, reinforcedItem, BlessingJewelCount: 0);
        currentAttempt = newAttempt;
        yield return newAttempt.coRun(reinforcedItem, progress =>
        {
            string percent = Phrase.Percent((progress * 100f).ToShortFormat(0));
            log.ReplaceLastLine(string.Format(lineFormat, percent));
        });

        bool wasAttemptImpossible = !newAttempt.IsDecided;
        if (wasAttemptImpossible)
        {
            isStopping = true;
            yield break;
        }
        if (newAttempt.HasSavingFailed)
        {
            ResetAttempts();
            this.CloseContainingWindow(eWindowResult.Cancel);
            yield break;
        }

        log.ReplaceLastLine(string.Format(lineFormat, GetOutcomeText(newAttempt.HasSucceeded)));
        if (newAttempt.HasSucceeded)
            SoundManager.Instance.PlaySound("fanfare-short");
        currentAttempt = null;
    }

    /// <summary>The word for success or failure, in green or red.</summary>
    static string GetOutcomeText(bool succeeded)
    {
        const string green = "[00FF00]", red = "[FF3A3A]";
        return succeeded ? $"{green}{Locale.Text("성공 ").Trim()}[-]" : $"{red}{Locale.Text("실패 ").Trim()}[-]";
    }

    /// <summary>
    /// The log's line for the next attempt, with {0} where its progress or outcome will stand. It names the new level and the chance, and how much of the
    /// chance comes from earlier failures.
    /// </summary>
    string GetLineFormat()
    {
        const string placeholderFilledLater = "{0}";
        int newLevel = reinforcedItem.reinforceLevel + 1;
        int successPercent = Reinforcing.GetSuccessPercent(reinforcedItem, blessingJewelCount: 0);
        if (reinforcedItem.failedCount == 0)
            return Locale.Text("[{0}] +{1} 강화 시도: 성공 확률({2}%)", placeholderFilledLater, newLevel, successPercent);

        int percentFromFailures = reinforcedItem.GetBonusPercentFromFailures();
        return Locale.Text("[{0}] +{1} 강화 시도: 성공 확률 - {2}%([FFC200]+{3}%[-])", placeholderFilledLater, newLevel, successPercent, percentFromFailures);
    }
}
