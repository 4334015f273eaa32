namespace Vellicor.Game;

/// <summary>The running seasons of the guild battles, asked anew every half minute.</summary>
public sealed class GuildBattleInfo : GuildBattleInfoClass, iWWWResult
{
    const float ReloadTime = 30f;

    bool request;
    float sumTime;

    public GuildBattleInfo() => UpdateGuildBattleInfo();

    public void Update()
    {
        if (!GameManager.inited)
            return;
        if (sumTime <= ReloadTime)
        {
            sumTime += World.Current.DeltaTime;
            return;
        }
        sumTime = 0f;
        UpdateGuildBattleInfo();
    }

    public void UpdateGuildBattleInfo()
    {
        if (request)
            return;
        request = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetGuildBattleInfo);
    }

    public int GetCurrentSeasonCount(eGuildBattleType battleType) =>
        battleType == eGuildBattleType.Normal ? 0 : seasonCount.ElementAtOrDefault((int)battleType - 1);

    /// <summary>Null until the server has told it.</summary>
    public string? GetCurrentSeasonFinishDate(eGuildBattleType battleType) => seasonFinishDate.ElementAtOrDefault((int)battleType - 1);

    public string GetRemainTime(eGuildBattleType battleType)
    {
        string? finish = GetCurrentSeasonFinishDate(battleType);
        return finish == "" ? "-" : Util.GetSeasonRemainTime(Util.GetDiffSec(finish, Util.Now()));
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetGuildBattleInfo)
            return;
        request = false;
        int[] before = seasonCount;
        if (result == eServerResult.OK && data is GuildBattleInfoClass answer)
            (seasonCount, seasonFinishDate) = (answer.seasonCount, answer.seasonFinishDate);
        else
            SystemPopupManager.Instance.Show(eSystemPopupType.RetryConnectToServer, "", "", "", "", "");
        // The guild's place has ended with its season.
        if (before.Any(count => count > 0) && !before.SequenceEqual(seasonCount) && DataManager.Instance.userData.userGuildData is var guild && guild.IsJoinedGuild())
            guild.army.RefreshCurrentBattleInfo();
    }
}
