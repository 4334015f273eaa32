using System.Runtime.InteropServices;

namespace Vellicor.Engine;

public sealed partial class SceneObject
{
    const int MinSortBufferLength = 8;

    int drawOrder;

    /// <summary>Whether any child has ever had a draw order other than 0, so that the children must be sorted.</summary>
    bool childrenHaveDrawOrder;

    /// <summary>Buffer for the sorted children, kept so that drawing allocates nothing. It may be longer than the list of children.</summary>
    SceneObject[] sortedChildren = [];

    /// <summary>
    /// Siblings with a higher value are drawn later and touched first. Those with equal values follow the order in their parent's list.
    /// </summary>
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

    /// <summary>The children from back to front. The span is valid until the next call or change of the children.</summary>
    internal ReadOnlySpan<SceneObject> GetChildrenInDrawOrder()
    {
        if (!childrenHaveDrawOrder)
            return CollectionsMarshal.AsSpan(children);

        if (sortedChildren.Length < children.Count)
            sortedChildren = new SceneObject[Math.Max(MinSortBufferLength, children.Count * 2)];
        children.CopyTo(sortedChildren);
        Span<SceneObject> sorted = sortedChildren.AsSpan(0, children.Count);
        SortByDrawOrder(sorted);
        return sorted;
    }

    /// <summary>An insertion sort: it keeps the order of equal elements and is fast for lists that are nearly sorted, as most are.</summary>
    static void SortByDrawOrder(Span<SceneObject> siblings)
    {
        for (int i = 1; i < siblings.Length; i++)
        {
            SceneObject inserted = siblings[i];
            int index = i;
            while (index > 0 && siblings[index - 1].drawOrder > inserted.drawOrder)
            {
                siblings[index] = siblings[index - 1];
                index--;
            }
            siblings[index] = inserted;
        }
    }
}
