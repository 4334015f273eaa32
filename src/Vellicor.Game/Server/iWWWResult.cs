namespace Vellicor.Game;

/// <summary>Somebody who sends requests to the server and hears how they ended.</summary>
public interface iWWWResult
{
    /// <param name="data">With OK the answer's record or text. With ERROR a <see cref="Refused"/>, a <see cref="DiskFailure"/>, or the text of what failed.</param>
    void OnResult(eServerAPIType apiType, eServerResult result, object data);
}
