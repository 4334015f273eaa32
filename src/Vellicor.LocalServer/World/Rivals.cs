namespace Vellicor.LocalServer;

/// <summary>
/// People with whom the player has begun something: a match that their usual team would not have fitted, or a season of islands.
/// Until that is over they are as strong as they were then, wherever they are met.
/// </summary>
sealed class Rivals
{
    public List<Rival> people = [];

    public static Rivals Of(Call call)
    {
        var rivals = State.Read<Rivals>(call);
        rivals.people.RemoveAll(rival => string.CompareOrdinal(rival.until, call.ServerTimeText) <= 0);
        return rivals;
    }

    public Rival? Find(int userNo) => people.Find(rival => rival.userNo == userNo);

    public void Settle(Call call, DateTime until, params IEnumerable<(int UserNo, long Power)> strengths)
    {
        foreach (var (userNo, power) in strengths)
        {
            people.RemoveAll(rival => rival.userNo == userNo);
            people.Add(new() { userNo = userNo, power = power, until = until.ToStringTime() });
        }
        State.Keep(call, this);
    }
}

sealed class Rival
{
    public int userNo;
    public long power;
    public string until = "";
}
