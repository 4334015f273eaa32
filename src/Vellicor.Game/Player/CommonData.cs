namespace Vellicor.Game;

/// <summary>Data of the server that are the same for all players: the running seasons and their rewards.</summary>
public sealed class CommonData
{
    public PvPSeasons pvpInfo = new();
    public PvPRewardInfo pvpRewardInfo = new();
    public GuildBattleInfo guildBattleInfo = new();
    public GuildBattleRewardInfo guildBattleRewardInfo = new();

    public void Update()
    {
        pvpInfo.Update();
        guildBattleInfo.Update();
    }
}
