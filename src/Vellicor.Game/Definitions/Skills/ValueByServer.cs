namespace Vellicor.Game;

/// <summary>A number that depends on the main server on which the player plays.</summary>
/// <param name="FirstServer">The number on main server 1.</param>
/// <param name="FirstGroup">The number on the other servers of the first group.</param>
/// <param name="SecondGroup">The number on the servers of the second group.</param>
/// <param name="OtherGroups">The number on all later servers.</param>
readonly record struct ValueByServer(float FirstServer, float FirstGroup, float SecondGroup, float OtherGroups)
{
    /// <summary>Makes a number that is the same on all servers.</summary>
    public static implicit operator ValueByServer(float value) => new(value, value, value, value);

    /// <summary>Makes one number for main server 1, and another one for all other servers.</summary>
    public static ValueByServer ByServer(float firstServer, float otherServers) => new(firstServer, otherServers, otherServers, otherServers);

    /// <summary>Makes a number for the first group of servers, one for the second group, and one for all later groups.</summary>
    public static ValueByServer ByGroup(float firstGroup, float secondGroup, float otherGroups) => new(firstGroup, firstGroup, secondGroup, otherGroups);

    public float OnThisServer
    {
        get
        {
            if (DataManager.IsFirstMainServer)
                return FirstServer;
            return DataManager.GetServerGroup() switch
            {
                1 => FirstGroup,
                2 => SecondGroup,
                _ => OtherGroups,
            };
        }
    }
}
