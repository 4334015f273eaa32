namespace Vellicor.Game;

/// <summary>Sends the requests of a window. Only the answer to the latest request is passed on, and only while the window is open.</summary>
public sealed class LatestRequest(Component window)
{
    PendingRequest? latest;

    /// <param name="answered">Called with the answer.</param>
    /// <param name="failed">Called when the request has failed, also when the player is offline.</param>
    public void Request<T>(eServerAPIType mode, string? data, Action<T> answered, Action failed) where T : class
    {
        var request = new PendingRequest((endedRequest, result, answer) =>
        {
            bool isOutdated = endedRequest != latest;
            if (isOutdated)
                return;
            latest = null;

            bool isWindowOpen = window.Exists() && window.Object.IsActive;
            if (!isWindowOpen)
                return;
            if (result == eServerResult.OK)
                answered((T)answer);
            else
                failed();
        });
        latest = request;
        WWWManager.Instance.CallServerAPI(request, mode, data);
    }

    /// <summary>Ignores the answer to the running request.</summary>
    public void Forget() => latest = null;

    sealed class PendingRequest(Action<PendingRequest, eServerResult, object> ended) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => ended(this, result, data);
    }
}
