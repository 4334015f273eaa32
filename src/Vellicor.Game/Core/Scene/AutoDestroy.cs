namespace Vellicor.Game;

/// <summary>Destroys its object a few seconds after it became active, or returns the object to the pool if it came from there.</summary>
public sealed class AutoDestroy : Component
{
    /// <summary>Seconds after which the object is destroyed.</summary>
    public float Lifetime { get; set; } = 3f;

    /// <summary>Seconds since the object became active.</summary>
    float elapsed;

    protected override void OnActivate() => elapsed = 0f;

    protected override void OnFrame()
    {
        elapsed += FrameTime;
        if (elapsed < Lifetime)
            return;
        PoolingObjectInfo? pooledObject = Object.GetComponent<PoolingObject>()?.PooledObject;
        if (pooledObject is not null)
            PoolingManager.Instance.ReturnToPool(pooledObject);
        else
            Object.Destroy();
    }
}
