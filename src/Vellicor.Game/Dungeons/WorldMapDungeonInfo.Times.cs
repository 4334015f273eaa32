namespace Vellicor.Game;

/// <summary>When the dungeon opens again, and when it next converts an item.</summary>
public sealed partial class WorldMapDungeonInfo
{
    const long RESET_TIME = Util.DaySeconds;
    const int FirstConvertDays = 14, LaterConvertDays = 30;

    /// <summary>Seconds until it opens; 0 or less when it is open. An artifact takes minutes off.</summary>
    public long GetRemainSec()
    {
        if (lastClearedTime.Length == 0)
            return 0;
        float saved = DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.WorldMapDungeonTimer);
        return RESET_TIME - 60 * Util.ToLong(100f * saved) - Util.GetDiffSec(Util.Now(), lastClearedTime);
    }

    public bool CanEnter() => GetRemainSec() <= 0;

    /// <summary>The share of the waiting time that has passed.</summary>
    public float GetRemainProgress() => 1f - Math.Clamp((float)GetRemainSec() / RESET_TIME, 0f, 1f);

    public string GetRemainTime() => ReplaceDash(Util.GetRemainTimeInfoTextType3(GetRemainSec()));

    /// <summary>For the badge on the map.</summary>
    public string GetRemainTimeShort() => ReplaceDash(Util.GetRemainTimeInfoShortText(GetRemainSec()));

    /// <summary>Tickets that open it at once.</summary>
    public int GetNeedTicketAmountForReset() => (level + 3) / 4;

    public void DoReset() => lastClearedTime = "";

    /// <summary>The first win starts the wait for the first conversion.</summary>
    public void CheckCanConvert()
    {
        if (IsCleared() && canConvertTime.Length == 0)
            canConvertTime = Util.GetAddDayTime(FirstConvertDays);
    }

    public bool CanConvert() => IsCleared() && canConvertTime.Length > 0 && Util.GetDiffSec(canConvertTime, Util.Now()) <= 0;

    public string GetRemainTimeForConvert() => Util.GetRemainTimeInfoText(Util.GetDiffSec(canConvertTime, Util.Now()));

    public void DoConvert() => canConvertTime = Util.GetAddDayTime(DataManager.GetMainServer() == 1 ? FirstConvertDays : LaterConvertDays);

    static string ReplaceDash(string text) => text == "-" ? Locale.Text("{0}초", 0) : text;
}
