using System.Numerics;

namespace Vellicor.Game;

/// <summary>An object of the pool. Pass this to <see cref="PoolingManager.ReturnToPool"/> when the object isn't needed any more.</summary>
public sealed class PoolingObjectInfo(string key, SceneObject sceneObject)
{
    /// <summary>
    /// The name under which the pool keeps the object: the path of its template. Units share one template, but each kind of unit has a key of its own.
    /// </summary>
    public string Key { get; } = key;
    public SceneObject Object { get; } = sceneObject;

    /// <summary>Whether the object is unused and in the pool, so that it can't be given back again.</summary>
    internal bool IsInPool { get; set; }

    /// <summary>
    /// Moves the object to its parent's position, and gives it the size and rotation of a new one. Then activates the object, so that its components reset
    /// themselves.
    /// </summary>
    public void ResetAndActivate()
    {
        if (!Object.Exists())
            return;
        Object.SetActive(false);    // otherwise nothing would tell the components of an active object to reset themselves
        ResetTransform();
        Object.SetActive(true);
    }

    public void SetParent(SceneObject parent)
    {
        Object.SetParent(parent, keepPosition: false);
        ResetAndActivate();
    }

    void ResetTransform()
    {
        Object.LocalPosition = Vector3.Zero;
        Object.LocalScale = Vector3.One;
        Object.LocalRotation = Vector3.Zero;
    }
}

/// <summary>
/// The template of a pooled object can contain this component. Then the object can return itself to the pool, as <see cref="AutoDestroy"/> does.
/// </summary>
public sealed class PoolingObject : Component
{
    /// <summary>This object as <see cref="PoolingManager.ReturnToPool"/> needs it. It is set whenever the object is taken from the pool.</summary>
    public PoolingObjectInfo? PooledObject { get; internal set; }
}
