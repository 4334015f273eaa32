/*
 * Shows an asset's icon beside its abbreviated amount. Build writes 0 first; afterwards each call
 * of Show stops the running roll, then either writes the new amount at once or lets coRoll
 * approach it frame by frame. Both ways go through Write, which remembers the number that the next
 * roll starts from.
 */
using System.Collections;

namespace Vellicor.Game;

/// <summary>Shows how much of an asset the player has; the number rolls to its new value.</summary>
public sealed class AssetCounter : Component
{
    public const float Height = 40f;
    const float RollTime = 0.5f, IconSize = 40f;

    Sprite icon = null!;    // bound by Build
    Label label = null!;
    Routine? rolling;
    /// <summary>
    /// Also updated during a roll, so an interrupted roll continues from the number on the label.
    /// </summary>
    long shown;

    public eAssetType Asset { get; private set; }

    /// <summary>Where gained assets fly to.</summary>
    public SceneObject IconObject => icon.Object;

    public void Show(long amount, bool roll)
    {
        rolling?.Stop();
        if (roll && Object.IsActive)
            rolling = Run(coRoll(shown, amount));
        else
            Write(amount);
    }

    internal static AssetCounter Build(SceneObject parent, Rect box, eAssetType asset)
    {
        Panel panel = Kit.Panel(parent, asset.ToString(), box with { Height = Height });
        AssetCounter counter = panel.Object.Add<AssetCounter>();
        bool isNarrow = box.Width < 130f;
        float size = isNarrow ? 34f : IconSize;
        Kit.Plate(panel.Object, new Rect(0f, 0f, box.Width, Height), "counter");
        // With a width of 120, the icon size is 34 and the text spans 30 to 108.
        counter.label = Kit.Raw(panel.Object, new Rect(size - 4f, 0f, box.Width - size - 8f, Height - 2f), "", Look.Amount with { Size = isNarrow ? 20f : 22f }, TextAlign.Right);
        counter.icon = Kit.Icon(panel.Object, new Rect(-1f, (Height - size) / 2f, size, size), Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        counter.Asset = asset;
        counter.Write(0);
        return counter;
    }

    IEnumerator coRoll(long from, long to)
    {
        for (float time = FrameTime; time < RollTime; time += FrameTime)
        {
            // Halfway along the curve, a roll from 100 to 200 shows 150.
            Write(from + (long)((to - from) * (double)Curves.Out(time / RollTime)));
            yield return null;
        }
        // The loop stops short of RollTime, so the exact amount is written here.
        Write(to);
    }

    void Write(long amount)
    {
        // The length check lets Build's first 0 through, because shown is already 0 then.
        if (amount == shown && label.Text.Length > 0)
            return;
        shown = amount;
        label.Text = amount.ToAbbFormat();
    }
}

public static partial class Kit
{
    public static AssetCounter Counter(SceneObject parent, Rect box, eAssetType asset) => AssetCounter.Build(parent, box, asset);
}
