namespace Vellicor.Game;

/// <summary>
/// The card about the elite squad of a new season. It tells the guild's master to choose the squad, and a member that the master has chosen him. A touch leads to
/// the guild battles.
/// </summary>
public sealed class EliteSquadNotice : Notice<EliteSquadNotice>
{
    /// <summary>Frames between two checks whether there is something to tell.</summary>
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

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    protected override void OnFixedStep()
    {
        if (!World.EveryFrames(CheckInterval))
            return;
        string news = GetNews();
        bool isNeeded = news.Length > 0 && CurrentSeason != AnsweredSeason;
        if (isNeeded)
        {
            Card.Title = news;
            Appear();
        }
        else
        {
            Hide();
        }
    }

    /// <summary>What the card says, or an empty text if the squad is chosen and the player doesn't belong to it.</summary>
    static string GetNews()
    {
        if (GuildBattleBoard.MustChooseSquad)
            return Locale.Text("길드 정예전 멤버 {0}명을 선택해주세요.", MembersBesidesMaster);

        bool wasPlayerChosen = Guild.IsJoinedGuild() && !Guild.IsPlayerMaster() && Guild.CanFightEliteBattles();
        return wasPlayerChosen && MissionManager.Instance.AreAllMissionsDone() ? Locale.Text("이번 시즌 정예 멤버로 선발되었습니다.") : "";
    }

    /// <summary>Opens the guild battles, where the button of the elite battles leads to the choice or to the next battle.</summary>
    public override void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        bool hasEntered = WorldMapGuild.TryOpenFromAnywhere(eGuildMenu.Battle);
        if (!hasEntered)
            return;    // the card stays for another try
        AnsweredSeason = CurrentSeason;
        Hide();
    }
}
