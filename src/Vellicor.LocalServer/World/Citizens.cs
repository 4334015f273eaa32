namespace Vellicor.LocalServer;

/// <summary>The simulated players of one main server. Those with a higher index are mostly stronger.</summary>
sealed class Citizens(Realm realm, int mainServer)
{
    public const int Count = 3000;

    /// <summary>Each main server has a range of user numbers. Those of the simulated players begin at this position.</summary>
    const int FirstUserNo = 1000;

    const int UserNosPerMainServer = 1_000_000;

    public Realm Realm => realm;
    public int MainServer => mainServer;

    /// <summary>
    /// The highest stages of simulated players who have come further than they would have alone, by user number. Members of a player's guild keep up with the
    /// player.
    /// </summary>
    public Dictionary<int, int> RaisedHighestStages => field ??= ReadRaisedHighestStages();

    public Citizen this[int index] => new(this, index);

    public IEnumerable<Citizen> All => Enumerable.Range(0, Count).Select(index => this[index]);

    public int GetUserNo(int index) => MainServer * UserNosPerMainServer + FirstUserNo + index;

    /// <summary>Whether a user number belongs to a simulated player of this main server.</summary>
    public bool Contains(int userNo) => Find(userNo) is not null;

    /// <summary>The simulated player with a user number. Null if the number belongs to a real player or to another main server.</summary>
    public Citizen? Find(int userNo)
    {
        int index = userNo - GetUserNo(index: 0);
        return index is >= 0 and < Count ? this[index] : null;
    }

    /// <summary>All simulated players, ordered by how near their highest stage is to the given one. The nearest comes first.</summary>
    public IEnumerable<Citizen> GetNearestTo(int stage) => All.OrderBy(citizen => MathF.Abs(MathF.Log((float)citizen.HighestStage / stage)));

    Dictionary<int, int> ReadRaisedHighestStages() => Realm.Database
        .Read("SELECT user_no, stage FROM climber WHERE main = $1", row => (UserNo: row.GetInt32(0), Stage: row.GetInt32(1)), MainServer)
        .ToDictionary(row => row.UserNo, row => row.Stage);
}
