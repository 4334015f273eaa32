/*
 * Animates one pooled icon of an opened chest. Start takes an icon from the pool, sets its state
 * again and starts a routine that runs the jump, the rest and the flight in turn, while OnFrame
 * turns coins independently. At its end the routine asks the chest to give the content and to
 * remove the icon, which returns it to the pool through ReturnToPool. The chest can also remove
 * the icon earlier.
 */
using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>An icon that jumps out of the treasure chest, lies on the ground for a moment, and flies to its counter.</summary>
public sealed class StageTreasureItemEffect : Component
{
    const float IconSize = 34f, ShadowHeight = 10f;

    /// <summary>Seconds for which the icon lies on the ground.</summary>
    const float RestTime = 1f;

    /// <summary>The distance and the height of the jump in canvas units.</summary>
    const float MinDistance = 23f, MaxDistance = 57f, JumpHeight = 95f;

    /// <summary>The height of the icon during its jump as a ratio of <see cref="JumpHeight"/>. Rises from 0 to 1 and falls back to 0.</summary>
    static readonly Easing getJumpHeightRatio = time => 4f * time * (1f - time);

    Sprite icon = null!;    // assigned by Build
    StageTreasureBox chest = null!;    // assigned by Start
    PoolingObjectInfo pooledObject = null!;
    eAssetType asset;
    float elapsedTurnTime, secondsPerTurn;

    [Template(eGamePrefabType.Effect, nameof(StageTreasureItemEffect))]
    static SceneObject Build()
    {
        const float shadowOpacity = 0.4f, shadowOverlap = 4f;
        // The icon is centred on the root, so its lower edge is at 17. The shadow starts 4 units
        // above that, at 13, and ends at 23.
        var shadowBox = new Rect(-IconSize / 2f, IconSize / 2f - shadowOverlap, IconSize, ShadowHeight);
        var root = new SceneObject(nameof(StageTreasureItemEffect));
        StageTreasureItemEffect effect = root.AddComponent<StageTreasureItemEffect>();
        Kit.Picture(root, shadowBox, Kit.Atlas, "soft").Color = Color.Black.WithOpacity(shadowOpacity);
        effect.icon = Kit.Icon(root, new Rect(0f, 0f, IconSize, IconSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        // With the pivot in the middle, a coin turns around its own centre, and the position of
        // the root is the centre of the icon.
        effect.icon.Pivot = new Vector2(0.5f);
        return root;
    }

    internal static StageTreasureItemEffect Start(StageTreasureBox chest, SceneObject container, Vector2 startPosition, eAssetType asset)
    {
        PoolingObjectInfo pooledObject = PoolingManager.Instance.TakeFromPool(eGamePrefabType.Effect, nameof(StageTreasureItemEffect));
        pooledObject.SetParent(container);
        StageTreasureItemEffect effect = pooledObject.Object.GetRequiredComponent<StageTreasureItemEffect>();
        effect.chest = chest;
        effect.pooledObject = pooledObject;
        effect.asset = asset;
        effect.icon.SpriteName = asset switch
        {
            eAssetType.Gold => "icon_gold1",
            eAssetType.Silver => "icon_silver",
            _ => "icon_gem1",
        };
        // A pooled icon may still have the rotation of a coin. OnFrame never turns jewels, so
        // without this reset a jewel could stay turned.
        effect.icon.Object.LocalRotation = default;
        effect.elapsedTurnTime = 0f;
        // Must be set before the first OnFrame, which divides by it. The random value keeps the
        // coins from turning in step.
        effect.secondsPerTurn = effect.World.VisualRandom.Range(0.4f, 0.6f);
        effect.StartRoutine(effect.coJumpOutAndFlyToCounter(startPosition));
        return effect;
    }

    internal void ReturnToPool() => PoolingManager.Instance.ReturnToPool(pooledObject);

    /// <summary>Rotates coins around their vertical axis.</summary>
    protected override void OnFrame()
    {
        if (asset == eAssetType.Jewel)
            return;
        // The remainder carries the surplus into the next turn. With 0.5 seconds per turn, 0.49 +
        // 0.02 becomes 0.01, which is 7.2 degrees.
        elapsedTurnTime = (elapsedTurnTime + FrameTime) % secondsPerTurn;
        icon.Object.LocalRotation = new Vector3(0f, elapsedTurnTime * 360f / secondsPerTurn, 0f);
    }

    IEnumerator coJumpOutAndFlyToCounter(Vector2 start)
    {
        RandomSource random = World.VisualRandom;
        float angle = random.Range(0f, MathF.Tau);
        var direction = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        Vector2 landing = start + direction * random.Range(MinDistance, MaxDistance);
        float jumpTime = random.Range(0.5f, 1f);
        float flightTime = random.Range(0.8f, 1f);

        yield return coJump(start, landing, jumpTime);
        yield return Wait.Seconds(RestTime);

        AssetCounter? counter = AssetUI.Instance.FindCounter(asset);
        // Without a counter the flight is skipped, but the player still gets the content.
        if (counter is not null)
            yield return coFly(landing, counter.IconObject.GetCanvasBounds().Centre, flightTime);
        // Later icons call this too, but the chest has set its amount to 0 by then, so nothing is
        // given twice.
        chest.GiveContentOnce();    // the first icon that arrives brings everything
        chest.RemoveIcon(this);
    }

    IEnumerator coJump(Vector2 start, Vector2 landing, float jumpTime)
    {
        for (float elapsed = 0f; elapsed < jumpTime; elapsed += FrameTime)
        {
            float progress = elapsed / jumpTime;
            Vector2 pointOnGround = Vector2.Lerp(start, landing, progress);
            // Example: 0.2 seconds into a jump of 0.8 seconds, progress is 0.25, the ratio is 4 *
            // 0.25 * 0.75 = 0.75, and the height is 71.25.
            float height = JumpHeight * getJumpHeightRatio(progress);
            // Y grows downwards on the canvas, so the height is subtracted to move the icon up.
            Object.Position = pointOnGround - new Vector2(0f, height);
            yield return null;
        }
        // The loop ends before it draws progress 1, so this puts the icon exactly on the ground,
        // where the flight starts.
        Object.Position = landing;
    }

    IEnumerator coFly(Vector2 start, Vector2 target, float flightTime)
    {
        for (float elapsed = 0f; elapsed < flightTime; elapsed += FrameTime)
        {
            // The exact target is not set after the loop, because the icon is removed as soon as
            // the flight ends.
            Object.Position = Vector2.Lerp(start, target, Easings.InOut(elapsed / flightTime));
            yield return null;
        }
    }
}
