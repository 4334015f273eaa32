namespace Vellicor.LocalServer;

/// <summary>
/// Simulated players whose power is fixed for a time, because the player has met them in a match or on the islands. They keep this power wherever the player
/// meets them. The database knows the class and its fields by their names.
/// </summary>
sealed class Rivals
{
    public List<Rival> people = [];

    /// <summary>Loads the simulated players whose power doesn't change for some time, without those for whom this time is over.</summary>
    public static Rivals GetFor(RequestContext context)
    {
        var rivals = State.Read<Rivals>(context);
        rivals.people.RemoveAll(rival => string.CompareOrdinal(rival.until, context.NowText) <= 0);
        return rivals;
    }

    public Rival? Find(int userNo) => people.Find(rival => rival.userNo == userNo);

    /// <summary>Gives some simulated players a power that doesn't change until a given time, and stores it.</summary>
    public void SetPowerUntil(RequestContext context, DateTime until, params IEnumerable<(int UserNo, long Power)> citizens)
    {
        foreach (var (userNo, power) in citizens)
        {
            people.RemoveAll(rival => rival.userNo == userNo);
            people.Add(new Rival { userNo = userNo, power = power, until = until.ToStringTime() });
        }
        State.Write(context, this);
    }
}

/// <summary>A simulated player with a fixed power.</summary>
sealed class Rival
{
    public int userNo;
    public long power;

    /// <summary>The simulated player has the fixed power until this time. Afterwards, the power follows from the highest stage again.</summary>
    public string until = "";
}
