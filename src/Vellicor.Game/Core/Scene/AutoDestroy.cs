namespace Vellicor.Game;

/// <summary>Destroys its object a few seconds after it became active, or returns the object to the pool if it came from there.</summary>
public sealed class AutoDestroy : Component
{
    /// <summary>Seconds after which the object is destroyed.</summary>
    public float autoDestroyTime { get; set; } = 3f;

    float sumTime;

    protected override void OnActivate() => sumTime = 0f;

    protected override void OnFrame()
    {
        sumTime += FrameTime;
        if (sumTime < autoDestroyTime)
            return;
        PoolingObjectInfo? pooledObject = Object.GetComponent<PoolingObject>()?.poi;
        if (pooledObject is not null)
            PoolingManager.Instance.ReturnInPooling(pooledObject);
        else
            Object.Destroy();
    }
}
