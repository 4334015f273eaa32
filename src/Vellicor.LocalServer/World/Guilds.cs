namespace Vellicor.LocalServer;

/// <summary>All guilds of a main server.</summary>
static class Guilds
{
    public const int Count = 150;

    const int NumbersPerServer = 1000, FirstFounded = 500;
    const int Blocks = Citizens.Count / Guild.Places;
    const int MostExperience = 130_000, ExperiencePerDay = 60, Marks = 49;

    public static IEnumerable<Guild> Others(Call call) => Enumerable.Range(0, Count).Select(block => OfBlock(call, block));

    /// <summary>The stored guild, or the worked-out one.</summary>
    /// <exception cref="Refusal">There is no such guild.</exception>
    public static Guild Find(Call call, int no)
    {
        if (call.Data.Read("SELECT json FROM guild WHERE main = $1 AND no = $2", row => Json.Read<Guild>(row.GetString(0)), call.Main, no) is [Guild stored])
            return stored;
        int block = no - call.Main * NumbersPerServer - 1;
        return block is >= 0 and < Count ? OfBlock(call, block) : throw new Refusal("There is no such guild.");
    }

    public static void Keep(Call call, Guild guild) =>
        call.Data.Execute("INSERT INTO guild VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json", call.Main, guild.no, Json.Write(guild));

    public static int NextNumber(Call call) => call.Data.Read(
        "SELECT coalesce(max(no), $2) + 1 FROM guild WHERE main = $1 AND no >= $2", row => row.GetInt32(0), call.Main, call.Main * NumbersPerServer + FirstFounded)[0];

    /// <summary>Neighbours in strength make a guild; some of each block stay free.</summary>
    static Guild OfBlock(Call call, int block)
    {
        int no = call.Main * NumbersPerServer + 1 + block;
        var draw = new Draw(call.Realm.Seed, Subject.GuildSize, no);
        int size = 8 + draw.Below(Guild.Places - 8 + 1);
        double days = (call.Realm.Clock.Now - call.Realm.Birth).TotalDays;
        int experience = (int)(MostExperience * MathF.Pow((block + 1f) / Blocks, 2f) + ExperiencePerDay * days);
        // The strongest is the master and stands first.
        int[] members = [.. Enumerable.Range(1, size).Select(place => call.People.NumberOf((block + 1) * Guild.Places - place))];
        return new()
        {
            no = no,
            mark = 1 + draw.Below(Marks),
            name = GuildTexts.NameOf(block),
            welcome = new Draw(call.Realm.Seed, Subject.GuildName, no).Of(GuildTexts.Welcomes),
            master = members[0],
            members = [.. members],
            needsApproval = draw.Share < 0.1f,
            experience = experience,
            points = experience / 10,
            masterResearch = [.. Enumerable.Range(0, 9).Select(research => Math.Max(0, Util.GetGuildLevel(experience) - research))],
            userResearch = [.. Enumerable.Range(0, 8).Select(research => experience / (20 + 10 * research))],
            founded = call.Realm.Birth.ToStringTime(),
            advanced = call.Now,
        };
    }
}
