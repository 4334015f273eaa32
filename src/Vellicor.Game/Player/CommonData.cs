namespace Vellicor.Game;

/// <summary>What the server tells all players alike: the running season and its rewards.</summary>
public sealed class CommonData
{
    public PvPInfo pvpInfo = new();
    public PvPRewardInfo pvpRewardInfo = new();
    public GuildBattleInfo guildBattleInfo = new();
    public GuildBattleRewardInfo guildBattleRewardInfo = new();

    public void Update()
    {
        pvpInfo.Update();
        guildBattleInfo.Update();
    }
}
