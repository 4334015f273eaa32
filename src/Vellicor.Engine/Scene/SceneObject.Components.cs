namespace Vellicor.Engine;

public sealed partial class SceneObject
{
    /// <summary>Adds a component; its creation step runs during this call.</summary>
    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    public Component AddComponent(Component component)
    {
        component.Object = this;
        components.Add(component);
        component.Initialize();
        return component;
    }

    /// <summary>The first component of a type, or null.</summary>
    public T? GetComponent<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found)
                return found;
        return null;
    }

    /// <summary>The component that a template promises to carry.</summary>
    public T GetRequiredComponent<T>() where T : class =>
        GetComponent<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}.");

    /// <summary>The first component of a type on this object or one of its ancestors, or null.</summary>
    public T? GetComponentInParents<T>() where T : class
    {
        for (SceneObject? place = this; place is not null; place = place.Parent)
            if (place.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All components of a type in this tree, this object first, inactive ones included.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found)
                yield return found;
        foreach (SceneObject child in children)
            if (!child.IsDestroyed)
                foreach (T found in child.GetComponentsInChildren<T>())
                    yield return found;
    }
}
