namespace Vellicor.Game;

/// <summary>The content of the question whether the player wants to spend something. All texts are in the player's language.</summary>
/// <param name="give">Gives the player the goods. It is called right after the price has been paid.</param>
/// <param name="paysLater">Whether <paramref name="give"/> also takes the price. That is so for goods that the server must deliver first.</param>
public sealed record NeedAssetQuestionInfo(string title, eAssetType assetType, long amount,
    string content, string cancel, string ok, Action give, bool paysLater = false);
