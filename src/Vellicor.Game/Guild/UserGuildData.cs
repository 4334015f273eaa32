namespace Vellicor.Game;

[NotYet]
public sealed class UserGuildData
{
    public UserGuildInfo guildInfo = new();

    public void Update() { }
    public void RequestGuildInfo(bool needToForceUpdate) { }
    public float GetMasterEffectValue(eMasterResearchType researchType) => 0f;
    public int GetUserResearchValue(eUserResearchType researchType) => 0;
    public bool IsJoinedGuild() => guildInfo.guildNo != 0;
}
