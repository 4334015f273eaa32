namespace Vellicor.Game;

/// <summary>Sends the requests of a window. Only the answer to the latest request is passed on, and only while the window is open.</summary>
public sealed class LatestRequest(Component window)
{
    PendingRequest? latest;

    /// <param name="onAnswered">Called with the answer.</param>
    /// <param name="onFailed">Called when the request has failed, also when the player is offline.</param>
    public void Request<T>(eServerAPIType apiType, string? jsonData, Action<T> onAnswered, Action onFailed) where T : class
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
                onAnswered((T)answer);
            else
                onFailed();
        });
        latest = request;
        WWWManager.Instance.CallServerAPI(request, apiType, jsonData);
    }

    /// <summary>Ignores the answer to the running request.</summary>
    public void Forget() => latest = null;

    sealed class PendingRequest(Action<PendingRequest, eServerResult, object> onEnded) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => onEnded(this, result, data);
    }
}
