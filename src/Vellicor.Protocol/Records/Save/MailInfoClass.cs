using System.Text.Json.Serialization;

namespace Roveru77;

public class MailInfoClass
{
    public string title = "";
    public List<AssetInfoClass> assetList = [];

    /// <summary>Until when the mail is kept.</summary>
    public string? remainTime;

    /// <summary>When the mail arrived.</summary>
    public string date = "";

    /// <summary>
    /// The server's key for the mail. A save that contains the key proves that the mail has arrived. Null for mails that the game itself has written.
    /// </summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? claim;
}
