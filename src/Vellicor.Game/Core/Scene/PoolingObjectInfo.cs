using System.Numerics;

namespace Vellicor.Game;

/// <summary>A pooled object. Pass this record to <see cref="PoolingManager.ReturnToPool"/> when the object isn't needed any more.</summary>
public sealed class PoolingObjectInfo(string key, SceneObject sceneObject)
{
    /// <summary>
    /// The name under which the pool keeps the object: the path of its template. Units share one template, but each kind of unit has a key of its own.
    /// </summary>
    public string Key { get; } = key;
    public SceneObject Object { get; } = sceneObject;

    /// <summary>Whether the object is unused and in the pool, so that it can't be given back again.</summary>
    internal bool IsInPool { get; set; }

    /// <summary>Activates the object at its parent's position, with the size and rotation of a new one.</summary>
    public void ResetAndActivate()
    {
        if (!Object.Exists())
            return;
        ResetTransform();
        Object.SetActive(true);
    }

    public void SetParent(SceneObject parent)
    {
        Object.SetParent(parent, keepPosition: false);
        ResetTransform();
        ResetComponents();
    }

    /// <summary>Deactivates the object and activates it again, so that its components reset themselves.</summary>
    void ResetComponents()
    {
        Object.SetActive(false);
        Object.SetActive(true);
    }

    void ResetTransform()
    {
        Object.LocalPosition = Vector3.Zero;
        Object.LocalScale = Vector3.One;
        Object.LocalRotation = Vector3.Zero;
    }
}

/// <summary>The component of templates whose objects are pooled.</summary>
public sealed class PoolingObject : Component
{
    /// <summary>The record with which this object is returned to the pool. It is set whenever the object is taken from the pool.</summary>
    public PoolingObjectInfo? PooledObject { get; internal set; }
}
