namespace Vellicor.Game;

/// <summary>
/// Requests by which the server grants something that the game hands out, or does something that the game charges for. A claim is written to the
/// disk before it is sent, and stays there until the server has confirmed a save that contains the goods or the price. Claims that are still open
/// at the next start are sent again under their old keys, and the server repeats its answers.
/// </summary>
public sealed class Claims
{
    /// <summary>
    /// The answers to all claims of this run by their keys, or null for a refusal. A claim that was sent twice may be answered twice: then the first
    /// answer counts, since the second may refuse what the player has already got. Also contains the keys of received mails, without an answer.
    /// </summary>
    readonly Dictionary<string, object?> answers = [];

    /// <summary>The keys of claims and mails that have changed the player's record since the last confirmed save.</summary>
    readonly HashSet<string> grantedKeys = [];

    static string Key => Util.GetServerKey() + nameof(Claims);

    /// <summary>The claims in the settings file. Setting them writes the file at once.</summary>
    static List<Claim> StoredClaims
    {
        get => StoredRecord.Read<List<Claim>>(Key) ?? [];
        set
        {
            StoredRecord.Write(Key, value);
            World.Current.Settings.Save();
        }
    }

    /// <summary>The player's claims that haven't been answered yet.</summary>
    internal IEnumerable<Claim> Open => StoredClaims.Where(claim => claim.userNo == DataManager.GetUserNo() && !grantedKeys.Contains(claim.key));

    /// <summary>The keys of all claims and mails whose goods the next save contains; null when there are none.</summary>
    internal string[]? GrantedKeys => grantedKeys.Count > 0 ? [.. grantedKeys] : null;

    /// <summary>The key to send a claim under. A request with the same data as an open claim counts as its repetition and gets the same key.</summary>
    internal string GetOrAddKey(eServerAPIType apiType, string? data)
    {
        Claim? sameClaim = Open.FirstOrDefault(claim => claim.apiType == apiType && claim.data == data);
        return sameClaim?.key ?? AddClaim(apiType, data);
    }

    /// <returns>The key of the new claim.</returns>
    internal string AddClaim(eServerAPIType apiType, string? data)
    {
        var claim = new Claim { userNo = DataManager.GetUserNo(), apiType = apiType, data = data, key = Guid.NewGuid().ToString("N") };
        StoredClaims = [.. StoredClaims, claim];
        return claim.key;
    }

    /// <summary>Whether a claim of this kind waits for its answer.</summary>
    internal bool IsOpen(eServerAPIType apiType) => FindOpen(apiType) is not null;

    /// <summary>The oldest claim of this kind that waits for its answer.</summary>
    internal Claim? FindOpen(eServerAPIType apiType) => Open.FirstOrDefault(claim => claim.apiType == apiType);

    /// <summary>
    /// Ends all open claims of this kind without an answer, because the player is told that they have failed. They aren't sent again, and an answer
    /// that still comes charges nothing.
    /// </summary>
    internal void Abandon(eServerAPIType apiType)
    {
        string[] keys = [.. Open.Where(claim => claim.apiType == apiType).Select(claim => claim.key)];
        foreach (string key in keys)
            answers.TryAdd(key, null);
        Remove(keys);
    }

    /// <summary>Handles the end of a claim: hands out what the server grants, and replaces a repeated answer by the first one.</summary>
    /// <returns>False when the server hasn't answered, so that the claim stays open.</returns>
    internal bool TryFinishWithFirstAnswer(ServerCall call, ref eServerResult result, ref object answer)
    {
        string key = call.Key!;
        if (answers.TryGetValue(key, out object? firstAnswer))
        {
            if (firstAnswer is not null)
            {
                result = eServerResult.OK;
                answer = firstAnswer;
            }
            return true;
        }

        bool isGranted = result == eServerResult.OK;
        if (!isGranted && answer is not Refused)
            return false;

        answers[key] = isGranted ? answer : null;
        bool hasChangedPlayer = isGranted && call.Mode.Grant!(call.Data, answer);
        if (hasChangedPlayer)
        {
            grantedKeys.Add(key);
            DataManager.Instance.SaveNow();
        }
        else
        {
            Remove([key]);
        }
        return true;
    }

    /// <summary>Notes the key of a mail from the server. The server sends the mail again until a save names this key.</summary>
    /// <returns>False when the mail has already been received.</returns>
    internal bool TryAddMail(string mailKey) => answers.TryAdd(mailKey, null) && grantedKeys.Add(mailKey);

    /// <summary>Removes claims that are done: a confirmed save contains their goods, or there were none.</summary>
    internal void Remove(string[] keys)
    {
        if (keys.Length == 0)
            return;
        StoredClaims = StoredClaims.FindAll(claim => !keys.Contains(claim.key));
        grantedKeys.ExceptWith(keys);
    }
}

/// <summary>A request that the server hasn't confirmed yet, in the form in which the settings file stores it.</summary>
sealed class Claim
{
    public int userNo;
    public eServerAPIType apiType;
    public string? data;
    public string key = "";
}
