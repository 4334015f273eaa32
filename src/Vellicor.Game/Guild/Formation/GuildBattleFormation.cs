namespace Vellicor.Game;

/// <summary>The window with the formation in which the guild defends itself. Every member can look at it, but only the master can save it.</summary>
public sealed class GuildBattleFormation : FormationWindow, iShow
{
    protected override int[] SavedUserNos => Guild.army.GetDefenceFormation();

    [Window(eWindowType.GuildBattleFormation)]
    public static SceneObject Build() =>
        Build<GuildBattleFormation>("길드 기본 방어 진형 설정", "기본 방어 진형 설정", window => window.OnClick_Save());

    public void Show() => Load();

    public void OnClick_Save()
    {
        SoundManager.PlayButtonClick();
        if (GuildManage.RequireMaster())
            Save(Guild.army.SaveDefenceFormation);
    }
}
