namespace Vellicor.Engine;

public sealed partial class SceneObject
{
    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    /// <summary>Adds a component and calls its method OnCreate.</summary>
    public Component AddComponent(Component component)
    {
        component.Object = this;
        components.Add(component);
        component.Initialize();
        return component;
    }

    /// <summary>The first component of the given type, or null if the object has none.</summary>
    public T? GetComponent<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found)
                return found;
        return null;
    }

    /// <summary>The first component of the given type. Throws an exception if the object has none.</summary>
    public T GetRequiredComponent<T>() where T : class =>
        GetComponent<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}.");

    /// <summary>The nearest component of the given type, searched on this object, its parent and so on up to the root, or null.</summary>
    public T? GetComponentInParents<T>() where T : class
    {
        for (SceneObject? ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
        {
            T? found = ancestor.GetComponent<T>();
            if (found is not null)
                return found;
        }
        return null;
    }

    /// <summary>All components of the given type on this object and all objects below it, including inactive ones. An object comes before its children.</summary>
    public IEnumerable<T> GetComponentsInChildren<T>() where T : class
    {
        // Not recursive: each level would have to pass on every component that was found below it.
        var remaining = new Stack<SceneObject>([this]);
        while (remaining.TryPop(out SceneObject? next))
        {
            if (next.IsDestroyed && next != this)
                continue;
            foreach (Component component in next.components)
                if (component is T found)
                    yield return found;

            for (int i = next.children.Count - 1; i >= 0; i--)
                remaining.Push(next.children[i]);
        }
    }
}
