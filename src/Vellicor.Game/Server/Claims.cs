namespace Vellicor.Game;

/// <summary>
/// Keeps the requests by which the player gets goods from the server or pays for a service, so that none is lost and none is done twice. Each is written to the
/// disk before it is sent, and stays there until the server has confirmed a save that contains the goods or the price. At the next start of the game, those
/// that are left are sent again under their old keys, and the server repeats its answers.
/// </summary>
public sealed class Claims
{
    /// <summary>
    /// The server's answers to requests for goods and paid services since the game was started, by the requests' keys. The answer is null if the server has
    /// refused the request, or if the game has given it up. The keys of received mails are also here, with null, so that no mail is received twice.
    /// </summary>
    readonly Dictionary<string, object?> settledAnswers = [];

    /// <summary>
    /// The keys of the requests and mails that have given the player goods, or taken a price from him, since the server confirmed his last save.
    /// </summary>
    readonly HashSet<string> grantedKeys = [];

    static string Key => Util.GetServerKey() + nameof(Claims);

    /// <summary>
    /// The requests for goods and paid services that the settings file remembers until they are done. Setting the list writes the file at once.
    /// </summary>
    static List<Claim> StoredClaims
    {
        get => StoredRecord.Read<List<Claim>>(Key) ?? [];
        set
        {
            StoredRecord.Write(Key, value);
            World.Current.Settings.Save();
        }
    }

    /// <summary>The player's requests for goods and paid services that the server hasn't answered yet.</summary>
    internal IEnumerable<Claim> Open => StoredClaims.Where(claim => claim.userNo == DataManager.GetUserNo() && !grantedKeys.Contains(claim.key));

    /// <summary>
    /// The same keys for the next save, or null if there are none. They tell the server that the save already contains these goods and prices, so that nothing
    /// is given or taken again.
    /// </summary>
    internal string[]? GrantedKeys => grantedKeys.Count > 0 ? [.. grantedKeys] : null;

    /// <summary>
    /// The key under which a request for goods or a paid service is sent. If the server hasn't answered the same request yet, the old key is used
    /// again, so that the server doesn't grant it twice.
    /// </summary>
    internal string GetOrAddKey(eServerAPIType apiType, string? data)
    {
        Claim? sameClaim = Open.FirstOrDefault(claim => claim.apiType == apiType && claim.data == data);
        return sameClaim?.key ?? AddClaim(apiType, data);
    }

    /// <summary>Stores a new request for goods or a paid service in the settings file, so that it can be repeated until the server answers.</summary>
    /// <returns>The key under which the request is sent.</returns>
    internal string AddClaim(eServerAPIType apiType, string? data)
    {
        var claim = new Claim { userNo = DataManager.GetUserNo(), apiType = apiType, data = data, key = Guid.NewGuid().ToString("N") };
        StoredClaims = [.. StoredClaims, claim];
        return claim.key;
    }

    /// <summary>Whether the server hasn't answered a request for goods or a paid service of this kind yet.</summary>
    internal bool IsOpen(eServerAPIType apiType) => FindOpen(apiType) is not null;

    /// <summary>The oldest request for goods or a paid service of this kind that the server hasn't answered yet, or null if there is none.</summary>
    internal Claim? FindOpen(eServerAPIType apiType) => Open.FirstOrDefault(claim => claim.apiType == apiType);

    /// <summary>
    /// Gives up all unanswered requests for goods or paid services of this kind, because the player is told that they have failed. They aren't sent
    /// again. If an answer still comes, the player gets nothing and pays nothing.
    /// </summary>
    internal void Abandon(eServerAPIType apiType)
    {
        string[] keys = [.. Open.Where(claim => claim.apiType == apiType).Select(claim => claim.key)];
        foreach (string key in keys)
            settledAnswers.TryAdd(key, null);
        EndClaims(keys);
    }

    /// <summary>Whether a request for goods or a paid service was answered before, because it was sent twice, or was given up.</summary>
    /// <param name="grantedAnswer">The first answer, or null if the server refused the request or the game gave it up.</param>
    internal bool IsSettled(ServerCall call, out object? grantedAnswer) => settledAnswers.TryGetValue(call.Key!, out grantedAnswer);

    /// <summary>Called when the server has refused a request for goods or a paid service.</summary>
    internal void Refuse(ServerCall call)
    {
        string key = call.Key!;
        settledAnswers[key] = null;
        EndClaims([key]);
    }

    /// <summary>Called when the server has granted a request for goods or a paid service. Gives the player the goods, or takes the price.</summary>
    internal void Grant(ServerCall call, object answer)
    {
        string key = call.Key!;
        settledAnswers[key] = answer;
        bool hasChangedPlayer = call.Kind.Grant!(call.Data, answer);
        if (hasChangedPlayer)
        {
            grantedKeys.Add(key);
            DataManager.Instance.SaveNow();
        }
        else
        {
            EndClaims([key]);
        }
    }

    /// <summary>
    /// Remembers the key of a mail that the server has sent. The next save tells the server this key. Until then, the server may send the mail again.
    /// </summary>
    /// <returns>False when the mail has already been received.</returns>
    internal bool TryAddMail(string mailKey) => settledAnswers.TryAdd(mailKey, null) && grantedKeys.Add(mailKey);

    /// <summary>Forgets the requests and mails with these keys, because they are done or given up.</summary>
    internal void EndClaims(string[] keys)
    {
        if (keys.Length == 0)
            return;
        StoredClaims = StoredClaims.FindAll(claim => !keys.Contains(claim.key));
        grantedKeys.ExceptWith(keys);
    }
}

/// <summary>A request for goods or a paid service, in the form in which the settings file stores it until the request is done.</summary>
sealed class Claim
{
    public int userNo;
    public eServerAPIType apiType;
    public string? data;
    public string key = "";
}
