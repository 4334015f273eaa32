namespace Vellicor.LocalServer.Tests;

public class LimitedCacheTests
{
    /// <summary>The server runs for weeks. If it kept all rankings and teams, they would fill the memory.</summary>
    [Fact]
    public void A_full_cache_forgets_its_oldest_result()
    {
        var cache = new LimitedCache<string, int>(capacity: 2);
        List<string> calculated = [];
        foreach (string key in (string[])["Monday", "Tuesday", "Monday", "Wednesday", "Tuesday", "Monday"])
        {
            cache.GetOrCreate(key, () =>
            {
                calculated.Add(key);
                return key.Length;
            });
        }
        Assert.Equal(["Monday", "Tuesday", "Wednesday", "Monday"], calculated);
    }
}
