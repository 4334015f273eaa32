using System.Runtime.InteropServices;

namespace Vellicor.Engine;

public sealed partial class SceneObject
{
    int order;
    bool childrenHaveOrder;
    SceneObject[] ordered = [];

    /// <summary>Among its siblings, what has a higher number is drawn later and touched first; equal numbers follow the list of children.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            if (value != 0 && Parent is not null)
                Parent.childrenHaveOrder = true;
        }
    }

    /// <summary>The children from back to front.</summary>
    internal ReadOnlySpan<SceneObject> InDrawingOrder()
    {
        if (!childrenHaveOrder)
            return CollectionsMarshal.AsSpan(children);
        if (ordered.Length < children.Count)
            ordered = new SceneObject[Math.Max(8, children.Count * 2)];
        children.CopyTo(ordered);
        Span<SceneObject> sorted = ordered.AsSpan(0, children.Count);
        // Insertion keeps equal ones in place, and the list is nearly sorted in most frames.
        for (int i = 1; i < sorted.Length; i++)
        {
            SceneObject moving = sorted[i];
            int place = i;
            for (; place > 0 && sorted[place - 1].order > moving.order; place--)
                sorted[place] = sorted[place - 1];
            sorted[place] = moving;
        }
        return sorted;
    }
}
