using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>An icon with a signed amount that moves away from its counter and fades.</summary>
public sealed class AssetUpdateEffect : Component
{
    const float PlayTime = 1f, Way = 20f, BarHeight = 64f;
    static readonly Color gained = Util.ToColor(9, 255, 0), spent = Util.ToColor(210, 210, 210);

    Sprite icon = null!;    // bound by Build
    Label amount = null!;
    Panel panel = null!;
    PoolingObjectInfo poi = null!;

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
        this.amount.Text = $"{(amount > 0 ? '+' : '-')}{amount.ToAbbFormat()}";
        this.amount.Style = this.amount.Style with { Color = amount > 0 ? gained : spent };
        StartRoutine(coShow(pivotPos, delayToShow, sinks: isOnScreen && pivotPos.Y < BarHeight));
    }

    /// <summary>It rises no further then, and nobody who comes back finds it hanging there.</summary>
    protected override void OnDeactivate() => panel.Alpha = 0f;

    /// <summary>Ends it before its time.</summary>
    public void DoStop()
    {
        StopRoutines();
        PoolingManager.Instance.ReturnInPooling(poi);
    }

    /// <summary>Rises; but from the asset bars, which have the screen's edge above them, it sinks.</summary>
    IEnumerator coShow(Vector2 start, float delayToShow, bool sinks)
    {
        panel.Alpha = 0f;
        if (delayToShow > 0f)
            yield return Wait.Seconds(delayToShow);
        for (float sumTime = FrameTime; sumTime < PlayTime; sumTime += FrameTime)
        {
            float share = sumTime / PlayTime, way = Way * Easings.Out(share);
            panel.Alpha = Math.Clamp(1.5f - 1.5f * Easings.InOut(share), 0f, 1f);
            Object.LocalPosition = new Vector3(start.X - 17f, start.Y + (sinks ? BarHeight - Way + way : -Way - way), 0f);
            yield return null;
        }
        AssetUpdateEffectManager.Instance.DoDestroy(this);
        PoolingManager.Instance.ReturnInPooling(poi);
    }
}
