using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>An icon that jumps out of the chest, rests, and flies to its counter.</summary>
public sealed class StageTreasureItemEffect : Component
{
    const float IconSize = 34f, ShadowHeight = 10f, Rest = 1f;

    /// <summary>Canvas units of the jump: how far to the sides, and how high.</summary>
    const float MinWay = 23f, MaxWay = 57f, JumpHeight = 95f;

    static readonly Easing height = time => 4f * time * (1f - time);

    Sprite icon = null!;    // bound by Build
    StageTreasureBox parent = null!;    // bound by Start
    PoolingObjectInfo poi = null!;
    eAssetType asset;
    float sumTime, rotationTime;

    [Template(eGamePrefabType.Effect, nameof(StageTreasureItemEffect))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(StageTreasureItemEffect));
        StageTreasureItemEffect effect = root.AddComponent<StageTreasureItemEffect>();
        Kit.Picture(root, new Rect(-IconSize / 2f, IconSize / 2f - 4f, IconSize, ShadowHeight), Kit.Atlas, "soft").Color = Color.Black.WithOpacity(0.4f);
        effect.icon = Kit.Icon(root, new Rect(0f, 0f, IconSize, IconSize), Util.GetAtlas(eAtlasType.UIIcon), "");
        effect.icon.Pivot = new Vector2(0.5f);
        return root;
    }

    internal static StageTreasureItemEffect Start(StageTreasureBox parent, SceneObject container, Vector2 place, eAssetType asset)
    {
        PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.Effect, nameof(StageTreasureItemEffect));
        poi.SetParent(container);
        StageTreasureItemEffect effect = poi.go.GetRequiredComponent<StageTreasureItemEffect>();
        (effect.parent, effect.poi, effect.asset) = (parent, poi, asset);
        effect.icon.SpriteName = asset switch { eAssetType.Gold => "icon_gold1", eAssetType.Silver => "icon_silver", _ => "icon_gem1" };
        effect.icon.Object.LocalRotation = default;
        (effect.sumTime, effect.rotationTime) = (0f, effect.World.VisualRandom.Range(0.4f, 0.6f));
        effect.StartRoutine(effect.coOpenAni(place));
        return effect;
    }

    internal void ReturnToPool() => PoolingManager.Instance.ReturnInPooling(poi);

    /// <summary>Coins spin.</summary>
    protected override void OnFrame()
    {
        if (asset == eAssetType.Jewel)
            return;
        sumTime = (sumTime + FrameTime) % rotationTime;
        icon.Object.LocalRotation = new Vector3(0f, sumTime * 360f / rotationTime, 0f);
    }

    IEnumerator coOpenAni(Vector2 start)
    {
        RandomSource looks = World.VisualRandom;
        (float sin, float cos) = MathF.SinCos(looks.Range(0f, MathF.Tau));
        Vector2 landing = start + new Vector2(cos, sin) * looks.Range(MinWay, MaxWay);
        float jumpTime = looks.Range(0.5f, 1f), flightTime = looks.Range(0.8f, 1f);
        for (float time = 0f; time < jumpTime; time += FrameTime)
        {
            Object.Position = Vector2.Lerp(start, landing, time / jumpTime) - new Vector2(0f, JumpHeight * height(time / jumpTime));
            yield return null;
        }
        Object.Position = landing;
        yield return Wait.Seconds(Rest);
        Vector3 counter = AssetUI.Instance.GetAssetWorldPos(asset);
        var goal = new Vector2(counter.X, counter.Y);
        for (float time = 0f; goal != default && time < flightTime; time += FrameTime)
        {
            Object.Position = Vector2.Lerp(landing, goal, Easings.InOut(time / flightTime));
            yield return null;
        }
        parent.DoGetReward();
        parent.RemoveEffect(this);
    }
}
