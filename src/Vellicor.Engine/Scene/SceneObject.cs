using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A node of the scene: a named object with a position, a parent, children and the components that give it looks and behaviour.</summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];

    /// <summary>Creates an object in the current world, as the last child of its parent.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        World = World.Current;
        Name = name;
        parent?.Attach(this);
        IsActive = parent?.IsActive ?? true;
    }

    public World World { get; }
    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }

    /// <summary>The children in the order in which they were added. A destroyed child stays in the list until the end of the frame.</summary>
    public IReadOnlyList<SceneObject> Children => children;
    public int ChildCount => children.Count;
    public SceneObject GetChild(int index) => children[index];
    public IReadOnlyList<Component> Components => components;

    /// <summary>Whether this object itself is switched on. It is active only if all its ancestors are switched on, too.</summary>
    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Whether this object and all its ancestors are switched on. Inactive objects are neither drawn, touched nor updated.</summary>
    public bool IsActive { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The camera that this object carries, or null. It shows all objects below this one.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>A number by which the game can tell groups of objects apart. It has no influence on drawing and touches.</summary>
    public int Layer { get; set; }

    /// <summary>Makes this object the last child of another one, or takes it out of the scene if the parent is null.</summary>
    /// <param name="keepPosition">Keeps <see cref="Position"/>; otherwise <see cref="LocalPosition"/> is kept.</param>
    public void SetParent(SceneObject? parent, bool keepPosition = true)
    {
        for (SceneObject? ancestor = parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == this)
                throw new InvalidOperationException($"{Name} can't be placed below itself.");

        Vector2 position = keepPosition ? Position : default;
        LeaveParent();
        parent?.Attach(this);
        if (keepPosition)
            Position = position;
        bool isParentActive = parent is null || parent.IsActive;
        RefreshActive(isParentActive);
    }

    public void SetAsFirstChild() => MoveAmongSiblings(0);
    public void SetAsLastChild() => MoveAmongSiblings(Parent?.children.Count - 1 ?? 0);

    /// <summary>The first direct child with this name that hasn't been destroyed, or null.</summary>
    public SceneObject? FindChild(string name)
    {
        foreach (SceneObject child in children)
            if (child.Name == name && !child.IsDestroyed)
                return child;
        return null;
    }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed)
            return;
        ActiveSelf = active;
        RefreshActive(Parent?.IsActive ?? true);
    }

    /// <summary>Destroys this object and all objects below it. It leaves its parent's list of children at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        World.RemoveAtFrameEnd(this);
    }

    public override string ToString() => Name;

    internal void LeaveParent()
    {
        Parent?.children.Remove(this);
        Parent = null;
    }

    void Attach(SceneObject child)
    {
        child.Parent = this;
        childrenHaveDrawOrder |= child.drawOrder != 0;
        children.Add(child);
    }

    void MoveAmongSiblings(int index)
    {
        if (Parent is null || Parent.children.IndexOf(this) == index)
            return;
        Parent.children.Remove(this);
        Parent.children.Insert(index, this);
    }

    /// <summary>Works out <see cref="IsActive"/> for this object and all below it, and tells the components of those that change.</summary>
    void RefreshActive(bool isParentActive)
    {
        bool isActive = isParentActive && ActiveSelf && !IsDestroyed;
        if (IsActive == isActive)
            return;
        IsActive = isActive;

        // These loops don't use foreach, because the callbacks may add components and children, and foreach would then throw an exception.
        for (int i = 0; i < components.Count; i++)
            components[i].HandleActiveChanged(isActive);
        for (int i = 0; i < children.Count; i++)
            children[i].RefreshActive(isActive);
    }

    void MarkDestroyed()
    {
        bool wasActive = IsActive;
        IsDestroyed = true;
        IsActive = false;

        // These loops don't use foreach, because the callbacks may add components and children, and foreach would then throw an exception.
        for (int i = 0; i < components.Count; i++)
            components[i].HandleDestroyed(wasActive);
        for (int i = 0; i < children.Count; i++)
            if (!children[i].IsDestroyed)
                children[i].MarkDestroyed();
    }
}

public static class SceneExtensions
{
    /// <summary>Whether the reference isn't null and its object hasn't been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };

    /// <summary>Whether the reference isn't null and the component's object hasn't been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is not null && component.Object.Exists();
}
