namespace Vellicor.Game;

/// <summary>The current seasons of the guild battles. The server is asked for them every 30 seconds.</summary>
public sealed class GuildBattleInfo : GuildBattleInfoClass, iWWWResult
{
    /// <summary>Seconds after which the game requests the seasons of the guild battles again.</summary>
    const float ReloadTime = 30f;

    /// <summary>Whether the seasons were requested and the server hasn't answered yet.</summary>
    bool isRequesting;

    float secondsSinceRequest;

    public GuildBattleInfo() => RequestSeasons();

    public void Update()
    {
        if (!GameManager.HasGameBegun)
            return;
        if (secondsSinceRequest <= ReloadTime)
        {
            secondsSinceRequest += World.Current.DeltaTime;
            return;
        }

        secondsSinceRequest = 0f;
        RequestSeasons();
    }

    public void RequestSeasons()
    {
        bool isAlreadyRequested = isRequesting;
        if (isAlreadyRequested)
            return;
        isRequesting = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetGuildBattleInfo);
    }

    /// <summary>The number of the current season, from 1. It is 0 for a battle without seasons, and until the server has answered.</summary>
    public int GetSeasonNumber(eGuildBattleType battleType) =>
        battleType == eGuildBattleType.Normal ? 0 : seasonCount.ElementAtOrDefault((int)battleType - 1);

    /// <summary>The time at which the current season ends; null until the server has answered.</summary>
    public string? GetSeasonEnd(eGuildBattleType battleType) => seasonFinishDate.ElementAtOrDefault((int)battleType - 1);

    public string GetRemainingTimeText(eGuildBattleType battleType)
    {
        string? finishDate = GetSeasonEnd(battleType);
        bool hasNoSeason = finishDate == "";
        if (hasNoSeason)
            return "-";

        bool hasServerAnswered = finishDate is not null;
        long remainingSeconds = hasServerAnswered ? Util.GetDiffSec(finishDate, Util.Now()) : 0;
        return Util.GetSeasonRemainTime(remainingSeconds);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetGuildBattleInfo)
            return;

        isRequesting = false;
        if (result == eServerResult.OK && data is GuildBattleInfoClass answer)
            SetSeasons(answer);
        else
            SystemPopupManager.Instance.Show(eSystemPopupType.RetryConnectToServer, title: "", content: "", button: "", startTime: "", finishTime: "");
    }

    void SetSeasons(GuildBattleInfoClass answer)
    {
        int[] previousSeasonNumbers = seasonCount;
        int[] newSeasonNumbers = answer.seasonCount;
        seasonCount = newSeasonNumbers;
        seasonFinishDate = answer.seasonFinishDate;

        bool wereSeasonsKnown = previousSeasonNumbers.Any(seasonNumber => seasonNumber > 0);
        bool hasNewSeason = !previousSeasonNumbers.SequenceEqual(newSeasonNumbers);
        if (wereSeasonsKnown && hasNewSeason)
            RefreshGuild();
    }

    /// <summary>Requests what starts anew with each season: the rank and rating of the player's guild, and its elite squad.</summary>
    static void RefreshGuild()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        if (!guild.IsJoinedGuild())
            return;
        guild.army.RefreshStanding();
        guild.RequestGuildInfo(needToForceUpdate: true);
    }
}
