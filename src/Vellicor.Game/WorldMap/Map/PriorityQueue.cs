using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// A queue from which the value with the lowest priority is removed first. It is stored as a binary heap, so the order of values with equal
/// priorities is undefined.
/// </summary>
public sealed class PriorityQueue<TPriority, TValue> : ICollection<KeyValuePair<TPriority, TValue>>
{
    readonly List<KeyValuePair<TPriority, TValue>> heap;
    readonly IComparer<TPriority> priorityComparer;

    public PriorityQueue() : this(Comparer<TPriority>.Default) { }

    public PriorityQueue(int capacity) : this(capacity, Comparer<TPriority>.Default) { }
    public PriorityQueue(int capacity, IComparer<TPriority> comparer) : this([], comparer) => heap.Capacity = capacity;
    public PriorityQueue(IComparer<TPriority> comparer) : this([], comparer) { }
    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> data) : this(data, Comparer<TPriority>.Default) { }

    public PriorityQueue(IEnumerable<KeyValuePair<TPriority, TValue>> data, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(data);
        ArgumentNullException.ThrowIfNull(comparer);
        priorityComparer = comparer;
        heap = [.. data];
        int lastParentIndex = heap.Count / 2 - 1;
        for (int index = lastParentIndex; index >= 0; index--)
            MoveDown(index);
    }

    public int Count => heap.Count;
    public bool IsEmpty => heap.Count == 0;
    public bool IsReadOnly => false;

    /// <summary>Creates a queue with the entries of two queues that use the same comparer.</summary>
    public static PriorityQueue<TPriority, TValue> MergeQueues(PriorityQueue<TPriority, TValue> firstQueue, PriorityQueue<TPriority, TValue> secondQueue)
    {
        ArgumentNullException.ThrowIfNull(firstQueue);
        ArgumentNullException.ThrowIfNull(secondQueue);
        if (firstQueue.priorityComparer != secondQueue.priorityComparer)
            throw new InvalidOperationException("Priority queues to be merged must have equal comparers");
        return MergeQueues(firstQueue, secondQueue, firstQueue.priorityComparer);
    }

    /// <summary>Creates a queue with the entries of two queues, whose comparers can be different.</summary>
    /// <param name="comparer">Isn't used: the new queue always gets the first queue's comparer.</param>
    public static PriorityQueue<TPriority, TValue> MergeQueues(PriorityQueue<TPriority, TValue> firstQueue,
        PriorityQueue<TPriority, TValue> secondQueue, IComparer<TPriority> comparer)
    {
        ArgumentNullException.ThrowIfNull(firstQueue);
        ArgumentNullException.ThrowIfNull(secondQueue);
        ArgumentNullException.ThrowIfNull(comparer);
        return new(firstQueue.heap.Concat(secondQueue.heap), firstQueue.priorityComparer);
    }

    public void Enqueue(TPriority priority, TValue value) => Add(new(priority, value));

    public void Add(KeyValuePair<TPriority, TValue> entry)
    {
        heap.Add(entry);
        MoveUp(heap.Count - 1);
    }

    public KeyValuePair<TPriority, TValue> Dequeue()
    {
        KeyValuePair<TPriority, TValue> root = Peek();
        heap[0] = heap[^1];
        heap.RemoveAt(heap.Count - 1);
        MoveDown(0);
        return root;
    }

    public TValue DequeueValue() => Dequeue().Value;

    public KeyValuePair<TPriority, TValue> Peek() => IsEmpty ? throw new InvalidOperationException("Priority queue is empty") : heap[0];

    public TValue PeekValue() => Peek().Value;

    public bool Remove(KeyValuePair<TPriority, TValue> entry)
    {
        int index = heap.IndexOf(entry);
        if (index < 0)
            return false;

        // The heap's last entry takes the place of the removed one. Then it moves up or down to where its priority belongs.
        int lastIndex = heap.Count - 1;
        heap[index] = heap[lastIndex];
        heap.RemoveAt(lastIndex);
        if (index == lastIndex)
            return true;

        int newIndex = MoveUp(index);
        bool hasMovedUp = newIndex < index;
        if (!hasMovedUp)
            MoveDown(index);
        return true;
    }

    public void Clear() => heap.Clear();
    public bool Contains(KeyValuePair<TPriority, TValue> entry) => heap.Contains(entry);
    public void CopyTo(KeyValuePair<TPriority, TValue>[] array, int arrayIndex) => heap.CopyTo(array, arrayIndex);
    public IEnumerator<KeyValuePair<TPriority, TValue>> GetEnumerator() => heap.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool IsGreater(int index, int otherIndex) => priorityComparer.Compare(heap[index].Key, heap[otherIndex].Key) > 0;

    void Swap(int index, int otherIndex) => (heap[index], heap[otherIndex]) = (heap[otherIndex], heap[index]);

    /// <summary>Moves an entry up in the heap until its parent has no greater priority.</summary>
    /// <returns>The entry's new position.</returns>
    int MoveUp(int index)
    {
        while (index > 0)
        {
            int parentIndex = (index - 1) / 2;
            if (!IsGreater(parentIndex, index))
                break;
            Swap(parentIndex, index);
            index = parentIndex;
        }
        return index;
    }

    /// <summary>Moves an entry down in the heap until neither of its children has a lower priority.</summary>
    void MoveDown(int index)
    {
        while (true)
        {
            int leftChild = 2 * index + 1;
            int rightChild = leftChild + 1;
            int smallest = index;
            if (leftChild < heap.Count && IsGreater(smallest, leftChild))
                smallest = leftChild;
            if (rightChild < heap.Count && IsGreater(smallest, rightChild))
                smallest = rightChild;
            if (smallest == index)
                return;
            Swap(smallest, index);
            index = smallest;
        }
    }
}
