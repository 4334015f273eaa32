namespace Vellicor.Game;

/// <summary>
/// The window in which the player arranges the guild's members who fight for him. It opens right before a guild battle or the material dungeon. Each player
/// saves a formation of his own.
/// </summary>
public sealed class GuildBattleSearch : FormationWindow, iShow<eGuildBattleSearchType>
{
    bool isDungeon;

    protected override int[] SavedUserNos => Guild.army.GetAttackFormation();
    protected override bool ShouldMarkSave => isDungeon || GuildBattleBoard.ShouldFight;

    [Window(eWindowType.GuildBattleSearch)]
    public static SceneObject Build() => Build<GuildBattleSearch>("진형 설정", "전투 시작", window => window.OnClick_Save());

    public void Show(eGuildBattleSearchType guildBattleSearchType)
    {
        isDungeon = guildBattleSearchType == eGuildBattleSearchType.MaterialDungeon;
        Object.SetTitle(Locale.Text(isDungeon ? "진형 설정" : "길드전 진형 설정"));
        SaveCaption = Locale.Text(isDungeon ? "전투 시작" : "검색");
        Load();
        Guild.army.RefreshTeams();    // the members' heroes may be stronger now than when they were loaded
    }

    public void OnClick_Save()
    {
        SoundManager.PlayButtonClick();
        Save(Guild.army.SaveAttackFormation);
    }
}
