using System.Text.Json.Serialization;
using Roveru77;

namespace Vellicor.Game;

/// <summary>A guild as the server describes it.</summary>
public class UserGuildInfo : UserGuildInfoClass
{
    /// <summary>0 for the player's own guild: its level follows from its experience.</summary>
    [JsonInclude] public int guildLevel;
    public float GetQuestSilverGain() => 0f;
}
