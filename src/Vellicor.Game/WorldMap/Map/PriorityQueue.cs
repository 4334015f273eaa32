using System.Collections;

namespace Vellicor.Game;

/// <summary>A heap of pairs whose root has the least priority. Pairs of the same priority come as the heap happens to hold them.</summary>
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

    /// <summary>All pairs of two queues that compare alike.</summary>
    public static PriorityQueue<TPriority, TValue> MergeQueues(PriorityQueue<TPriority, TValue> pq1, PriorityQueue<TPriority, TValue> pq2)
    {
        ArgumentNullException.ThrowIfNull(pq1);
        ArgumentNullException.ThrowIfNull(pq2);
        if (pq1._comparer != pq2._comparer)
            throw new InvalidOperationException("Priority queues to be merged must have equal comparers");
        return MergeQueues(pq1, pq2, pq1._comparer);
    }

    /// <summary>The same for comparers that are different objects but agree, as the caller vouches with one of them. The first queue's goes on.</summary>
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
        int pos = _baseHeap.IndexOf(item), last = _baseHeap.Count - 1;
        if (pos < 0)
            return false;
        _baseHeap[pos] = _baseHeap[last];
        _baseHeap.RemoveAt(last);
        if (pos < last && HeapifyFromEndToBeginning(pos) == pos)
            HeapifyFromBeginningToEnd(pos);
        return true;
    }

    public void Clear() => _baseHeap.Clear();
    public bool Contains(KeyValuePair<TPriority, TValue> item) => _baseHeap.Contains(item);
    public void CopyTo(KeyValuePair<TPriority, TValue>[] array, int arrayIndex) => _baseHeap.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<TPriority, TValue>> GetEnumerator() => _baseHeap.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool IsGreater(int pos, int than) => _comparer.Compare(_baseHeap[pos].Key, _baseHeap[than].Key) > 0;

    void Swap(int a, int b) => (_baseHeap[a], _baseHeap[b]) = (_baseHeap[b], _baseHeap[a]);

    /// <returns>Where the pair has come to rest.</returns>
    int HeapifyFromEndToBeginning(int pos)
    {
        for (int parent = (pos - 1) / 2; pos > 0 && IsGreater(parent, pos); parent = (pos - 1) / 2)
        {
            Swap(parent, pos);
            pos = parent;
        }
        return pos;
    }

    void HeapifyFromBeginningToEnd(int pos)
    {
        while (true)
        {
            int smallest = pos, left = 2 * pos + 1, right = left + 1;
            if (left < _baseHeap.Count && IsGreater(smallest, left))
                smallest = left;
            if (right < _baseHeap.Count && IsGreater(smallest, right))
                smallest = right;
            if (smallest == pos)
                return;
            Swap(smallest, pos);
            pos = smallest;
        }
    }
}
