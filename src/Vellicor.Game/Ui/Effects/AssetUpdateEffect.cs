using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>An effect that shows how an asset has changed: an icon with the gained or spent amount, which moves away from the counter and fades out.</summary>
public sealed class AssetUpdateEffect : Component
{
    /// <summary>The duration of the effect in seconds.</summary>
    const float Duration = 1f;

    const float MoveDistance = 20f;

    /// <summary>The height of the asset bars at the upper edge of the screen.</summary>
    const float AssetBarHeight = 64f;

    static readonly Color gainColor = Util.ToColor(9, 255, 0);
    static readonly Color lossColor = Util.ToColor(210, 210, 210);

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Sprite icon = null!;
    Label amountLabel = null!;
    Panel panel = null!;

    PoolingObjectInfo pooledObject = null!;    // Show sets it.

    [Template(eGamePrefabType.UI, nameof(AssetUpdateEffect))]
    static SceneObject Build()
    {
        const float iconSize = 26f, gap = 4f;
        var root = new SceneObject(nameof(AssetUpdateEffect));
        AssetUpdateEffect effect = root.AddComponent<AssetUpdateEffect>();
        effect.panel = root.AddComponent<Panel>();
        effect.icon = Kit.Icon(root, new Rect(0f, 0f, iconSize, iconSize), atlas: null, "");
        effect.amountLabel = Kit.Label(root, new Rect(iconSize + gap, 0f, 0f, iconSize), "", Theme.Amount with { Size = 20f }, fit: TextFit.Overflow);
        return root;
    }

    /// <param name="pooledObject">This effect as an object of the pool, to which it returns at its end.</param>
    /// <param name="isCanvasPosition">Whether the start is a position on the canvas. Otherwise it counts from the corner of the effect's parent.</param>
    internal void Show(PoolingObjectInfo pooledObject, Vector2 start, Atlas? atlas, string sprite, long amount, float delayToShow, bool isCanvasPosition)
    {
        this.pooledObject = pooledObject;
        icon.SetPicture(atlas, sprite);

        bool isGain = amount > 0;
        char sign = isGain ? '+' : '-';
        string amountWithoutSign = amount.ToAbbFormat(toAbs: true);
        amountLabel.Text = $"{sign}{amountWithoutSign}";
        amountLabel.Style = amountLabel.Style with { Color = isGain ? gainColor : lossColor };

        // Effects on an asset bar move down, because the bar is at the upper edge of the screen.
        bool startsOnAssetBar = isCanvasPosition && start.Y < AssetBarHeight;
        StartRoutine(coShow(start, delayToShow, movesDown: startsOnAssetBar));
    }

    /// <summary>
    /// Hides the effect when its screen is deactivated. The deactivation ends the effect's routine, so the effect would otherwise stand still on
    /// the screen after the next activation.
    /// </summary>
    protected override void OnDeactivate() => panel.Alpha = 0f;

    public void EndAtOnce()
    {
        StopRoutines();
        PoolingManager.Instance.ReturnToPool(pooledObject);
    }

    /// <summary>The effect is fully visible for the first third of its movement. Then it fades out evenly.</summary>
    static float GetOpacity(float progress)
    {
        const float opacityWithoutLimit = 1.5f;
        return Math.Clamp(opacityWithoutLimit - opacityWithoutLimit * progress, 0f, 1f);
    }

    IEnumerator coShow(Vector2 start, float delayToShow, bool movesDown)
    {
        const float distanceToLeft = 17f;
        const float firstDistanceWhenMovingDown = AssetBarHeight - MoveDistance;    // just below the asset bar
        const float firstDistanceWhenMovingUp = MoveDistance;
        float firstDistance = movesDown ? firstDistanceWhenMovingDown : firstDistanceWhenMovingUp;
        panel.Alpha = 0f;
        if (delayToShow > 0f)
            yield return Wait.Seconds(delayToShow);
        for (float elapsed = FrameTime; elapsed < Duration; elapsed += FrameTime)
        {
            float progress = elapsed / Duration;
            float distanceFromStart = firstDistance + MoveDistance * Easings.Out(progress);
            float y = movesDown ? start.Y + distanceFromStart : start.Y - distanceFromStart;
            Object.LocalPosition = new Vector3(start.X - distanceToLeft, y, 0f);
            panel.Alpha = GetOpacity(Easings.InOut(progress));
            yield return null;
        }
        AssetUpdateEffectManager.Instance.RemoveEndedEffect(this);
        PoolingManager.Instance.ReturnToPool(pooledObject);
    }
}
