namespace Vellicor.Game;

/// <summary>The positions of a guild's members in a battle.</summary>
public sealed class GuildFormation
{
    public const int PositionCount = UserGuildData.MaxMembers;

    /// <summary>How many members the formation must contain at least.</summary>
    public const int MinMembers = 5;

    /// <summary>The member at each position; null for an empty position.</summary>
    readonly GuildBattleMember?[] members = new GuildBattleMember?[PositionCount];

    public GuildBattleMember? this[int position] => members[position];

    public bool CanFight => members.Count(member => member is not null) >= MinMembers;

    public bool Contains(GuildBattleMember member) => Array.IndexOf(members, member) >= 0;

    public void Clear() => Array.Clear(members);

    /// <summary>Restores a saved formation. The positions of people who have left the guild stay empty.</summary>
    /// <param name="userNos">The user number for each position, or 0 for an empty one.</param>
    /// <param name="guildMembers">All members of the guild.</param>
    public void Load(int[] userNos, List<GuildBattleMember> guildMembers)
    {
        Clear();
        for (int position = 0; position < Math.Min(userNos.Length, PositionCount); position++)
        {
            GuildBattleMember? member = guildMembers.Find(candidate => candidate.userNo == userNos[position]);
            if (member is not null)
                Place(member, position);
        }
    }

    /// <summary>Puts a member on a position, in place of whoever stands there. The member's former position becomes empty.</summary>
    /// <param name="member">The member, or null to empty the position.</param>
    public void Place(GuildBattleMember? member, int position)
    {
        int formerPosition = member is null ? -1 : Array.IndexOf(members, member);
        if (formerPosition >= 0)
            members[formerPosition] = null;
        members[position] = member;
    }

    /// <summary>Puts a member on a position. Whoever stands there moves to the member's former position.</summary>
    public void Move(GuildBattleMember member, int position)
    {
        int formerPosition = Array.IndexOf(members, member);
        GuildBattleMember? replacedMember = members[position];
        Place(member, position);
        if (formerPosition >= 0)
            members[formerPosition] = replacedMember;
    }

    /// <summary>Fills the formation with members, beginning with the heroes who can take the most damage.</summary>
    public void ArrangeByJob(List<GuildBattleMember> guildMembers)
    {
        Clear();
        IEnumerable<GuildBattleMember> sortedMembers = guildMembers.OrderBy(member => Array.IndexOf(Formation.JobOrder, member.hero.GetJob()));
        int position = 0;
        foreach (GuildBattleMember member in sortedMembers.Take(PositionCount))
        {
            members[position] = member;
            position++;
        }
    }

    /// <summary>The user number for each position, or 0 for an empty one.</summary>
    public int[] ToUserNos() => [.. members.Select(member => member?.userNo ?? 0)];
}
