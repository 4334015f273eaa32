namespace Vellicor.Game;

/// <summary>How the guild stands when it attacks, right before a battle. Every member may change it.</summary>
public sealed class GuildBattleSearch : FormationWindow, iShow<eGuildBattleSearchType>
{
    bool isDungeon;

    protected override int[] SavedUserNos => Guild.army.GetAllyPosition();
    protected override bool ShouldMarkSave => isDungeon || GuildBattleBoard.ShouldFight;

    [Window(eMessageBoxType.GuildBattleSearch)]
    public static SceneObject Build() => Build<GuildBattleSearch>("진형 설정", "전투 시작", window => window.OnClick_Search());

    public void Show(eGuildBattleSearchType guildBattleSearchType)
    {
        isDungeon = guildBattleSearchType == eGuildBattleSearchType.MaterialDungeon;
        Object.SetTitle(Locale.Text(isDungeon ? "진형 설정" : "길드전 진형 설정"));
        SaveCaption = Locale.Text(isDungeon ? "전투 시작" : "검색");
        Load();
        Guild.army.GetAllyData();    // the members have grown since the game has heard of them
    }

    public void OnClick_Search()
    {
        SoundManager.PlayButtonClick();
        Save(Guild.army.SetPosition);
    }
}
