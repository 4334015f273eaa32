namespace Vellicor.Game;

/// <summary>Tells that the player's research for the guild is over. A touch leads to the next one.</summary>
public sealed class CompleteResearchUI : Notice<CompleteResearchUI>
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>When the player's research ends, until this has been told. The server forgets a run that is over, also while the player is away.</summary>
    public static string FinishTime
    {
        private get => SavePart.Time(World.Current.Settings.GetText(EndKey));
        set => World.Current.Settings.SetText(EndKey, value);
    }

    static string EndKey => Util.GetOwnKey("ResearchEnd");

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the card if there is a research to tell of.</summary>
    public void Show()
    {
        if (FinishTime.Length == 0 || Util.GetDiffSec(FinishTime, Util.Now()) >= 0 || !MissionManager.Instance.CompletedAllMission())
            return;
        Card.Title = Locale.Text("길드 연구를 완료했습니다.");
        Appear();
    }

    /// <summary>There is nothing to tell any more: the player knows it, does the next research, or has left the guild.</summary>
    public void Dismiss()
    {
        FinishTime = "";
        Hide();
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60) && Guild.IsJoinedGuild())
            Show();
    }

    /// <summary>Enters the guild's home where the members' research is.</summary>
    public override void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        GuildMenuResearch.RememberedTab = GuildMenuResearch.MemberTab;
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        // The islands have no houses.
        if (WorldMap.Instance.GetCurrentMapMode() == eWorldMapMode.Island)
            WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Forest);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        if (!WorldMapGuild.Instance.IsShow())
            return;    // the card stays for another try
        Guild.ClearFinishedResearch();
        Dismiss();
    }
}
