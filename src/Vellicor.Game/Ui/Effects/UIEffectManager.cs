namespace Vellicor.Game;

/// <summary>Plays short effects over pictures of the interface, for example the sparkle when a hero reaches a new level.</summary>
public sealed class UIEffectManager : SingletonComponent<UIEffectManager>
{
    readonly List<UIEffect> effectList = [];

    /// <summary>
    /// Plays an effect over a picture. It ends another effect of the same type. The effect doesn't follow the picture,
    /// is cut off at the edges of the list that contains it, and is covered by windows that open above it.
    /// </summary>
    public void ShowEffect(eEffectType effectType, Sprite icon, float playTime)
    {
        ClearAll(effectType);
        PoolingObjectInfo pooledObject = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(UIEffect));
        pooledObject.SetParent(CanvasLayer.FindContainingLayer(icon.Object));
        UIEffect effect = pooledObject.go.GetRequiredComponent<UIEffect>();
        effectList.Add(effect);

        ScrollPanel? containingList = icon.Object.GetComponentInParents<ScrollPanel>();
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Rect visibleArea = containingList?.Object.GetCanvasBounds() ?? canvasBounds;
        effect.Play(pooledObject, effectType, icon.Object.GetCanvasBounds().Centre, visibleArea, playTime);
    }

    public void ClearAll(eEffectType effectType) => effectList.Find(effect => effect.Type == effectType)?.End();

    public void ClearAll()
    {
        while (effectList.Count > 0)
            effectList[^1].End();
    }

    internal void Forget(UIEffect effect) => effectList.Remove(effect);
}
