namespace Vellicor.Game;

/// <summary>An object that sends requests to the server and is told how they ended.</summary>
public interface iWWWResult
{
    /// <param name="data">After OK, the answer's record or text. After ERROR, a <see cref="Refused"/>, a <see cref="DiskFailure"/>, or the text of the
    /// failure.</param>
    void OnResult(eServerAPIType apiType, eServerResult result, object data);
}
