namespace Vellicor.LocalServer;

/// <summary>
/// The names of guilds that weren't founded by players. Fifteen beginnings and ten ends make 150 names, one for each such guild of a main server.
/// </summary>
static class GuildNames
{
    static readonly string[] beginnings = ["Iron", "Silver", "Golden", "Crimson", "Silent", "Northern", "Emerald", "Stormy", "Ancient", "Hidden", "Brave", "Lucky", "Frozen", "Burning", "Merry"];
    static readonly string[] ends = ["Wolves", "Lions", "Shields", "Ravens", "Lanterns", "Oaks", "Anvils", "Comets", "Foxes", "Banners"];

    /// <summary>
    /// In the list of all names, the name of each guild stands this many places after that of the next weaker one. The number has no divisor in common with the
    /// number of names, so each name is used once.
    /// </summary>
    const int Step = 67;

    /// <param name="guildIndex">From 0 for the guild of the weakest simulated players.</param>
    /// <param name="firstNameIndex">The index of the name that the guild with the index 0 has.</param>
    public static string GetName(int guildIndex, int firstNameIndex)
    {
        int nameIndex = (guildIndex * Step + firstNameIndex) % (beginnings.Length * ends.Length);
        return beginnings[nameIndex % beginnings.Length] + ends[nameIndex / beginnings.Length];
    }
}
