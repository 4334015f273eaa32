namespace Vellicor.Game;

/// <summary>Loads data from the server that don't change while the game runs. After a failure, the next call of <see cref="Load"/> tries again.</summary>
/// <param name="onLoaded">Called with the loaded data.</param>
sealed class CachedAnswer<T>(eServerAPIType apiType, Action<T> onLoaded) : iWWWResult where T : class
{
    bool isRequestRunning;
    Action? onFinished;

    /// <param name="onFinished">Called when the data were loaded or the request has failed. If this method is called again before that, only the last action is
    /// called.</param>
    public void Load(Action? onFinished)
    {
        this.onFinished = onFinished;
        if (isRequestRunning)
            return;
        isRequestRunning = true;
        WWWManager.Instance.CallServerAPI(this, apiType);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isRequestRunning = false;
        if (result == eServerResult.OK && data is T answer)
            onLoaded(answer);
        onFinished?.Invoke();
    }
}
