using System.Collections;

namespace Vellicor.Game;

/// <summary>An attempt at reinforcing that takes its time.</summary>
/// <param name="HostItem">The item that the player looks at.</param>
/// <param name="Item">What is reinforced: the same, or the jewel in its socket.</param>
/// <param name="BlessingJewelCount">Blessing jewels that are added.</param>
public sealed record ReinforceAttempt(ItemInfo HostItem, ItemInfo Item, int BlessingJewelCount)
{
    /// <summary>The share of its time after which it is decided.</summary>
    const float Decision = 0.7f;

    /// <summary>The outcome is shown: what can be seen of the item may follow.</summary>
    public Action? OutcomeShown { get; init; }

    /// <summary>Null until it is decided, and for good when something was missing.</summary>
    public bool? Succeeded { get; private set; }

    /// <summary>The server should have got the outcome at once, but didn't.</summary>
    public bool IsUnsaved { get; private set; }

    /// <summary>A source text.</summary>
    public static string GetOutcomeText(bool succeeded) => succeeded ? "아이템 강화가 성공했습니다." : "아이템 강화가 실패했습니다.";

    /// <summary>Materials and outcome change in one step; what is shown only follows.</summary>
    /// <param name="valued">How precious this is decides how long it takes, and whether it is saved at once.</param>
    /// <param name="show">Gets the share of the time that has passed.</param>
    public IEnumerator coPlay(ItemInfo valued, Action<float> show)
    {
        float duration = Reinforcing.GetProgressTime(valued);
        for (float time = 0f; time < duration;)
        {
            yield return null;
            time = Math.Clamp(time + World.Current.FrameTime, 0f, duration);
            show(time / duration);
            if (time / duration < Decision || Succeeded is not null)
                continue;
            Succeeded = Reinforcing.TryReinforce(Item, BlessingJewelCount, HostItem);
            if (Succeeded is null)
                yield break;
            UnattendedTime.Instance.Update();    // a run may go on for long without a touch
            MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemReinforce);
            if (!Reinforcing.NeedToCheckItem(valued))
                continue;
            yield return Reinforcing.coSave();
            IsUnsaved = DataManager.Instance.savedDataResult == eServerResult.ERROR;
            if (IsUnsaved)
                yield break;
        }
    }
}
