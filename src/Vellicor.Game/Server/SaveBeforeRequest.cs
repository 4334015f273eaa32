using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Saves the game before a request about which the server decides by the last save. Without this, the server wouldn't know the stages that the player has
/// cleared since then, and would refuse what the game already allows.
/// </summary>
public sealed class SaveBeforeRequest
{
    /// <summary>Whether the server has the save, so that the request can be sent. Otherwise the player has read a message.</summary>
    public bool Succeeded { get; private set; }

    /// <summary>
    /// Saves the game, and waits for the result. The connection is checked first, because the save would wait long for a server that doesn't answer, and the
    /// player waits meanwhile.
    /// </summary>
    public IEnumerator coSave()
    {
        var connection = new ConnectionCheck();
        yield return connection.coRequest();
        if (!connection.Succeeded)
            yield break;

        DataManager data = DataManager.Instance;
        data.SaveNow();
        yield return Wait.Until(data.userData.IsFinishedSave);
        Succeeded = data.lastSaveResult == eServerResult.OK;
    }
}
