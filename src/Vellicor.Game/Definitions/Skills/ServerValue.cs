namespace Vellicor.Game;

/// <summary>A number that may be another on later servers.</summary>
readonly record struct ServerValue(float OnFirstServer, float InFirstGroup, float InSecondGroup, float Elsewhere)
{
    public static implicit operator ServerValue(float value) => new(value, value, value, value);

    /// <summary>For main server 1 and for all others.</summary>
    public static ServerValue ByServer(float first, float others) => new(first, others, others, others);

    /// <summary>For the first and the second group of servers and for all others.</summary>
    public static ServerValue ByGroup(float first, float second, float others) => new(first, first, second, others);

    /// <summary>On the server that is played on.</summary>
    public float Now => (DataManager.GetMainServer(), DataManager.GetServerGroup()) switch
    {
        (1, _) => OnFirstServer,
        (_, 1) => InFirstGroup,
        (_, 2) => InSecondGroup,
        _ => Elsewhere,
    };
}
