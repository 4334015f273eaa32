using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// A queue from which the value with the lowest priority is removed first. It is stored as a binary heap, so the order of values with equal
/// priorities is undefined.
/// </summary>
public sealed class PriorityQueue<TPriority, TValue> : ICollection<KeyValuePair<TPriority, TValue>>
{
    readonly List<KeyValuePair<TPriority, TValue>> _baseHeap;
    readonly IComparer<TPriority> _comparer;

    public PriorityQueue() : this(Comparer<TPriority>.Default) { }

    public PriorityQueue(int capacity) : this(capacity, Comparer<TPriority>.Default) { }
    public PriorityQueue(int capacity, IComparer<TPriority> comparer) : this([], comparer) => _baseHeap.Capacity = capacity;
    public PriorityQueue(IComparer<TPriority> comparer) : this([], comparer) { }
    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> data) : this(data, Comparer<TPriority>.Default) { }

    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> data, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(data);
        ArgumentNullException.ThrowIfNull(comparer);
        _comparer = comparer;
        _baseHeap = [.. data];
        for (int pos = _baseHeap.Count / 2 - 1; pos >= 0; pos--)
            HeapifyFromBeginningToEnd(pos);
    }

    public int Count => _baseHeap.Count;
    public bool IsEmpty => _baseHeap.Count == 0;
    public bool IsReadOnly => false;

    /// <summary>Creates a queue with the entries of two queues that use the same comparer.</summary>
    public static PriorityQueue<TPriority, TValue> MergeQueues(PriorityQueue<TPriority, TValue> pq1, PriorityQueue<TPriority, TValue> pq2)
    {
        ArgumentNullException.ThrowIfNull(pq1);
        ArgumentNullException.ThrowIfNull(pq2);
        if (pq1._comparer != pq2._comparer)
            throw new InvalidOperationException("Priority queues to be merged must have equal comparers");
        return MergeQueues(pq1, pq2, pq1._comparer);
    }

    /// <summary>Creates a queue with the entries of two queues whose comparers are different objects but sort in the same order.</summary>
    /// <param name="comparer">One of the two comparers. The new queue always uses the first queue's comparer.</param>
    public static PriorityQueue<TPriority, TValue> MergeQueues(PriorityQueue<TPriority, TValue> pq1,
        PriorityQueue<TPriority, TValue> pq2, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(pq1);
        ArgumentNullException.ThrowIfNull(pq2);
        ArgumentNullException.ThrowIfNull(comparer);
        return new(pq1._baseHeap.Concat(pq2._baseHeap), pq1._comparer);
    }

    public void Enqueue(TPriority priority, TValue value) => Add(new(priority, value));

    public void Add(KeyValuePair<TPriority, TValue> item)
    {
        _baseHeap.Add(item);
        HeapifyFromEndToBeginning(_baseHeap.Count - 1);
    }

    public KeyValuePair<TPriority, TValue> Dequeue()
    {
        KeyValuePair<TPriority, TValue> root = Peek();
        _baseHeap[0] = _baseHeap[^1];
        _baseHeap.RemoveAt(_baseHeap.Count - 1);
        HeapifyFromBeginningToEnd(0);
        return root;
    }

    public TValue DequeueValue() => Dequeue().Value;

    public KeyValuePair<TPriority, TValue> Peek() => IsEmpty ? throw new InvalidOperationException("Priority queue is empty") : _baseHeap[0];

    public TValue PeekValue() => Peek().Value;

    public bool Remove(KeyValuePair<TPriority, TValue> item)
    {
        int pos = _baseHeap.IndexOf(item);
        if (pos < 0)
            return false;

        // The last entry fills the gap, and then moves up or down to where its priority belongs.
        int lastPos = _baseHeap.Count - 1;
        _baseHeap[pos] = _baseHeap[lastPos];
        _baseHeap.RemoveAt(lastPos);
        if (pos == lastPos)
            return true;

        int newPos = HeapifyFromEndToBeginning(pos);
        bool hasMovedUp = newPos < pos;
        if (!hasMovedUp)
            HeapifyFromBeginningToEnd(pos);
        return true;
    }

    public void Clear() => _baseHeap.Clear();
    public bool Contains(KeyValuePair<TPriority, TValue> item) => _baseHeap.Contains(item);
    public void CopyTo(KeyValuePair<TPriority, TValue>[] array, int arrayIndex) => _baseHeap.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<TPriority, TValue>> GetEnumerator() => _baseHeap.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool IsGreater(int pos1, int pos2) => _comparer.Compare(_baseHeap[pos1].Key, _baseHeap[pos2].Key) > 0;

    void Swap(int pos1, int pos2) => (_baseHeap[pos1], _baseHeap[pos2]) = (_baseHeap[pos2], _baseHeap[pos1]);

    /// <summary>Moves an entry up in the heap until its parent has no greater priority.</summary>
    /// <returns>The entry's new position.</returns>
    int HeapifyFromEndToBeginning(int pos)
    {
        while (pos > 0)
        {
            int parentPos = (pos - 1) / 2;
            if (!IsGreater(parentPos, pos))
                break;
            Swap(parentPos, pos);
            pos = parentPos;
        }
        return pos;
    }

    /// <summary>Moves an entry down in the heap until neither of its children has a lower priority.</summary>
    void HeapifyFromBeginningToEnd(int pos)
    {
        while (true)
        {
            int leftChild = 2 * pos + 1;
            int rightChild = leftChild + 1;
            int smallest = pos;
            if (leftChild < _baseHeap.Count && IsGreater(smallest, leftChild))
                smallest = leftChild;
            if (rightChild < _baseHeap.Count && IsGreater(smallest, rightChild))
                smallest = rightChild;
            if (smallest == pos)
                return;
            Swap(smallest, pos);
            pos = smallest;
        }
    }
}
