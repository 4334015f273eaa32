using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The cell as a counter: it says how many of an item the player has, and what is new comes flying into it.</summary>
public sealed partial class ItemSlot
{
    /// <summary>The number rolls so long, with a new text so often.</summary>
    const float RollTime = 0.4f, DigitTime = 0.05f;

    const float FlightTime = 0.3f, LandTime = 0.15f, SparkleTime = 0.5f;

    Sprite? flying;
    Routine? rolling, flight;
    ItemInfo[] counted = [];
    bool countsStock, wasHidden;
    int seen;

    int OwnedCount => counted.Sum(item => iItemContainer.GetContainer(item).GetItemCount(item));

    /// <summary>From now on the number follows what the player has.</summary>
    /// <param name="others">Counted with it.</param>
    public void ShowOwnedCount(ItemInfo item, params ItemInfo[] others)
    {
        if (countsStock && itemInfo is { } shown && shown.itemID == item.itemID && shown.itemQuality == item.itemQuality)
            return;
        counted = [item, .. others];
        item.SetItemCount(OwnedCount);
        SetItem(item);
        (countsStock, seen) = (true, Ownership.ItemVersion);
    }

    /// <summary>The item's picture flies here from where it was made or bought. While one is under way, others do without.</summary>
    public void PlayArrival(SceneObject from)
    {
        if (itemInfo is not null && flight is not { IsRunning: true } && GameManager.Instance.hasScreen
            && GameOption.GetOptionValue(eOptionType.GameGraphics) != 0)
            flight = StartRoutine(coPlayArrival(from.GetCanvasBounds().Centre));
    }

    /// <summary>For an item that has just become better.</summary>
    public void Sparkle() => UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, cell.Icon, SparkleTime);

    protected override void OnFrame()
    {
        if (!countsStock || seen == Ownership.ItemVersion && !wasHidden)
            return;
        seen = Ownership.ItemVersion;
        ItemInfo item = itemInfo!;
        int before = item.count, now = OwnedCount;
        item.SetItemCount(now);
        if (wasHidden)
            cell.Count = now.ToNumberFormat();
        else if (now != before)
        {
            rolling?.Stop();
            rolling = StartRoutine(coRoll(before, now));
        }
        wasHidden = false;
    }

    protected override void OnDeactivate()
    {
        wasHidden = true;
        if (flying.Exists())
            flying!.Object.SetActive(false);
    }

    IEnumerator coRoll(int before, int now)
    {
        float nextDigit = 0f;
        for (float time = 0f; time < RollTime; time += FrameTime)
        {
            if (time >= nextDigit)
            {
                cell.Count = (before + (int)((now - before) * Easings.Out(time / RollTime))).ToNumberFormat();
                nextDigit += DigitTime;
            }
            yield return null;
        }
        cell.Count = now.ToNumberFormat();
    }

    IEnumerator coPlayArrival(Vector2 start)
    {
        flying ??= Kit.Icon(Object.Parent!, default, atlas: null, "");
        flying.SetPicture(itemInfo!.GetAtlas(), itemInfo.GetSprite());
        (flying.Size, flying.Pivot) = (cell.Icon.Size, new Vector2(0.5f));
        flying.Object.SetAsLastChild();
        flying.Object.SetActive(true);
        for (float time = 0f; time < FlightTime + LandTime; time += FrameTime)
        {
            float way = Math.Min(time / FlightTime, 1f), landed = Math.Max(time - FlightTime, 0f) / LandTime;
            flying.Object.Position = Vector2.Lerp(start, cell.Icon.Object.GetCanvasBounds().Centre, Easings.Out(way));
            flying.Object.LocalScale = new Vector3(1f + 0.4f * landed, 1f + 0.4f * landed, 1f);
            flying.Color = Color.White.WithOpacity(1f - landed);
            yield return null;
        }
        flying.Object.SetActive(false);
    }
}
