namespace Vellicor.Game;

/// <summary>The card that announces the end of the player's research for the guild. A touch leads to the next research.</summary>
public sealed class FinishedResearchNotice : Notice<FinishedResearchNotice>
{
    /// <summary>Frames between two checks whether the research is over.</summary>
    const int CheckInterval = 60;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>
    /// When the player's research ends; empty when there is nothing to announce. It is stored in the settings, because the server forgets a research that
    /// ends while the player is away.
    /// </summary>
    public static string FinishTime
    {
        private get => SavePart.GetValidTime(World.Current.Settings.GetText(FinishTimeKey));
        set => World.Current.Settings.SetText(FinishTimeKey, value);
    }

    static string FinishTimeKey => Util.GetOwnKey("ResearchEnd");

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the card if the player's research is over.</summary>
    public void Show()
    {
        bool isFinished = FinishTime.Length > 0 && Util.GetDiffSec(FinishTime, Util.Now()) < 0;
        if (!isFinished)
            return;
        Card.Title = Locale.Text("길드 연구를 완료했습니다.");
        Appear();
    }

    /// <summary>
    /// Hides the card, which doesn't appear again for this research. Called when the player has seen the card, has stopped the research or started another one,
    /// or has left the guild.
    /// </summary>
    public void Dismiss()
    {
        FinishTime = "";
        Hide();
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(CheckInterval) && Guild.IsJoinedGuild())
            Show();
    }

    /// <summary>Opens the members' research in the guild's home.</summary>
    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        GuildMenuResearch.RememberedTab = GuildMenuResearch.MemberTab;
        bool hasEntered = WorldMapGuild.TryOpenFromAnywhere(eGuildMenu.Research);
        if (!hasEntered)
            return;    // the card stays for another try

        Guild.ClearFinishedResearch();
        Dismiss();
    }
}
