namespace Vellicor.Game;

/// <summary>Removes its object a few seconds after it was switched on: back to the pool when it came from there.</summary>
public sealed class AutoDestroy : Component
{
    public float autoDestroyTime { get; set; } = 3f;

    float sumTime;

    protected override void OnActivate() => sumTime = 0f;

    protected override void OnFrame()
    {
        sumTime += FrameTime;
        if (sumTime < autoDestroyTime)
            return;
        if (Object.GetComponent<PoolingObject>() is { poi: { } poi })
            PoolingManager.Instance.ReturnInPooling(poi);
        else
            Object.Destroy();
    }
}
