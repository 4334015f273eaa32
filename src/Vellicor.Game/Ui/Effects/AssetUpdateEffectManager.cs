using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows gained and spent amounts as effects beside their counters. With low graphics settings, and in the power saving mode, there are no such effects.
/// </summary>
public sealed class AssetUpdateEffectManager : SingletonComponent<AssetUpdateEffectManager>
{
    readonly List<AssetUpdateEffect> runningEffects = [];

    static SceneObject Build() => new(nameof(AssetUpdateEffectManager), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 1 };

    /// <param name="start">The position from which the effect starts, in units of the container.</param>
    /// <param name="amount">The amount that was added. It is negative for a loss.</param>
    /// <param name="delayToShow">Seconds until the effect starts.</param>
    /// <param name="container">The object to which the effect belongs; null for the canvas.</param>
    public void Show(Vector2 start, eAssetType assetType, long amount, float delayToShow, SceneObject? container) =>
        Show(start, Util.GetAssetAtlas(assetType), Util.GetAssetSprite(assetType), amount, delayToShow, container);

    public void Show(Vector2 start, ItemInfo item, long amount, float delayToShow, SceneObject? container) =>
        Show(start, item.GetAtlas(), item.GetSprite(), amount, delayToShow, container);

    public void RemoveEndedEffect(AssetUpdateEffect effect) => runningEffects.Remove(effect);

    /// <summary>Ends all effects at once.</summary>
    public void Clear()
    {
        foreach (AssetUpdateEffect effect in runningEffects)
            effect.EndAtOnce();
        runningEffects.Clear();
    }

    void Show(Vector2 start, Atlas? atlas, string sprite, long amount, float delayToShow, SceneObject? container)
    {
        if (!AreEffectsOn())
            return;
        PoolingObjectInfo pooledObject = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(AssetUpdateEffect));
        pooledObject.SetParent(container ?? Object);
        AssetUpdateEffect effect = pooledObject.Object.GetRequiredComponent<AssetUpdateEffect>();
        runningEffects.Add(effect);
        bool isCanvasPosition = container is null;
        effect.Show(pooledObject, start, atlas, sprite, amount, delayToShow, isCanvasPosition);
    }

    static bool AreEffectsOn() => GameManager.HasGameBegun
        && GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen)
        && !PowerSavingManager.Instance.IsPowerSavingMode()
        && GameOption.GetOptionValue(eOptionType.GameGraphics) != 0
        && GameOption.GetOptionValue(eOptionType.GameFPS) >= 2;
}
