namespace Vellicor.Game;

/// <summary>
/// A heap whose root has the least priority. Entries of the same priority come as the heap happens to hold them: ways over the map
/// depend on that, so no other queue can take its place.
/// </summary>
public sealed class PriorityQueue<T>
{
    readonly List<(int Priority, T Value)> heap = [];

    public bool IsEmpty => heap.Count == 0;

    public void Enqueue(int priority, T value)
    {
        heap.Add((priority, value));
        int pos = heap.Count - 1;
        for (int parent = (pos - 1) / 2; pos > 0 && IsGreater(parent, pos); parent = (pos - 1) / 2)
        {
            Swap(parent, pos);
            pos = parent;
        }
    }

    public T Dequeue()
    {
        T root = heap[0].Value;
        heap[0] = heap[^1];
        heap.RemoveAt(heap.Count - 1);
        for (int pos = 0, smallest = GetSmallest(pos); smallest != pos; smallest = GetSmallest(pos))
        {
            Swap(smallest, pos);
            pos = smallest;
        }
        return root;
    }

    /// <summary>The place itself, or that of a child below it with less priority.</summary>
    int GetSmallest(int pos)
    {
        int smallest = pos, left = 2 * pos + 1, right = left + 1;
        if (left < heap.Count && IsGreater(smallest, left))
            smallest = left;
        if (right < heap.Count && IsGreater(smallest, right))
            smallest = right;
        return smallest;
    }

    bool IsGreater(int pos, int than) => heap[pos].Priority > heap[than].Priority;

    void Swap(int a, int b) => (heap[a], heap[b]) = (heap[b], heap[a]);
}
