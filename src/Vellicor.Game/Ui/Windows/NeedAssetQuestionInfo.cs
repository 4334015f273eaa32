namespace Vellicor.Game;

/// <summary>What a spending question says. The texts are translated already.</summary>
public sealed record NeedAssetQuestionInfo(string title, eAssetType assetType, long amount, string content, string cancel, string ok);
