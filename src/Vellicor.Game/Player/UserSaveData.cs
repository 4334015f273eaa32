using System.Reflection;

namespace Vellicor.Game;

/// <summary>The player's own data: currencies, progress and times. Times are texts by the server's clock. An empty text means that there is none.</summary>
public sealed partial class UserSaveData : UserSaveDataClass
{
    /// <summary>All fields of the record that contain times. They are recognised by the end of their names.</summary>
    static readonly FieldInfo[] fieldsNamedTimeOrDate = [.. typeof(UserSaveDataOrgClass).GetFields()
        .Where(field => field.FieldType == typeof(string) && (field.Name.EndsWith("Time") || field.Name.EndsWith("Date")))];

    /// <summary>Called in each fixed step while the game isn't paused.</summary>
    public void Update()
    {
        const int framesBetweenUpdates = 180;

        if (World.Current.EveryFrames(framesBetweenUpdates))
            UpdateRespectTime();
    }

    /// <summary>Reads the stored record. Invalid amounts and times are replaced by their defaults.</summary>
    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;

        SetData(Json.Read<UserSaveDataOrgClass>(data));
        FillMissingKinds(myPvPInfo);
        for (int i = 0; i < asset.Length; i++)
            asset[i] = Math.Max(0, asset[i]);
        ReplaceInvalidTimes();
    }

    void ReplaceInvalidTimes()
    {
        foreach (FieldInfo field in fieldsNamedTimeOrDate)
        {
            var savedTime = (string?)field.GetValue(this);
            field.SetValue(this, SavePart.GetValidTime(savedTime));
        }
    }

    static long GetSecondsUntil(string time) => Util.GetDiffSec(time, Util.Now());
    static long GetSecondsSince(string time) => Util.GetDiffSec(Util.Now(), time);

    /// <summary>Converts seconds to a ratio of a day, from 0 to 1.</summary>
    static float GetRatioOfDay(long seconds) => Math.Clamp((float)seconds / Util.DaySeconds, 0f, 1f);
}
