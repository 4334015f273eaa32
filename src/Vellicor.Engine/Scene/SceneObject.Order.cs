using System.Runtime.InteropServices;

namespace Vellicor.Engine;

public sealed partial class SceneObject
{
    int drawOrder;
    bool childrenHaveDrawOrder;
    SceneObject[] sortedChildren = [];

    /// <summary>Among its siblings, what has a higher number is drawn later and touched first; equal numbers follow the list of children.</summary>
    public int DrawOrder
    {
        get => drawOrder;
        set
        {
            drawOrder = value;
            if (value != 0 && Parent is not null)
                Parent.childrenHaveDrawOrder = true;
        }
    }

    /// <summary>The children from back to front.</summary>
    internal ReadOnlySpan<SceneObject> GetChildrenInDrawOrder()
    {
        if (!childrenHaveDrawOrder)
            return CollectionsMarshal.AsSpan(children);
        if (sortedChildren.Length < children.Count)
            sortedChildren = new SceneObject[Math.Max(8, children.Count * 2)];
        children.CopyTo(sortedChildren);
        Span<SceneObject> sorted = sortedChildren.AsSpan(0, children.Count);
        // Insertion keeps equal ones in place, and the list is nearly sorted in most frames.
        for (int i = 1; i < sorted.Length; i++)
        {
            SceneObject moving = sorted[i];
            int place = i;
            for (; place > 0 && sorted[place - 1].drawOrder > moving.drawOrder; place--)
                sorted[place] = sorted[place - 1];
            sorted[place] = moving;
        }
        return sorted;
    }
}
