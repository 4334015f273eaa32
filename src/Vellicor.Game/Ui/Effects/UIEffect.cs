using System.Numerics;

namespace Vellicor.Game;

/// <summary>An effect that shows a series of pictures once, over a part of the screen.</summary>
sealed class UIEffect : Component
{
    /// <summary>The number of pictures in each effect.</summary>
    const int FrameCount = 16;

    static readonly Atlas atlas = new("Effect");

    // Build sets these fields.
    Panel view = null!;
    Sprite sprite = null!;

    PoolingObjectInfo pooledObject = null!;    // Play sets it.

    /// <summary>The names of the pictures.</summary>
    string[] frames = [];

    /// <summary>The duration of the effect in seconds.</summary>
    float playTime;

    float sumTime;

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

    /// <param name="pooledObject">The entry of the object pool to which this effect returns at its end.</param>
    /// <param name="position">The centre of the effect on the canvas.</param>
    /// <param name="visibleArea">The area of the canvas outside of which the effect is cut off.</param>
    /// <param name="playTime">The duration in seconds.</param>
    public void Play(PoolingObjectInfo pooledObject, eEffectType type, Vector2 position, Rect visibleArea, float playTime)
    {
        bool hasFramesOfType = frames.Length > 0 && Type == type;
        if (!hasFramesOfType)
            frames = [.. Enumerable.Range(0, FrameCount).Select(frame => $"{type}/{frame}")];
        this.pooledObject = pooledObject;
        this.playTime = playTime;
        Type = type;
        sumTime = 0f;
        Object.Position = new Vector2(visibleArea.X, visibleArea.Y);
        view.Size = new Vector2(visibleArea.Width, visibleArea.Height);
        sprite.Object.Position = position;
        ShowFrame();
    }

    public void End()
    {
        UIEffectManager.Instance.Forget(this);
        PoolingManager.Instance.ReturnInPooling(pooledObject);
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
        int frame = (int)(sumTime / playTime * FrameCount);
        sprite.SetPicture(atlas, frames[frame]);
        sprite.SetNativeSize();
    }
}
