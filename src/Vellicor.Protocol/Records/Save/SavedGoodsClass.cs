using System.Text.Json.Serialization;

namespace Roveru77;

/// <summary>Keys of goods that the save already contains, so that the server never gives them twice.</summary>
public sealed class SavedGoodsClass : RestorePurchaseClass
{
    /// <summary>Keys of granted requests and of mails whose goods are in this save.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string[]? claims;

    /// <summary>
    /// Keys of requests that haven't been answered yet, or whose battle hasn't begun. If the server has granted them, their goods and battles are not in this save.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string[]? doubts;
}
