using System.Numerics;

namespace Vellicor.Game;

/// <summary>An effect that plays once from its first picture to its last, in the time it is given.</summary>
sealed class UIEffect : Component
{
    const int FrameCount = 16;
    static readonly Atlas atlas = new("Effect");

    Panel view = null!;    // bound by Build
    Sprite sprite = null!;
    PoolingObjectInfo poi = null!;
    string[] frames = [];
    float playTime, sumTime;

    public eEffectType Type { get; private set; }

    [Template(eGamePrefabType.UI, nameof(UIEffect))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(UIEffect)) { DrawOrder = int.MaxValue };
        UIEffect effect = root.AddComponent<UIEffect>();
        effect.view = root.AddComponent<Panel>();
        effect.view.ClipsContent = true;
        effect.sprite = new SceneObject("picture", root).AddComponent<Sprite>();
        return root;
    }

    /// <param name="seen">The effect isn't seen beyond.</param>
    public void Play(PoolingObjectInfo poi, eEffectType type, Vector2 place, Rect seen, float playTime)
    {
        if (frames.Length == 0 || Type != type)
            frames = [.. Enumerable.Range(0, FrameCount).Select(frame => $"{type}/{frame}")];
        (this.poi, Type, this.playTime, sumTime) = (poi, type, playTime, 0f);
        Object.Position = new Vector2(seen.X, seen.Y);
        view.Size = new Vector2(seen.Width, seen.Height);
        sprite.Object.Position = place;
        ShowFrame();
    }

    public void End()
    {
        UIEffectManager.Instance.Forget(this);
        PoolingManager.Instance.ReturnInPooling(poi);
    }

    protected override void OnFrame()
    {
        sumTime += FrameTime;
        if (sumTime < playTime)
            ShowFrame();
        else
            End();
    }

    void ShowFrame()
    {
        sprite.SetPicture(atlas, frames[(int)(sumTime / playTime * FrameCount)]);
        sprite.SetNativeSize();
    }
}
