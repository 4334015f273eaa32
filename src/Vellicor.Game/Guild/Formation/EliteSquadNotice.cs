namespace Vellicor.Game;

/// <summary>The card that tells the guild's master to choose who fights the elite battles of the new season. A touch leads to the guild battles.</summary>
public sealed class EliteSquadNotice : Notice<EliteSquadNotice>
{
    /// <summary>Frames between two checks whether a new season has begun.</summary>
    const int CheckInterval = 60;

    const int MembersBesidesMaster = CommonDefinition.MAX_ELITE_MEMBER - 1;

    /// <summary>The season for which the player has touched the card. The card only appears again in another one.</summary>
    static int AnsweredSeason
    {
        get => World.Current.Settings.GetInt(AnsweredSeasonKey, 0);
        set => World.Current.Settings.SetInt(AnsweredSeasonKey, value);
    }

    static string AnsweredSeasonKey => Util.GetOwnKey("EliteSquadSeason");

    /// <summary>The number of the current season, or 0 until the server has sent it.</summary>
    static int CurrentSeason => DataManager.Instance.commonData.guildBattleInfo.GetSeasonNumber(eGuildBattleType.Elite);

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(CheckInterval))
            return;
        bool isNeeded = GuildBattleBoard.MustChooseSquad && CurrentSeason != AnsweredSeason;
        if (isNeeded)
            Show();
        else
            Hide();
    }

    /// <summary>Opens the guild battles, where the button of the elite battles leads to the choice.</summary>
    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        bool hasEntered = WorldMapGuild.TryOpenFromAnywhere(eGuildMenu.Battle);
        if (!hasEntered)
            return;    // the card stays for another try
        AnsweredSeason = CurrentSeason;
        Hide();
    }

    void Show()
    {
        Card.Title = Locale.Text("길드 정예전 멤버 {0}명을 선택해주세요.", MembersBesidesMaster);
        Appear();
    }
}
