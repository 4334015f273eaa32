namespace Vellicor.Game;

/// <summary>The content of the question whether the player wants to spend something. All texts are in the player's language.</summary>
/// <param name="giveGoods">Gives the player the goods. Called when the player agrees. Usually the price has been paid just before.</param>
/// <param name="isPaidOnDelivery">Whether <paramref name="giveGoods"/> itself takes the price, because the server must deliver the goods first.</param>
public sealed record NeedAssetQuestionInfo(string title, eAssetType assetType, long amount,
    string content, string cancel, string ok, Action giveGoods, bool isPaidOnDelivery = false);
