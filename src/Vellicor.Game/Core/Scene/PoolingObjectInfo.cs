using System.Numerics;

namespace Vellicor.Game;

/// <summary>A pooled object. Pass this record to <see cref="PoolingManager.ReturnInPooling"/> when the object isn't needed any more.</summary>
public sealed class PoolingObjectInfo(string path, SceneObject go)
{
    /// <summary>The path of the object's template, which is its key in the pool. Units have a path of their own for each kind of unit.</summary>
    public string path { get; } = path;
    public SceneObject go { get; } = go;

    /// <summary>Whether the object is unused and in the pool, so that it can't be given back again.</summary>
    internal bool IsInPool { get; set; }

    /// <summary>Activates the object at its parent's position, with the size and rotation of a new one.</summary>
    public void DoReset()
    {
        if (!go.Exists())
            return;
        ResetTransform();
        go.SetActive(true);
    }

    public void SetParent(SceneObject parent)
    {
        go.SetParent(parent, keepPosition: false);
        ResetTransform();
        ResetComponents();
    }

    /// <summary>Lets the components run their OnActivate, which resets them.</summary>
    void ResetComponents()
    {
        go.SetActive(false);
        go.SetActive(true);
    }

    void ResetTransform()
    {
        go.LocalPosition = Vector3.Zero;
        go.LocalScale = Vector3.One;
        go.LocalRotation = Vector3.Zero;
    }
}

/// <summary>The component of templates whose objects are pooled.</summary>
public sealed class PoolingObject : Component
{
    /// <summary>The record with which this object is returned to the pool. It is set whenever the object is taken from the pool.</summary>
    public PoolingObjectInfo? poi { get; internal set; }
}
