using System.Collections;

namespace Vellicor.Game;

/// <summary>Asks whether the server is there, before something is paid for that it has to know at once. Silence is a no, and a no is told.</summary>
public sealed class ConnectionCheck : iWWWResult
{
    const float MaxTime = 5f;

    eServerResult answer = eServerResult.NONE;

    public bool Succeeded => answer == eServerResult.OK;

    /// <summary>To be waited for. An answer that comes after it counts no more.</summary>
    public IEnumerator coRequest()
    {
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        for (float time = 0f; time < MaxTime && answer == eServerResult.NONE; time += World.Current.FrameTime)
            yield return null;
        if (!Succeeded)
            Toast.Show(eToastMessage.NeedToConnect);
    }

    /// <summary>Goes on only when the server is there. Until then the button is locked; a window that is opened anew has to unlock it.</summary>
    public static IEnumerator coRunWhenConnected(KitButton button, Action then)
    {
        var connection = new ConnectionCheck();
        button.IsLocked = true;
        yield return connection.coRequest();
        button.IsLocked = false;
        if (connection.Succeeded)
            then();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => answer = result;
}
