namespace Vellicor.LocalServer.Tests;

public class LimitedCacheTests
{
    /// <summary>The server runs for weeks. If it kept all rankings and teams that it has calculated, they would fill the memory.</summary>
    [Fact]
    public void A_full_cache_forgets_its_oldest_result()
    {
        var cache = new LimitedCache<string, int>(capacity: 2);
        List<string> calculatedKeys = [];
        GetOrCalculate("oldest");
        GetOrCalculate("second");
        GetOrCalculate("third");
        calculatedKeys.Clear();

        GetOrCalculate("third");
        GetOrCalculate("second");
        GetOrCalculate("oldest");

        Assert.Equal(["oldest"], calculatedKeys);

        void GetOrCalculate(string key) => cache.GetOrCreate(key, () =>
        {
            calculatedKeys.Add(key);
            return key.Length;
        });
    }
}
