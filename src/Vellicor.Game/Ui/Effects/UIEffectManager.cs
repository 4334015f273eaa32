namespace Vellicor.Game;

/// <summary>Plays short effects over pictures of the interface, for example the sparkle when a hero reaches a new level.</summary>
public sealed class UIEffectManager : SingletonComponent<UIEffectManager>
{
    const float UsualPlayTime = 0.5f;

    readonly List<UIEffect> runningEffects = [];

    /// <summary>
    /// Plays an effect over a picture. It ends another effect of the same type. The effect doesn't follow the picture,
    /// is cut off at the edges of the list that contains it, and is covered by windows that open above it.
    /// </summary>
    /// <param name="playTime">Seconds for which the effect is shown.</param>
    public void ShowEffect(eEffectType effectType, Sprite icon, float playTime = UsualPlayTime)
    {
        EndEffects(effectType);
        PoolingObjectInfo pooledObject = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(UIEffect));
        pooledObject.SetParent(CanvasLayer.FindContainingLayer(icon.Object));
        UIEffect effect = pooledObject.Object.GetRequiredComponent<UIEffect>();
        runningEffects.Add(effect);

        ScrollPanel? containingList = icon.Object.GetComponentInParents<ScrollPanel>();
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Rect visibleArea = containingList?.Object.GetCanvasBounds() ?? canvasBounds;
        effect.Play(pooledObject, effectType, icon.Object.GetCanvasBounds().Centre, visibleArea, playTime);
    }

    public void EndEffects(eEffectType effectType) => runningEffects.Find(effect => effect.Type == effectType)?.End();

    public void EndEffects()
    {
        while (runningEffects.Count > 0)
            runningEffects[^1].End();
    }

    internal void RemoveEndedEffect(UIEffect effect) => runningEffects.Remove(effect);
}
