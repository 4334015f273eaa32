namespace Vellicor.Game;

/// <summary>Which members stand where when the guild fights.</summary>
public sealed class GuildFormation
{
    public const int PositionCount = UserGuildData.MaxMembers, MinMembers = 5;

    readonly GuildBattleHeroInfo?[] members = new GuildBattleHeroInfo?[PositionCount];

    public GuildBattleHeroInfo? this[int place] => members[place];

    public bool CanFight => members.Count(member => member is not null) >= MinMembers;

    public bool IsHeroInPosition(GuildBattleHeroInfo member) => Array.IndexOf(members, member) >= 0;

    /// <param name="saved">A user number for each place. Numbers of people who have left the guild leave their place empty.</param>
    public void Load(int[] saved, List<GuildBattleHeroInfo> guild)
    {
        Array.Clear(members);
        for (int place = 0; place < Math.Min(saved.Length, PositionCount); place++)
            if (guild.Find(member => member.userNo == saved[place]) is { } member)
                Place(member, place);
    }

    /// <summary>A member stands in one place at most; null empties the place.</summary>
    public void Place(GuildBattleHeroInfo? member, int place)
    {
        if (member is not null && Array.IndexOf(members, member) is >= 0 and var before)
            members[before] = null;
        members[place] = member;
    }

    /// <summary>The same, but whoever stands there takes the place that the member leaves.</summary>
    public void Move(GuildBattleHeroInfo member, int place)
    {
        int before = Array.IndexOf(members, member);
        GuildBattleHeroInfo? other = members[place];
        Place(member, place);
        if (before >= 0)
            members[before] = other;
    }

    /// <summary>The sturdy ones in front. Whoever finds no place stays at home.</summary>
    public void ArrangeByJob(List<GuildBattleHeroInfo> guild)
    {
        Array.Clear(members);
        int place = 0;
        foreach (GuildBattleHeroInfo member in guild.OrderBy(member => Array.IndexOf(Formation.JobOrder, member.hero.GetJob())).Take(PositionCount))
            members[place++] = member;
    }

    public int[] ToUserNos() => [.. members.Select(member => member?.userNo ?? 0)];
}
