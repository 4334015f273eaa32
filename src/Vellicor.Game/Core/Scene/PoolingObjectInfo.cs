using System.Numerics;

namespace Vellicor.Game;

/// <summary>The record by which a pooled object is taken and handed back.</summary>
public sealed class PoolingObjectInfo(string path, SceneObject go)
{
    /// <summary>The pool's key: the template's path, for units with the unit's own name.</summary>
    public string path { get; } = path;
    public SceneObject go { get; } = go;

    /// <summary>The pool holds it, so it can't be handed back again.</summary>
    internal bool IsWaiting { get; set; }

    /// <summary>Switched on, in its own place and size, with its effects at their beginning.</summary>
    public void DoReset()
    {
        if (!go.Exists())
            return;
        Place();
        go.SetActive(true);
    }

    public void SetParent(SceneObject parent)
    {
        go.SetParent(parent, keepPosition: false);
        Place();
        // Its components see a fresh start.
        go.SetActive(false);
        go.SetActive(true);
    }

    void Place()
    {
        go.LocalPosition = Vector3.Zero;
        go.LocalScale = Vector3.One;
        go.LocalRotation = Vector3.Zero;
    }
}

/// <summary>On a template: its objects belong to the pool.</summary>
public sealed class PoolingObject : Component
{
    /// <summary>Filled whenever the object is taken.</summary>
    public PoolingObjectInfo? poi { get; internal set; }
}
