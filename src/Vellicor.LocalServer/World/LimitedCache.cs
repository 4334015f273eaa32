namespace Vellicor.LocalServer;

/// <summary>Remembers the last things that took long to work out.</summary>
sealed class LimitedCache<TKey, TValue>(int kept) where TKey : notnull
{
    readonly Dictionary<TKey, TValue> known = [];
    readonly Queue<TKey> order = [];

    public TValue GetOrCreate(TKey key, Func<TValue> make)
    {
        if (known.TryGetValue(key, out TValue? value))
            return value;
        if (order.Count == kept)
            known.Remove(order.Dequeue());
        order.Enqueue(key);
        return known[key] = make();
    }
}
