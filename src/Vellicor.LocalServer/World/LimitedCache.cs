namespace Vellicor.LocalServer;

/// <summary>Keeps results that take long to calculate. When the cache is full, the oldest result is removed.</summary>
sealed class LimitedCache<TKey, TValue>(int capacity) where TKey : notnull
{
    readonly Dictionary<TKey, TValue> values = [];
    readonly Queue<TKey> keysFromOldest = [];

    public TValue GetOrCreate(TKey key, Func<TValue> create)
    {
        if (values.TryGetValue(key, out TValue? cachedValue))
            return cachedValue;

        if (keysFromOldest.Count == capacity)
            values.Remove(keysFromOldest.Dequeue());
        keysFromOldest.Enqueue(key);
        TValue value = create();
        values[key] = value;
        return value;
    }
}
