using System.Reflection;

namespace Roveru77;

/// <summary>The player record that play changes.</summary>
public class UserSaveDataClass : UserSaveDataOrgClass
{
    static readonly FieldInfo[] fields = typeof(UserSaveDataOrgClass).GetFields(BindingFlags.Public | BindingFlags.Instance);

    public UserSaveDataClass() => attendanceCount = 0;

    public void IncreaseDataVersion() => dataVer++;

    /// <summary>Takes every value over. A short list of assets leaves the rest as it is.</summary>
    public void SetData(UserSaveDataOrgClass data)
    {
        long[] own = asset;
        foreach (FieldInfo field in fields)
            field.SetValue(this, field.GetValue(data));
        asset = own;
        Array.Copy(data.asset, own, Math.Min(data.asset.Length, own.Length));
    }

    public string ToJson() => Json.Write<UserSaveDataOrgClass>(this);
}
