using System.Reflection;

namespace Vellicor.Game;

/// <summary>The player's own numbers and times. Times are texts by the server's clock; an empty one means none.</summary>
public sealed partial class UserSaveData : UserSaveDataClass
{
    /// <summary>All times of the record are named so.</summary>
    static readonly FieldInfo[] times = [.. typeof(UserSaveDataOrgClass).GetFields()
        .Where(field => field.FieldType == typeof(string) && (field.Name.EndsWith("Time") || field.Name.EndsWith("Date")))];

    /// <summary>On each fixed step while the game isn't paused.</summary>
    public void Update()
    {
        if (World.Current.EveryFrames(180))
            UpdateRespectTime();
    }

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        SetData(Json.Read<UserSaveDataOrgClass>(data));
        FillMissingKinds(myPvPInfo);
        for (int i = 0; i < asset.Length; i++)
            asset[i] = Math.Max(0, asset[i]);
        foreach (FieldInfo time in times)
            time.SetValue(this, SavePart.Time((string?)time.GetValue(this)));
    }

    static long SecondsUntil(string time) => Util.GetDiffSec(time, Util.Now());
    static long SecondsSince(string time) => Util.GetDiffSec(Util.Now(), time);

    static float GetRatioOfDay(long seconds) => Math.Clamp((float)seconds / Util.DaySeconds, 0f, 1f);
}
