using System.Text.Json.Serialization;

namespace Roveru77;

public class MailInfoClass
{
    public string title = "";
    public List<AssetInfoClass> assetList = [];
    public string? remainTime;
    public string date = "";

    /// <summary>The server's key: by it a save tells that the mail has arrived. Null for what the game has written itself.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? claim;
}
