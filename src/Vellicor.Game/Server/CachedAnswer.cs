namespace Vellicor.Game;

/// <summary>A table that stays the same while the game runs: asked for once, and again by whoever needs it while it isn't there.</summary>
sealed class CachedAnswer<T>(eServerAPIType apiType, Action<T> take) : iWWWResult where T : class
{
    bool isAsking;
    Action? answered;

    /// <param name="answered">Told when the table is there, and when it can't be had. Of several only the last one is told.</param>
    public void Load(Action? answered)
    {
        this.answered = answered;
        if (isAsking)
            return;
        isAsking = true;
        WWWManager.Instance.CallServerAPI(this, apiType);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isAsking = false;
        if (result == eServerResult.OK && data is T answer)
            take(answer);
        answered?.Invoke();
    }
}
