namespace Vellicor.Game;

/// <summary>Plays a short effect over a widget, such as the sparkle of a level-up.</summary>
public sealed class UIEffectManager : SingletonMono<UIEffectManager>
{
    readonly List<UIEffect> effectList = [];

    /// <summary>
    /// One effect of a kind at a time: a new one ends the last. It stays where the widget was, within the widget's list and in its
    /// layer of the canvas: what opens over that covers the effect too.
    /// </summary>
    public void ShowEffect(eEffectType effectType, Sprite icon, float playTime)
    {
        ClearAll(effectType);
        PoolingObjectInfo poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(UIEffect));
        poi.SetParent(CanvasLayer.FindContainingLayer(icon.Object));
        UIEffect effect = poi.go.GetRequiredComponent<UIEffect>();
        effectList.Add(effect);
        Rect seen = icon.Object.GetComponentInParents<ScrollPanel>()?.Object.GetCanvasBounds() ?? new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        effect.Play(poi, effectType, icon.Object.GetCanvasBounds().Centre, seen, playTime);
    }

    public void ClearAll(eEffectType effectType) => effectList.Find(effect => effect.Type == effectType)?.End();

    public void ClearAll()
    {
        while (effectList.Count > 0)
            effectList[^1].End();
    }

    internal void Forget(UIEffect effect) => effectList.Remove(effect);
}
