namespace Vellicor.Game;

/// <summary>A caller of the server.</summary>
public interface iWWWResult
{
    /// <param name="data">The answer record, the answer's text, or the text of what failed.</param>
    void OnResult(eServerAPIType apiType, eServerResult result, object data);
}
