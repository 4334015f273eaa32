namespace Vellicor.Game;

public sealed partial class UserData
{
    /// <summary>Shows the prologue to this player, although the record counts it as seen. It ends with the prologue.</summary>
    public bool IsPrologueWanted { get; set; }
}
