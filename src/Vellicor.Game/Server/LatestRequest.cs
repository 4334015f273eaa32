namespace Vellicor.Game;

/// <summary>Asks the server for what a window shows. Only the answer to the last question counts, and only while the window is open.</summary>
public sealed class LatestRequest(Component window)
{
    Pending? last;

    /// <param name="failed">Also when the player is offline.</param>
    public void Request<T>(eServerAPIType mode, string? data, Action<T> answered, Action failed) where T : class
    {
        Pending asked = last = new((asked, result, answer) =>
        {
            if (asked != last)
                return;
            last = null;
            if (!window.Exists() || !window.Object.IsActive)
                return;
            if (result == eServerResult.OK)
                answered((T)answer);
            else
                failed();
        });
        WWWManager.Instance.CallServerAPI(asked, mode, data);
    }

    /// <summary>The answer isn't wanted any more.</summary>
    public void Forget() => last = null;

    sealed class Pending(Action<Pending, eServerResult, object> ended) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => ended(this, result, data);
    }
}
