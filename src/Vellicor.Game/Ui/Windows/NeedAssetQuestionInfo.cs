namespace Vellicor.Game;

/// <summary>What a spending question says. The texts are translated already.</summary>
/// <param name="give">Hands over what was paid for, right after the price was taken.</param>
public sealed record NeedAssetQuestionInfo(string title, eAssetType assetType, long amount, string content, string cancel, string ok, Action give);
