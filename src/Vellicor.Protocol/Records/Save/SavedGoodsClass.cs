using System.Text.Json.Serialization;

namespace Roveru77;

/// <summary>What a save holds the goods of, so that the server never gives them again.</summary>
public sealed class SavedGoodsClass : RestorePurchaseClass
{
    /// <summary>Keys of requests that were granted, and of mails that the server has sent.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string[]? claims;

    /// <summary>Keys of requests that have no answer yet. What the server has done for them is not in this save.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string[]? doubts;
}
