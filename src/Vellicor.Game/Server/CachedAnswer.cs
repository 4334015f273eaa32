namespace Vellicor.Game;

/// <summary>Loads a table from the server that stays the same while the game runs. After a failure, the next call of Load tries again.</summary>
/// <param name="store">Called with the loaded table.</param>
sealed class CachedAnswer<T>(eServerAPIType apiType, Action<T> store) : iWWWResult where T : class
{
    bool isRequesting;
    Action? finished;

    /// <param name="finished">Called when the table was loaded or the request has failed. If several callers wait, only the last one is called.</param>
    public void Load(Action? finished)
    {
        this.finished = finished;
        if (isRequesting)
            return;
        isRequesting = true;
        WWWManager.Instance.CallServerAPI(this, apiType);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isRequesting = false;
        if (result == eServerResult.OK && data is T answer)
            store(answer);
        finished?.Invoke();
    }
}
