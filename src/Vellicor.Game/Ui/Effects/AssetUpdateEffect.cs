using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>An effect that shows how an asset has changed: an icon with the gained or spent amount, which moves away from the counter and fades out.</summary>
public sealed class AssetUpdateEffect : Component
{
    /// <summary>The duration of the effect in seconds.</summary>
    const float PlayTime = 1f;

    /// <summary>How far the effect moves.</summary>
    const float Distance = 20f;

    /// <summary>The height of the asset bars at the upper edge of the screen.</summary>
    const float AssetBarHeight = 64f;

    static readonly Color gainColor = Util.ToColor(9, 255, 0);
    static readonly Color lossColor = Util.ToColor(210, 210, 210);

    // Build sets these.
    Sprite icon = null!;
    Label amount = null!;
    Panel panel = null!;

    PoolingObjectInfo poi = null!;    // Show sets it.

    [Template(eGamePrefabType.UI, nameof(AssetUpdateEffect))]
    static SceneObject Build()
    {
        const float size = 26f;
        var root = new SceneObject(nameof(AssetUpdateEffect));
        AssetUpdateEffect effect = root.AddComponent<AssetUpdateEffect>();
        effect.panel = root.AddComponent<Panel>();
        effect.icon = Kit.Icon(root, new Rect(0f, 0f, size, size), atlas: null, "");
        effect.amount = Kit.Label(root, new Rect(size + 4f, 0f, 0f, size), "", Theme.Amount with { Size = 20f }, fit: TextFit.Overflow);
        return root;
    }

    internal void Show(PoolingObjectInfo poi, Vector2 pivotPos, Atlas? atlas, string sprite, long amount, float delayToShow, bool isOnScreen)
    {
        this.poi = poi;
        icon.SetPicture(atlas, sprite);
        bool isGain = amount > 0;
        char sign = isGain ? '+' : '-';
        this.amount.Text = $"{sign}{amount.ToAbbFormat()}";
        this.amount.Style = this.amount.Style with { Color = isGain ? gainColor : lossColor };
        // Above the asset bars there is no room, so effects from there move down.
        bool startsOnAssetBar = isOnScreen && pivotPos.Y < AssetBarHeight;
        StartRoutine(coShow(pivotPos, delayToShow, movesDown: startsOnAssetBar));
    }

    /// <summary>Hides the effect when its screen is deactivated: that ends its routine, and the effect would still be there when the screen comes back.</summary>
    protected override void OnDeactivate() => panel.Alpha = 0f;

    /// <summary>Ends the effect at once.</summary>
    public void DoStop()
    {
        StopRoutines();
        PoolingManager.Instance.ReturnInPooling(poi);
    }

    IEnumerator coShow(Vector2 start, float delayToShow, bool movesDown)
    {
        panel.Alpha = 0f;
        if (delayToShow > 0f)
            yield return Wait.Seconds(delayToShow);
        for (float sumTime = FrameTime; sumTime < PlayTime; sumTime += FrameTime)
        {
            float progress = sumTime / PlayTime;
            float movedDistance = Distance * Easings.Out(progress);
            float offsetY = movesDown ? AssetBarHeight - Distance + movedDistance : -Distance - movedDistance;
            panel.Alpha = Math.Clamp(1.5f - 1.5f * Easings.InOut(progress), 0f, 1f);
            Object.LocalPosition = new Vector3(start.X - 17f, start.Y + offsetY, 0f);
            yield return null;
        }
        AssetUpdateEffectManager.Instance.DoDestroy(this);
        PoolingManager.Instance.ReturnInPooling(poi);
    }
}
