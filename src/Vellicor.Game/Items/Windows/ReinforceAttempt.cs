using System.Collections;

namespace Vellicor.Game;

/// <summary>An attempt at reinforcing that takes some time, during which the player sees its progress.</summary>
/// <param name="ItemOrSocketOwner">The reinforced item, or the item that has the reinforced jewel in its socket.</param>
/// <param name="Item">The item or the socket jewel that is reinforced.</param>
/// <param name="BlessingJewelCount">The number of blessing jewels that the attempt uses up. Each of them raises the chance of success.</param>
public sealed record ReinforceAttempt(ItemInfo ItemOrSocketOwner, ItemInfo Item, int BlessingJewelCount)
{
    /// <summary>The progress, from 0 to 1, at which the materials are taken and the outcome is decided.</summary>
    const float DecisionProgress = 0.7f;

    /// <summary>Called when the player sees the outcome. Other windows show the item's new level only now, so that they don't reveal it too early.</summary>
    public Action? OnOutcomeShown { get; init; }

    eReinforceOutcome outcome = eReinforceOutcome.NotAttempted;

    /// <summary>
    /// Whether the attempt has taken the materials and has succeeded or failed. False before, and also afterwards if the attempt wasn't possible, for example
    /// because materials were missing.
    /// </summary>
    public bool IsDecided => outcome != eReinforceOutcome.NotAttempted;

    public bool HasSucceeded => outcome == eReinforceOutcome.Succeeded;

    /// <summary>Whether the outcome had to be saved on the server at once, but the server couldn't be reached.</summary>
    public bool HasSavingFailed { get; private set; }

    /// <summary>
    /// Whether the attempt has ended without an outcome for the player, because it wasn't possible or the outcome couldn't be saved on the server. Only correct
    /// after <see cref="coRun"/> has ended.
    /// </summary>
    public bool HasEndedEarly => !IsDecided || HasSavingFailed;

    /// <summary>Returns the Korean text that tells the player the outcome.</summary>
    public static string GetOutcomeText(bool succeeded) => succeeded ? "아이템 강화가 성공했습니다." : "아이템 강화가 실패했습니다.";

    /// <summary>
    /// Runs the attempt. Ends early if the attempt isn't possible, for example because materials are missing, or if its outcome can't be saved.
    /// </summary>
    /// <param name="itemThatSetsRules">The item whose quality decides how long the attempt takes. Its quality and its reinforce level decide whether the
    /// outcome is saved at once.</param>
    /// <param name="showProgress">Called in each frame with the progress from 0 to 1.</param>
    public IEnumerator coRun(ItemInfo itemThatSetsRules, Action<float> showProgress)
    {
        float duration = Reinforcing.GetAttemptDuration(itemThatSetsRules);
        float elapsed = 0f;
        while (elapsed < duration)
        {
            yield return null;
            elapsed = Math.Clamp(elapsed + World.Current.FrameTime, 0f, duration);
            float progress = elapsed / duration;
            showProgress(progress);
            bool isDecisionDue = progress >= DecisionProgress && !IsDecided;
            if (!isDecisionDue)
                continue;

            outcome = Reinforcing.TryReinforce(Item, BlessingJewelCount, ItemOrSocketOwner);
            if (!IsDecided)
                yield break;

            UnattendedTime.Instance.RecordActivity();    // counts as a touch, because the player may watch a series of attempts for long
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemReinforce);
            if (!Reinforcing.MustSaveAttemptAtOnce(itemThatSetsRules))
                continue;

            yield return Reinforcing.coSave();
            HasSavingFailed = DataManager.Instance.lastSaveResult == eServerResult.ERROR;
            if (HasSavingFailed)
                yield break;
        }
    }
}
