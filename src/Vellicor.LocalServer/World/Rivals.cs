namespace Vellicor.LocalServer;

/// <summary>
/// People with whom the player has begun something: a match that their usual team would not have fitted, or a season of islands.
/// Until that is over they are as strong as they were then, wherever they are met.
/// </summary>
sealed class Rivals
{
    public List<Rival> people = [];

    public static Rivals GetFor(RequestContext context)
    {
        var rivals = State.Read<Rivals>(context);
        rivals.people.RemoveAll(rival => string.CompareOrdinal(rival.until, context.NowText) <= 0);
        return rivals;
    }

    public Rival? Find(int userNo) => people.Find(rival => rival.userNo == userNo);

    public void FixPower(RequestContext context, DateTime until, params IEnumerable<(int UserNo, long Power)> strengths)
    {
        foreach (var (userNo, power) in strengths)
        {
            people.RemoveAll(rival => rival.userNo == userNo);
            people.Add(new() { userNo = userNo, power = power, until = until.ToStringTime() });
        }
        State.Write(context, this);
    }
}

sealed class Rival
{
    public int userNo;
    public long power;
    public string until = "";
}
