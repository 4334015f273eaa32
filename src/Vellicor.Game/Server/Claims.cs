namespace Vellicor.Game;

/// <summary>
/// Requests by which the server grants what the game hands out itself, or does what the game pays for. Each is on the disk before it is sent, and
/// stays there until a confirmed save holds goods or price. What is still open at the next start is asked for again under its key: the server
/// gives the same answer, unless a save has told it that the goods are there.
/// </summary>
public sealed class Claims
{
    /// <summary>
    /// Claims and mails that have been answered in this run, with what was granted. Whoever asks twice may be answered twice, however late; and the
    /// second answer may get lost, or refuse what a save holds already.
    /// </summary>
    readonly Dictionary<string, object?> ended = [];

    /// <summary>Those of them that have changed the player's record, until a confirmed save holds it.</summary>
    readonly HashSet<string> given = [];

    static string Key => Util.GetServerKey() + nameof(Claims);

    static List<Claim> StoredClaims
    {
        get => StoredRecord.Read<List<Claim>>(Key) ?? [];
        set
        {
            StoredRecord.Write(Key, value);
            World.Current.Settings.Save();
        }
    }

    /// <summary>Asked for, and without an answer so far.</summary>
    internal IEnumerable<Claim> Open => StoredClaims.Where(claim => claim.userNo == DataManager.GetUserNo() && !given.Contains(claim.key));

    /// <summary>Keys of those whose goods the next save holds; null when there are none.</summary>
    internal string[]? Given => given.Count > 0 ? [.. given] : null;

    /// <summary>The key of a claim. Whoever asks for the same again means the same.</summary>
    internal string GetOrAddKey(eServerAPIType apiType, string? data) =>
        Open.FirstOrDefault(claim => claim.apiType == apiType && claim.data == data)?.key ?? AddClaim(apiType, data);

    internal string AddClaim(eServerAPIType apiType, string? data)
    {
        var claim = new Claim { userNo = DataManager.GetUserNo(), apiType = apiType, data = data, key = Guid.NewGuid().ToString("N") };
        StoredClaims = [.. StoredClaims, claim];
        return claim.key;
    }

    /// <summary>The server doesn't count yet what it will be told.</summary>
    internal bool IsOpen(eServerAPIType apiType) => Find(apiType) is not null;

    /// <summary>The oldest of this kind that is still open.</summary>
    internal Claim? Find(eServerAPIType apiType) => Open.FirstOrDefault(claim => claim.apiType == apiType);

    /// <summary>
    /// The player hears that it has failed: it isn't asked for again, and an answer that still comes takes no price. Whoever says instead that it
    /// isn't known yet leaves the claim open.
    /// </summary>
    internal void GiveUp(eServerAPIType apiType)
    {
        string[] keys = [.. Open.Where(claim => claim.apiType == apiType).Select(claim => claim.key)];
        foreach (string key in keys)
            ended.TryAdd(key, null);
        Forget(keys);
    }

    /// <returns>False when nobody knows yet whether it was granted.</returns>
    internal bool TryFinish(ServerCall call, ref eServerResult result, ref object answer)
    {
        if (ended.TryGetValue(call.Key!, out object? granted))
        {
            if (granted is not null)
                (result, answer) = (eServerResult.OK, granted);
            return true;
        }
        if (result != eServerResult.OK && answer is not Refused)
            return false;
        ended[call.Key!] = result == eServerResult.OK ? answer : null;
        if (result == eServerResult.OK && call.Mode.Grant!(call.Data, answer))
        {
            given.Add(call.Key!);
            DataManager.Instance.SaveNow();
        }
        else
            Forget([call.Key!]);
        return true;
    }

    /// <summary>The server has sent a mail. It comes again until a save names its key, whether it lies in the box by then or was opened.</summary>
    /// <returns>False when it is here already.</returns>
    internal bool TryAddMail(string mail) => ended.TryAdd(mail, null) && given.Add(mail);

    /// <summary>A confirmed save holds the goods, or there are none.</summary>
    internal void Forget(string[] keys)
    {
        if (keys.Length == 0)
            return;
        StoredClaims = StoredClaims.FindAll(claim => !keys.Contains(claim.key));
        given.ExceptWith(keys);
    }
}

sealed class Claim
{
    public int userNo;
    public eServerAPIType apiType;
    public string? data;
    public string key = "";
}
