namespace Vellicor.Game;

/// <summary>The window with the rewards that guilds get at the end of a battle season.</summary>
public sealed class GuildBattleReward : Component, iShow
{
    const float TableHeight = 700f;

    GuildBattleRewardTable table = null!;    // assigned by Build

    [Window(eWindowType.GuildBattleReward)]
    static SceneObject Build() => Kit.Window<GuildBattleReward>("길드전 보상", (window, body) =>
    {
        window.table = GuildBattleRewardTable.Build(body.Object, body.ReserveBox(TableHeight));
        body.TranslatedLabel("시즌 종료 후 보상은 우편함으로 자동 발송됩니다.");
    }, WindowSize.Tall);

    public void Show() => table.Show();
}
