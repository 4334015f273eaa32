using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Checks whether the server answers, before the player pays for something that the server must know at once. Without an answer, a toast tells the player to
/// check the connection.
/// </summary>
public sealed class ConnectionCheck : iWWWResult
{
    /// <summary>Seconds after which a silent server counts as unreachable.</summary>
    const float TimeLimit = 5f;

    eServerResult answer = eServerResult.NONE;

    public bool Succeeded => answer == eServerResult.OK;

    /// <summary>Asks the server and waits for its answer, at most until the time limit. An answer that comes later doesn't count.</summary>
    public IEnumerator coRequest()
    {
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        for (float elapsed = 0f; elapsed < TimeLimit && answer == eServerResult.NONE; elapsed += World.Current.FrameTime)
            yield return null;
        if (!Succeeded)
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>
    /// Runs an action if the server answers. Until then, the button is locked. If the button's window is closed in the meantime, this routine stops and the
    /// button stays locked, so the window has to unlock it when it opens again.
    /// </summary>
    public static IEnumerator coRunWhenConnected(KitButton button, Action action)
    {
        var connection = new ConnectionCheck();
        button.IsLocked = true;
        yield return connection.coRequest();
        button.IsLocked = false;
        if (connection.Succeeded)
            action();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => answer = result;
}
