namespace Vellicor.LocalServer;

/// <summary>
/// Citizens whose power is fixed for a time, because the player has met them in a match or on the islands. They are as strong as they were then,
/// wherever the player meets them. The database knows the class and its fields by their names.
/// </summary>
sealed class Rivals
{
    public List<Rival> people = [];

    /// <summary>The rivals of the player who sent the request, without those whose time is over.</summary>
    public static Rivals GetFor(RequestContext context)
    {
        var rivals = State.Read<Rivals>(context);
        rivals.people.RemoveAll(rival => string.CompareOrdinal(rival.until, context.NowText) <= 0);
        return rivals;
    }

    public Rival? Find(int userNo) => people.Find(rival => rival.userNo == userNo);

    /// <summary>Gives some citizens a power that doesn't change until a given time, and stores it.</summary>
    public void SetPowerUntil(RequestContext context, DateTime until, params IEnumerable<(int UserNo, long Power)> citizens)
    {
        foreach (var (userNo, power) in citizens)
        {
            people.RemoveAll(rival => rival.userNo == userNo);
            people.Add(new() { userNo = userNo, power = power, until = until.ToStringTime() });
        }
        State.Write(context, this);
    }
}

/// <summary>A citizen with a fixed power.</summary>
sealed class Rival
{
    public int userNo;
    public long power;

    /// <summary>Until this time, the citizen has this power. Afterwards, the power follows from the citizen's stage again.</summary>
    public string until = "";
}
