using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lets a gained or spent amount rise from its counter. Only decoration: a game that saves strength goes without.</summary>
public sealed class AssetUpdateEffectManager : SingletonMono_Destroyable<AssetUpdateEffectManager>
{
    readonly List<AssetUpdateEffect> effectList = [];

    static SceneObject Build() => new(nameof(AssetUpdateEffectManager), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 1 };

    /// <param name="pivotPos">Where it starts; on the canvas, or in the units of the container.</param>
    /// <param name="amount">What was added, or taken when it is negative.</param>
    /// <param name="container">Carries the effect in place of the screen.</param>
    public void Show(Vector2 pivotPos, eAssetType assetType, long amount, float delayToShow, SceneObject? container) =>
        Show(pivotPos, Util.GetAssetAtlas(assetType), Util.GetAssetSprite(assetType), amount, delayToShow, container);

    public void Show(Vector2 pivotPos, ItemInfo item, long amount, float delayToShow, SceneObject? container) =>
        Show(pivotPos, item.GetAtlas(), item.GetSprite(), amount, delayToShow, container);

    public void DoDestroy(AssetUpdateEffect effect) => effectList.Remove(effect);

    /// <summary>Ends all effects at once.</summary>
    public void Clear()
    {
        foreach (AssetUpdateEffect effect in effectList)
            effect.DoStop();
        effectList.Clear();
    }

    void Show(Vector2 pivotPos, Atlas? atlas, string sprite, long amount, float delayToShow, SceneObject? container)
    {
        if (!IsWanted())
            return;
        PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(AssetUpdateEffect));
        poi.SetParent(container ?? Object);
        AssetUpdateEffect effect = poi.go.GetRequiredComponent<AssetUpdateEffect>();
        effectList.Add(effect);
        effect.Show(poi, pivotPos, atlas, sprite, amount, delayToShow, isOnScreen: container is null);
    }

    static bool IsWanted() => GameManager.inited
        && GameManager.Instance.Kind.Has(eBattleTrait.Messages)
        && !SystemUtil.Instance.IsPowerSavingMode()
        && GameOption.GetOptionValue(eOptionType.GameGraphics) != 0
        && GameOption.GetOptionValue(eOptionType.GameFPS) >= 2;
}
