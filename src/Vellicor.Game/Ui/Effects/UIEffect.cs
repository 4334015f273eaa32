using System.Numerics;

namespace Vellicor.Game;

/// <summary>An effect that shows a series of pictures once, over a part of the screen.</summary>
sealed class UIEffect : Component
{
    /// <summary>The number of pictures in each effect.</summary>
    const int FrameCount = 16;

    static readonly Atlas atlas = new("Effect");

    // Build assigns this field and those below it, down to the empty line. Afterwards, none of them is null.
    Panel view = null!;
    Sprite picture = null!;

    PoolingObjectInfo pooledObject = null!;    // Play sets it.

    /// <summary>The names of the effect's pictures, in the order in which they are shown.</summary>
    string[] frameNames = [];

    /// <summary>The duration of the effect in seconds.</summary>
    float duration;

    /// <summary>Seconds since the effect has started.</summary>
    float elapsed;

    public eEffectType Type { get; private set; }

    [Template(eGamePrefabType.UI, nameof(UIEffect))]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(UIEffect)) { DrawOrder = int.MaxValue };
        UIEffect effect = root.AddComponent<UIEffect>();
        effect.view = root.AddComponent<Panel>();
        effect.view.ClipsContent = true;
        effect.picture = new SceneObject("picture", root).AddComponent<Sprite>();
        return root;
    }

    /// <param name="pooledObject">This effect as an object of the pool, to which it returns at its end.</param>
    /// <param name="position">The centre of the effect on the canvas.</param>
    /// <param name="visibleArea">The area of the canvas outside of which the effect is cut off.</param>
    /// <param name="duration">The duration in seconds.</param>
    public void Play(PoolingObjectInfo pooledObject, eEffectType type, Vector2 position, Rect visibleArea, float duration)
    {
        bool hasFramesOfType = frameNames.Length > 0 && Type == type;
        if (!hasFramesOfType)
            frameNames = [.. Enumerable.Range(0, FrameCount).Select(frame => $"{type}/{frame}")];
        this.pooledObject = pooledObject;
        this.duration = duration;
        Type = type;
        elapsed = 0f;
        Object.Position = new Vector2(visibleArea.X, visibleArea.Y);
        view.Size = new Vector2(visibleArea.Width, visibleArea.Height);
        picture.Object.Position = position;
        ShowFrame();
    }

    public void End()
    {
        UIEffectManager.Instance.RemoveEndedEffect(this);
        PoolingManager.Instance.ReturnToPool(pooledObject);
    }

    protected override void OnFrame()
    {
        elapsed += FrameTime;
        if (elapsed < duration)
            ShowFrame();
        else
            End();
    }

    void ShowFrame()
    {
        int frame = (int)(elapsed / duration * FrameCount);
        picture.SetPicture(atlas, frameNames[frame]);
        picture.SetNativeSize();
    }
}
