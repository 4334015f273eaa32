namespace Vellicor.LocalServer;

static class GuildNames
{
    static readonly string[] beginnings = ["Iron", "Silver", "Golden", "Crimson", "Silent", "Northern", "Emerald", "Stormy", "Ancient", "Hidden", "Brave", "Lucky", "Frozen", "Burning", "Merry"];
    static readonly string[] ends = ["Wolves", "Lions", "Shields", "Ravens", "Lanterns", "Oaks", "Anvils", "Comets", "Foxes", "Banners"];

    /// <summary>15 × 10 names for 150 guilds: each guild has its own.</summary>
    /// <param name="first">Where the row of names begins. Neighbours stand far apart in it.</param>
    public static string GetName(int block, int first)
    {
        const int step = 67;    // has no divisor in common with the number of names
        int name = (block * step + first) % (beginnings.Length * ends.Length);
        return beginnings[name % beginnings.Length] + ends[name / beginnings.Length];
    }
}
