namespace Vellicor.Game;

/// <summary>What a spending question says. The texts are translated already.</summary>
/// <param name="give">Hands over what was paid for, right after the price was taken.</param>
/// <param name="paysLater">It takes the price itself, when the goods are there.</param>
public sealed record NeedAssetQuestionInfo(string title, eAssetType assetType, long amount,
    string content, string cancel, string ok, Action give, bool paysLater = false);
